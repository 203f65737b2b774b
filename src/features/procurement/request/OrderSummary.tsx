/*
 * Shows the price of the form line by line and formats amounts in yuan, also for the footer of the
 * screen. It calculates nothing: the numbers come from `purchaseOffer`, so summary, footer and
 * request can't differ.
 */
import { StyleSheet, Text, View } from 'react-native';
import { minorToDecimal } from '@/core/rules/money';
import { SERVICE_FEE_PERCENT } from '@/core/rules/orderAmounts';
import { PriceRow } from '@/features/procurement/orders/PurchasePrice';
import type { purchaseOffer } from '@/features/procurement/request/purchaseForm';
import { textStyles } from '@/ui/brand/textStyles';
import { VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';

/**
 * Takes fen as a `bigint`, so large amounts stay exact: 1250n is 12.5 yuan. A plain number has to
 * be converted first.
 */
export const yuan = (minor: bigint): string => `¥${minorToDecimal(minor)}`;

/** What the order will probably cost, fee included. */
export function OrderSummary({ price }: { price: ReturnType<typeof purchaseOffer>['price'] }) {
  // The shipping is for the whole order and has no fee on it. With 3 pieces at 1000 fen and 500
  // for shipping, the subtotal is 3000, the fee is taken from those 3000, and the total is 3500
  // plus the fee.
  const { quantity, unit, subtotal, shipping, fee, total } = price;
  return (
    <VelmoraCard title="Order summary">
      <PriceRow label="Quantity" value={`${quantity} PCS`} />
      <PriceRow label="Unit price" value={yuan(unit)} />
      <PriceRow label="Item subtotal" value={yuan(subtotal)} />
      <PriceRow label="Domestic shipping" value={yuan(shipping)} />
      <PriceRow label={`Order service fee (${SERVICE_FEE_PERCENT}%)`} value={yuan(fee)} />
      <View style={styles.total}>
        <Text style={textStyles.strong}>Estimated total</Text>
        <Text style={styles.amount}>{yuan(total)}</Text>
      </View>
      <Text style={textStyles.muted}>Final amount may change based on seller price, taxes and exchange rate.</Text>
      {PROMISES.map(([icon, promise]) => (
        <View key={promise} style={styles.promise}>
          <MaterialIcon name={icon} size={16} color={colors.success} />
          <Text style={[textStyles.muted, styles.grow]}>{promise}</Text>
        </View>
      ))}
    </VelmoraCard>
  );
}

/**
 * The text is also the React key, so no two promises may be the same.
 */
const PROMISES: [MaterialIconName, string][] = [
  ['local-shipping', 'Domestic delivery to our warehouse in China'],
  ['fact-check', 'QC inspection before shipping'],
  ['inventory-2', 'Consolidation available to save on shipping'],
  ['public', 'Global shipping with tracking'],
];

/**
 * The automatic margin keeps the amount on the right, even when large text wraps it below its
 * label.
 */
const styles = StyleSheet.create({
  total: {
    paddingTop: 8,
    columnGap: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    borderTopWidth: 1,
    borderTopColor: colors.border,
  },
  amount: { marginLeft: 'auto', ...velmoraTypography.title, color: colors.price },
  promise: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  grow: { flex: 1 },
});
