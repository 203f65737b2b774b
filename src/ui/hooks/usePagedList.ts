import { type InfiniteData, useInfiniteQuery } from '@tanstack/react-query';
import { useId, useRef } from 'react';
import { type Ticket, ticketOf } from '@/core/async/latest';
import type { PageResult } from '@/core/contracts/page';
import { changeLoaded, queries, useOwnKey } from '@/ui/hooks/queries';
import type { Loadable } from '@/ui/hooks/useLoad';
import { useOnReturn } from '@/ui/hooks/useOnFocus';

/** What a page must have. An answer may hold more, such as a summary of all reviews. */
export type FeedPage<T> = Pick<PageResult<T>, 'items' | 'total' | 'leftOut'>;

/**
 * What the loaded pages contain: `received` also counts repeated items, and `added` are the new ones of the last page.
 * `total` doesn't count what can't be read, or the list would never be complete.
 */
type Progress<T> = { items: T[]; received: number; total: number; added: number };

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
  /** The backend's answers, for other data in them, such as a summary. */
  pages: Page[];
};

/**
 * `useLoad` for a list with pages. The key identifies the list and its filters. A page that needs several requests can
 * check the ticket between them, and stop when it is not current.
 */
export function usePagedList<T, Page extends FeedPage<T>>(
  key: readonly unknown[],
  load: (page: number, ticket: Ticket) => Promise<Page & FeedPage<T>>,
  { keyOf, isEnd = hasEverything, enabled = true, isPublic = false, on = isPublic ? 'open' : 'focus' }: Options<T>,
): PagedList<T, Page> {
  // each screen has its own list of the shop, or a refresh on one would take the pages away from the other
  const screen = useId();
  const queryKey = useOwnKey(['pages', ...key, isPublic && screen], isPublic);
  const query = {
    queryKey,
    // rows that load more about themselves do it again when they are new objects
    structuralSharing: false,
    queryFn: ({ pageParam, signal }: { pageParam: number; signal: AbortSignal }): Promise<Page> =>
      load(pageParam, ticketOf(signal)),
    initialPageParam: 1,
    getNextPageParam: (_: Page, pages: Page[], page: number) => (isEnd(progressOf(pages, keyOf)) ? undefined : page + 1),
  };
  const { data, error, isError, isPending, isFetching, isFetchingNextPage, isFetchNextPageError, hasNextPage, fetchNextPage } =
    useInfiniteQuery({ ...query, enabled }, queries);

  const isRenewing = isFetching && !isFetchingNextPage;
  const renew = () => {
    // a first load that hangs would be continued, not replaced
    if (!data) void queries.cancelQueries({ queryKey, exact: true }, { silent: true });
    return queries.refetchQueries({ queryKey, exact: true, type: 'active' });
  };
  const startAgain = async () => {
    void queries.cancelQueries({ queryKey, exact: true });
    await queries.infiniteQuery({ ...query, pages: 1 }).catch(() => {});
  };
  // the lists of the shop can have hundreds of pages, and customers refresh them at the top
  const reload = isPublic ? startAgain : renew;
  // A new load cancels the one that is running. "Load more" comes first, because reading all pages again can take long.
  const isPostponed = useRef(false);
  const loadMore = async () => {
    if (!hasNextPage) return;
    isPostponed.current ||= isRenewing;
    const { isFetchNextPageError: hasFailed } = await fetchNextPage({ cancelRefetch: isRenewing });
    // the next load would replace the message, which the customer sees at the end of the list
    if (hasFailed || !isPostponed.current) return;
    isPostponed.current = false;
    void renew();
  };
  useOnReturn(async () => {
    if (on !== 'focus' || !enabled) return;
    if (isFetchingNextPage) await fetchNextPage({ cancelRefetch: false });
    void renew();
  });

  const loaded = data && progressOf(data.pages, keyOf);
  return {
    data: loaded?.items,
    total: loaded?.total ?? 0,
    pages: data?.pages ?? [],
    error: isFetching ? undefined : error,
    failed: isError && !data,
    loading: isPending || isRenewing,
    loadingMore: isFetchingNextPage,
    moreFailed: isFetchNextPageError && !isFetching,
    hasMore: hasNextPage && (isFetching || !isError),
    isComplete: !!data && !hasNextPage,
    retry: () => void (isFetchNextPageError ? loadMore() : reload()),
    reload,
    loadMore: () => void loadMore(),
    replace(item) {
      const asNow = (held: T) => (keyOf(held) === keyOf(item) ? item : held);
      changeLoaded<InfiniteData<Page>>(
        queryKey,
        (now) => now && { ...now, pages: now.pages.map((page) => ({ ...page, items: page.items.map(asNow) })) },
      );
    },
  };
}

/** The backend's total can be too high, so a page without new items also ends the list. */
const hasEverything = ({ items, total, added }: Progress<unknown>) => added === 0 || items.length >= total;

function progressOf<T>(pages: FeedPage<T>[], keyOf: (item: T) => string): Progress<T> {
  const known = new Map<string, T>();
  let [received, before, missing] = [0, 0, 0];
  for (const { items, leftOut = 0 } of pages) {
    before = known.size;
    received += items.length;
    missing += leftOut;
    for (const item of items) known.set(keyOf(item), item);
  }
  return { items: [...known.values()], received, total: (pages.at(-1)?.total ?? 0) - missing, added: known.size - before };
}

/** An item that arrives again keeps its place and takes the new content. */
export const uniqueById = <T>(items: T[], keyOf: (item: T) => string): T[] => [
  ...new Map(items.map((item) => [keyOf(item), item])).values(),
];
