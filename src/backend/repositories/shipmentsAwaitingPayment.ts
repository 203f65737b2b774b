/*
 * Finds the shipments that still wait for money, as a list and as a count. Unpaid orders are read
 * page by page; the supplements come as ids, whose orders are then loaded with one request each.
 * Both results start their two sources together, and a failure of either rejects the whole result.
 * The list is put together with the supplement data last, which is what lets it win in the Map.
 */
import { requireDurableId, segment } from '@/backend/client/durableId';
import type { HttpClient } from '@/backend/client/http';
import { countedPage, countEntries, mapInBatches, walkPages } from '@/backend/client/pages';
import { readable, record, requiredList, type Wire } from '@/backend/client/wire';
import { consolidationFromDetail } from '@/backend/repositories/shipmentOrder';
import type { Consolidation } from '@/core/contracts/shipping';

const ORDERS = '/client/shipping/orders';
const PAGE_SIZE = 100;

/** Two lists in one: unpaid orders, and orders that cost more after packing. */
export async function listAwaitingPayment(client: HttpClient): Promise<Consolidation[]> {
  const [rows, pending] = await Promise.all([unpaidOrders(client), pendingSupplements(client)]);
  const supplements = await mapInBatches(pending, 6, (orderId) => supplementOrder(client, orderId));
  const orders = readable([...rows, ...supplements.flat()], consolidationFromDetail);
  // an order in both lists keeps its position and takes the data of the second list
  return [...new Map(orders.map((order) => [order.id, order])).values()];
}

export async function countAwaitingPayment(client: HttpClient): Promise<number> {
  // Loads no single orders: the total of the first list is added to the number of ids, so 3 and 2
  // give 5.
  const [unpaid, pending] = await Promise.all([countEntries(client, ORDERS, { status: 'UNPAID' }), pendingSupplements(client)]);
  return unpaid + pending.length;
}

function unpaidOrders(client: HttpClient) {
  const incomplete = () => new Error('INCOMPLETE_AWAITING_PAYMENT_PAGE');
  return walkPages({
    size: PAGE_SIZE,
    read: (page) => countedPage(client, ORDERS, { status: 'UNPAID', page, size: PAGE_SIZE }),
    id: (row) => {
      // A row with another status no longer fits the filter, so the list may have shifted between
      // two pages. The walk then fails instead of returning a list that could lack an order.
      if (record(row).status !== 'UNPAID') throw incomplete();
      return requireDurableId(record(row).id, 'shipping.orderId');
    },
    onInconsistent: incomplete,
    onDuplicate: incomplete,
  });
}

async function pendingSupplements(client: HttpClient): Promise<string[]> {
  const answer = await client.requestDetail(`${ORDERS}/pending-supplements`);
  const orderIds = requiredList(answer, (orderId) => requireDurableId(orderId, 'shipping.orderId'), 'INVALID_SUPPLEMENT_LIST');
  if (new Set(orderIds).size < orderIds.length) throw new Error('INVALID_SUPPLEMENT_LIST');
  return orderIds;
}

/** Returns nothing when the additional amount was paid in the meantime. */
async function supplementOrder(client: HttpClient, orderId: string): Promise<Wire[]> {
  const answer = record(await client.requestDetail(`${ORDERS}/${segment(orderId, 'shipping.orderId')}`));
  // The answer must be for the order that was asked for, or another one would enter the list.
  if (record(answer.order).id !== orderId) throw new Error('INVALID_SUPPLEMENT_LIST');
  return record(answer.freightSettlement).status === 'SUPPLEMENT_REQUIRED' ? [answer] : [];
}
