import { type Ref, useState } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, View } from 'react-native';
import { plainInput } from '@/core/rules/plainInput';
import { authColors, authFonts } from '@/features/auth/tokens';

const LENGTH = 6;

type Props = {
  ref?: Ref<TextInputInstance>;
  value: string;
  onChange: (code: string) => void;
  label?: string;
  /** Set to false to accept letters too. They are changed to capitals. */
  numeric?: boolean;
  invalid?: boolean;
  disabled?: boolean;
  onFocus?: () => void;
  onBlur?: () => void;
};

/** Shows six cells. An invisible input above them handles typing, pasting and codes from messages. */
export function CodeInput({
  ref,
  value,
  onChange,
  label = 'Verification code',
  numeric = true,
  invalid = false,
  disabled = false,
  onFocus,
  onBlur,
}: Props) {
  const [hasFocus, setHasFocus] = useState(false);
  const focused = hasFocus && !disabled;

  const enter = (text: string) => {
    const code = cleaned(codeAfterEdit(value, text, invalid), numeric);
    if (code !== value) onChange(code);
  };

  return (
    <View>
      <View aria-hidden style={styles.cells}>
        {Array.from({ length: LENGTH }, (_, index) => (
          <View
            key={index}
            style={[
              styles.cell,
              focused && index === Math.min(value.length, LENGTH - 1) && styles.current,
              invalid && styles.invalid,
            ]}
          >
            {focused && index === value.length ? (
              <View style={styles.caret} />
            ) : (
              <Text style={[styles.character, !numeric && styles.letter]}>{value[index]}</Text>
            )}
          </View>
        ))}
      </View>
      <TextInput
        ref={ref}
        value={value}
        onChangeText={enter}
        aria-label={label}
        editable={!disabled}
        autoCapitalize="characters"
        autoCorrect={false}
        caretHidden
        {...(numeric ? RECEIVED_CODE : TYPED_CODE)}
        onFocus={() => {
          setHasFocus(true);
          onFocus?.();
        }}
        onBlur={() => {
          setHasFocus(false);
          onBlur?.();
        }}
        style={styles.input}
      />
    </View>
  );
}

/**
 * The new code after a change of the input. New characters are always added at the end, where the cells show the caret,
 * even if the phone has its own caret elsewhere. After a refused code, they start a new one.
 */
function codeAfterEdit(value: string, text: string, isRefused: boolean): string {
  let start = 0;
  while (start < value.length && value[start] === text[start]) start++;
  let end = 0;
  while (end < Math.min(value.length, text.length) - start && value.at(-1 - end) === text.at(-1 - end)) end++;
  const isTyped = start + end === value.length;
  if (!isTyped) return text;
  const typed = text.slice(start, text.length - end);
  return isRefused && value.length === LENGTH ? typed : value + typed;
}

/** Pasted codes can contain spaces, such as "123 456". So the text is shortened here, and not by the input. */
function cleaned(typed: string, numeric: boolean): string {
  const text = plainInput(typed);
  const code = numeric ? text.replace(/[^0-9]/g, '') : text.replace(/[^A-Za-z0-9]/g, '').toUpperCase();
  return code.slice(0, LENGTH);
}

const RECEIVED_CODE = {
  keyboardType: 'number-pad',
  autoComplete: 'one-time-code',
  textContentType: 'oneTimeCode',
} as const;
const TYPED_CODE = { keyboardType: 'default', autoComplete: 'off', textContentType: 'none' } as const;

const styles = StyleSheet.create({
  cells: { flexDirection: 'row', gap: 8, pointerEvents: 'none' },
  cell: {
    flex: 1,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: authColors.border,
    borderRadius: 6,
  },
  current: { borderColor: authColors.ink },
  invalid: { borderColor: authColors.danger },
  caret: { width: 1, height: 26, backgroundColor: authColors.ink },
  character: { ...authFonts.medium, fontSize: 24, lineHeight: 32, color: authColors.ink },
  letter: { ...authFonts.regular, fontSize: 16, lineHeight: 24 },
  // with an opacity of 0, the phone would hide it from screen readers too
  input: { ...StyleSheet.absoluteFill, fontSize: 24, color: authColors.transparent, opacity: 0.01 },
});
