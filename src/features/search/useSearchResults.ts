import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogDiscovery, Product } from '@/core/contracts/catalog';
import { useAccountStore } from '@/core/state/useStore';
import { highlightedIds } from '@/features/search/searchFilters';
import { useEnglishTitles } from '@/features/search/useEnglishTitles';
import { forgetPages, searchPage, type SearchRequest } from '@/features/search/searchPage';
import { type PagedList, usePagedList } from '@/ui/hooks/usePagedList';

const NOTHING: CatalogDiscovery = { collections: [], featured: [] };

export type SearchResults = PagedList<Product>;

type Search = Omit<SearchRequest, 'text' | 'discovery'> & {
  /** With "en", English titles are added when they arrive. */
  locale?: string;
  /** Null before the first search. An empty text finds all products. */
  text: string | null;
  discovery?: CatalogDiscovery;
  /** The product id of the shop, if `catalog` searches only one shop. */
  within?: string;
  enabled?: boolean;
};

/** Search results for `VelmoraList`. Another text, filter or currency starts a new search. */
export function useSearchResults({
  text,
  discovery = NOTHING,
  within,
  enabled = true,
  locale,
  ...search
}: Search): SearchResults {
  const currency = useAccountStore(mobileSessionStore, (state) => state.currency);
  const { filters, catalog } = search;
  const highlighted = highlightedIds(filters.highlights, discovery);
  const scope = JSON.stringify([within, currency]);
  const results = usePagedList(
    ['search', text, filters, highlighted, locale, scope],
    (page, ticket) => searchPage({ ...search, text: text ?? '', discovery, scope }, page, ticket),
    { keyOf, enabled: enabled && text !== null, isPublic: true },
  );
  const { products, askAgain } = useEnglishTitles(results.data, locale === 'en' ? catalog : undefined);
  const reload = () => {
    forgetPages();
    askAgain();
    return results.reload();
  };
  return { ...results, data: products, reload };
}

const keyOf = ({ id }: Product) => id;
