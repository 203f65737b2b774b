import type { PaidOrder } from '@/core/contracts/checkout';
import type { PaymentCheckout } from '@/core/contracts/payments';
import type { RetailOrderDetail } from '@/core/contracts/retail';
import { backendOrderId, exitOf, lookupOf, readPayment, signInReturn, stateOf } from '@/features/payments/paymentStatus';
import { isOrderId } from '@/features/payments/retailPayment';

const payment = { id: 'p1', paymentNo: 'N1', businessType: 'RETAIL_ORDER', currency: 'USD', status: 'PENDING' } as PaymentCheckout;
const detail = { order: { id: 'o1' }, payments: [{ financePaymentId: 'p1', currency: 'USD' }] } as RetailOrderDetail;

const read = (names: object, found: Partial<PaymentCheckout> = {}, order: Partial<RetailOrderDetail> = {}) => {
  const answer = async () => ({ ...payment, ...found });
  const payments = { get: answer, getCheckout: answer, getByNumber: async () => payment };
  return readPayment(names, { payments, retail: { get: async () => ({ ...detail, ...order }) } });
};

test.each<[string, object, Partial<PaymentCheckout>, Partial<RetailOrderDetail>, string]>([
  ['another payment', { paymentId: 'p1' }, { id: 'p2' }, {}, 'PAYMENT_RETURN_MISMATCH'],
  ['another number', { paymentNo: 'N1' }, { paymentNo: 'N2' }, {}, 'PAYMENT_RETURN_MISMATCH'],
  ['another currency than its order', { paymentId: 'p1', orderId: 'o1' }, { currency: 'EUR' }, {}, 'PAYMENT_ORDER_MISMATCH'],
  ['an order that knows nothing of it', { paymentId: 'p1', orderId: 'o1' }, {}, { payments: [] }, 'PAYMENT_ORDER_MISMATCH'],
  ['an order without one', { orderId: 'o1' }, {}, { payments: [] }, 'PAYMENT_NOT_FOUND'],
])('%s is not shown as the payment that was asked for', (_, names, found, order, code) =>
  expect(read(names, found, order)).rejects.toThrow(code),
);

test('a payment is found by its number, its id or its order', async () => {
  for (const names of [{ paymentNo: 'N1' }, { paymentId: 'p1' }, { orderId: 'o1' }]) {
    expect((await read(names)).payment.id).toBe('p1');
  }
  // freight has no order to compare with
  expect(await read({ paymentId: 'p1', orderId: 'o9' }, { businessType: 'SHIPPING_ORDER' })).toMatchObject({ detail: undefined });
});

test('an attempt that expired has ended a payment that is still called pending', () => {
  expect(stateOf({ ...payment, attemptStatus: 'EXPIRED' })).toBe('expired');
  expect(stateOf({ ...payment, attemptStatus: 'FAILED' })).toBe('failed');
  expect(stateOf(payment)).toBe('processing');
});

test('a name that is given but empty names nothing', () => {
  expect(isOrderId(lookupOf({ paymentNo: '', paymentId: 'p1' }))).toBe(false);
  expect(lookupOf({ paymentId: 'p1', orderId: 'o1' })).toBe('p1');
});

const recharge = { ...payment, businessType: 'WALLET_RECHARGE' };

test.each([
  ['a top-up for an order', recharge, 'o1', '/payment?orderId=7', '/payment?orderId=7', 'payOrder'],
  ['a top-up that would lead elsewhere', recharge, 'o1', '/payment?orderId=7&x=//a.b', '/wallet/records', 'wallet'],
  ['an order', payment, 'o1', '/payment?orderId=7', '/orders/o1', 'order'],
  ['an order with no name', payment, '', '', '/orders', 'order'],
  ['freight', { ...payment, businessType: 'SHIPPING_ORDER', businessReference: 'shipping:12:payment:2' }, 'o1', '', '/parcels/12', 'order'],
  ['nothing yet', undefined, 'o1', '', '/orders/o1', 'order'],
])('%s leads back', (_, paid, orderId, returnTo, path, label) => expect(exitOf(paid, orderId, returnTo)).toEqual({ path, label }));

test.each([
  [{ paymentId: 'p 1', orderId: 'o1' }, '/payment-success?paymentId=p%201&orderId=o1'],
  [{ orderId: 'o1' }, '/payment-success?orderId=o1'],
  [{ paymentNo: 'N1', paymentId: 'p1' }, '/payment-success?paymentNo=N1'],
])('%o comes back after signing in', (names, path) => expect(signInReturn(names)).toBe(path));

test('an order that the phone knows by a name of its own is looked up by the backend’s, for its customer only', () => {
  const orders = [{ id: '7-abc', repositoryOrderId: '7', customerId: 'ann' }] as PaidOrder[];
  expect([backendOrderId(orders, 'ann', '7-abc'), backendOrderId(orders, 'bob', '7-abc')]).toEqual(['7', '7-abc']);
});
