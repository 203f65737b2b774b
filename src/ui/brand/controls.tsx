/*
 * Supplies the basic building blocks of pages and forms: a card, a button, a labelled text field
 * and an error text. They hold no state: values, errors and handlers come from the caller. The
 * field shows its error through `VelmoraFormError`, which forms can also use by themselves.
 */
import type { ReactNode, Ref } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { velmoraColors, velmoraRadius, velmoraShadow, velmoraSpacing, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

/**
 * Either `title` or `action` is enough for a header with its dividing line. Without both, the card
 * is just its body.
 */
type CardProps = { title?: ReactNode; action?: ReactNode; style?: StyleProp<ViewStyle>; children?: ReactNode };

/**
 * An action without a title still gets an empty title element beside it, and stays at the right
 * edge because of its automatic left margin.
 */
export function VelmoraCard({ title, action, style, children }: CardProps) {
  return (
    <View style={[styles.card, style]}>
      {(title || action) && (
        <View style={styles.cardHeader}>
          <Text style={styles.cardTitle}>{title}</Text>
          {action && <View style={styles.cardAction}>{action}</View>}
        </View>
      )}
      <View style={styles.cardBody}>{children}</View>
    </View>
  );
}

type ButtonProps = {
  /**
   * Must be a plain string, because the button puts it into its own `Text`.
   */
  children: string;
  onPress: () => void;
  /**
   * Needed when the visible text says too little. Without it, the text itself names the button.
   */
  accessibilityLabel?: string;
  disabled?: boolean;
  large?: boolean;
  secondary?: boolean;
  /**
   * Stands before the text, and is not coloured or sized here.
   */
  icon?: ReactNode;
};

/**
 * The order of the styles matters. A pressed secondary button takes the pressed background but
 * keeps its border, and disabling changes just the opacity, so the kind of button can still be
 * seen.
 */
export function VelmoraButton(button: ButtonProps) {
  const { children, onPress, accessibilityLabel, icon, disabled = false, large = false, secondary = false } = button;
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        large && styles.largeControl,
        secondary && styles.secondaryButton,
        pressed && styles.pressedButton,
        disabled && styles.disabledButton,
      ]}
    >
      {icon}
      <Text style={styles.buttonLabel}>{children}</Text>
    </Pressable>
  );
}

/**
 * Whatever is not named here, such as `value` or `onChangeText`, goes to the `TextInput`. So does
 * `style`, which therefore changes the input and not the box around it.
 */
type FieldProps = TextInputProps & {
  /**
   * Not taken out of the props, so it travels in `input` and gives the caller the `TextInput`, for
   * example to focus it.
   */
  ref?: Ref<TextInputInstance>;
  label: string;
  icon?: MaterialIconName;
  large?: boolean;
  /**
   * Undefined or an empty string shows no error and takes no space.
   */
  error?: string;
};

/**
 * The label is both the visible text and the accessible name. `input` is spread after the
 * defaults, so a caller's own `aria-label` or `placeholderTextColor` wins, while `style` is merged
 * last into the field's styles.
 */
export function VelmoraField({ label, icon, large = false, error, style, ...input }: FieldProps) {
  return (
    <View style={large ? styles.largeField : styles.field}>
      <Text style={styles.fieldLabel}>{label}</Text>
      <View style={[styles.inputShell, icon && styles.inputShellWithIcon]}>
        {icon && <MaterialIcon name={icon} size={19} color={velmoraColors.muted} />}
        <TextInput
          aria-label={label}
          placeholderTextColor={velmoraColors.muted}
          {...input}
          style={[styles.input, large && styles.largeControl, icon && styles.inputWithIcon, style]}
        />
      </View>
      <VelmoraFormError>{error}</VelmoraFormError>
    </View>
  );
}

/** Says why a form can't be sent, or why sending it has failed. Shows nothing without a text. */
export const VelmoraFormError = ({ children }: { children?: string }) =>
  children ? (
    <Text role="alert" accessibilityLiveRegion="polite" style={styles.formError}>
      {children}
    </Text>
  ) : null;

/**
 * `overflow: 'hidden'` keeps the content of a card inside its rounded corners. `largeControl`
 * serves buttons and fields, and must follow their base style to raise the minimum height from 44
 * to 52. In a field with an icon, the text starts 41 from the inner border: 12 of padding, 19 for
 * the icon and 10 before the text.
 */
const styles = StyleSheet.create({
  card: {
    ...velmoraShadow,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: velmoraColors.surface,
  },
  cardHeader: {
    minHeight: 44,
    paddingVertical: velmoraSpacing[2],
    paddingHorizontal: 14,
    gap: velmoraSpacing[3],
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: velmoraColors.border,
  },
  // the action moves below a title in large text
  cardTitle: { ...velmoraTypography.label, flex: 1, minWidth: '50%', fontSize: 15, fontWeight: '800', color: velmoraColors.ink },
  // a link is higher than the title, and must not make the header higher
  cardAction: { flexShrink: 1, marginVertical: -velmoraSpacing[2], marginLeft: 'auto' },
  cardBody: { gap: velmoraSpacing[3], padding: 14 },
  button: {
    minHeight: 44,
    paddingVertical: 8,
    paddingHorizontal: velmoraSpacing[4],
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.accent,
  },
  largeControl: { minHeight: 52 },
  secondaryButton: { backgroundColor: velmoraColors.surface, borderWidth: 1, borderColor: velmoraColors.borderStrong },
  pressedButton: { backgroundColor: velmoraColors.accentPressed },
  disabledButton: { opacity: 0.45 },
  buttonLabel: { flexShrink: 1, textAlign: 'center', fontSize: 14, fontWeight: '800', color: velmoraColors.ink },
  field: { gap: 6 },
  largeField: { gap: 10 },
  fieldLabel: { fontSize: 11, fontWeight: '700', color: velmoraColors.secondary },
  inputShell: {
    borderWidth: 1,
    borderColor: velmoraColors.borderStrong,
    borderRadius: velmoraRadius.lg,
    backgroundColor: velmoraColors.surface,
  },
  inputShellWithIcon: { flexDirection: 'row', alignItems: 'center', paddingLeft: 12 },
  input: { flexGrow: 1, minHeight: 44, paddingHorizontal: 12, paddingVertical: 10, fontSize: 14, color: velmoraColors.ink },
  inputWithIcon: { paddingLeft: 10 },
  formError: { ...velmoraTypography.body, color: velmoraColors.danger },
});
