import { isNotFound } from '@/backend/client/errors';
import { mapInBatches } from '@/backend/client/pages';
import type { RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { boughtIn } from '@/core/rules/boughtParcels';
import { type KnownGoods, shippingRule } from '@/core/rules/shippable';
import { hasArrived, type WarehouseRecord } from '@/features/warehouse/records';

type Retail = Pick<RetailOrderRepository, 'getFulfillmentItem' | 'listRetailConsolidations'>;

/** The bought items in a parcel and all shipments, which decide whether it may be shipped. Empty if they can't be loaded. */
export async function loadContents(parcel: WarehouseItem, retail: Retail): Promise<Omit<KnownGoods, 'parcels'>> {
  const references = boughtIn(parcel);
  if (references.length === 0) return {};
  // an order from a link has no such item
  const read = (id: string) =>
    retail.getFulfillmentItem(id).catch((error: unknown) => (isNotFound(error) ? undefined : Promise.reject(error)));
  try {
    const [items, shipments] = await Promise.all([
      mapInBatches(references, 6, ({ orderItemId }) => read(orderItemId)),
      retail.listRetailConsolidations(),
    ]);
    return { items: items.filter((item) => item !== undefined), shipments };
  } catch {
    return {};
  }
}

export type ParcelState = {
  mayShip: boolean;
  /** Why it can't be shipped. Undefined if it is in a shipment, or if that isn't known. */
  status?: WarehouseRecord['status'];
  /** A bought item that the customer must confirm first. */
  toConfirm?: RetailFulfillmentDetail;
  /** The contents could not be loaded. */
  isUnknown?: boolean;
};

export function parcelState(item: WarehouseItem, contents: Omit<KnownGoods, 'parcels'>): ParcelState {
  if (shippingRule({ ...contents, parcels: [item] }).mayShipParcel(item)) return { mayShip: true };
  if (!hasArrived(item)) return { mayShip: false, status: 'to_warehouse' };
  if (item.status !== 'ready_to_pack') return { mayShip: false, status: item.status };
  if (boughtIn(item).length > 0 && !contents.items) return { mayShip: false, isUnknown: true };
  const waiting = contents.items?.filter(({ fulfillment }) => fulfillment.status !== 'ready_for_consolidation') ?? [];
  const toConfirm = waiting.find(({ fulfillment }) => fulfillment.status === 'awaiting_user_decision');
  return { mayShip: false, status: (toConfirm ?? waiting[0])?.fulfillment.status, toConfirm };
}
