/*
 * Maps raw wallet rows to the app's types: balances, ledger entries, coupons, withdrawals and
 * payments. Each mapper reads its row through record and normalizes states and types to upper case
 * before comparing them. Amounts become whole minor units. Balances are checked strictly and
 * throw, while unknown coupon and withdrawal states get a default. Coupons also depend on the
 * current time, since a past expiry overrides an available state.
 */
import {
  idText,
  ledgerToMinor,
  majorToMinor,
  optionalText,
  pick,
  record,
  text,
  toIsoString,
  toWhole,
} from '@/backend/client/wire';
import type {
  PaymentTarget,
  WalletCoupon,
  WalletCouponStatus,
  WalletSummary,
  WalletTransaction,
  WalletTransactionType,
  WalletWithdrawal,
} from '@/core/contracts/wallet';
import { readDate } from '@/core/rules/dates';
import { backendNow } from '@/core/state/backendTime';

const USUAL_CURRENCY = 'CNY';

const upper = (value: unknown) => text(value).toUpperCase();

/** A currency for comparisons. Empty if unknown. */
export const currencyCode = (value: unknown) => upper(value).trim();

export const walletSummary = (value: unknown): WalletSummary => {
  const r = record(value);
  return {
    availableMinor: balance(r.availableBalance),
    frozenMinor: balance(r.heldBalance),
    currency: currencyCode(r.currency) || USUAL_CURRENCY,
  };
};

function balance(value: unknown): number {
  // Accepts digits with up to four decimals, such as '0' or '10.9999'. '-1', '.5' and '1.23456'
  // are refused, so a broken balance can't be shown as an amount.
  if (!/^\d+(\.\d{1,4})?$/.test(text(value))) throw new TypeError('Expected a non-negative ledger DECIMAL string');
  return ledgerToMinor(value);
}

export const walletTransaction = (value: unknown): WalletTransaction => {
  const r = record(value);
  const type = transactionType(upper(r.businessType), upper(r.direction));
  const reference = optionalText(r.businessReference);
  const amountMinor = ledgerToMinor(r.amount);
  // A debit is subtracted from 0 instead of being negated, because negating an amount of 0 would
  // give -0. The reference counts as an order number only for payments and refunds; for other
  // types it appears just in detail.
  return {
    id: idText(r.transactionId),
    currency: currencyCode(r.currency) || undefined,
    detail: reference ?? text(r.businessType),
    type,
    amountMinor: upper(r.direction) === 'DEBIT' ? 0 - amountMinor : amountMinor,
    balanceAfterMinor: ledgerToMinor(r.balanceAfter),
    orderNo: type === 'payment' || type === 'refund' ? reference : undefined,
    createdAt: toIsoString(r.postedAt),
  };
};

/**
 * The order of the checks matters: 'ORDER_REFUND' also contains ORDER, but is a refund because
 * that word is tested first. Only names without a known word are judged by direction.
 */
function transactionType(business: string, direction: string): WalletTransactionType {
  if (business.includes('RECHARGE')) return 'recharge';
  if (business.includes('WITHDRAW')) return 'withdrawal';
  if (business.includes('REFUND')) return 'refund';
  if (/DEDUCTION|PAYMENT|ORDER/.test(business)) return 'payment';
  return direction === 'CREDIT' ? 'refund' : 'payment';
}

const COUPON_STATUSES: Readonly<Record<string, WalletCouponStatus>> = {
  REDEEMED: 'used',
  // in an order that isn't paid yet
  LOCKED: 'used',
  EXPIRED: 'expired',
  VOID: 'expired',
};

export const walletCoupon = (value: unknown): WalletCoupon => {
  const r = record(value);
  const isFixed = upper(r.discountType) === 'FIXED';
  const expiresAt = toIsoString(r.expiresAt);
  // States that aren't in the table, such as ISSUED or a new one, count as available, so their
  // coupons stay visible.
  const status = pick(upper(r.status), COUPON_STATUSES, 'available');
  // A percentage that is 0 or not a number becomes undefined. For percentage coupons discountMinor
  // is the upper limit, and 0 means there is none. An unreadable expiry gives NaN, which is never
  // less than the current time, so such a coupon stays available.
  return {
    id: idText(r.id),
    title: text(r.couponCode),
    currency: currencyCode(r.currency) || undefined,
    percent: upper(r.discountType) === 'PERCENT' ? Number(r.discountValue) || undefined : undefined,
    // a coupon without limits must not hide the others
    discountMinor: majorToMinor(isFixed ? r.discountValue : (r.maxDiscountAmount ?? '0')),
    minimumMinor: majorToMinor(r.minSpend ?? '0'),
    // the backend can notice it later
    status: status === 'available' && readDate(expiresAt) < backendNow() ? 'expired' : status,
    expiresAt,
  };
};

/**
 * A state that isn't listed counts as 'processing', so an unknown one is shown neither as paid out
 * nor as failed.
 */
const WITHDRAWAL_STATUSES: Readonly<Record<string, WalletWithdrawal['status']>> = {
  PAID: 'completed',
  REJECTED: 'failed',
  CANCELLED: 'failed',
  FAILED: 'failed',
};

export const walletWithdrawal = (value: unknown): WalletWithdrawal => {
  const r = record(value);
  return {
    id: idText(r.id),
    reference: text(r.businessReference),
    amountMinor: ledgerToMinor(r.amount),
    currency: text(r.currency ?? USUAL_CURRENCY),
    status: pick(upper(r.status), WITHDRAWAL_STATUSES, 'processing'),
    payoutReference: text(r.payoutReference),
    version: toWhole(r.version),
  };
};

/** Undefined unless the payment is open or completed: the wallet can't pay any other. */
export function paymentTarget(value: unknown): PaymentTarget | undefined {
  const r = record(value);
  const sent = upper(r.status);
  // The ending covers both REFUNDED and PARTIALLY_REFUNDED: money that was given back had been
  // paid before.
  const isPaid = sent === 'SUCCEEDED' || sent.endsWith('REFUNDED');
  if (!isPaid && sent !== 'CREATED' && sent !== 'PENDING') return undefined;
  // A business type that starts with SHIPPING is transport, and anything else, even a missing
  // type, is shopping.
  return {
    id: idText(r.id),
    kind: upper(r.businessType).startsWith('SHIPPING') ? 'transport' : 'shopping',
    orderNo: text(r.businessReference),
    description: text(r.paymentNo),
    amountMinor: ledgerToMinor(r.amount),
    status: isPaid ? 'paid' : 'awaiting_payment',
    version: toWhole(r.version),
    currency: optionalText(r.currency),
  };
}
