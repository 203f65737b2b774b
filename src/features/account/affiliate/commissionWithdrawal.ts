import { isAppError } from '@/backend/client/errors';
import type { AffiliateDashboard, AffiliateRepository } from '@/core/contracts/affiliate';
import { isRefused } from '@/core/rules/failure';
import { safeUuid } from '@/core/state/uuid';
import type { Unsettled } from '@/features/account/wallet/unsettled';

type Request = { amountMinor: number; idempotencyKey: string };

type Tools = { affiliate: Pick<AffiliateRepository, 'requestWithdrawal'>; unsettled: Unsettled };

/**
 * Withdraws commission. The backend has no list of these withdrawals. So after an unclear answer, the same request is
 * repeated until its result is known, and only then can there be another one.
 */
export function createCommissionWithdrawal({ affiliate, unsettled }: Tools) {
  /** The request whose result isn't known. */
  async function open(): Promise<Request | undefined> {
    const [amount, idempotencyKey] = (await unsettled.read())?.split(' ') ?? [];
    return amount && idempotencyKey ? { amountMinor: Number(amount), idempotencyKey } : undefined;
  }

  /** Throws when the withdrawal was refused, or when its result is unclear: then `open()` has it. */
  async function submit(amountMinor: number, expectedVersion: number): Promise<AffiliateDashboard> {
    const earlier = await open();
    const request = earlier ?? { amountMinor, idempotencyKey: `mobile-affiliate-${safeUuid()}` };
    const stored = `${request.amountMinor} ${request.idempotencyKey}`;
    const clear = () => unsettled.clear(stored);
    if (!earlier) await unsettled.write(stored);
    try {
      const dashboard = await affiliate.requestWithdrawal({ ...request, expectedVersion });
      await clear();
      return dashboard;
    } catch (error) {
      const wasSent = !isAppError(error) || !error.details.notSent;
      if (wasSent ? isRefused(error) : !earlier) await clear();
      throw error;
    }
  }

  return { open, submit };
}
