import type { RetailFulfillmentDetail } from '@/core/contracts/retail';
import type { RetailItemReference, WarehouseItem } from '@/core/contracts/warehouse';

type Reference = Pick<RetailItemReference, 'orderId' | 'orderItemId'>;

/** Identifies an item of an order, in the same way as `boughtKey`. */
export const referenceKey = ({ orderId, orderItemId }: Reference): string => `${orderId}:${orderItemId}`;

export const boughtKey = ({ fulfillment, item }: RetailFulfillmentDetail): string => `${fulfillment.orderId}:${item.id}`;

/** The items of orders that a parcel contains. Empty for a parcel that the customer sent. */
export const boughtIn = ({ sourceType, retailItemReferences = [] }: WarehouseItem): RetailItemReference[] =>
  sourceType === 'purchase' ? retailItemReferences : [];

/** Finds the parcel that contains exactly this item, in its full quantity. Only then its measurements apply to the item. */
export function findPhysicalParcels(parcels: readonly WarehouseItem[]) {
  const found = new Map<string, WarehouseItem>();
  for (const parcel of parcels) {
    const [reference, another] = boughtIn(parcel);
    if (!reference || another) continue;
    const key = `${referenceKey(reference)}:${parcel.qc.receivedQuantity}`;
    if (!found.has(key)) found.set(key, parcel);
  }
  return (item: RetailFulfillmentDetail) => found.get(`${boughtKey(item)}:${item.item.quantity}`);
}
