import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { type WarehouseRecord, warehouseRecords } from '@/features/warehouse/records';

type Warehouse = Pick<WarehouseRepository, 'prepareSelection'>;
type Retail = Pick<RetailOrderRepository, 'getFulfillmentItem' | 'listRetailConsolidations'>;

/** Throws if the selected rows have changed since the customer saw them. */
export async function checkSelection(rows: WarehouseRecord[], warehouse: Warehouse, retail: Retail): Promise<void> {
  if (rows[0]?.kind === 'parcel') {
    await warehouse.prepareSelection(rows.flatMap(({ id, parcel }) => (parcel ? [{ id, expectedVersion: parcel.version }] : [])));
    return;
  }
  const [items, consolidations] = await Promise.all([
    Promise.all(rows.map(({ id }) => retail.getFulfillmentItem(id))),
    retail.listRetailConsolidations(),
  ]);
  const seen = new Map(rows.map(({ id, retail: item }) => [id, item?.fulfillment.version]));
  const current = warehouseRecords([], items, consolidations);
  const isUnchanged = (row: WarehouseRecord) =>
    row.selectable && row.group === rows[0]?.group && row.retail?.fulfillment.version === seen.get(row.id);
  if (current.length !== rows.length || !current.every(isUnchanged)) throw new Error('STALE_WAREHOUSE_SELECTION');
}
