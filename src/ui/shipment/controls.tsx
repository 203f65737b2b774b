/*
 * Provides the buttons, links, rows, cards and text fields that forms are built from. They hold no
 * state: values and selections come in as props, and presses go out through callbacks. The text
 * field is built on `ShipmentFormTextInput`, so the page around it learns about its focus and can
 * scroll to it. Errors and selections are shown both by color and by a text, role or icon.
 */
import type { ReactNode, Ref } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  type TextInputInstance,
  type TextInputProps,
  type TextStyle,
  View,
} from 'react-native';
import { Choice } from '@/ui/Choice';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { ShipmentFormTextInput } from '@/ui/shipment/FieldScroll';
import { formInput, NOTICE_BACKGROUND, s } from '@/ui/shipment/styles';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

type ButtonProps = {
  children: string;
  /**
   * What a screen reader says in place of the visible text.
   */
  accessibilityLabel?: string;
  onPress?: () => void;
  disabled?: boolean;
  secondary?: boolean;
  /**
   * Makes the button lower, with a minimum height of 40 in place of 50, and leaves the text size
   * alone.
   */
  compact?: boolean;
  /**
   * Makes the text smaller and the side padding narrower. It can be used with or without
   * `compact`.
   */
  compactLabel?: boolean;
  /**
   * Applied last, so it can replace even the color of a disabled label.
   */
  labelStyle?: StyleProp<TextStyle>;
};

/**
 * The order of the styles decides between flags that are set together. With `compact` and
 * `compactLabel`, the side padding is 8 and not 20. A disabled secondary button keeps its border
 * width of 1 but gets the disabled border and background colors.
 */
export function ShipmentButton({
  children,
  accessibilityLabel,
  onPress,
  disabled = false,
  secondary = false,
  compact = false,
  compactLabel = false,
  labelStyle,
}: ButtonProps) {
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      disabled={disabled}
      onPress={onPress}
      // later styles overwrite earlier ones
      style={[
        styles.button,
        compact && styles.compactButton,
        compactLabel && styles.narrowButton,
        secondary && styles.secondaryButton,
        disabled && styles.disabledButton,
      ]}
    >
      <Text style={[s.buttonText, compactLabel && styles.smallLabel, disabled && styles.disabledLabel, labelStyle]}>
        {children}
      </Text>
    </Pressable>
  );
}

/**
 * The value stays on one line and takes at most 55% of the row, so a long one is cut off before it
 * crowds out the title. An empty value isn't drawn.
 */
export function ShipmentLink({ title, value, onPress }: { title: string; value?: string; onPress: () => void }) {
  return (
    <Pressable role="button" aria-label={title} aria-valuetext={value} onPress={onPress} style={s.link}>
      <Text style={[s.body, s.grow]}>{title}</Text>
      {value ? (
        <Text numberOfLines={1} style={[s.muted, styles.linkValue]}>
          {value}
        </Text>
      ) : null}
      <MaterialIcon name="chevron-right" size={22} color={colors.ink} />
    </Pressable>
  );
}

type SectionProps = { title?: string; subtitle?: string; children?: ReactNode; largeTitle?: boolean };

/**
 * Each part is optional. A large title has a negative bottom margin, which brings the content
 * below it 4 closer.
 */
export function ShipmentSection({ title, subtitle, children, largeTitle = false }: SectionProps) {
  return (
    <View style={s.section}>
      {title && (
        <Text role="heading" style={[s.title, largeTitle && styles.largeTitle]}>
          {title}
        </Text>
      )}
      {subtitle && <Text style={s.muted}>{subtitle}</Text>}
      {children}
    </View>
  );
}

/**
 * The value may take up to 65% of the row and then wraps, aligned to the right. The label stays
 * level with its first line.
 */
export function ShipmentFact({ label, value, strong = false }: { label: string; value: string; strong?: boolean }) {
  return (
    <View style={styles.fact}>
      <Text style={[s.body, s.grow]}>{label}</Text>
      <Text style={[strong ? s.strong : s.body, styles.factValue]}>{value}</Text>
    </View>
  );
}

