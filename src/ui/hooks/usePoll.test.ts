import { renderHook } from '@testing-library/react-native';
import { usePoll } from './usePoll';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('waits for each answer, and stops when the page closes during a run', async () => {
  const answers: (() => void)[] = [];
  const run = () => new Promise<void>((answer) => void answers.push(answer));
  const { unmount } = await renderHook(() => usePoll(run, { every: 1000 }));
  await jest.advanceTimersByTimeAsync(5000);
  expect(answers).toHaveLength(1);
  answers[0]!();
  await jest.advanceTimersByTimeAsync(1000);
  expect(answers).toHaveLength(2);
  await unmount();
  answers[1]!();
  await jest.advanceTimersByTimeAsync(5000);
  expect(answers).toHaveLength(2);
});
