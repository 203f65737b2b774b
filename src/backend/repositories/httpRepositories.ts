import { createHttpClient, type HttpClientOptions } from '@/backend/client/http';
import { createAccountRepository } from '@/backend/repositories/account';
import { createAffiliateRepository } from '@/backend/repositories/affiliate';
import { createAfterSaleRepository } from '@/backend/repositories/afterSale';
import { createAuthRepository } from '@/backend/repositories/auth';
import { createCatalogRepository } from '@/backend/repositories/catalog';
import { createCheckoutRepository } from '@/backend/repositories/checkout';
import { createCommerceRepository } from '@/backend/repositories/commerce';
import { createContentRepository } from '@/backend/repositories/content';
import { createForwardingRepository } from '@/backend/repositories/forwarding';
import { createMemberActivityRepository } from '@/backend/repositories/memberActivity';
import { createMessagingRepository } from '@/backend/repositories/messaging';
import { createPaymentsRepository } from '@/backend/repositories/payments';
import { createPurchasingRepository } from '@/backend/repositories/purchasing';
import { createRetailOrderRepository } from '@/backend/repositories/retail';
import { createShippingRepository } from '@/backend/repositories/shipping';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';
import type { CommerceRepository } from '@/core/contracts/commerce';
import type { RepositorySet } from '@/core/contracts/repositorySet';

type Options = HttpClientOptions & {
  /** In which prices are shown. */
  getCurrency: () => string | Promise<string>;
  /** The backend keeps none. */
  wishlist?: Pick<CommerceRepository, 'toggleWishlist'>;
};

/** The backend over HTTP. All domains share one client, which counts the attempts at a payment for all of them. */
export function createHttpRepositories({ getCurrency, wishlist, ...options }: Options): RepositorySet {
  const client = createHttpClient(options);
  return {
    auth: createAuthRepository(client),
    payments: createPaymentsRepository(client),
    account: createAccountRepository(client),
    catalog: createCatalogRepository(client, getCurrency),
    checkout: createCheckoutRepository(client),
    commerce: createCommerceRepository(client, wishlist),
    retail: createRetailOrderRepository(client, options.baseUrl),
    purchasing: createPurchasingRepository(client),
    forwarding: createForwardingRepository(client),
    warehouse: createWarehouseRepository(client),
    shipping: createShippingRepository(client),
    wallet: createWalletRepository(client, getCurrency),
    messaging: createMessagingRepository(client),
    content: createContentRepository(client),
    affiliate: createAffiliateRepository(client),
    memberActivity: createMemberActivityRepository(client),
    afterSale: createAfterSaleRepository(client),
  };
}
