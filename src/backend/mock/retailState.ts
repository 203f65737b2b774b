import type { MockDatabase } from '@/backend/mock/database';
import { updateRecord } from '@/backend/mock/frame';
import { fixedTime } from '@/backend/mock/numbering';
import type {
  RetailItemAction,
  RetailItemStatus,
  RetailOrder,
  RetailOrderAction,
  RetailOrderItem,
  RetailOrderStatus,
} from '@/core/contracts/retail';

const RETAIL_MOCK_EPOCH = '2026-07-20T00:00:00.000Z';

export const retailTimestamp = (seconds: number) => fixedTime(RETAIL_MOCK_EPOCH, seconds, 'second');
export const addDays = (time: string, days: number) => fixedTime(time, days, 'day');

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

export const retailAllowedActions = (status: RetailOrderStatus) => [...ORDER_ACTIONS[status]];
export const retailItemAllowedActions = (status: RetailItemStatus) => [...(ITEM_ACTIONS[status] ?? [])];

/** Updates an order from the state of its items: the refunds, and whether it has ended. */
export function projectRetailOrder(database: MockDatabase, orderId: string, updatedAt: string): void {
  const order = database.retailOrders.find(({ id }) => id === orderId);
  const records = database.retailItemFulfillments.filter(({ fulfillment }) => fulfillment.orderId === orderId);
  // An item that was bought before belongs to its first order, so the later order stays open.
  if (!order || records.length !== order.items.length) return;
  if (!order.items.every(({ id }) => records.some(({ item }) => item.id === id))) return;

  const refunded = records.filter(({ fulfillment }) => fulfillment.status === 'wallet_refunded');
  const completed = records.filter(({ fulfillment }) => fulfillment.status === 'completed');
  const refundedTotalMinor = refunded.reduce((sum, { item }) => sum + paidRetailItemValueMinor(order, item.id), 0);
  let { status } = order;
  if (refunded.length + completed.length === records.length) status = completed.length > 0 ? 'completed' : 'closed';
  if (status === order.status && refundedTotalMinor === order.refundedTotalMinor) return;
  updateRecord(order, { status, refundedTotalMinor, updatedAt });
}

type PricedOrder = Pick<RetailOrder, 'merchandiseTotalMinor' | 'discountTotalMinor'> & {
  items: Pick<RetailOrderItem, 'id' | 'totalPriceMinor'>[];
};

/** The part of the discounted price that belongs to one item. The last item gets the rounding difference. */
export function paidRetailItemValueMinor(order: PricedOrder, itemId: string): number {
  const { items, merchandiseTotalMinor, discountTotalMinor } = order;
  if (merchandiseTotalMinor === 0) return 0;
  const netMinor = merchandiseTotalMinor - discountTotalMinor;
  let leftMinor = netMinor;
  for (const [index, { id, totalPriceMinor }] of items.entries()) {
    const shareMinor = Math.floor((totalPriceMinor * netMinor) / merchandiseTotalMinor);
    if (id === itemId) return index === items.length - 1 ? leftMinor : shareMinor;
    leftMinor -= shareMinor;
  }
  throw new Error('RETAIL_ITEM_NOT_FOUND');
}
