// The finance service: payments of all kinds, and the payment methods.
import type { FinancePaymentStatus, PaymentAttemptStatus } from '@/core/contracts/payments';

import { closeCheckout, openCheckout } from '../checkout';
import { both } from '../languages';
import { pageUrl } from '../webPages';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, requireCustomer, requireText } from '../rules';
import { keep, nextId, onForget, scenario } from '../state';
import { book } from '../wallet';
import { decimal, page, refuse, withBadRecord } from '../wire';

interface PaymentRequest {
  customerId: string;
  /** What the customer pays for, such as "RETAIL_ORDER", and its id. */
  businessType: string;
  businessReference: string;
  /** The number that the customer knows, for the wallet. */
  number: string;
  amountMinor: number;
  currency: string;
  onPaid: () => void;
}

interface Attempt {
  id: string;
  status: PaymentAttemptStatus;
  failureCode: string | null;
  /** The path of the provider's page. Null when the customer can't pay there any more. */
  page: string | null;
}

export interface Payment extends PaymentRequest {
  id: string;
  paymentNo: string;
  status: FinancePaymentStatus;
  version: number;
  feeMinor: number;
  refundedMinor: number;
  paymentMethod: string | null;
  /** By idempotency key, oldest first. */
  attempts: Map<string, Attempt>;
}

const finance = keep(() => ({
  payments: [] as Payment[],
  cardShare: 0.01,
  /** How many milliseconds later `onPaid` is called. */
  bookingTakes: 0,
}));

onForget((forgotten) => {
  finance.payments = finance.payments.filter(({ customerId }) => customerId !== forgotten);
});

/** Creates a payment. The customer starts it by its id, and `onPaid` is called when it is paid. */
export function openPayment(request: PaymentRequest): Payment {
  const id = nextId();
  const start = {
    status: 'CREATED' as const,
    version: 0,
    feeMinor: 0,
    refundedMinor: 0,
    paymentMethod: null,
    attempts: new Map(),
  };
  const payment = { ...request, id, paymentNo: `PAY${id}`, ...start };
  finance.payments.unshift(payment);
  return payment;
}

/** After this, the payment can't be paid. */
export function closePayment(payment: Payment): void {
  for (const attempt of payment.attempts.values()) end(payment, attempt, 'EXPIRED');
  if (isOpen(payment)) change(payment, { status: 'EXPIRED' });
}

/** Records how much of the payment was refunded. If the money goes to the wallet, the caller books it. */
export function noteRefund(payment: Payment, refundedMinor: number): void {
  if (refundedMinor === payment.refundedMinor) return;
  change(payment, { refundedMinor, status: refundedMinor < payment.amountMinor ? 'PARTIALLY_REFUNDED' : 'REFUNDED' });
}

/** For a message about a refund: a card's fee isn't a part of it. */
export const exceptCardFee = (customerId: string, id: string) =>
  finance.payments.some(
    (payment) => payment.customerId === customerId && isFor(payment, id) && isPaid(payment) && payment.feeMinor > 0,
  )
    ? ([', except the fee of your card', '，银行卡手续费除外'] as const)
    : '';

/** The id of an order or a shipment. */
const isFor = ({ businessReference }: Payment, id: string) => businessReference.split(':').includes(id);

const isPaid = ({ status }: Payment) => status === 'SUCCEEDED' || status.endsWith('REFUNDED');

export const isOpen = ({ status }: Payment) => status === 'CREATED' || status === 'PENDING';

/** `share` is the part of the amount that the provider takes as a fee. */
const methods = () => [
  { code: 'WALLET', name: 'Velmora Wallet', share: 0 },
  { code: 'CARD', name: 'Visa / Mastercard', share: finance.cardShare },
  { code: 'EASYPAY', name: 'EasyPay', share: 0 },
];

export const paymentRoutes = routes({
  'GET /client/payments': (request) => {
    const { id } = requireCustomer(request);
    const payments = finance.payments.filter(({ customerId }) => customerId === id).map(toWire);
    return page(withBadRecord(payments, { id: `${payments[0]?.id}0`, amount: null }), request.query);
  },

  'GET /client/payments/methods': (request) => {
    requireCustomer(request);
    const amount = request.query.get('amount') ?? '0';
    if (!/^\d+(\.\d{1,2})?$/.test(amount)) refuse(400, 400, 'amount must be a decimal text');
    const currency = request.query.get('currency') ?? 'USD';
    return methods().map(({ code, name, share }) => {
      const price = quote(Math.round(Number(amount) * 100), currency, share);
      if (code !== 'EASYPAY') return { code, name, ...price };
      // this provider has its own names, and numbers in place of texts
      const [serviceFee, totalAmount] = [Number(price.serviceFee), Number(price.totalAmount)];
      return { paymentMethod: code, displayName: name, currency, serviceFee, totalAmount };
    });
  },

  'GET /client/payments/by-number/:number': (request) =>
    toWire(requirePayment(request, ({ paymentNo }) => paymentNo === request.params.number)),

  'GET /client/payments/:id': (request) => toWire(requirePayment(request, ({ id }) => id === request.params.id)),

  'GET /client/payments/:id/checkout': (request) => {
    const payment = requirePayment(request, ({ id }) => id === request.params.id);
    const attempt = [...payment.attempts.values()].at(-1);
    return { order: toWire(payment), attemptStatus: attempt?.status, nextAction: nextAction(request, attempt) };
  },

  /** A repeated key returns the current state of that attempt. */
  'POST /client/payments/:id/attempts': (request) => {
    const payment = requirePayment(request, ({ id }) => id === request.params.id);
    const key = requireText(request.body, 'idempotencyKey');
    const attempt = payment.attempts.get(key) ?? begin(payment, request.body);
    payment.attempts.set(key, attempt);
    return { order: toWire(payment), attempt, nextAction: nextAction(request, attempt) };
  },
});

