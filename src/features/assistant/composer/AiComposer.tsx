/*
 * Draws the card in which a message is typed or spoken, and sent. Draft, files and the busy flag
 * come from the store of the conversation, and edits go back through its show method. The phase of
 * the voice store decides what the card contains: a status line or the text field above, the
 * toolbar or the voice bar below. The toolbar reads the conversation store itself, and its last
 * button either sends the message or stops the running reply.
 */
import type { Ref } from 'react';
import { ActivityIndicator, Platform, StyleSheet, Text, TextInput, type TextInputInstance, View } from 'react-native';
import { useStore } from 'zustand';
import { AiIcon, AiIconButton } from '@/features/assistant/AiIcon';
import type { PickerKind } from '@/features/assistant/AiPicker';
import { AttachedFiles } from '@/features/assistant/composer/AttachedFiles';
import { LONGEST_MESSAGE, type Voice, type VoicePhase } from '@/features/assistant/composer/voice';
import { VoiceBar } from '@/features/assistant/composer/VoiceBar';
import type { Conversation } from '@/features/assistant/conversation';
import { isGenerating } from '@/features/assistant/followReply';
import { aiColors, aiFonts, aiShadow } from '@/features/assistant/tokens';
import { useLongerThan } from '@/ui/hooks/useLongerThan';
import { Pressable } from '@/ui/Pressable';

type Props = {
  conversation: Conversation;
  voice: Voice;
  /** Fills most of the page, for a long message. */
  expanded: boolean;
  /**
   * Attached only while the text field is mounted, which it isn't in a phase that has a status
   * line.
   */
  field: Ref<TextInputInstance>;
  onExpand(): void;
  onFocus(): void;
  onBlur(): void;
  onPicker(kind: PickerKind): void;
  onAttachments(): void;
  onMic(): void;
  onSend(): void;
};

/** Where the customer writes or speaks to the assistant. */
export function AiComposer({ conversation, voice, expanded, field, ...on }: Props) {
  const { draft, files, busy } = useStore(conversation.store);
  // Outside "idle" the toolbar and the expand button are gone, so attachments, pickers and the
  // microphone can't be reached during voice input.
  const { phase } = useStore(voice.store);
  const status = STATUS.get(phase);
  // Changes just the list in the conversation, and relies on keys that are unique within it.
  const remove = (key: string) => conversation.show({ files: files.filter((file) => file.key !== key) });
  return (
    <View testID="ai-composer" style={[styles.card, expanded && styles.expanded]}>
      {files.length > 0 && <AttachedFiles files={files} disabled={busy} onRemove={remove} />}
      <View style={[styles.line, expanded && styles.expanded]}>
        {status ? (
          <View aria-live="polite" style={styles.field}>
            <Text style={styles.status}>{status}</Text>
          </View>
        ) : (
          <TextInput
            ref={field}
            aria-label="Message"
            placeholder="How can I help?"
            placeholderTextColor={aiColors.placeholder}
            multiline
            maxLength={LONGEST_MESSAGE}
            editable={!busy}
            value={draft}
            onChangeText={(text) => conversation.show({ draft: text })}
            onFocus={on.onFocus}
            onBlur={on.onBlur}
            style={[styles.field, expanded ? styles.expandedField : styles.collapsed]}
          />
        )}
        {phase === 'idle' && (
          <AiIconButton
            name={expanded ? 'collapse' : 'expand'}
            label={expanded ? 'Collapse editor' : 'Expand editor'}
            plain
            size={16}
            onPress={on.onExpand}
          />
        )}
      </View>
      {phase === 'idle' ? <Toolbar {...on} conversation={conversation} /> : <VoiceBar voice={voice} disabled={busy} />}
    </View>
  );
}

/**
 * The phases "idle" and "draft" are absent on purpose of the lookup: without a status the text
 * field is shown, so a transcript can be edited above the voice bar.
 */
const STATUS = new Map<VoicePhase, string>([
  ['recording', 'Listening…'],
  ['transcribing', 'Transcribing…'],
  ['sent', 'Message sent. Tap × to return.'],
]);

