import type { CatalogQuery } from '@/core/contracts/catalog';
import type { SearchCatalog } from '@/features/search/searchPage';

/** The catalogue of one shop. `productId` is the id of any of its products. */
export const storeCatalog = (catalog: SearchCatalog, productId: string, platform?: string): SearchCatalog => ({
  searchLink: catalog.searchLink,
  async list(query: CatalogQuery) {
    const { platforms = [], page = 1, size = 0 } = query;
    const isElsewhere = platform && platforms.length > 0 && !platforms.includes(platform);
    return isElsewhere ? { items: [], page, size, total: 0 } : catalog.list({ ...query, merchantProductId: productId });
  },
});
