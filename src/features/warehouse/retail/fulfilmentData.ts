import { isAppError } from '@/backend/client/errors';
import type {
  RetailConsolidation,
  RetailFulfillmentDetail,
  RetailOrder,
  RetailOrderRepository,
  RetailServiceDefinition,
} from '@/core/contracts/retail';
import { retailOrderItemsAwaitingFulfillment } from '@/core/rules/fulfilment';
import { loadBoughtItems } from '@/features/warehouse/home/loadWarehouse';

export type FulfilmentData = {
  items: RetailFulfillmentDetail[];
  /** As in `BoughtItems`. */
  isItemMissing?: boolean;
  shipments: RetailConsolidation[];
  /** A shipment can't be read. Its items could be shipped again, so none is offered. */
  isShipmentMissing?: boolean;
  packaging: RetailServiceDefinition[];
  /** The newest hundred. */
  orders: RetailOrder[];
  /** The number of items in paid orders that are not completed yet. */
  awaiting: number;
};

/** What is `known` already isn't loaded again. The orders are the largest answer. */
export async function loadFulfilment(
  retail: RetailOrderRepository,
  known?: Pick<FulfilmentData, 'packaging' | 'orders'>,
): Promise<FulfilmentData> {
  const [{ items, isItemMissing }, shipments, packaging, orders] = await Promise.all([
    loadBoughtItems(retail),
    loadShipments(retail),
    known?.packaging ?? retail.listServices({ type: 'packaging' }),
    known?.orders ?? retail.listOrders({ page: 1, size: 100 }),
  ]);
  return { items, isItemMissing, ...shipments, packaging, orders, awaiting: retailOrderItemsAwaitingFulfillment(orders) };
}

const loadShipments = (retail: RetailOrderRepository): Promise<Pick<FulfilmentData, 'shipments' | 'isShipmentMissing'>> =>
  retail.listRetailConsolidations().then(
    (shipments) => ({ shipments, isShipmentMissing: false }),
    async (error) => {
      // the backend has not sent the list, so nothing is known about its entries
      if (isAppError(error)) throw error;
      return { shipments: await retail.listRetailConsolidations({ onlyShown: true }), isShipmentMissing: true };
    },
  );

/** The loaded item, or the known one if that is newer: an answer can be late. */
export function newerItem(known: RetailFulfillmentDetail[] = [], loaded: RetailFulfillmentDetail): RetailFulfillmentDetail {
  const shown = known.find(({ item }) => item.id === loaded.item.id);
  return shown && shown.fulfillment.version > loaded.fulfillment.version ? shown : loaded;
}

export function newerShipment(known: RetailConsolidation[], loaded: RetailConsolidation): RetailConsolidation {
  const shown = known.find(({ id }) => id === loaded.id);
  return shown && shown.version > loaded.version ? shown : loaded;
}
