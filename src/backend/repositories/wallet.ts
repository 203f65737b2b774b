/*
 * Reads the customer's balance, ledger, coupons and withdrawals, and starts top-ups, withdrawals
 * and payments from the wallet. Raw rows are mapped by the functions from walletWire. Operations
 * that move money first settle on a currency through agreedCurrency or the request, and
 * readSummary refuses a balance in a different one. A top-up checks the currency and balance
 * before it creates anything, then starts the finance payment that the backend names.
 */
import { requireDurableId } from '@/backend/client/durableId';
import { createAppError, createUnavailableError } from '@/backend/client/errors';
import { guarded } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { isRecord } from '@/backend/client/json';
import { newestRows, shownPage } from '@/backend/client/pages';
import { flag, list, minorToMajor, readable, record, text } from '@/backend/client/wire';
import { startFinancePayment, startPaymentOrder } from '@/backend/repositories/paymentStart';
import { allCoupons, countUsableCoupons } from '@/backend/repositories/walletCoupons';
import {
  currencyCode,
  paymentTarget,
  walletSummary,
  walletTransaction,
  walletWithdrawal,
} from '@/backend/repositories/walletWire';
import type { WalletRepository } from '@/core/contracts/wallet';

/** The customer's balance, transactions and coupons, and the payments that the wallet can make. */
export function createWalletRepository(client: HttpClient, getCurrency: () => string | Promise<string>): WalletRepository {
  async function readSummary(currency: string) {
    const query = { currency: currency || undefined };
    const answer = await client.requestDetail('/client/wallet/summary', { query });
    // One of these fields is enough to recognize a summary. An empty object or null is reported as
    // unavailable instead of being read as a balance.
    const known = isRecord(answer) && ['currency', 'availableAccountId', 'availableBalance'].some((name) => name in answer);
    if (!known) throw createUnavailableError({ resource: 'wallet.summary' });
    // Without a requested currency there is nothing to compare, and the backend's choice is
    // accepted.
    if (currency && currencyCode(answer.currency) !== currency) throw currencyChanged();
    // sentCurrency keeps the backend's own spelling, so that a recharge can send it back
    // unchanged.
    return { summary: walletSummary(answer), sentCurrency: answer.currency ?? undefined };
  }

  /** Returns the currency that the customer saw. Throws when prices are shown in another currency by now. */
  async function agreedCurrency(seen: unknown): Promise<string> {
    // Both are normalized first, so 'usd ' equals 'USD'. If one is empty there is no conflict and
    // the other is used; if both are, the result is empty.
    const [expected, shown] = [currencyCode(seen), currencyCode(await getCurrency())];
    if (expected && shown && expected !== shown) throw currencyChanged();
    return expected || shown;
  }

  return {
    // Only null or undefined falls back to the customer's currency. An empty string asks for the
    // summary without naming one.
    getSummary: async (currency) => (await readSummary(currencyCode(currency ?? (await getCurrency())))).summary,

    transactionPage: (page) => shownPage(client, TRANSACTIONS, walletTransaction, page),

    async listTransactions({ type, month = '' } = {}) {
      const entries = readable(await newestRows(client, TRANSACTIONS), walletTransaction);
      // The month is a prefix of the ISO date: '2026-03' keeps the entries of that month, and the
      // default '' keeps all.
      return entries.filter((entry) => (!type || entry.type === type) && entry.createdAt.startsWith(month));
    },

    getAvailableCouponCount: () => countUsableCoupons(client),

    listCoupons: async (status) => (await allCoupons(client)).filter((coupon) => !status || coupon.status === status),

    async listPaymentTargets(kind) {
      const payments = list(await newestRows(client, '/client/payments'), record);
      // the wallet can't pay for its own top-up
      const others = payments.filter(({ businessType }) => businessType !== 'WALLET_RECHARGE');
      // paymentTarget gives undefined for payments that are neither open nor completed; these drop
      // out here together with those of the other kind.
      return readable(others, paymentTarget).flatMap((target) => (target?.kind === kind ? [target] : []));
    },

    async recharge({ amountMinor, idempotencyKey, expectedCurrency, method, confirmedQuote, onPayment, ...request }) {
      const step = guarded(client);
      const chosen = currencyCode(request.currency);
      // A currency named in the request wins, and expectedCurrency isn't looked at then.
      const currency = chosen || (await step(agreedCurrency(expectedCurrency)));
      // the customer may change the currency in the meantime; that matters only if the request doesn't name one
      const requireAgreed = () => step(chosen || agreedCurrency(currency));

      // This comes before the POST, so an unreadable balance or a different currency stops the
      // top-up before it is created. The returned summary is therefore the balance from before the
      // top-up.
      const { summary, sentCurrency } = await step(readSummary(currency));
      await requireAgreed();
      const answer = record(
        await client.requestDetail('/client/wallet/online-recharges', {
          method: 'POST',
          idempotencyKey,
          body: { amount: minorToMajor(amountMinor), currency: sentCurrency },
        }),
      );
      // Creating the recharge took time, so the currency is compared once more. If it has changed,
      // the recharge exists but its payment isn't started.
      await requireAgreed();
      const recharge = record(answer.recharge);
      const rechargeId = requireDurableId(recharge.id, 'recharge.id');
      const paymentId = requireDurableId(answer.financePaymentId, 'financePaymentId');
      // The prefix keeps the payment's key apart from the recharge's: 'k' becomes 'recharge:k'.
      // Repeating a top-up with the same key repeats both.
      const options = { idempotencyKey: `recharge:${idempotencyKey}`, paymentMethod: method, confirmedQuote, onPayment };
      const payment = await step(startFinancePayment(client, paymentId, options, step));
      return {
        ...summary,
        payment,
        rechargeId,
        rechargeStatus: text(recharge.status),
        paymentCollected: flag(answer.paymentCollected),
      };
    },

    async withdraw({ amountMinor, idempotencyKey, expectedCurrency, ...request }) {
      const step = guarded(client);
      const destination = request.destination.trim();
      // Checked on the trimmed text and before any request, so a destination of spaces sends
      // nothing.
      if (!destination) throw destinationRequired();
      const currency = await step(agreedCurrency(expectedCurrency));
      // The key is sent as the reference, so listWithdrawals can find this withdrawal by it later.
      const body = {
        businessReference: idempotencyKey,
        amount: minorToMajor(amountMinor),
        currency: currency || undefined,
        destination,
      };
      await step(client.requestDetail('/client/wallet/withdrawals', { method: 'POST', body }));
      return (await step(readSummary(currency))).summary;
    },

    async listWithdrawals(reference) {
      const rows = await newestRows(client, '/client/wallet/withdrawals');
      const wanted = reference ? rows.filter((row) => record(row).businessReference === reference) : rows;
      // one that is missing here would be sent again
      return list(wanted, walletWithdrawal);
    },

    async payBusinessOrder({ targetId, idempotencyKey, paymentMethod = 'WALLET', confirmedQuote }) {
      const options = { idempotencyKey, paymentMethod, confirmedQuote };
      const { payment, order } = await startPaymentOrder(client, targetId, options);
      const target = paymentTarget(order);
      // The attempt can leave the order in a state that is neither open nor paid, such as FAILED.
      // There is then no target to return.
      if (!target) throw paymentStateChanged();
      return { ...target, nextAction: payment.nextAction };
    },
  };
}

/**
 * The methods above read this constant only when they are called, after the module has loaded, so
 * it may stand below them.
 */
const TRANSACTIONS = '/client/wallet/transactions';

const currencyChanged = () => createUnavailableError({ resource: 'wallet', reason: 'currency-changed' });

const destinationRequired = () =>
  createAppError('STATE_CONFLICT', 'errors.api.withdrawalDestinationRequired', false, '', {
    method: 'wallet.withdraw',
    field: 'destination',
  });

const paymentStateChanged = () =>
  createAppError('PAYMENT_FAILED', 'errors.api.paymentStateChanged', true, '', { method: 'wallet.payBusinessOrder' });
