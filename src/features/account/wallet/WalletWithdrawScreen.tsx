import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { WalletRepository, WalletWithdrawal } from '@/core/contracts/wallet';
import { amountProblem, minorFromInput } from '@/core/rules/amountInput';
import { isRefused } from '@/core/rules/refusal';
import { money } from '@/features/account/wallet/money';
import { createUnsettled } from '@/features/account/wallet/unsettled';
import { readNow, useWalletCurrency, useWalletSummary } from '@/features/account/wallet/useWalletSummary';
import { NO_BALANCE, text, WalletFailure } from '@/features/account/wallet/walletParts';
import { createWithdrawal } from '@/features/account/wallet/withdrawal';
import { VelmoraButton, VelmoraCard, VelmoraField, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius, velmoraSpacing } from '@/ui/brand/tokens';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { useForm } from '@/ui/hooks/useForm';
import { useLatest } from '@/ui/hooks/useLatest';
import { useLoad } from '@/ui/hooks/useLoad';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { leaveTo } from '@/ui/navigation/openPage';

type Props = { repository?: Pick<WalletRepository, 'getSummary' | 'withdraw' | 'listWithdrawals'> };

/** Begins again in another currency, so that the customer never withdraws another amount than they saw. */
export function WalletWithdrawScreen({ repository = mobileRepositories.wallet }: Props) {
  const currency = useWalletCurrency();
  return <WithdrawPage key={currency} currency={currency} repository={repository} />;
}

/** The page of the old path "/member-center/withdraw". */
export const WithdrawUnavailableScreen = () => (
  <VelmoraScreen>
    <VelmoraSubHeader title="Wallet Withdrawal" help={false} />
    <VelmoraCard title="Withdraw funds">
      <Text style={text.body}>This feature isn't available yet.</Text>
    </VelmoraCard>
  </VelmoraScreen>
);

function WithdrawPage({ currency, repository }: Required<Props> & { currency: string }) {
  const summary = useWalletSummary(repository, currency);
  const available = summary.data?.availableMinor;
  const latest = useLatest();
  const [withdrawal] = useState(() => {
    const unsettled = createUnsettled('withdrawal', mobileSessionStore.getState().customerId);
    return createWithdrawal({ wallet: repository, unsettled });
  });
  // not on return: settling would clear the key of a request that is still running
  const last = useLoad(['last-withdrawal'], async () => (await withdrawal.settle()) ?? null, { on: 'open' });
  const [done, setDone] = useState<{ earlier?: WalletWithdrawal }>();

  const form = useForm({
    initial: { amount: '50', account: '' },
    order: ['amount', 'account'],
    check({ amount, account }) {
      const isCovered = available !== undefined && (minorFromInput(amount) ?? 0) <= available;
      return {
        amount: amountProblem(amount, 'en') ?? (isCovered ? undefined : 'Enter an amount within your available balance.'),
        account: account.trim() ? undefined : 'Enter the bank account to receive the payout.',
      };
    },
    async submit({ amount, account }) {
      const request = { amountMinor: minorFromInput(amount) ?? 0, account, currency };
      const result = await withdrawal.submit(request, latest.begin());
      if (result.summary) summary.replace(readNow(result.summary));
      else void summary.reload();
      setDone(result);
    },
  });

  return (
    <VelmoraScreen>
      <VelmoraSubHeader title="Wallet Withdrawal" />
      <VelmoraCard title={done ? 'Withdrawal submitted' : 'Withdraw funds'}>
        <Text style={text.strong}>{`Available ${available === undefined ? '—' : money(available, currency)}`}</Text>
        {summary.failed && <WalletFailure message={NO_BALANCE} onRetry={summary.retry} />}
        {done ? (
          <View aria-live="polite" style={styles.done}>
            <MaterialIcon name="check-circle" size={48} color={colors.success} />
            <Text style={text.body}>Your balance has been updated.</Text>
            {done.earlier && <Earlier withdrawal={done.earlier} />}
            <VelmoraButton onPress={() => leaveTo('/wallet')}>Done</VelmoraButton>
          </View>
        ) : (
          <>
            {last.data && <Earlier withdrawal={last.data} />}
            <VelmoraField label={`AMOUNT (${currency})`} inputMode="decimal" {...form.text('amount')} />
            <VelmoraField label="PAYOUT BANK ACCOUNT" autoCorrect={false} {...form.text('account')} />
            <VelmoraFormError>
              {form.failure && (isRefused(form.failure.error) ? 'Withdrawal could not be submitted.' : UNCLEAR)}
            </VelmoraFormError>
            <VelmoraButton disabled={form.busy} onPress={form.submit}>
              {form.busy ? 'Submitting…' : 'Request withdrawal'}
            </VelmoraButton>
          </>
        )}
      </VelmoraCard>
    </VelmoraScreen>
  );
}

const UNCLEAR = 'We could not confirm your withdrawal. Tap “Request withdrawal” again to check. It won’t be paid out twice.';

/** An earlier request whose answer was lost. */
const Earlier = ({ withdrawal: { amountMinor, currency } }: { withdrawal: WalletWithdrawal }) => (
  <View role="alert" aria-live="polite" style={styles.earlier}>
    <Text style={text.body}>{`Your earlier request for ${money(amountMinor, currency)} was submitted.`}</Text>
  </View>
);

const styles = StyleSheet.create({
  done: { paddingVertical: velmoraSpacing[4], gap: velmoraSpacing[3], alignItems: 'center' },
  earlier: { padding: velmoraSpacing[3], borderRadius: velmoraRadius.lg, backgroundColor: colors.accentSoft },
});
