import { createMockRepositories } from '@/backend/mock/repositories';
import { createCustomerAfterSaleRepository } from '@/backend/repositories/customerAfterSale';
import { createCustomerShippingRepository } from '@/backend/repositories/customerShipping';
import type { RepositorySet } from '@/core/contracts/repositorySet';

/** The repositories for a build without a backend. */
export function createMemoryRepositories(): RepositorySet {
  const repositories = createMockRepositories({ seed: 'web-account', latencyMs: 180 });
  const { afterSale, retail, shipping } = repositories;
  return {
    ...repositories,
    afterSale: createCustomerAfterSaleRepository(afterSale, retail),
    shipping: createCustomerShippingRepository(shipping, retail),
  };
}
