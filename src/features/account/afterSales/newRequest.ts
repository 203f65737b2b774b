import type { AfterSaleReason } from '@/core/contracts/afterSale';
import type { RetailFulfillmentDetail, RetailOrder, RetailOrderItem, RetailOrderRepository } from '@/core/contracts/retail';
import { decimalOf } from '@/core/rules/money';

export type RequestForm = { orderId: string; itemId: string; reason: AfterSaleReason; amount: string; description: string };

const PAID = new Set(['paid', 'fulfilling', 'shipped', 'completed']);

/** Why the backend would refuse to take an item back now, by the id of the item. */
export type Refusals = ReadonlyMap<string, 'RETAIL_RETURN_EXISTS' | 'RETAIL_RETURN_NOT_ALLOWED'>;

type Retail = Pick<RetailOrderRepository, 'get' | 'listOrders' | 'listFulfillmentItems'>;

/** The newest paid orders, and older ones with something that can be returned. What can be returned comes first. */
export async function loadRefundable(retail: Retail): Promise<{ orders: RetailOrder[]; refusals: Refusals }> {
  const [newest, details] = await Promise.all([retail.listOrders(), retail.listFulfillmentItems().catch(() => [])]);
  const isClosed = ({ itemReturn, allowedActions }: RetailFulfillmentDetail) =>
    !!itemReturn || !allowedActions.includes('request_return');
  const closed = details.filter(isClosed);
  const wanted = new Set(details.filter((detail) => !isClosed(detail)).map(({ fulfillment }) => fulfillment.orderId));
  for (const { id } of newest) wanted.delete(id);
  // an item can be stored for half a year, which is more than the newest hundred orders of a busy customer
  const older = await Promise.all([...wanted].map(async (id) => (await retail.get(id)).order));
  const refusals: Refusals = new Map(
    closed.map(({ item, itemReturn }) => [item.id, itemReturn ? 'RETAIL_RETURN_EXISTS' : 'RETAIL_RETURN_NOT_ALLOWED']),
  );
  const isRefused = ({ id }: RetailOrderItem) => refusals.has(id);
  const orders = [...newest, ...older]
    .filter(({ status }) => PAID.has(status))
    .map((order) => ({ ...order, items: firstWithout(isRefused, order.items) }));
  return { orders: firstWithout(({ items }) => items.every(isRefused), orders), refusals };
}

const firstWithout = <T>(isLast: (entry: T) => boolean, entries: readonly T[]): T[] =>
  [...entries].sort((a, b) => Number(isLast(a)) - Number(isLast(b)));

export const chosenIn = (orders: RetailOrder[], { orderId, itemId }: Pick<RequestForm, 'orderId' | 'itemId'>) => {
  const order = orders.find(({ id }) => id === orderId);
  return { order, item: order?.items.find(({ id }) => id === itemId) };
};

/** Chooses an order with its first item, and proposes the item's price as the refund. */
export const chooseOrder = (order: RetailOrder) =>
  order.items[0] ? { orderId: order.id, ...chooseItem(order.items[0]) } : { orderId: order.id, itemId: '', amount: '' };

export const chooseItem = ({ id, totalPriceMinor }: RetailOrderItem) => ({ itemId: id, amount: decimalOf(totalPriceMinor) });
