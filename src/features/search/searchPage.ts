import type { Ticket } from '@/core/async/latest';
import type { CatalogDiscovery, CatalogQuery, CatalogRepository, Product } from '@/core/contracts/catalog';
import type { PageResult } from '@/core/contracts/page';
import { filterProducts, needsLocalFilters, type SearchFilters } from '@/features/search/searchFilters';
import { isLinkSearch } from '@/features/search/searchText';
import type { FeedPage } from '@/ui/hooks/usePagedList';

/** The catalogue, or a wrapper that searches only one shop. */
export type SearchCatalog = Pick<CatalogRepository, 'list' | 'searchLink' | 'addEnglishTitles'>;

export type SearchRequest = {
  catalog: SearchCatalog;
  text: string;
  filters: SearchFilters;
  discovery: CatalogDiscovery;
  /** The shop and the currency: what else makes two lists different. */
  scope?: string;
};

const PAGE_SIZE = 24;
const FILTERED_PAGE_SIZE = 100;
const MOST_REQUESTS = 101;
const READ_AHEAD = 4;

/**
 * Loads one page of results. The backend can't filter by price and highlights. With such filters this loads all
 * products, filters them on the phone and returns them as a single page.
 */
export async function searchPage(request: SearchRequest, page: number, ticket: Ticket): Promise<FeedPage<Product>> {
  const { catalog, text, filters, discovery } = request;
  const passing = (products: Product[]) => {
    const items = filterProducts(products, filters, discovery);
    return { items, total: items.length };
  };
  if (isLinkSearch(text)) {
    if (!catalog.searchLink) throw new Error('LINK_SEARCH_UNAVAILABLE');
    return passing([await catalog.searchLink(text)]);
  }
  const { sort, platforms } = filters;
  const query = { search: text, sort, ...(platforms.length > 0 && { platforms }) };
  if (!needsLocalFilters(filters)) return catalog.list({ ...query, page, size: PAGE_SIZE });
  return passing(await readAll(request, query, ticket));
}

async function readAll(request: SearchRequest, query: CatalogQuery, ticket: Ticket): Promise<Product[]> {
  const readPage = pagesOf(request, query);
  const found = new Map<string, Product>();
  let received = 0;
  for (let page = 1; page <= MOST_REQUESTS; page++) {
    const { items, total, leftOut = 0 } = await ticket.whileCurrent(readPage(page));
    for (const product of items) found.set(product.id, product);
    received += items.length + leftOut;
    if (received >= total) return [...found.values()];
    if (items.length === 0 || total > MOST_REQUESTS * FILTERED_PAGE_SIZE) break;
    const last = Math.min(page + READ_AHEAD, Math.ceil(total / FILTERED_PAGE_SIZE));
    for (let next = page + 1; next <= last; next++) void readPage(next);
  }
  forgetPages();
  // an incomplete list would look complete, with a wrong number of results
  throw new Error('NARROW_SEARCH_REQUIRED');
}

/** The pages of the list that was read last. */
let newest: { id: string; readAt: number; pages: Map<number, Promise<PageResult<Product>>> } | undefined;
const FRESH_MS = 60_000;

/**
 * The filters of the phone don't change what it has to load. So the filter panel counts the same pages for every price,
 * and the results then take them over.
 */
function pagesOf({ catalog, scope }: SearchRequest, query: CatalogQuery) {
  const id = JSON.stringify([scope, query]);
  // not `performance.now()`, which stands still while the phone sleeps
  const isFresh = newest?.id === id && Math.abs(Date.now() - newest.readAt) < FRESH_MS;
  const list = isFresh && newest ? newest : { id, readAt: 0, pages: new Map() };
  newest = list;
  return (page: number): Promise<PageResult<Product>> => {
    const held = list.pages.get(page);
    if (held) return held;
    const asked = catalog.list({ ...query, page, size: FILTERED_PAGE_SIZE });
    list.pages.set(page, asked);
    list.readAt = Date.now();
    asked.catch(() => list.pages.delete(page));
    return asked;
  };
}

/** Call it when the customer wants to see the newest products. */
export const forgetPages = (): void => {
  newest = undefined;
};