type ToolbarProps = Pick<Props, 'conversation' | 'onAttachments' | 'onPicker' | 'onMic' | 'onSend'>;

function Toolbar({ conversation, onAttachments, onPicker, onMic, onSend }: ToolbarProps) {
  // The prop holds the commands and the store, while the field of the same name in the store is
  // the conversation on show, hence the second name.
  const { conversation: shown, draft, files, busy, agent, mode } = useStore(conversation.store);
  const running = isGenerating(shown);
  // Typing is blocked by busy alone, so the next message can be written while a reply is still
  // running.
  const disabled = busy || running;
  // Spaces alone don't count as a message, but a single file without text does.
  const canSend = !busy && (draft.trim() !== '' || files.length > 0);
  // During a reply the button means stop, so the draft doesn't matter: with an empty field it is
  // enabled while a reply runs and disabled otherwise.
  const isOff = running ? busy : !canSend;
  // Delays only the spinner. The button is disabled as soon as busy is set, so a second press
  // can't slip in before the spinner appears.
  const isSlow = useLongerThan(busy, 500);
  return (
    <View style={styles.tools}>
      <AiIconButton name="add" label="Add attachments" disabled={disabled} onPress={onAttachments} />
      <PickerButton icon={mode} label="Thinking mode" disabled={disabled} onPress={() => onPicker('mode')} />
      <PickerButton icon={agent} label="Choose AI agent" disabled={disabled} onPress={() => onPicker('agent')} />
      <View style={styles.space} />
      <AiIconButton name="mic" label="Voice input" disabled={disabled} plain onPress={onMic} />
      <Pressable
        role="button"
        aria-label={running ? 'Stop response' : 'Send message'}
        aria-busy={busy}
        disabled={isOff}
        hitSlop={5}
        onPress={running ? () => void conversation.stop() : onSend}
      >
        {isSlow ? (
          <ActivityIndicator color={ink} style={styles.slow} />
        ) : (
          <AiIcon name={running ? 'stop' : canSend ? 'send' : 'disabled'} size={34} />
        )}
      </Pressable>
    </View>
  );
}

/**
 * The toolbar passes the stored mode and agent as icon names, so each of their values needs an
 * icon of that name.
 */
type PickerButtonProps = { icon: string; label: string; disabled: boolean; onPress(): void };

const PickerButton = ({ icon, label, disabled, onPress }: PickerButtonProps) => (
  <Pressable
    role="button"
    aria-label={label}
    disabled={disabled}
    hitSlop={5}
    onPress={onPress}
    style={[styles.picker, disabled && styles.disabled]}
  >
    <AiIcon name={icon} size={20} />
  </Pressable>
);

/**
 * The components above read these constants when they render, after the module has run. The style
 * sheet below reads them at once, so it has to come after them.
 */
const { ink, placeholder, soft, surface } = aiColors;
const text = { ...aiFonts.regular, fontSize: 15, lineHeight: 24 };

/**
 * The heights follow from a line height of 24 and a padding of 5 above and below: one line takes
 * 24 + 10 = 34, and three take 72 + 10 = 82. Whoever changes the font has to adapt both. The
 * spinner has the 34 by 34 size of the icon it replaces, so the row doesn't move.
 */
const styles = StyleSheet.create({
  card: { ...aiShadow, padding: 12, gap: 12, borderRadius: 20, backgroundColor: surface },
  expanded: { flex: 1 },
  expandedField: { height: '100%' },
  line: { gap: 8, flexDirection: 'row', alignItems: 'flex-start' },
  field: { flex: 1, minHeight: 34, paddingVertical: 5, paddingHorizontal: 4, ...text, color: ink, textAlignVertical: 'top' },
  // Up to three lines. A browser's field grows only if it is told to.
  collapsed: { maxHeight: 82, ...(Platform.OS === 'web' && { fieldSizing: 'content' }) },
  status: { ...text, color: placeholder },
  tools: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  picker: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 17, backgroundColor: soft },
  disabled: { opacity: 0.6 },
  space: { flex: 1 },
  slow: { width: 34, height: 34 },
});
