import type { PaymentCheckout, PaymentMethodOption, PaymentsRepository } from '@/core/contracts/payments';
import type { RetailOrder, RetailOrderDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { minorToDecimal, paymentNeedsStatusCheck, paymentQuoteForMethod, type PaymentQuote } from '@/core/rules/money';

export type PaymentReader = Pick<PaymentsRepository, 'get' | 'getCheckout'>;

type Repositories = { retail: Pick<RetailOrderRepository, 'get'>; payments: PaymentReader & Pick<PaymentsRepository, 'methods'> };

/** An order to be paid, with the methods whose price adds up. */
export type Payable = { detail: RetailOrderDetail; methods: PaymentMethodOption[] };

/** Where there is nothing to pay here: a payment is under way, or the order wants none. */
export type PaymentExit = { to: 'status'; paymentId?: string } | { to: 'order' };

export async function findPayable(orderId: string, { retail, payments }: Repositories): Promise<Payable | PaymentExit> {
  const { detail, latest } = await readPaidOrder(orderId, { retail, payments });
  const { order, allowedActions } = detail;
  if (latest && (paymentNeedsStatusCheck(latest) || isUnbooked(latest, detail))) return { to: 'status', paymentId: latest.id };
  if (order.status !== 'unpaid' || !allowedActions.includes('pay')) return { to: 'order' };
  const filter = { businessType: 'RETAIL_ORDER', currency: order.currency, amount: remainingAmount(order) };
  const methods = await payments.methods(filter);
  return { detail, methods: methods.filter((method) => quoteOf(method, order)) };
}

export async function readPaidOrder(orderId: string, { retail, payments }: Pick<Repositories, 'retail'> & { payments: PaymentReader }) {
  const detail = await retail.get(orderId);
  if (detail.order.id !== orderId) throw new Error('ORDER_MISMATCH');
  return { detail, latest: await readRetailPayment(detail, payments) };
}

/** What the finance service says of the order's latest payment. */
export async function readRetailPayment(detail: RetailOrderDetail, payments: PaymentReader): Promise<PaymentCheckout | undefined> {
  const entry = detail.payments.at(-1);
  if (!entry) return undefined;
  const payment = await readCheckout(payments, entry.financePaymentId);
  const isTheOrders =
    payment.id === entry.financePaymentId && payment.businessType === 'RETAIL_ORDER' && payment.currency === entry.currency;
  if (!isTheOrders) throw new Error('PAYMENT_ORDER_MISMATCH');
  return payment;
}

/** With what the customer can do next, where the backend tells it. */
export const readCheckout = (payments: PaymentReader, paymentId: string): Promise<PaymentCheckout> =>
  payments.getCheckout ? payments.getCheckout(paymentId) : payments.get(paymentId);

/** The money is there, and the order doesn't know it yet: until then it still asks for it. */
function isUnbooked({ id, status }: PaymentCheckout, { order, payments }: RetailOrderDetail): boolean {
  const received = payments.filter((entry) => entry.financePaymentId === id || entry.status === 'succeeded');
  const receivedMinor = received.reduce((sum, { allocatedAmountMinor }) => sum + allocatedAmountMinor, 0);
  return status === 'SUCCEEDED' && receivedMinor > order.paidTotalMinor;
}

export const remainingAmount = ({ payableTotalMinor, paidTotalMinor }: RetailOrder): string =>
  minorToDecimal(BigInt(payableTotalMinor - paidTotalMinor));

/** What the rest of the order costs by this method; nothing where its price doesn't add up. */
export function quoteOf(method: PaymentMethodOption | undefined, order: RetailOrder): PaymentQuote | undefined {
  try {
    return method && paymentQuoteForMethod(method, remainingAmount(order), order.currency);
  } catch {
    return undefined;
  }
}
