/*
 * Shows the conversation's error text with the buttons that fit it. Some buttons depend on flags
 * in the conversation's store, others on words within the error text. They don't exclude each
 * other, and pressing one calls the conversation, the sign-in or the phone's settings.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { AiIconButton } from '@/features/assistant/AiIcon';
import type { Conversation } from '@/features/assistant/conversation';
import { aiFonts, aiColors } from '@/features/assistant/tokens';
import { useSignIn } from '@/features/assistant/useEntry';
import { openSettings } from '@/platform/browser';
import { LinkButton } from '@/ui/commerce/controls';

/** Why the last action failed, with what the customer can do about it. */
export function ErrorBanner({ conversation }: { conversation: Conversation }) {
  // Read without a selector, so the banner follows every change of the store, such as the label
  // going from 'Retry connection' to 'Connecting…' during a check.
  const { error, capabilitiesFailed, checkingCapabilities, pollFailed } = useStore(conversation.store);
  const signIn = useSignIn(conversation);
  // An empty text hides the banner even while capabilitiesFailed or pollFailed is set, and closing
  // it sends just an empty error. The return comes after the hooks because React needs the same
  // hooks in each render. The wording of an error matters below: 'device settings' brings the
  // settings button and 'Reload', with its capital, the reload button.
  if (!error) return null;
  return (
    <View role="alert" aria-live="polite" style={styles.banner}>
      <View style={styles.words}>
        <Text style={styles.text}>{error}</Text>
        {capabilitiesFailed && (
          <LinkButton
            label={checkingCapabilities ? 'Connecting…' : 'Retry connection'}
            disabled={checkingCapabilities}
            onPress={() => void conversation.checkCapabilities()}
          />
        )}
        {!conversation.authenticated && <LinkButton label="Sign in" onPress={signIn} />}
        {error.includes('device settings') && (
          <LinkButton label="Open settings" onPress={() => void openSettings().catch(() => {})} />
        )}
        {(pollFailed || error.includes('Reload')) && (
          <LinkButton label="Reload conversation" onPress={() => void conversation.reload()} />
        )}
      </View>
      <View style={styles.close}>
        <AiIconButton name="close" label="Dismiss message" plain size={16} onPress={() => conversation.show({ error: '' })} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    marginHorizontal: 16,
    marginBottom: 12,
    paddingVertical: 10,
    paddingLeft: 14,
    paddingRight: 6,
    gap: 8,
    flexDirection: 'row',
    borderRadius: 12,
    backgroundColor: '#FFF4CC',
  },
  // beside the first line
  close: { marginVertical: -7 },
  words: { flex: 1, gap: 8 },
  text: { ...aiFonts.regular, fontSize: 13, lineHeight: 19, color: aiColors.ink },
});
