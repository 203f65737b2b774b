import type { PaymentCheckout, PaymentMethodOption, PaymentsRepository } from '@/core/contracts/payments';
import type { RetailOrder, RetailOrderDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { decimalOf, paymentNeedsStatusCheck, paymentQuoteForMethod, type PaymentQuote } from '@/core/rules/money';
import { isToPay, isUnbooked } from '@/core/rules/orderPayments';
import { nothingDue } from '@/features/payments/nothingDue';

type PaymentReader = Pick<PaymentsRepository, 'get' | 'getCheckout'>;

type Repositories = { retail: Pick<RetailOrderRepository, 'get'>; payments: PaymentReader & Pick<PaymentsRepository, 'methods'> };

/** An order that can be paid, with the methods that have a correct price. */
export type Payable = { detail: RetailOrderDetail; methods: PaymentMethodOption[] };

/** Another page to open, because this order can't be paid now. It has a running payment, or needs none. */
export type PaymentExit = { to: 'status'; paymentId?: string } | { to: 'order' };

/** `onPrice` is called as soon as the price is known, before the methods. */
export async function findPayable(
  orderId: string,
  { retail, payments }: Repositories,
  onPrice?: (order: RetailOrder) => void,
): Promise<Payable | PaymentExit> {
  const detail = await readOrder(orderId, retail);
  const { order, allowedActions } = detail;
  const isPayable = isToPay(order) && allowedActions.includes('pay');
  let offered: Promise<PaymentMethodOption[]> = Promise.resolve([]);
  if (isPayable && !isFree(order)) {
    onPrice?.(order);
    offered = payments.methods({ businessType: 'RETAIL_ORDER', currency: order.currency, amount: remainingAmount(order) });
    // counts only if the customer stays on this page
    offered.catch(() => {});
  }
  const latest = await readRetailPayment(detail, payments);
  const isReceived = latest?.status === 'SUCCEEDED' && isUnbooked(detail, (id) => id === latest.id);
  if (latest && (paymentNeedsStatusCheck(latest) || isReceived)) return { to: 'status', paymentId: latest.id };
  if (!isPayable) return { to: 'order' };
  return { detail, methods: (await offered).filter((method) => quoteOf(method, order)) };
}

export async function readPaidOrder(
  orderId: string,
  { retail, payments }: Pick<Repositories, 'retail'> & { payments: PaymentReader },
) {
  const detail = await readOrder(orderId, retail);
  return { detail, latest: await readRetailPayment(detail, payments) };
}

async function readOrder(orderId: string, retail: Repositories['retail']): Promise<RetailOrderDetail> {
  const detail = await retail.get(orderId);
  if (detail.order.id !== orderId) throw new Error('ORDER_MISMATCH');
  return detail;
}

/** The order's latest payment, as the finance service knows it. */
export async function readRetailPayment(
  detail: RetailOrderDetail,
  payments: PaymentReader,
): Promise<PaymentCheckout | undefined> {
  const entry = detail.payments.at(-1);
  if (!entry) return undefined;
  const payment = await readCheckout(payments, entry.financePaymentId);
  const belongsToOrder =
    payment.id === entry.financePaymentId && payment.businessType === 'RETAIL_ORDER' && payment.currency === entry.currency;
  if (!belongsToOrder) throw new Error('PAYMENT_ORDER_MISMATCH');
  return payment;
}

/** Reads a payment, if possible together with what the customer can do next. */
export const readCheckout = (payments: PaymentReader, paymentId: string): Promise<PaymentCheckout> =>
  payments.getCheckout ? payments.getCheckout(paymentId) : payments.get(paymentId);

export const remainingAmount = ({ payableTotalMinor, paidTotalMinor }: RetailOrder): string =>
  decimalOf(payableTotalMinor - paidTotalMinor);

/** A coupon covers everything, so the customer only confirms the order. */
export const isFree = (order: RetailOrder): boolean => remainingAmount(order) === '0.00';

/** What the customer pays for the rest of the order with this method. Undefined if the method's price doesn't add up. */
export function quoteOf(method: PaymentMethodOption | undefined, order: RetailOrder): PaymentQuote | undefined {
  if (isFree(order)) return nothingDue(order.currency);
  try {
    return method && paymentQuoteForMethod(method, remainingAmount(order), order.currency);
  } catch {
    return undefined;
  }
}
