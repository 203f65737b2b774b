/*
 * Drives `usePagedList` through a list whose requests stay open until the test answers or fails
 * them, so answers can arrive late, out of order or not at all. `open` renders the hook and
 * records each request in `asked`, in the order of the calls. The tests then compare two strings:
 * the rows with the states that are true, and the page numbers requested so far. The second shows
 * what was repeated, joined or skipped, which the rows alone would hide.
 */
import { act, renderHook } from '@testing-library/react-native';
import { ownerStore } from '@/core/state/owner';
import { usePagedList } from '@/ui/hooks/usePagedList';
import { watchApp } from '@/ui/testing';

type Options = Partial<Parameters<typeof usePagedList<string, Page>>[2]>;
type Page = { items: string[]; total: number; leftOut?: number };

/** An item is a letter and perhaps its votes. The test answers the requests itself, in any order. */
async function open(name: string, options: Options = {}) {
  const asked: { page: number; answer(items: string, total?: number, leftOut?: number): Promise<void>; fail(): Promise<void> }[] =
    [];
  const load = (page: number) =>
    new Promise<Page>((resolve, reject) => {
      asked.push({
        page,
        answer: (items, total = 9, leftOut = 0) => act(async () => resolve({ items: items.split(' '), total, leftOut })),
        fail: () => act(async () => reject(new Error('offline'))),
      });
    });
  // Only the first letter identifies an item, so 'a1' and 'a2' are newer contents of 'a' and not
  // new rows.
  const keyOf = (item: string) => item[0]!;
  const { returnAfter } = watchApp();
  let returns = 0;
  // The lists of all tests are held in the same `queries`, so the name becomes part of the key and
  // keeps them apart.
  const { result, rerender } = await renderHook(
    ({ filter }: { filter: string }) => usePagedList<string, Page>([name, filter], load, { keyOf, ...options }),
    { initialProps: { filter: 'all' } },
  );
  // Reads `result.current` at each call, because every redraw replaces it. Without data the string
  // starts with a comma, as in ', loading'. 'old' means that rows are still shown although loading
  // them again failed.
  const shown = () => {
    const { data, loading, loadingMore, failed, moreFailed, error, hasMore } = result.current;
    const states = { loading, loadingMore, failed, moreFailed, old: !!error && !!data && !moreFailed, hasMore };
    return [data?.join(' '), ...Object.entries(states).flatMap(([state, is]) => (is ? [state] : []))].join(', ');
  };
  return {
    asked,
    shown,
    pages: () => asked.map(({ page }) => page).join(''),
    loadMore: () => act(async () => void result.current.loadMore()),
    retry: () => act(async () => result.current.retry()),
    // The promise of `reload` settles only after an answer, which the test gives later. Returning
    // it would make `act` wait forever.
    reload: () => act(async () => void result.current.reload()),
    replace: (item: string) => act(async () => result.current.replace(item)),
    choose: (filter: string) => rerender({ filter }),
    comeBack: () => returnAfter(++returns * 600_000),
  };
}

test('loads one page at a time, shows each item once, and ends although the total is too high', async () => {
  const { asked, shown, pages, loadMore } = await open('pages');
  // Does nothing, because no next page is known before the first answer.
  await loadMore();
  expect(shown()).toBe(', loading');
  await asked[0]!.answer('a a b');
  await loadMore();
  // Joins the request for page 2 that is already running, so '2' appears once in `pages()`.
  await loadMore();
  expect(shown()).toBe('a b, loadingMore, hasMore');
  await asked[1]!.answer('b c');
  await loadMore();
  // Brings no new item, so the list ends with 3 items although the total says 9.
  await asked[2]!.answer('c a');
  await loadMore();
  expect([shown(), pages()]).toEqual(['a b c', '123']);
});

test('a list can count repeated items too', async () => {
  const { asked, shown, loadMore } = await open('repeated', { isEnd: ({ received, total }) => received >= total });
  await asked[0]!.answer('a b c', 5);
  await loadMore();
  // 3 + 2 = 5 received items reach the total, although only 3 different ones are shown.
  await asked[1]!.answer('c b', 5);
  expect(shown()).toBe('a b c');
});

test('a list is complete without what can’t be read, and the next page still follows', async () => {
  const { asked, shown, pages, loadMore } = await open('unreadable');
  await asked[0]!.answer('a b', 5, 1);
  expect(shown()).toBe('a b, hasMore');
  await loadMore();
  // Each page leaves out 1 item, so the total is now 5 - 2 = 3, and the 3 items complete the list.
  // After the first page it was 5 - 1 = 4, with 2 items loaded.
  await asked[1]!.answer('c', 5, 1);
  expect([shown(), pages()]).toEqual(['a b c', '12']);
});

test('requests again what has failed', async () => {
  const { asked, shown, pages, loadMore, retry } = await open('failures');
  await asked[0]!.fail();
  expect(shown()).toBe(', failed');
  await retry();
  await asked[1]!.answer('a b');
  await loadMore();
  await asked[2]!.fail();
  expect(shown()).toBe('a b, moreFailed');
  await retry();
  expect(shown()).toBe('a b, loadingMore, hasMore');
  await asked[3]!.answer('c');
  expect([shown(), pages()]).toEqual(['a b c, hasMore', '1122']);
});

