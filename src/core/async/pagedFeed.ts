import { createStore } from 'zustand/vanilla';
import type { PageResult } from '@/core/contracts/page';
import { createLatest } from './latest';

/** What a page must have. An answer may hold more, such as a summary of all reviews. */
export type FeedPage<T> = Pick<PageResult<T>, 'items' | 'total'>;

export type PagedFeed<T, Page extends FeedPage<T> = FeedPage<T>> = {
  items: T[];
  /** How many items the pages held, repeated ones included. */
  received: number;
  total: number;
  nextPage: number;
  status: 'loading' | 'ready' | 'end' | 'error';
  /** The page that `status` is about. */
  askedPage: number;
  error?: unknown;
  newestAnswer?: Page;
};

/** What a list holds once a page has been added to it. */
export type Progress<T> = { items: T[]; received: number; total: number; /** How many items were new. */ added: number };

/** The total may promise more than there is: a page without anything new ends the list too. */
const hasEverything = ({ items, total, added }: Progress<unknown>) => added === 0 || items.length >= total;

/**
 * A list that grows by pages and shows nothing twice. It loads one page at a time; starting again drops the answer that
 * is still on its way.
 */
export function createPagedFeed<T, Page extends FeedPage<T> = FeedPage<T>>(
  keyOf: (item: T) => string,
  isEnd: (progress: Progress<T>) => boolean = hasEverything,
) {
  const empty: PagedFeed<T, Page> = { items: [], received: 0, total: 0, nextPage: 1, askedPage: 1, status: 'loading' };
  const store = createStore<PagedFeed<T, Page>>()(() => empty);
  const latest = createLatest();
  let load: ((page: number) => Promise<Page>) | undefined;
  let busy = false;

  async function read(page: number): Promise<void> {
    if (!load) return;
    const { isCurrent } = latest.begin();
    busy = true;
    store.setState({ status: 'loading', askedPage: page, error: undefined });
    let outcome: Partial<PagedFeed<T, Page>>;
    try {
      const answer = await load(page);
      const before = page === 1 ? empty : store.getState();
      const items = appendUnique(before.items, answer.items, keyOf);
      const received = before.received + answer.items.length;
      const { total } = answer;
      const atEnd = isEnd({ items, received, total, added: items.length - before.items.length });
      outcome = { items, received, total, nextPage: page + 1, newestAnswer: answer, status: atEnd ? 'end' : 'ready' };
    } catch (error) {
      outcome = { status: 'error', error };
    }
    if (!isCurrent()) return;
    busy = false;
    store.setState(outcome);
  }

  async function restart(): Promise<void> {
    if (!load) return;
    store.setState(empty, true);
    await read(1);
  }

  return {
    store,
    start(from: (page: number) => Promise<Page>): Promise<void> {
      load = from;
      return restart();
    },
    restart,
    /** Starts again, but shows the old list until the first page is there. */
    refresh: () => read(1),
    /** Asks again for the page that failed. */
    retry: () => read(store.getState().askedPage),
    async loadMore(): Promise<void> {
      const { status, items, nextPage } = store.getState();
      if (!busy && status !== 'end' && items.length > 0) await read(nextPage);
    },
    /** Keeps the items, and ignores the answer that is still on its way. */
    stop(): void {
      latest.close();
      load = undefined;
      busy = false;
    },
  };
}

/** Adds only items that the list doesn't hold yet. */
export function appendUnique<T>(held: T[], arrived: T[], keyOf: (item: T) => string): T[] {
  const known = new Set(held.map(keyOf));
  return [...held, ...arrived.filter((item) => !known.has(keyOf(item)) && known.add(keyOf(item)))];
}
