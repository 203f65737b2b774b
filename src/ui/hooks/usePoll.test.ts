/*
 * Checks with fake timers that `usePoll` never overlaps its runs and stays quiet while its page is
 * closed or covered.
 */
import { renderHook } from '@testing-library/react-native';
import { IsFocusedContext } from 'expo-router/build/react-navigation/core/useIsFocused';
import { createElement, type ReactNode } from 'react';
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
  // The timer of this run has already fired, so clearing it on unmount can't help. Only the
  // `stopped` flag keeps the late answer from starting another wait.
  answers[1]!();
  await jest.advanceTimersByTimeAsync(5000);
  expect(answers).toHaveLength(2);
});

test('a covered page asks nothing', async () => {
  const run = jest.fn(async () => {});
  let isVisible = false;
  const wrapper = ({ children }: { children: ReactNode }) => createElement(IsFocusedContext, { value: isVisible }, children);
  const { rerender } = await renderHook(() => usePoll(run, { every: 1000 }), { wrapper });
  await jest.advanceTimersByTimeAsync(5000);
  expect(run).toHaveBeenCalledTimes(0);
  // The wrapper reads this variable at each redraw, so the change counts from `rerender` on. The
  // first run then comes after a full second, not at once.
  isVisible = true;
  await rerender({});
  await jest.advanceTimersByTimeAsync(1000);
  expect(run).toHaveBeenCalledTimes(1);
});
