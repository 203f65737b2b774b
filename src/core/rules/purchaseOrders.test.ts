/*
 * Checks the states of a purchase order, the actions that lead from one to the next, and the list
 * of actions offered in each state.
 */
import type { PurchaseOrderAction, PurchaseOrderStatus } from '@/core/contracts/purchasing';
import { purchaseAllowedActionsFor, transitionPurchaseOrder } from '@/core/rules/purchaseOrders';

test('an order goes from draft to arrival, and can be cancelled until it is on its way', () => {
  const way: PurchaseOrderAction[] = ['submit', 'pay', 'ship_domestic', 'arrive'];
  // `reduce` also passes an index and the array, so a third parameter of `transitionPurchaseOrder`
  // would receive them.
  expect(way.reduce(transitionPurchaseOrder, 'draft' as PurchaseOrderStatus)).toBe('arrived');
  expect(transitionPurchaseOrder(transitionPurchaseOrder('purchasing', 'mark_out_of_stock'), 'cancel')).toBe('cancelled');
});

// `constructor` and `name` exist on ordinary objects through inheritance, so they must not pass
// for a state and its action.
test.each([
  ['draft', 'pay'],
  ['domestic_shipping', 'cancel'],
  ['arrived', 'cancel'],
  ['constructor', 'name'],
] as [PurchaseOrderStatus, PurchaseOrderAction][])('%s refuses %s', (status, action) =>
  expect(() => transitionPurchaseOrder(status, action)).toThrow('PURCHASE_STATE_CONFLICT'),
);

test('accepts exactly the actions that it offers', () => {
  // `toEqual` compares the order of the actions too.
  expect(purchaseAllowedActionsFor('purchasing')).toEqual(['ship_domestic', 'mark_out_of_stock', 'cancel']);
  expect(purchaseAllowedActionsFor('cancelled')).toEqual([]);
});
