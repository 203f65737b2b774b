/*
 * Draws the assistant's icons by name, alone or as a round button. The icon is hidden from screen
 * readers, so the button has to bring its own label.
 */
import { StyleSheet, View } from 'react-native';
import { aiColors } from '@/features/assistant/tokens';
import { Image } from '@/platform/image';
import { aiAssets } from '@/ui/assets/assistant';
import { Pressable } from '@/ui/Pressable';

export type AiIconName = keyof typeof aiAssets;

/** Assistants and answer styles have icons with their own names. The backend can add assistants without one. */
export function AiIcon({ name, size = 22 }: { name: string; size?: number }) {
  // The box keeps its size when there is no picture for the name, so the words beside it don't
  // move.
  const box = { width: size, height: size };
  return (
    <View aria-hidden style={box}>
      {Object.hasOwn(aiAssets, name) && <Image source={aiAssets[name as AiIconName]} contentFit="contain" style={box} />}
    </View>
  );
}

type ButtonProps = {
  name: AiIconName;
  label: string;
  onPress(): void;
  disabled?: boolean;
  /**
   * Leave it out for a button that can't be switched on: `false` would announce it as one that is
   * off.
   */
  active?: boolean;
  /** Without a background. */
  plain?: boolean;
  size?: number;
};

/**
 * Later styles win, so an active button gets its accent background even when it is `plain`.
 */
export const AiIconButton = ({ name, label, onPress, disabled = false, active, plain = false, size }: ButtonProps) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-pressed={active}
    // phones don't know `aria-pressed`
    aria-selected={active}
    disabled={disabled}
    hitSlop={5}
    onPress={onPress}
    style={({ pressed }) => [
      styles.button,
      plain && styles.plain,
      active && styles.active,
      (pressed || disabled) && styles.faint,
    ]}
  >
    <AiIcon name={name} size={size} />
  </Pressable>
);

/**
 * Half of 34 makes the button round, and the `hitSlop` of 5 on each side enlarges the area for
 * touches to 44.
 */
const styles = StyleSheet.create({
  button: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: aiColors.soft,
  },
  plain: { backgroundColor: 'transparent' },
  active: { backgroundColor: aiColors.accent },
  faint: { opacity: 0.6 },
});
