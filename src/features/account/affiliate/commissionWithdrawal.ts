import type { Ticket } from '@/core/async/latest';
import type { AffiliateDashboard, AffiliateRepository } from '@/core/contracts/affiliate';
import { isRefused, isUnsent } from '@/core/rules/failure';
import { failureAfter } from '@/core/state/lostAnswers';
import { safeUuid } from '@/core/state/uuid';
import type { Unsettled } from '@/features/payments/unsettled';

type Tools = { affiliate: Pick<AffiliateRepository, 'requestWithdrawal'>; unsettled: Unsettled<'commission'> };

/**
 * Withdraws commission. The backend has no list of these withdrawals. So the same request is repeated until the customer
 * has seen its result, and only then can there be another one.
 */
export function createCommissionWithdrawal({ affiliate, unsettled }: Tools) {
  /** Throws when the withdrawal was refused, or when its result is unclear: then `readUnclear()` returns it. */
  async function submit(amountMinor: number, expectedVersion: number, { isCurrent }: Ticket): Promise<AffiliateDashboard> {
    const earlier = await unsettled.read();
    if (earlier && earlier.amountMinor !== amountMinor) throw new Error('EARLIER_WITHDRAWAL_UNCLEAR');
    const key = earlier?.key ?? `mobile-affiliate-${safeUuid()}`;
    if (!earlier) await unsettled.write({ key, amountMinor });
    try {
      const dashboard = await affiliate.requestWithdrawal({ amountMinor, idempotencyKey: key, expectedVersion });
      if (isCurrent()) await unsettled.clear(key);
      return dashboard;
    } catch (failure) {
      const error = failureAfter(earlier !== undefined, failure);
      if (isUnsent(failure) ? !earlier : isRefused(error)) await unsettled.clear(key);
      throw error;
    }
  }

  /** `readUnclear`: the request whose result the customer doesn't know. */
  return { readUnclear: unsettled.read, submit };
}
