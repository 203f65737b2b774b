import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createAffiliateRepository } from '@/backend/repositories/affiliate';
import { createLatest } from '@/core/async/latest';
import { isRefused } from '@/core/rules/failure';

import { createCommissionWithdrawal } from '@/features/account/affiliate/commissionWithdrawal';
import { createUnsettled } from '@/features/payments/unsettled';

import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause } from './late';
import { arrivingLate } from './weather';

/**
 * Withdraws commission a few times. After a failure, customers try again, type another amount, or end the app, and
 * some leave the page before the answer. The backend must have paid out exactly what the app has reported.
 */
export async function commission(day: Day): Promise<void> {
  const { chance, session, url, log } = day;
  const { transport, allArrived } = arrivingLate(day.transport, day);
  const connect = (fetchImpl: typeof fetch) =>
    createAffiliateRepository(createHttpClient({ baseUrl: url, fetchImpl, getToken: () => session.accessToken }));
  const backend = connect(fetch);
  const before = (await backend.getDashboard()).withdrawnCommissionMinor;
  const phone = createPhone(day);
  const open = () =>
    createCommissionWithdrawal({
      affiliate: connect(transport),
      unsettled: createUnsettled('commission', session.customerId, phone),
    });

  let page = open();
  let reported = 0;
  for (let wishes = 1 + chance.below(3), tries = 0; wishes > 0; tries += 1) {
    assert(tries < 200, 'The commission can not be withdrawn');
    // together never more than there is. The page shows the amount of an unclear withdrawal, and no other can be typed
    const amountMinor = (await page.readUnclear())?.amountMinor ?? 100 * (1 + chance.below(4));
    log(`-- confirms ${amountMinor}`);
    const visit = createLatest();
    const submitted = page.submit(amountMinor, 0, visit.begin()).then(
      () => undefined,
      (error: unknown) => error ?? 'failed',
    );
    const hasLeft = chance.happens(0.15);
    if (hasLeft) {
      await pause(chance.below(10));
      log('-- leaves the page');
      visit.close();
    }
    const failure: unknown = (await submitted) ?? (hasLeft && (await page.readUnclear()) ? 'not seen' : undefined);
    if (failure && !isRefused(failure) && chance.happens(0.3)) {
      log('-- opens the app again');
      page = open();
    }
    if (failure) continue;
    log('-- the app reports it');
    reported += amountMinor;
    wishes -= 1;
  }
  await allArrived();
  assert.equal((await backend.getDashboard()).withdrawnCommissionMinor - before, reported);
}
