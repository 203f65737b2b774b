/*
 * Turns two flags of the checkout into a progress row, a retry button, or nothing. It starts no
 * quote itself except through `page.retryQuotes`.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import { useTexts } from '@/ui/hooks/useTexts';
import { ShipmentButton, ShipmentSection } from '@/ui/shipment/controls';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

/** Tells that the routes are being priced, or that this has failed. */
export function QuoteStatus({ page, state: { quoting, quoteFailed } }: StepProps) {
  const text = useTexts(quoteTexts);
  // Checked before the failure, so that a new attempt shows its progress even if the flag of the
  // last failure is still set.
  if (quoting) {
    return (
      <View role="progressbar" aria-label={text.quoting} style={styles.row}>
        <ActivityIndicator color={colors.ink} />
        <Text style={s.body}>{text.quoting}</Text>
      </View>
    );
  }
  // Neither running nor failed: the quotes are there or were never asked for, and the step needs
  // no extra row.
  if (!quoteFailed) return null;
  return (
    <ShipmentSection>
      <ShipmentButton secondary onPress={page.retryQuotes}>
        {text.retry}
      </ShipmentButton>
    </ShipmentSection>
  );
}

/**
 * Exported so that other places can use the same words for quoting and retrying.
 */
export const quoteTexts = texts({
  quoting: ['Checking published shipping options…', '正在查询运输方案…'],
  retry: ['Retry quotes', '重新报价'],
});

const styles = StyleSheet.create({ row: { padding: 16, gap: 12, flexDirection: 'row', alignItems: 'center' } });
