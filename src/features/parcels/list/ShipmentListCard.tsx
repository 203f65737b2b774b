/*
 * Draws one shipment as a card: a pressable block of facts, and below it the buttons that its
 * state allows. The parcel and the loading flag come in as props and the card keeps no state of
 * its own; presses go back out through the callbacks. The fee is worked out once in the card and
 * handed to the price row, while sizes and weights go through one shared helper, so the sections
 * agree on when a value counts as known. An ellipsis stands for a value still loading, a dash for
 * one that isn't there.
 */
import { StyleSheet, Text, View } from 'react-native';
import { isRetailBackedConsolidation } from '@/backend/repositories/retailParcel';
import type { Consolidation } from '@/core/contracts/shipping';
import { writeDate } from '@/core/rules/dates';
import { texts } from '@/core/rules/texts';
import { ShipmentProductThumbnail } from '@/features/parcels/list/ShipmentProductThumbnail';
import { needsSupplement, selectedQuote } from '@/features/parcels/parcelFacts';
import { kilograms } from '@/core/rules/weight';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { shipmentMoney } from '@/ui/shipment/money';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

/**
 * The parcel may arrive before its quote and contents do, so the sections below must cope with
 * missing optional fields. The callbacks take no arguments; the parent binds them to the shipment.
 */
type Props = {
  parcel: Consolidation;
  /** Its price, route and contents are still loading. */
  loading: boolean;
  /** The name of the destination. */
  country: string;
  /** The list is cancelling a shipment. */
  busy: boolean;
  onDetails(): void;
  onPay(): void;
  /** Missing when the backend can't cancel shipments. */
  onCancel?(): void;
  /**
   * The button is left out when this is missing, and also for a supplement or for a shipment
   * marked as shipped elsewhere.
   */
  onRedeclare?(): void;
};

/** One shipment in the list: what it is, what it costs, and what the customer can do now. */
export function ShipmentListCard({ parcel, loading, country, busy, onDetails, onPay, onCancel, onRedeclare }: Props) {
  const text = useTexts(TEXTS);
  const { consolidationNo: number, status, isShippedElsewhere } = parcel;
  // The mark for items shipped elsewhere replaces the words of the status, but the colour below
  // still follows the status itself.
  const state = isShippedElsewhere ? text.elsewhere : text.states[status];
  const isSupplement = needsSupplement(parcel);
  // Without a quote that has a currency there is no amount to confirm, so the pay button stays
  // visible but disabled.
  const canPay = Boolean(selectedQuote(parcel)?.currency);
  // Worked out here because it is used twice: in the text for screen readers and in the row with
  // the price.
  const fee = useFee(parcel, loading);
  // The buttons are siblings of the pressable details, not children, so pressing one doesn't open
  // the shipment as well. Awaiting payment allows redeclaring, cancelling and paying. A supplement
  // leaves just the payment of the difference, and a shipment whose items went elsewhere can still
  // be cancelled but neither redeclared nor paid.
  return (
    <View style={styles.card}>
      <Pressable
        role="button"
        aria-label={`${text.open} ${number}`}
        aria-valuetext={`${state}, ${country}, ${text.fee} ${fee}`}
        disabled={busy}
        onPress={onDetails}
        style={styles.details}
      >
        <View style={[styles.row, styles.head]}>
          <Text selectable style={[s.strong, styles.number]}>
            {number}
          </Text>
          <Text style={[s.strong, { color: TONES.get(status) ?? colors.ink }]}>{state}</Text>
        </View>
        <Contents parcel={parcel} loading={loading} country={country} />
        <View style={s.divider} />
        <Measures parcel={parcel} />
        <View style={s.divider} />
        <Charges parcel={parcel} fee={fee} />
      </Pressable>
      {(status === 'awaiting_payment' || isSupplement) && (
        <View style={styles.actions}>
          {!isSupplement && !isShippedElsewhere && onRedeclare && (
            <Action label={`${text.redeclareLabel} ${number}`} disabled={busy} onPress={onRedeclare}>
              {text.redeclare}
            </Action>
          )}
          {!isSupplement && onCancel && (
            <Action label={`${text.cancelLabel} ${number}`} disabled={busy} onPress={onCancel}>
              {text.cancel}
            </Action>
          )}
          {!isShippedElsewhere && (
            <Action label={`${text.payLabel} ${number}`} isMain disabled={busy || !canPay} onPress={onPay}>
              {isSupplement ? text.payDifference : text.pay}
            </Action>
          )}
        </View>
      )}
    </View>
  );
}

type Part = Pick<Props, 'parcel'>;

const LOADING = '…';

/**
 * Contents and Measures both ask this, so the line with weight and size and the matching facts
 * appear together.
 */
const isMoving = ({ status }: Consolidation) => status === 'in_transit' || status === 'delivered';

