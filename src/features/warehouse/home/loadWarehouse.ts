import type { RetailConsolidation, RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseItem, WarehouseRepository } from '@/core/contracts/warehouse';
import { type WarehouseRecord, warehouseRecords } from '@/features/warehouse/records';

type WarehouseLists = {
  parcels: WarehouseItem[];
  items: RetailFulfillmentDetail[];
  consolidations: RetailConsolidation[];
  failed: ('parcels' | 'retail' | 'shipments')[];
  /** A new number for each load. */
  revision: number;
  /** Milliseconds. */
  loadedAt: number;
};

type Warehouse = Pick<WarehouseRepository, 'list'>;
type Retail = Pick<RetailOrderRepository, 'listFulfillmentItems' | 'listRetailConsolidations'>;

let loads = 0;

/** Never throws. `failed` names the lists that could not be loaded, and the others are still shown. */
export async function loadWarehouse(warehouse: Warehouse, retail: Retail): Promise<WarehouseLists> {
  const [parcels, items, consolidations] = await Promise.allSettled([
    warehouse.list(),
    retail.listFulfillmentItems(),
    retail.listRetailConsolidations(),
  ]);
  const states = { parcels, retail: items, shipments: consolidations };
  const failed = (['parcels', 'retail', 'shipments'] as const).filter((name) => states[name].status === 'rejected');
  return {
    parcels: valueOf(parcels),
    items: valueOf(items),
    consolidations: valueOf(consolidations),
    failed,
    revision: ++loads,
    loadedAt: Date.now(),
  };
}

const valueOf = <T>(list: PromiseSettledResult<T[]>): T[] => (list.status === 'fulfilled' ? list.value : []);

/**
 * The rows of the page. `confirmed` is an item that the customer has confirmed since the last load. Without the list of
 * shipments, the app doesn't know which items are packed already, so none can be selected.
 */
export function warehouseRows(lists: WarehouseLists, confirmed?: RetailFulfillmentDetail): WarehouseRecord[] {
  const isNewer = ({ item, fulfillment }: RetailFulfillmentDetail) =>
    item.id === confirmed?.item.id && confirmed.fulfillment.version > fulfillment.version;
  const items = lists.items.map((item) => (confirmed && isNewer(item) ? confirmed : item));
  const knowsShipments = !lists.failed.includes('shipments');
  return warehouseRecords(lists.parcels, items, lists.consolidations).map((row) => ({
    ...row,
    selectable: row.selectable && (row.kind === 'parcel' || knowsShipments),
  }));
}

const STAGES = new Map<string | undefined, readonly WarehouseRecord['status'][]>([
  ['domestic', ['procurement_pending', 'procured', 'to_warehouse']],
  ['quality', ['warehouse_received', 'inspecting', 'qc_pending', 'qc_issue']],
]);

/** Whether the row is in the stage that the page's address names. An unknown stage contains all rows. */
export const isInStage = (row: WarehouseRecord, stage: string | undefined): boolean =>
  STAGES.get(stage)?.includes(row.status) ?? true;
