/*
 * Checks how commands and orders behave around the simulated latency, and that numbers and dates
 * are fixed. Fake timers let a test stop just before or exactly at the end of the 180 ms. A
 * pending call can't end until the clock is moved, so the tests advance the time first and await
 * the result afterwards.
 */
import { createDatabase, type OrderReservation, resetDatabase } from '@/backend/mock/database';
import { command, normalizeScenario, placeOrder, waitForLatency } from '@/backend/mock/frame';
import { fixedTime, numbered } from '@/backend/mock/numbering';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const wait = () => waitForLatency(180);

/** Whether the call ended within the given time. */
async function settledIn(call: Promise<unknown>, ms: number) {
  const settled = jest.fn();
  // Success and failure both count as an end. Handling the failure here also keeps it from being
  // reported as an unhandled rejection while the clock moves.
  call.then(settled, settled);
  // The async variant also lets promise callbacks run, so even 0 ms is enough to notice a call
  // that needs no timer.
  await jest.advanceTimersByTimeAsync(ms);
  return settled.mock.calls.length > 0;
}

test('answers without a timer when the latency is negative', async () => {
  const { latencyMs } = normalizeScenario({ seed: 'a', latencyMs: -5 });
  const steps: string[] = [];
  const waiting = waitForLatency(latencyMs).then(() => steps.push('answer'));
  // Must come first in the list: an answer without latency still arrives asynchronously, after the
  // caller's next line.
  steps.push('caller');
  await waiting;
  expect(steps).toEqual(['caller', 'answer']);
  expect(jest.getTimerCount()).toBe(0);
});

describe('a command', () => {
  test('runs at once, only once for a key, and returns copies', async () => {
    const results = new Map<string, { tags: string[] }>();
    const apply = jest.fn(() => ({ tags: ['new'] }));
    const first = command(results, 'key', apply, { wait });
    const repeat = command(results, 'key', apply, { wait });
    // No time has passed yet, so the work is done in the call itself and only the answer waits.
    expect(apply).toHaveBeenCalledTimes(1);
    // The two steps add up: 179 ms are too short, and one more reaches exactly 180.
    expect(await settledIn(Promise.all([first, repeat]), 179)).toBe(false);
    expect(await settledIn(Promise.all([first, repeat]), 1)).toBe(true);
    // Neither the repeat nor the stored result may see this change.
    (await first).tags.push('changed by the caller');
    expect(await repeat).toEqual({ tags: ['new'] });
    expect(results.get('key')).toEqual({ tags: ['new'] });
  });

  // By default a failure arrives after the wait, like a success; with `failsAtOnce` it doesn't
  // wait.
  test.each([
    [{}, false],
    [{ failsAtOnce: true }, true],
  ])('doesn’t store the failure %p', async (options, atOnce) => {
    const results = new Map<string, string>();
    const refused = command(results, 'key', () => refuse('EMPTY_ORDER'), { wait, ...options });
    expect(await settledIn(refused, 0)).toBe(atOnce);
    await jest.advanceTimersByTimeAsync(180);
    await expect(refused).rejects.toThrow('EMPTY_ORDER');
    // With nothing stored, the same key can be tried again.
    expect(results.size).toBe(0);
  });

  test('answers a repeated key at once with `repeatsAtOnce`', async () => {
    // The result is already stored, so 'again' would reveal that the function had run.
    const repeat = command(new Map([['key', 'done']]), 'key', () => 'again', { wait, repeatsAtOnce: true });
    expect(await settledIn(repeat, 0)).toBe(true);
    expect(await repeat).toBe('done');
  });
});

describe('an order', () => {
  const setUp = () => {
    const database = createDatabase();
    // These reservations lie outside the database, so a reset doesn't clear them.
    const reservations = new Map<string, OrderReservation<{ id: string }>>();
    const orders: { id: string }[] = [];
    const place = () =>
      placeOrder(database, reservations, 'key', {
        // Counts the reservations, so building again after the first one was stored would give
        // `order_002`.
        build: () => ({ id: numbered('order_', reservations.size + 1) }),
        add: (order) => orders.push(order),
        wait,
      });
    return { database, orders, place };
  };

  test('is stored once, after the wait, even with a repeated key', async () => {
    const { orders, place } = setUp();
    const calls = Promise.all([place(), place()]);
    // The order is still pending here; it must not appear in the list before the wait is over.
    expect(orders).toEqual([]);
    await jest.advanceTimersByTimeAsync(180);
    expect(await calls).toEqual([{ id: 'order_001' }, { id: 'order_001' }]);
    expect(orders).toEqual([{ id: 'order_001' }]);
  });

  test('is refused if the shop was reset in the meantime', async () => {
    const { database, orders, place } = setUp();
    const order = place();
    resetDatabase(database);
    await settledIn(order, 180);
    await expect(order).rejects.toThrow('REQUEST_RESET');
    expect(orders).toEqual([]);
  });
});

test('numbers and dates are the same in every run', () => {
  // Numbers are padded to three digits unless another width is given, and a longer number such as
  // 1000 isn't cut.
  expect([numbered('order_', 7), numbered('order_', 1000), numbered('PO-', 1, 6)]).toEqual([
    'order_007',
    'order_1000',
    'PO-000001',
  ]);
  // 61 minutes after 02:00 is 03:01, so the step also carries over into the hour.
  expect(fixedTime('2026-07-18T02:00:00.000Z', 61, 'minute')).toBe('2026-07-18T03:01:00.000Z');
});

function refuse(code: string): never {
  throw new Error(code);
}
