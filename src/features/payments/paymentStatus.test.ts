/*
 * Checks how a payment is looked up, compared with its order, and turned into a page state, a
 * button and a return path. The fixtures below agree with each other, and each case overrides just
 * the fields that should change the outcome. Lookups go through `read`, which gives `readPayment`
 * in-memory repositories, while the other functions are called directly because they need no
 * backend.
 */
import type { PaidOrder } from '@/core/contracts/checkout';
import type { PaymentCheckout } from '@/core/contracts/payments';
import type { RetailOrderDetail } from '@/core/contracts/retail';
import { backendOrderId, exitOf, lookupOf, readPayment, signInReturn, stateOf } from '@/features/payments/paymentStatus';
import { isOrderId } from '@/features/payments/retailPayment';

const payment = {
  id: 'p1',
  paymentNo: 'N1',
  businessType: 'RETAIL_ORDER',
  currency: 'USD',
  status: 'PENDING',
} as PaymentCheckout;
/**
 * The entry repeats the payment's id and currency because `readPayment` compares both. If
 * `payment` changes there, this has to change with it.
 */
const detail = { order: { id: 'o1' }, payments: [{ financePaymentId: 'p1', currency: 'USD' }] } as RetailOrderDetail;

const read = (names: object, found: Partial<PaymentCheckout> = {}, order: Partial<RetailOrderDetail> = {}) => {
  const answer = async () => ({ ...payment, ...found });
  // `getByNumber` ignores the overrides, the two reads by id don't. With `{ paymentNo: 'N2' }`,
  // the search for N1 finds p1, the second read of p1 answers N2, and that difference is what must
  // be refused.
  const payments = { get: answer, getCheckout: answer, getByNumber: async () => payment };
  return readPayment(names, { payments, retail: { get: async () => ({ ...detail, ...order }) } });
};

// The first two rows name no order, so they must fail on the payment alone. The last row names
// only an order, whose empty list leaves no latest payment to read.
test.each<[string, object, Partial<PaymentCheckout>, Partial<RetailOrderDetail>, string]>([
  ['another payment', { paymentId: 'p1' }, { id: 'p2' }, {}, 'PAYMENT_RETURN_MISMATCH'],
  ['another payment number', { paymentNo: 'N1' }, { paymentNo: 'N2' }, {}, 'PAYMENT_RETURN_MISMATCH'],
  [
    'a payment in another currency than its order',
    { paymentId: 'p1', orderId: 'o1' },
    { currency: 'EUR' },
    {},
    'PAYMENT_ORDER_MISMATCH',
  ],
  ['a payment that its order doesn’t have', { paymentId: 'p1', orderId: 'o1' }, {}, { payments: [] }, 'PAYMENT_ORDER_MISMATCH'],
  ['an order without a payment', { orderId: 'o1' }, {}, { payments: [] }, 'PAYMENT_NOT_FOUND'],
])('%s is an error', (_, names, found, order, code) => expect(read(names, found, order)).rejects.toThrow(code));

test('a payment is found by its number, its id or its order', async () => {
  for (const names of [{ paymentNo: 'N1' }, { paymentId: 'p1' }, { orderId: 'o1' }]) {
    expect((await read(names)).payment.id).toBe('p1');
  }
  // a payment for freight has no order, so the order is not checked
  expect(await read({ paymentId: 'p1', orderId: 'o9' }, { businessType: 'SHIPPING_ORDER' })).toMatchObject({ detail: undefined });
});

test('a pending payment has ended when its attempt has expired or failed', () => {
  expect(stateOf({ ...payment, attemptStatus: 'EXPIRED' })).toBe('expired');
  // `stateOf` itself looks at the attempt only for "EXPIRED". This result depends on
  // `paymentNeedsStatusCheck` returning false for a failed attempt, even though the status is
  // still "PENDING".
  expect(stateOf({ ...payment, attemptStatus: 'FAILED' })).toBe('failed');
  expect(stateOf(payment)).toBe('processing');
});

test('an empty payment number finds nothing, even if there is also an id', () => {
  // `??` skips only missing names, so the empty number is kept and p1 isn't used. With `||`, the
  // lookup would move on to the id.
  expect(isOrderId(lookupOf({ paymentNo: '', paymentId: 'p1' }))).toBe(false);
  expect(lookupOf({ paymentId: 'p1', orderId: 'o1' })).toBe('p1');
});

const recharge = { ...payment, businessType: 'WALLET_RECHARGE' };

// A return path counts only if the whole text matches the pattern. The extra `&x=//a.b` in the
// second row breaks the match, so the button falls back to the wallet. A top-up also ignores the
// order id "o1".
test.each([
  ['a top-up for an order', recharge, 'o1', '/payment?orderId=7', '/payment?orderId=7', 'payOrder'],
  ['a top-up with an unsafe return path', recharge, 'o1', '/payment?orderId=7&x=//a.b', '/wallet/records', 'wallet'],
  ['an order', payment, 'o1', '/payment?orderId=7', '/orders/o1', 'order'],
  ['an order without an id', payment, '', '', '/orders', 'order'],
  [
    'freight',
    { ...payment, businessType: 'SHIPPING_ORDER', businessReference: 'shipping:12:payment:2' },
    'o1',
    '',
    '/parcels/12',
    'order',
  ],
  ['a payment that is not loaded', undefined, 'o1', '', '/orders/o1', 'order'],
])('the button after %s leads to the right page', (_, paid, orderId, returnTo, path, label) =>
  expect(exitOf(paid, orderId, returnTo)).toEqual({ path, label }),
);

// Only the name that wins the lookup is written, so the id is dropped when there is a number. The
// order is added behind a number or an id, and never twice when it is the name itself.
test.each([
  [{ paymentId: 'p 1', orderId: 'o1' }, '/payment-success?paymentId=p%201&orderId=o1'],
  [{ orderId: 'o1' }, '/payment-success?orderId=o1'],
  [{ paymentNo: 'N1', paymentId: 'p1' }, '/payment-success?paymentNo=N1'],
])('after the sign-in, the customer returns to the status of %o', (names, path) => expect(signInReturn(names)).toBe(path));

test('the phone’s id of an order is replaced by the backend’s, but only for the customer who ordered', () => {
  const orders = [{ id: '7-abc', repositoryOrderId: '7', customerId: 'ann' }] as PaidOrder[];
  // Bob's search finds no order of his own, so he gets back the id he passed in.
  expect([backendOrderId(orders, 'ann', '7-abc'), backendOrderId(orders, 'bob', '7-abc')]).toEqual(['7', '7-abc']);
});
