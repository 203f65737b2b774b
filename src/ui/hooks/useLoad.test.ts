/*
 * Pins down what `useLoad` shows while requests overlap, fail or arrive late, and when the
 * customer or the app changes in between. Loads mostly return promises that the test answers by
 * hand, in whatever order it needs. The later tests show one key on two screens at once, where
 * both share new values but each decides for itself when to be empty. Each test uses keys of its
 * own, so that no data of another test shows up.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { ownerStore } from '@/core/state/owner';
import { watchApp } from '@/ui/testing';
import { useLoad } from './useLoad';

/** The test answers the requests itself. */
async function open() {
  // Holds one open request for each filter. A second load of the same filter replaces the entry,
  // and the earlier promise can't be answered any more.
  const waiting = new Map<string, { answer(value: string): void; fail(error: Error): void }>();
  const load = (filter: string) => new Promise<string>((answer, fail) => void waiting.set(filter, { answer, fail }));
  const { result, rerender } = await renderHook(
    ({ filter }: { filter: string }) => useLoad(['records', filter], () => load(filter), { keepOnNewKey: true }),
    { initialProps: { filter: 'all' } },
  );
  const shows = (state: object) => waitFor(() => expect(result.current).toMatchObject(state));
  return {
    result,
    shows,
    choose: (filter: string) => rerender({ filter }),
    answer: (filter: string, value: string) => waiting.get(filter)!.answer(value),
    fail: (filter: string) => waiting.get(filter)!.fail(new Error('offline')),
  };
}

test('keeps the old list until the new one has arrived or failed', async () => {
  const { result, shows, choose, answer, fail } = await open();
  answer('all', 'everything');
  await shows({ data: 'everything', loading: false });
  await choose('refund');
  // The filter is already 'refund' here, so `loading` is the only sign that the rows belong to the
  // choice before.
  await shows({ data: 'everything', loading: true });
  answer('refund', 'refunds');
  await shows({ data: 'refunds', loading: false });
  await choose('payment');
  fail('payment');
  // The kept list has to go now: otherwise the refunds would stand there as the result for
  // 'payment'.
  await waitFor(() => expect(result.current).toMatchObject({ data: undefined, failed: true }));
});

test('"Refresh" asks again while the first request hangs, and the late answer to that one is ignored', async () => {
  // One entry for each request, in the order in which they began, so `answers[0]` is the one that
  // hangs.
  const answers: ((value: string) => void)[] = [];
  const { result } = await renderHook(() =>
    useLoad(['tunnel'], () => new Promise<string>((answer) => void answers.push(answer))),
  );
  await act(async () => result.current.retry());
  // Two requests mean that `retry` didn't join the one under way.
  expect([answers.length, result.current.loading]).toEqual([2, true]);
  await act(async () => answers[1]!('new'));
  await waitFor(() => expect(result.current).toMatchObject({ data: 'new', loading: false }));
  await act(async () => answers[0]!('old'));
  expect(result.current.data).toBe('new');
});

test('removes the data when another customer signs in', async () => {
  const { result, shows, answer } = await open();
  answer('all', 'everything');
  await shows({ data: 'everything' });
  await act(async () => ownerStore.setState({ owner: 'next' }));
  expect(result.current.data).toBeUndefined();
});

test('reads again when the customer returns to the app after some minutes, but not after a look at a message', async () => {
  const { returnAfter } = watchApp();
  const load = jest.fn(async () => 'record');
  await renderHook(() => useLoad(['record'], load));
  // One minute away causes no new load and 30 days do. The test leaves open where between them the
  // limit lies.
  await returnAfter(60_000);
  expect(load).toHaveBeenCalledTimes(1);
  await returnAfter(30 * 24 * 3_600_000);
  expect(load).toHaveBeenCalledTimes(2);
});

test('an old balance disappears when it can’t be loaded again, and other data stays', async () => {
  const load = jest.fn(async () => '$5');
  // `isMoney` is part of the key, so the two loads keep separate data although they share one
  // function and one answer.
  const { result } = await renderHook(() => [true, false].map((isMoney) => useLoad(['amount', isMoney], load, { isMoney })));
  const shown = () => result.current.map(({ data }) => data);
  await waitFor(() => expect(shown()).toEqual(['$5', '$5']));
  // Set only after both amounts have arrived, so that just the reload fails.
  load.mockRejectedValue(new Error('offline'));
  await act(async () => void (await Promise.all(result.current.map(({ reload }) => reload()))));
  expect(shown()).toEqual([undefined, '$5']);
});

/** Two screens that show the same record, one above the other. */
async function openTwo(name: string) {
  // Request 0 fills the lower screen, and opening the upper one starts request 1, which is still
  // open when this returns. The callers count on these positions.
  const answers: ((value: string) => void)[] = [];
  const load = () => new Promise<string>((answer) => void answers.push(answer));
  const show = () => renderHook(() => useLoad([name], load, { clearOnReload: true }));
  const lower = await show();
  await act(async () => answers[0]!('first'));
  await waitFor(() => expect(lower.result.current.data).toBe('first'));
  const upper = await show();
  return {
    lower: lower.result,
    upper: upper.result,
    answer: (at: number, value: string) => act(async () => answers[at]!(value)),
  };
}

test('a screen that opens above another one with the same data doesn’t empty it', async () => {
  const { lower, upper, answer } = await openTwo('first pair');
  expect([lower.current.data, upper.current.data]).toEqual(['first', undefined]);
  await answer(1, 'second');
  await waitFor(() => expect([lower.current.data, upper.current.data]).toEqual(['second', 'second']));
  // Request 2 stays unanswered, so the empty state remains visible: only the screen that asked is
  // emptied.
  await act(async () => lower.current.retry());
  expect([lower.current.data, upper.current.data]).toEqual([undefined, 'second']);
});

test('a newer value replaces the loaded one on both screens, and a load that began before it is ignored', async () => {
  const { lower, upper, answer } = await openTwo('second pair');
  // Request 1 began before this change, so its 'second' is older than 'changed' and must not
  // overwrite it.
  await act(async () => lower.current.replace('changed'));
  await answer(1, 'second');
  await waitFor(() => expect([lower.current.data, upper.current.data]).toEqual(['changed', 'changed']));
  expect(upper.current.loading).toBe(false);
});

test('a change of a part keeps what a load that began before it would have brought', async () => {
  const { lower, answer } = await openTwo('third pair');
  // A function changes only a part of the value, so the rest may still be out of date. Request 1
  // lacks the mark, and a further request, number 2, must bring both the newer data and the mark.
  await act(async () => lower.current.replace((now) => `${now}, marked`));
  expect(lower.current.data).toBe('first, marked');
  await answer(1, 'newer, not marked yet');
  await answer(2, 'newer, marked');
  await waitFor(() => expect(lower.current.data).toBe('newer, marked'));
});
