/*
 * Moves a customer between the payment page, the status page and the shipment until the backend
 * says that nothing is due. `settle` runs that loop, `pay` and `watch` each play one page and
 * return the next place, and `lookBelow` checks the older pages after a payment. The app's
 * requests run over a late connection, while `backend` uses plain `fetch` to read the facts. The
 * additional freight can be settled only after the first freight, and each round counts its
 * charges from its own starting balance.
 */
import assert from 'node:assert/strict';

import { createCustomerShippingRepository } from '@/backend/repositories/customerShipping';
import type { Consolidation } from '@/core/contracts/shipping';
import { createFreightPayment } from '@/features/payments/freightPayment';
import { createPaymentGuard } from '@/features/payments/paymentGuard';
import { continueAtProvider, readPayment, stateOf } from '@/features/payments/paymentStatus';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause, runningLate } from './late';
import { connectPaying, startApp } from './paying';
import { createProvider } from './provider';

/**
 * The shipment is the hub: from there the customer goes to the payment again while something is
 * due, and otherwise the round ends.
 */
type Place = { to: 'payment' } | { to: 'status'; paymentId: string } | { to: 'shipment' };

/**
 * Pays the freight of a shipment, and sometimes the additional freight, by wallet and by card. The shop's own shipments are
 * paid only by wallet. Some customers leave or end the app while they pay. In the end each must be paid exactly once, and the
 * pages must not say anything else.
 */
