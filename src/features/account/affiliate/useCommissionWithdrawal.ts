import { useState } from 'react';
import { mobileSessionStore } from '@/backend/app/session';
import type { AffiliateDashboard, AffiliateRepository } from '@/core/contracts/affiliate';
import { createCommissionWithdrawal } from '@/features/account/affiliate/commissionWithdrawal';
import { createUnsettled } from '@/features/payments/unsettled';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLatest } from '@/ui/hooks/useLatest';
import { useLoad } from '@/ui/hooks/useLoad';

export type CommissionWithdrawal = ReturnType<typeof useCommissionWithdrawal>;

/** Belongs to the page and not to its panel, which the customer can close before the answer arrives. */
export function useCommissionWithdrawal(
  repository: Pick<AffiliateRepository, 'requestWithdrawal'>,
  onWithdrawn: (dashboard: AffiliateDashboard) => void,
) {
  const [withdrawal] = useState(() => {
    const unsettled = createUnsettled('commission', mobileSessionStore.getState().customerId);
    return createCommissionWithdrawal({ affiliate: repository, unsettled });
  });
  const latest = useLatest();
  /** Until the result of the last withdrawal is known, there can't be another one. */
  const unclear = useLoad(['unclear commission'], async () => (await withdrawal.readUnclear()) ?? null);
  const command = useCommand(
    async (amountMinor: number, version: number) => {
      onWithdrawn(await withdrawal.submit(amountMinor, version, latest.begin()));
      await unclear.reload();
    },
    { changes: unclear },
  );
  return { ...command, unclear: unclear.data };
}
