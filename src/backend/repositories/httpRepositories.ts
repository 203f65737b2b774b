/*
 * Builds the repositories of the app around a single HTTP client. Each entry hands onFirstCall a
 * loader that imports one module dynamically and passes the client to the factory in it. Some
 * factories also receive the currency getter, the wishlist or the base URL. RepositorySet is
 * derived from the returned object, so a new entry appears in the type without a second edit.
 */
import { createHttpClient, type HttpClientOptions } from '@/backend/client/http';
import { onFirstCall } from '@/backend/repositories/onFirstCall';
import type { CommerceRepository } from '@/core/contracts/commerce';
import type { RetailOrderRepository } from '@/core/contracts/retail';

/**
 * The client's own options, plus two that only some repositories need. getCurrency may answer
 * directly or with a promise, so its result has to be awaited. Without a wishlist, the commerce
 * factory receives undefined.
 */
type Options = HttpClientOptions & {
  /** The currency in which prices are shown. */
  getCurrency: () => string | Promise<string>;
  /** The backend has no wishlist, so it comes from elsewhere. */
  wishlist?: Pick<CommerceRepository, 'toggleWishlist'>;
};

/** The repositories of all domains. */
export type RepositorySet = ReturnType<typeof createHttpRepositories>;

/**
 * The repositories over HTTP, one line for each domain. They
 * share one client, which counts the attempts of each payment.
 */
export function createHttpRepositories({ getCurrency, wishlist, ...options }: Options) {
  // The destructuring above has removed getCurrency and wishlist, so they don't reach the client.
  // A second call of this function builds another client, so the sharing holds only within one
  // returned set.
  const client = createHttpClient(options);
  // The imports are dynamic so that a bundler can split the domains into separate chunks; a static
  // import of one of these modules elsewhere can undo that for its domain.
  return {
    auth: onFirstCall(async () => (await import('@/backend/repositories/auth')).createAuthRepository(client)),
    payments: onFirstCall(async () => (await import('@/backend/repositories/payments')).createPaymentsRepository(client)),
    account: onFirstCall(async () => (await import('@/backend/repositories/account')).createAccountRepository(client)),
    catalog: onFirstCall(async () =>
      (await import('@/backend/repositories/catalog')).createCatalogRepository(client, getCurrency),
    ),
    checkout: onFirstCall(async () => (await import('@/backend/repositories/checkout')).createCheckoutRepository(client)),
    commerce: onFirstCall(async () =>
      (await import('@/backend/repositories/commerce')).createCommerceRepository(client, wishlist),
    ),
    retail: onFirstCall<RetailOrderRepository>(async () =>
      (await import('@/backend/repositories/retail')).createRetailOrderRepository(client, options.baseUrl),
    ),
    purchasing: onFirstCall(async () => (await import('@/backend/repositories/purchasing')).createPurchasingRepository(client)),
    forwarding: onFirstCall(async () => (await import('@/backend/repositories/forwarding')).createForwardingRepository(client)),
    warehouse: onFirstCall(async () => (await import('@/backend/repositories/warehouse')).createWarehouseRepository(client)),
    shipping: onFirstCall(async () => (await import('@/backend/repositories/shipping')).createShippingRepository(client)),
    wallet: onFirstCall(async () => (await import('@/backend/repositories/wallet')).createWalletRepository(client, getCurrency)),
    messaging: onFirstCall(async () => (await import('@/backend/repositories/messaging')).createMessagingRepository(client)),
    content: onFirstCall(async () => (await import('@/backend/repositories/content')).createContentRepository(client)),
    affiliate: onFirstCall(async () => (await import('@/backend/repositories/affiliate')).createAffiliateRepository(client)),
    memberActivity: onFirstCall(async () =>
      (await import('@/backend/repositories/memberActivity')).createMemberActivityRepository(client),
    ),
    afterSale: onFirstCall(async () => (await import('@/backend/repositories/afterSale')).createAfterSaleRepository(client)),
  };
}