export async function freight(day: Day): Promise<void> {
  const { chance, url, session, log } = day;
  const transport = runningLate(day.transport, day);
  const { customerId } = session;
  const steering = createSteering(url);
  const connect = (fetchImpl: typeof fetch) => {
    const all = connectPaying(day, fetchImpl);
    return { ...all, shipping: createCustomerShippingRepository(all.shipping, all.retail) };
  };
  const backend = connect(fetch);
  // With a share of 0 this phone is never full, so a lost payment can't be explained by failed
  // storage.
  const phone = createPhone(day, 0);
  const start = () => startApp(connect(transport), phone);
  let app = start();
  const provider = createProvider(day);

  const isOfShop = chance.happens(0.3);
  const quoted = isOfShop ? await packByShop() : await packParcels();
  if (chance.happens(0.3)) await steering.seed('late-booking', { milliseconds: chance.below(40) });

  await settle(false);
  if (!isOfShop && chance.happens(0.5)) {
    await steering.seed('freight-supplement', { customerId, orderId: quoted, amountDue: '4.20' });
    // The second round uses the same shipment and the same app, with whatever the first payment
    // left in its storage.
    await settle(true);
  }

  async function packParcels(): Promise<string> {
    const { quoted: id } = (await steering.seed('shipments', { customerId })) as { quoted: string };
    const { selectedRouteId = '', version } = await backend.shipping.getConsolidation(id);
    // Selects the route that is already selected, with the version just read.
    await backend.shipping.selectRoute(id, selectedRouteId, version);
    return id;
  }

  async function packByShop(): Promise<string> {
    const { bought } = (await steering.seed('shipment', { customerId })) as { bought: string };
    const orderItemIds = JSON.parse(decodeURIComponent(bought)) as string[];
    const request = { orderItemIds, packagingServiceIds: [], shippingAddressJson: '{}' };
    return (await backend.retail.createRetailConsolidation!(request)).id;
  }

  async function settle(supplement: boolean) {
    // The 420 belongs to the '4.20' seeded as the additional amount due. Change both together, or
    // the count of charges is no longer 1.
    const dueMinor = supplement ? 420 : priceOf(await backend.shipping.getConsolidation(quoted));
    // One unit too little rules out the wallet, so the card has to be used. Five times the price
    // leaves room for a second wallet charge, which then shows in the balance and isn't hidden by
    // a refusal. The shop's shipments get the full balance, because no card can help there.
    await steering.seed('wallet-balance', {
      customerId,
      currency: 'USD',
      balanceMinor: isOfShop ? dueMinor * 5 : chance.pick([dueMinor - 1, dueMinor * 5]),
    });
    // Must be read after the balance is seeded, otherwise the seeding itself would count as a
    // payment.
    const before = (await backend.wallet.getSummary('USD')).availableMinor;
    const chargesBefore = provider.charges();
    const isDue = (shipment: Consolidation) =>
      supplement ? shipment.freightSettlement?.status === 'SUPPLEMENT_REQUIRED' : shipment.status === 'awaiting_payment';

    let place: Place = { to: 'payment' };
    // Has no end condition: only a shipment with nothing due leaves the loop. The limit turns
    // endless walking between pages into a failure.
    for (let steps = 0; ; steps += 1) {
      assert(steps < 200, 'The freight can not be paid');
      log(`-- ${place.to}`);
      if (chance.happens(0.2)) {
        log('-- the app starts again');
        app = start();
      }
      if (place.to === 'payment') place = await pay(supplement);
      else if (place.to === 'status') place = await watch(place.paymentId, supplement);
      else if (isDue(await backend.shipping.getConsolidation(quoted))) place = { to: 'payment' };
      else break;
    }
    // Late commands start within 30 ms and late bookings are seeded with less than 40, so a second
    // charge has time to arrive before the count.
    await new Promise((resolve) => setTimeout(resolve, 45));
    const after = (await backend.wallet.getSummary('USD')).availableMinor;
    // Adds card charges and wallet payments. If 420 is due and the balance falls from 2100 to
    // 1680, that is 0 + 420 / 420 = 1. One more card charge makes it 2, and a wrong wallet amount
    // leaves a fraction.
    const times = provider.charges() - chargesBefore + (before - after) / dueMinor;
    assert.equal(times, 1, `The ${supplement ? 'additional ' : ''}freight was charged ${times} times`);
  }

  async function pay(supplement: boolean): Promise<Place> {
    let place: Place | undefined;
    const { guard, close } = createPaymentGuard();
    const page = createFreightPayment(quoted, supplement, {
      ...app,
      guard,
      openCheckout: provider.openCheckout,
      // Ends the loop below by setting `place`. Exits other than the status page lead to the
      // shipment, where the backend decides whether to pay again.
      leave: (exit) => void (place = exit.to === 'status' ? exit : { to: 'shipment' }),
    });
    await page.load();
    for (let tries = 0; !place; tries += 1) {
      const { shipment, methods, message } = page.store.getState();
      assert(tries < 100, `The payment page is stuck: ${message}`);
      if (chance.happens(0.05)) return { to: 'shipment' };
      if (shipment && !page.priceOf(shipment).isPayable) return { to: 'shipment' };
      if (!shipment || methods.length === 0) {
        await (shipment && chance.happens(0.5) ? page.loadMethods() : page.load());
        continue;
      }
      page.choose(chance.pick(methods).code);
      // Comes after the method is chosen and before the press, so the page may hold an old fee
      // when the customer pays.
      if (chance.happens(0.1)) await steering.seed('payment-fees', { cardShare: chance.below(5) / 100 });
      const summary = await app.wallet.getSummary('USD').catch(() => undefined);
      const refresh = async () => {};
      // The page gets the balance as the app could read it. A failed read is passed on as an error
      // and doesn't stop the press.
      const balance = { refresh, state: summary ? ({ status: 'ready', summary } as const) : ({ status: 'error' } as const) };
      // Both calls start before either is awaited, like a double tap.
      const presses = Array.from({ length: chance.happens(0.3) ? 2 : 1 }, () => page.pay(balance));
      if (chance.happens(0.1)) {
        await pause(chance.below(10));
        // The press may have led to another page during the pause. That place counts, because
        // there is no page left to leave.
        if (place) return place;
        log('-- leaves the page');
        close();
        return { to: 'shipment' };
      }
      await Promise.all(presses);
      log(`-- pressed "Pay": ${place ? 'left' : page.store.getState().message}`);
    }
    return place;
  }

  /** Goes back to the pages below the payment. They show the paid shipment, and a press on an old one cancels nothing. */
  async function lookBelow(supplement: boolean): Promise<void> {
    if (chance.happens(0.2)) app = start();
    if (supplement) {
      // A failed read shows nothing, so it can't show a wrong status either.
      const shown = await app.shipping.getConsolidation(quoted).catch(() => undefined);
      return assert.notEqual(shown?.freightSettlement?.status, 'SUPPLEMENT_REQUIRED', 'Additional freight can be paid again');
    }
    const pages = [() => app.shipping.getConsolidation(quoted), async () => (await app.shipping.listConsolidations()).items];
    // One page gives a shipment and the other a list, so `flat` joins them. A page that can't be
    // read adds nothing.
    const shown = (await Promise.all(pages.map((read) => read().catch(() => [])))).flat();
    assert(!shown.some(({ id, status }) => id === quoted && status === 'awaiting_payment'), 'A paid shipment can be paid again');
    const { version } = await backend.shipping.getConsolidation(quoted);
    // The version is current, so a refusal can't be due to an old one. The answer is ignored, and
    // the status read afterwards decides.
    await app.shipping.cancelUnpaid!(quoted, version).catch(() => {});
    assert.notEqual((await backend.shipping.getConsolidation(quoted)).status, 'cancelled', 'A paid shipment was cancelled');
  }

  async function watch(paymentId: string, supplement: boolean): Promise<Place> {
    for (let looks = 0; looks < 200; looks += 1) {
      // An order lookup here would reject, so the payment has to be readable without one.
      const result = await readPayment(
        { paymentId },
        { ...app, retail: { get: () => Promise.reject(new Error('Not an order')) } },
      ).catch(() => undefined);
      if (!result) continue;
      const state = stateOf(result.payment);
      log(`-- the payment is shown as ${state}`);
      if (state === 'received') await lookBelow(supplement);
      // A failed payment also leads back to the shipment. If the freight is still due, `settle`
      // opens the payment page again.
      if (state !== 'processing') return { to: 'shipment' };
      // Lets the payment expire while the customer is still on this page, so that the next look
      // has to find another state.
      if (chance.happens(0.1)) await steering.seed('payment', { customerId, id: paymentId, status: 'EXPIRED' }).catch(() => {});
      await continueAtProvider(paymentId, undefined, {
        ...app,
        openCheckout: provider.openCheckout,
        step: (answer) => answer,
      }).catch(() => {});
    }
    throw new Error('The status page is stuck');
  }
}

function priceOf({ routes, selectedRouteId }: Consolidation): number {
  const route = routes.find(({ routeId }) => routeId === selectedRouteId);
  // Fails for a shipment without a selected route, or with one that can't be used, before its
  // price becomes the divisor in `settle`.
  assert(route?.eligible);
  return route.quote.payableMinor;
}
