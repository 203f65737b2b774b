/*
 * Shows what the customer pays now, with the coupon row between the separate amounts and the
 * total. Nothing is added up here: each amount arrives ready in `amounts`, in minor units, and is
 * only formatted in the order's currency. `FeeRow` lays out one label and value, and its flags
 * choose the emphasis. The choice of a coupon happens elsewhere, after `onCoupon`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import type { OrderAmounts } from '@/core/contracts/checkout';
import { useColumn } from '@/ui/Column';
import { commerceMoney } from '@/ui/commerce/money';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  /**
   * The total is `payableMinor` as given. It isn't compared with the rows above it, so the caller
   * must supply amounts that agree.
   */
  amounts: OrderAmounts;
  currency: string;
  /** The number of items, not of lines. */
  count: number;
  /**
   * Null means that no coupon is chosen. The row then reads "No coupons applied" and "Select
   * coupon"; with a code such as SAVE10 it reads "Coupon" and "SAVE10".
   */
  couponCode: string | null;
  /**
   * Only adds the warning below the coupon row. The code stays visible, and the amounts are shown
   * as they were passed in.
   */
  isCouponUnusable: boolean;
  onCoupon: () => void;
};

export function SummaryCard({ amounts, currency, count, couponCode, isCouponUnusable, onCoupon }: Props) {
  const text = useTexts(TEXTS);
  const column = useColumn(80);
  // The discount is expected as a positive number, because its row puts the minus sign in front of
  // the formatted text: 500 becomes "-" followed by the money text for 500. At 0 that row is left
  // out.
  const money = (minor: number) => commerceMoney(minor, currency);
  // International shipping has a text in place of an amount, since it isn't part of this payment.
  return (
    <View style={checkoutLayout.card}>
      <Text role="heading" style={checkoutLayout.sectionTitle}>
        {text.title}
      </Text>
      <FeeRow label={text.subtotal(count)} value={money(amounts.subtotalMinor)} />
      <FeeRow muted label={text.shipping} value={text.later} />
      <FeeRow label={text.services} value={money(amounts.inspectionFeeMinor)} />
      <FeeRow label={text.fee} value={money(amounts.serviceFeeMinor)} />
      {amounts.discountMinor > 0 && <FeeRow discount label={text.discount} value={`-${money(amounts.discountMinor)}`} />}
      <Text style={ui.muted}>{text.freight}</Text>
      <Pressable
        role="button"
        aria-label={text.coupon}
        aria-valuetext={couponCode ?? text.noCoupon}
        onPress={onCoupon}
        style={styles.coupon}
      >
        <FeatherIcon name="tag" size={18} color={commerceColors.ink} />
        <Text style={[ui.body, column]}>{couponCode ? text.coupon : text.noCoupon}</Text>
        <Text style={[ui.muted, styles.value]}>{couponCode ?? text.select}</Text>
        <FeatherIcon name="chevron-right" size={18} color={commerceColors.muted} />
      </Pressable>
      {isCouponUnusable && (
        <Text role="alert" accessibilityLiveRegion="polite" style={[ui.muted, styles.warning]}>
          {text.unusable}
        </Text>
      )}
      <View style={styles.divider} />
      <FeeRow strong label={text.total} value={money(amounts.payableMinor)} />
    </View>
  );
}

/**
 * `strong` affects the label and the value, while `muted` and `discount` affect only the value. In
 * the style list of the value later entries win, so the discount colour overrides the ones before
 * it.
 */
type RowProps = { label: string; value: string; muted?: boolean; strong?: boolean; discount?: boolean };

/** In large text, the value moves below the label. */
function FeeRow({ label, value, muted, strong, discount }: RowProps) {
  const column = useColumn(88);
  return (
    <View style={styles.row}>
      <Text style={[ui.body, column, strong && ui.heading]}>{label}</Text>
      <Text style={[ui.body, styles.value, muted && [ui.muted, column], strong && ui.heading, discount && styles.discount]}>
        {value}
      </Text>
    </View>
  );
}

/**
 * The subtotal is a function because English needs the plural: 1 gives "(1 item)", while 0 and 3
 * give "(0 items)" and "(3 items)". The Chinese text has one form for all counts.
 */
const TEXTS = texts({
  title: ['Order Summary', '订单摘要'],
  subtotal: [
    (count: number) => `Product subtotal (${count} ${count === 1 ? 'item' : 'items'})`,
    (count) => `商品小计（${count} 件）`,
  ],
  shipping: ['International shipping', '国际运费'],
  later: ['Calculated after consolidation', '合箱后计算'],
  services: ['Extra services', '增值服务费'],
  fee: ['Service Fee (estimate)', 'Service Fee（预估）'],
  discount: ['Coupon discount', '优惠券抵扣'],
  freight: [
    'International freight is not charged yet. After warehouse inspection, choose items, packaging protection, and an international route.',
    '本次暂不收取国际运费。商品入仓检查后，再选择合箱商品、包装保护和国际物流路线。',
  ],
  coupon: ['Coupon', '优惠券'],
  noCoupon: ['No coupons applied', '尚未使用优惠券'],
  select: ['Select coupon', '选择优惠券'],
  unusable: [
    'The selected coupon is unavailable. Choose another coupon or remove it.',
    '所选优惠券当前不可用，请重新选择或移除。',
  ],
  total: ['Purchase total', '本次购买合计'],
});

/**
 * `marginLeft: 'auto'` holds the value at the right edge, even after it has wrapped to a line of
 * its own. `flexShrink` lets a long value break inside the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  value: { flexShrink: 1, marginLeft: 'auto', textAlign: 'right' },
  discount: { color: commerceColors.success },
  coupon: {
    minHeight: 48,
    paddingHorizontal: 12,
    columnGap: 8,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: commerceColors.field,
  },
  warning: { color: commerceColors.danger },
  divider: { height: 1, backgroundColor: commerceColors.border },
});
