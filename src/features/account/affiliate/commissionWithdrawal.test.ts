import { mapHttpFailure } from '@/backend/client/errors';
import type { AffiliateDashboard, CommissionWithdrawalRequest } from '@/core/contracts/affiliate';
import { createMemoryStorage } from '@/core/state/storage';
import { createCommissionWithdrawal } from '@/features/account/affiliate/commissionWithdrawal';
import { createUnsettled } from '@/features/account/wallet/unsettled';

const lost = mapHttpFailure({ kind: 'timeout' });
const refused = mapHttpFailure({ kind: 'http', status: 409, body: null, requestId: '' });
const notSent = { ...lost, details: { notSent: true } };

function start(...failures: unknown[]) {
  const storage = createMemoryStorage();
  const sent: CommissionWithdrawalRequest[] = [];
  const requestWithdrawal = async (request: CommissionWithdrawalRequest) => {
    sent.push(request);
    const failure = failures.shift();
    if (failure) throw failure;
    return {} as AffiliateDashboard;
  };
  /** A new page, as after the end of the app. */
  const open = (customerId = '1') =>
    createCommissionWithdrawal({
      affiliate: { requestWithdrawal },
      unsettled: createUnsettled('commission', customerId, storage),
    });
  return { open, sent };
}

test.each([
  ['is repeated after a lost answer', [lost], true],
  ['is repeated until its result is known', [lost, notSent], true],
  ['is over after a refusal', [refused], false],
  ['is over when the repeated one is refused', [lost, refused], false],
  ['has never begun when it was not sent', [notSent], false],
])('a withdrawal %s', async (_, failures, isRepeated) => {
  const { open, sent } = start(...failures);
  for (const failure of failures) await expect(open().submit(500, 0)).rejects.toBe(failure);
  expect((await open().open())?.amountMinor).toBe(isRepeated ? 500 : undefined);
  expect(await open('another customer').open()).toBeUndefined();
  await open().submit(700, 0);
  const last = sent.at(-1);
  expect(last?.amountMinor).toBe(isRepeated ? 500 : 700);
  expect(last?.idempotencyKey === sent[0]?.idempotencyKey).toBe(isRepeated);
  expect(await open().open()).toBeUndefined();
});
