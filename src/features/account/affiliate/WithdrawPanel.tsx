import { useState } from 'react';
import { mobileSessionStore } from '@/backend/app/session';
import type { AffiliateDashboard, AffiliateRepository } from '@/core/contracts/affiliate';
import { amountProblem, minorFromInput } from '@/core/rules/amountInput';
import { decimalOf } from '@/core/rules/money';
import { affiliateCopy } from '@/features/account/affiliate/affiliateCopy';
import { createCommissionWithdrawal } from '@/features/account/affiliate/commissionWithdrawal';
import { money } from '@/features/account/wallet/money';
import { createUnsettled } from '@/features/account/wallet/unsettled';
import { VelmoraButton, VelmoraCard, VelmoraField, VelmoraFormError } from '@/ui/brand/controls';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLatest } from '@/ui/hooks/useLatest';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

type Props = {
  dashboard: AffiliateDashboard;
  repository: Pick<AffiliateRepository, 'requestWithdrawal'>;
  onWithdrawn(dashboard: AffiliateDashboard): void;
};

export function WithdrawPanel({ dashboard, repository, onWithdrawn }: Props) {
  const copy = useTexts(affiliateCopy);
  const language = useLanguage();
  const { currency, version, availableCommissionMinor } = dashboard;
  const latest = useLatest();
  const [withdrawal] = useState(() => {
    const unsettled = createUnsettled('commission', mobileSessionStore.getState().customerId);
    return createCommissionWithdrawal({ affiliate: repository, unsettled });
  });
  const unclear = useLoad(['unclear commission'], async () => (await withdrawal.open()) ?? null);
  const [typed, setTyped] = useState('');
  // until the result of the last withdrawal is known, there can't be another one
  const amountMinor = unclear.data?.amountMinor ?? minorFromInput(typed);
  const confirming = useCommand(async () => {
    if (amountMinor === undefined) return;
    try {
      onWithdrawn(await latest.begin().whileCurrent(withdrawal.submit(amountMinor, version)));
    } catch (error) {
      await unclear.reload();
      throw error;
    }
  });
  const refusal =
    amountMinor !== undefined && amountMinor > availableCommissionMinor
      ? copy.tooMuch(money(availableCommissionMinor, currency))
      : copy.stateChanged;
  const problem = unclear.data ? copy.unclear(money(unclear.data.amountMinor, currency)) : confirming.failure && refusal;
  return (
    <VelmoraCard title={copy.withdrawPanelTitle}>
      <VelmoraField
        label={copy.amountLabel(currency || 'CNY')}
        aria-label={copy.withdrawAmount}
        placeholder="0.00"
        inputMode="decimal"
        value={unclear.data ? decimalOf(unclear.data.amountMinor) : typed}
        error={typed ? amountProblem(typed, language) : undefined}
        editable={!unclear.data && !confirming.busy}
        onChangeText={(text) => {
          setTyped(text);
          confirming.dismiss();
        }}
      />
      <VelmoraFormError>{problem}</VelmoraFormError>
      <VelmoraButton
        disabled={amountMinor === undefined || unclear.data === undefined || confirming.busy}
        onPress={() => void confirming.run()}
      >
        {copy.confirmWithdraw}
      </VelmoraButton>
    </VelmoraCard>
  );
}
