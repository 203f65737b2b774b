/*
 * Plays one customer who tries to pay a single retail order under random trouble, then compares
 * the money that moved with what the order says. The main loop walks between places: payOrder
 * works the payment page, watch works the result page, and both return the place to go next. They
 * share the app, which a restart replaces, and the phone, whose storage outlives restarts. The
 * wallet balance is read before the first step and again after the last one, while the provider
 * counts its own charges.
 */
import assert from 'node:assert/strict';

import { createPaymentGuard } from '@/features/payments/paymentGuard';
import { continueAtProvider, readPayment, stateOf } from '@/features/payments/paymentStatus';
import type { PaymentExit } from '@/features/payments/retailPayable';
import { createRetailPayment } from '@/features/payments/retailPayment';
import { createStatusChecks } from '@/features/payments/statusChecks';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause, runningLate } from './late';
import { connectPaying, startApp } from './paying';
import { createProvider } from './provider';
import { connectShop, shelf } from './shop';

/**
 * Adds to the page's own exits the payment page itself and the end of the walk, which only this
 * script needs.
 */
type Place = PaymentExit | { to: 'payment' } | { to: 'end' };

/**
 * Pays one order by wallet and by card. Payment pages are declined, closed or don't open, fees change, buttons are
 * pressed twice, and the app ends. Some customers give up; the others must be charged exactly once. The customer must
 * be able to leave every page.
 */
