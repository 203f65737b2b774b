import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import { createPagedFeed, type FeedPage, type Progress, type ReadPage } from '@/core/async/pagedFeed';
import { ownerStore } from '@/core/state/owner';
import type { Loadable } from '@/ui/hooks/useLoad';
import { useOnReturn } from '@/ui/hooks/useOnFocus';

type Options<T> = {
  keyOf(item: T): string;
  /** Whether this was the last page. By default, the list ends when it has `total` items or when a page has no new ones. */
  isEnd?(progress: Progress<T>): boolean;
  /** As for `useLoad`. On a return, the customer keeps their place in the list. */
  on?: 'open' | 'focus';
  enabled?: boolean;
  /** The data is the same for all customers, so it stays when another customer signs in. */
  isPublic?: boolean;
};

export type PagedList<T, Page = unknown> = Loadable<T[]> & {
  /** There are pages after the loaded ones. Like `isComplete`, it doesn't change while the list is loaded again. */
  hasMore: boolean;
  isComplete: boolean;
  loadMore(): void;
  loadingMore: boolean;
  /** "Load more" failed, not the first page. */
  moreFailed: boolean;
  total: number;
  /** Replaces the item with the same key, for example after a vote. */
  replace(item: T): void;
  /** The backend's last page, for other data in it, such as a summary. */
  newestAnswer: Page | undefined;
};

/**
 * `useLoad` for a list with pages. The key identifies the list and its filters. A page that was requested with another
 * filter or for another customer is ignored.
 */
export function usePagedList<T, Page extends FeedPage<T>>(
  key: readonly unknown[],
  load: ReadPage<Page & FeedPage<T>>,
  { keyOf, isEnd, enabled = true, isPublic = false, on = isPublic ? 'open' : 'focus' }: Options<T>,
): PagedList<T, Page> {
  const owner = useStore(ownerStore, (state) => state.owner);
  const id = JSON.stringify([isPublic || owner, ...key]);
  const open = () => ({ id, feed: createPagedFeed<T, Page>(keyOf, isEnd) });
  const [list, setList] = useState(open);
  if (list.id !== id) setList(open);

  const { feed } = list;
  const loadPage = useEffectEvent(load);
  useEffect(() => {
    if (!enabled) return undefined;
    void feed.start((page, ticket) => loadPage(page, ticket));
    return () => feed.stop();
  }, [feed, enabled]);
  useOnReturn(() => {
    if (on === 'focus' && enabled) void feed.renew();
  });

  const { items, status, isComplete, askedPage, nextPage, total, error, newestAnswer } = useStore(feed.store);
  const hasAnswer = nextPage > 1;
  return {
    data: hasAnswer ? items : undefined,
    total,
    newestAnswer,
    error,
    failed: status === 'error' && !hasAnswer,
    loading: status === 'loading' && askedPage === 1,
    loadingMore: status === 'loading' && askedPage > 1,
    moreFailed: status === 'error' && askedPage > 1,
    hasMore: hasAnswer && !isComplete && status !== 'error',
    isComplete,
    retry: () => void feed.retry(),
    // the lists of the shop can have hundreds of pages, and customers refresh them at the top
    reload: isPublic ? feed.refresh : feed.renew,
    replace: feed.replace,
    loadMore: () => void feed.loadMore(),
  };
}
