import { createStore } from 'zustand/vanilla';
import type { PageResult } from '@/core/contracts/page';
import { createLatest, type Ticket } from './latest';

/** What a page must have. An answer may hold more, such as a summary of all reviews. */
export type FeedPage<T> = Pick<PageResult<T>, 'items' | 'total'>;

/**
 * Reads one page. A page that needs several requests can check
 * the ticket between them, and stop when it is not current.
 */
export type ReadPage<Page> = (page: number, ticket: Ticket) => Promise<Page>;

type PagedFeed<T, Page extends FeedPage<T> = FeedPage<T>> = {
  items: T[];
  /** How many items the pages contained, including repeated ones. */
  received: number;
  total: number;
  nextPage: number;
  status: 'loading' | 'ready' | 'end' | 'error';
  /** The last page is loaded. This stays true while the list is loaded again. */
  isComplete: boolean;
  /** The page that was requested last. */
  askedPage: number;
  error?: unknown;
  newestAnswer?: Page;
};

/** What a list holds once a page has been added to it. */
export type Progress<T> = { items: T[]; received: number; total: number; /** How many items were new. */ added: number };

/** The backend's total can be too high, so a page without new items also ends the list. */
const hasEverything = ({ items, total, added }: Progress<unknown>) => added === 0 || items.length >= total;

/**
 * A list that is loaded page by page and shows each item once. It loads one page at a time. A restart ignores the
 * answer of the request before it.
 */
export function createPagedFeed<T, Page extends FeedPage<T> = FeedPage<T>>(
  keyOf: (item: T) => string,
  isEnd: (progress: Progress<T>) => boolean = hasEverything,
) {
  const empty: PagedFeed<T, Page> = {
    items: [],
    received: 0,
    total: 0,
    nextPage: 1,
    askedPage: 1,
    status: 'loading',
    isComplete: false,
  };
  const store = createStore<PagedFeed<T, Page>>()(() => empty);
  const latest = createLatest();
  let load: ReadPage<Page> | undefined;
  let busy = false;
  let lastRead: [first: number, last: number] = [1, 1];

  /** The old items stay until the last of these pages has arrived. */
  async function read(first: number, last = first): Promise<void> {
    if (!load) return;
    const ticket = latest.begin();
    busy = true;
    lastRead = [first, last];
    store.setState({ status: 'loading', askedPage: first, error: undefined });
    let outcome: Partial<PagedFeed<T, Page>> = first === 1 ? empty : store.getState();
    try {
      for (let page = first; page <= last && outcome.status !== 'end'; page++) {
        outcome = withPage(outcome as PagedFeed<T, Page>, await load(page, ticket));
        if (!ticket.isCurrent()) return;
      }
    } catch (error) {
      outcome = { status: 'error', error };
    }
    if (!ticket.isCurrent()) return;
    busy = false;
    store.setState(outcome);
  }

  function withPage(before: PagedFeed<T, Page>, answer: Page): PagedFeed<T, Page> {
    const items = mergeById(before.items, answer.items, keyOf);
    const received = before.received + answer.items.length;
    const { total } = answer;
    const isComplete = isEnd({ items, received, total, added: items.length - before.items.length });
    const nextPage = before.nextPage + 1;
    const status = isComplete ? 'end' : 'ready';
    return { ...before, items, received, total, nextPage, newestAnswer: answer, status, isComplete };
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
    /** Loads the first page again, and shows the old list until it arrives. */
    refresh: () => read(1),
    /** Loads all pages again that the list shows, so that the customer's place in it stays. */
    renew: () => read(1, Math.max(1, store.getState().nextPage - 1)),
    /** Requests again what has failed. */
    retry: () => read(...lastRead),
    async loadMore(): Promise<void> {
      const { status, items, nextPage } = store.getState();
      if (!busy && status !== 'end' && items.length > 0) await read(nextPage);
    },
    /** Replaces the item with the same key. */
    replace(item: T): void {
      const asNow = (held: T) => (keyOf(held) === keyOf(item) ? item : held);
      store.setState(({ items }) => ({ items: items.map(asNow) }));
    },
    /** Keeps the items and ignores a pending answer. */
    stop(): void {
      latest.close();
      load = undefined;
      busy = false;
    },
  };
}

/** An item that arrives again keeps its place and takes the new content. */
function mergeById<T>(held: T[], arrived: T[], keyOf: (item: T) => string): T[] {
  return [...new Map([...held, ...arrived].map((item) => [keyOf(item), item])).values()];
}