export async function payment(day: Day): Promise<void> {
  const { chance, url, session, transport, log } = day;
  const steering = createSteering(url);
  // Uses plain fetch and the session's own token, so the checks do not depend on the late
  // transport or on who holds the phone.
  const backend = connectPaying(day, fetch);
  // The app's client reads the token through a closure over this object, so assigning phone.token
  // also affects an app that is already running.
  const phone = { token: session.accessToken, storage: createPhone(day, 0) };
  const late = runningLate(transport, day);
  const start = () =>
    startApp(
      connectPaying(day, late, () => phone.token),
      phone.storage,
    );
  let app = start();
  const { customerId } = session;
  const guest = await steering.signIn('2', 'Lin Demo');

  const order = await placeOrder(day);
  const payable = order.payableTotalMinor;
  // For a payable of 1000 the wallet holds 0, 999, 1000 or 9000: nothing, one short, exactly
  // enough or plenty.
  await steering.seed('wallet-balance', {
    customerId,
    currency: 'USD',
    balanceMinor: chance.pick([0, payable - 1, payable, payable * 9]),
  });
  if (chance.happens(0.3)) await steering.seed('late-booking', { milliseconds: chance.below(40) });
  const { availableMinor: before } = await backend.wallet.getSummary('USD');
  // A patience of 200 also marks the customers who do not give up; the check after the loop relies
  // on that.
  const patience = chance.happens(0.1) ? 1 + chance.below(4) : 200;
  const { openCheckout, charges } = createProvider(day);

  /** Uses the page where the order is paid, until it opens another page. */
  async function payOrder(app: ReturnType<typeof start>): Promise<Place> {
    let place: Place | undefined;
    const { guard, close } = createPaymentGuard();
    const leave = (exit: PaymentExit) => void (place = exit);
    const page = createRetailPayment(order.id, { ...app, guard, openCheckout, leave });
    await page.load();
    for (let tries = 0; !place; tries += 1) {
      assert(tries < 100, `The payment page is stuck: ${JSON.stringify({ ...page.store.getState(), detail: undefined })}`);
      if (chance.happens(0.05)) return { to: 'payment' };
      const { message, methods, detail, unconfirmed } = page.store.getState();
      if (unconfirmed && chance.happens(0.5)) return { to: 'status' };
      // Nothing can be confirmed without details and methods, or while an earlier payment is
      // unconfirmed, so the page is loaded again. This counts as a try too.
      if (!detail || methods.length === 0 || unconfirmed || (message && chance.happens(0.2))) {
        await page.load();
        continue;
      }
      page.choose(chance.pick(methods).code);
      page.goTo('review');
      // The fee changes after the method was chosen and before it is confirmed, so the page may
      // hold an outdated amount.
      if (chance.happens(0.1)) await steering.seed('payment-fees', { cardShare: chance.below(5) / 100 });
      const refresh = async () => {};
      const summary = await app.wallet.getSummary('USD').catch(() => undefined);
      const balance = { refresh, state: summary ? ({ status: 'ready', summary } as const) : ({ status: 'error' } as const) };
      // Both presses start before either is awaited, so they overlap on the same page and guard.
      const paying = Promise.all(Array.from({ length: chance.happens(0.3) ? 2 : 1 }, () => page.confirm(balance)));
      if (chance.happens(0.05)) {
        await lendPhone(close, paying);
        return { to: 'payment' };
      }
      await paying;
      log(`-- pressed "Pay": ${place ? 'left' : page.store.getState().message}`);
    }
    return place;
  }

  /** Somebody else signs in while the payment is sent. The page closes, and its requests must not pay for them. */
  async function lendPhone(close: () => void, paying: Promise<unknown>) {
    await pause(chance.below(12));
    log('-- another customer signs in');
    // The token changes before the page closes, so a request still to be sent can pick up the
    // guest's token. The customer's token returns only once the presses have settled.
    phone.token = guest.accessToken;
    close();
    await paying;
    phone.token = session.accessToken;
  }

  /** Uses the page that shows the result, until the result is known. */
  async function watch(paymentId?: string): Promise<Place> {
    const names = paymentId ? { paymentId, orderId: order.id } : { orderId: order.id };
    const checks = createStatusChecks(() => readPayment(names, app), 1);
    const { getState } = checks.store;
    // Starts a check and polls every millisecond until loading ends, so the caller reads a settled
    // state.
    const hasAnswer = async () => {
      checks.start();
      while (getState().loading) await new Promise((resolve) => setTimeout(resolve, 1));
    };
    try {
      for (let looks = 0; ; looks += 1) {
        assert(looks < 200, 'The status page is stuck');
        await hasAnswer();
        const { result, failed } = getState();
        if (chance.happens(0.05)) return { to: 'order' };
        if (failed || !result) continue;
        const state = stateOf(result.payment);
        log(`-- the payment is shown as ${state}`);
        if (state === 'received') {
          await lookBelow();
          return { to: 'end' };
        }
        if (state !== 'processing') return { to: 'order' };
        if (chance.happens(0.1)) await steering.seed('payment', { customerId, id: order.id, status: 'EXPIRED' });
        // A failure here is ignored, because the next look reads the payment again.
        await continueAtProvider(result.payment.id, order.id, { ...app, openCheckout, step: (answer) => answer }).catch(() => {});
      }
    } finally {
      // Runs on every way out, including a failed assertion, so the checks do not go on after the
      // page is left.
      checks.stop();
    }
  }

  /** Goes back to the pages below the payment. They show the paid order, and a press on an old one cancels nothing. */
  async function lookBelow(): Promise<void> {
    if (chance.happens(0.2)) app = start();
    const shown = await app.retail.get(order.id).catch(() => undefined);
    // A failed read leaves shown undefined and passes; only an order that was really read can
    // break this rule.
    assert(!shown?.allowedActions.includes('pay'), 'A paid order can be paid again');
    const listed = (await app.retail.orderPage(1).catch(() => undefined))?.items.find(({ id }) => id === order.id);
    assert(!shown || listed?.status !== 'unpaid', 'The list calls a paid order unpaid');
    // The current version comes from the backend, so an outdated version is not what stops the
    // cancellation. The final check of the status would reveal one that went through.
    const { version } = (await backend.retail.get(order.id)).order;
    await app.retail.cancel({ orderId: order.id, expectedVersion: version }).catch(() => {});
  }

  let place: Place = { to: 'payment' };
  let steps = 0;
  for (; place.to !== 'end' && steps < patience; steps += 1) {
    log(`-- ${place.to}`);
    if (chance.happens(0.2)) app = start();
    if (place.to === 'payment') {
      const others = chance.happens(0.15) ? [connectPaying(day, late)] : [];
      if (others.length > 0) log('-- the customer also pays on another phone');
      // Both phones pay at the same time, but only the first result, the app's, decides where the
      // customer goes next.
      [place = place] = await Promise.all([app, ...others].map(payOrder));
    } else if (place.to === 'status') place = await watch(place.paymentId);
    else place = (await backend.retail.get(order.id)).order.status === 'unpaid' ? { to: 'payment' } : { to: 'end' };
  }
  assert(place.to === 'end' || patience < 200, 'The order can not be paid');

  // Waits longer than the late bookings seeded above, which stay under 40 milliseconds, before the
  // balance is read.
  await pause(60);
  const { availableMinor: after } = await backend.wallet.getSummary('USD');
  const { status, paidTotalMinor } = (await backend.retail.get(order.id)).order;
  // With a payable of 1000, a wallet that falls from 9000 to 8000 adds 1 to the provider's count.
  // One provider charge on top would make 2 and fail.
  const times = charges() + (before - after) / payable;
  assert(times <= 1, `Charged ${times} times`);
  assert.deepEqual(
    [status, paidTotalMinor],
    times === 1 ? ['paid', payable] : ['unpaid', 0],
    `Charged ${times} times, and the order is another`,
  );
  if (place.to === 'end') assert.equal(times, 1, 'An order that is shown as paid must be charged once');
}

/**
 * Orders through plain fetch, so the late transport first comes into play when the order is paid.
 */
async function placeOrder(day: Day) {
  const { productId, sku, catalogSkuId } = day.chance.pick(shelf());
  const lines = [{ productId, sku, catalogSkuId, quantity: 1 + day.chance.below(3) }];
  const request = { currency: 'USD', shippingAddressJson: '{"city":"Springfield"}', lines, idempotencyKey: 'order' };
  return connectShop(day, fetch).retail.createOrder(request);
}
