import { createKeyRing } from '@/core/state/keyRing';

test('a command keeps its key until it is dropped', () => {
  let count = 0;
  const keys = createKeyRing('checkout_', () => String(++count));
  const order = { productId: '1', quantity: 2 };
  expect([keys.keyFor(order), keys.keyFor({ ...order }), keys.keyFor({ ...order, quantity: 3 })]).toEqual([
    'checkout_1',
    'checkout_1',
    'checkout_2',
  ]);
  keys.drop({ ...order });
  expect(keys.keyFor(order)).toBe('checkout_3');
});
