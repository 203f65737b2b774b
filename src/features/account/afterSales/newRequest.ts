import type { AfterSaleReason } from '@/core/contracts/afterSale';
import type { RetailFulfillmentDetail, RetailOrder, RetailOrderItem, RetailOrderRepository } from '@/core/contracts/retail';
import { isUnreachable } from '@/core/rules/failure';
import { isAtHome, paidRetailItemValueMinor } from '@/core/rules/refunds';
import { ORDER_STATES } from '@/core/rules/retailStates';

export type RequestForm = { orderId: string; itemId: string; reason: AfterSaleReason; description: string };

/** Why the backend would refuse to take an item back now, by the id of the item. */
export type Refusals = ReadonlyMap<string, 'RETAIL_RETURN_EXISTS' | 'RETAIL_RETURN_NOT_ALLOWED'>;

export type Refundable = {
  orders: RetailOrder[];
  refusals: Refusals;
  /** What a request for each item leads to, by its id. */
  outcomes: ReadonlyMap<string, RequestOutcome>;
};

/** `isDelivered` is undefined when this could not be loaded. */
export type RequestOutcome = { refundMinor: number; isDelivered?: boolean };

type Retail = Pick<RetailOrderRepository, 'get' | 'listOrders' | 'listFulfillmentItems'>;

/** The newest paid orders, and older ones with something that can be returned. What can be returned comes first. */
export async function loadRefundable(retail: Retail): Promise<Refundable> {
  const [newest, next, known] = await Promise.all([
    retail.listOrders(),
    // an item can be stored for half a year, which is more than the newest hundred orders of a busy customer
    retail.listOrders({ page: 2 }).catch(unlessUnreachable),
    retail.listFulfillmentItems().catch(unlessUnreachable),
  ]);
  const details = known ?? [];
  const isClosed = ({ itemReturn, allowedActions }: RetailFulfillmentDetail) =>
    !!itemReturn || !allowedActions.includes('request_return');
  const closed = details.filter(isClosed);
  const wanted = new Set(details.filter((detail) => !isClosed(detail)).map(({ fulfillment }) => fulfillment.orderId));
  for (const { id } of newest) wanted.delete(id);
  const older = (next ?? []).filter(({ id }) => wanted.delete(id));
  const oldest = await Promise.all([...wanted].map((id) => retail.get(id).catch(unlessUnreachable)));
  const refusals: Refusals = new Map(
    closed.map(({ item, itemReturn }) => [item.id, itemReturn ? 'RETAIL_RETURN_EXISTS' : 'RETAIL_RETURN_NOT_ALLOWED']),
  );
  const isRefused = ({ id }: RetailOrderItem) => refusals.has(id);
  const paid = [...newest, ...older, ...oldest.flatMap((detail) => detail?.order ?? [])].filter(
    ({ status }) => ORDER_STATES[status].isRefundable,
  );
  const delivered = new Set(details.filter(isAtHome).map(({ item }) => item.id));
  // from the orders as they are, because their last item gets the rounding difference
  const outcomes = new Map(
    paid.flatMap((order) =>
      order.items.map(({ id }) => [
        id,
        { refundMinor: paidRetailItemValueMinor(order, id), isDelivered: known && delivered.has(id) },
      ]),
    ),
  );
  const refunded = new Set(details.filter(isRefunded).map(({ item }) => item.id));
  const orders = paid.flatMap((order) => {
    const items = order.items.filter(({ id }) => !refunded.has(id));
    const isOver = items.length === 0 && order.items.length > 0;
    return isOver ? [] : [{ ...order, items: firstWithout(isRefused, items) }];
  });
  return { orders: firstWithout(({ items }) => items.every(isRefused), orders), refusals, outcomes };
}

/** The form works without what can't be read. After a lost connection, the customer would miss an order without knowing why. */
function unlessUnreachable(error: unknown): undefined {
  if (isUnreachable(error)) throw error;
}

const isRefunded = ({ fulfillment }: RetailFulfillmentDetail) => fulfillment.status === 'wallet_refunded';

const firstWithout = <T>(isLast: (entry: T) => boolean, entries: readonly T[]): T[] =>
  [...entries].sort((a, b) => Number(isLast(a)) - Number(isLast(b)));

export const chosenIn = (orders: RetailOrder[], { orderId, itemId }: Pick<RequestForm, 'orderId' | 'itemId'>) => {
  const order = orders.find(({ id }) => id === orderId);
  return { order, item: order?.items.find(({ id }) => id === itemId) };
};

/** Chooses an order with its first item. */
export const chooseOrder = ({ id, items }: RetailOrder) => ({ orderId: id, itemId: items[0]?.id ?? '' });
