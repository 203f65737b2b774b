import { act, renderHook } from '@testing-library/react-native';
import { ownerStore } from '@/core/state/owner';
import { useCommand } from './useCommand';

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
  const signIn = () => act(async () => ownerStore.setState({ owner: moment }));
  const { result, end } = await open();
  await act(async () => void result.current.run('cup'));
  if (moment === 'before') await signIn();
  await end(new Error('offline'));
  if (moment === 'after') await signIn();
  expect(result.current).toMatchObject({ busy: false, failure: undefined });
});
