import { clientOptions, displayCurrency } from '@/backend/app/session';
import { createHttpClient } from '@/backend/client/http';
import { createAccountRepository } from '@/backend/repositories/account';
import { createCatalogRepository } from '@/backend/repositories/catalog';
import { createContentRepository } from '@/backend/repositories/content';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';

const client = createHttpClient(clientOptions);

export const mobileRepositories = {
  account: createAccountRepository(client),
  catalog: createCatalogRepository(client, displayCurrency),
  content: createContentRepository(client),
  wallet: createWalletRepository(client, displayCurrency),
  warehouse: createWarehouseRepository(client),
};
