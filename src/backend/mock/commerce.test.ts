/*
 * Checks sign-in, the wishlist and orders through the assembled mock repositories, without
 * latency. The wishlist and order tests each open their own shop, so the numbers they expect start
 * at 1.
 */
import { createMockRepositories } from '@/backend/mock/repositories';

const open = () => createMockRepositories({ seed: 'test', latencyMs: 0 });
const clock = (quantity: number, sku = 'SKU-012-1') => ({ productId: 'product_012', sku, quantity });

describe('sign-in', () => {
  const { auth } = open();

  test('ignores upper case and spaces in the address', async () => {
    // This password has exactly the eight characters that are required; the first one refused
    // below has seven.
    const answer = await auth.signIn({ email: ' DEMO@Velmora.example ', password: '8 chars.' });
    expect(answer).toEqual({ sessionId: 'session_001', displayName: 'Demo Shopper' });
  });

  test.each([
    ['demo@velmora.example', '7 chars'],
    ['demo@velmora.example', '        '],
    ['ann@example.com', 'long enough'],
  ])('refuses %j with %j', async (email, password) => {
    await expect(auth.signIn({ email, password })).rejects.toThrow('INVALID_CREDENTIALS');
  });

  // ' A ' is one character after trimming, but a display name needs two. 'ann' is refused because
  // it has no @.
  test.each([
    ['demo@velmora.example', 'Ann', 'EMAIL_ALREADY_REGISTERED'],
    ['ann@example.com', ' A ', 'INVALID_REGISTRATION'],
    ['ann', 'Ann', 'INVALID_REGISTRATION'],
  ])('registration of %j as %j is refused', async (email, displayName, code) => {
    await expect(auth.register({ email, password: 'long enough', displayName })).rejects.toThrow(code);
  });
});

test('the wishlist keeps its order', async () => {
  const { commerce } = open();
  const toggled = [];
  // The third call removes the first product again and the fourth adds it at the end, behind
  // `product_002`.
  for (const id of ['product_001', 'product_002', 'product_001', 'product_001']) toggled.push(await commerce.toggleWishlist(id));
  expect(toggled.slice(2)).toEqual([['product_002'], ['product_002', 'product_001']]);
  await expect(commerce.toggleWishlist('product_025')).rejects.toThrow('PRODUCT_NOT_FOUND');
});

test('creates one order for a key', async () => {
  const { commerce } = open();
  const request = { lines: [clock(2)], couponCode: 'VELMORA10', idempotencyKey: 'key' };
  // Both calls start before either has ended, so the repeat must find an order that is still
  // pending.
  const answers = await Promise.all([commerce.createOrder(request), commerce.createOrder(request)]);
  expect(answers.map(({ orderId }) => orderId)).toEqual(['order_001', 'order_001']);
  expect(await commerce.listOrders()).toEqual([
    {
      id: 'order_001',
      orderNo: 'VL-000001',
      status: 'awaiting_payment',
      totalMinor: 9000,
      currency: 'USD',
      lines: [{ ...clock(2), title: 'Minimal Wall Clock', unitPriceMinor: 4500 }],
    },
  ]);
});

// Each refusal is followed by a valid order with the same key. It must become `order_001`, which
// shows that the failed attempt neither took a number nor stayed stored under the key. The stock
// case asks for 15 and 10 pieces of two variants, 25 in all.
test.each([
  ['EMPTY_ORDER', []],
  ['PRODUCT_NOT_FOUND', [{ ...clock(1), productId: 'x' }]],
  ['INVALID_SKU', [clock(1, 'SKU-001-1')]],
  ['INVALID_QUANTITY', [clock(0)]],
  ['INSUFFICIENT_STOCK', [clock(15), clock(10, 'SKU-012-2')]],
])('refuses with %s and doesn’t use a number', async (code, lines) => {
  const { commerce } = open();
  await expect(commerce.createOrder({ lines, idempotencyKey: 'key' })).rejects.toThrow(code);
  expect(await commerce.createOrder({ lines: [clock(1)], idempotencyKey: 'key' })).toMatchObject({
    orderId: 'order_001',
  });
});

test('refuses an order during a reset of the shop', async () => {
  const { commerce, reset } = open();
  // Not awaited here, so that the reset falls between the call and its answer.
  const order = commerce.createOrder({ lines: [clock(1)], idempotencyKey: 'key' });
  reset();
  await expect(order).rejects.toThrow('REQUEST_RESET');
  expect(await commerce.listOrders()).toEqual([]);
});
