import { requireDurableId, segment } from '@/backend/client/durableId';
import type { HttpClient } from '@/backend/client/http';
import { list, readable, record, requiredRows } from '@/backend/client/wire';
import { mapFulfillmentDetail } from '@/backend/repositories/retailItemWire';
import type { RetailFulfillmentDetail, RetailItemCommand, RetailOrderRepository } from '@/core/contracts/retail';

const ITEMS = '/client/retail-items';

/** The customer's actions on each paid item. */
export function createRetailItems(client: HttpClient) {
  const itemPath = (orderItemId: string) => `${ITEMS}/${segment(orderItemId, 'retail.fulfillment.orderItemId')}`;

  const command =
    (name: string, usualReason: string) =>
    async (request: RetailItemCommand & { idempotencyKey?: string }): Promise<RetailFulfillmentDetail> => {
      const { orderItemId, expectedVersion, reason = usualReason, idempotencyKey } = request;
      const body = { expectedVersion, reason };
      const path = `${itemPath(orderItemId)}/${name}`;
      return mapFulfillmentDetail(await client.requestDetail(path, { method: 'POST', idempotencyKey, body }));
    };

  const readRows = async () => requiredRows(await client.requestDetail(ITEMS), 'INVALID_FULFILLMENT_RESPONSE');

  return {
    listFulfillmentItems: async () => readable(await readRows(), mapFulfillmentDetail),

    async listUnreadableItems() {
      const rows = await readRows();
      const known = new Set(readable(rows, mapFulfillmentDetail).map(({ fulfillment }) => fulfillment.orderItemId));
      return list(rows, orderItemIdOf).filter((orderItemId) => !known.has(orderItemId));
    },

    getFulfillmentItem: async (orderItemId) => mapFulfillmentDetail(await client.requestDetail(itemPath(orderItemId))),

    chooseItemConsolidation: command('consolidation', 'Customer chose international shipping'),
    startItemStorage: command('storage', 'Customer purchased warehouse storage'),
    endItemStorage: command('end-storage', 'Customer ended warehouse storage'),
    requestItemReturn: command('return', 'Customer no longer needs this item'),
    confirmItemReceipt: command('confirm-receipt', 'Customer confirmed receipt'),
  } satisfies Partial<RetailOrderRepository>;
}

const orderItemIdOf = (row: unknown): string =>
  requireDurableId(record(record(row).fulfillment).orderItemId, 'retail.fulfillment.orderItemId');
