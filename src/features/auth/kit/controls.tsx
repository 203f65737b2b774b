/*
 * Draws the icon, button and message box that the sign-in pages share. None of them keeps state:
 * the caller passes in whether a button is busy or disabled and which message to show. The button
 * and the message box choose their look by stacking styles, so the order in the style arrays
 * decides which colour wins. The message box draws its symbol with the same icon component that
 * callers use inside their own controls.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors, authFonts } from '@/features/auth/tokens';
import { Image } from '@/platform/image';
import { authAssets } from '@/ui/assets/auth';
import type { Picture } from '@/ui/assets/picture';
import { Pressable } from '@/ui/Pressable';

/**
 * With only `width` given, the box is square, because `height` defaults to it. A picture with
 * other proportions is fitted inside, not stretched.
 */
type IconProps = { source: Picture; width?: number; height?: number };

/** A picture without a function. The control around it has the name and handles presses. */
export function AuthIcon({ source, width = 24, height = width }: IconProps) {
  return <Image source={source} contentFit="contain" aria-hidden style={{ width, height, pointerEvents: 'none' }} />;
}

/**
 * `disabled` and `busy` both block presses but look different, so callers pass them separately.
 */
type ButtonProps = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  busy?: boolean;
  /** Replaces the spinner. */
  busyLabel?: string;
  /**
   * Also gives the label the regular font instead of the medium one. `quiet` alone changes only
   * the fill and border, not the label.
   */
  secondary?: boolean;
  /** A secondary button without a border. */
  quiet?: boolean;
  /**
   * Has an effect only together with `disabled`; a button that is merely busy ignores it.
   */
  disabledTone?: 'neutral' | 'subtle' | 'brand';
};

export function AuthButton({
  label,
  onPress,
  disabled = false,
  busy = false,
  busyLabel,
  secondary = false,
  quiet = false,
  disabledTone = 'neutral',
}: ButtonProps) {
  // Presses stop in both cases, but only `disabled` picks a fill from `DISABLED_FILLS`. If a
  // primary button is both, the busy fill wins because it comes later in the array. A secondary
  // button has no busy fill and shows only the spinner or the busy text. The accessible name stays
  // `label` throughout, even while another text is visible.
  const inactive = disabled || busy;
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={busy}
      disabled={inactive}
      onPress={onPress}
      // later styles overwrite earlier ones
      style={({ pressed }) => [
        styles.button,
        secondary && styles.secondary,
        quiet && styles.quiet,
        disabled && DISABLED_FILLS[disabledTone],
        busy && !secondary && styles.busy,
        pressed && styles.pressed,
      ]}
    >
      {busy && !busyLabel ? (
        <ActivityIndicator color={authColors.ink} />
      ) : (
        <Text
          style={[
            styles.label,
            secondary && styles.secondaryLabel,
            disabled && (disabledTone === 'neutral' ? styles.disabledLabel : styles.mutedLabel),
            busy && styles.mutedLabel,
          ]}
        >
          {busy ? busyLabel : label}
        </Text>
      )}
    </Pressable>
  );
}

/**
 * Null, undefined and an empty string all count as no message, so callers can pass their error
 * state without checking it first.
 */
type NoticeProps = { text?: string | null; success?: boolean };

/** Draws nothing without a text. */
export function AuthNotice({ text, success = false }: NoticeProps) {
  if (!text) return null;
  return (
    <View role="alert" aria-live="polite" style={[styles.notice, success && styles.successNotice]}>
      <AuthIcon source={success ? authAssets.success : authAssets.error} width={18} />
      <Text style={[authStyles.caption, styles.noticeText, success && styles.successText]}>{text}</Text>
    </View>
  );
}

/**
 * The keys must match the values of `disabledTone`. The neutral fill goes with its own label
 * colour, and the other two share the muted one.
 */
const DISABLED_FILLS = {
  neutral: { backgroundColor: authColors.disabled },
  subtle: { backgroundColor: authColors.surfaceMuted },
  brand: { backgroundColor: '#FFE680' },
};

/**
 * Buttons and notices have a minimum height instead of a fixed one, so they grow with large system
 * fonts or long texts.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: 50,
    paddingHorizontal: 12,
    paddingVertical: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: authColors.accent,
  },
  secondary: { borderWidth: 1, borderColor: authColors.ink, backgroundColor: authColors.surface },
  quiet: { borderWidth: 0, backgroundColor: authColors.surfaceMuted },
  busy: { backgroundColor: '#FFDF4D' },
  pressed: { opacity: 0.75 },
  label: { ...authFonts.medium, fontSize: 16, lineHeight: 24, color: authColors.ink, textAlign: 'center' },
  secondaryLabel: { ...authFonts.regular },
  disabledLabel: { color: authColors.disabledText },
  mutedLabel: { color: authColors.muted },
  notice: {
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 12,
    gap: 16,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: authColors.danger,
    borderRadius: 2,
    backgroundColor: authColors.dangerSoft,
  },
  noticeText: { flex: 1, color: authColors.danger },
  successNotice: { borderColor: '#4D4D4D', backgroundColor: '#4D4D4D' },
  successText: { color: 'white' },
});
