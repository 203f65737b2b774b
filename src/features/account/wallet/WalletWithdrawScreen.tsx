/*
 * Takes a withdrawal request for an amount and a bank account and tells the customer what became
 * of it. The form is checked against the loaded balance, then handed to a withdrawal object, which
 * also reports an earlier request whose outcome had been left open. After success a closing view
 * replaces the form; after a failure the form stays, with a text on whether to ask again. The
 * balance is renewed after either outcome.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { WalletRepository } from '@/core/contracts/wallet';
import { amountProblem, minorFromInput } from '@/core/rules/amountInput';
import { isRefused } from '@/core/rules/failure';
import { money } from '@/features/account/wallet/money';
import { createUnsettled, NotStored } from '@/features/payments/unsettled';
import {
  otherCurrency,
  readNow,
  useOtherBalance,
  useWalletCurrency,
  useWalletSummary,
} from '@/features/account/wallet/useWalletSummary';
import { NO_BALANCE, notice, WalletFailure } from '@/features/account/wallet/walletParts';
import { createWithdrawal, type MadeWithdrawal, OtherWithdrawal } from '@/features/account/wallet/withdrawal';
import { VelmoraButton, VelmoraCard, VelmoraField, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraSpacing } from '@/ui/brand/tokens';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { failureText } from '@/ui/failureText';
import { useForm } from '@/ui/hooks/useForm';
import { useLatest } from '@/ui/hooks/useLatest';
import { useLoad } from '@/ui/hooks/useLoad';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { leaveTo } from '@/ui/navigation/openPage';
import { textStyles } from '@/ui/brand/textStyles';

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
      <Text style={textStyles.body}>This feature isn't available yet.</Text>
    </VelmoraCard>
  </VelmoraScreen>
);

function WithdrawPage({ currency, repository }: Required<Props> & { currency: string }) {
  const summary = useWalletSummary(repository, currency);
  const other = useOtherBalance(repository, currency, summary.data);
  // The currency of the balance itself goes before the one asked for, because the amount shown,
  // the field's label and the request must all name the same money. Until the balance is read, the
  // asked one stands in.
  const held = summary.data?.currency ?? currency;
  // Undefined means not known yet, which differs from 0: the page then shows a dash, and the form
  // accepts no amount.
  const available = summary.data?.availableMinor;
  const latest = useLatest();
  // Kept apart from `latest`, which goes with submitting. This one goes with settling earlier
  // requests, so the two kinds of call don't share a turn.
  const visits = useLatest();
  // One withdrawal object for each mount, and so for each currency. Its unsettled request belongs
  // to the customer who was signed in when the page opened.
  const [withdrawal] = useState(() => {
    const unsettled = createUnsettled('withdrawal', mobileSessionStore.getState().customerId);
    return createWithdrawal({ wallet: repository, unsettled });
  });
  // not on return, because the result of a request that is still running isn't news
  const last = useLoad(['last-withdrawal'], async () => (await withdrawal.settle(visits.begin())) ?? null, { on: 'open' });

  const form = useForm({
    initial: { amount: '50', account: '' },
    order: ['amount', 'account'],
    // A problem with the text itself is named before one with the balance. With 10000 available,
    // "100.00" is covered and "100.01" is not. An unknown balance covers nothing. An account made
    // of spaces counts as empty.
    check({ amount, account }) {
      const isCovered = available !== undefined && (minorFromInput(amount) ?? 0) <= available;
      return {
        amount: amountProblem(amount, 'en') ?? (isCovered ? undefined : 'Enter an amount within your available balance.'),
        account: account.trim() ? undefined : 'Enter the bank account to receive the payout.',
      };
    },
    // A success that brings the newest summary puts it in place and returns, with no further read.
    // Without one, the balance is reloaded in the background, so the customer needn't wait for it.
    // After an error the reload is awaited and the error thrown on, so that the form learns of the
    // failure when the balance has been read again.
    async submit({ amount, account }) {
      const request = { amountMinor: minorFromInput(amount) ?? 0, account, currency: held };
      try {
        const newest = await withdrawal.submit(request, latest.begin());
        if (newest) return summary.replace(readNow(newest));
      } catch (error) {
        // perhaps the balance was too old
        await summary.reload();
        throw error;
      }
      void summary.reload();
    },
  });
  const { done, failure } = form;

  // The other currency is mentioned when some of it is available; frozen money alone doesn't
  // count, as it can't be withdrawn. The notice on an earlier request gives way once a submit
  // fails, because the failure text may speak of that request itself. Without a known account, the
  // notice adds the advice to ask support.
  return (
    <VelmoraScreen>
      <VelmoraSubHeader title="Wallet Withdrawal" />
      <VelmoraCard title={done ? 'Withdrawal submitted' : 'Withdraw funds'}>
        <Text style={textStyles.strong}>{`Available ${available === undefined ? '—' : money(available, held)}`}</Text>
        {other && other.availableMinor > 0 && (
          <Text style={textStyles.muted}>
            {`You also have ${money(other.availableMinor, other.currency)}. To withdraw it, choose ${otherCurrency(currency)} as the currency in Settings.`}
          </Text>
        )}
        {summary.failed && <WalletFailure message={NO_BALANCE} onRetry={summary.retry} />}
        {done ? (
          <View aria-live="polite" style={styles.done}>
            <MaterialIcon name="check-circle" size={48} color={colors.success} />
            <Text style={textStyles.body}>Your balance has been updated.</Text>
            <VelmoraButton onPress={() => leaveTo('/wallet')}>Done</VelmoraButton>
          </View>
        ) : (
          <>
            {last.data && !failure && (
              <View role="alert" aria-live="polite" style={notice}>
                <Text style={textStyles.body}>
                  {last.data.account === undefined ? `${submitted(last.data)} ${ASK_SUPPORT}` : submitted(last.data)}
                </Text>
              </View>
            )}
            <VelmoraField label={`AMOUNT (${held})`} inputMode="decimal" {...form.text('amount')} />
            <VelmoraField label="PAYOUT BANK ACCOUNT" autoCorrect={false} {...form.text('account')} />
            <VelmoraFormError>{failure && reasonOf(failure.error)}</VelmoraFormError>
            <VelmoraButton disabled={form.busy} onPress={form.submit}>
              {form.busy ? 'Submitting…' : 'Request withdrawal'}
            </VelmoraButton>
          </>
        )}
      </VelmoraCard>
    </VelmoraScreen>
  );
}

/**
 * For an outcome that isn't known. The text promises that a second tap won't pay twice, so a
 * change to how requests are repeated has to keep that true.
 */
