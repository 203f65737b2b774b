import type { MockDatabase } from '@/backend/mock/database';
import type { Wait } from '@/backend/mock/frame';
import { createRetailConsolidations } from '@/backend/mock/retailConsolidations';
import { createRetailItems } from '@/backend/mock/retailItems';
import { createRetailOrders } from '@/backend/mock/retailOrders';
import type { RetailOrderRepository } from '@/core/contracts/retail';

/** Retail orders from the checkout to the delivery: orders, purchased items and their shipments. */
export const createRetailOrderRepository = (database: MockDatabase, wait: Wait): RetailOrderRepository => ({
  ...createRetailOrders(database, wait),
  ...createRetailItems(database, wait),
  ...createRetailConsolidations(database, wait),
});
