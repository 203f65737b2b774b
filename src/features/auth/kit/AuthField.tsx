/*
 * Draws a bordered text field with optional buttons to reveal a password or clear the text. The
 * parent owns the text through `value` and `onChangeText`, while the field itself only remembers
 * whether it has the focus and whether the password is revealed.
 */
import { type ReactNode, type Ref, useState } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, type TextInputProps, View } from 'react-native';
import { AuthIcon } from '@/features/auth/kit/controls';
import { authColors, authFonts } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';
import { Pressable } from '@/ui/Pressable';

type Props = TextInputProps & {
  ref?: Ref<TextInputInstance>;
  label: string;
  /** Hides the text until the customer asks to see it. */
  password?: boolean;
  invalid?: boolean;
  /**
   * The clear button appears only while there is text and `editable` is not `false`.
   */
  clearable?: boolean;
  /** Shown before the text. */
  leading?: ReactNode;
};

/** A text field with one line. All other properties go to the TextInput. */
export function AuthField({
  label,
  password = false,
  invalid = false,
  clearable = false,
  leading,
  onFocus,
  onBlur,
  style,
  ...input
}: Props) {
  const [focused, setFocused] = useState(false);
  const [revealed, setRevealed] = useState(false);
  // Depends on `value`. A field used with `defaultValue` alone counts as empty and shows neither
  // the buttons nor the caption.
  const filled = Boolean(input.value);
  // The placeholder disappears once there is text, so a revealed password gets its label back as a
  // small caption.
  const isReadable = password && revealed && filled;
  // Later styles win, so an invalid field keeps its red border while focused. In the input, the
  // caller's properties come after the defaults and can replace them, but not the focus handlers,
  // which are combined below.
  return (
    <View style={[styles.box, focused && styles.focused, invalid && styles.invalid]}>
      {leading}
      {isReadable && (
        <Text aria-hidden maxFontSizeMultiplier={1.2} style={styles.caption}>
          {label}
        </Text>
      )}
      <TextInput
        placeholder={label}
        placeholderTextColor={authColors.ink}
        aria-label={label}
        autoCapitalize="none"
        autoCorrect={false}
        secureTextEntry={password && !revealed}
        {...input}
        onFocus={(event) => {
          // The caller's handler is called from here, because passing it on directly would replace
          // this one and the border would not change.
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
        style={[styles.input, isReadable && styles.belowCaption, style]}
      />
      {password && filled && (
        <Pressable
          role="button"
          aria-label={revealed ? 'Hide password' : 'Show password'}
          hitSlop={10}
          onPress={() => setRevealed(!revealed)}
        >
          <AuthIcon source={revealed ? authAssets.hidePassword : authAssets.showPassword} />
        </Pressable>
      )}
      {clearable && filled && input.editable !== false && (
        <Pressable role="button" aria-label={`Clear ${label}`} hitSlop={10} onPress={() => input.onChangeText?.('')}>
          <AuthIcon source={authAssets.close} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * The box is 60 high with a border of 1 on each side, which leaves 58 for the input. The caption
 * ends at 8 + 14 = 22. `belowCaption` moves the text down, so that the two do not overlap.
 */
const styles = StyleSheet.create({
  box: {
    minHeight: 60,
    paddingHorizontal: 16,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: authColors.border,
    borderRadius: 6,
  },
  focused: { borderColor: authColors.ink },
  invalid: { borderColor: authColors.danger },
  caption: {
    position: 'absolute',
    top: 8,
    left: 16,
    ...authFonts.regular,
    fontSize: 10,
    lineHeight: 14,
    color: authColors.secondary,
  },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 58,
    padding: 0,
    ...authFonts.regular,
    fontSize: 14,
    lineHeight: 20,
    color: authColors.ink,
  },
  belowCaption: { paddingTop: 12 },
});