/**
 * Gives display texts, with a dash for what isn't known. A retail-backed parcel gets dashes
 * throughout, whatever numbers it carries. A weight of 0 counts as unknown, and one missing side
 * hides the whole size: 30, 20 and 15 give "30 × 20 × 15", but 30, 20 and 0 give a dash.
 */
function measuresOf(parcel: Consolidation) {
  const { actualWeightGrams: grams, lengthCm, widthCm, heightCm } = parcel;
  const sides = [lengthCm, widthCm, heightCm];
  const isMeasured = !isRetailBackedConsolidation(parcel);
  return {
    grams: isMeasured && grams > 0 ? String(grams) : '—',
    weight: isMeasured && grams > 0 ? `${kilograms(grams)} kg` : '—',
    volume: isMeasured && sides.every((side) => side > 0) ? sides.join(' × ') : '—',
  };
}

/**
 * The count waits for loading to end, because the fallbacks could show a wrong number before that.
 * The route name appears as soon as there is a quote, even while the contents are still loading.
 */
function Contents({ parcel, loading, country }: Pick<Props, 'parcel' | 'loading' | 'country'>) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  const { productImages, productLineCount, itemQuantity, itemIds, createdAt } = parcel;
  const { weight, volume } = measuresOf(parcel);
  // The first count that is present wins, and a 0 counts as present. Without itemQuantity, a
  // productLineCount of 2 gives 2, even if itemIds holds five.
  const count = itemQuantity ?? productLineCount ?? itemIds.length;
  return (
    <>
      <Text style={s.muted}>{`${text.submitted}: ${writeDate(createdAt, '07/06/2026, 04:05 PM', language) || '—'}`}</Text>
      <View style={styles.row}>
        <ShipmentProductThumbnail images={productImages} productCount={productLineCount} />
        <View style={s.grow}>
          <Text style={s.strong}>{country}</Text>
          <Text style={s.muted}>{loading ? LOADING : `${count} ${count === 1 ? text.item : text.items}`}</Text>
          <Text
            style={s.muted}
          >{`${text.method}: ${selectedQuote(parcel)?.routeName ?? (loading ? LOADING : text.noMethod)}`}</Text>
          {isMoving(parcel) && <Text style={s.muted}>{`${text.weight}: ${weight} · ${text.volume}: ${volume}`}</Text>}
        </View>
      </View>
    </>
  );
}

/**
 * Before the parcel moves, the weight is labelled as that of the items, and the packed weight is a
 * fixed dash. In transit or delivered, the same actualWeightGrams is shown in grams, next to the
 * size.
 */
function Measures({ parcel }: Part) {
  const text = useTexts(TEXTS);
  const { grams, weight, volume } = measuresOf(parcel);
  return isMoving(parcel) ? (
    <>
      <Fact label={text.grams} value={grams} />
      <Fact label={text.volume} value={volume} />
    </>
  ) : (
    <>
      <Fact label={text.itemWeight} value={weight} />
      <Fact label={text.packedWeight} value="—" />
    </>
  );
}

/**
 * A quote with a currency wins even while the rest is loading. Otherwise the text says whether a
 * price may still come or there is none. The language is read before the early return, because
 * hooks must run in the same order on each render.
 */
function useFee(parcel: Consolidation, loading: boolean): string {
  const language = useLanguage();
  const quote = selectedQuote(parcel);
  if (!quote?.currency) return loading ? LOADING : '—';
  return shipmentMoney(quote.payableMinor, quote.currency, language === 'zh' ? 'zh-CN' : 'en-US');
}

function Charges({ parcel, fee }: Part & { fee: string }) {
  const text = useTexts(TEXTS);
  const { freightSettlement: settlement, status, trackingEvents = [] } = parcel;
  // A settlement status without a translation is shown as it came, and without a settlement the
  // row is left out. The Map lets any string be looked up and finds just the listed keys, not
  // names inherited from Object.
  const settled = settlement && (new Map(Object.entries(text.settlements)).get(settlement.status) ?? settlement.status);
  return (
    <>
      <Fact label={text.fee} value={fee} isPrice red />
      {settled && <Fact label={text.settlement} value={settled} red={needsSupplement(parcel)} />}
      {status === 'delivered' && trackingEvents[0] && <Fact label={text.latest} value={trackingEvents[0].status} />}
    </>
  );
}

type FactProps = { label: string; value: string; isPrice?: boolean; red?: boolean };

/**
 * As a price, the label and the amount may wrap onto two lines; otherwise the label takes the free
 * width and the value keeps to the right. The red style comes last so that it overrides the colour
 * before it.
 */
const Fact = ({ label, value, isPrice = false, red = false }: FactProps) => (
  <View style={[styles.row, isPrice && styles.head]}>
    <Text style={[s.muted, isPrice ? styles.number : s.grow]}>{label}</Text>
    <Text style={[s.strong, isPrice ? styles.price : styles.value, red && styles.red]}>{value}</Text>
  </View>
);

