/*
 * Checks `purchaseTerms` over pairs of status and allowed actions. An allowed 'cancel' alone isn't
 * enough: the status must also be an unpaid one.
 */
import type { PurchaseOrder } from '@/core/contracts/purchasing';
import { purchaseTerms } from '@/features/procurement/orders/purchaseTerms';

test.each<[status: PurchaseOrder['status'], allowed: PurchaseOrder['allowedActions'], pay: boolean, cancel: boolean]>([
  ['awaiting_payment', ['pay', 'cancel'], true, true],
  ['awaiting_payment', [], false, false],
  ['draft', ['submit', 'cancel'], false, true],
  // the backend cancels these too, but then the customer doesn't get what they have paid for
  ['purchasing', ['ship_domestic', 'mark_out_of_stock', 'cancel'], false, false],
  ['out_of_stock', ['cancel'], false, false],
])('a customer can do with an order in state %s and with %j: pay %s, cancel %s', (status, allowedActions, pay, cancel) => {
  const order = { status, allowedActions, total: { amountMinor: 4738, currency: 'CNY' } };
  expect(purchaseTerms(order)).toEqual({ pay, cancel, due: order.total });
  // A remaining amount replaces only the number: 738 is due instead of 4738, and the currency
  // still comes from the total.
  expect(purchaseTerms({ ...order, remainingMinor: 738 }).due).toEqual({ amountMinor: 738, currency: 'CNY' });
});
