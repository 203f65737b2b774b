/*
 * Summarises a shipment in five rows: products, packaging, address, route and insurance. Pressing
 * a row calls the matching callback, so the caller decides what opens. Weight, packaging and
 * address come from the stored order, while services, route and insurance come from the quote
 * together with the customer's choice. Each row stays in place when its data is missing and shows
 * a dash or a short explanation instead. `ReviewRow` draws them and is also used for the packing
 * instructions.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Consolidation, ShipmentQuote } from '@/core/contracts/shipping';

import { type Language, texts } from '@/core/rules/texts';
import { addressCountryName } from '@/features/addresses/countries';
import { packagingName } from '@/features/shipment/packaging/packagingTexts';
import { ratePercent, type ShipmentPurchaseValue } from '@/features/shipment/review/breakdownFigures';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';
import { chosenOffer } from '@/features/shipment/rules/fees';
import { kilograms } from '@/core/rules/weight';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { shipmentMoney } from '@/ui/shipment/money';
import { s } from '@/ui/shipment/styles';
import { WarehouseIcon } from '@/ui/warehouse/controls';

type Props = {
  order: Consolidation;
  /**
   * May be missing. The route is then a dash, and the service count is 0.
   */
  quote?: ShipmentQuote;
  choice: ShipmentChoice;
  /**
   * Without it the products row says that the value is unavailable.
   */
  purchase?: ShipmentPurchaseValue;
  count: number;
  /**
   * This and the callbacks below are gathered in `actions`, one for each row.
   */
  onItems(): void;
  onPackaging(): void;
  onAddress(): void;
  onRoute(): void;
  onInsurance(): void;
};

/** What the shipment contains and where it goes, as the backend has stored it. */
export function ShipmentReviewDetails({ order, quote, choice, purchase, count, ...actions }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // The address and packaging stored with the order. They are read from here and not from
  // `choice`, so later changes to the choice do not alter these rows.
  const { customerSnapshot: snapshot } = order;
  // Counts what the quote offers and the shipment will have. If the quote has A (required), B and
  // C, and the choice names B and X, the result is A and B, so the row says 2. X is not in the
  // quote and does not count.
  const services = (quote?.services ?? []).filter(({ required, code }) => required || choice.serviceCodes.includes(code));
  // The insurance row has three titles: the offer with its rate, "details unavailable" if a code
  // was chosen but gives no offer, and "No additional insurance" without a code.
  const offer = quote && chosenOffer(quote, choice);
  // Stays undefined without a purchase, which lets `??` below pick the fallback text.
  const worth = purchase && `${shipmentMoney(purchase.amountMinor, purchase.currency)} ${purchase.paid ? text.paid : text.value}`;
  return (
    <View style={s.section}>
      <Text role="heading" style={s.title}>
        {text.title}
      </Text>
      <ReviewRow
        label={text.viewProducts}
        title={text.products(count, kilograms(order.actualWeightGrams))}
        subtitle={worth ?? text.valueUnknown}
        onPress={actions.onItems}
      />
      <ReviewRow
        label={text.viewPackaging}
        title={snapshot?.packagingType ? packagingName(snapshot.packagingType, language) : '—'}
        subtitle={text.services(services.length)}
        onPress={actions.onPackaging}
      />
      <ReviewRow
        label={text.viewAddress}
        title={snapshot?.recipient ?? '—'}
        subtitle={snapshot ? addressLines(snapshot, language) : text.addressUnknown}
        onPress={actions.onAddress}
      />
      <ReviewRow
        label={text.viewRoute}
        title={quote?.channelDetails?.customerDetails?.title || quote?.routeName || '—'}
        subtitle={quote?.description || quote?.tag}
        onPress={actions.onRoute}
      />
      <ReviewRow
        label={text.viewInsurance}
        title={
          offer ? `${offer.name} · ${ratePercent(offer.rate)}` : choice.insuranceCode ? text.insuranceUnknown : text.notInsured
        }
        subtitle={quote?.currency ? shipmentMoney(quote.insuranceTotalMinor ?? 0, quote.currency) : '—'}
        onPress={actions.onInsurance}
      />
    </View>
  );
}

/**
 * Gives up to two lines: the place, then country and phone. Empty parts are dropped before
 * joining, so a missing city leaves no double comma, and a missing country and phone leave no
 * empty second line. With no parts at all the result is an empty string, and the row then has no
 * subtitle.
 */
function addressLines(snapshot: NonNullable<Consolidation['customerSnapshot']>, language: Language): string {
  const { line1, city, postalCode, country, phone } = snapshot;
  const place = [line1, city, postalCode].filter(Boolean).join(', ');
  const contact = [country && addressCountryName(country, language), phone].filter(Boolean).join(' · ');
  return [place, contact].filter(Boolean).join('\n');
}

/**
 * `label` is for screen readers and says what pressing does. `title` and `subtitle` are what the
 * row shows.
 */
type RowProps = { label: string; title: string; subtitle?: string; onPress(): void };

/**
 * The label replaces the visible text for a screen reader, so `aria-valuetext` supplies the title
 * and subtitle again. An empty subtitle counts as missing in both places.
 */
export const ReviewRow = ({ label, title, subtitle, onPress }: RowProps) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-valuetext={subtitle ? `${title}, ${subtitle}` : title}
    onPress={onPress}
    style={styles.row}
  >
    <View style={s.grow}>
      <Text style={s.body}>{title}</Text>
      {subtitle ? <Text style={s.muted}>{subtitle}</Text> : null}
    </View>
    <WarehouseIcon name="smallChevron" />
  </Pressable>
);

/**
 * The products text expects a weight that is already formatted and adds the unit itself.
 */
const TEXTS = texts({
  title: ['Shipment Details', '运单详情'],
  viewProducts: ['View shipment products', '查看运单商品'],
  products: [
    (count: number, weight: string) => `${count} ${count === 1 ? 'item' : 'items'} · Combined weight ${weight} kg`,
    (count, weight) => `${count} 件商品 · 总重量 ${weight} kg`,
  ],
  paid: ['purchase value · already paid', '采购金额 · 已付款'],
  value: ['purchase value', '采购金额'],
  valueUnknown: ['Purchase value unavailable', '采购金额暂不可用'],
  viewPackaging: ['View shipment packaging', '查看运单包装'],
  services: [(count: number) => `${count} extra ${count === 1 ? 'service' : 'services'}`, (count) => `${count} 项增值服务`],
  viewAddress: ['View captured shipping address', '查看运单收货地址快照'],
  addressUnknown: ['Captured address unavailable', '收货地址快照暂不可用'],
  viewRoute: ['View selected shipping route', '查看已选线路'],
  viewInsurance: ['View selected insurance', '查看已选保险'],
  insuranceUnknown: ['Insurance details unavailable', '保险详情暂不可用'],
  notInsured: ['No additional insurance', '未购买额外保险'],
});

/**
 * A minimum height, not a fixed one, lets a row grow with a two-line address.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, gap: 12, flexDirection: 'row', alignItems: 'center' },
});
