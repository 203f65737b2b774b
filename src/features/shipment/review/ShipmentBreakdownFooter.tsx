/*
 * Shows the amount beside a single button, for use below the breakdown. `pendingRoute` switches
 * the wording as a whole: without a route the amount is a subtotal with a request to choose a
 * method, and with one it is the estimated total. It does no sums and keeps no state; the caller
 * supplies the amount and reacts to the button.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { FittedText } from '@/platform/fittedText';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { shipmentMoney } from '@/ui/shipment/money';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

/**
 * The amount and its currency are both needed to show money. If either is missing, a dash takes
 * its place, but an amount of 0 is still formatted.
 */
type Props = { amountMinor?: number; currency?: string; pendingRoute: boolean; onClose(): void };

/** The amount to pay, and the button that closes the breakdown. */
export function ShipmentBreakdownFooter({ amountMinor, currency, pendingRoute, onClose }: Props) {
  // Both forms of the button call `onClose`. "Continue to Payment" does not navigate by itself, so
  // what follows is up to the caller.
  const text = useTexts(TEXTS);
  return (
    <View style={styles.footer}>
      <View style={s.grow}>
        <View style={styles.label}>
          <Text style={s.muted}>{pendingRoute ? text.subtotal : text.total}</Text>
          {pendingRoute && <MaterialIcon name="expand-more" size={16} color={colors.ink} />}
        </View>
        <FittedText style={styles.amount}>
          {amountMinor === undefined || !currency ? '—' : shipmentMoney(amountMinor, currency)}
        </FittedText>
        <Text style={[s.muted, styles.caption]}>{pendingRoute ? text.chooseMethod : text.estimated}</Text>
      </View>
      <Pressable
        role="button"
        aria-label={pendingRoute ? text.continueLabel : text.closeLabel}
        onPress={onClose}
        style={[styles.button, pendingRoute && styles.tall]}
      >
        <Text style={s.buttonText}>{pendingRoute ? text.continue : text.close}</Text>
      </Pressable>
    </View>
  );
}

/**
 * The two longer labels are for screen readers. They name the breakdown, which the short text on
 * the button leaves out.
 */
const TEXTS = texts({
  subtotal: ['Subtotal', '小计'],
  total: ['Total Due', '待付合计'],
  chooseMethod: ['Choose a shipping method.', '选择运输方式。'],
  estimated: ['Estimated shipment charges', '预估运输费用'],
  continue: ['Continue to Payment', '继续付款'],
  continueLabel: ['Continue to payment from shipment breakdown', '从费用明细继续付款'],
  close: ['Close', '关闭'],
  closeLabel: ['Close shipment breakdown', '关闭费用明细'],
});

/**
 * `tall` comes after `button` in the style list, so its 50 replaces the minimum height of 44 while
 * no route is chosen.
 */
const styles = StyleSheet.create({
  footer: { gap: 16, flexDirection: 'row', alignItems: 'center' },
  label: { gap: 6, flexDirection: 'row', alignItems: 'center' },
  amount: { ...fonts.semibold, fontSize: 18, lineHeight: 26, color: colors.ink },
  caption: { textAlign: 'right' },
  button: {
    minWidth: '50%',
    minHeight: 44,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: colors.accent,
  },
  tall: { minHeight: 50 },
});
