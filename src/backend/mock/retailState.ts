/*
 * Holds the rules for the states of orders and items: which actions a status allows, and how an
 * order follows from its items. Times are counted from a fixed start instead of the clock, so the
 * same steps give the same times in each run.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { updateRecord } from '@/backend/mock/frame';
import { fixedTime } from '@/backend/mock/numbering';
import type { RetailItemAction, RetailItemStatus, RetailOrderAction, RetailOrderStatus } from '@/core/contracts/retail';
import { paidRetailItemValueMinor } from '@/core/rules/refunds';

const RETAIL_MOCK_EPOCH = '2026-07-20T00:00:00.000Z';

export const retailTimestamp = (seconds: number) => fixedTime(RETAIL_MOCK_EPOCH, seconds, 'second');
export const addDays = (time: string, days: number) => fixedTime(time, days, 'day');

/**
 * The Record type demands an entry for each status, so a new status has to be added here. The
 * table for items is partial, and a missing status allows nothing.
 */
const ORDER_ACTIONS: Record<RetailOrderStatus, RetailOrderAction[]> = {
  created: [],
  unpaid: ['pay', 'cancel'],
  paid: ['start_fulfill', 'refund'],
  fulfilling: ['ship', 'refund'],
  shipped: ['complete', 'refund'],
  completed: [],
  cancelled: [],
  refunding: ['close'],
  closed: [],
};

const ITEM_ACTIONS: Partial<Record<RetailItemStatus, RetailItemAction[]>> = {
  awaiting_user_decision: ['choose_consolidation', 'start_storage', 'request_return'],
  ready_for_consolidation: ['start_international_shipping', 'start_storage', 'request_return'],
  storage_active: ['renew_storage', 'end_storage', 'request_return'],
  delivered: ['confirm_receipt'],
};

/**
 * Returns a copy, so a caller that changes its list can't alter the table.
 */
export const retailAllowedActions = (status: RetailOrderStatus) => [...ORDER_ACTIONS[status]];
export const retailItemAllowedActions = (status: RetailItemStatus) => [...(ITEM_ACTIONS[status] ?? [])];

/** Updates an order from the state of its items: the refunds, and whether it has ended. */
export function projectRetailOrder(database: MockDatabase, orderId: string, updatedAt: string): void {
  const order = database.retailOrders.find(({ id }) => id === orderId);
  const records = database.retailItemFulfillments.filter(({ fulfillment }) => fulfillment.orderId === orderId);
  // An item that was bought before belongs to its first order, so the later order stays open.
  if (!order || records.length !== order.items.length) return;
  // Equal counts aren't enough: each item of the order also needs its own record.
  if (!order.items.every(({ id }) => records.some(({ item }) => item.id === id))) return;

  const refunded = records.filter(({ fulfillment }) => fulfillment.status === 'wallet_refunded');
  const completed = records.filter(({ fulfillment }) => fulfillment.status === 'completed');
  // Added up anew from all refunded items, so a repeated call doesn't count a refund twice.
  const refundedTotalMinor = refunded.reduce((sum, { item }) => sum + paidRetailItemValueMinor(order, item.id), 0);
  let { status } = order;
  // With two items, one refund and one receipt give completed, and two refunds give closed. While
  // one item is still open the status stays, but the refunded total can grow.
  if (refunded.length + completed.length === records.length) status = completed.length > 0 ? 'completed' : 'closed';
  // Without a change the order keeps its updatedAt.
  if (status === order.status && refundedTotalMinor === order.refundedTotalMinor) return;
  updateRecord(order, { status, refundedTotalMinor, updatedAt });
}
