/*
 * Draws the cost of a shipment as a column of cards, either as numbered steps for the review or as
 * a plain list for a sheet. `ShipmentBreakdown` calls `breakdownFigures` once per render and hands
 * the result to the cards together with a money formatter, so they share the same amounts. The
 * cards do no sums of their own; they choose labels and decide which lines to show. `variant`,
 * `final` and `pendingRoute` control which cards appear, in what order and with which titles. An
 * amount that is not known shows as a dash, which keeps it apart from a real zero.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { packagingName } from '@/features/shipment/packaging/packagingTexts';
import {
  type BreakdownInput,
  breakdownFigures,
  ratePercent,
  type ShipmentPurchaseValue,
} from '@/features/shipment/review/breakdownFigures';
import { kilograms } from '@/core/rules/weight';
import { FittedText } from '@/platform/fittedText';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { shipmentMoney } from '@/ui/shipment/money';
import { s } from '@/ui/shipment/styles';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

/**
 * What `breakdownFigures` needs, plus what is needed for display alone. The whole object is passed
 * to that function, so both parts travel together.
 */
type Props = BreakdownInput & {
  /** The number of selected items. */
  count: number;
  /**
   * Paid for separately from the shipment. Without it the product total is a dash and the note
   * says that the purchase is excluded.
   */
  purchase?: ShipmentPurchaseValue;
  /**
   * While this or `couponError` is set, the coupon's deduction shows as a dash, because the figure
   * cannot be relied on yet.
   */
  couponLoading?: boolean;
  couponError?: boolean;
  onProducts(): void;
  /** Missing as long as there is no shipment that could use a coupon. */
  onStorageCoupon?(): void;
  /** "review" has the numbered steps and a total. "sheet" has neither: the sheet's footer shows the total. */
  variant?: 'review' | 'sheet';
};

/**
 * Derived from the function, so a change to what it returns reaches the cards through the type
 * checker.
 */
type Figures = ReturnType<typeof breakdownFigures>;
/**
 * What a card gets: the caller's props, the shared figures and a formatter that already knows the
 * quote's currency.
 */
type CardProps = Props & { figures: Figures; money(minor?: number): string };

/** What a shipment costs, card by card. */
export function ShipmentBreakdown(props: Props) {
  // These defaults hold in this function alone. The cards receive the props as they came, which is
  // why those that read `variant` repeat its default; a missing flag simply counts as false there.
  const { quote, variant = 'review', final = false, pendingRoute = false } = props;
  // The test is against undefined, so 0 is formatted as an amount. An amount without a currency
  // also becomes a dash.
  const money = (minor?: number) => (minor === undefined || !quote.currency ? '—' : shipmentMoney(minor, quote.currency));
  const card: CardProps = { ...props, figures: breakdownFigures(props), money };
  const isReview = variant === 'review';
  // The review follows its steps: items, packaging, carrier, insurance. The sheet puts shipping
  // before packaging. It shows storage near the end, and then just if there is a storage fee or
  // the figures are final. A final review has the storage card twice: first as step 1 with the
  // coupon link, later with the shipment discount. Taxes stay hidden until a route is chosen.
  return (
    <View style={styles.cards}>
      <Products {...props} />
      {isReview && <Storage {...card} isStep />}
      {isReview && <Packaging {...card} />}
      <Shipping {...card} />
      {!isReview && <Packaging {...card} />}
      <Insurance {...card} />
      {(final || (!isReview && Boolean(card.figures.fees.storage))) && <Storage {...card} />}
      {!pendingRoute && <Taxes {...card} />}
      {isReview && <Total {...card} />}
    </View>
  );
}

/**
 * Takes the plain props instead of `CardProps`, because the purchase has its own currency and must
 * not be formatted with that of the quote.
 */
function Products({ variant = 'review', count, purchase, onProducts }: Props) {
  const text = useTexts(TEXTS);
  // Without a purchase nothing is known to be paid, so there is no badge.
  const { paid = false } = purchase ?? {};
  const label = text.viewProducts(count);
  return (
    <Card title={variant === 'review' ? text.products : text.purchase} badge={paid ? `✓ ${text.paid}` : undefined}>
      <Line label={text.productTotal} value={purchase ? shipmentMoney(purchase.amountMinor, purchase.currency) : '—'} />
      <Pressable role="button" aria-label={label} onPress={onProducts} style={styles.link}>
        <Text style={s.smallBody}>{label}</Text>
        <MaterialIcon name="expand-more" size={16} color={colors.ink} />
      </Pressable>
      <Text style={s.muted}>{paid ? text.alreadyPaid : text.excluded}</Text>
    </Card>
  );
}

