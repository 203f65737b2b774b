/*
 * Tables of raw answers check how statuses, actions, specifications and wrapped orders are read,
 * mostly with unknown, repeated or empty input.
 */
import {
  decodeSpecification,
  mapPurchaseOrderStatus,
  pickOrder,
  purchaseAllowedActions,
} from '@/backend/repositories/purchaseOrderWire';

// The lookup is case-sensitive, so "paid" is unknown. Each plain object inherits a "constructor",
// which a careless lookup would return instead of the fallback.
test.each([
  ['REVIEW', 'draft'],
  ['INTERNATIONAL_TRANSIT', 'arrived'],
  ['paid', 'draft'],
  ['constructor', 'draft'],
])('the status %s is %s', (word, status) => expect(mapPurchaseOrderStatus(word)).toBe(status));

test.each([
  [{ allowedActions: ['CANCEL', 'SUBMIT', 'CANCEL', 'FLY', 1] }, ['cancel', 'submit']],
  [{ allowedActions: [] }, []],
  [{}, ['pay', 'cancel']],
])('an unpaid order with %j allows %j', (answer, actions) =>
  expect(purchaseAllowedActions(answer, 'awaiting_payment')).toEqual(actions),
);

// Read as a number, the twenty digits would be rounded, so the original text has to come back.
test.each([
  ['{"text":"Red, L","size":"L"}', 'Red, L'],
  ['{"colour":"Red","stock":4,"size":"L"}', 'Red / L'],
  ['{"stock":4}', ''],
  ['Red; L ', 'Red; L '],
  ['"Red"', 'Red'],
  ['12345678901234567890', '12345678901234567890'],
  [null, ''],
])('the specification %j reads "%s"', (json, shown) => expect(decodeSpecification(json)).toBe(shown));

test('reads an order with and without a wrapper', () => {
  const order = { id: 'o1' };
  expect([pickOrder({ order }), pickOrder(order), pickOrder(null)]).toEqual([order, order, {}]);
});
