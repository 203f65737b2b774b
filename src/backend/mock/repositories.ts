/*
 * Assembles the mock backend from one database, one wait function and the repositories that use
 * them. Repositories that get the same database work on the same state, so an order made through
 * one can be paid or listed through another. Auth, account and content get only the wait function.
 * The set passes through withRefusals before it is returned, and reset is added beside it.
 */
import { createAccountRepository } from '@/backend/mock/account';
import { createAffiliateRepository } from '@/backend/mock/affiliate';
import { createAfterSaleRepository } from '@/backend/mock/afterSale';
import { createAuthRepository } from '@/backend/mock/auth';
import { createCatalogRepository } from '@/backend/mock/catalog';
import { createCheckoutRepository } from '@/backend/mock/checkout';
import { createCommerceRepository } from '@/backend/mock/commerce';
import { createContentRepository } from '@/backend/mock/content';
import { createDatabase, resetDatabase } from '@/backend/mock/database';
import { createForwardingRepository } from '@/backend/mock/forwarding';
import { type MockScenario, normalizeScenario, waitForLatency, withRefusals } from '@/backend/mock/frame';
import { createMemberActivityRepository } from '@/backend/mock/memberActivity';
import { createMessagingRepository } from '@/backend/mock/messaging';
import { createPaymentsRepository } from '@/backend/mock/payments';
import { createPurchasingRepository } from '@/backend/mock/purchasing';
import { createRetailOrderRepository } from '@/backend/mock/retail';
import { createShippingRepository } from '@/backend/mock/shipping';
import { createWalletRepository } from '@/backend/mock/wallet';
import { createWarehouseRepository } from '@/backend/mock/warehouse';
import type { FinancePayment } from '@/core/contracts/payments';

/** A whole backend in memory. Each call creates an independent one. */
export function createMockRepositories(options: MockScenario) {
  const { latencyMs, scenario } = normalizeScenario(options);
  // Passed on as a function, so each operation can start its own wait, or answer without one.
  const wait = () => waitForLatency(latencyMs);
  const database = createDatabase();
  // Payments and wallet share this map. It lives outside the database, so reset has to clear it
  // separately.
  const financePayments = new Map<string, FinancePayment>();

  const repositories = {
    payments: createPaymentsRepository(database, wait, financePayments),
    catalog: createCatalogRepository(database, wait),
    checkout: createCheckoutRepository(database, wait),
    auth: createAuthRepository(wait),
    account: createAccountRepository(wait),
    commerce: createCommerceRepository(database, wait),
    retail: createRetailOrderRepository(database, wait),
    purchasing: createPurchasingRepository(database, wait),
    forwarding: createForwardingRepository(database, wait, scenario),
    warehouse: createWarehouseRepository(database, wait),
    shipping: createShippingRepository(database, wait),
    wallet: createWalletRepository(database, wait, financePayments),
    messaging: createMessagingRepository(database, wait),
    content: createContentRepository(wait),
    affiliate: createAffiliateRepository(database, wait),
    memberActivity: createMemberActivityRepository(database, wait),
    afterSale: createAfterSaleRepository(database, wait),
  };
  return {
    ...withRefusals(repositories),
    // The repositories keep their references to the database and the map, so both have to be
    // emptied in place. New objects would leave the repositories working on the old state.
    reset() {
      resetDatabase(database);
      financePayments.clear();
    },
  };
}
