import { act, renderHook, waitFor } from '@testing-library/react-native';
import { usePagedList } from '@/ui/hooks/usePagedList';
import { watchApp } from '@/ui/testing';

const keyOf = (name: string) => name;

test('the rows and "Load more" stay where they are while the list is read again on a return', async () => {
  const { returnAfter } = watchApp();
  const answered = async (page: number) => ({ items: [`row ${page}`], total: 3 });
  const load = jest.fn(answered);
  const { result } = await renderHook(() => usePagedList(['rows'], load, { keyOf }));
  await waitFor(() => expect(result.current.data).toEqual(['row 1']));
  await act(async () => result.current.loadMore());
  load.mockReturnValue(new Promise(() => {}));
  await returnAfter(600_000);
  expect(load).toHaveBeenCalledTimes(3);
  expect(result.current).toMatchObject({ data: ['row 1', 'row 2'], loading: true, hasMore: true, loadingMore: false });
});

test('the customer keeps their place when a command loads the list again', async () => {
  const load = async (page: number) => ({ items: [`row ${page}`], total: 3 });
  const { result } = await renderHook(() => usePagedList(['places'], load, { keyOf }));
  await waitFor(() => expect(result.current.data).toEqual(['row 1']));
  await act(async () => result.current.loadMore());
  await act(() => result.current.reload());
  expect(result.current.data).toEqual(['row 1', 'row 2']);
});
