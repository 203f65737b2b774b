/*
 * Checks the rules of `useCommand` and `useKeyedCommand`: one run at a time, an outcome that
 * belongs to whoever started it, and keys that outlast failures. Most commands hang until the test
 * settles them, so that the owner or the session in `ownerStore` can change while one is under
 * way. Where the data decides the outcome, a real `useLoad` supplies it.
 */
import { act, renderHook } from '@testing-library/react-native';
import { ownerStore } from '@/core/state/owner';
import { useCommand, useKeyedCommand } from './useCommand';
import { useLoad } from './useLoad';

/**
 * Each run queues its own settler, and `end` settles the oldest: with an error it rejects, without
 * one it resolves. Calling `end` with no run waiting throws.
 */
const open = async () => {
  const ends: ((error?: Error) => void)[] = [];
  const run = jest.fn(
    (_line: string) => new Promise<void>((resolve, reject) => ends.push((error) => (error ? reject(error) : resolve()))),
  );
  const { result } = await renderHook(() => useCommand(run));
  const end = (error?: Error) => act(async () => ends.shift()!(error));
  return { run, result, end };
};

test('ignores a second tap, and retries with the same values', async () => {
  const { run, result, end } = await open();
  // Both calls come from the same render, where `busy` is still false, so only the lock in the ref
  // can turn 'hat' away.
  await act(async () => {
    void result.current.run('cup');
    void result.current.run('hat');
  });
  expect(result.current.busy).toBe(true);
  await end(new Error('offline'));
  expect(result.current.failure?.error).toEqual(new Error('offline'));

  await act(async () => result.current.failure?.retry());
  expect(result.current.failure).toBeUndefined();
  await end();
  expect(run.mock.calls).toEqual([['cup'], ['cup']]);
  expect(result.current).toMatchObject({ busy: false, failure: undefined });
});

test.each(['before', 'after'])('another customer who signed in %s the failure is not offered it', async (moment) => {
  // The moment is also the owner's name, so each case signs in an owner that differs from the one
  // of the case before.
  const signIn = () => act(async () => ownerStore.setState({ owner: moment }));
  const { result, end } = await open();
  await act(async () => void result.current.run('cup'));
  if (moment === 'before') await signIn();
  await end(new Error('offline'));
  if (moment === 'after') await signIn();
  expect(result.current).toMatchObject({ busy: false, failure: undefined });
});

test('a failure is gone when the session had ended, and its customer has signed in again', async () => {
  const { result, end } = await open();
  await act(async () => void result.current.run('cup'));
  await act(async () => ownerStore.setState({ hasEnded: true }));
  await end(new Error('unauthorized'));
  expect(result.current.failure).toBeDefined();
  await act(async () => ownerStore.setState({ hasEnded: false }));
  expect(result.current.failure).toBeUndefined();
});

test('a failure is a success when the data shows it, at once or later', async () => {
  let status = 'open';
  const { result } = await renderHook(() => {
    const order = useLoad(['order to cancel'], async () => status);
    const cancel = useCommand(
      async () => {
        throw new Error('offline');
      },
      { changes: order, worked: (now) => now === 'cancelled' },
    );
    return { order, cancel };
  });
  await act(async () => result.current.cancel.run());
  expect(result.current.cancel).toMatchObject({ done: false, failure: { error: new Error('offline') } });

  // The command isn't run again. The reload alone makes `worked` true, which turns the kept
  // failure into `done`.
  status = 'cancelled';
  await act(async () => result.current.order.reload());
  expect(result.current.cancel).toMatchObject({ done: true, failure: undefined });
});

test('equal values keep their key until the command has worked', async () => {
  const keys: string[] = [];
  let isOnline = false;
  const { result } = await renderHook(() =>
    useKeyedCommand(async (key, _parcel: string) => {
      keys.push(key);
      if (!isOnline) throw new Error('offline');
    }),
  );
  const send = (parcel: string) => act(async () => result.current.run(parcel));
  await send('A');
  await send('A');
  await send('B');
  isOnline = true;
  await send('A');
  await send('A');
  // The sends are A, A, B, A, A. The fourth gets the first key again although B came between, and
  // its success clears the ring, so the fifth gets a new one.
  const [first, , changed, , next] = keys;
  expect(keys).toEqual([first, first, changed, first, next]);
  expect(new Set(keys).size).toBe(3);
});
