import type { FeedPage } from '@/core/async/pagedFeed';
import type { Ticket } from '@/core/async/latest';
import type { CatalogDiscovery, CatalogQuery, CatalogRepository, Product } from '@/core/contracts/catalog';
import { filterProducts, needsLocalFilters, type SearchFilters } from '@/features/search/searchFilters';
import { isLinkSearch } from '@/features/search/searchText';

/** The catalogue, or a wrapper that searches only one shop. */
export type SearchCatalog = Pick<CatalogRepository, 'list' | 'searchLink'>;

export type SearchRequest = {
  catalog: SearchCatalog;
  text: string;
  filters: SearchFilters;
  discovery: CatalogDiscovery;
  /** With an English locale, the catalogue also sends English titles. */
  locale?: string;
};

const PAGE_SIZE = 24;
const FILTERED_PAGE_SIZE = 100;
const MOST_REQUESTS = 101;

/**
 * Loads one page of results. The backend can't filter by price and highlights. With such filters this loads all
 * products, filters them on the phone and returns them as a single page.
 */
export async function searchPage(request: SearchRequest, page: number, ticket: Ticket): Promise<FeedPage<Product>> {
  const { catalog, text, filters, discovery, locale } = request;
  const passing = (products: Product[]) => {
    const items = filterProducts(products, filters, discovery);
    return { items, total: items.length };
  };
  if (isLinkSearch(text)) {
    if (!catalog.searchLink) throw new Error('LINK_SEARCH_UNAVAILABLE');
    return passing([await catalog.searchLink(text)]);
  }
  const { sort, platforms } = filters;
  const query = { search: text, locale, sort, ...(platforms.length > 0 && { platforms }) };
  if (!needsLocalFilters(filters)) return catalog.list({ ...query, page, size: PAGE_SIZE });
  return passing(await readAll(catalog, query, ticket));
}

async function readAll(catalog: SearchCatalog, query: CatalogQuery, ticket: Ticket): Promise<Product[]> {
  const found = new Map<string, Product>();
  let received = 0;
  for (let page = 1; page <= MOST_REQUESTS; page++) {
    const { items, total } = await ticket.whileCurrent(catalog.list({ ...query, page, size: FILTERED_PAGE_SIZE }));
    for (const product of items) found.set(product.id, product);
    received += items.length;
    if (received >= total) return [...found.values()];
    if (items.length === 0) break;
  }
  // an incomplete list would look complete, with a wrong number of results
  throw new Error('NARROW_SEARCH_REQUIRED');
}
