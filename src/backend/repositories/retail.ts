import type { HttpClient } from '@/backend/client/http';
import { createRetailCheckout } from '@/backend/repositories/retailCheckout';
import { createRetailConsolidations } from '@/backend/repositories/retailConsolidations';
import { createRetailItems } from '@/backend/repositories/retailItems';
import { createRetailOrders } from '@/backend/repositories/retailOrders';
import type { RetailOrderRepository } from '@/core/contracts/retail';

/** Retail orders from the checkout to the delivery: orders, purchased items and their shipments. */
export const createRetailOrderRepository = (client: HttpClient, baseUrl = '') =>
  ({
    ...createRetailCheckout(client, baseUrl),
    ...createRetailOrders(client),
    ...createRetailItems(client),
    ...createRetailConsolidations(client),
  }) satisfies Required<RetailOrderRepository>;
