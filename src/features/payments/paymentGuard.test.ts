/*
 * Checks who may begin a command, whose answers count, and what new values or closing do to a
 * running command.
 */
import { createPaymentGuard } from '@/features/payments/paymentGuard';

/**
 * The first `watch` only records the values. Without it, the next one would have nothing to
 * compare with and would start no epoch.
 */
function open(...values: unknown[]) {
  const screen = createPaymentGuard();
  screen.watch(values);
  return { ...screen, ...screen.guard };
}

test('only one command runs at a time', () => {
  const { begin, finish, current, stamp } = open('7');
  expect(begin()).toBe(0);
  expect(begin()).toBeUndefined();
  expect([stamp(), current(0)]).toEqual([0, true]);
  finish(0);
  expect(begin()).toBe(0);
});

/**
 * Shared by both lists, because values are compared by identity: two separate `{}` count as a
 * change.
 */
const repository = {};

test.each<[string, unknown[], unknown[], isOver: boolean]>([
  ['the same values', ['7', repository, null], ['7', repository, null], false],
  ['the same NaN', [Number.NaN], [Number.NaN], false],
  ['another order', ['7', repository], ['8', repository], true],
  ['another repository with the same content', [{}], [{}], true],
  ['one more value', ['7'], ['7', undefined], true],
])('a screen with %s continues the running command, or ignores it', (_, before, now, isOver) => {
  const { begin, finish, current, watch } = open(...before);
  const epoch = begin()!;
  watch(now);
  expect(current(epoch)).toBe(!isOver);

  // After a change, the lock is free and the next command gets epoch 1. Otherwise the first
  // command still holds it.
  const next = begin();
  expect(next).toBe(isOver ? 1 : undefined);
  finish(epoch);
  // the end of the old command must not unlock the new one
  expect(begin()).toBe(isOver ? undefined : 0);
});

test('a closed screen runs no command and ignores answers', () => {
  const { begin, current, stamp, close } = open('7');
  const epoch = begin()!;
  // Closing moves the epoch to 1, but even a fresh stamp doesn't count while the guard is closed.
  close();
  expect([current(epoch), current(stamp()), begin()]).toEqual([false, false, undefined]);
});
