/*
 * Keeps the balance, its entries, withdrawals, recharges and payable orders of the in-memory shop.
 * Payments and withdrawals go through bookWallet, which changes the balance and writes the
 * matching entry together. Their checks and changes run without an await in between, so two calls
 * can't both spend the same money. Idempotency keys are kept separately for payments and
 * withdrawals, while a recharge is recognised by the payment id made from its key.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { command, type Wait, wholeList } from '@/backend/mock/frame';
import { fixedTime, numbered } from '@/backend/mock/numbering';
import type { FinancePayment } from '@/core/contracts/payments';
import type {
  PaymentTarget,
  WalletRepository,
  WalletSummary,
  WalletTransaction,
  WalletWithdrawal,
} from '@/core/contracts/wallet';
import { readDate } from '@/core/rules/dates';
import { minorToDecimal } from '@/core/rules/money';

const CURRENCY = 'CNY';

/** A recharge opens a payment in `financePayments`. The balance never increases, because nobody can pay it here. */
export function createWalletRepository(
  database: MockDatabase,
  wait: Wait,
  financePayments: Map<string, FinancePayment>,
): WalletRepository {
  /** Newest first. A reset of the shop doesn't change them. */
  const withdrawals: WalletWithdrawal[] = [];

  const summary = (): WalletSummary => ({
    availableMinor: database.walletBalanceMinor,
    frozenMinor: 0,
    currency: CURRENCY,
  });

  function pay(targetId: string, expectedVersion: number): PaymentTarget {
    const index = database.walletPaymentTargets.findIndex(({ id }) => id === targetId);
    const target = database.walletPaymentTargets[index];
    // An unknown id gives an undefined target, whose version can't equal the expected number, so
    // it ends in the same conflict as an old version or a paid order.
    if (target?.version !== expectedVersion || target.status !== 'awaiting_payment') {
      throw new Error('PAYMENT_STATE_CONFLICT');
    }
    const { description: detail, amountMinor, orderNo, version } = target;
    if (amountMinor > database.walletBalanceMinor) throw new Error('INSUFFICIENT_BALANCE');
    // The checks are done by now, so a refused payment has changed nothing. With a balance of
    // 2900, an order of 2800 leaves 100 and goes from version 1 to 2.
    bookWallet(database, { type: 'payment', detail, amountMinor: -amountMinor, orderNo });
    const paid: PaymentTarget = { ...target, status: 'paid', version: version + 1 };
    // The order is replaced by a new object, so a target read earlier keeps its old status.
    database.walletPaymentTargets[index] = paid;
    return paid;
  }

  return {
    async getSummary() {
      await wait();
      return summary();
    },
    async transactionPage() {
      await wait();
      return wholeList(database.walletTransactions);
    },
    async listTransactions({ type, month = '' } = {}) {
      await wait();
      // The default month is an empty text, which every date starts with, so it filters nothing. A
      // month such as 2026-07 matches the start of the ISO date. The order stays newest first.
      const found = database.walletTransactions.filter(
        (entry) => (!type || entry.type === type) && entry.createdAt.startsWith(month),
      );
      return structuredClone(found);
    },
    async getAvailableCouponCount() {
      await wait();
      const expiries = database.walletCoupons
        .filter(({ status }) => status === 'available')
        .map(({ expiresAt }) => readDate(expiresAt));
      // NaN compares as false, so without this check a coupon with an unreadable date would
      // silently count as expired.
      if (expiries.some(Number.isNaN)) throw new Error('UNKNOWN_COUPON_EXPIRY');
      // A coupon still counts at the exact moment of its expiry.
      return expiries.filter((expiry) => expiry >= Date.now()).length;
    },
    async listCoupons(shown) {
      await wait();
      return structuredClone(database.walletCoupons.filter(({ status }) => !shown || status === shown));
    },
    async listPaymentTargets(kind) {
      await wait();
      // The currency comes before the spread, so it is a default that a target's own currency
      // replaces. The spread also makes a shallow copy.
      return database.walletPaymentTargets
        .filter((target) => target.kind === kind)
        .map((target) => ({ currency: CURRENCY, ...target }));
    },

    async recharge({ amountMinor, idempotencyKey }) {
      if (amountMinor <= 0) throw new Error('INVALID_AMOUNT');
      const payment = rechargePayment(`recharge-${idempotencyKey}`, amountMinor);
      const known = financePayments.get(payment.id);
      // The id depends on the key alone. A repeat with another amount finds the first payment and
      // is refused, and one with the same amount leaves that payment as it is.
      if (known && known.amount !== payment.amount) throw new Error('IDEMPOTENCY_CONFLICT');
      // The payment is stored before the wait, so a repeat that starts during the wait already
      // finds it.
      if (!known) financePayments.set(payment.id, payment);
      await wait();
      return {
        ...summary(),
        rechargeId: payment.id,
        rechargeStatus: 'PENDING_REVIEW',
        paymentCollected: false,
        payment: { paymentId: payment.id, status: 'pending', nextAction: { kind: 'poll' } },
      };
    },
    async withdraw({ amountMinor, destination, idempotencyKey }) {
      if (amountMinor <= 0) throw new Error('INVALID_AMOUNT');
      if (destination.trim() === '') throw new Error('DESTINATION_REQUIRED');
      const known = database.walletReservations.withdrawals;
      // The balance is checked for new keys only. Otherwise a repeated withdrawal of 1500 from
      // 2000 would fail, because 500 is left.
      if (!known.has(idempotencyKey)) {
        if (amountMinor > database.walletBalanceMinor) throw new Error('INSUFFICIENT_BALANCE');
        bookWallet(database, { type: 'withdrawal', detail: 'Wallet withdrawal', amountMinor: -amountMinor });
        withdrawals.unshift({
          id: numbered('wallet_wd_', withdrawals.length + 1),
          reference: idempotencyKey,
          amountMinor,
          currency: CURRENCY,
          status: 'processing',
          payoutReference: '',
          version: 0,
        });
        // The key is added after the balance check, so a refused withdrawal can be tried again
        // with the same key, and before the wait, so a simultaneous repeat books nothing.
        known.add(idempotencyKey);
      }
      await wait();
      return summary();
    },
    async listWithdrawals(wanted) {
      await wait();
      return structuredClone(withdrawals.filter(({ reference }) => !wanted || reference === wanted));
    },
    payBusinessOrder: ({ targetId, expectedVersion, idempotencyKey }) =>
      command(database.walletReservations.payments, idempotencyKey, () => pay(targetId, expectedVersion), {
        wait,
        failsAtOnce: true,
        repeatsAtOnce: true,
      }),
  };
}

