/*
 * Answers how many items are in fulfillment and whether to keep polling, from status lists kept in
 * the module itself. A status that is missing from its list counts as settled, without an error,
 * so each new status needs a decision here.
 */
import type { RetailConsolidation, RetailFulfillmentDetail, RetailOrder } from '@/core/contracts/retail';

export const RETAIL_FULFILLMENT_POLL_INTERVAL_MS = 5000;

/**
 * Items of orders in another status add nothing: 3 paid, 2 cancelled and 1 shipped give 4.
 */
const IN_FULFILMENT: readonly RetailOrder['status'][] = ['paid', 'fulfilling', 'shipped'];

/** These states change without an action of the customer. */
const MOVING_ITEMS: readonly RetailFulfillmentDetail['fulfillment']['status'][] = [
  'payment_pending',
  'procurement_pending',
  'procured',
  'to_warehouse',
  'warehouse_received',
  'inspecting',
  'returning',
  'international_shipping',
  'delivered',
];
const MOVING_CONSOLIDATIONS: readonly RetailConsolidation['status'][] = ['packing', 'in_transit', 'delivered'];

export const retailOrderItemsAwaitingFulfillment = (
  orders: readonly { status: RetailOrder['status']; items: readonly unknown[] }[],
): number => orders.filter(({ status }) => IN_FULFILMENT.includes(status)).reduce((count, { items }) => count + items.length, 0);

export function shouldPollRetailFulfillment(
  items: readonly { fulfillment: Pick<RetailFulfillmentDetail['fulfillment'], 'status'> }[],
  consolidations: readonly Pick<RetailConsolidation, 'status'>[],
  paidItemCount: number,
): boolean {
  // paid, but the warehouse has not started yet
  if (items.length === 0 && paidItemCount > 0) return true;
  // An item in `storage_active` doesn't poll by itself, but together with a shipment in
  // `in_transit` it does.
  return (
    items.some(({ fulfillment }) => MOVING_ITEMS.includes(fulfillment.status)) ||
    consolidations.some(({ status }) => MOVING_CONSOLIDATIONS.includes(status))
  );
}