test('on a return, the rows and "Load more" stay until as many pages have arrived', async () => {
  const { asked, shown, pages, loadMore, retry, comeBack } = await open('return');
  await asked[0]!.answer('a b');
  await loadMore();
  await asked[1]!.answer('c d');
  await comeBack();
  // Page 1 alone changes nothing on the screen: the new rows replace the old ones only together
  // with page 2.
  await asked[2]!.answer('x a');
  expect(shown()).toBe('a b c d, loading, hasMore');
  await asked[3]!.fail();
  expect(shown()).toBe('a b c d, old');
  await retry();
  await asked[4]!.answer('x a');
  await asked[5]!.answer('b c');
  expect([shown(), pages()]).toEqual(['x a b c, hasMore', '121212']);
});

test('"Load more" comes before reading the list again on a return', async () => {
  const { asked, shown, pages, loadMore, comeBack } = await open('both');
  await asked[0]!.answer('a b');
  await loadMore();
  // The return waits for the running page 2, and only then requests page 1 again.
  await comeBack();
  expect(shown()).toBe('a b, loadingMore, hasMore');
  await asked[1]!.answer('c d');
  expect([shown(), pages()]).toEqual(['a b c d, loading, hasMore', '121']);
  await loadMore();
  // The first call cancels the renewal and requests page 3, and this one joins it. Both wait for
  // the same answer, but the first to continue resets `isPostponed`, so the pages 1 to 3 are read
  // again only once.
  await loadMore();
  await asked[3]!.answer('e');
  await asked[4]!.answer('x a');
  await asked[5]!.answer('b c');
  await asked[6]!.answer('d e');
  expect([shown(), pages()]).toEqual(['x a b c d e, hasMore', '1213123']);
});

test('a "Load more" that fails while the list is read again says so, and the reading follows its next success', async () => {
  const { asked, shown, pages, loadMore, retry, comeBack } = await open('both fail');
  await asked[0]!.answer('a b');
  await comeBack();
  await loadMore();
  // The renewal that "Load more" had cancelled stays postponed after this failure. It starts when
  // the retry has brought page 2, hence '12' at the end.
  await asked[2]!.fail();
  expect(shown()).toBe('a b, moreFailed');
  await retry();
  await asked[3]!.answer('c d');
  await asked[4]!.answer('x a');
  await asked[5]!.answer('b c');
  expect([shown(), pages()]).toEqual(['x a b c, hasMore', '112212']);
});

test('after a new sign-in, only the page that had failed is loaded again', async () => {
  const { asked, shown, pages, loadMore } = await open('session', { isPublic: true });
  await asked[0]!.answer('a b');
  await loadMore();
  await act(async () => ownerStore.setState({ hasEnded: true }));
  await asked[1]!.fail();
  // Nobody calls `retry` here: the end of the sign-in state alone requests page 2 again, and page
  // 1 is kept.
  await act(async () => ownerStore.setState({ hasEnded: false }));
  await asked[2]!.answer('c');
  expect([shown(), pages()]).toEqual(['a b c, hasMore', '122']);
});

test('a page that was requested with another filter changes nothing', async () => {
  const { asked, shown, pages, loadMore, comeBack, choose } = await open('filters');
  await asked[0]!.answer('a b');
  await comeBack();
  await loadMore();
  await choose('other');
  await asked[3]!.answer('x y');
  // Answers the old filter after the new one. The rows stay 'x y', and the postponed renewal adds
  // no fifth request.
  await asked[2]!.answer('c d');
  expect([shown(), pages()]).toEqual(['x y, hasMore', '1121']);
});

test('a vote stays when a page arrives that was requested before it', async () => {
  const { asked, shown, pages, loadMore, comeBack, replace } = await open('votes');
  await asked[0]!.answer('a b');
  await loadMore();
  await replace('a1');
  // This answer is older than the vote and is dropped, so page 2 is requested a second time.
  await asked[1]!.answer('c');
  await asked[2]!.answer('c');
  expect([shown(), pages()]).toEqual(['a1 b c, hasMore', '122']);
  await comeBack();
  await replace('a2');
  // Still carries the old vote 'a1'. The row keeps 'a2', and the list goes on loading.
  await asked[3]!.answer('a1 b');
  expect(shown()).toBe('a2 b c, loading, hasMore');
});

test.each([true, false])('"Refresh" asks again while the first request hangs (public: %s)', async (isPublic) => {
  const { asked, shown, pages, reload } = await open('hangs', { isPublic });
  await reload();
  // The refresh has already cancelled this request, so its failure must not show as 'failed'.
  await asked[0]!.fail();
  expect(shown()).toBe(', loading');
  await asked[1]!.answer('a b');
  expect([shown(), pages()]).toEqual(['a b, hasMore', '11']);
});

test('a refresh reads the first page of a public list, and all pages of a customer’s own', async () => {
  for (const isPublic of [true, false]) {
    const { asked, shown, pages, loadMore, reload } = await open('refresh', { isPublic });
    await asked[0]!.answer('a b');
    await loadMore();
    await asked[1]!.answer('c d');
    await reload();
    await asked[2]!.answer('x a');
    if (!isPublic) await asked[3]!.answer('b c');
    expect([shown(), pages()]).toEqual(isPublic ? ['x a, hasMore', '121'] : ['x a b c, hasMore', '1212']);
  }
});

test('a refresh takes no pages from another screen with the same list', async () => {
  const [below, above] = [await open('twice', { isPublic: true }), await open('twice', { isPublic: true })];
  await below.asked[0]!.answer('a b');
  await below.loadMore();
  await below.asked[1]!.answer('c d');
  await above.reload();
  // The first request of `above` was never answered, so the newest one is the refresh. With a
  // shared key, it would also cut `below` down to 'x a'.
  await above.asked.at(-1)!.answer('x a');
  expect([below.shown(), above.shown()]).toEqual(['a b c d, hasMore', 'x a, hasMore']);
});
