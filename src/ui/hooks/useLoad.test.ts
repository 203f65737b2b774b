import { act, renderHook } from '@testing-library/react-native';
import { ownerStore } from '@/core/state/owner';
import { useLoad } from './useLoad';

/** The test answers the requests itself. */
async function open() {
  const waiting = new Map<string, { answer(value: string): void; fail(error: Error): void }>();
  const load = (filter: string) =>
    new Promise<string>((answer, fail) => void waiting.set(filter, { answer, fail }));
  const { result, rerender } = await renderHook(
    ({ filter }: { filter: string }) => useLoad(['records', filter], () => load(filter), { keepOnNewKey: true }),
    { initialProps: { filter: 'all' } },
  );
  const settled = () => act(() => new Promise<void>((resolve) => setTimeout(resolve, 5)));
  return {
    result,
    choose: (filter: string) => rerender({ filter }),
    answer: async (filter: string, value: string) => (waiting.get(filter)!.answer(value), settled()),
    fail: async (filter: string) => (waiting.get(filter)!.fail(new Error('offline')), settled()),
  };
}

test('keeps the old list until the new one has arrived or failed', async () => {
  const { result, choose, answer, fail } = await open();
  await answer('all', 'everything');
  await choose('refund');
  expect(result.current).toMatchObject({ data: 'everything', loading: true });
  await answer('refund', 'refunds');
  expect(result.current).toMatchObject({ data: 'refunds', loading: false });
  await choose('payment');
  await fail('payment');
  expect(result.current).toMatchObject({ data: undefined, failed: true });
});

test('removes the data when another customer signs in', async () => {
  const { result, answer } = await open();
  await answer('all', 'everything');
  await act(async () => ownerStore.setState({ owner: 'next' }));
  expect(result.current.data).toBeUndefined();
});
