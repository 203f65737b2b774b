/*
 * Checks the name under which a paid order is stored: its own, a derived one when an id or number
 * is taken, or the earlier one when the same customer pays again.
 */
import type { PaidOrder } from '@/core/contracts/checkout';
import { localOrderIdentity, stableOrderSuffix } from '@/core/rules/localOrders';

/**
 * The key defaults to the id, so these orders never match the key `abc` by accident and only test
 * name collisions.
 */
const paid = (id: string, orderNo: string, idempotencyKey = id) =>
  ({ id, orderNo, idempotencyKey, customerId: 'ann' }) as PaidOrder;
const placed = { customerId: 'ann', idempotencyKey: 'abc', repositoryOrderId: '7', repositoryOrderNo: 'RO-7' };

// `07aigaz` is the hash of `abc` in base 36, padded to seven characters. In the last row only the
// derived id is taken, yet both parts move on to the hash of `abc:1`.
test.each<[string, PaidOrder[], object]>([
  ['keeps its own name', [paid('6', 'RO-6')], { id: '7', orderNo: 'RO-7' }],
  ['takes another when its id is taken', [paid('7', 'RO-6')], { id: '7-07aigaz', orderNo: 'RO-7-07AIGAZ' }],
  ['takes another when its number is taken', [paid('6', 'RO-7')], { id: '7-07aigaz', orderNo: 'RO-7-07AIGAZ' }],
  [
    'takes the next when that one is taken too',
    [paid('7', 'RO-7'), paid('7-07aigaz', 'RO-8')],
    { id: `7-${stableOrderSuffix('abc:1')}`, orderNo: `RO-7-${stableOrderSuffix('abc:1').toUpperCase()}` },
  ],
])('a paid order %s', (_, orders, name) => {
  expect(localOrderIdentity(orders, placed)).toEqual(name);
});

test('an order that is paid again keeps its id and number', () => {
  const earlier = paid('6', 'RO-6', 'abc');
  expect(localOrderIdentity([paid('7', 'RO-7'), earlier], placed)).toEqual({ id: '6', orderNo: 'RO-6', replaced: earlier });
  // The same key from another customer is a different order, so nothing is replaced.
  expect(localOrderIdentity([earlier], { ...placed, customerId: 'bob' })).toEqual({ id: '7', orderNo: 'RO-7' });
});
