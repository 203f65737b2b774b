/*
 * Lets the customer type an amount and confirm its withdrawal. The typed text belongs to the
 * parent and the request to `withdrawal`, so closing the panel loses neither. While an earlier
 * request is unclear, the field is locked to its amount and the button repeats that request.
 */
import type { AffiliateDashboard } from '@/core/contracts/affiliate';
import { amountProblem, minorFromInput } from '@/core/rules/amountInput';
import { decimalOf } from '@/core/rules/money';
import { affiliateCopy } from '@/features/account/affiliate/affiliateCopy';
import type { CommissionWithdrawal } from '@/features/account/affiliate/useCommissionWithdrawal';
import { money } from '@/features/account/wallet/money';
import { VelmoraButton, VelmoraCard, VelmoraField, VelmoraFormError } from '@/ui/brand/controls';
import { failureText } from '@/ui/failureText';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

type Props = {
  dashboard: AffiliateDashboard;
  withdrawal: CommissionWithdrawal;
  typed: string;
  onType(amount: string): void;
};

export function WithdrawPanel({ dashboard, withdrawal, typed, onType }: Props) {
  const copy = useTexts(affiliateCopy);
  const language = useLanguage();
  const { currency, version, availableCommissionMinor } = dashboard;
  const { unclear, busy, failure, run, dismiss } = withdrawal;
  // The unclear amount wins over the typed one, because `submit` refuses any other: with 500
  // unclear and 700 typed, 500 is sent again.
  const amountMinor = unclear?.amountMinor ?? minorFromInput(typed);
  // The wording in case the backend refuses. With 1000 available, 1500 names the limit, and 800
  // says that the state has changed.
  const refusal =
    amountMinor !== undefined && amountMinor > availableCommissionMinor
      ? copy.tooMuch(money(availableCommissionMinor, currency))
      : copy.stateChanged;
  const unclearOrFailed = unclear
    ? copy.unclear(money(unclear.amountMinor, currency))
    : failure && failureText(failure.error, refusal, language);
  // `unclear` is undefined until the stored request has been read, and null when there is none.
  // The button waits for that answer.
  return (
    <VelmoraCard title={copy.withdrawPanelTitle}>
      <VelmoraField
        label={copy.amountLabel(currency || 'CNY')}
        aria-label={copy.withdrawAmount}
        placeholder="0.00"
        inputMode="decimal"
        value={unclear ? decimalOf(unclear.amountMinor) : typed}
        error={typed ? amountProblem(typed, language) : undefined}
        editable={!unclear && !busy}
        onChangeText={(text) => {
          onType(text);
          dismiss();
        }}
      />
      {/* on a return to the page, a request that still runs is already stored as unclear */}
      <VelmoraFormError>{busy ? undefined : unclearOrFailed}</VelmoraFormError>
      <VelmoraButton
        disabled={amountMinor === undefined || unclear === undefined || busy}
        onPress={() => amountMinor !== undefined && void run(amountMinor, version)}
      >
        {copy.confirmWithdraw}
      </VelmoraButton>
    </VelmoraCard>
  );
}