const UNCLEAR =
  'We could not confirm your withdrawal. Tap “Request withdrawal” again in a minute or two: it won’t be paid out twice. If that doesn’t help, contact support.';

const ASK_SUPPORT = 'Ask our support before you request it again.';

/**
 * An undefined `account` means that a request is known to have gone through, but not to which bank
 * account. For 5000 in USD and a known account, the text names $50.00 and that account.
 */
function submitted({ amountMinor, currency, account }: MadeWithdrawal): string {
  const amount = money(amountMinor, currency);
  return account === undefined
    ? `One of your requests for ${amount} was submitted, but we can’t tell to which bank account.`
    : `Your earlier request for ${amount} to bank account ${account} was submitted.`;
}

/**
 * Turns an error into advice on whether to request again. That matters more than the cause, since
 * a wrong hint could lead to a second payout.
 */
function reasonOf(error: unknown): string {
  // Here an earlier request turned out to have been submitted. When the new one is perhaps still
  // wanted, the customer is sent to support; otherwise the text says that it wasn't sent and can
  // be requested again.
  if (error instanceof OtherWithdrawal) {
    const next = error.isPerhapsWanted ? ASK_SUPPORT : 'The new one was not sent: request it again if you still want it.';
    return `${submitted(error.made)} ${next}`;
  }
  // A refusal is a clear answer, so it gets a plain text. Of the rest, only `NotStored` is passed
  // on to `failureText`; any other error is replaced with undefined, and `UNCLEAR` goes along as
  // the text for it.
  return isRefused(error)
    ? 'Withdrawal could not be submitted.'
    : failureText(error instanceof NotStored ? error : undefined, UNCLEAR, 'en');
}

const styles = StyleSheet.create({
  done: { paddingVertical: velmoraSpacing[4], gap: velmoraSpacing[3], alignItems: 'center' },
});
