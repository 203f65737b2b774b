import { useEffect, useEffectEvent } from 'react';
import type { PagedList } from '@/ui/hooks/usePagedList';

/** About as many rows as a screen shows. */
const ENOUGH = 10;

/**
 * For a filter or a search that looks at the loaded pages only. `found` are the items that pass it. While there are too few,
 * this loads older pages, so that "nothing found" is true for the whole list.
 */
export function useFiltered<List extends PagedList<T>, T>(list: List, found: T[] | undefined, looksFurther = true): List {
  const isBusy = list.loading || list.loadingMore;
  const wantsMore = looksFurther && list.hasMore && !isBusy && found !== undefined && found.length < ENOUGH;
  const loadMore = useEffectEvent(list.loadMore);
  useEffect(() => {
    if (wantsMore) loadMore();
  }, [wantsMore]);
  const isSearching = found?.length === 0 && looksFurther && !list.isComplete && !list.error;
  return { ...list, data: isSearching ? undefined : found, failed: !found?.length && !!list.error };
}
