/*
 * Draws the small parts that the shop's pages share: buttons, a count badge, a checkbox, a price
 * and a notice. What they show follows from their props, and a press goes straight to the caller's
 * callback, so the caller must pass new props to change the picture. The texts, sizes and styles
 * are constants further down, which works because they are read only when a component draws, after
 * the whole module has run.
 */
import { ActivityIndicator, type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { priceText } from '@/core/rules/moneyText';
import { texts } from '@/core/rules/texts';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { Choice } from '@/ui/Choice';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type ActionProps = {
  label: string;
  /**
   * Also the only name the button has while `busy`, when a spinner takes the place of the label.
   */
  accessibilityLabel?: string;
  onPress?: () => void;
  disabled?: boolean;
  busy?: boolean;
  secondary?: boolean;
  /**
   * Applied last, so it can override the size, the colours and even the faded look of an inactive
   * button.
   */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

export function Action({
  label,
  accessibilityLabel = label,
  onPress,
  disabled = false,
  busy = false,
  secondary = false,
  style,
  textStyle,
}: ActionProps) {
  // A busy button is disabled too, so a second press can't start the work again while the first is
  // still running.
  const inactive = disabled || busy;
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      aria-busy={busy}
      disabled={inactive}
      onPress={onPress}
      style={[styles.action, secondary && styles.secondaryAction, inactive && styles.inactive, style]}
    >
      {busy ? (
        <ActivityIndicator color={secondary ? commerceColors.surface : commerceColors.ink} />
      ) : (
        <FittedText style={[styles.actionText, secondary && styles.secondaryActionText, textStyle]}>{label}</FittedText>
      )}
    </Pressable>
  );
}

type LinkProps = {
  label: string;
  accessibilityLabel?: string;
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A button that looks like a link. */
export const LinkButton = ({ label, accessibilityLabel = label, onPress, disabled = false, style }: LinkProps) => (
  <Pressable role="button" aria-label={accessibilityLabel} disabled={disabled} hitSlop={12} onPress={onPress} style={style}>
    <Text style={ui.link}>{label}</Text>
  </Pressable>
);

/** A number on the upper right corner of an icon. Shows nothing for 0. */
export const CountBadge = ({ count, style }: { count: number; style?: StyleProp<TextStyle> }) =>
  count > 0 && (
    <Text allowFontScaling={false} style={[styles.badge, style]}>
      {count > 99 ? '99+' : count}
    </Text>
  );

export type Checked = boolean | 'mixed';

/**
 * `as const` keeps the role as the literal type `'checkbox'`. As a plain `string`, it would not
 * fit a typed `role` prop.
 */
export const checkboxAccessibilityProps = (checked: Checked) => ({ role: 'checkbox', 'aria-checked': checked }) as const;

type CheckProps = { checked: Checked; label: string; onPress?: () => void; disabled?: boolean };

/**
 * Added to the 28 by 32 points of `checkTouch`, this gives a touch area of at least 48 by 48: 28 +
 * 16 + 4 across, and 32 + 8 + 8 down. The right side gets only 4, so the area hardly reaches over
 * what stands there.
 */
const CHECK_SLOP = { top: 8, bottom: 8, left: 16, right: 4 };

/**
 * Shows `checked` but doesn't change it: the caller has to answer `onPress` with a new value. The
 * three comparisons are exact, so just one picture is drawn. Each uses the same 20 by 20 `box`, so
 * nothing moves when the value changes.
 */
export function Check({ checked, label, onPress = () => {}, disabled = false }: CheckProps) {
  return (
    <Choice
      role="checkbox"
      chosen={checked}
      label={label}
      disabled={disabled}
      hitSlop={CHECK_SLOP}
      onPress={onPress}
      style={[styles.checkTouch, disabled && styles.disabledCheck]}
    >
      {checked === true && <Image source={commerceAssets.checked} style={styles.box} />}
      {checked === 'mixed' && (
        <View style={[styles.box, styles.mixedCheck]}>
          <View style={styles.mixedMark} />
        </View>
      )}
      {checked === false && <View style={[styles.box, styles.unchecked]} />}
    </Choice>
  );
}

type PriceProps = {
  /** In minor units of `currency`. */
  minor: number;
  /** The price in China. It is shown first, with the price in the customer's currency below it. */
  reference?: number;
  currency?: string;
  compact?: boolean;
  /**
   * Wins over `compact` if both are set.
   */
  lineItem?: boolean;
};

/**
 * With `minor` 199, `reference` 990 and USD, this shows ¥9.90 and below it $1.99. Without
 * `reference`, `minor` is the only line, written in `currency`.
 */
export function Price({ minor, reference, currency = 'USD', compact = false, lineItem = false }: PriceProps) {
  const size = lineItem ? 'lineItem' : compact ? 'compact' : 'full';
  const Amount = lineItem ? FittedText : Text;
  // The comparison is with `undefined`, so a reference of 0 still counts as a price. If the
  // customer pays in yuan, `reference` stands alone and `minor` isn't shown, because both lines
  // would be in the same currency.
  const converted = reference !== undefined && currency !== 'CNY';
  return (
    <View style={lineItem && styles.shrinkingPrice}>
      <Amount style={[styles.price, PRICE_SIZES[size]]}>
        {reference === undefined ? priceText(minor, currency) : priceText(reference, 'CNY')}
      </Amount>
      {converted && <Amount style={[styles.convertedPrice, CONVERTED_SIZES[size]]}>{priceText(minor, currency)}</Amount>}
    </View>
  );
}

type NoticeProps = { message: string; onRetry?: () => void; retryLabel?: string; style?: StyleProp<ViewStyle> };

/**
 * The link depends on `onRetry` alone: a `retryLabel` without it shows nothing.
 */
export function Notice({ message, onRetry, retryLabel, style }: NoticeProps) {
  const text = useTexts(TEXTS);
  return (
    <View role="alert" aria-live="polite" style={[styles.notice, style]}>
      <Text style={[ui.body, styles.noticeText]}>{message}</Text>
      {onRetry && <LinkButton label={retryLabel ?? text.retry} onPress={onRetry} />}
    </View>
  );
}

const TEXTS = texts({ retry: ['Try again', '重试'] });

/**
 * The keys must be the same as in `CONVERTED_SIZES`, because `Price` looks up both with one
 * `size`.
 */
const PRICE_SIZES = {
  full: { fontSize: 26, lineHeight: 32 },
  compact: { fontSize: 24, lineHeight: 32 },
  lineItem: { fontSize: 18, lineHeight: 22 },
};

const CONVERTED_SIZES = {
  full: { fontSize: 18, lineHeight: 24 },
  compact: { fontSize: 20, lineHeight: 28 },
  lineItem: { fontSize: 14, lineHeight: 18 },
};

const styles = StyleSheet.create({
  action: {
    minHeight: 50,
    paddingVertical: 8,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: commerceColors.accent,
  },
  secondaryAction: { backgroundColor: commerceColors.ink },
  inactive: { opacity: 0.5 },
  actionText: { ...commerceFonts.medium, fontSize: 18, lineHeight: 26, color: commerceColors.ink },
  secondaryActionText: { color: commerceColors.surface },
  badge: {
    position: 'absolute',
    top: 2,
    right: 0,
    minWidth: 16,
    paddingHorizontal: 4,
    overflow: 'hidden',
    borderRadius: 8,
    ...commerceFonts.semibold,
    fontSize: 10,
    lineHeight: 16,
    color: commerceColors.surface,
    textAlign: 'center',
    backgroundColor: commerceColors.price,
  },
  checkTouch: { width: 28, minHeight: 32, justifyContent: 'center' },
  disabledCheck: { opacity: 0.4 },
  box: { width: 20, height: 20 },
  unchecked: { borderWidth: 1, borderColor: commerceColors.ink, borderRadius: 4 },
  mixedCheck: { alignItems: 'center', justifyContent: 'center', borderRadius: 5, backgroundColor: commerceColors.ink },
  mixedMark: { width: 12, height: 2, borderRadius: 1, backgroundColor: commerceColors.accent },
  price: { ...commerceFonts.semibold, color: commerceColors.price },
  convertedPrice: { ...commerceFonts.semibold, color: commerceColors.ink },
  shrinkingPrice: { flexShrink: 1 },
  notice: {
    margin: 16,
    padding: 12,
    gap: 12,
    flexDirection: 'row',
    // a long link moves below the text
    flexWrap: 'wrap',
    borderRadius: 8,
    backgroundColor: '#FFF4CC',
  },
  noticeText: { flex: 1, minWidth: '60%' },
});
