/*
 * Tests checkout, orders and payments against a real sandbox server. One server runs for the whole
 * file, and signIn resets it, so no test sees the orders of another. The steer function reaches
 * the sandbox's own controls over HTTP, while the repositories use the same address as the app
 * would. Both tests preview the price first, because placing an order can be tied to it.
 */
import { startSandbox } from '../sandbox/server';
import { createHttpClient } from '@/backend/client/http';
import { createPaymentsRepository } from '@/backend/repositories/payments';
import { createRetailOrderRepository } from '@/backend/repositories/retail';

let sandbox: Awaited<ReturnType<typeof startSandbox>>;

beforeAll(async () => {
  sandbox = await startSandbox();
});
afterAll(() => sandbox.close());

async function steer(request: string, body?: object) {
  // "POST seed" is split into the method POST and the path seed.
  const [method, path] = request.split(' ');
  const answer = await fetch(`${sandbox.url}/__sandbox/${path}`, { method, body: body && JSON.stringify(body) });
  // An empty answer is read as null, because JSON.parse throws on an empty string.
  return JSON.parse((await answer.text()) || 'null');
}

async function signIn() {
  // The reset comes before the session, so that the token belongs to the fresh state.
  await steer('POST reset');
  const { accessToken } = await steer('POST sessions', { customerId: '1' });
  const client = createHttpClient({ baseUrl: sandbox.url, getToken: () => accessToken });
  return { retail: createRetailOrderRepository(client, sandbox.url), payments: createPaymentsRepository(client) };
}

const sneakers = { productId: '5001', sku: 'SKU-001-1', quantity: 2, note: 'In one box, please' };
const checkout = { currency: 'USD', couponCode: 'VELMORA10', lines: [sneakers] };
/**
 * Holds no expected price; tests that care about it add expectedPayableMinor.
 */
const placing = { ...checkout, shippingAddressJson: '{"city":"Lyon"}', idempotencyKey: 'order' };

test('an order is previewed, placed and paid from the wallet', async () => {
  const { retail, payments } = await signIn();
  const { payableMinor } = await retail.previewCheckout(checkout);
  const order = await retail.createOrder({ ...placing, expectedPayableMinor: payableMinor });
  expect(order).toMatchObject({
    status: 'unpaid',
    payableTotalMinor: payableMinor,
    items: [{ requestedSku: sneakers.sku }],
  });
  // Same key and same content, so the existing order comes back.
  expect((await retail.createOrder({ ...placing, expectedPayableMinor: payableMinor })).id).toBe(order.id);

  const start = await retail.pay({ orderId: order.id, idempotencyKey: 'pay', paymentMethod: 'WALLET' });
  expect(start.status).toBe('succeeded');
  // The payment is checked from both sides: it points to the order, and the order lists it.
  expect(await payments.get(start.paymentId)).toMatchObject({ status: 'SUCCEEDED', businessReference: order.id });
  expect(await retail.get(order.id)).toMatchObject({
    order: { status: 'paid', paidTotalMinor: payableMinor },
    allowedActions: ['start_fulfill', 'refund'],
    payments: [{ financePaymentId: start.paymentId, status: 'succeeded' }],
  });
  expect(await retail.listInstructions(order.id)).toMatchObject([{ note: sneakers.note }]);
});

test('refuses an order with an old price, and a payment from an empty wallet', async () => {
  const { retail } = await signIn();
  const { payableMinor: expectedPayableMinor } = await retail.previewCheckout(checkout);
  // The price changes between preview and order, so the previewed amount is out of date.
  await steer('POST seed', { scenario: 'changed-option', catalogSkuId: '6001', priceMinor: 10_000 });
  await expect(retail.createOrder({ ...placing, expectedPayableMinor, idempotencyKey: 'old' })).rejects.toThrow(
    'CHECKOUT_AMOUNT_CHANGED',
  );

  // Without an expected amount there is nothing to compare, and the order is accepted at the new
  // price. Its key differs from the refused one.
  const { id: orderId } = await retail.createOrder(placing);
  // A balance of 100 is far below what two pairs cost.
  await steer('POST seed', { scenario: 'wallet-balance', customerId: '1', currency: 'USD', balanceMinor: 100 });
  // Both attempts use the same key, so the refused wallet payment must not block the card that
  // follows.
  const pay = (paymentMethod: string) => retail.pay({ orderId, idempotencyKey: 'pay', paymentMethod });
  await expect(pay('WALLET')).rejects.toThrow('PAYMENT_CHECKOUT_UNAVAILABLE');

  const start = await pay('CARD');
  const page = start.nextAction?.kind === 'redirect' ? start.nextAction.url : '';
  // Posting to the payment page does what the customer would do there, without a browser. The
  // order is paid only after this.
  await fetch(`${page.replace('https:', 'http:')}/pay`, { method: 'POST' });
  expect((await retail.get(orderId)).order.status).toBe('paid');
});