/**
 * Serves as step 1 or as the later summary. The step carries the coupon line, and the summary
 * carries the shipment discount if there is one.
 */
function Storage({ figures, money, isStep = false, ...props }: CardProps & { isStep?: boolean }) {
  const text = useTexts(TEXTS);
  // Concerns the coupon line alone. The storage fee itself is shown even while the coupons load.
  const isKnown = !props.couponLoading && !props.couponError;
  return (
    <Card title={isStep ? text.itemsStep : text.storageAndDiscounts}>
      <Line label={text.storage} value={money(figures.fees.storage)} />
      <Line label={text.storageCoupon} value={isKnown ? deduction(figures.storageDiscount, money) : '—'} />
      {!isStep && figures.shipmentDiscount > 0 && (
        <Line label={text.discount} value={deduction(figures.shipmentDiscount, money)} />
      )}
      {isStep && <CouponLine {...props} figures={figures} />}
    </Card>
  );
}

/**
 * Discounts come in as positive amounts and get their minus sign here: 250 is shown as minus the
 * money text for 250. Zero and undefined get no sign, which avoids "−0" and a minus before the
 * dash.
 */
const deduction = (minor: number | undefined, money: CardProps['money']) => `${minor ? '−' : ''}${money(minor)}`;

/**
 * Appears in the step 1 card and again under a final total. The link is left out if there is no
 * `onStorageCoupon`.
 */
function CouponLine({ figures, couponLoading, couponError, onStorageCoupon, isTotal = false }: CouponProps) {
  const text = useTexts(TEXTS);
  // An error hides the code of a coupon, and the loading text below hides both. Without an error,
  // the code of the applied coupon is shown, or else that there is none.
  const known = couponError ? text.noCoupons : (figures.storageCoupon?.code ?? text.noCoupon);
  return (
    <View style={[styles.coupon, isTotal && styles.totalCoupon]}>
      <Text style={[s.muted, styles.known]}>{couponLoading ? text.loadingCoupons : known}</Text>
      {onStorageCoupon && (
        <Pressable
          role="button"
          aria-label={isTotal ? text.applyFromTotal : text.applyCoupon}
          hitSlop={12}
          onPress={onStorageCoupon}
          style={styles.apply}
        >
          <Text style={s.smallBody}>{text.apply}</Text>
          <WarehouseIcon name="smallChevron" />
        </Pressable>
      )}
    </View>
  );
}

/**
 * Just the props that the line reads, so that `Storage` and `Total` can pass on what is left after
 * they have taken their own.
 */
type CouponProps = Pick<CardProps, 'figures' | 'couponLoading' | 'couponError' | 'onStorageCoupon'> & { isTotal?: boolean };

/**
 * Lists the outer packaging, then the services one by one, then whatever service amount these
 * lines do not name, and last the subtotal. A packaging price of 0 reads "Included", while an
 * unknown one is a dash. An empty `packagingType` is labelled as the route's standard packing.
 * `otherServices` gets a line for any value but 0, so an amount below zero is shown too.
 */
function Packaging({ quote, choice, variant = 'review', figures, money }: CardProps) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  return (
    <Card title={variant === 'review' ? text.packagingStep : text.packaging}>
      <Line
        label={packagingName(choice.packagingType, language) || text.standardPacking}
        value={quote.packagingMinor === 0 ? text.included : money(quote.packagingMinor)}
      />
      {figures.services.map(({ code, name, priceMinor }) => (
        <Line key={code} label={packagingName(name, language)} value={money(priceMinor)} />
      ))}
      {figures.otherServices !== 0 && <Line label={text.otherServices} value={money(figures.otherServices)} />}
      <View style={s.divider} />
      <Line label={text.packagingTotal} value={money(figures.packagingTotal)} strong />
    </Card>
  );
}

/**
 * While the route is pending, the freight line asks for a choice, but the chargeable weight is
 * still shown. With `final` the title loses its step number and a note says that the price rests
 * on recorded measurements.
 */
