/*
 * Puts an error text below a form field and gives the form a handle to bring that field into view.
 * The handles are chained: `focus` on a text field first calls `reveal` on its row, which passes
 * the row's view to `onReveal`, and then focuses the input. A row used alone, around some other
 * control, offers `reveal` only.
 */
import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, type TextInputProps, View, type ViewInstance } from 'react-native';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import type { FormField } from '@/ui/hooks/useForm';

type RowProps = {
  /**
   * Receives the handle made here, not the native view or input.
   */
  ref?: Ref<FormField>;
  /**
   * Undefined means that the field has no error.
   */
  error?: string;
  /** Scrolls to this part of the page. */
  onReveal: (part: ViewInstance) => void;
};

type Props = TextInputProps & RowProps & { label: string };

/** A text field of a form. When the form shows its first error here, the page scrolls to the field. */
export function DeliveryField({ ref, label, error, onReveal, ...input }: Props) {
  const field = useRef<TextInputInstance>(null);
  const row = useRef<FormField>(null);
  // Without a dependency list the handle is made again on each render, as in `DeliveryRow`, so it
  // doesn't keep an outdated `onReveal`.
  useImperativeHandle(ref, () => ({
    focus() {
      // Revealing the row, and not just the input, brings the label and the error text along.
      // `reveal` is called with `?.` because a `FormField` may lack it.
      row.current?.reveal?.();
      field.current?.focus();
    },
  }));
  return (
    <DeliveryRow ref={row} error={error} onReveal={onReveal}>
      <Text style={ui.body}>{label}</Text>
      <TextInput
        ref={field}
        aria-label={label}
        {...input}
        style={[ui.body, styles.input, error !== undefined && styles.faulty]}
      />
    </DeliveryRow>
  );
}

/** Any field with its error below it. */
export function DeliveryRow({ ref, error, onReveal, children }: RowProps & { children: ReactNode }) {
  const row = useRef<ViewInstance>(null);
  useImperativeHandle(ref, () => ({ reveal: () => row.current && onReveal(row.current) }));
  return (
    <View ref={row} style={styles.row}>
      {children}
      {error && (
        <Text role="alert" accessibilityLiveRegion="polite" style={[ui.muted, styles.error]}>
          {error}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 6 },
  input: { minHeight: 48, padding: 12, borderWidth: 1, borderColor: commerceColors.border, borderRadius: 4 },
  faulty: { borderColor: commerceColors.danger },
  error: { color: commerceColors.danger },
});
