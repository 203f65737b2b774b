import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createLatest } from '@/core/async/latest';

import { createUnsettled } from '@/features/account/wallet/unsettled';
import { createWithdrawal, EarlierWithdrawal } from '@/features/account/wallet/withdrawal';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause } from './late';
import { arrivingLate } from './weather';

/**
 * Withdraws money a few times. After a failure, customers try again, change the amount, close the page or end the app.
 * The backend must have exactly the withdrawals that the app has reported, with these amounts.
 */
export async function withdrawal(day: Day): Promise<void> {
  const { chance, session, url, log } = day;
  const steering = createSteering(url);
  const { customerId } = session;
  await steering.seed('new-customer', { customerId });
  const { transport, allArrived } = arrivingLate(day.transport, day);
  const connect = (fetchImpl: typeof fetch) =>
    createWalletRepository(createHttpClient({ baseUrl: url, fetchImpl, getToken: () => session.accessToken }), () => 'USD');
  const phone = createPhone(day);
  const reported: number[] = [];

  const open = () =>
    createWithdrawal({ wallet: connect(transport), unsettled: createUnsettled('withdrawal', customerId, phone) });
  const report = (amountMinor: number) => {
    log(`-- the app reports ${amountMinor}`);
    reported.push(amountMinor);
  };

  /** During a slow answer, the customer opens the page a second time, above the first one, and comes back. */
  async function openAnother(): Promise<number | undefined> {
    log('-- opens the page above itself');
    await pause(chance.below(10));
    const last = await open()
      .settle()
      .catch(() => undefined);
    return last?.amountMinor;
  }

  let page = open();
  for (let wishes = 1 + chance.below(3); reported.length < wishes;) {
    const amountMinor = 100 * (1 + chance.below(chance.happens(0.1) ? 60 : 9));
    log(`-- asks for ${amountMinor}`);
    await steering.seed('wallet-balance', { customerId, currency: 'USD', balanceMinor: 3000 });
    const ticket = createLatest().begin();
    const submitted = page.submit({ amountMinor, account: ' 12 34 ', currency: 'USD' }, ticket).then(
      () => amountMinor,
      (error: unknown) => (error instanceof EarlierWithdrawal ? error.made.amountMinor : undefined),
    );
    const seen = chance.happens(0.2) ? await openAnother() : undefined;
    const made = (await submitted) ?? seen;
    if (made) report(made);
    else if (chance.happens(0.3)) {
      log('-- opens the page again');
      page = open();
      const earlier = await page.settle().catch(() => undefined);
      if (earlier) report(earlier.amountMinor);
    }
    wishes = Math.max(wishes, reported.length);
  }
  await allArrived();
  const made = await connect(fetch).listWithdrawals();
  assert.deepEqual(made.map(({ amountMinor }) => amountMinor).reverse(), reported);
}
