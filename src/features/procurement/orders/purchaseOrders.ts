/*
 * Holds the status choices of the order list and picks the orders that match both the chosen
 * status and the typed text.
 */
import type { PurchaseOrder, PurchaseOrderStatus } from '@/core/contracts/purchasing';

export type PurchaseFilter = 'all' | PurchaseOrderStatus;

export const PURCHASE_FILTERS: Record<PurchaseFilter, string> = {
  all: 'All',
  draft: 'Draft',
  awaiting_payment: 'To Pay',
  purchasing: 'Order Processing',
  domestic_shipping: 'Domestic Shipping',
  arrived: 'Arrived',
  out_of_stock: 'Out of Stock',
  cancelled: 'Cancelled',
};

export function filterPurchases(orders: readonly PurchaseOrder[], filter: PurchaseFilter, typed: string): PurchaseOrder[] {
  // Empty text matches every order. The fields are joined by line breaks, so a match can't run
  // from one into the next.
  const words = typed.trim().toLowerCase();
  return orders.filter(
    ({ status, orderNo, title, productUrl }) =>
      (filter === 'all' || status === filter) && [orderNo, title, productUrl].join('\n').toLowerCase().includes(words),
  );
}
