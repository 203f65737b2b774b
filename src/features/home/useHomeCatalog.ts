import { useState } from 'react';
import type { CatalogRepository, Product } from '@/core/contracts/catalog';
import { homeQuery } from '@/features/home/homeCatalog';
import { useOnReturn } from '@/ui/hooks/useOnFocus';
import { uniqueById, usePagedList } from '@/ui/hooks/usePagedList';

/** The catalogue, page by page. While `enabled` is false, it loads nothing, and afterwards it begins again. */
export function useHomeCatalog(catalog: Pick<CatalogRepository, 'list'>, platform?: string, sort = 'relevance', enabled = true) {
  // a return to the app also begins another list
  const [openedAt, setOpenedAt] = useState(Date.now);
  useOnReturn((to) => {
    if (to === 'app') setOpenedAt(Date.now());
  });
  const load = (page: number) => catalog.list(homeQuery(page, sort, platform));
  const list = usePagedList(['home', platform, sort, enabled && openedAt], load, { keyOf, enabled, isPublic: true });

  const { data, error, retry, reload, pages, isComplete } = list;
  const status = error ? 'error' : list.loading || list.loadingMore ? 'loading' : isComplete ? 'end' : 'ready';
  // This doesn't change when more pages are loaded, so components that show only the start aren't drawn again.
  const firstPage = uniqueById(pages[0]?.items ?? NONE, keyOf);
  const start = { firstPage, status: firstPage.length > 0 ? 'ready' : status, loadInitial: reload } as const;
  return { start, all: { products: data ?? NONE, status, retry, loadMore: list.loadMore } as const };
}

const keyOf = ({ id }: Product) => id;

const NONE: Product[] = [];
