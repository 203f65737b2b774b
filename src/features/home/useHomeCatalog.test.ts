/*
 * Follows the page numbers asked of a fake catalogue while the tab closes and opens again and the
 * app comes back after a pause.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useHomeCatalog } from '@/features/home/useHomeCatalog';
import { watchApp } from '@/ui/testing';

test('begins again when the customer returns to its tab or to the app', async () => {
  // The page number goes into the product id, so the shown ids tell which pages are in the list. A
  // total of 9 leaves more to load after the first cup, so loadMore can ask for page 2.
  const list = jest.fn(async ({ page = 1 }) => ({ items: [{ id: `cup ${page}` }], total: 9 }) as never);
  const { returnAfter } = watchApp();
  const { result, rerender } = await renderHook(
    ({ isOpen }: { isOpen: boolean }) => useHomeCatalog({ list }, undefined, 'sales_desc', isOpen),
    { initialProps: { isOpen: true } },
  );
  const shown = () => result.current.all.products.map(({ id }) => id);
  await act(async () => result.current.all.loadMore());
  expect(shown()).toEqual(['cup 1', 'cup 2']);
  await rerender({ isOpen: false });
  await act(() => new Promise((closed) => void setTimeout(closed, 10)));
  await rerender({ isOpen: true });
  expect(shown()).toEqual(['cup 1']);
  await returnAfter(600_000);
  expect(shown()).toEqual(['cup 1']);
  expect(list.mock.calls.map(([{ page }]) => page)).toEqual([1, 2, 1, 1]);
});
