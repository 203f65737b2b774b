import { isNotFound } from '@/core/rules/failure';
import { mapInBatches } from '@/backend/client/pages';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { QcReview, QcReviewAction, WarehouseItem, WarehouseRepository } from '@/core/contracts/warehouse';
import { boughtIn } from '@/core/rules/boughtParcels';
import type { KnownGoods } from '@/core/rules/shippable';
import { loadShipmentContents, type Shipments } from '@/features/warehouse/boughtGoods';

export type Contents = Omit<KnownGoods, 'parcels'>;

export type Parcel = { item: WarehouseItem; review: QcReview | null; contents: Contents };

export type Retail = Shipments & Pick<RetailOrderRepository, 'getFulfillmentItem'>;

/** A parcel is shown without its photos, but not without its inspection: the page would offer the wrong actions. */
export async function readParcel(itemId: string, repository: WarehouseRepository, retail: Retail): Promise<Parcel> {
  if (!itemId) throw new Error('WAREHOUSE_ITEM_NOT_FOUND');
  const reading = repository.get(itemId);
  const [item, photos, review, contents] = await Promise.all([
    reading,
    // these two begin at the same time, because they read the parcel too and can share its request
    repository.getQcPhotos?.(itemId).catch(() => []),
    repository.getQcReview?.(itemId) ?? null,
    reading.then((parcel) => loadContents(parcel, retail)),
  ]);
  return { item: { ...item, qc: { ...item.qc, photoPaths: photos ?? item.qc.photoPaths } }, review, contents };
}

/** Sends a choice or a message about the inspection. The parcel is read again, because it may be shipped now. */
export async function answerInspection(
  { item, review }: Parcel,
  action: QcReviewAction,
  repository: WarehouseRepository,
  retail: Retail,
): Promise<Parcel> {
  if (!review || !repository.reviewQc) throw new Error('QC_REVIEW_UNAVAILABLE');
  await repository.reviewQc(review.task.id, action);
  const answered = await readParcel(item.id, repository, retail);
  if (!answered.review) throw new Error('QC_REVIEW_UNAVAILABLE');
  return answered;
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
      loadShipmentContents(retail),
    ]);
    return { items: items.filter((item) => item !== undefined), shipments };
  } catch {
    return {};
  }
}
