import { clientOptions, displayCurrency } from '@/backend/app/session';
import { dataSource } from '@/backend/app/settings';
import { createHttpRepositories } from '@/backend/repositories/httpRepositories';
import { onFirstCall } from '@/backend/repositories/onFirstCall';
import type { RepositorySet } from '@/core/contracts/repositorySet';

/** Every domain of the backend. A screen that names one loads nothing: its code comes with the first operation. */
export const mobileRepositories: RepositorySet = createRepositories();

function createRepositories(): RepositorySet {
  // The bundler reads the first condition: it leaves the shop in memory out of a build for the backend.
  if ((process.env.EXPO_PUBLIC_DATA_SOURCE || 'http') !== 'http' && dataSource === 'mock') {
    const { createMemoryRepositories } = require('@/backend/app/memoryRepositories') as typeof import('@/backend/app/memoryRepositories');
    return createMemoryRepositories();
  }
  const repositories = createHttpRepositories({
    ...clientOptions,
    getCurrency: displayCurrency,
    wishlist: {
      toggleWishlist: async (productId) => (await import('@/backend/mock/wishlist')).wishlist.toggleWishlist(productId),
    },
  });
  const { afterSale, retail, shipping } = repositories;
  return {
    ...repositories,
    // What the customer sees as one list and the backend keeps in two places is put together here.
    afterSale: onFirstCall(async () => {
      const { createCustomerAfterSaleRepository } = await import('@/backend/repositories/customerAfterSale');
      return createCustomerAfterSaleRepository(afterSale, retail);
    }),
    shipping: onFirstCall(async () => {
      const { createCustomerShippingRepository } = await import('@/backend/repositories/customerShipping');
      return createCustomerShippingRepository(shipping, retail);
    }),
  };
}
