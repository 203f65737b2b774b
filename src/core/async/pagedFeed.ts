import { createStore } from 'zustand/vanilla';
import type { PageResult } from '@/core/contracts/page';
import { createLatest } from './latest';

export type PagedFeed<T> = {
  items: T[];
  nextPage: number;
  total: number;
  status: 'loading' | 'ready' | 'end' | 'error';
};

export type FeedSource<T> = {
  load(page: number): Promise<PageResult<T>>;
  /** Whether nothing follows this page. It has already been added to `items`, as far as it was new. */
  isEnd(page: PageResult<T>, items: T[], added: number): boolean;
};

/**
 * A list that grows by pages and never shows a thing twice. Starting again replaces whatever is under way; a further
 * page waits until nothing is, and one that failed is asked for again.
 */
export function createPagedFeed<T extends { id: string }>() {
  const none: PagedFeed<T> = { items: [], nextPage: 1, total: 0, status: 'loading' };
  const store = createStore<PagedFeed<T>>()(() => none);
  const latest = createLatest();
  let source: FeedSource<T> | undefined;
  let busy = false;

  async function read(held: PagedFeed<T>): Promise<void> {
    if (!source) return;
    const { load, isEnd } = source;
    const { isCurrent } = latest.begin();
    busy = true;
    store.setState({ ...held, status: 'loading' });
    let outcome: PagedFeed<T> = { ...held, status: 'error' };
    try {
      const page = await load(held.nextPage);
      const items = appendUnique(held.items, page.items);
      const status = isEnd(page, items, items.length - held.items.length) ? 'end' : 'ready';
      outcome = { items, nextPage: held.nextPage + 1, total: page.total, status };
    } catch {
      // the outcome says so
    }
    if (!isCurrent()) return;
    busy = false;
    store.setState(outcome);
  }

  return {
    store,
    start(from: FeedSource<T>): Promise<void> {
      source = from;
      return read(none);
    },
    restart: () => read(none),
    async loadMore(): Promise<void> {
      const held = store.getState();
      if (!busy && held.status !== 'end' && held.items.length > 0) await read(held);
    },
    /** Keeps what is shown, and drops what is on its way. */
    stop(): void {
      latest.close();
      source = undefined;
      busy = false;
    },
  };
}

/** What was there stays in its place; of what arrives, only the new is added. */
export function appendUnique<T extends { id: string }>(held: T[], arrived: T[]): T[] {
  const known = new Set(held.map(({ id }) => id));
  return [...held, ...arrived.filter(({ id }) => !known.has(id) && known.add(id))];
}
