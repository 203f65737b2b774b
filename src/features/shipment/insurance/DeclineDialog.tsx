/*
 * Asks for a second, deliberate step before a shipment goes without insurance. The dialog explains
 * the consequence, gives the advice and leaves the decision to its two callbacks, storing nothing
 * itself. Closing it and choosing insurance both run onClose, while the decline button runs
 * onDecline.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentSheet } from '@/ui/shipment/ShipmentSheet';
import { NOTICE_BACKGROUND, s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

/** Says what it means to ship without insurance, before the customer decides. */
export function DeclineDialog({ onClose, onDecline }: { onClose(): void; onDecline(): void }) {
  const text = useTexts(TEXTS);
  // With the close button hidden, the footer has to spell out both answers. Insurance gets the
  // main style and going without gets the secondary one. Declining doesn't run onClose as well, so
  // the caller has to take the dialog away in onDecline.
  return (
    <ShipmentSheet
      presentation="dialog"
      title={text.title}
      hideCloseButton
      onClose={onClose}
      footer={
        <>
          <ShipmentButton onPress={onClose}>{text.insure}</ShipmentButton>
          <ShipmentButton secondary onPress={onDecline}>
            {text.decline}
          </ShipmentButton>
        </>
      }
    >
      <View aria-hidden style={styles.mark}>
        <MaterialIcon name="priority-high" size={24} color={colors.ink} />
      </View>
      <Text style={s.body}>{text.consequence}</Text>
      <Text style={s.body}>{text.advice}</Text>
    </ShipmentSheet>
  );
}

const TEXTS = texts({
  title: ['Ship without insurance?', '不购买保险发货？'],
  consequence: [
    'Without insurance, Velmora will not compensate you for customs detention, package loss, damage, or any other shipment incident.',
    '不购买保险时，Velmora 不会赔偿海关扣留、包裹丢失、损坏或任何其他运输事故。',
  ],
  advice: [
    'We recommend insuring your package. You can still choose to continue without insurance.',
    '我们建议为包裹投保。你仍可选择不购买保险并继续。',
  ],
  insure: ['Choose insurance', '选择保险'],
  decline: ['Continue without insurance', '不购买保险并继续'],
});

/**
 * A radius of 22 is half of 44, which makes the mark a circle.
 */
const styles = StyleSheet.create({
  mark: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    borderRadius: 22,
    backgroundColor: NOTICE_BACKGROUND,
  },
});
