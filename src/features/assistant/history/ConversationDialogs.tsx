import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, View } from 'react-native';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { velmoraColors } from '@/ui/brand/tokens';
import { Action } from '@/ui/commerce/controls';
import { focusSoon } from '@/ui/focusSoon';
import { ModalSurface } from '@/ui/ModalSurface';

const LONGEST = 100;

type Props = { title: string; onClose(): void; onSave(title: string): void };

export function RenameDialog({ title, onClose, onSave }: Props) {
  const [open, setOpen] = useState(true);
  const close = () => setOpen(false);
  return (
    <ModalSurface
      label="Rename conversation"
      visible={open}
      onClose={close}
      onClosed={onClose}
      enter="fade"
      place="center"
      backdrop={velmoraColors.overlay}
      backdropLabel="Dismiss dialog"
      liftWithKeyboard
    >
      <Form title={title} onCancel={close} onSave={onSave} />
    </ModalSurface>
  );
}

function Form({ title, onCancel, onSave }: { title: string; onCancel(): void; onSave(title: string): void }) {
  const [typed, setTyped] = useState(title);
  const field = useRef<TextInputInstance>(null);
  useEffect(() => focusSoon(field), []);
  const save = () => {
    onCancel();
    onSave(typed.trim());
  };
  return (
    <View style={styles.card}>
      <Text role="heading" style={styles.heading}>
        Rename conversation
      </Text>
      <TextInput
        ref={field}
        aria-label="Conversation name"
        multiline
        maxLength={LONGEST}
        value={typed}
        onChangeText={setTyped}
        style={styles.field}
      />
      <View style={styles.buttons}>
        <Action label="Cancel" secondary onPress={onCancel} style={styles.button} />
        <Action label="Save" disabled={!typed.trim()} onPress={save} style={styles.button} />
      </View>
    </View>
  );
}

const { border, ink, surface } = aiColors;

const styles = StyleSheet.create({
  card: {
    width: '88%',
    maxWidth: 420,
    padding: 20,
    gap: 16,
    alignSelf: 'center',
    borderRadius: 16,
    backgroundColor: surface,
  },
  heading: { ...aiFonts.semibold, fontSize: 18, lineHeight: 24, color: ink },
  field: {
    minHeight: 72,
    padding: 12,
    borderWidth: 1,
    borderColor: border,
    borderRadius: 10,
    ...aiFonts.regular,
    fontSize: 15,
    lineHeight: 20,
    color: ink,
    textAlignVertical: 'top',
  },
  buttons: { gap: 12, flexDirection: 'row' },
  button: { flex: 1 },
});
