/*
 * Provides the building blocks of the payment pages, from the header and messages to price rows,
 * buttons and the footer. They get texts, amounts and handlers as props and leave decisions to the
 * page; only the wallet problem keeps state, its last text. Looks shared with other files come
 * from `paymentStyles`, the rest from `styles` at the end. Header and footer add the safe area
 * themselves, so a page that adds it too would get the gap twice.
 */
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { paymentStyles } from '@/features/payments/paymentStyles';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { oneLineTitle } from '@/ui/brand/tokens';
import { useColumn } from '@/ui/Column';
import { BackButton } from '@/ui/commerce/CommerceHeader';
import { Action } from '@/ui/commerce/controls';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { Pressable } from '@/ui/Pressable';

type HeaderProps = {
  title: string;
  /** The page decides where this leads. During a payment, it can do nothing. */
  onBack?: () => void;
  /**
   * Removes the line below the header and lowers the bar from 52 to 44.
   */
  flat?: boolean;
};

/**
 * Both sides of the bar are 44 wide, and the right one is always empty. This keeps the title in
 * the centre, with or without a back button.
 */
export function PaymentHeader({ title, onBack, flat = false }: HeaderProps) {
  // The inset is padding of the outer view, not of the bar. So the background reaches up behind
  // the status bar, and the bar keeps its full height.
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, !flat && styles.ruled, { paddingTop: top }]}>
      <View style={[styles.bar, flat && styles.flatBar]}>
        <View style={styles.side}>{onBack && <BackButton onPress={onBack} />}</View>
        <FittedText role="heading" accessibilityLiveRegion="polite" {...oneLineTitle} style={styles.title}>
          {title}
        </FittedText>
        <View style={styles.side} />
      </View>
    </View>
  );
}

export const PaymentHeading = ({ children }: { children: string }) => (
  <Text role="heading" style={paymentStyles.heading}>
    {children}
  </Text>
);

type NoticeProps = { text: string; children?: ReactNode; style?: StyleProp<ViewStyle> };

/** A message about the payment. It can also contain a link. */
export const PaymentNotice = ({ text, children, style }: NoticeProps) => (
  <View role="alert" aria-live="polite" style={[paymentStyles.notice, style]}>
    <Text style={[paymentStyles.body, styles.noticeText]}>{text}</Text>
    {children}
  </View>
);

/**
 * `false` means that there is no problem to tell.
 */
type ProblemProps = { text: string | false; isLoading: boolean };

/**
 * Tells why the customer can't use the wallet. While the balance loads again, it is invisible but keeps its space, so that
 * no finger meets another method.
 */
export function WalletProblem({ text, isLoading }: ProblemProps) {
  const [last, setLast] = useState<string | false>(false);
  // Setting state while rendering is fine here, because the condition is false as soon as `last`
  // equals `text`, and React renders again at once. While the balance loads, `last` stays as it
  // was: a shown text turns invisible, and then the result replaces it or, with `false`, removes
  // the view.
  if (!isLoading && text !== last) setLast(text);
  return (
    last && (
      <View role="alert" aria-live="polite" aria-hidden={isLoading} style={isLoading && styles.invisible}>
        <Text style={styles.problem}>{last}</Text>
      </View>
    )
  );
}

/** In large text, the value moves below the label. */
export function PaymentRow({ label, value, total = false }: { label: string; value: string; total?: boolean }) {
  const column = useColumn(80);
  // In a style array, the later entry wins, so the styles of a total come after those of a plain
  // row.
  return (
    <View style={[paymentStyles.quoteRow, total && paymentStyles.total]}>
      <Text style={[paymentStyles.label, column, total && paymentStyles.totalLabel]}>{label}</Text>
      <FittedText selectable style={[paymentStyles.value, total && paymentStyles.totalValue]}>
        {value}
      </FittedText>
    </View>
  );
}

export function PaymentFooter({ children, flat = false }: { children: ReactNode; flat?: boolean }) {
  // The padding is the larger of the inset and 12, not their sum: an inset of 34 gives 34, and no
  // inset gives 12.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[paymentStyles.footer, flat && styles.flatFooter, { paddingBottom: Math.max(bottom, 12) }]}>{children}</View>
  );
}

type ButtonProps = { label: string; onPress: () => void; disabled?: boolean; busy?: boolean; secondary?: boolean };

/**
 * Only `secondary` is used here; all other props go on to `Action`. For a primary button the style
 * is `false`, which React Native ignores.
 */
export const PaymentButton = ({ secondary = false, ...action }: ButtonProps) => (
  <Action {...action} style={secondary && styles.secondaryButton} />
);

/** The total in the bar at the bottom. Pressing it opens the price details. */
export function PaymentTotal({ amount, label, onPress }: { amount: string; label: string; onPress: () => void }) {
  // The label replaces the inner texts for a screen reader, so the amount is passed again as the
  // value. With a height of at least 32 and a `hitSlop` of 8 above and below, the touch area is at
  // least 48 high.
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-valuetext={amount}
      hitSlop={8}
      onPress={onPress}
      style={[paymentStyles.row, styles.totalTouch]}
    >
      <View style={styles.totalLabel}>
        <Text style={paymentStyles.caption}>{label}</Text>
        <Image source={commerceAssets.chevron} style={styles.chevron} />
      </View>
      <FittedText style={[paymentStyles.amount, styles.totalAmount]}>{amount}</FittedText>
    </Pressable>
  );
}

/** The round mark of a payment method: only one can be chosen. */
export const PaymentMark = ({ checked }: { checked: boolean }) => (
  <View style={[styles.mark, checked && styles.chosenMark]}>{checked && <View style={styles.dot} />}</View>
);

/**
 * `invisible` uses opacity because the hidden text must keep its height, which `display: 'none'`
 * would give up. `mark` and `dot` are circles only while their radius is half their size: 10 of
 * 20, and 4 of 8. Change both numbers together.
 */
const styles = StyleSheet.create({
  header: { backgroundColor: commerceColors.surface },
  ruled: { borderBottomWidth: 1, borderBottomColor: commerceColors.border },
  bar: { height: 52, paddingHorizontal: 8, flexDirection: 'row', alignItems: 'center' },
  flatBar: { height: 44 },
  side: { width: 44 },
  title: {
    flex: 1,
    ...commerceFonts.semibold,
    fontSize: 18,
    lineHeight: 24,
    color: commerceColors.ink,
    textAlign: 'center',
  },
  noticeText: { color: commerceColors.ink },
  problem: { ...commerceFonts.regular, fontSize: 12, lineHeight: 18, color: commerceColors.danger },
  invisible: { opacity: 0 },
  flatFooter: { borderTopWidth: 0 },
  secondaryButton: { borderWidth: 1, borderColor: commerceColors.border, backgroundColor: commerceColors.surface },
  totalTouch: { minHeight: 32 },
  totalLabel: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  chevron: { width: 16, height: 16 },
  totalAmount: { flex: 1, textAlign: 'right' },
  mark: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: commerceColors.ink,
    borderRadius: 10,
  },
  chosenMark: { backgroundColor: commerceColors.ink },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: commerceColors.accent },
});
