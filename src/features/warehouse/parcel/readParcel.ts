import { isNotFound } from '@/backend/client/errors';
import { mapInBatches } from '@/backend/client/pages';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { QcReview, WarehouseItem, WarehouseRepository } from '@/core/contracts/warehouse';
import { boughtIn } from '@/core/rules/boughtParcels';
import type { KnownGoods } from '@/core/rules/shippable';

export type Contents = Omit<KnownGoods, 'parcels'>;

export type Parcel = { item: WarehouseItem; review: QcReview | null; contents: Contents };

export type Retail = Pick<RetailOrderRepository, 'getFulfillmentItem' | 'listRetailConsolidations'>;

/** A parcel is shown without its photos, but not without its inspection: the page would offer the wrong actions. */
export async function readParcel(itemId: string, repository: WarehouseRepository, retail: Retail): Promise<Parcel> {
  if (!itemId) throw new Error('WAREHOUSE_ITEM_NOT_FOUND');
  const item = await repository.get(itemId);
  const [photoPaths, review, contents] = await Promise.all([
    repository.getQcPhotos ? repository.getQcPhotos(itemId).catch(() => []) : item.qc.photoPaths,
    repository.getQcReview ? repository.getQcReview(itemId) : null,
    loadContents(item, retail),
  ]);
  return { item: { ...item, qc: { ...item.qc, photoPaths } }, review, contents };
}

/** The bought items in a parcel and all shipments, which decide whether it may be shipped. Empty if they can't be loaded. */
async function loadContents(parcel: WarehouseItem, retail: Retail): Promise<Contents> {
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
