/*
 * Runs a series of status checks on fake timers, so that minutes of polling pass at once. `open`
 * builds the checks around a fake read; the tests move the clock, count the reads and look at the
 * store. Waiting 0 ms lets an answer that is already due reach the store.
 */
import type { PaymentCheckout } from '@/core/contracts/payments';
import { createStatusChecks } from '@/features/payments/statusChecks';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function open(status = 'PENDING') {
  const payment = { id: '1', status } as PaymentCheckout;
  // Every answer holds the same payment object, so a test changes later answers by setting
  // `payment.status`.
  const read = jest.fn(async () => ({ payment, checkedAt: '' }));
  const checks = createStatusChecks(read);
  const wait = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
  return { checks, read, payment, wait, state: checks.store.getState };
}

test('an open payment is checked thirty times, and thirty more times after a return to the app', async () => {
  const { checks, read, wait, state } = open();
  checks.start();
  await wait(0);
  expect([read.mock.calls.length, state().loading]).toEqual([1, false]);
  await wait(1999);
  expect(read).toHaveBeenCalledTimes(1);
  await wait(600_000);
  // Thirty checks take 29 pauses of two seconds, 58 seconds in all, so ten minutes would reveal a
  // thirty-first.
  expect([read.mock.calls.length, state().paused, jest.getTimerCount()]).toEqual([30, true, 0]);

  checks.setInFront(true);
  await wait(600_000);
  expect(read).toHaveBeenCalledTimes(60);
});

test('the checks stop after an error and when the payment has succeeded', async () => {
  const { checks, read, payment, wait, state } = open();
  checks.start();
  await wait(0);
  read.mockRejectedValueOnce(new Error('offline'));
  await wait(600_000);
  expect(state()).toMatchObject({ failed: true, result: { payment } });
  expect(read).toHaveBeenCalledTimes(2);

  payment.status = 'SUCCEEDED';
  checks.start();
  await wait(600_000);
  expect(state()).toMatchObject({ failed: false, paused: false });
  expect(read).toHaveBeenCalledTimes(3);
});

test('nothing is checked in the background or on a closed page, and late answers are ignored', async () => {
  const { checks, read, wait, state } = open();
  checks.start();
  await wait(0);
  checks.setInFront(false);
  await wait(10_000);
  expect(read).toHaveBeenCalledTimes(1);

  // This answer is held back. The return to the app takes it as read two, `start` begins a new
  // series with read three, and then the old FAILED arrives and must not replace PENDING.
  let answerOld: (result: unknown) => void = () => {};
  read.mockReturnValueOnce(new Promise((resolve) => (answerOld = resolve as typeof answerOld)));
  checks.setInFront(true);
  checks.start();
  await wait(0);
  answerOld({ payment: { status: 'FAILED' } });
  await wait(0);
  expect(state().result?.payment.status).toBe('PENDING');
  checks.stop();
  await wait(10_000);
  expect(read).toHaveBeenCalledTimes(3);
});
