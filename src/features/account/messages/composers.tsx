/*
 * Draws the two fields where a customer writes a message, one for the support and one for other
 * threads. Neither keeps the text: the draft comes in from the conversation hook and each change
 * goes back to it, so a quick reply can fill the field from outside. `canSend` decides whether the
 * send button works. In the support's single line, the key of the keyboard sends too, and
 * `submitBehavior` keeps the keyboard open for the next message. The other field has several
 * lines, so there the return key starts a new line and only the button sends.
 */
import { StyleSheet, Text, TextInput, View } from 'react-native';
import type { ComposerProps } from '@/features/account/messages/useConversation';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

/** Where the customer writes to the support. */
export const SupportComposer = ({ draft, onDraft, onSend, sending, canSend }: ComposerProps) => (
  <View style={styles.row}>
    <Attachment label="Attach file" icon="attach-file" />
    <Attachment label="Take photo" icon="photo-camera" />
    <TextInput
      aria-label="Message"
      placeholder="Type your message…"
      placeholderTextColor={velmoraColors.muted}
      value={draft}
      onChangeText={onDraft}
      enterKeyHint="send"
      submitBehavior="submit"
      onSubmitEditing={onSend}
      style={styles.input}
    />
    <Pressable
      role="button"
      disabled={!canSend}
      onPress={onSend}
      style={({ pressed }) => [styles.send, pressed && styles.pressed, !canSend && styles.off]}
    >
      <Text maxFontSizeMultiplier={1.3} style={styles.sendText}>
        {sending ? 'Sending…' : 'Send'}
      </Text>
    </Pressable>
  </View>
);

/** Where the customer answers in any other conversation. */
export const ThreadComposer = ({ draft, onDraft, onSend, canSend }: ComposerProps) => (
  <View style={styles.row}>
    <TextInput
      multiline
      aria-label="Message"
      placeholder="Write a message…"
      placeholderTextColor={velmoraColors.muted}
      value={draft}
      onChangeText={onDraft}
      style={[styles.input, styles.tall]}
    />
    <Pressable
      role="button"
      aria-label="Send message"
      disabled={!canSend}
      onPress={onSend}
      style={({ pressed }) => [styles.send, styles.round, pressed && styles.pressed, !canSend && styles.off]}
    >
      <MaterialIcon name="send" size={20} color={velmoraColors.ink} />
    </Pressable>
  </View>
);

/** The support can't receive files yet. */
const Attachment = ({ label, icon }: { label: string; icon: MaterialIconName }) => (
  <Pressable role="button" aria-label={label} disabled style={styles.attachment}>
    <MaterialIcon name={icon} size={22} color={velmoraColors.muted} />
  </Pressable>
);

/**
 * The row is aligned at its bottom, so the send button stays beside the last line while a field
 * with several lines grows from 44 up to 124; beyond that the text scrolls inside it. The radius
 * of 22 is half of the smallest height, which gives a single line round ends. `round` has to take
 * away the side padding of `send`, or only 12 of its 44 would be left for an icon of 20.
 */
const styles = StyleSheet.create({
  row: { gap: 8, flexDirection: 'row', alignItems: 'flex-end' },
  attachment: { width: 28, height: 44, alignItems: 'center', justifyContent: 'center' },
  input: {
    ...velmoraTypography.body,
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    paddingVertical: 11,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: velmoraColors.borderStrong,
    borderRadius: 22,
    color: velmoraColors.ink,
  },
  tall: { maxHeight: 124 },
  send: {
    minHeight: 44,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.accent,
  },
  round: { width: 44, paddingHorizontal: 0 },
  pressed: { backgroundColor: velmoraColors.accentPressed },
  off: { opacity: 0.45 },
  sendText: { fontSize: 14, fontWeight: '800', color: velmoraColors.ink },
});
