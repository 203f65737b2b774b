/*
 * Checks that calls share a run in progress and that a failed run does not block the next.
 */
import { singleFlight } from '@/core/async/singleFlight';

test('calls during a run get its result, and the next call starts a new run, even after a failure', async () => {
  let runs = 0;
  const run = singleFlight(async () => {
    if (++runs === 1) throw new Error('offline');
    return runs;
  });
  const first = run();
  // `toBe` compares identity: both calls must return the very same promise.
  expect(run()).toBe(first);
  await expect(first).rejects.toThrow('offline');
  expect(await run()).toBe(2);
});
