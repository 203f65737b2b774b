/*
 * Shows the estimate inside a page, with a title that can be pressed to open more. Unlike the
 * sheet it has no busy state: the facts are drawn from the first render, with dashes for what is
 * not known yet.
 */
import { StyleSheet, Text, View } from 'react-native';
import { estimateFacts, estimateTexts } from '@/features/warehouse/estimate/facts';
import { EstimateFailure, type EstimateSource, useEstimate } from '@/features/warehouse/estimate/useEstimate';
import { sheet } from '@/features/warehouse/sheets/sheetParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { ShipmentFact } from '@/ui/shipment/controls';

type Props = EstimateSource & {
  /** The page knows this already, so it is shown before the estimate has loaded. */
  count: number;
  /**
   * Used only if count is above 0. For an empty selection the weight comes from the estimate, or
   * is 0 until that has loaded.
   */
  weightGrams: number;
  onOpen(): void;
};

/** The estimate as a part of another page. */
export function WarehousePackageEstimateSummary({ count, weightGrams, onOpen, ...source }: Props) {
  const text = useTexts(estimateTexts);
  const estimate = useEstimate(source);
  const nothing = { selectedItems: 0, itemWeightGrams: 0 };
  // The numbers of the page come after the spread, so they win over those of the estimate. With a
  // count of 3 and 1200 grams, these two rows are filled at once and the others stay dashes until
  // the data arrives. With a count of 0, the loaded estimate is used as it is.
  const known = count > 0 ? { ...estimate.data, selectedItems: count, itemWeightGrams: weightGrams } : (estimate.data ?? nothing);
  return (
    <View style={styles.summary}>
      <Pressable role="button" aria-label={text.open} onPress={onOpen} style={styles.title}>
        <Text style={sheet.strong}>{text.title}</Text>
      </Pressable>
      <View>
        {estimateFacts(known, text).map(([label, value]) => (
          <ShipmentFact key={label} label={label} value={value} />
        ))}
      </View>
      {estimate.data && <Text style={sheet.quiet}>{count > 0 ? text.explanation : text.empty}</Text>}
      <EstimateFailure of={estimate} retry={text.retryEstimate} />
    </View>
  );
}

const styles = StyleSheet.create({
  summary: { gap: 8, alignItems: 'stretch' },
  title: { minHeight: 44, justifyContent: 'center' },
});
