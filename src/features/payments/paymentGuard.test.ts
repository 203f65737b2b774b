import { createPaymentGuard } from '@/features/payments/paymentGuard';

function open(...values: unknown[]) {
  const screen = createPaymentGuard();
  screen.watch(values);
  return { ...screen, ...screen.guard };
}

test('one command at a time, from epoch 0 on', () => {
  const { begin, finish, current, stamp } = open('7');
  expect(begin()).toBe(0);
  expect(begin()).toBeUndefined();
  expect([stamp(), current(0)]).toEqual([0, true]);
  finish(0);
  expect(begin()).toBe(0);
});

const repository = {};

test.each<[string, unknown[], unknown[], isOver: boolean]>([
  ['nothing', ['7', repository, null], ['7', repository, null], false],
  ['nothing that is a number', [Number.NaN], [Number.NaN], false],
  ['the order', ['7', repository], ['8', repository], true],
  ['the repository, which looks the same', [{}], [{}], true],
  ['how much there is', ['7'], ['7', undefined], true],
])('with %s new, what was under way counts or not', (_, before, now, isOver) => {
  const { begin, finish, current, watch } = open(...before);
  const epoch = begin()!;
  watch(now);
  expect(current(epoch)).toBe(!isOver);

  const next = begin();
  expect(next).toBe(isOver ? 1 : undefined);
  finish(epoch);
  // the old command leaves the lock of the new one alone
  expect(begin()).toBe(isOver ? undefined : 0);
});

test('a closed screen takes no command and hears of none', () => {
  const { begin, current, stamp, close } = open('7');
  const epoch = begin()!;
  close();
  expect([current(epoch), current(stamp()), begin()]).toEqual([false, false, undefined]);
});
