/*
 * Draws label and value pairs for an order's sums, with the total in its own style. Values arrive
 * as finished text: discount only changes the colour, so the caller writes the minus sign itself.
 */
import { Text, View } from 'react-native';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { commerceColors } from '@/ui/commerce/tokens';

type Props = { label: string; value: string; discount?: boolean };

export const AmountRow = ({ label, value, discount = false }: Props) => (
  <View style={receiptLayout.row}>
    <Text style={receiptLayout.label}>{label}</Text>
    <Text style={[receiptLayout.value, discount && { color: commerceColors.danger }]}>{value}</Text>
  </View>
);

export const TotalRow = ({ label, value }: Props) => (
  <View style={[receiptLayout.row, receiptLayout.total]}>
    <Text style={receiptLayout.totalLabel}>{label}</Text>
    <Text style={receiptLayout.totalValue}>{value}</Text>
  </View>
);
