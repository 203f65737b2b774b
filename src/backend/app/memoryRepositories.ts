import { createMockRepositories } from '@/backend/mock/repositories';
import { createCustomerAfterSaleRepository } from '@/backend/repositories/customerAfterSale';
import { createCustomerShippingRepository } from '@/backend/repositories/customerShipping';

/** The repositories for a build without a backend. All other domains still use one. */
export function createMemoryRepositories() {
  const repositories = createMockRepositories({ seed: 'web-account', latencyMs: 180 });
  const { afterSale, retail, shipping } = repositories;
  return {
    ...repositories,
    afterSale: createCustomerAfterSaleRepository(afterSale, retail),
    shipping: createCustomerShippingRepository(shipping, retail),
  };
}
