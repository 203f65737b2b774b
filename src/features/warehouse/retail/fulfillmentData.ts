import type {
  RetailConsolidation,
  RetailFulfillmentDetail,
  RetailOrder,
  RetailOrderRepository,
  RetailServiceDefinition,
  ShipmentContents,
} from '@/core/contracts/retail';
import { retailOrderItemsAwaitingFulfillment } from '@/core/rules/fulfillment';
import { loadBoughtItems, loadShipmentContents } from '@/features/warehouse/boughtGoods';

export type FulfillmentData = {
  items: RetailFulfillmentDetail[];
  /** As in `BoughtItems`. */
  isItemMissing?: boolean;
  shipments: RetailConsolidation[];
  /** Of all shipments, also of those that can't be shown. */
  contents: ShipmentContents[];
  packaging: RetailServiceDefinition[];
  /** The newest hundred. */
  orders: RetailOrder[];
  /** The number of items in paid orders that are not completed yet. */
  awaiting: number;
};

/** What is `known` already isn't loaded again. The orders are the largest answer. */
export async function loadFulfillment(
  retail: RetailOrderRepository,
  known?: Pick<FulfillmentData, 'packaging' | 'orders'>,
): Promise<FulfillmentData> {
  const [{ items, isItemMissing }, shipments, contents, packaging, orders] = await Promise.all([
    loadBoughtItems(retail),
    // this fails when no shipment can be shown. When the backend can't be reached, `loadShipmentContents` fails too
    retail.listRetailConsolidations().catch(() => []),
    loadShipmentContents(retail),
    known?.packaging ?? retail.listServices({ type: 'packaging' }),
    known?.orders ?? retail.listOrders({ page: 1, size: 100 }),
  ]);
  const awaiting = retailOrderItemsAwaitingFulfillment(orders);
  return { items, isItemMissing, shipments, contents, packaging, orders, awaiting };
}

/** The loaded item, or the known one if that is newer: an answer can be late. */
export function newerItem(known: RetailFulfillmentDetail[] = [], loaded: RetailFulfillmentDetail): RetailFulfillmentDetail {
  const shown = known.find(({ item }) => item.id === loaded.item.id);
  return shown && shown.fulfillment.version > loaded.fulfillment.version ? shown : loaded;
}

export function newerShipment(known: RetailConsolidation[], loaded: RetailConsolidation): RetailConsolidation {
  const shown = known.find(({ id }) => id === loaded.id);
  return shown && shown.version > loaded.version ? shown : loaded;
}
