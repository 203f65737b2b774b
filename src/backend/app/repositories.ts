import { clientOptions, displayCurrency } from '@/backend/app/session';
import { dataSource } from '@/backend/app/settings';
import { createHttpRepositories, type RepositorySet } from '@/backend/repositories/httpRepositories';
import { onFirstCall } from '@/backend/repositories/onFirstCall';
import { withReceivedPayments } from '@/backend/repositories/receivedPayments';
import { mobileReceivedPayments } from '@/core/state/receivedPayments';

/** The repositories of all domains. Naming one loads nothing: its code is loaded with the first call. */
export const mobileRepositories: RepositorySet = withReceivedPayments(createRepositories(), mobileReceivedPayments);

function createRepositories(): RepositorySet {
  const repositories = createHttpRepositories({
    ...clientOptions,
    getCurrency: displayCurrency,
    wishlist: {
      toggleWishlist: async (productId) => (await import('@/backend/mock/wishlist')).wishlist.toggleWishlist(productId),
    },
  });
  // The bundler evaluates the first condition, and so leaves the in-memory shop out of normal builds.
  if ((process.env.EXPO_PUBLIC_DATA_SOURCE || 'http') !== 'http' && dataSource === 'mock') {
    const { createMemoryRepositories } =
      require('@/backend/app/memoryRepositories') as typeof import('@/backend/app/memoryRepositories');
    return { ...repositories, ...createMemoryRepositories() };
  }
  const { afterSale, retail, shipping } = repositories;
  return {
    ...repositories,
    // The customer sees one list, but the backend has two. These repositories combine them.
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
