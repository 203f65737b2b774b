/*
 * Derives an item count and a polling decision from statuses alone. Which states count comes from
 * the shared state tables, so a new state gets its behaviour there and not here.
 */
import type { RetailConsolidation, RetailFulfillmentDetail, RetailOrder } from '@/core/contracts/retail';
import { CONSOLIDATION_STATES, ITEM_STATES, ORDER_STATES } from '@/core/rules/retailStates';

export const RETAIL_FULFILLMENT_POLL_INTERVAL_MS = 5000;

export const retailOrderItemsAwaitingFulfillment = (
  orders: readonly { status: RetailOrder['status']; items: readonly unknown[] }[],
): number =>
  orders.filter(({ status }) => ORDER_STATES[status].isFulfilled).reduce((count, { items }) => count + items.length, 0);

export function shouldPollRetailFulfillment(
  items: readonly { fulfillment: Pick<RetailFulfillmentDetail['fulfillment'], 'status'> }[],
  consolidations: readonly Pick<RetailConsolidation, 'status'>[],
  paidItemCount: number,
): boolean {
  // paid, but the warehouse has not started yet
  if (items.length === 0 && paidItemCount > 0) return true;
  // One moving entry in either list is enough. With both lists empty and nothing paid, the result
  // is false.
  return (
    items.some(({ fulfillment }) => ITEM_STATES[fulfillment.status].changesByItself) ||
    consolidations.some(({ status }) => CONSOLIDATION_STATES[status].changesByItself)
  );
}
