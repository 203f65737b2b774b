import { segment } from '@/backend/client/durableId';
import type { HttpClient } from '@/backend/client/http';
import { knownInAnyCase, readable, record, requiredRows, text } from '@/backend/client/wire';
import { mapFulfillmentDetail } from '@/backend/repositories/retailItemWire';
import type { RetailFulfillmentDetail, RetailItemCommand, RetailOrderRepository } from '@/core/contracts/retail';
import { itemStatesAt } from '@/core/rules/retailStates';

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

    async readBoughtItems() {
      const rows = await readRows();
      // the pages say what is missing, so nothing needs to be readable
      const items = rows.flatMap(itemIn);
      const known = new Set(items.map(({ fulfillment }) => fulfillment.orderItemId));
      const others = rows.map((row) => record(record(row).fulfillment)).filter((r) => !known.has(text(r.orderItemId)));
      return {
        items,
        unreadable: others.map((r) => text(r.orderItemId)),
        isItemMissing: others.some((r) => !knownInAnyCase(r.status, HAS_LEFT)),
      };
    },

    getFulfillmentItem: async (orderItemId) => mapFulfillmentDetail(await client.requestDetail(itemPath(orderItemId))),

    chooseItemConsolidation: command('consolidation', 'Customer chose international shipping'),
    startItemStorage: command('storage', 'Customer purchased warehouse storage'),
    endItemStorage: command('end-storage', 'Customer ended warehouse storage'),
    requestItemReturn: command('return', 'Customer no longer needs this item'),
    confirmItemReceipt: command('confirm-receipt', 'Customer confirmed receipt'),
  } satisfies Partial<RetailOrderRepository>;
}

function itemIn(row: unknown): RetailFulfillmentDetail[] {
  try {
    return [mapFulfillmentDetail(row)];
  } catch {
    return [];
  }
}

const HAS_LEFT = [...itemStatesAt('gone'), ...itemStatesAt('home')];
