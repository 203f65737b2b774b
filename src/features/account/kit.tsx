/*
 * Draws the small parts that account pages are built from: an icon, a list row with an optional
 * count, and a compact button. The row and the button both draw their pictures through the icon,
 * which is hidden from screen readers, so their own `aria-label` is what gets read out. None of
 * them keeps state; a press goes straight to the caller's `onPress`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { accountColors, accountFonts } from '@/features/account/tokens';
import { FittedText } from '@/platform/fittedText';
import { accountAssets, type AccountIconName } from '@/ui/assets/account';
import { velmoraRadius } from '@/ui/brand/tokens';
import { Pressable } from '@/ui/Pressable';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

/**
 * Only the address icon is tinted; the others keep the colours of their picture. The size sets
 * both width and height.
 */
export const AccountIcon = ({ name, size = 24 }: { name: AccountIconName; size?: number }) => (
  <RecoverableAssetImage
    aria-hidden
    source={accountAssets[name].source}
    tintColor={name === 'address' ? accountColors.ink : undefined}
    contentFit="contain"
    style={[styles.icon, { width: size, height: size }]}
  />
);

type RowProps = { label: string; icon: AccountIconName; count?: number; last?: boolean; onPress(): void };

/**
 * A count of 0 is shown, because only `undefined` leaves it out. Pass `last` for the final row of
 * a group, which then has no divider below it.
 */
export const AccountRow = ({ label, icon, count, last = false, onPress }: RowProps) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-valuetext={count?.toString()}
    onPress={onPress}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    <AccountIcon name={icon} size={22} />
    <View style={[styles.rowBody, !last && styles.divided]}>
      <Text style={styles.rowLabel}>{label}</Text>
      {count !== undefined && <Text style={styles.count}>{count}</Text>}
      <AccountIcon name="chevron" size={16} />
    </View>
  </Pressable>
);

type ActionProps = { label: string; icon: AccountIconName; onPress(): void };

/**
 * The width is fixed at 70: padding takes 12, the icon 12 and the gap 4, which leaves 42 for the
 * label. That is why its font scaling is capped.
 */
export const WalletAction = ({ label, icon, onPress }: ActionProps) => (
  <Pressable
    role="button"
    aria-label={label}
    hitSlop={6}
    onPress={onPress}
    style={({ pressed }) => [styles.action, pressed && styles.pressedAction]}
  >
    <AccountIcon name={icon} size={12} />
    <FittedText maxFontSizeMultiplier={1.3} style={styles.actionLabel}>
      {label}
    </FittedText>
  </Pressable>
);

/**
 * A minimum, so a label that wraps or a larger font can still make the row taller.
 */
const ROW_HEIGHT = 48;

const styles = StyleSheet.create({
  icon: { pointerEvents: 'none' },
  row: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  pressed: { opacity: 0.6 },
  rowBody: { flex: 1, minHeight: ROW_HEIGHT, paddingVertical: 8, gap: 8, flexDirection: 'row', alignItems: 'center' },
  divided: { borderBottomWidth: 1, borderBottomColor: accountColors.divider },
  rowLabel: { ...accountFonts.regular, flex: 1, fontSize: 14, lineHeight: 20, color: accountColors.ink },
  count: { ...accountFonts.regular, fontSize: 13, color: accountColors.muted },
  action: {
    width: 70,
    minHeight: 32,
    paddingHorizontal: 6,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: accountColors.accent,
  },
  pressedAction: { backgroundColor: accountColors.accentPressed },
  actionLabel: { ...accountFonts.semibold, flexShrink: 1, fontSize: 12, color: accountColors.ink },
});
