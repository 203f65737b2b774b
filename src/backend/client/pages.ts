import type { HttpClient, RequestOptions } from '@/backend/client/http';
import { readable } from '@/backend/client/wire';
import type { PageResult } from '@/core/contracts/page';

type Read<T> = (row: unknown) => T;

type Filter = RequestOptions['query'];

const LARGEST = 100;

const askForPage = (client: HttpClient, path: string, page: number, filter?: Filter) => {
  const size = { page, size: LARGEST };
  return client.requestPage(path, { query: { ...size, ...filter }, ...size });
};

/** One page of a list that is only shown, and loads more at its end (`usePagedList`). */
export const shownPage = async <T>(
  client: HttpClient,
  path: string,
  read: Read<T>,
  page: number,
  filter?: Filter,
): Promise<PageResult<T>> => readablePage(await askForPage(client, path, page, filter), read);

/** `readable` for a page. */
export function readablePage<T, Page extends { items: unknown[] }>(page: Page, read: Read<T>) {
  const items = readable(page.items, read);
  const leftOut = page.items.length - items.length;
  return { ...page, items, ...(leftOut > 0 && { leftOut }) };
}

/** The newest entries of a list, up to one page. Read them with `readable` or `list`. */
export const newestRows = async (client: HttpClient, path: string, filter?: Filter): Promise<unknown[]> =>
  (await askForPage(client, path, 1, filter)).items;

/** A list that the backend sends whole. Null in its place is an empty list, and anything else a failure. */
export const allRows = async (client: HttpClient, path: string): Promise<unknown[]> => (await client.requestPage(path)).items;

type PageQuery = RequestOptions['query'] & { page: number; size: number };

/** One page of a list, for callers that need the total: an answer without it is refused. */
export const countedPage = (client: HttpClient, path: string, query: PageQuery) =>
  client.requestPage(path, { query, page: query.page, size: query.size, requireTotal: true });

export const countEntries = async (client: HttpClient, path: string, query?: RequestOptions['query']): Promise<number> =>
  (await countedPage(client, path, { ...query, page: 1, size: 1 })).total;

type Walk<T> = {
  read(page: number): Promise<PageResult<T>>;
  size: number;
  id(row: T): string;
  /** These functions create the error to throw. */
  onInconsistent(): unknown;
  onDuplicate(): unknown;
  /** About how many rows there are. Their pages are requested together with the first one. */
  likely?: number;
  maxPages?: number;
  /** Called when the list has more than `maxPages` pages. Without it, `onInconsistent` is used. */
  onTooLong?(total: number): unknown;
  /** Shared between two calls whose rows must not repeat each other. */
  seen?: Set<string>;
};

/** How many pages are requested at the same time. */
const TOGETHER = 20;

/** Reads all pages of a list. Throws when the list changed in the meantime, because a wrong count is worse than none. */
export async function walkPages<T>(walk: Walk<T>): Promise<T[]> {
  const { read, size, id, likely = 0, maxPages = 1000, seen = new Set() } = walk;
  const rows: T[] = [];
  const [first, ...more] = await Promise.all([read(1), ...pagesFrom(2, Math.min(Math.ceil(likely / size), TOGETHER)).map(read)]);
  const { total } = first;
  const pages = Math.ceil(total / size);

  const take = (answer: PageResult<T>, page: number) => {
    const expected = Math.min(size, Math.max(0, total - rows.length));
    const consistent = answer.page === page && answer.size === size && answer.total === total && answer.items.length === expected;
    if (!consistent) throw walk.onInconsistent();
    for (const row of answer.items) {
      if (seen.has(id(row))) throw walk.onDuplicate();
      seen.add(id(row));
      rows.push(row);
    }
  };
  take(first, 1);

  if (pages > maxPages) throw (walk.onTooLong ?? walk.onInconsistent)(total);
  more.slice(0, Math.max(0, pages - 1)).forEach((answer, index) => take(answer, index + 2));
  for (let next = more.length + 2; next <= pages; next += TOGETHER) {
    const answers = await Promise.all(pagesFrom(next, Math.min(next + TOGETHER - 1, pages)).map(read));
    answers.forEach((answer, index) => take(answer, next + index));
  }
  return rows;
}

const pagesFrom = (first: number, last: number) =>
  Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => first + index);

/** Reads all items, at most `size` at the same time. The answers are in the order of the items. */
export async function mapInBatches<T, R>(items: T[], size: number, read: (item: T) => Promise<R>): Promise<R[]> {
  const answers: R[] = [];
  for (let start = 0; start < items.length; start += size) {
    answers.push(...(await Promise.all(items.slice(start, start + size).map(read))));
  }
  return answers;
}
