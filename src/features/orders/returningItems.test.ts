/*
 * Checks which items a refund covers and what they are worth, using one order whose coupon doesn't
 * divide evenly. The expected amounts imply 899 for the cups, 1799 for the lamp and 2701 for the
 * bag, which add up to 6000 - 601 = 5399.
 */
import type { RetailItemExecution, RetailOrder } from '@/core/contracts/retail';
import { isAllBack, refundOf, returningMinor } from '@/features/orders/returningItems';

/** A coupon paid 10 % of it, and one cent more. */
const order = {
  merchandiseTotalMinor: 6000,
  discountTotalMinor: 601,
  refundedTotalMinor: 0,
  items: [
    { id: 'cup', quantity: 2, totalPriceMinor: 1000 },
    { id: 'lamp', quantity: 1, totalPriceMinor: 2000 },
    { id: 'bag', quantity: 1, totalPriceMinor: 3000 },
  ],
} as RetailOrder;

const at = (orderItemId: string, status: string) => ({ orderItemId, status }) as RetailItemExecution;

// The bag has no execution in these cases, and an item without one counts as left to refund. So
// the second case returns just the bag, and the third returns 899 + 2701 = 3600 for the cups and
// the bag.
test.each([
  [
    'everything, less the coupon',
    [at('cup', 'AWAITING_USER_DECISION'), at('lamp', 'PROCURED')],
    { lines: 3, pieces: 4, amountMinor: 5399 },
  ],
  [
    'not what is on its way back',
    [at('cup', 'RETURNING'), at('lamp', 'WALLET_REFUNDED')],
    { lines: 1, pieces: 1, amountMinor: 2701 },
  ],
  [
    'also what was paid and never bought, but not what is at home',
    [at('cup', 'OUT_OF_STOCK'), at('lamp', 'COMPLETED')],
    { lines: 2, pieces: 3, amountMinor: 3600 },
  ],
])('a refund of an order returns %s', (_, executions, expected) => expect(refundOf(order, executions)).toEqual(expected));

// With something refunded already, the cups that were out of stock are left out, which leaves one
// lamp and one bag.
test('a refund doesn’t promise what the backend may have refunded by itself', () =>
  expect(refundOf({ ...order, refundedTotalMinor: 899 }, [at('cup', 'OUT_OF_STOCK')])?.pieces).toBe(2));

test('what comes back is neither what was refunded already nor what the customer keeps', () => {
  const executions = [at('cup', 'RETURNED'), at('lamp', 'WALLET_REFUNDED'), at('bag', 'PROCURED')];
  expect(returningMinor(order, executions)).toBe(899);
});

test('what a refund returns is unknown when the backend didn’t name the items', () =>
  expect(refundOf({ ...order, items: [] }, [])).toBeUndefined());

// The states belong to the cup, the lamp and the bag, in this order. One item that isn't going
// back is enough for false.
test.each([
  ['is offered for what was never bought', ['OUT_OF_STOCK', 'CANCELLED', 'CANCELLED'], false],
  ['is offered for the last item', ['RETURNED', 'WALLET_REFUNDED', 'PROCURED'], false],
  ['has no sense when everything is going back', ['RETURNING', 'RETURNED', 'WALLET_REFUNDED'], true],
])('a refund %s', (_, states, expected) => {
  const executions = order.items.map(({ id }, index) => at(id, states[index]!));
  expect(isAllBack(order, executions)).toBe(expected);
});