function Shipping({ quote, variant = 'review', final, pendingRoute, figures, money }: CardProps) {
  const text = useTexts(TEXTS);
  // `||` also skips an empty title, so the route's name is used then.
  const name = quote.channelDetails?.customerDetails?.title || quote.routeName;
  return (
    <Card title={variant === 'sheet' || final ? text.shipping : text.carrierStep}>
      {pendingRoute ? <Line label={text.route} value={text.selectRoute} /> : <Line label={name} value={money(figures.freight)} />}
      <Text style={s.muted}>{`${text.weight} · ${kilograms(quote.chargeableWeightGrams)} kg`}</Text>
      {final && <Text style={s.muted}>{text.measured}</Text>}
    </Card>
  );
}

/**
 * The offer, if found, gives the label with its rate and adds a line for the insured value. While
 * the route is pending, both values read as pending instead of showing a fee.
 */
function Insurance({ choice, variant = 'review', final, pendingRoute, figures, money }: CardProps) {
  const text = useTexts(TEXTS);
  const { offer } = figures;
  const label = offer ? `${offer.name} · ${ratePercent(offer.rate)}` : undefined;
  // Two cases without an offer must stay apart: a code was chosen but its offer is not at hand, or
  // no insurance was chosen at all.
  const missing = choice.insuranceCode ? text.insuranceUnknown : text.notInsured;
  // An insured value of 0 is shown as a dash, unlike the fees, where 0 is an amount.
  const insured = figures.insured > 0 ? money(figures.insured) : '—';
  return (
    <Card title={variant === 'sheet' || final ? text.insurance : text.insuranceStep}>
      {pendingRoute ? (
        <Line label={label ?? text.insurance} value={text.pending} />
      ) : (
        <Line label={label ?? missing} value={money(figures.fees.insurance)} />
      )}
      {offer && <Text style={s.muted}>{`${text.insured} · ${pendingRoute ? text.pending : insured}`}</Text>}
    </Card>
  );
}

/**
 * Without quoted taxes, the card says that duties are not included instead of showing 0, which
 * could be read as "no duty". The custom fees are listed in both cases.
 */
function Taxes({ final, figures, money }: CardProps) {
  const text = useTexts(TEXTS);
  return (
    <Card title={text.taxes}>
      {figures.hasTaxes ? (
        <Line label={text.quotedTaxes} value={money(figures.taxes)} />
      ) : (
        <Line label={text.duties} value={text.notIncluded} />
      )}
      {figures.customFees.map(({ code, name, amountMinor }) => (
        <Line key={code} label={name} value={money(amountMinor)} />
      ))}
      <Text style={s.muted}>{final && !figures.hasTaxes ? text.assessed : text.taxTerms}</Text>
    </Card>
  );
}

/**
 * An estimate puts the total in a card like the others. Final figures get a large amount without a
 * card and a second coupon link, so `props` must still hold the coupon props here.
 */
function Total({ figures, money, final, ...props }: CardProps) {
  const text = useTexts(TEXTS);
  if (!final) {
    return (
      <Card>
        <Line label={text.total} value={money(figures.fees.total)} strong />
        <Text style={s.muted}>{text.onlyShipment}</Text>
      </Card>
    );
  }
  return (
    <View style={styles.total}>
      <Text style={s.strong}>{text.total}</Text>
      <FittedText style={styles.amount}>{money(figures.fees.total)}</FittedText>
      <Text style={s.muted}>{text.onlyShipment}</Text>
      <CouponLine {...props} figures={figures} isTotal />
    </View>
  );
}

/**
 * Without a title the whole heading is left out, and the badge with it.
 */
function Card({ title, badge, children }: { title?: string; badge?: string; children: ReactNode }) {
  return (
    <View style={styles.card}>
      {title && (
        <View style={styles.heading}>
          <Text role="heading" style={[s.strong, s.grow]}>
            {title}
          </Text>
          {badge && <Text style={styles.badge}>{badge}</Text>}
        </View>
      )}
      {children}
    </View>
  );
}

/**
 * The label grows to fill the row, which pushes the value to the right edge. `strong` applies to
 * both.
 */
const Line = ({ label, value, strong = false }: { label: string; value: string; strong?: boolean }) => (
  <View style={s.compactFact}>
    <Text style={[s.smallBody, s.grow, strong && styles.strong]}>{label}</Text>
    <Text style={[s.smallBody, styles.value, strong && styles.strong]}>{value}</Text>
  </View>
);

/**
 * Each pair holds the English text and then the Chinese one. Entries with a parameter are
 * functions: `viewProducts(1)` says "1 item" and `viewProducts(2)` says "2 items", while the
 * Chinese form is the same for both.
 */
