import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createLatest } from '@/core/async/latest';
import { fieldsOf } from '@/core/rules/values';

import { createUnsettled } from '@/features/payments/unsettled';
import { createWithdrawal, OtherWithdrawal } from '@/features/account/wallet/withdrawal';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause } from './late';
import { arrivingLate } from './weather';

/** `account` is undefined when the app says that it doesn't know it. `notSent` is a wish that it reports as not sent. */
type Told = { amountMinor: number; account: string | undefined; notSent?: Wish };
type Wish = { amountMinor: number; account: string };

/**
 * Withdraws money a few times. After a failure, customers try again, change the amount or the account, or end the app, and
 * some leave the page before the answer. The backend must have exactly the withdrawals that the app has reported, with
 * these amounts and accounts.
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
  const reported: Told[] = [];

  const open = () =>
    createWithdrawal({ wallet: connect(transport), unsettled: createUnsettled('withdrawal', customerId, phone) });
  const look = (page: ReturnType<typeof open>): Promise<Told | undefined> =>
    page.settle(createLatest().begin()).catch(() => undefined);
  const report = (told: Told) => {
    log(`-- the app reports ${JSON.stringify(told)}`);
    reported.push(told);
  };

  /** During a slow answer, the customer opens the page a second time, above the first one, and comes back. */
  async function openAnother(): Promise<Told | undefined> {
    log('-- opens the page above itself');
    await pause(chance.below(10));
    return look(open());
  }

  let page = open();
  for (let wishes = 1 + chance.below(3); reported.length < wishes;) {
    const wish = {
      amountMinor: 100 * (1 + chance.below(chance.happens(0.1) ? 60 : 9)),
      account: chance.pick(['12 34', '56 78']),
    };
    log(`-- asks for ${JSON.stringify(wish)}`);
    await steering.seed('wallet-balance', { customerId, currency: 'USD', balanceMinor: 3000 });
    const visit = createLatest();
    const submitted = page.submit({ ...wish, currency: 'USD' }, visit.begin()).then(
      (): Told => wish,
      (error: unknown) => {
        if (!(error instanceof OtherWithdrawal)) return undefined;
        const { amountMinor, account } = error.made;
        return { amountMinor, account, notSent: error.isPerhapsWanted ? undefined : wish };
      },
    );
    const seen = chance.happens(0.2) ? await openAnother() : undefined;
    const hasLeft = chance.happens(0.15);
    if (hasLeft) {
      await pause(chance.below(10));
      log('-- leaves the page');
      visit.close();
    }
    const made = (await submitted) ?? seen;
    if (made) report(made);
    else if (hasLeft || chance.happens(0.3)) {
      log('-- opens the page again');
      page = open();
      const earlier = await look(page);
      if (earlier) report(earlier);
    }
    wishes = Math.max(wishes, reported.length);
  }
  await allArrived();
  const made = (await connect(fetch).listWithdrawals()).reverse();
  assert.deepEqual(
    made.map(({ amountMinor }) => amountMinor),
    reported.map(({ amountMinor }) => amountMinor),
  );
  const received = await steering.requests('POST /client/wallet/withdrawals');
  for (const [index, { reference, amountMinor }] of made.entries()) {
    const first = received.find(({ status, body }) => status === 200 && fieldsOf(body).businessReference === reference);
    const actual = { amountMinor, account: String(fieldsOf(first?.body).destination).replace('bank-account:', '') };
    const { account = actual.account, notSent } = reported[index]!;
    assert.equal(account, actual.account, 'The money went to another account than the app has said');
    assert.notDeepEqual(actual, notSent, 'The app said that this was not sent');
  }
}
