/*
 * Draws the cards of the top-up page: balance, amount, summary and a fixed text about security.
 * AmountCard subscribes to the store of the recharge object and sends changes back through its
 * edit method, while SummaryCards gets a state from its parent and only derives texts from it.
 * Amounts are kept as typed text and become a decimal or a quote during rendering. A dash stands
 * in for a currency, balance or total that isn't known yet.
 */
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { useStore } from 'zustand';
import type { WalletSummary } from '@/core/contracts/wallet';
import { amountProblem } from '@/core/rules/amountInput';
import { decimalOf } from '@/core/rules/money';
import { grouped } from '@/core/rules/moneyText';
import { currentQuote, type Recharge, type RechargeState, typedAmount } from '@/features/account/wallet/recharge';
import { DetailAmountRow, NO_BALANCE, WalletFailure } from '@/features/account/wallet/walletParts';
import { FittedText } from '@/platform/fittedText';
import { VelmoraCard, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius, velmoraSpacing, velmoraTypography } from '@/ui/brand/tokens';
import { ChoiceRow } from '@/ui/ChoiceRow';
import type { Loadable } from '@/ui/hooks/useLoad';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { textStyles } from '@/ui/brand/textStyles';

export const BalanceCard = ({ of: { data: balance, failed, retry } }: { of: Loadable<WalletSummary> }) => {
  // Compares with undefined, so a balance of 0 is written as an amount and not as a dash. For
  // example, 10000 minor units in CNY become "CNY 100.00".
  const part = (label: string, minor?: number) => (
    <View style={styles.grow}>
      <Text style={textStyles.muted}>{label}</Text>
      <FittedText style={styles.balance}>
        {balance && minor !== undefined ? `${balance.currency} ${decimalOf(minor)}` : '—'}
      </FittedText>
    </View>
  );
  // The failure appears below the figures and doesn't replace them, so a balance that is still
  // held stays readable next to the retry button.
  return (
    <VelmoraCard>
      <View style={styles.line}>
        {part('Available balance', balance?.availableMinor)}
        {part('Frozen balance', balance?.frozenMinor)}
      </View>
      {failed && <WalletFailure message={NO_BALANCE} onRetry={retry} />}
      <Text style={[textStyles.muted, styles.banner]}>Top up your wallet to pay for orders, shipping and services.</Text>
    </VelmoraCard>
  );
};

type CurrencyProps = { currency?: string };

/**
 * Typing and choosing a preset both go through recharge.edit, which also drops the key and the
 * payment of the previous wish. Any new way to set the amount has to do the same, or a different
 * amount could be sent under the old key. Both inputs are locked while busy, so this can't happen
 * in the middle of a payment.
 */
export function AmountCard({ recharge, currency = '—' }: CurrencyProps & { recharge: Recharge }) {
  const { amount, busy } = useStore(recharge.store);
  const presets = PRESETS.map((value) => ({
    value,
    label: `${currency} ${grouped(value)}`,
    spokenLabel: `Set recharge amount ${value}`,
  }));
  // An empty field gets no error text, so the customer isn't corrected before typing. A preset is
  // marked by comparing texts: "100" marks the first one, "100.00" marks none.
  return (
    <VelmoraCard title={`Recharge amount (${currency})`}>
      <View style={styles.field}>
        <Text style={textStyles.strong}>{currency}</Text>
        <TextInput
          aria-label="Recharge amount"
          inputMode="decimal"
          placeholder="Enter amount"
          placeholderTextColor={colors.muted}
          value={amount}
          editable={!busy}
          onChangeText={recharge.edit}
          style={styles.input}
        />
      </View>
      <VelmoraFormError>{amount ? amountProblem(amount, 'en') : undefined}</VelmoraFormError>
      <ChoiceRow
        wraps
        role="radio"
        label="Usual amounts"
        options={presets}
        chosen={amount}
        disabled={busy}
        onChoose={recharge.edit}
      />
      <Text style={textStyles.muted}>Enter the amount in your wallet currency.</Text>
    </VelmoraCard>
  );
}

/**
 * Plain digits, because they go into the store as if typed. Only the label is grouped.
 */
const PRESETS = ['100', '200', '500', '1000', '2000'];

export function SummaryCards({ state, currency }: CurrencyProps & { state: RechargeState }) {
  // An amount that isn't valid yet counts as "0.00" here, so the card keeps its shape while the
  // customer types.
  const credit = `${currency ?? '—'} ${typedAmount(state)}`;
  // Worked out from the current input, not taken from state.quote, which exists only during the
  // review. With 100 typed and a fee of 3.00, the total reads 103.00. It is undefined without a
  // valid amount, a known currency or a method whose price fits both.
  const quote = currentQuote(state, currency);
  return (
    <>
      <VelmoraCard title="You will receive">
        <View>
          <FittedText style={textStyles.title}>{`≈ ${credit}`}</FittedText>
          <Text style={textStyles.muted}>Estimated amount to be credited</Text>
        </View>
      </VelmoraCard>
      <VelmoraCard title="Recharge summary">
        <DetailAmountRow label="Recharge amount" value={credit} />
        <DetailAmountRow
          label="Transaction fee"
          value={quote ? `${quote.currency} ${quote.serviceFee}` : 'Select a payment method'}
        />
        <View style={styles.rule} />
        <DetailAmountRow strong label="Total payment" value={quote ? `${quote.currency} ${quote.totalAmount}` : '—'} />
        <Text style={textStyles.muted}>
          Fees are confirmed before payment. Only the recharge amount is credited to your wallet.
        </Text>
      </VelmoraCard>
    </>
  );
}

export const SecurityCard = () => (
  <VelmoraCard>
    <View style={styles.line}>
      <MaterialIcon name="lock-outline" size={24} color={colors.success} />
      <View style={styles.grow}>
        <Text style={textStyles.strong}>Your payment is secure</Text>
        <Text style={textStyles.muted}>
          We use industry-standard encryption and secure payment gateways to protect your funds and information.
        </Text>
      </View>
    </View>
  </VelmoraCard>
);

/**
 * grow splits the line evenly between the two balances, and beside the lock icon it takes the
 * remaining width.
 */
const styles = StyleSheet.create({
  grow: { flex: 1 },
  line: { gap: velmoraSpacing[3], flexDirection: 'row', alignItems: 'center' },
  balance: { ...velmoraTypography.title, color: colors.ink },
  banner: { padding: velmoraSpacing[3], borderRadius: velmoraRadius.lg, backgroundColor: colors.accentSoft },
  field: {
    paddingHorizontal: velmoraSpacing[3],
    gap: velmoraSpacing[2],
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: velmoraRadius.lg,
  },
  input: { flex: 1, minHeight: 52, fontSize: 18, fontWeight: '600', color: colors.ink },
  rule: { height: 1, backgroundColor: colors.border },
});