/**
 * The amount has a sign: payments and withdrawals are negative.
 */
type Booking = Pick<WalletTransaction, 'type' | 'detail' | 'amountMinor' | 'orderNo'> & { createdAt?: string };

/** Changes the balance and adds an entry. Refunds come from other domains and have their own date. */
export function bookWallet(database: MockDatabase, { type, detail, amountMinor, orderNo, createdAt }: Booking): void {
  database.walletBalanceMinor += amountMinor;
  database.walletCounter++;
  database.walletTransactions.unshift({
    id: numbered('wallet_tx_', database.walletCounter),
    detail,
    type,
    amountMinor,
    balanceAfterMinor: database.walletBalanceMinor,
    ...(orderNo !== undefined && { orderNo }),
    createdAt: createdAt ?? fixedTime('2026-07-18T02:00:00.000Z', database.walletCounter, 'minute'),
  });
}

function rechargePayment(id: string, amountMinor: number): FinancePayment {
  // BigInt throws a RangeError for a fraction, so an amount must be a whole number of minor units.
  // 1050 becomes 10.50.
  const amount = minorToDecimal(BigInt(amountMinor));
  return {
    id,
    paymentNo: `PAY-${id}`,
    businessType: 'WALLET_RECHARGE',
    businessReference: `wallet-online:${id}`,
    amount,
    serviceFeeAmount: '0.00',
    totalAmount: amount,
    refundedAmount: '0.00',
    currency: CURRENCY,
    status: 'PENDING',
    version: 0,
  };
}
