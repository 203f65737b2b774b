/*
 * Plays one customer who pays a single order through the app's wallet page logic, and then
 * compares the wallet's balance with the amount due. Two wallet repositories share the session:
 * one uses plain fetch to prepare and check, the other sends the app's requests over the day's
 * simulated connection. The outer loop opens pages, each with a new guard, and the inner one
 * presses on the open page. Setting `left` ends both loops, and `before` holds the balance last
 * set.
 */
import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createWalletPayment } from '@/features/account/wallet/walletPayment';
import { createPaymentGuard } from '@/features/payments/paymentGuard';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { pause, pressAndWait, runningLate } from './late';
import { connectShop } from './shop';

/**
 * Pays an order from the wallet after the customer has left the page of another payment method. They press again, open the
 * page again, leave it while it pays, and sometimes have too little money. The wallet must pay exactly once.
 */
export async function walletPayment(day: Day): Promise<void> {
  const { chance, session, url, log } = day;
  const steering = createSteering(url);
  const { customerId } = session;
  const connect = (fetchImpl: typeof fetch) =>
    createWalletRepository(createHttpClient({ baseUrl: url, fetchImpl, getToken: () => session.accessToken }), () => 'USD');
  const backend = connect(fetch);
  const { unpaid } = (await steering.seed('orders', { customerId })) as { unpaid: string };
  // The card payment comes first, so the wallet meets an order for which another method was
  // already tried. The order must still be listed as awaiting payment after it.
  await connectShop(day, fetch).retail.pay({ orderId: unpaid, idempotencyKey: 'card', paymentMethod: 'CARD' });
  const target = (await backend.listPaymentTargets('shopping')).find(({ status }) => status === 'awaiting_payment');
  assert(target);
  const due = target.amountMinor;
  const setBalance = (balanceMinor: number) => steering.seed('wallet-balance', { customerId, currency: 'USD', balanceMinor });
  // One minor unit too little, exactly enough, or plenty: with 5000 due, the wallet starts with
  // 4999, 5000 or 15000.
  let before = chance.pick([due - 1, due, due * 3]);
  await setBalance(before);
  const app = connect(runningLate(day.transport, day));

  let left: string | undefined;
  for (let tries = 0; !left; tries += 1) {
    // Counts opened pages, not presses, because one page can be pressed several times.
    assert(tries < 200, 'The order can not be paid');
    const { guard, close } = createPaymentGuard();
    const page = createWalletPayment('shopping', {
      wallet: app,
      guard,
      openCheckout: async () => {},
      leave: (id) => (left = id),
    });
    await page.load();
    while (!left && !chance.happens(0.15)) {
      const shown = page.store.getState().targets?.find(({ id }) => id === target.id);
      if (!shown) break;
      // A press without an answer may have paid all the same. An order shown as paid counts as
      // left, so both loops end after this pass.
      if (shown.status === 'paid') left = shown.id;
      else page.select(shown);
      if (!(await pressAndWait(day, () => page.pay(async () => {})))) {
        log('-- leaves the page, or the app ends, before the answer');
        close();
        break;
      }
      const { message } = page.store.getState();
      log(`-- pressed "Confirm wallet payment": ${left ? 'left' : message}`);
      // `before` has to move together with the balance, because the last check subtracts from it.
      // After this it equals the amount due, so the balance is raised once at most.
      if (message === 'short' && before < due) await setBalance((before = due));
    }
  }

  // Leaves time for requests still under way, so that a second payment would show in the balance
  // read below.
  await pause(40);
  assert.equal(left, target.id);
  const { availableMinor } = await backend.getSummary('USD');
  assert.equal(before - availableMinor, due, 'The wallet has paid another amount');
}
