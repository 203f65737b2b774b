import { clientOptions, displayCurrency } from '@/backend/app/session';
import { dataSource } from '@/backend/app/settings';
import { createCustomerAfterSaleRepository } from '@/backend/repositories/customerAfterSale';
import { createCustomerShippingRepository } from '@/backend/repositories/customerShipping';
import { createHttpRepositories } from '@/backend/repositories/httpRepositories';
import type { RepositorySet } from '@/core/contracts/repositorySet';

function createRepositories(): RepositorySet {
  // The bundler reads the first condition: it leaves the shop in memory out of a build for the backend.
  if ((process.env.EXPO_PUBLIC_DATA_SOURCE || 'http') !== 'http' && dataSource === 'mock') {
    const { createMockRepositories } = require('@/backend/mock/repositories') as typeof import('@/backend/mock/repositories');
    return createMockRepositories({ seed: 'web-account', latencyMs: 180 });
  }
  return createHttpRepositories({
    ...clientOptions,
    getCurrency: displayCurrency,
    wishlist: {
      toggleWishlist: async (productId) => (await import('@/backend/mock/wishlist')).wishlist.toggleWishlist(productId),
    },
  });
}

const repositories = createRepositories();

/** What the customer sees as one list and the backend keeps in two places is put together here. */
export const mobileRepositories: RepositorySet = {
  ...repositories,
  afterSale: createCustomerAfterSaleRepository(repositories.afterSale, repositories.retail),
  shipping: createCustomerShippingRepository(repositories.shipping, repositories.retail),
};
