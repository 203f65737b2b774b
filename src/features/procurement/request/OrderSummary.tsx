import { StyleSheet, Text, View } from 'react-native';
import { minorToDecimal } from '@/core/rules/money';
import { SERVICE_FEE_PERCENT } from '@/core/rules/orderAmounts';
import type { purchaseOffer } from '@/features/procurement/request/purchaseForm';
import { textStyles } from '@/ui/brand/textStyles';
import { VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';

export const yuan = (minor: bigint): string => `¥${minorToDecimal(minor)}`;

/** What the order will probably cost, fee included. */
export function OrderSummary({ price }: { price: ReturnType<typeof purchaseOffer>['price'] }) {
  const { quantity, unit, subtotal, shipping, fee, total } = price;
  const rows = [
    ['Quantity', `${quantity} PCS`],
    ['Unit price', yuan(unit)],
    ['Item subtotal', yuan(subtotal)],
    ['Domestic shipping', yuan(shipping)],
    [`Order service fee (${SERVICE_FEE_PERCENT}%)`, yuan(fee)],
  ];
  return (
    <VelmoraCard title="Order summary">
      {rows.map(([label, value]) => (
        <View key={label} style={styles.row}>
          <Text style={textStyles.muted}>{label}</Text>
          <Text style={[textStyles.body, styles.value]}>{value}</Text>
        </View>
      ))}
      <View style={[styles.row, styles.total]}>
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

const PROMISES: [MaterialIconName, string][] = [
  ['local-shipping', 'Domestic delivery to our warehouse in China'],
  ['fact-check', 'QC inspection before shipping'],
  ['inventory-2', 'Consolidation available to save on shipping'],
  ['public', 'Global shipping with tracking'],
];

const styles = StyleSheet.create({
  // an amount moves below a label that leaves too little room
  row: {
    minHeight: 24,
    columnGap: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
  },
  total: { paddingTop: 8, borderTopWidth: 1, borderTopColor: colors.border },
  value: { marginLeft: 'auto' },
  amount: { marginLeft: 'auto', ...velmoraTypography.title, color: colors.price },
  promise: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  grow: { flex: 1 },
});
