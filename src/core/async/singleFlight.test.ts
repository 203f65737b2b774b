import { singleFlight } from '@/core/async/singleFlight';

test('calls join the run under way, and a new one starts after it, even after a failure', async () => {
  let runs = 0;
  const run = singleFlight(async () => {
    if (++runs === 1) throw new Error('offline');
    return runs;
  });
  const first = run();
  expect(run()).toBe(first);
  await expect(first).rejects.toThrow('offline');
  expect(await run()).toBe(2);
});
