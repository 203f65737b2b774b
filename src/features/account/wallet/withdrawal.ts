import type { Ticket } from '@/core/async/latest';
import type { WalletRepository, WalletSummary, WalletWithdrawal } from '@/core/contracts/wallet';
import { isRefused } from '@/core/rules/failure';
import { safeUuid } from '@/core/state/uuid';
import type { Unsettled } from '@/features/account/wallet/unsettled';

type Request = { amountMinor: number; account: string; currency: string };

/** An earlier request has worked after all, so the new one wasn't sent. */
export class EarlierWithdrawal extends Error {
  constructor(readonly made: WalletWithdrawal) {
    super('EARLIER_WITHDRAWAL');
  }
}

type Tools = { wallet: Pick<WalletRepository, 'withdraw' | 'listWithdrawals'>; unsettled: Unsettled };

/**
 * Withdraws money to a bank account. All requests have the same key until the backend knows a withdrawal with it. So an
 * answer that was lost, or a request that arrives late, never leads to a second withdrawal.
 */
export function createWithdrawal({ wallet, unsettled }: Tools) {
  /** The bank account of the first request in this visit that may have worked. */
  let unclearDestination: string | undefined;

  /** The withdrawal that was made with this key. Undefined if there is none, or if the bank has refused it. */
  async function find(key: string): Promise<WalletWithdrawal | undefined> {
    const made = (await wallet.listWithdrawals()).find(({ reference }) => reference === key);
    if (!made) return undefined;
    await unsettled.clear(key);
    return made.status === 'failed' ? undefined : made;
  }

  /** The withdrawal that an earlier visit has made, if nobody has told the customer yet. */
  async function settle(): Promise<WalletWithdrawal | undefined> {
    const key = await unsettled.read();
    return key === undefined ? undefined : find(key);
  }

  /** Throws when the withdrawal was refused, or when its result is unclear. */
  async function submit(
    { amountMinor, account, currency }: Request,
    { whileCurrent }: Ticket,
  ): Promise<WalletSummary | undefined> {
    const destination = `bank-account:${account.trim()}`;
    const requireAsked = (made: WalletWithdrawal) => {
      const isAsked = made.amountMinor === amountMinor && (unclearDestination ?? destination) === destination;
      unclearDestination = undefined;
      if (!isAsked) throw new EarlierWithdrawal(made);
    };

    const earlier = await whileCurrent(settle());
    if (earlier) return void requireAsked(earlier);
    const key = (await whileCurrent(unsettled.read())) ?? `wallet_withdraw_${safeUuid()}`;
    await whileCurrent(unsettled.write(key));
    const before = unclearDestination;
    unclearDestination ??= destination;
    const answer = await wallet.withdraw({ amountMinor, destination, idempotencyKey: key, expectedCurrency: currency }).then(
      (summary) => ({ summary }),
      (error: unknown) => ({ error }),
    );
    // Only the list is certain. An answer can be lost, or belong to an earlier request with another amount.
    if ('error' in answer && isRefused(answer.error)) unclearDestination = before;
    const made = await find(key);
    if (!made) throw 'error' in answer ? answer.error : new Error('WITHDRAWAL_UNCONFIRMED');
    requireAsked(made);
    return 'summary' in answer ? answer.summary : undefined;
  }

  return { settle, submit };
}