export function ShipmentSummaryCard({ title, children }: { title: string; children?: ReactNode }) {
  return (
    <View style={styles.summaryCard}>
      <Text style={s.summaryTitle}>{title}</Text>
      {children}
    </View>
  );
}

/**
 * The `ref` isn't taken out by the field, so it reaches the text input with the other props.
 */
type FieldProps = TextInputProps & { ref?: Ref<TextInputInstance>; label: string; error?: string };

/**
 * The caller's props come after the default label and placeholder color and can replace them.
 * `style` is taken out first, because it would otherwise replace the field's look instead of
 * adding to it. The caller's style comes last in the list, so it can even override the border
 * color of an error. An empty error shows neither the border nor the message.
 */
export function ShipmentField({ label, error, style, ...input }: FieldProps) {
  return (
    <View style={styles.field}>
      <Text style={s.body}>{label}</Text>
      <ShipmentFormTextInput
        aria-label={label}
        placeholderTextColor={colors.muted}
        {...input}
        style={[formInput, input.multiline && styles.multiline, error ? styles.invalid : null, style]}
      />
      {error ? (
        <Text role="alert" accessibilityLiveRegion="polite" style={s.error}>
          {error}
        </Text>
      ) : null}
    </View>
  );
}

type ChoiceProps = {
  title: string;
  description?: string;
  selected: boolean;
  onPress: () => void;
  disabled?: boolean;
  /**
   * Set when several rows can be selected together. It changes only the role and the icon; the
   * caller must deselect the other rows of a single choice.
   */
  multiple?: boolean;
};

/**
 * The row shows `selected` as it is given, so a press changes nothing until the caller passes a
 * new value. The description is also passed as the value text for screen readers.
 */
export function ShipmentChoiceRow({ title, description, selected, onPress, disabled, multiple = false }: ChoiceProps) {
  return (
    <Choice
      role={multiple ? 'checkbox' : 'radio'}
      chosen={selected}
      label={title}
      aria-valuetext={description}
      disabled={disabled}
      onPress={onPress}
      style={[styles.choice, selected && styles.chosen]}
    >
      <View style={s.grow}>
        <Text style={s.strong}>{title}</Text>
        {description && <Text style={s.muted}>{description}</Text>}
      </View>
      <MaterialIcon name={choiceGlyph(selected, multiple)} size={23} color={selected ? colors.ink : colors.muted} />
    </Choice>
  );
}

/**
 * Picks the icon to match the row's role: a selected row gets "check-box" with `multiple` and
 * "radio-button-checked" without it.
 */
function choiceGlyph(selected: boolean, multiple: boolean) {
  if (multiple) return selected ? 'check-box' : 'check-box-outline-blank';
  return selected ? 'radio-button-checked' : 'radio-button-unchecked';
}

/**
 * `chosen` changes only colors. The border is 1 wide in both states, so a row keeps its size when
 * it is selected.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: 50,
    paddingHorizontal: 18,
    paddingVertical: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: colors.accent,
  },
  compactButton: { minHeight: 40, paddingVertical: 8, paddingHorizontal: 20, borderRadius: 8 },
  narrowButton: { paddingHorizontal: 8 },
  secondaryButton: { borderWidth: 1, borderColor: colors.border, backgroundColor: colors.surface },
  disabledButton: { borderColor: colors.disabledControlSurface, backgroundColor: colors.disabledControlSurface },
  smallLabel: { ...fonts.medium, fontSize: 14 },
  disabledLabel: { color: colors.disabledControlText },
  linkValue: { maxWidth: '55%' },
  largeTitle: { fontSize: 18, marginBottom: -4 },
  fact: {
    paddingVertical: 6,
    gap: 16,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
  },
  factValue: { flexShrink: 1, maxWidth: '65%', textAlign: 'right' },
  summaryCard: { padding: 14, gap: 10, borderRadius: 10, backgroundColor: colors.canvas },
  field: { gap: 6 },
  multiline: { minHeight: 128, textAlignVertical: 'top' },
  invalid: { borderColor: colors.overdue },
  choice: {
    padding: 14,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: 10,
  },
  chosen: { borderColor: colors.accent, backgroundColor: NOTICE_BACKGROUND },
});
