import type { RetailFulfillmentDetail, ShipmentContents } from '@/core/contracts/retail';
import type { Consolidation } from '@/core/contracts/shipping';
import type { QcTaskStatus, WarehouseItem } from '@/core/contracts/warehouse';
import { boughtIn, boughtKey, findPhysicalParcels, referenceKey } from '@/core/rules/boughtParcels';

/** What the customer has. Leave out a list that could not be loaded: an empty list would allow too much. */
export type KnownGoods = {
  parcels?: readonly WarehouseItem[];
  items?: readonly RetailFulfillmentDetail[];
  shipments?: readonly ShipmentContents[];
  /** The ids of bought items that are not in `items`, because they can't be read. */
  unreadable?: readonly string[];
  /** Paid shipments whose parcels the backend still offers. */
  unbooked?: readonly Consolidation[];
};

/**
 * The only rule for what may be shipped. The list of the warehouse, the page of a parcel and the shipment checkout use
 * it: `const { mayShipParcel } = shippingRule({ parcels, items, shipments })`.
 */
export function shippingRule({ parcels = [], items, shipments, unreadable = [], unbooked = [] }: KnownGoods) {
  const parcelOf = findPhysicalParcels(parcels);
  const isReady = (parcel: WarehouseItem) => isInStock(parcel) && !shipmentOf(parcel.id, unbooked);
  const inShipment = shipments && itemsInShipments(shipments);
  const bought = items && new Map(items.map((detail) => [boughtKey(detail), detail]));

  /** Whether an item that was bought in the app may be shipped. */
  function mayShipItem(detail: RetailFulfillmentDetail): boolean {
    const { item, fulfillment, storage } = detail;
    const parcel = parcelOf(detail);
    return (
      fulfillment.status === 'ready_for_consolidation' &&
      inShipment?.has(item.id) === false &&
      !storage?.limitReached &&
      (!parcel || isReady(parcel))
    );
  }

  /** Whether a parcel may be shipped. If it contains items that were bought in the app, each of them must be ready. */
  function mayShipParcel(parcel: WarehouseItem): boolean {
    if (!isReady(parcel)) return false;
    const references = boughtIn(parcel);
    if (references.length === 0) return true;
    if (!bought || references.some(({ orderItemId }) => unreadable.includes(orderItemId))) return false;
    const contents = references.map((reference) => bought.get(referenceKey(reference)));
    // an order from a link isn't in the list of bought items
    return contents.every((detail) => !detail) || contents.every((detail) => detail && mayShipItem(detail));
  }

  return { mayShipItem, mayShipParcel };
}

/** The ids of all items that are in a shipment already. */
export const itemsInShipments = (shipments: readonly ShipmentContents[]): Set<string> =>
  new Set(shipments.filter(({ status }) => status !== 'cancelled').flatMap(({ items }) => items.map((item) => item.orderItemId)));

/** The shipment that contains this parcel. */
export const shipmentOf = (parcelId: string | undefined, shipments: readonly Consolidation[]): Consolidation | undefined =>
  shipments.find(({ itemIds }) => parcelId !== undefined && itemIds.includes(parcelId));

const isInStock = ({ status, disposition, attributeCodesResolved, qc }: WarehouseItem) =>
  status === 'ready_to_pack' &&
  !disposition &&
  attributeCodesResolved !== false &&
  !(qc.taskStatus && HELD.includes(qc.taskStatus) && !qc.issueAccepted);

/** Only a single parcel has a `taskStatus`, not those in the list. */
const HELD: readonly QcTaskStatus[] = ['AWAITING_DECISION', 'RESUPPLY', 'MANUAL_REVIEW'];
