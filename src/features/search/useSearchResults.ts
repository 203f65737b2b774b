import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogDiscovery, Product } from '@/core/contracts/catalog';
import { useAccountStore } from '@/core/state/useStore';
import { highlightedIds } from '@/features/search/searchFilters';
import { searchPage, type SearchRequest } from '@/features/search/searchPage';
import { type PagedList, usePagedList } from '@/ui/hooks/usePagedList';

const NOTHING: CatalogDiscovery = { collections: [], featured: [] };

export type SearchResults = PagedList<Product>;

type Search = Omit<SearchRequest, 'text' | 'discovery'> & {
  /** Null before the first search. An empty text finds all products. */
  text: string | null;
  discovery?: CatalogDiscovery;
  /** The product id of the shop, if `catalog` searches only one shop. */
  within?: string;
  enabled?: boolean;
};

/** Search results for `VelmoraList`. Another text, filter or currency starts a new search. */
export function useSearchResults({ text, discovery = NOTHING, within, enabled = true, ...search }: Search): SearchResults {
  const currency = useAccountStore(mobileSessionStore, (state) => state.currency);
  const { filters, locale } = search;
  const highlighted = highlightedIds(filters.highlights, discovery);
  return usePagedList(
    ['search', within, text, filters, highlighted, locale, currency],
    (page, ticket) => searchPage({ ...search, text: text ?? '', discovery }, page, ticket),
    { keyOf, enabled: enabled && text !== null, isPublic: true },
  );
}

const keyOf = ({ id }: Product) => id;
