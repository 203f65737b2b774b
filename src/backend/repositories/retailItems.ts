/*
 * Reads the customer's paid items and sends the actions on them, over the HTTP client that the
 * caller passes in. The actions share one POST builder and differ only in the last part of the
 * path and the usual reason. Two methods keep damaged records visible, so that an item is not
 * forgotten because one of its fields is wrong.
 */
import { segment } from '@/backend/client/durableId';
import type { HttpClient } from '@/backend/client/http';
import { allRows } from '@/backend/client/pages';
import { idText, knownInAnyCase, knownKey, readable, record, records, requiredRows } from '@/backend/client/wire';
import { mapFulfillmentDetail } from '@/backend/repositories/retailItemWire';
import type { BoughtItems, RetailFulfillmentDetail, RetailItemCommand, RetailOrderRepository } from '@/core/contracts/retail';
import { CONSOLIDATION_STATES, itemStatesAt } from '@/core/rules/retailStates';

const ITEMS = '/client/retail-items';

/** The customer's actions on each paid item. */
export function createRetailItems(client: HttpClient) {
  const itemPath = (orderItemId: string) => `${ITEMS}/${segment(orderItemId, 'retail.fulfillment.orderItemId')}`;

  // Makes the method for one action. The usual reason applies only if the request has none; an
  // empty string is sent as it is. The answer is the item after the action, read in the same way
  // as a row of the list.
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
      const bought: BoughtItems = { items: [], unreadable: [], isItemMissing: false };
      for (const row of await readRows()) {
        try {
          bought.items.push(mapFulfillmentDetail(row));
        } catch {
          const { fulfillment, item } = record(row);
          const { orderItemId, status } = record(fulfillment);
          // The id may be in either part of the row. An entry is added even if neither has one, so
          // the row still counts as unreadable.
          bought.unreadable.push(idText(orderItemId) || idText(record(item).id));
          // One unreadable item that may be in the warehouse sets this for the whole list, and
          // later rows can't clear it. A status that isn't in `ELSEWHERE` counts as such an item.
          bought.isItemMissing ||= !knownInAnyCase(status, ELSEWHERE);
        }
      }
      return bought;
    },

    async listShipmentContents() {
      // Takes only the status and the item ids, so a wrong amount elsewhere in a shipment can't
      // hide its items.
      const shipments = records(await allRows(client, '/client/retail-consolidations'));
      return shipments.map(({ status, items }) => ({
        status: knownKey(status, CONSOLIDATION_STATES) ?? 'awaiting_freight_payment',
        items: records(items).map(({ orderItemId }) => ({ orderItemId: idText(orderItemId) })),
      }));
    },

    getFulfillmentItem: async (orderItemId) => mapFulfillmentDetail(await client.requestDetail(itemPath(orderItemId))),

    chooseItemConsolidation: command('consolidation', 'Customer chose international shipping'),
    startItemStorage: command('storage', 'Customer purchased warehouse storage'),
    endItemStorage: command('end-storage', 'Customer ended warehouse storage'),
    requestItemReturn: command('return', 'Customer no longer needs this item'),
    confirmItemReceipt: command('confirm-receipt', 'Customer confirmed receipt'),
  } satisfies Partial<RetailOrderRepository>;
}

/** Items in these states are not in the warehouse, so they have no deadline there. Unpaid ones stay in the list forever. */
const ELSEWHERE = [...itemStatesAt('seller'), ...itemStatesAt('gone'), ...itemStatesAt('home')];
