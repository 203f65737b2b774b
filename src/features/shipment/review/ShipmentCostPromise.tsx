/*
 * Explains the freight adjustments that the route of a quote promises, and shows nothing if it
 * promises none.
 */
import { Text, View } from 'react-native';
import type { ShipmentQuote } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import { useTexts } from '@/ui/hooks/useTexts';
import { s } from '@/ui/shipment/styles';

/** What happens when the packed parcel costs more or less than the quote. */
export function ShipmentCostPromise({ quote }: { quote?: ShipmentQuote }) {
  const text = useTexts(costPromiseTexts);
  // A missing quote, channel or promise ends in an empty object, so both flags are undefined and
  // the section disappears.
  const { coverWeightOverage, refundSavingsToBalance } = quote?.channelDetails?.costPromise ?? {};
  if (!coverWeightOverage && !refundSavingsToBalance) return null;
  // With both flags set, the two texts are joined by a space. With one, `filter` drops the other,
  // so no stray "false" or space remains.
  return (
    <View style={s.section}>
      <Text role="heading" style={s.title}>
        {text.title}
      </Text>
      <Text style={s.body}>
        {[coverWeightOverage && text.more, refundSavingsToBalance && text.less].filter(Boolean).join(' ')}
      </Text>
    </View>
  );
}

/**
 * `more` and `less` must each make sense alone, as either can appear without the other.
 */
export const costPromiseTexts = texts({
  title: ['Freight adjustments', '运费多退少补'],
  more: [
    'Final freight uses the packed weight and dimensions. Confirm any additional USD freight before dispatch.',
    '最终运费按实际打包重量和尺寸核算；如需补款，请确认并支付 USD 差额后出库。',
  ],
  less: [
    'If the final freight is lower, the difference returns to your original payment method after finance approval.',
    '若最终运费更低，差额经财务审核后退回原支付方式。',
  ],
});
