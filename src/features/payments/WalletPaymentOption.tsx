/*
 * Shows the wallet as a payment method, with its balance, a choice to pay from it, and buttons to
 * top up and refresh. It keeps no state: the balance and the selection come from the caller, and
 * choosing or refreshing goes back through callbacks. Only the top-up is handled here, by opening
 * the recharge page. One answer from walletCanPay decides whether the choice is enabled, whether
 * it is dimmed and whether the text about a short balance applies.
 */
import { StyleSheet, Text, View } from 'react-native';
import { decimalOf } from '@/core/rules/money';
import { texts } from '@/core/rules/texts';
import { paymentMoney } from '@/features/payments/paymentMoney';
import { PaymentHeading, PaymentMark, WalletProblem } from '@/features/payments/paymentParts';
import { paymentStyles } from '@/features/payments/paymentStyles';
import { type WalletBalanceState, walletCanPay } from '@/features/payments/walletCanPay';
import { FittedText } from '@/platform/fittedText';
import { Choice } from '@/ui/Choice';
import { LinkButton } from '@/ui/commerce/controls';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = {
  /**
   * Its summary is read only when the status is 'ready'.
   */
  state: WalletBalanceState;
  /** The amount of the payment, as a decimal text. */
  amount: string;
  /**
   * Used for the amount and the balance alike, and passed on to the recharge page.
   */
  currency: string;
  selected: boolean;
  /** True while a payment runs. */
  disabled: boolean;
  onSelect: () => void;
  onRefresh: () => void;
  /** The page to return to after a top-up. */
  returnTo?: string;
};

export function WalletPaymentOption({ state, amount, currency, selected, disabled, onSelect, onRefresh, returnTo }: Props) {
  const t = useTexts(TEXTS);
  // Needs the amount as well as the balance, so it is worked out again on each render and follows
  // a refresh or a changed amount.
  const canPay = walletCanPay(state, amount, currency);
  // Blocks the refresh button, so that a second refresh can't be started from here while one is
  // loading.
  const isLoading = state.status === 'loading';

  // returnTo is left out of the parameters when there is none, rather than sent without a value. A
  // short balance doesn't block the top-up, since that is when it is needed; only a running
  // payment does.
  const topUp = () => openPage({ pathname: '/wallet/recharge', params: returnTo ? { currency, returnTo } : { currency } });
  // The error text is picked before the one about a short balance, so a balance that failed to
  // load isn't reported as too low.
  return (
    <View style={styles.option}>
      <PaymentHeading>{t.heading}</PaymentHeading>
      <View style={styles.card}>
        <View style={paymentStyles.row}>
          <View style={styles.balance}>
            <Text style={paymentStyles.caption}>{`${t.available} · ${currency}`}</Text>
            <FittedText style={styles.balanceText}>{balanceText(state, currency)}</FittedText>
          </View>
          <Pressable
            role="button"
            disabled={disabled}
            hitSlop={6}
            onPress={topUp}
            style={[styles.topUp, disabled && styles.inactive]}
          >
            <Text style={styles.topUpText}>{t.topUp}</Text>
          </Pressable>
        </View>
        <Choice
          role="radio"
          label={t.use}
          aria-valuetext={paymentMoney(amount, currency)}
          chosen={selected}
          disabled={disabled || !canPay}
          onPress={onSelect}
          style={[styles.choice, !canPay && styles.inactive]}
        >
          <PaymentMark checked={selected} />
          <Text style={styles.choiceText}>{t.use}</Text>
          <FittedText style={[paymentStyles.amount, styles.due]}>{paymentMoney(amount, currency)}</FittedText>
        </Choice>
        <Text style={paymentStyles.caption}>{t.noFee}</Text>
        <WalletProblem text={state.status === 'error' ? t.failed : !canPay && t.short} isLoading={isLoading} />
        <View style={paymentStyles.row}>
          <LinkButton label={t.refresh} disabled={disabled || isLoading} onPress={onRefresh} />
          {isLoading && (
            <Text accessibilityLiveRegion="polite" numberOfLines={1} style={[paymentStyles.caption, styles.refreshing]}>
              {t.refreshing}
            </Text>
          )}
        </View>
      </View>
    </View>
  );
}

/** The balance, or a dash until it is loaded. */
export const balanceText = (state: WalletBalanceState, currency: string): string =>
  state.status === 'ready' ? paymentMoney(decimalOf(state.summary.availableMinor), currency) : '—';

/**
 * Each entry has the English text first and the Chinese text second; a new entry must keep that
 * order.
 */
const TEXTS = texts({
  heading: ['Wallet', '钱包'],
  available: ['Available Balance', '可用余额'],
  topUp: ['Top Up', '充值'],
  use: ['Use Wallet Credit', '使用钱包余额'],
  noFee: ['Pay in full from your wallet · No processing fee', '全额钱包支付 · 无支付渠道手续费'],
  refreshing: ['Refreshing balance…', '正在更新余额…'],
  failed: ['Unable to load your balance. Refresh to try again.', '余额加载失败，请刷新后重试。'],
  short: ['Insufficient balance. Top up or choose another payment method.', '余额不足，请先充值或选择其他支付方式。'],
  refresh: ['Refresh balance', '刷新余额'],
});

/**
 * In the choice row the text asks for at least 40% of the width and the amount may take up to 55%.
 * If they don't fit beside the mark, the row wraps, and the automatic left margin keeps the amount
 * at the right edge. inactive is shared by the top-up button and the choice.
 */
const styles = StyleSheet.create({
  option: { gap: 12 },
  card: { padding: 16, gap: 12, borderWidth: 1, borderColor: commerceColors.border, borderRadius: 12 },
  balance: { flex: 1 },
  balanceText: { ...commerceFonts.semibold, fontSize: 24, lineHeight: 32, color: commerceColors.ink },
  topUp: {
    minHeight: 36,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: commerceColors.accent,
  },
  topUpText: { ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: commerceColors.ink },
  inactive: { opacity: 0.5 },
  choice: {
    minHeight: 44,
    paddingTop: 12,
    columnGap: 10,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    borderTopWidth: 1,
    borderTopColor: commerceColors.border,
  },
  choiceText: { flex: 1, minWidth: '40%', ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: commerceColors.ink },
  due: { maxWidth: '55%', marginLeft: 'auto' },
  refreshing: { flexShrink: 1 },
});