/** Customers who leave the choice to us pay no fee. */
const ownChoice = () => methods().find(({ code, share }) => code !== 'WALLET' && share === 0)?.code;

function begin(
  payment: Payment,
  { expectedVersion, paymentMethod = ownChoice(), confirmedQuote }: SandboxRequest['body'],
): Attempt {
  const { customerId, businessType, number, amountMinor, currency, paymentNo } = payment;
  checkVersion(payment, expectedVersion);
  if (!isOpen(payment)) refuse(409, 409, 'The payment is closed');
  const method = methods().find(({ code }) => code === paymentMethod) ?? refuse(400, 400, 'No such payment method');
  const price = quote(amountMinor, currency, method.share);
  const isConfirmed = confirmedQuote === undefined || isSame({ amount: decimal(amountMinor), ...price }, confirmedQuote);
  if (!isConfirmed) refuse(409, 409, 'The fee has changed');

  // only one page at a time: after a new attempt, the customer can't pay on the old page
  for (const earlier of payment.attempts.values()) end(payment, earlier, 'EXPIRED');
  change(payment, { paymentMethod: method.code, feeMinor: Math.round(amountMinor * method.share) });
  const attempt: Attempt = { id: nextId(), status: 'PENDING', failureCode: null, page: null };
  if (method.code === 'WALLET') {
    const isPaid = book(customerId, { amountMinor: -amountMinor, currency, businessType, businessReference: number });
    if (isPaid) end(payment, attempt, 'SUCCEEDED');
    else end(payment, attempt, 'FAILED', 'INSUFFICIENT_BALANCE');
    return attempt;
  }
  change(payment, { status: 'PENDING' });
  attempt.page = openCheckout({
    title: both(`Payment ${paymentNo}`, `付款 ${paymentNo}`),
    amount: `${currency} ${price.totalAmount}`,
    onPaid: () => end(payment, attempt, 'SUCCEEDED'),
    onDeclined: () => end(payment, attempt, 'FAILED', 'DECLINED'),
  });
  return attempt;
}

/** After a failed or expired attempt, the customer can start another one. */
function end(payment: Payment, attempt: Attempt, status: 'SUCCEEDED' | 'FAILED' | 'EXPIRED', failureCode: string | null = null) {
  if (!isOpen(payment) || attempt.status !== 'PENDING') return;
  if (attempt.page) closeCheckout(attempt.page);
  Object.assign(attempt, { status, failureCode, page: null });
  change(payment, { status: status === 'SUCCEEDED' ? 'SUCCEEDED' : 'CREATED' });
  if (status !== 'SUCCEEDED') return;
  if (finance.bookingTakes === 0) payment.onPaid();
  else setTimeout(() => finance.payments.includes(payment) && payment.onPaid(), finance.bookingTakes).unref();
}

/** Changes the fee for cards: `{"cardShare": 0.02}` */
scenario('payment-fees', ({ cardShare }) => void (finance.cardShare = Number(cardShare)));

/** Orders are marked as paid later than their payment: `{"milliseconds": 3000}` */
scenario('late-booking', ({ milliseconds }) => void (finance.bookingTakes = Number(milliseconds)));

/** Ends the open payment of an order or a shipment: `{"customerId": "1", "id": "1011", "status": "EXPIRED"}` */
scenario('payment', ({ customerId, id, status }) => {
  const isMeant = (payment: Payment) => payment.customerId === customerId && (payment.id === id || isFor(payment, String(id)));
  const payment = finance.payments.find(isMeant) ?? refuse(404, 404, 'No such payment');
  const attempt = [...payment.attempts.values()].at(-1) ?? refuse(409, 409, 'Nobody has begun to pay');
  end(payment, attempt, status === 'SUCCEEDED' || status === 'FAILED' ? status : 'EXPIRED');
});

/** Pays without the app, for scenarios. */
export const payFromWallet = (payment: Payment) =>
  void begin(payment, { expectedVersion: payment.version, paymentMethod: 'WALLET' });

const change = (payment: Payment, changes: Partial<Payment>) => Object.assign(payment, changes, { version: payment.version + 1 });

function quote(amountMinor: number, currency: string, share: number) {
  const feeMinor = Math.round(amountMinor * share);
  return { currency, serviceFee: decimal(feeMinor), totalAmount: decimal(amountMinor + feeMinor) };
}

/** "12.5" is the same amount as "12.50". */
const isSame = (price: object, confirmed: unknown) =>
  Object.entries(price).every(([name, value]) => {
    const other = Object(confirmed)[name];
    return other === value || Number(other) === Number(value);
  });

function nextAction(request: Pick<SandboxRequest, 'headers'>, attempt?: Attempt) {
  if (attempt?.status !== 'PENDING') return null;
  return attempt.page ? { kind: 'REDIRECT', url: pageUrl(request, attempt.page) } : { kind: 'POLL' };
}

function requirePayment(request: SandboxRequest<never>, test: (payment: Payment) => boolean): Payment {
  const { id } = requireCustomer(request);
  return finance.payments.find((payment) => payment.customerId === id && test(payment)) ?? refuse(404, 404, 'No such payment');
}

const toWire = ({ id, paymentNo, businessType, businessReference, currency, status, version, ...payment }: Payment) => ({
  id,
  paymentNo,
  businessType,
  businessReference,
  amount: decimal(payment.amountMinor),
  serviceFeeAmount: decimal(payment.feeMinor),
  refundedAmount: decimal(payment.refundedMinor),
  currency,
  status,
  version,
  // the finance service writes it in another way than the list of methods
  paymentMethod: payment.paymentMethod?.toLowerCase() ?? null,
});
