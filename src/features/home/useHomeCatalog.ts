import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { createPagedFeed } from '@/core/async/pagedFeed';
import type { CatalogRepository, Product } from '@/core/contracts/catalog';
import { useOnReturn } from '@/ui/hooks/useOnFocus';

export const HOME_PAGE_SIZE = 12;

/** The catalogue, page by page. While `enabled` is false, it loads nothing and keeps its products. */
export function useHomeCatalog(catalog: Pick<CatalogRepository, 'list'>, platform?: string, sort = 'relevance', enabled = true) {
  const [feed] = useState(() => createPagedFeed<Product>(({ id }) => id));
  useEffect(() => {
    if (!enabled) return undefined;
    void feed.start((page) => catalog.list({ page, size: HOME_PAGE_SIZE, sort, ...(platform && { platforms: [platform] }) }));
    return () => feed.stop();
  }, [feed, catalog, platform, sort, enabled]);
  useOnReturn((to) => {
    if (to === 'app') void feed.restart();
  });

  // These two don't change when more pages are loaded, so components that show only the start aren't drawn again.
  const firstPage = useStore(
    feed.store,
    useShallow(({ items }) => items.slice(0, HOME_PAGE_SIZE)),
  );
  const status = useStore(feed.store, (list) => (list.items.length > 0 ? 'ready' : list.status));
  return { store: feed.store, firstPage, status, loadInitial: feed.restart, loadMore: feed.loadMore };
}
