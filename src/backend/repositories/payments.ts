/*
 * Reads payments and payment methods from the backend and turns them into checked records.
 * Payments pass through mapPayment, which throws on a malformed field, and then through
 * requireSame, so that a record of another payment is never returned. Amounts stay decimal text
 * from the answer to the result, and the total is added in whole units to keep it exact. The path,
 * the mapping and the check for an open status are exported, because starting a payment follows
 * the same rules.
 */
import { requireDurableId, segment } from '@/backend/client/durableId';
import type { HttpClient } from '@/backend/client/http';
import { isRecord } from '@/backend/client/json';
import { idText, oneOf, optionalText, readable, record, records, text, type Wire } from '@/backend/client/wire';
import type {
  FinancePayment,
  FinancePaymentStatus,
  PaymentAttemptStatus,
  PaymentMethodOption,
  PaymentNextAction,
  PaymentsRepository,
} from '@/core/contracts/payments';
import { secureUrl } from '@/core/rules/secureUrl';
import { isCurrency, isText } from '@/core/rules/values';

/**
 * A status outside this list makes the whole payment unreadable, so a new backend status must be
 * added here before such payments can be shown.
 */
const STATUSES: readonly FinancePaymentStatus[] = [
  'CREATED',
  'PENDING',
  'SUCCEEDED',
  'FAILED',
  'EXPIRED',
  'PARTIALLY_REFUNDED',
  'REFUNDED',
];

const ATTEMPT_STATUSES: readonly PaymentAttemptStatus[] = [
  'CREATED',
  'INITIATING',
  'PENDING',
  'UNKNOWN',
  'FAILED',
  'EXPIRED',
  'SUCCEEDED',
];

/** Payments of all kinds, from the finance service. */
export function createPaymentsRepository(client: HttpClient): PaymentsRepository {
  return {
    async get(paymentId) {
      const payment = mapPayment(await client.requestDetail(paymentPath(paymentId)));
      return requireSame(payment, 'id', paymentId, 'PAYMENT_ID_MISMATCH');
    },

    async getCheckout(paymentId) {
      const answer = await client.requestDetail(`${paymentPath(paymentId)}/checkout`);
      if (!isRecord(answer)) throw new Error('INVALID_PAYMENT_PAYLOAD');
      // The payment is nested under `order` here, and it has to pass the same checks as one that
      // was read directly.
      const payment = requireSame(mapPayment(answer.order), 'id', paymentId, 'PAYMENT_ID_MISMATCH');
      // An attempt status may be absent, but one that is present and unknown is an error.
      const attempt = optionalText(answer.attemptStatus);
      return {
        ...payment,
        attemptStatus: attempt ? oneOf(attempt, ATTEMPT_STATUSES, 'INVALID_PAYMENT_STATUS') : undefined,
        nextAction: isOpen(payment.status) ? paymentAction(answer.nextAction) : undefined,
      };
    },

    async getByNumber(paymentNo) {
      const path = `/client/payments/by-number/${segment(paymentNo, 'paymentNo')}`;
      const payment = mapPayment(await client.requestDetail(path));
      return requireSame(payment, 'paymentNo', paymentNo, 'PAYMENT_NUMBER_MISMATCH');
    },

    async methods({ amount = '0', currency, businessType } = {}) {
      // An empty currency or business type becomes undefined, so it isn't sent as an empty filter.
      const query = { amount, currency: currency || undefined, businessType: businessType || undefined };
      const answer = await client.requestDetail('/client/payments/methods', { query });
      // The answer can be the list itself or a record that holds it under `methods`.
      const methods = records(Array.isArray(answer) ? answer : record(answer).methods);
      // methodOption gives '' to a method without a usable code. It couldn't be chosen for a
      // payment, so it is dropped here.
      return readable(methods, (method) => methodOption(record(method))).filter(({ code }) => code);
    },
  };
}

export const paymentPath = (paymentId: unknown, label = 'paymentId') => `/client/payments/${segment(paymentId, label)}`;

/**
 * Everything else counts as closed, PARTIALLY_REFUNDED included: no attempt is sent for it and no
 * next action is returned.
 */
export const isOpen = (status: FinancePaymentStatus) => status === 'CREATED' || status === 'PENDING';

