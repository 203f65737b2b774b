/*
 * Asks for a new name or for a confirmation before a conversation is deleted. Both dialogs fill
 * the same frame, which runs the given action, waits for it and then hides itself. The caller's
 * `onClose` comes last, once the surface has closed, so the caller can unmount the dialog without
 * cutting off its fade.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, View } from 'react-native';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { velmoraColors } from '@/ui/brand/tokens';
import { Action } from '@/ui/commerce/controls';
import { focusSoon } from '@/ui/focusSoon';
import { ModalSurface } from '@/ui/ModalSurface';

/**
 * Limits what is typed, before trimming, so the saved name can be shorter but not longer.
 */
const LONGEST = 100;

type Props = { title: string; onClose(): void };

export function RenameDialog({ title, onClose, onSave }: Props & { onSave(title: string): Promise<unknown> }) {
  // `title` is only the starting value; a later change of it doesn't replace what the customer has
  // typed.
  const [typed, setTyped] = useState(title);
  // "  Gifts " is saved as "Gifts", and a name of spaces only becomes empty, which disables Save.
  const name = typed.trim();
  return (
    <Dialog heading="Rename conversation" action="Save" disabled={!name} onConfirm={() => onSave(name)} onClose={onClose}>
      <NameField typed={typed} onType={setTyped} />
    </Dialog>
  );
}

export const DeleteDialog = ({ title, onClose, onDelete }: Props & { onDelete(): Promise<unknown> }) => (
  <Dialog heading="Delete conversation?" action="Delete" isDangerous onConfirm={onDelete} onClose={onClose}>
    <Text style={styles.text}>This conversation will be deleted. This action cannot be undone.</Text>
    <Text numberOfLines={2} style={[styles.text, styles.name]}>
      {title}
    </Text>
  </Dialog>
);

/**
 * A component of its own, so that its effect runs when the field itself is mounted inside the
 * surface, not when the dialog is.
 */
function NameField({ typed, onType }: { typed: string; onType(text: string): void }) {
  const field = useRef<TextInputInstance>(null);
  // What `focusSoon` returns is handed to React as the cleanup of the effect.
  useEffect(() => focusSoon(field), []);
  return (
    <TextInput
      ref={field}
      aria-label="Conversation name"
      multiline
      maxLength={LONGEST}
      value={typed}
      onChangeText={onType}
      style={styles.field}
    />
  );
}

type DialogProps = {
  heading: string;
  action: string;
  isDangerous?: boolean;
  /**
   * Blocks only the confirming button; Cancel still works.
   */
  disabled?: boolean;
  children: ReactNode;
  /** The dialog stays until this has ended, and closes also after a failure, which the history shows. */
  onConfirm(): Promise<unknown>;
  onClose(): void;
};

function Dialog({ heading, action, isDangerous = false, disabled = false, children, onConfirm, onClose }: DialogProps) {
  // Starts as true because mounting the dialog is what opens it. Setting it to false only begins
  // the closing.
  const [open, setOpen] = useState(true);
  const [saving, setSaving] = useState(false);
  // Does nothing while the action runs, so neither Cancel nor the backdrop can hide the dialog
  // before the result is known.
  const close = () => {
    if (!saving) setOpen(false);
  };
  // `onConfirm` has to resolve even after a failure: a rejection would skip the closing, and
  // `saving` is not set back anywhere, so the buttons would stay disabled.
  const confirm = async () => {
    setSaving(true);
    await onConfirm();
    setOpen(false);
  };
  return (
    <ModalSurface
      label={heading}
      visible={open}
      onClose={close}
      onClosed={onClose}
      enter="fade"
      place="center"
      backdrop={velmoraColors.overlay}
      backdropLabel="Dismiss dialog"
      liftWithKeyboard
    >
      <View style={styles.card}>
        <Text role="heading" style={styles.heading}>
          {heading}
        </Text>
        {children}
        <View style={styles.buttons}>
          <Action label="Cancel" secondary disabled={saving} onPress={close} style={styles.button} />
          <Action
            label={saving ? 'Saving…' : action}
            disabled={saving || disabled}
            onPress={() => void confirm()}
            style={[styles.button, isDangerous && styles.dangerous]}
            textStyle={isDangerous && styles.dangerousText}
          />
        </View>
      </View>
    </ModalSurface>
  );
}

const { border, danger, ink, muted, surface } = aiColors;

/**
 * `name` and `dangerous` are put after another style and override its colour. `flex: 1` gives both
 * buttons the same width, so the change to "Saving…" doesn't move them.
 */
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
  text: { ...aiFonts.regular, fontSize: 14, lineHeight: 20, color: muted },
  name: { ...aiFonts.medium, color: ink },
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
  dangerous: { backgroundColor: danger },
  dangerousText: { color: surface },
});
