/*
 * Answers two questions about a purchase order from one table of steps: where an action leads from
 * a status, and which actions a status offers. Both functions read the same rows, so an offered
 * action is also an accepted one.
 */
import type { PurchaseOrderAction, PurchaseOrderStatus } from '@/core/contracts/purchasing';

/** All steps of a purchase order. The actions of each status are shown in this order. */
const STEPS: readonly [from: PurchaseOrderStatus, action: PurchaseOrderAction, to: PurchaseOrderStatus][] = [
  ['draft', 'submit', 'awaiting_payment'],
  ['draft', 'cancel', 'cancelled'],
  ['awaiting_payment', 'pay', 'purchasing'],
  ['awaiting_payment', 'cancel', 'cancelled'],
  ['purchasing', 'ship_domestic', 'domestic_shipping'],
  ['purchasing', 'mark_out_of_stock', 'out_of_stock'],
  ['purchasing', 'cancel', 'cancelled'],
  ['domestic_shipping', 'arrive', 'arrived'],
  ['out_of_stock', 'cancel', 'cancelled'],
];

export function transitionPurchaseOrder(status: PurchaseOrderStatus, action: PurchaseOrderAction): PurchaseOrderStatus {
  const step = STEPS.find(([from, by]) => from === status && by === action);
  // Cancelling a "domestic_shipping" order has no row, so it ends here.
  if (!step) throw new Error('PURCHASE_STATE_CONFLICT');
  return step[2];
}

/**
 * A status that starts no row, such as "arrived", gives an empty list.
 */
export const purchaseAllowedActionsFor = (status: PurchaseOrderStatus): PurchaseOrderAction[] =>
  STEPS.filter(([from]) => from === status).map(([, action]) => action);
