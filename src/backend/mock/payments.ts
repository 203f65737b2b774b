/*
 * Finds payments by id or number in two places: the stored recharges and the retail orders. An
 * order's payment is not stored but built from the order at each lookup, so it follows the order's
 * current total and version. Both getters share `find`, which reads after the wait.
 */
import type { MockDatabase } from '@/backend/mock/database';
import type { Wait } from '@/backend/mock/frame';
import type { FinancePayment, PaymentsRepository } from '@/core/contracts/payments';
import type { RetailOrder } from '@/core/contracts/retail';
import { minorToDecimal } from '@/core/rules/money';

/** `financePayments` has the recharges of the wallet, by payment id. */
export function createPaymentsRepository(
  database: MockDatabase,
  wait: Wait,
  financePayments: Map<string, FinancePayment>,
): PaymentsRepository {
  async function find(matches: (payment: FinancePayment) => boolean): Promise<FinancePayment> {
    await wait();
    // An order with nothing paid has no payment, so looking it up ends in PAYMENT_NOT_FOUND.
    const paidOrders = database.retailOrders.filter((order) => order.paidTotalMinor > 0);
    const payment = [...financePayments.values(), ...paidOrders.map(orderPayment)].find(matches);
    if (!payment) throw new Error('PAYMENT_NOT_FOUND');
    return structuredClone(payment);
  }

  return {
    get: (paymentId) => find(({ id }) => id === paymentId),
    getByNumber: (number) => find(({ paymentNo }) => paymentNo === number),
    methods: async () => [],
  };
}

function orderPayment(order: RetailOrder): FinancePayment {
  // Nothing is added as a service fee, so the same decimal text serves as amount and total.
  const amount = minorToDecimal(BigInt(order.paidTotalMinor));
  return {
    id: `retail_payment_${order.id}`,
    paymentNo: `PAY-${order.orderNo}`,
    businessType: 'RETAIL_ORDER',
    businessReference: order.id,
    amount,
    serviceFeeAmount: '0.00',
    totalAmount: amount,
    refundedAmount: '0.00',
    currency: order.currency,
    status: 'SUCCEEDED',
    version: order.version,
  };
}
