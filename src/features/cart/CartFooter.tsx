/*
 * Draws the bar with the select-all check, the estimated total and the checkout button, and an
 * alert above it when the selection blocks checkout. All figures are derived from the lines on
 * each render by `summarizeCart` and `checkedState`, so nothing here can drift from the cart.
 * Presses are handed to the page, which does the work.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import { texts } from '@/core/rules/texts';
import type { CartPage } from '@/features/cart/cartPage';
import { checkedState, summarizeCart } from '@/features/cart/cartSummary';
import { FittedText } from '@/platform/fittedText';
import { Action, Check } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

/**
 * The footer asks for just the two page methods it calls, so it can be rendered without a complete
 * `CartPage`.
 */
type Props = { lines: CartLine[]; disabled: boolean; page: Pick<CartPage, 'selectAll' | 'checkout'> };

/** The total of the selected lines, and the checkout button. */
export function CartFooter({ lines, disabled, page }: Props) {
  const t = useTexts(TEXTS);
  // `totalCnyMinor` may be undefined. The estimate then shows the subtotal in its own currency.
  // With a CNY total and a currency of USD, the CNY amount is the estimate and the USD subtotal
  // stands below it in small type. With a currency of CNY the second amount is left out, as one
  // CNY figure is enough.
  const { selected, currency, subtotalMinor, totalCnyMinor, pieces, isBlocked } = summarizeCart(lines);
  const subtotal = commerceMoney(subtotalMinor, currency);
  // Compared with `true` on press, because the state need not be a plain yes or no. Anything other
  // than `true` makes the press select all lines, and `true` makes it deselect them.
  const all = checkedState(lines);
  return (
    <>
      {isBlocked && (
        <Text role="alert" accessibilityLiveRegion="polite" style={styles.alert}>
          {t.blocked}
        </Text>
      )}
      <View style={styles.footer}>
        <View style={styles.all}>
          <Check checked={all} label={t.selectAll} disabled={disabled} onPress={() => void page.selectAll(all !== true)} />
          <Text maxFontSizeMultiplier={1.3} style={ui.body}>
            {t.all}
          </Text>
        </View>
        <View style={styles.total}>
          <FittedText maxFontSizeMultiplier={1.3} style={styles.estimate}>
            {t.estimate(totalCnyMinor === undefined ? subtotal : commerceMoney(totalCnyMinor, 'CNY'))}
          </FittedText>
          {totalCnyMinor !== undefined && currency !== 'CNY' && <FittedText style={styles.subtotal}>{subtotal}</FittedText>}
        </View>
        <Action
          label={t.checkout(pieces)}
          disabled={disabled || selected.length === 0 || isBlocked}
          onPress={() => void page.checkout()}
          style={styles.checkout}
        />
      </View>
    </>
  );
}

/**
 * The number on the button is `pieces`, while the button is disabled by the count of selected
 * lines, so the two come from different figures.
 */
const TEXTS = texts({
  blocked: ['Adjust unavailable items or deselect them to continue.', '请调整缺货商品数量或取消勾选后继续。'],
  selectAll: ['Select all items', '全选商品'],
  all: ['All', '全选'],
  estimate: [(amount: string) => `Est. ${amount}`, (amount) => `预估 ${amount}`],
  checkout: [(pieces: number) => `Checkout (${pieces})`, (pieces) => `结算 (${pieces})`],
});

const { regular, medium } = commerceFonts;

/**
 * The checkout button starts at 49% of the row and may shrink to 128. In a row with 300 points
 * available that is 147, so it can give up 19 points to a long amount before `FittedText` has to
 * cope with the rest.
 */
const styles = StyleSheet.create({
  alert: {
    padding: 10,
    ...regular,
    fontSize: 12,
    lineHeight: 18,
    color: commerceColors.price,
    backgroundColor: commerceColors.divider,
  },
  footer: {
    paddingHorizontal: 16,
    paddingVertical: 8,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: 1,
    borderColor: commerceColors.border,
    backgroundColor: commerceColors.surface,
  },
  all: { flexDirection: 'row', alignItems: 'center' },
  // the button gives way to a long amount, which would get tiny letters otherwise
  total: { flexGrow: 1, flexShrink: 1, alignItems: 'flex-end' },
  estimate: { ...medium, fontSize: 14, lineHeight: 20, color: commerceColors.ink },
  subtotal: { ...regular, fontSize: 10, lineHeight: 14, color: commerceColors.muted },
  checkout: { flexShrink: 1, width: '49%', minWidth: 128, paddingHorizontal: 10 },
});
