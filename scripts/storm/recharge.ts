/*
 * Plays one customer against a running backend, with random choices drawn from `day`. The main
 * loop alternates `topUp`, which works the page until a payment has a result to look at, and
 * `isReceived`, which follows that payment to its end. An undefined id from `topUp` means that the
 * app ended, so the loop connects a new one. `received` and `confirmed` outlive these restarts,
 * and the closing checks compare them with the provider's charges, the stored payments and the
 * wallet balance.
 */
import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createPaymentsRepository } from '@/backend/repositories/payments';
import { createWalletRepository } from '@/backend/repositories/wallet';

import { createRecharge } from '@/features/account/wallet/recharge';
import { createUnsettled } from '@/features/payments/unsettled';
import { createPaymentGuard } from '@/features/payments/paymentGuard';
import { continueAtProvider, stateOf } from '@/features/payments/paymentStatus';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause, runningLate } from './late';
import { createProvider } from './provider';

/**
 * Tops up the wallet a few times. Fees change, buttons are pressed twice, payment pages are declined or closed, and the
 * app ends, also while the customer pays. For each wish, the customer must pay exactly once, and the wallet must get what
 * they have confirmed.
 */
export async function recharge(day: Day): Promise<void> {
  const { chance, session, url, log } = day;
  const steering = createSteering(url);
  const { customerId } = session;
  await steering.seed('wallet-balance', { customerId, currency: 'USD', balanceMinor: 0 });
  const connect = (fetchImpl: typeof fetch) => {
    const client = createHttpClient({ baseUrl: url, fetchImpl, getToken: () => session.accessToken });
    return { payments: createPaymentsRepository(client), wallet: createWalletRepository(client, () => 'USD') };
  };
  /** These answers arrive while the customer pays the next top-up. */
  const onTheWay: (() => void)[] = [];
  // The answer is already there when the hold begins, so the backend can have acted on a POST long
  // before the page hears of it. A held answer goes on when `openCheckout` releases it, or after
  // `pause(60)` at the latest.
  const late = (async (...request) => {
    const answer = await runningLate(day.transport, day)(...request);
    const isSlow = request[1]?.method === 'POST' && chance.happens(0.2);
    if (isSlow) await Promise.race([pause(60), new Promise<void>((arrive) => onTheWay.push(arrive))]);
    return answer;
  }) as typeof fetch;
  // Uses plain `fetch`, so the closing checks read the backend without the delays that the app
  // gets.
  const backend = connect(fetch);
  const phone = createPhone(day);
  const { openCheckout, charges } = createProvider(day);
  let app = connect(late);

  const received = new Set<string>();
  /** The amounts for which the customer has pressed "Confirm and pay", by the payment whose result followed. */
  const confirmed = new Map<string, number>();

  /** Uses the page until it opens the one with the result. Undefined when the app ends. */
  async function topUp(): Promise<string | undefined> {
    let left: string | undefined;
    let hasEnded = false;
    const { guard, close } = createPaymentGuard();
    const end = () => {
      log('-- the app ends');
      hasEnded = true;
      close();
    };
    const page = createRecharge({
      ...app,
      guard,
      unsettled: createUnsettled('recharge', customerId, phone),
      async openCheckout(action) {
        await openCheckout(action);
        // `splice(0)` empties the list as it takes it, so no answer is released twice. Some may
        // have run out of time before; resolving those changes nothing.
        const late = onTheWay.splice(0);
        for (const arrive of late) arrive();
        await pause(2);
        // the provider's page has covered this one
        void page.visit();
        if (chance.happens(late.length > 0 ? 0.5 : 0.1)) end();
      },
      leave(paymentId) {
        left = paymentId;
        // Without a quote this stores NaN, which `??` doesn't replace below, so the comparison
        // with the paid amount would fail.
        confirmed.set(paymentId, Number(page.store.getState().quote?.amount));
      },
    });
    page.agree(true);
    await page.visit();
    for (let tries = 0; !left; tries += 1) {
      assert(tries < 100, `The page is stuck: ${JSON.stringify(page.store.getState())}`);
      if (hasEnded) return undefined;
      const { amount, quote, offer, earlier } = page.store.getState();
      // An earlier top-up that succeeded is opened without a draw. If it were passed over, its
      // money would be in the wallet but missing from `received`, and the final sums would differ.
      if (earlier && !received.has(earlier.id) && (earlier.status === 'SUCCEEDED' || chance.happens(0.5))) {
        log('-- opens the earlier top-up');
        return earlier.id;
      }
      if (chance.happens(0.1)) end();
      if (hasEnded) return undefined;
      if (!quote) {
        if (!amount || chance.happens(0.3)) page.edit(String(1 + chance.below(9)));
        const methods = await app.payments
          .methods({ amount: page.store.getState().amount, currency: 'USD' })
          .catch(() => offer.methods);
        page.offer({ status: 'ready', methods: methods.filter(({ code }) => code !== 'WALLET') });
        page.choose(chance.pick(['CARD', 'EASYPAY']));
        page.review('USD');
        // Comes after the review, so the fee can change between the quote and the press. A draw of
        // 3 gives a share of 0.03.
        if (chance.happens(0.1)) await steering.seed('payment-fees', { cardShare: chance.below(5) / 100 });
      } else if (chance.happens(0.1)) page.closeReview();
      // Both calls start before either is awaited, so the second press meets the first one still
      // at work.
      const presses = Array.from({ length: chance.happens(0.3) ? 2 : 1 }, () => page.confirm());
      if (chance.happens(0.2)) {
        log('-- looks at another page and comes back');
        await pause(chance.below(10));
        void page.visit();
      }
      if (chance.happens(0.1)) {
        await pause(chance.below(10));
        end();
        const seen = page.store.getState().earlier;
        // The presses are not awaited here. One may have reached `leave` during the pause, or a
        // visit may have found a paid top-up; either still leads to a result.
        return left ?? (seen?.status === 'SUCCEEDED' && !received.has(seen.id) ? seen.id : undefined);
      }
      await Promise.all(presses);
      log(`-- pressed "Confirm and pay": ${left ? 'left' : page.store.getState().message}`);
    }
    return left;
  }

  /** Looks at the result until it is known. */
  async function isReceived(paymentId: string): Promise<boolean> {
    // A failed read also counts as a look, so a backend that never answers ends in the assertion.
    for (let looks = 0; ; looks += 1) {
      assert(looks < 300, 'The result never arrives');
      const payment = await app.payments.getCheckout!(paymentId).catch(() => undefined);
      if (!payment) continue;
      const state = stateOf(payment);
      log(`-- the payment is shown as ${state}`);
      if (state !== 'processing') return state === 'received';
      if (chance.happens(0.1)) await steering.seed('payment', { customerId, id: paymentId, status: 'EXPIRED' });
      await continueAtProvider(paymentId, undefined, { ...app, openCheckout, step: (answer) => answer }).catch(() => {});
    }
  }

  for (let wishes = 1 + chance.below(3), tries = 0; received.size < wishes; tries += 1) {
    assert(tries < 200, 'The wallet can not be topped up');
    const paymentId = await topUp();
    // `phone` is kept, so the next `topUp` hands the same storage to `createUnsettled`.
    if (!paymentId) app = connect(late);
    else if (await isReceived(paymentId)) received.add(paymentId);
  }

  await pause(60);
  assert.equal(charges(), received.size, 'The customer has paid another number of times than the app has shown');
  const paid = await Promise.all([...received].map((id) => backend.payments.get(id)));
  for (const { id, amount } of paid) {
    // A payment found through `earlier` may never have passed `leave`. It then has no entry and is
    // compared with itself.
    assert.equal(confirmed.get(id) ?? Number(amount), Number(amount), 'The customer has confirmed another amount');
  }
  const { availableMinor } = await backend.wallet.getSummary('USD');
  // The wallet started at 0, so top-ups of 5 and 7 must leave exactly 1200.
  assert.equal(
    availableMinor,
    paid.reduce((sum, { amount }) => sum + Number(amount) * 100, 0),
  );
}
