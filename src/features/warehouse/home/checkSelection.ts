/*
 * Checks a selection against current data before shipping, and turns a failed check into a reason
 * to show. Parcels are handed to the warehouse with the versions seen; bought items are loaded
 * again and compared here. `checkSelection` reports by throwing, and `refusalOf` sorts the error.
 */
import { isConflict, isNotFound } from '@/core/rules/failure';
import { mapInBatches } from '@/backend/client/pages';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { shippingRule } from '@/core/rules/shippable';
import { loadShipmentContents, type Shipments } from '@/features/warehouse/boughtGoods';
import type { WarehouseRecord } from '@/features/warehouse/records';

type Warehouse = Pick<WarehouseRepository, 'prepareSelection'>;
type Retail = Shipments & Pick<RetailOrderRepository, 'getFulfillmentItem'>;

/** Throws if the selected rows have changed since the customer saw them, or if that can't be found out. */
export async function checkSelection(rows: WarehouseRecord[], warehouse: Warehouse, retail: Retail): Promise<void> {
  // The first row decides for the whole selection, so rows of both kinds must not be mixed.
  if (rows[0]?.kind === 'parcel') {
    await warehouse.prepareSelection(rows.flatMap(({ id, parcel }) => (parcel ? [{ id, expectedVersion: parcel.version }] : [])));
    return;
  }
  const [items, shipments] = await Promise.all([
    mapInBatches(rows, 6, ({ id }) => retail.getFulfillmentItem(id)),
    loadShipmentContents(retail),
  ]);
  const { mayShipItem } = shippingRule({ items, shipments });
  // Pairs by index, so `items` must have the order of `rows`. An item seen at version 1 and now at
  // version 2 counts as changed.
  const isUnchanged = ({ retail: seen }: WarehouseRecord, index: number) => {
    const item = items[index];
    return item?.fulfillment.version === seen?.fulfillment.version && item?.item.currency === seen?.item.currency;
  };
  if (!items.every(mayShipItem) || !rows.every(isUnchanged)) throw new Error(CHANGED);
}

const CHANGED = 'STALE_WAREHOUSE_SELECTION';

/** Why a selection can't be shipped. After a lost connection, nothing is known about it. */
export function refusalOf(error: unknown): 'underReview' | 'changed' | 'unchecked' {
  const message = error instanceof Error ? error.message : '';
  if (message === 'WAREHOUSE_LOGISTICS_REVIEW_REQUIRED') return 'underReview';
  // An error that matches nothing here, such as "offline", becomes `unchecked`.
  return isNotFound(error) || isConflict(error) || message === CHANGED || message === 'WAREHOUSE_SELECTION_CONFLICT'
    ? 'changed'
    : 'unchecked';
}
