/*
 * Lets the customer write a note to the seller in a sheet. The text lives as a draft inside
 * `NoteEditor` and reaches the caller through `onSave` alone. Saving doesn't call `onClose`, so
 * the caller has to close the sheet itself.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { Action, LinkButton } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { focusSoon } from '@/ui/focusSoon';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = { visible: boolean; note: string; onSave: (note: string) => void; onClose: () => void };

/** Edits a copy of the note, so that closing without saving keeps the old one. */
export function NoteSheet({ visible, onClose, ...editor }: Props) {
  // The sheet has a set height and doesn't scroll, so that the input can fill the space left by
  // the other controls and scroll its own text.
  return (
    <Sheet visible={visible} label={useTexts(TEXTS).title} height={400} scroll={false} avoidKeyboard onClose={onClose}>
      <NoteEditor {...editor} onClose={onClose} />
    </Sheet>
  );
}

function NoteEditor({ note, onSave, onClose }: Omit<Props, 'visible'>) {
  // `note` counts only when the editor mounts. A later change of it doesn't overwrite what the
  // customer is typing.
  const [draft, setDraft] = useState(note);
  const input = useRef<TextInputInstance>(null);
  // The empty list makes this run once per mount. What `focusSoon` returns is handed to React as
  // the cleanup, so keep the short arrow form.
  useEffect(() => focusSoon(input), []);
  const copy = useTexts(TEXTS);
  // Clear empties just the draft: Cancel afterwards still keeps the old note, while Save passes on
  // an empty string, which removes it.
  return (
    <View style={styles.editor}>
      <View style={styles.header}>
        <Text role="heading" style={[ui.heading, styles.title]}>
          {copy.title}
        </Text>
        <LinkButton label={copy.cancel} onPress={onClose} />
      </View>
      <TextInput
        ref={input}
        multiline
        aria-label="Order note"
        placeholder={copy.placeholder}
        placeholderTextColor={commerceColors.muted}
        maxLength={1000}
        value={draft}
        onChangeText={setDraft}
        style={[ui.textArea, styles.input]}
      />
      <LinkButton label={copy.clear} onPress={() => setDraft('')} style={styles.clear} />
      <Action label={copy.save} onPress={() => onSave(draft)} />
    </View>
  );
}

const TEXTS = texts({
  title: ['Note to Seller', '卖家备注'],
  cancel: ['Cancel', '取消'],
  placeholder: ['Add a note for the seller (optional).', '添加卖家备注（可选）'],
  clear: ['Clear', '清空'],
  save: ['Save', '保存'],
});

const styles = StyleSheet.create({
  editor: { flex: 1, paddingHorizontal: 16, gap: 12 },
  header: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  input: { flex: 1 },
  clear: { alignSelf: 'flex-end' },
});
