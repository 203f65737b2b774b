import type { PaidOrder } from '@/core/contracts/checkout';
import type { PaymentCheckout, PaymentsRepository } from '@/core/contracts/payments';
import type { RetailOrderDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { paymentBusinessPath } from '@/core/rules/checkoutLinks';
import { paymentNeedsStatusCheck } from '@/core/rules/money';
import type { openMobilePayment } from '@/features/payments/hostedCheckout';
import type { Step } from '@/features/payments/paymentGuard';
import { readCheckout } from '@/features/payments/retailPayable';
import { isOrderId } from '@/features/payments/retailPayment';

/** How a link identifies a payment. An empty text is not the same as a missing one: it finds no payment. */
export type PaymentNames = { paymentNo?: string; paymentId?: string; orderId?: string };

export type CheckedPayment = { payment: PaymentCheckout; detail?: RetailOrderDetail; checkedAt: string };

export type PaymentState =
  | 'checking'
  | 'invalid'
  | 'signIn'
  | 'received'
  | 'expired'
  | 'partiallyRefunded'
  | 'refunded'
  | 'processing'
  | 'failed'
  | 'unavailable';

/** The name that is used to find the payment. The number comes first, then the id, then the order. */
export const lookupOf = ({ paymentNo, paymentId, orderId }: PaymentNames): string => paymentNo ?? paymentId ?? orderId ?? '';

/** The backend's id of an order. For paid orders, the phone can have an id of its own. */
export function backendOrderId(orders: readonly PaidOrder[], customerId: string | null, orderId?: string): string | undefined {
  const matches = (order: PaidOrder) => order.id === orderId || order.repositoryOrderId === orderId;
  return orders.find((order) => order.customerId === customerId && matches(order))?.repositoryOrderId ?? orderId;
}

/** After an attempt has expired, the payment is over, although its status can still be "PENDING". */
export function stateOf(payment: PaymentCheckout): PaymentState {
  if (payment.status === 'SUCCEEDED') return 'received';
  if (payment.status === 'EXPIRED' || payment.attemptStatus === 'EXPIRED') return 'expired';
  if (payment.status === 'PARTIALLY_REFUNDED') return 'partiallyRefunded';
  if (payment.status === 'REFUNDED') return 'refunded';
  return paymentNeedsStatusCheck(payment) ? 'processing' : 'failed';
}

export const isSettled = (state: PaymentState) => ['received', 'refunded', 'partiallyRefunded'].includes(state);

type Repositories = { payments: Omit<PaymentsRepository, 'methods'>; retail: Pick<RetailOrderRepository, 'get'> };

/** Reads a payment. Throws if the backend answers with another payment, or if it doesn't belong to the order. */
export async function readPayment(names: PaymentNames, { payments, retail }: Repositories): Promise<CheckedPayment> {
  const { paymentNo, paymentId, orderId = '' } = names;
  let detail: RetailOrderDetail | undefined;

  async function find(): Promise<PaymentCheckout> {
    if (paymentNo !== undefined) {
      const found = await payments.getByNumber(paymentNo);
      return requireSame(payments.getCheckout ? await payments.getCheckout(found.id) : found, found.id);
    }
    if (paymentId !== undefined) return requireSame(await readCheckout(payments, paymentId), paymentId);
    detail = await readOrder();
    const latest = detail.payments.at(-1);
    if (!latest) throw new Error('PAYMENT_NOT_FOUND');
    return requireSame(await readCheckout(payments, latest.financePaymentId), latest.financePaymentId);
  }

  function requireSame(payment: PaymentCheckout, id: string): PaymentCheckout {
    if (payment.id !== id || (paymentNo ?? payment.paymentNo) !== payment.paymentNo) throw new Error('PAYMENT_RETURN_MISMATCH');
    return payment;
  }

  async function readOrder(): Promise<RetailOrderDetail> {
    const read = await retail.get(orderId);
    if (read.order.id !== orderId) throw new Error('PAYMENT_ORDER_MISMATCH');
    return read;
  }

  const payment = await find();
  if (payment.businessType === 'RETAIL_ORDER' && isOrderId(orderId)) {
    detail ??= await readOrder();
    const isItsOwn = detail.payments.some(
      (entry) => entry.financePaymentId === payment.id && entry.currency === payment.currency,
    );
    if (!isItsOwn) throw new Error('PAYMENT_ORDER_MISMATCH');
  }
  return { payment, detail, checkedAt: new Date().toISOString() };
}

type Provider = {
  payments: Pick<PaymentsRepository, 'getCheckout'>;
  openCheckout: typeof openMobilePayment;
  step: Step;
};

/** Opens the provider's page again if the payment is still open. */
export async function continueAtProvider(paymentId: string, orderId: string | undefined, provider: Provider): Promise<void> {
  const { payments, openCheckout, step } = provider;
  const checkout = await step(Promise.resolve(payments.getCheckout?.(paymentId)));
  if (!checkout) return;
  if (checkout.id !== paymentId) throw new Error('PAYMENT_RETURN_MISMATCH');
  if (paymentNeedsStatusCheck(checkout)) await openCheckout(checkout.nextAction, orderId ? { orderId, paymentId } : undefined);
}

/** Where the page's main button leads. After a top-up for an order, it leads back to the payment of that order. */
export function exitOf(
  payment: PaymentCheckout | undefined,
  orderId = '',
  returnTo = '',
): { path: string; label: 'payOrder' | 'wallet' | 'order' } {
  const isRecharge = payment?.businessType === 'WALLET_RECHARGE';
  if (isRecharge && /^\/payment\?orderId=[a-zA-Z0-9_-]+$/.test(returnTo)) return { path: returnTo, label: 'payOrder' };
  const label = isRecharge ? 'wallet' : 'order';
  const isOrders = !payment || payment.businessType === 'RETAIL_ORDER';
  if (isOrders && isOrderId(orderId)) return { path: `/orders/${orderId}`, label };
  return { path: payment ? paymentBusinessPath(payment, true) : '/orders', label };
}

/** The path of this page, to return to it after the sign-in. */
export function signInReturn(names: PaymentNames): string {
  const { paymentNo, paymentId, orderId } = names;
  const name = paymentNo !== undefined ? 'paymentNo' : paymentId !== undefined ? 'paymentId' : 'orderId';
  const order = orderId && (paymentNo || paymentId) ? `&orderId=${encodeURIComponent(orderId)}` : '';
  return `/payment-success?${name}=${encodeURIComponent(lookupOf(names))}${order}`;
}
