/*
 * Checks when a withdrawal is kept for repetition and when it is forgotten. A fake backend fails
 * with the given failures in turn and then succeeds, while the memory storage outlives the pages
 * that use it. Comparing idempotency keys shows whether a later request repeats the first one or
 * is new.
 */
import { mapHttpFailure } from '@/backend/client/errors';
import { createLatest } from '@/core/async/latest';
import type { AffiliateDashboard, CommissionWithdrawalRequest } from '@/core/contracts/affiliate';
import { createMemoryStorage } from '@/core/state/storage';
import { createCommissionWithdrawal } from '@/features/account/affiliate/commissionWithdrawal';
import { createUnsettled } from '@/features/payments/unsettled';

const lost = mapHttpFailure({ kind: 'timeout' });
const refused = mapHttpFailure({ kind: 'http', status: 409, body: null, requestId: '' });
const notSent = { ...lost, details: { notSent: true } };

function start(...failures: unknown[]) {
  const storage = createMemoryStorage();
  const sent: CommissionWithdrawalRequest[] = [];
  const requestWithdrawal = async (request: CommissionWithdrawalRequest) => {
    // Recorded before the failure is thrown, so the key of a failed request can be compared too.
    sent.push(request);
    const failure = failures.shift();
    if (failure) throw failure;
    return {} as AffiliateDashboard;
  };
  /** A new page, as after the end of the app. */
  const open = (customerId = '1') => {
    const unsettled = createUnsettled('commission', customerId, storage);
    const { readUnclear: read, submit } = createCommissionWithdrawal({ affiliate: { requestWithdrawal }, unsettled });
    const visit = createLatest();
    return { read, leave: visit.close, submit: (amountMinor: number) => submit(amountMinor, 0, visit.begin()) };
  };
  return { open, sent };
}

test.each([
  ['is repeated after a lost answer', [lost], true],
  ['is repeated until its result is known', [lost, notSent], true],
  ['is over after a refusal', [refused], false],
  ['may still be running when the repeated one is refused', [lost, refused], true],
  ['has never begun when it was not sent', [notSent], false],
])('a withdrawal %s', async (_, failures, isRepeated) => {
  const { open, sent } = start(...failures);
  // Each attempt runs on a new page, so only the storage can carry the earlier request over.
  for (const _ of failures) await expect(open().submit(500)).rejects.toBeDefined();
  expect((await open().read())?.amountMinor).toBe(isRepeated ? 500 : undefined);
  expect(await open('another customer').read()).toBeUndefined();
  // a success is always about the amount that the customer has asked for
  const withdrawn = open().submit(700);
  // While 500 is still unclear, 700 is rejected without being sent. Otherwise it succeeds and is
  // cleared, and the 500 after it gets a new key.
  expect(await withdrawn.then(Boolean, () => false)).toBe(!isRepeated);
  await open().submit(500);
  expect(sent.at(-1)?.idempotencyKey === sent[0]?.idempotencyKey).toBe(isRepeated);
  expect(await open().read()).toBeUndefined();
});

test('a withdrawal stays unclear when the customer has left before its answer', async () => {
  const { open } = start();
  const page = open();
  const submitted = page.submit(500);
  // The page is left after `submit` has taken its ticket but before the answer. The request
  // succeeds, yet it stays stored, because nobody has seen the result.
  page.leave();
  await submitted;
  expect(await open().read()).toMatchObject({ amountMinor: 500 });
});
