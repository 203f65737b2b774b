import type { BoughtItems, RetailFulfillmentDetail, RetailOrderRepository, ShipmentContents } from '@/core/contracts/retail';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import type { WarehouseItem, WarehouseRepository } from '@/core/contracts/warehouse';
import { itemStatesAt } from '@/core/rules/retailStates';
import { backendNow } from '@/core/state/backendTime';
import { loadBoughtItems, loadShipmentContents, type Shipments } from '@/features/warehouse/boughtGoods';
import { type WarehouseRecord, warehouseRecords } from '@/features/warehouse/records';

type Goods = BoughtItems & {
  parcels: WarehouseItem[];
  shipments: ShipmentContents[];
  unbooked: Consolidation[];
};

/** A list is undefined until it was loaded once. */
type WarehouseLists = Partial<Goods> & {
  /** A list could not be loaded now. If it was loaded before, the earlier one is still shown. */
  isIncomplete: boolean;
  /** A new number for each load. */
  revision: number;
  /** Milliseconds. */
  loadedAt: number;
};

type Warehouse = Pick<WarehouseRepository, 'list'>;
type Retail = Shipments & Pick<RetailOrderRepository, 'listFulfillmentItems' | 'readBoughtItems'>;
type Shipping = Pick<ShippingRepository, 'listUnbooked'>;

/** Returns a function that loads the warehouse of one customer. It never throws, and keeps what it can't load again. */
export function createWarehouseLoader(warehouse: Warehouse, retail: Retail, shipping: Shipping = {}) {
  let known: Partial<Goods> = {};
  let revision = 0;

  return async (): Promise<WarehouseLists> => {
    const [parcels, bought, shipments, unbooked] = await Promise.allSettled([
      warehouse.list(),
      loadBoughtItems(retail),
      loadShipmentContents(retail),
      shipping.listUnbooked?.() ?? [],
    ]);
    known = {
      ...known,
      ...valueOf(bought),
      parcels: valueOf(parcels) ?? known.parcels,
      shipments: valueOf(shipments) ?? known.shipments,
      unbooked: valueOf(unbooked) ?? known.unbooked,
    };
    const isIncomplete = [parcels, bought, shipments].some(({ status }) => status === 'rejected');
    return { ...known, isIncomplete, revision: ++revision, loadedAt: backendNow() };
  };
}

const valueOf = <T>(answer: PromiseSettledResult<T>): T | undefined => (answer.status === 'fulfilled' ? answer.value : undefined);

/** The rows of the page. `confirmed` is an item that the customer has confirmed since the last load. */
export function warehouseRows(lists: Partial<Goods>, confirmed?: RetailFulfillmentDetail): WarehouseRecord[] {
  const isNewer = ({ item, fulfillment }: RetailFulfillmentDetail) =>
    item.id === confirmed?.item.id && confirmed.fulfillment.version > fulfillment.version;
  const items = lists.items?.map((item) => (confirmed && isNewer(item) ? confirmed : item));
  return warehouseRecords(lists.parcels ?? [], items, lists.shipments, lists);
}

const STAGES = new Map<string | undefined, readonly WarehouseRecord['status'][]>([
  ['domestic', itemStatesAt('on the way')],
  ['quality', [...itemStatesAt('inspection'), 'qc_pending', 'qc_issue']],
]);

/** Whether the row is in the stage that the page's address names. An unknown stage contains all rows. */
export const isInStage = (row: WarehouseRecord, stage: string | undefined): boolean =>
  STAGES.get(stage)?.includes(row.status) ?? true;
