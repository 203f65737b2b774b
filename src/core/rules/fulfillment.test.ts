/*
 * Checks how many items count as being in fulfillment and when polling has to go on. The expected
 * values depend on the state tables that the rules read, so changing a flag there can fail a case
 * here.
 */
import type { RetailConsolidationStatus, RetailItemStatus, RetailOrderStatus } from '@/core/contracts/retail';
import { retailOrderItemsAwaitingFulfillment, shouldPollRetailFulfillment } from '@/core/rules/fulfillment';

test('counts the items of paid orders', () => {
  const order = (status: RetailOrderStatus, count: number) => ({ status, items: Array(count).fill({}) });
  // 3 paid items plus 1 shipped item make 4. The 2 cancelled ones add nothing.
  expect(retailOrderItemsAwaitingFulfillment([order('paid', 3), order('cancelled', 2), order('shipped', 1)])).toBe(4);
});

// The paid count matters only while there are no items: the first row polls because of it, the
// third doesn't.
test.each([
  [[], [], 2, true],
  [[], [], 0, false],
  [['storage_active', 'awaiting_user_decision'], ['awaiting_freight_payment', 'completed'], 2, false],
  [['storage_active', 'inspecting'], [], 2, true],
  [['storage_active'], ['in_transit'], 0, true],
] as [RetailItemStatus[], RetailConsolidationStatus[], number, boolean][])(
  'items %j, shipments %j and %i paid items are still moving: %s',
  (items, consolidations, paid, moving) =>
    expect(
      shouldPollRetailFulfillment(
        items.map((status) => ({ fulfillment: { status } })),
        consolidations.map((status) => ({ status })),
        paid,
      ),
    ).toBe(moving),
);
