/*
 * Shows a message in the middle of the screen, over a backdrop, until the customer closes it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { commerceColors, homeColors, homeFonts } from '@/ui/commerce/tokens';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

/**
 * The message itself is the switch: `undefined` hides the notice, while an empty string would
 * still open it with no text. The caller has to clear the message in `onClose`, because nothing is
 * stored here.
 */
export function HomeNotice({ message, onClose }: { message?: string; onClose(): void }) {
  return (
    <ModalSurface
      label={message ?? ''}
      visible={message !== undefined}
      onClose={onClose}
      enter="fade"
      place="center"
      backdrop={commerceColors.overlay}
    >
      <View role="alert" style={styles.card}>
        <Text style={styles.message}>{message}</Text>
        <Pressable role="button" onPress={onClose} style={styles.button}>
          <Text style={styles.action}>Got it</Text>
        </Pressable>
      </View>
    </ModalSurface>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '90%',
    maxWidth: 380,
    alignSelf: 'center',
    paddingTop: 24,
    paddingHorizontal: 20,
    paddingBottom: 12,
    gap: 12,
    borderRadius: 16,
    backgroundColor: homeColors.surface,
  },
  message: { ...homeFonts.regular, fontSize: 16, lineHeight: 24, color: homeColors.ink },
  button: { minWidth: 44, height: 44, alignSelf: 'flex-end', justifyContent: 'center' },
  action: { ...homeFonts.semibold, fontSize: 15, lineHeight: 22, color: homeColors.ink },
});