const TEXTS = texts({
  products: ['Purchased products', '已购商品'],
  purchase: ['Product purchase', '商品货款'],
  paid: ['Paid', '已付'],
  productTotal: ['Original product total', '原商品合计'],
  viewProducts: [
    (count: number) => `${count} ${count === 1 ? 'item' : 'items'} · View products`,
    (count) => `${count} 件商品 · 查看商品`,
  ],
  alreadyPaid: ['Already paid. Excluded from the amount due below.', '商品已付款，不计入下方待付金额。'],
  excluded: ['Product purchase costs are excluded from the amount due below.', '下方待付金额不含商品货款。'],

  itemsStep: ['Step 1 · Select Items', '第 1 步 · 选择商品'],
  storageAndDiscounts: ['Storage & discounts', '仓储与优惠'],
  storage: ['Overdue storage', '超期仓储费'],
  storageCoupon: ['Storage coupon', '仓储优惠券'],
  discount: ['Shipment discount', '运单优惠'],
  loadingCoupons: ['Loading coupons…', '正在加载优惠券…'],
  noCoupons: ['Coupons could not be loaded.', '优惠券加载失败。'],
  noCoupon: ['No storage coupon applied', '未使用仓储优惠券'],
  apply: ['Apply', '使用'],
  applyCoupon: ['Apply storage coupon', '使用仓储优惠券'],
  applyFromTotal: ['Apply storage coupon from total', '从合计使用仓储优惠券'],

  packagingStep: ['Step 2 · Packaging', '第 2 步 · 包装'],
  packaging: ['Packaging & extra services', '包装与增值服务'],
  standardPacking: ['Route standard packing', '线路标准打包'],
  included: ['Included', '已包含'],
  otherServices: ['Other service adjustments', '其他服务调整'],
  packagingTotal: ['Packaging subtotal', '包装服务小计'],

  carrierStep: ['Step 3 · Carrier', '第 3 步 · 承运商'],
  shipping: ['International shipping', '国际运输'],
  route: ['Shipping route', '运输线路'],
  selectRoute: ['Select a route', '选择线路'],
  weight: ['Chargeable weight', '计费重量'],
  measured: [
    'Quoted from recorded parcel measurements; the earlier packing estimate may differ.',
    '按仓库记录的包裹尺寸和重量报价，可能与前一步打包预估不同。',
  ],

  insuranceStep: ['Step 4 · Insurance', '第 4 步 · 保险'],
  insurance: ['Insurance', '保险'],
  insuranceUnknown: ['Insurance details unavailable', '保险详情暂不可用'],
  notInsured: ['No additional insurance', '未购买额外保险'],
  insured: ['Insured value', '投保金额'],
  pending: ['Pending shipping', '等待运输方式'],

  taxes: ['Taxes & other charges', '税费及其他费用'],
  duties: ['Import duties / taxes', '进口关税 / 税费'],
  notIncluded: ['Not included', '未包含'],
  quotedTaxes: ['Quoted taxes', '本次报价税费'],
  assessed: [
    'Assessed for the destination and goods. No tax amount is added to this estimate.',
    '已根据目的地和商品进行评估，本次预估未计入税费。',
  ],
  taxTerms: ['Applicable taxes and clearance terms follow the selected route.', '适用税费及清关条款以所选线路为准。'],

  total: ['Total due now', '当前待付合计'],
  onlyShipment: [
    'Shipment charges only. Payment fees, if any, appear after choosing a payment method.',
    '仅含运单费用；支付方式费用（如有）在选择付款方式后显示。',
  ],
});

/**
 * `apply` may be as low as 24 because its link has a `hitSlop` of 12, which widens the area that
 * takes a touch. `link` has no such margin and is 44 high itself.
 */
const styles = StyleSheet.create({
  cards: { gap: 12 },
  card: { padding: 14, gap: 8, borderWidth: 1, borderColor: colors.border, borderRadius: 12 },
  heading: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  badge: { ...fonts.semibold, fontSize: 12, lineHeight: 18, color: '#377C59' },
  value: { flexShrink: 1, textAlign: 'right' },
  strong: fonts.semibold,
  link: { minHeight: 44, gap: 6, flexDirection: 'row', alignItems: 'center' },
  coupon: { minHeight: 44, gap: 8, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  known: { flexShrink: 1 },
  totalCoupon: { justifyContent: 'flex-start' },
  apply: { minHeight: 24, gap: 4, flexDirection: 'row', alignItems: 'center' },
  total: { paddingVertical: 8, gap: 4 },
  amount: { ...fonts.semibold, fontSize: 28, lineHeight: 36, color: colors.ink },
});
