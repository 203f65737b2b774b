/*
 * Joins `useFastScroll` to `useSettled` as a list row does, on fake timers, so that speed and calm
 * are exact.
 */
import { act, renderHook } from '@testing-library/react-native';
import { noticeScroll, useFastScroll } from './useFastScroll';
import { useSettled } from './useSettled';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * With 16 ms between events, 40 points make 2.5 points per millisecond, above the limit of 1, and
 * 5 points make about 0.3.
 */
const scroll = async (from: number, pointsPerEvent: number) => {
  for (let event = 0; event < 20; event += 1) {
    await act(async () => {
      noticeScroll(from + event * pointsPerEvent);
      jest.advanceTimersByTime(16);
    });
  }
};

test('a row that a fast scroll brings counts only when the list is calm, and a slow scroll keeps none waiting', async () => {
  const row = await renderHook(({ key }: { key: string }) => useSettled(key, { startsSettled: true, waits: useFastScroll() }), {
    initialProps: { key: 'first' },
  });
  expect(row.result.current).toBe(true);

  await scroll(0, 40);
  await row.rerender({ key: 'second' });
  // Goes on where the last scroll stopped, as a jump in the offset would itself count as fast.
  await scroll(800, 40);
  expect(row.result.current).toBe(false);
  await act(async () => jest.advanceTimersByTime(400));
  expect(row.result.current).toBe(true);

  await row.rerender({ key: 'third' });
  await scroll(1600, 5);
  expect(row.result.current).toBe(true);
});
