import { createStore } from 'zustand/vanilla';
import type { PageResult } from '@/core/contracts/page';
import { createLatest, type Ticket } from './latest';

/** What a page must have. An answer may hold more, such as a summary of all reviews. */
export type FeedPage<T> = Pick<PageResult<T>, 'items' | 'total'>;

/** Reads one page. One that takes several requests can stop early, by the ticket, once nobody waits for it. */
export type ReadPage<Page> = (page: number, ticket: Ticket) => Promise<Page>;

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
  let load: ReadPage<Page> | undefined;
  let busy = false;

  async function read(page: number): Promise<void> {
    if (!load) return;
    const ticket = latest.begin();
    busy = true;
    store.setState({ status: 'loading', askedPage: page, error: undefined });
    let outcome: Partial<PagedFeed<T, Page>>;
    try {
      const answer = await load(page, ticket);
      const before = page === 1 ? empty : store.getState();
      const items = mergeById(before.items, answer.items, keyOf);
      const received = before.received + answer.items.length;
      const { total } = answer;
      const atEnd = isEnd({ items, received, total, added: items.length - before.items.length });
      outcome = { items, received, total, nextPage: page + 1, newestAnswer: answer, status: atEnd ? 'end' : 'ready' };
    } catch (error) {
      outcome = { status: 'error', error };
    }
    if (!ticket.isCurrent()) return;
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
    start(from: ReadPage<Page>): Promise<void> {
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
    /** Shows an item as it is now, where it stands in the list. */
    replace(item: T): void {
      const asNow = (held: T) => (keyOf(held) === keyOf(item) ? item : held);
      store.setState(({ items }) => ({ items: items.map(asNow) }));
    },
    /** Keeps the items, and ignores the answer that is still on its way. */
    stop(): void {
      latest.close();
      load = undefined;
      busy = false;
    },
  };
}

/** Nothing twice: what came again keeps its place, as it is now. */
function mergeById<T>(held: T[], arrived: T[], keyOf: (item: T) => string): T[] {
  return [...new Map([...held, ...arrived].map((item) => [keyOf(item), item])).values()];
}
