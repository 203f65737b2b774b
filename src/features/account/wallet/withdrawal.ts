import type { Ticket } from '@/core/async/latest';
import type { WalletRepository, WalletSummary, WalletWithdrawal } from '@/core/contracts/wallet';
import { safeUuid } from '@/core/state/uuid';
import type { Unsettled } from '@/features/account/wallet/unsettled';

type Request = { amountMinor: number; account: string; currency: string };

type Result = {
  /** Missing when the answer was lost. */
  summary?: WalletSummary;
  /** An earlier request has worked after all. It counts, and this one wasn't sent. */
  earlier?: WalletWithdrawal;
};

type Tools = { wallet: Pick<WalletRepository, 'withdraw' | 'listWithdrawals'>; unsettled: Unsettled };

/**
 * Withdraws money to a bank account. All requests have the same key until the backend knows a withdrawal with it. So an
 * answer that was lost, or a request that arrives late, never leads to a second withdrawal.
 */
export function createWithdrawal({ wallet, unsettled }: Tools) {
  /** The withdrawal that the last request has made. Undefined if there is none, or if the bank has refused it. */
  async function settle(): Promise<WalletWithdrawal | undefined> {
    const key = await unsettled.read();
    const made = key && (await wallet.listWithdrawals()).find(({ reference }) => reference === key);
    if (!made) return undefined;
    await unsettled.clear();
    return made.status === 'failed' ? undefined : made;
  }

  /** Throws when the withdrawal was refused, or when its result is unclear. */
  async function submit({ amountMinor, account, currency }: Request, { whileCurrent }: Ticket): Promise<Result> {
    const earlier = await whileCurrent(settle());
    if (earlier) return { earlier };
    const repeated = await unsettled.read();
    const idempotencyKey = repeated ?? `wallet_withdraw_${safeUuid()}`;
    await whileCurrent(unsettled.write(idempotencyKey));
    const destination = `bank-account:${account.trim()}`;
    const request = { amountMinor, destination, idempotencyKey, expectedCurrency: currency };
    const answer = await wallet.withdraw(request).then(
      (summary) => ({ summary }),
      (error: unknown) => ({ error }),
    );
    // Only the list is certain. An answer can be lost, or belong to an earlier request with another amount.
    const made = await settle();
    if (!made) throw 'error' in answer ? answer.error : new Error('WITHDRAWAL_UNCONFIRMED');
    return { summary: 'summary' in answer ? answer.summary : undefined, earlier: repeated ? made : undefined };
  }

  return { settle, submit };
}
