import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogDiscovery, Product } from '@/core/contracts/catalog';
import { useAccountStore } from '@/core/state/useStore';
import { highlightedIds } from '@/features/search/searchFilters';
import { searchPage, type SearchRequest } from '@/features/search/searchPage';
import { type PagedList, usePagedList } from '@/ui/hooks/usePagedList';

const NOTHING: CatalogDiscovery = { collections: [], featured: [] };

export type SearchResults = PagedList<Product>;

type Search = Omit<SearchRequest, 'text' | 'discovery'> & {
  /** Null until something is searched for; an empty text finds everything. */
  text: string | null;
  discovery?: CatalogDiscovery;
  /** What the catalogue is limited to, such as a shop. */
  within?: string;
  enabled?: boolean;
};

/** The products of a search, for `VelmoraList`. Begins anew with every other text, filter and currency. */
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
