/*
 * Turns the address and the customer's choices into one catalog query and loads its products page
 * by page. useChosen holds search and filters and keeps them in step with the address. useShop
 * resolves the category, builds the query and returns the data together with the functions that
 * change it. Those functions all go through show, so state and address change together.
 */
import { useState } from 'react';
import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogRepository, Product } from '@/core/contracts/catalog';
import { findCatalogCategory } from '@/core/rules/categoryTree';
import { useAccountStore } from '@/core/state/useStore';
import { useCategories } from '@/features/catalog/useCategories';
import { usePagedList } from '@/ui/hooks/usePagedList';
import { useParams, useSetParams } from '@/ui/hooks/useParams';

export type ShopCatalog = Pick<CatalogRepository, 'list' | 'getCategories'>;
export type CatalogSort = 'relevance' | 'rating_desc' | 'price_asc' | 'price_desc';

export type CatalogFilters = {
  /** A category's id, or the slug or code from a link. */
  category?: string;
  channel?: string;
  sort: CatalogSort;
};

export type Shop = ReturnType<typeof useShop>;

const PAGE_SIZE = 24;

/** The products, categories and filters of the shop page. */
export function useShop(catalog: ShopCatalog) {
  const { search, filters, show, platform } = useChosen();
  const categories = useCategories(catalog);
  const category = findCatalogCategory(categories.categories, filters.category);
  // Part of the list's key, so it must hold everything that changes the result. Empty options are
  // left out instead of being sent as undefined.
  const query = {
    search: search.trim(),
    sort: filters.sort,
    includeDescendants: true,
    ...(platform && { platforms: [platform] }),
    ...(filters.channel && { channels: [filters.channel] }),
    // if the categories could not be loaded, the backend can still find this one by its slug
    ...(category ? { categoryId: category.id } : filters.category && { categorySlug: filters.category }),
  };
  // Is in the list's key but not in the query, so lists in different currencies are kept apart.
  const currency = useAccountStore(mobileSessionStore, (state) => state.currency);
  // With a category in the filter, loading waits for the categories to arrive or fail. Otherwise
  // it would ask by slug first and again by id. For a total of 50 the pages bring 24, 48 and then
  // 50 items, and the third is the last.
  const products = usePagedList(['shop', query, currency], (page) => catalog.list({ ...query, page, size: PAGE_SIZE }), {
    keyOf,
    // the backend's total also counts repeated products
    isEnd: ({ received, total }) => received >= total,
    enabled: !filters.category || categories.status !== 'loading',
    isPublic: true,
  });

  return {
    search,
    setSearch: (text: string) => show({ search: text }),
    filters,
    setFilters: (chosen: CatalogFilters) => show({ filters: chosen }),
    categories,
    category,
    products,
    // An explicit undefined overwrites the old value, so choosing an undefined category clears it.
    // Filters not named stay.
    choose: (changes: Partial<CatalogFilters>) => show({ filters: { ...filters, ...changes } }),
    browseAll: () => show({ search: '', filters: { sort: 'relevance' } }),
  };
}

const keyOf = ({ id }: Product) => id;

/** Search text and category are also in the address. A link replaces them, but keeps channel and order. */
function useChosen() {
  const { q, query, category, platform } = useParams('q', 'query', 'category', 'platform');
  const setParams = useSetParams();
  // q wins over query, even when it is empty. A category of only spaces counts as none.
  const route = { search: q ?? query ?? '', category: category?.trim() || undefined };
  const [followed, follow] = useState(route);
  const [search, showSearch] = useState(route.search);
  const [filters, showFilters] = useState<CatalogFilters>({ category: route.category, sort: 'relevance' });
  // Runs during rendering, so old results are not shown for a new link. The fields are compared
  // because route is a new object each time, and follow has to be called or this would repeat
  // forever.
  if (followed.search !== route.search || followed.category !== route.category) {
    follow(route);
    showSearch(route.search);
    showFilters({ ...filters, category: route.category });
  }
  const show = (next: { search?: string; filters?: CatalogFilters }) => {
    const chosen = { search, filters, ...next };
    showSearch(chosen.search);
    showFilters(chosen.filters);
    // query is removed as well. On a link with query=tea, clearing the search would otherwise
    // bring "tea" back, since q is then missing.
    setParams({ q: chosen.search || undefined, query: undefined, category: chosen.filters.category });
  };
  return { search, filters, show, platform };
}
