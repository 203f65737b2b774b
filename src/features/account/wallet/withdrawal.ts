import type { Ticket } from '@/core/async/latest';
import type { WalletRepository, WalletSummary, WalletWithdrawal } from '@/core/contracts/wallet';
import { isRefused } from '@/core/rules/failure';
import { failureAfter } from '@/core/state/lostAnswers';
import { safeUuid } from '@/core/state/uuid';
import type { Notes, SentWithdrawal, Unsettled } from '@/features/payments/unsettled';

type Wish = { amountMinor: number; account: string; currency: string };

/** A withdrawal, with the bank account that gets the money. Undefined if the app can't know it. */
export type MadeWithdrawal = WalletWithdrawal & { account: string | undefined };

/** One of the customer's requests has worked, but not the last one, or nobody knows which one. */
export class OtherWithdrawal extends Error {
  constructor(
    readonly made: MadeWithdrawal,
    readonly isPerhapsWanted: boolean,
  ) {
    super('OTHER_WITHDRAWAL');
  }
}

type Tools = { wallet: Pick<WalletRepository, 'withdraw' | 'listWithdrawals'>; unsettled: Unsettled<'withdrawal'> };

/**
 * Withdraws money to a bank account. All requests have the same key until the backend knows a withdrawal with it. So an
 * answer that was lost, or a request that arrives late, never leads to a second withdrawal. When the customer has left
 * the page before the result is known, the next visit tells it.
 */
export function createWithdrawal({ wallet, unsettled }: Tools) {
  /** What became of these requests, if it is news. The phone forgets them only if the customer is still there. */
  async function resultOf(sent: Notes['withdrawal'], { whileCurrent }: Ticket): Promise<Result | undefined> {
    const [made] = await whileCurrent(wallet.listWithdrawals(sent.key));
    if (made) await unsettled.clear(sent.key);
    const hasBankRefused = made?.status === 'failed';
    return made && !hasBankRefused ? { made, requests: sent.requests } : undefined;
  }

  async function earlierResult(ticket: Ticket): Promise<Result | undefined> {
    const sent = await ticket.whileCurrent(unsettled.read());
    return sent && resultOf(sent, ticket);
  }

  /** Throws when the withdrawal was refused, when its result is unclear, or when the customer has left the page. */
  async function submit({ account, amountMinor, currency }: Wish, ticket: Ticket): Promise<WalletSummary | undefined> {
    const wanted = { amountMinor, destination: DESTINATION + account.trim(), expectedCurrency: currency };
    const earlier = await earlierResult(ticket);
    if (earlier) return void requireWanted(earlier, wanted);

    const unclear = await ticket.whileCurrent(unsettled.read());
    const before = unclear ?? { key: `wallet_withdraw_${safeUuid()}`, requests: [] };
    const { key, requests } = before;
    const isRepeated = requests.some((request) => isSame(request, wanted));
    const sent = isRepeated ? before : { ...before, requests: [...requests, wanted] };
    await ticket.whileCurrent(unsettled.write(sent));
    const answer = await wallet.withdraw({ ...wanted, idempotencyKey: key }).then(
      (summary) => ({ summary }),
      (error: unknown) => ({ error: failureAfter(unclear !== undefined, error) }),
    );
    // Only the list is certain. An answer can be lost, or belong to an earlier request.
    const result = await resultOf(sent, ticket).catch(unconfirmed);
    if (result) {
      requireWanted(result, wanted);
      return 'summary' in answer ? answer.summary : undefined;
    }
    if ('summary' in answer) return unconfirmed();
    // the backend repeats a refusal for its key
    if (isRefused(answer.error)) await unsettled.clear(key);
    throw answer.error;
  }

  return {
    submit,
    /** The withdrawal that an earlier visit has made, if the customer doesn't know it yet. */
    async settle(ticket: Ticket): Promise<MadeWithdrawal | undefined> {
      const result = await earlierResult(ticket);
      return result && withAccount(result);
    },
  };
}

const DESTINATION = 'bank-account:';

const unconfirmed = () => Promise.reject(new Error('WITHDRAWAL_UNCONFIRMED'));

/** The backend has carried out one of these requests. */
type Result = { made: WalletWithdrawal; requests: SentWithdrawal[] };

const isSame = (one: SentWithdrawal, other: SentWithdrawal) =>
  one.destination === other.destination &&
  one.amountMinor === other.amountMinor &&
  one.expectedCurrency === other.expectedCurrency;

/** The requests that can have led to this withdrawal. The backend doesn't name its bank account. */
const possibleOf = ({ made, requests }: Result) =>
  requests.filter((request) => request.amountMinor === made.amountMinor && request.expectedCurrency === made.currency);

function withAccount(result: Result): MadeWithdrawal {
  const [destination, ...others] = new Set(possibleOf(result).map((request) => request.destination));
  return { ...result.made, account: others.length > 0 ? undefined : destination?.slice(DESTINATION.length) };
}

function requireWanted(result: Result, wanted: SentWithdrawal): void {
  const possible = possibleOf(result);
  if (possible.length > 0 && possible.every((request) => isSame(request, wanted))) return;
  const isPerhapsWanted = possible.some((request) => isSame(request, wanted));
  throw new OtherWithdrawal(withAccount(result), isPerhapsWanted);
}
