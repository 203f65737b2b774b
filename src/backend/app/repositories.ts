import { clientOptions, displayCurrency } from '@/backend/app/session';
import { createHttpClient } from '@/backend/client/http';
import { createAccountRepository } from '@/backend/repositories/account';
import { createCatalogRepository } from '@/backend/repositories/catalog';
import { createCheckoutRepository } from '@/backend/repositories/checkout';
import { createCommerceRepository } from '@/backend/repositories/commerce';
import { createContentRepository } from '@/backend/repositories/content';
import { createPurchasingRepository } from '@/backend/repositories/purchasing';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';

const client = createHttpClient(clientOptions);

export const mobileRepositories = {
  account: createAccountRepository(client),
  catalog: createCatalogRepository(client, displayCurrency),
  checkout: createCheckoutRepository(client),
  commerce: createCommerceRepository(client),
  content: createContentRepository(client),
  purchasing: createPurchasingRepository(client),
  wallet: createWalletRepository(client, displayCurrency),
  warehouse: createWarehouseRepository(client),
};
