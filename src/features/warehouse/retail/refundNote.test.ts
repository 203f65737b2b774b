/*
 * Checks which amount and item count `refundNote` names. The order's refund total is shared, so
 * the cases vary the items beside it.
 */
import type { RetailItemReturn, RetailOrder } from '@/core/contracts/retail';
import { refundNote } from '@/features/warehouse/retail/refundNote';
import { retailItem } from '@/features/warehouse/retail/samples';

const refunded = (id: string, goodsRefundAmountMinor?: number) => {
  const itemReturn = goodsRefundAmountMinor ? ({ goodsRefundAmountMinor } as RetailItemReturn) : null;
  const item = retailItem(id, 'wallet_refunded', { itemReturn });
  // Puts both items in one order, as the sample would give item 2 its own.
  return { ...item, fulfillment: { ...item.fulfillment, orderId: 'order-1' } };
};
const order = { id: 'order-1', refundedTotalMinor: 11435, currency: 'USD' } as RetailOrder;

// With one return, 11435 − 1000 = 10435 cents are left for the one sold-out item.
test.each([
  ['a sold-out item', [refunded('1')], 'Wallet refund: $114.35'],
  ['a sold-out item next to a returned one', [refunded('1'), refunded('2', 1000)], 'Wallet refund: $104.35'],
  ['two sold-out items', [refunded('1'), refunded('2')], 'Wallet refund for 2 items of this order: $114.35'],
  ['an item that is on its way', [retailItem('1', 'procured')], undefined],
])('names what came back for %s', (_, items, shown) => expect(refundNote(items[0]!, items, [order], 'en')).toBe(shown));
