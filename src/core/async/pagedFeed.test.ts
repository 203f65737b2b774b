/*
 * Drives a paged feed by hand and checks what its store shows after each answer. `open` starts a
 * feed whose requests wait in `asked` until the test answers or fails them, and `shown` puts the
 * items and the status into one string, such as "ab ready". Items are single letters, so "aab" is
 * a page with a repeated item. An index in `asked` counts requests, not pages.
 */
import type { PageResult } from '@/core/contracts/page';
import { createPagedFeed, type Progress } from './pagedFeed';

type Thing = { id: string };

const things = (ids: string): Thing[] => [...ids].map((id) => ({ id }));
/**
 * The feed reads only `items` and `total`, so `page` can stay 1. No test here loads 9 different
 * items, so with this total a list ends only on a page that brings nothing new.
 */
const page = (ids: string, total = 9): PageResult<Thing> => ({ items: things(ids), page: 1, size: 3, total });

/** The test answers the requests itself, in any order. */
function open(isEnd?: (progress: Progress<Thing>) => boolean) {
  const asked: { page: number; answer(value: PageResult<Thing>): Promise<void>; fail(): Promise<void> }[] = [];
  const feed = createPagedFeed<Thing>(({ id }) => id, isEnd);
  const load = (number: number) =>
    new Promise<PageResult<Thing>>((resolve, reject) => {
      // Waits for a macrotask, so that the feed has handled the answer, and requested a following
      // page, before the test goes on.
      const settled = async () => void (await new Promise(setImmediate));
      asked.push({
        page: number,
        answer: (value) => (resolve(value), settled()),
        fail: () => (reject(new Error('offline')), settled()),
      });
    });
  void feed.start(load);
  const shown = () => {
    const { items, status } = feed.store.getState();
    return `${items.map(({ id }) => id, isEnd).join('')} ${status}`;
  };
  return { feed, asked, shown };
}

test('loads one page at a time, and shows each item once', async () => {
  const { feed, asked, shown } = open();
  // Page 1 is still loading, so this requests nothing.
  void feed.loadMore();
  await asked[0]!.answer(page('aab'));
  expect(shown()).toBe('ab ready');

  void feed.loadMore();
  void feed.loadMore();
  expect(shown()).toBe('ab loading');
  await asked[1]!.answer(page('bc'));
  void feed.loadMore();
  // Both items are known already, so the list ends with 3 items although the total is 9.
  await asked[2]!.answer(page('ca'));
  expect(shown()).toBe('abc end');

  void feed.loadMore();
  expect(asked.map((request) => request.page)).toEqual([1, 2, 3]);
});

test('keeps the list when a page fails, and requests that page again', async () => {
  const { feed, asked, shown } = open();
  await asked[0]!.fail();
  expect(shown()).toBe(' error');
  // `loadMore` does nothing while the list is empty, so only a restart or a retry can recover
  // here.
  void feed.restart();
  await asked[1]!.answer(page('ab'));
  void feed.loadMore();
  await asked[2]!.fail();
  expect(shown()).toBe('ab error');
  // The failure left `nextPage` at 2, so page 2 is requested again.
  void feed.loadMore();
  expect(asked.map((request) => request.page)).toEqual([1, 1, 2, 2]);
});

test('ignores a pending page after a restart or a stop', async () => {
  const { feed, asked, shown } = open();
  await asked[0]!.answer(page('ab'));
  void feed.loadMore();
  void feed.restart();
  // This answers the page 2 that was requested before the restart. Its ticket is stale, so the new
  // list stays empty.
  await asked[1]!.answer(page('cd'));
  expect(shown()).toBe(' loading');
  await asked[2]!.answer(page('xy'));
  expect(shown()).toBe('xy ready');

  void feed.loadMore();
  feed.stop();
  await asked[3]!.fail();
  // After a stop there is no function left to read pages with, so neither call sends a request.
  void feed.loadMore();
  void feed.restart();
  expect(asked).toHaveLength(4);
});

test('a refresh shows the old list until the first page arrives, and a retry requests that page again', async () => {
  const { feed, asked, shown } = open();
  await asked[0]!.answer(page('ab'));
  void feed.loadMore();
  await asked[1]!.answer(page('cd'));
  void feed.refresh();
  expect(shown()).toBe('abcd loading');
  await asked[2]!.fail();
  expect(shown()).toBe('abcd error');
  void feed.retry();
  // Page 1 is added to an empty list, not to the old one, so a, c and d are gone and page 2 comes
  // next.
  await asked[3]!.answer(page('xb'));
  expect(shown()).toBe('xb ready');
  void feed.loadMore();
  expect(asked.map((request) => request.page)).toEqual([1, 2, 1, 1, 2]);
});

test('on a return, the old list stays until as many pages have arrived', async () => {
  const { feed, asked, shown } = open();
  await asked[0]!.answer(page('abc'));
  void feed.loadMore();
  await asked[1]!.answer(page('def'));
  // `nextPage` is 3 after two pages, so this reads pages 1 and 2 again.
  void feed.renew();
  await asked[2]!.answer(page('xab'));
  expect(shown()).toBe('abcdef loading');
  await asked[3]!.fail();
  expect(shown()).toBe('abcdef error');

  // Reads both pages again, not just the failed one, because the page that did arrive was dropped
  // with the failure.
  void feed.retry();
  await asked[4]!.answer(page('xab'));
  await asked[5]!.answer(page('cde'));
  expect(shown()).toBe('xabcde ready');
});

test('a list can count repeated items too', async () => {
  const { feed, asked, shown } = open(({ received, total }) => received >= total);
  await asked[0]!.answer(page('abc', 5));
  void feed.loadMore();
  // 3 + 2 received items reach the total of 5, though only 4 differ. The default rule would expect
  // more pages.
  await asked[1]!.answer(page('cd', 5));
  expect(shown()).toBe('abcd end');
});