type ActionProps = { label: string; isMain?: boolean; disabled: boolean; onPress(): void; children: string };

/**
 * The visible word is short, so the label adds the shipment number and tells apart the same
 * buttons on different cards. Only the main button fades when disabled.
 */
const Action = ({ label, isMain = false, disabled, onPress, children }: ActionProps) => (
  <Pressable
    role="button"
    aria-label={label}
    disabled={disabled}
    onPress={onPress}
    style={[styles.action, isMain && styles.main, isMain && disabled && styles.faded]}
  >
    <Text style={isMain ? s.strong : s.body}>{children}</Text>
  </Pressable>
);

/**
 * Must stand above TONES and the styles, which both read it while the module loads.
 */
const ALERT = '#E52626';

/**
 * Statuses that aren't listed, such as in_transit, fall back to the normal ink colour in the card.
 */
const TONES = new Map<Consolidation['status'], string>([
  ['awaiting_payment', ALERT],
  ['packing', ALERT],
  ['exception', ALERT],
  ['delivered', '#008009'],
]);

/**
 * Each pair holds the English text first and the Chinese second. The keys under states are looked
 * up directly by the shipment's status, so a new status needs an entry in both halves; settlements
 * tolerates a missing one.
 */
const TEXTS = texts({
  open: ['Open shipment', '查看运单'],
  states: [
    {
      quoted: 'Awaiting route',
      awaiting_payment: 'Payment Pending',
      packing: 'Processing',
      in_transit: 'Shipping',
      delivered: 'Delivered',
      cancelled: 'Canceled',
      exception: 'Exception',
    },
    {
      quoted: '待选线路',
      awaiting_payment: '待付款',
      packing: '处理中',
      in_transit: '运输中',
      delivered: '已签收',
      cancelled: '已取消',
      exception: '异常',
    },
  ],
  elsewhere: ['Contains items of a paid shipment', '含已付款运单中的商品'],
  submitted: ['Submit Time', '提交时间'],
  item: ['item selected', '件商品'],
  items: ['items selected', '件商品'],
  method: ['Shipping Method', '运输方式'],
  noMethod: ['Pending', '待选择'],
  weight: ['Weight', '重量'],
  grams: ['Weight(g)', '重量(g)'],
  volume: ['Volume(cm)', '尺寸(cm)'],
  itemWeight: ['Combined actual weight', '商品实际总重'],
  packedWeight: ['Estimated package weight (including packaging)', '预估包裹重量（含包装）'],
  fee: ['Shipping Fee:', '运费：'],
  settlement: ['Freight settlement', '运费结算'],
  settlements: [
    {
      SUPPLEMENT_REQUIRED: 'Additional payment required',
      REFUND_REVIEW: 'Refund awaiting approval',
      REFUND_PROCESSING: 'Refund processing',
      PAYMENT_PROCESSING: 'Payment processing',
      SETTLED: 'Settled',
      REVIEW_REQUIRED: 'Finance review required',
      REFUND_REQUIRED: 'Refund requires review',
      NOT_PAID: 'Awaiting payment',
    },
    {
      SUPPLEMENT_REQUIRED: '待补款',
      REFUND_REVIEW: '退款待审核',
      REFUND_PROCESSING: '退款处理中',
      PAYMENT_PROCESSING: '补款处理中',
      SETTLED: '已结清',
      REVIEW_REQUIRED: '账务待核对',
      REFUND_REQUIRED: '退款待处理',
      NOT_PAID: '待付款',
    },
  ],
  latest: ['Latest update', '最新动态'],
  redeclareLabel: ['Redeclare shipment', '重新申报运单'],
  redeclare: ['Redeclare', '重新申报'],
  cancelLabel: ['Cancel shipment', '取消运单'],
  cancel: ['Cancel', '取消'],
  payLabel: ['Pay shipment', '支付运单'],
  pay: ['Pay', '付款'],
  payDifference: ['Pay difference', '确认补款'],
});

/**
 * The 42% limit on a value leaves room for long labels, such as the one for the packed weight.
 * Buttons keep a minimum height of 44 and wrap when they don't fit side by side.
 */
const styles = StyleSheet.create({
  card: { padding: 14, gap: 10, borderRadius: 12, backgroundColor: colors.surface },
  details: { gap: 8 },
  row: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  // in large text, the status moves below the number, and the price below its label
  head: { rowGap: 0, flexWrap: 'wrap' },
  number: { flex: 1, minWidth: '40%' },
  price: { marginLeft: 'auto' },
  value: { maxWidth: '42%', textAlign: 'right' },
  red: { color: ALERT },
  actions: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end' },
  action: {
    minWidth: 80,
    minHeight: 44,
    paddingHorizontal: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: 22,
  },
  main: { borderColor: colors.accent, backgroundColor: colors.accent },
  faded: { opacity: 0.5 },
});
