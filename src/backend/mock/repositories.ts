import { createAccountRepository } from '@/backend/mock/account';
import { createAffiliateRepository } from '@/backend/mock/affiliate';
import { createAfterSaleRepository } from '@/backend/mock/afterSale';
import { createAuthRepository } from '@/backend/mock/auth';
import { createCatalogRepository } from '@/backend/mock/catalog';
import { createCheckoutRepository } from '@/backend/mock/checkout';
import { createCommerceRepository } from '@/backend/mock/commerce';
import { createContentRepository } from '@/backend/mock/content';
import { createDatabase, resetDatabase } from '@/backend/mock/database';
import { type MockScenario, normalizeScenario, waitForLatency } from '@/backend/mock/frame';
import { createMemberActivityRepository } from '@/backend/mock/memberActivity';
import { createMessagingRepository } from '@/backend/mock/messaging';
import { createPaymentsRepository } from '@/backend/mock/payments';
import { createWalletRepository } from '@/backend/mock/wallet';
import type { FinancePayment } from '@/core/contracts/payments';

export type MockRepositorySet = ReturnType<typeof createMockRepositories>;

/** A whole backend in memory. Two sets share nothing. */
export function createMockRepositories(scenario: MockScenario) {
  const { latencyMs } = normalizeScenario(scenario);
  const wait = () => waitForLatency(latencyMs);
  const database = createDatabase();
  const financePayments = new Map<string, FinancePayment>();

  return {
    payments: createPaymentsRepository(database, wait, financePayments),
    catalog: createCatalogRepository(database, wait),
    checkout: createCheckoutRepository(database, wait),
    auth: createAuthRepository(wait),
    account: createAccountRepository(wait),
    commerce: createCommerceRepository(database, wait),
    wallet: createWalletRepository(database, wait, financePayments),
    messaging: createMessagingRepository(database, wait),
    content: createContentRepository(wait),
    affiliate: createAffiliateRepository(database, wait),
    memberActivity: createMemberActivityRepository(database, wait),
    afterSale: createAfterSaleRepository(database, wait),
    reset() {
      resetDatabase(database);
      financePayments.clear();
    },
  };
}
