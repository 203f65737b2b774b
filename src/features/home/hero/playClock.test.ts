/*
 * Uses fake timers to show that 2500 ms of play survive a pause of 10 seconds, that the remaining
 * 1500 ms end the clock once, and that a reset returns it to 0.
 */
import { createPlayClock } from './playClock';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a pause keeps the remaining time, and a reset restores all of it', () => {
  const onEnd = jest.fn();
  const clock = createPlayClock(4000);
  const pause = clock.run(onEnd);
  jest.advanceTimersByTime(2500);
  pause();
  jest.advanceTimersByTime(10_000);
  expect([clock.read(), onEnd.mock.calls.length]).toEqual([2500, 0]);

  clock.run(onEnd);
  jest.advanceTimersByTime(1499);
  expect(onEnd).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(onEnd).toHaveBeenCalledTimes(1);
  expect(clock.read()).toBe(4000);

  clock.reset();
  expect(clock.read()).toBe(0);
});
