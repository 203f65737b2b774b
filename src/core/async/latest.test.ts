/*
 * Checks that taking a newer ticket, or closing, makes the tickets before it stale.
 */
import { createLatest } from '@/core/async/latest';

test('only the newest ticket is current, and none after closing', () => {
  const latest = createLatest();
  const first = latest.begin();
  const second = latest.begin();
  expect([first.isCurrent(), second.isCurrent()]).toEqual([false, true]);
  latest.close();
  expect(second.isCurrent()).toBe(false);
});