export function mapPayment(value: unknown): FinancePayment {
  const r = record(value);
  // The amount must be text. A number such as 10.5 is refused, because the sum below works on the
  // digits.
  if (!isDecimal(r.amount) || !isCurrency(r.currency)) throw new Error('INVALID_PAYMENT_PAYLOAD');
  const status = oneOf(r.status, STATUSES, 'INVALID_PAYMENT_STATUS');
  // The version goes back to the backend as expectedVersion, so it has to be an exact whole
  // number; the text '3' isn't converted.
  if (!Number.isSafeInteger(r.version) || Number(r.version) < 0) throw new Error('INVALID_PAYMENT_VERSION');
  // Only null and undefined stand for zero. An empty text stays as it is and fails the check
  // below.
  const serviceFeeAmount = r.serviceFeeAmount ?? '0.00';
  const refundedAmount = r.refundedAmount ?? '0.00';
  if (!isDecimal(serviceFeeAmount) || !isDecimal(refundedAmount)) throw new Error('INVALID_PAYMENT_AMOUNT');
  return {
    id: requireDurableId(r.id, 'finance.id'),
    paymentNo: requireDurableId(r.paymentNo, 'finance.paymentNo'),
    businessType: text(r.businessType),
    businessReference: idText(r.businessReference),
    amount: r.amount,
    serviceFeeAmount,
    totalAmount: sumPaymentAmounts(r.amount, serviceFeeAmount),
    refundedAmount,
    currency: r.currency,
    status,
    version: Number(r.version),
    paymentMethod: typeof r.paymentMethod === 'string' ? r.paymentMethod : undefined,
  };
}

/** What the customer has to do next. Only a plain https address is accepted. */
export function paymentAction(value: unknown): PaymentNextAction | undefined {
  const { kind, url } = record(value);
  if (kind === 'POLL') return { kind: 'poll' };
  // An unknown kind means that there is nothing to do, but a redirect to an address that secureUrl
  // refuses is an error, so that it can't pass for a payment without a next step.
  if (kind !== 'REDIRECT' || typeof url !== 'string') return undefined;
  const page = secureUrl(url);
  if (!page) throw new Error('PAYMENT_CHECKOUT_UNSAFE_URL');
  return { kind: 'redirect', url: page.href };
}

function methodOption(r: Wire): PaymentMethodOption {
  // An absent field stays undefined, while one that is present must be valid: `in` finds the key
  // even if its value is null.
  if ('currency' in r && !isCurrency(r.currency)) throw new Error('INVALID_PAYMENT_CURRENCY');
  return {
    currency: optionalText(r.currency),
    serviceFee: 'serviceFee' in r ? methodAmount(r.serviceFee) : undefined,
    totalAmount: 'totalAmount' in r ? methodAmount(r.totalAmount) : undefined,
    code: [r.code, r.paymentMethod].find(isText) ?? '',
    name: [r.name, r.displayName, r.code].find(isText) ?? '',
  };
}

function methodAmount(value: unknown): string {
  // Numbers are accepted here, unlike in mapPayment. The pattern then refuses what String makes of
  // very large or inexact ones, such as 1e+21 or 0.30000000000000004.
  const amount = typeof value === 'number' ? String(value) : text(value);
  if (!/^[0-9]+(\.[0-9]{1,4})?$/.test(amount)) throw new Error('INVALID_PAYMENT_AMOUNT');
  return amount;
}

/** The exact sum, with as many decimals as the longer amount, and at least two. */
function sumPaymentAmounts(a: string, b: string): string {
  // For '12.3456' and '0.5' the scale is 4, so the units are 123456 and 5000. Their sum, 128456,
  // is cut four digits from the end: '12.8456'.
  const parts = [a, b].map((amount) => amount.split('.') as [string, string?]);
  const scale = Math.max(2, ...parts.map(([, decimals = '']) => decimals.length));
  const units = parts.map(([whole, decimals = '']) => BigInt(whole + decimals.padEnd(scale, '0')));
  // The padding keeps at least one digit before the point: 5 units at scale 2 become '005', then
  // '0.05'.
  const digits = String(units.reduce((sum, amount) => sum + amount, 0n)).padStart(scale + 1, '0');
  return `${digits.slice(0, -scale)}.${digits.slice(-scale)}`;
}

/**
 * The comparison is exact, so an id that differs only in case is refused too.
 */
export function requireSame<K extends 'id' | 'paymentNo'>(payment: FinancePayment, key: K, asked: string, code: string) {
  if (payment[key] !== asked) throw new Error(code);
  return payment;
}

/**
 * Digits with an optional fraction: no sign, exponent, spaces or bare point. BigInt can therefore
 * read the parts in sumPaymentAmounts.
 */
const isDecimal = (value: unknown): value is string => isText(value) && /^[0-9]+(\.[0-9]+)?$/.test(value);
