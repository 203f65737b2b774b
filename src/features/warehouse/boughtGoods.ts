import type { BoughtItems, RetailOrderRepository, ShipmentContents } from '@/core/contracts/retail';

// The backend in memory has only the plain lists, and can read all of their records.

type Items = Pick<RetailOrderRepository, 'listFulfillmentItems' | 'readBoughtItems'>;

/** Everything that the customer has bought in the app. */
export const loadBoughtItems = async (retail: Items): Promise<BoughtItems> =>
  (await retail.readBoughtItems?.()) ?? { items: await retail.listFulfillmentItems(), unreadable: [], isItemMissing: false };

export type Shipments = Pick<RetailOrderRepository, 'listRetailConsolidations' | 'listShipmentContents'>;

/** What is in shipments already, and can't be shipped again. */
export const loadShipmentContents = (retail: Shipments): Promise<ShipmentContents[]> =>
  retail.listShipmentContents?.() ?? retail.listRetailConsolidations();
