import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { HttpClient } from '@/backend/client/http';
import { retailCheckout } from '@/backend/repositories/retailCheckout';
import { retailConsolidations } from '@/backend/repositories/retailConsolidations';
import { retailItems } from '@/backend/repositories/retailItems';
import { retailOrders } from '@/backend/repositories/retailOrders';

/** From the checkout to the doorstep: an order, what becomes of its items, and the parcel that brings them. */
export const createRetailOrderRepository = (client: HttpClient, baseUrl = '') =>
  ({
    ...retailCheckout(client, baseUrl),
    ...retailOrders(client),
    ...retailItems(client),
    ...retailConsolidations(client),
  }) satisfies Required<RetailOrderRepository>;
