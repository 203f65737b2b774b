/*
 * Plays one random checkout and then asserts what the backend holds. `order` and `pay` are retry
 * loops around the app. Both start it again on the same phone when it has ended, so the shared
 * `app` is replaced during the run. `backend` goes through plain `fetch` instead of the app, and
 * supplies the facts for the checks. The carts must be filled before the first order, and the
 * final checks wait for a pause, so that late work is counted too.
 */
import assert from 'node:assert/strict';

import type { RetailOrder } from '@/core/contracts/retail';
import { checkoutLineKey } from '@/core/rules/checkoutLines';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { launch } from './app';
import { pause } from './late';
import { connectShop, fillCart, shelf } from './shop';

const address = {
  recipient: 'Ann',
  line1: 'Main St 1',
  city: 'Springfield',
  region: 'IL',
  postalCode: '62701',
  country: 'US',
  phone: '+1 202 555 0101',
};

/**
 * Orders the goods in the cart, sometimes changes the note, cancels the order and orders again, and pays. The app can end
 * at any moment, and another customer uses the same phone. In the end there must be one order for each note at most. One is
 * paid once, and its goods must be gone from the cart. Only the customer cancels orders.
 */
export async function checkout(day: Day): Promise<void> {
  const { chance, url, log } = day;
  const backend = connectShop(day, fetch);
  const phone = createPhone(day);
  const goods = shelf().slice(0, 1 + chance.below(3));
  let app = await launch(day, phone);
  // Kept between tries. A press that doesn't change it must still produce an order with this note,
  // even after a new start of the app.
  let note = '';

  // Same day and same random source, but another session. Launching with it on the same `phone`
  // puts both customers' data into one storage.
  const other = { ...day, session: await createSteering(url).signIn('2', 'New Customer') };
  const othersBackend = connectShop(other, fetch);

  const standingIn = async ({ retail }: typeof backend) =>
    (await retail.listOrders()).filter(({ status }) => status !== 'cancelled');
  const standing = () => standingIn(backend);

  /** The other customer signs in on this phone and tries once to order. */
  async function lendPhone() {
    log('-- another customer signs in');
    // `app` is left alone until the other customer is done. Their errors are only logged, so the
    // first customer gets a newly launched app in either case.
    const theirs = await launch(other, phone);
    try {
      await theirs.during(theirs.cloud.refresh());
      await theirs.during(theirs.service.start({ address }));
      if (chance.happens(0.7)) await theirs.during(theirs.service.confirm());
    } catch (error) {
      log(`-- ${error instanceof Error ? error.message : JSON.stringify(error)}`);
    }
    app = await launch(day, phone);
  }

  const notesOf = async (orders: RetailOrder[]) =>
    Promise.all(orders.map(async ({ id }) => (await backend.retail.listInstructions(id))[0]?.note));

  // Counts the cancellations made here. At the end it must equal all orders minus the standing
  // ones: with 3 orders of which 2 stand, it must be 1.
  let cancelled = 0;
  async function cancel({ id: orderId, version: expectedVersion }: RetailOrder) {
    cancelled += 1;
    log(`-- cancels ${orderId}`);
    await backend.retail.cancel({ orderId, expectedVersion });
  }

  /** Presses until there is an order. If the cart is empty, looks for it in the list of orders. */
  async function order(): Promise<RetailOrder> {
    for (let tries = 0; tries < 300; tries += 1) {
      try {
        if (chance.happens(0.2)) app = await launch(day, phone);
        if (chance.happens(0.1)) await lendPhone();
        // Set before the requests, so the end can fall between or during any of them. The `catch`
        // below then starts the app again.
        if (chance.happens(0.3)) app.endSoon();
        if (chance.happens(0.2)) note = `Gift ${chance.below(4)}`;
        log(`-- checks out, with the note "${note}"`);
        await app.during(app.cloud.refresh());
        const notes = Object.fromEntries(goods.map((line) => [checkoutLineKey(line), { note, mediaIds: [] }]));
        await app.during(app.service.start({ address, notes }));
        const { orderId } = await app.during(app.service.confirm());
        log(`-- ordered ${orderId}`);
        const { order: placed } = await backend.retail.get(orderId);
        assert.deepEqual(await notesOf([placed]), [note], 'The order has an old note');
        return placed;
      } catch (error) {
        // Without this, a wrong note would count as one more failed press and be tried again.
        if (error instanceof assert.AssertionError) throw error;
        log(`-- ${error instanceof Error ? error.message : JSON.stringify(error)}`);
        if (app.hasEnded()) app = await launch(day, phone);
        // A press that failed here may still have placed the order, so the backend is asked before
        // the next step is chosen.
        const [placed] = await standing();
        // found under "My orders"
        if (placed && chance.happens(0.05)) return placed;
        // After a cancellation the loop presses again. Otherwise an error other than an empty cart
        // also leads to the next press. An empty cart means that the standing order took the
        // goods, and that order is returned. If none stands, the cart is filled again.
        if (placed && chance.happens(0.1)) await cancel(placed);
        else if (!isCartEmpty(error)) continue;
        else if (placed) return placed;
        else await fillCart(backend, goods);
      }
    }
    throw new Error('Nothing can be ordered');
  }

  async function pay({ id: orderId }: RetailOrder) {
    // Keeps only the path of the payment page and puts it on the backend's own address, followed
    // by the button. The redirect in the answer is not followed.
    const page = (nextUrl: string, button: string) =>
      fetch(url + new URL(nextUrl).pathname + button, { method: 'POST', redirect: 'manual' });
    let pages = 0;
    let lastOpenedBy: typeof app | undefined;
    for (let tries = 0; tries < 300; tries += 1) {
      try {
        const request = { orderId, idempotencyKey: 'pay', paymentMethod: 'CARD' };
        const { status, nextAction } = await app.during(payWithNewAttempt(() => app.retail.pay(request)));
        // An earlier press may have paid although its answer was lost. Then there is no page to
        // open.
        if (status === 'succeeded') return;
        if (nextAction?.kind !== 'redirect') throw new Error('The payment page did not open');
        pages += 1;
        lastOpenedBy = app;
        // `pages` already includes this page. The first and second can be declined, but at the
        // third `3 < 3` is false and the card is accepted, so declines can't use up the tries.
        const isDeclined = pages < 3 && chance.happens(0.4);
        log(isDeclined ? '-- declined' : '-- paid');
        await page(nextAction.url, isDeclined ? '/decline' : '/pay');
        if (!isDeclined) return;
      } catch (error) {
        log(`-- ${error instanceof Error ? error.message : JSON.stringify(error)}`);
        const isOldFailure = error instanceof Error && error.message === 'PAYMENT_CHECKOUT_UNAVAILABLE';
        // The old failure is accepted only from an app that was started after the last page was
        // opened. The same running app must have moved on to a new attempt.
        assert(!isOldFailure || app !== lastOpenedBy, 'After a declined card, the next press reported the same failure again');
        if (app.hasEnded()) app = await launch(day, phone);
      }
    }
    throw new Error('The order can not be paid');
  }

  await fillCart(backend, goods);
  await fillCart(othersBackend, goods);
  let placed = await order();
  assert(!['cancelled', 'paid'].includes(placed.status), `The new order is ${placed.status}`);
  if (chance.happens(0.4)) {
    await cancel(placed);
    // The note is the same at first, so this also tests that the app doesn't lead back to the
    // cancelled order.
    placed = await order();
    assert.equal(placed.status, 'unpaid', 'A cancelled order was returned');
  }
  await pay(placed);
  // until the backend has ended what it still works on
  await pause(60);

  const orders = await standing();
  const notes = await notesOf(orders);
  // The notes 'Gift 1' and 'Gift 1' make a set of 1 against a length of 2, and fail.
  assert.equal(new Set(notes).size, notes.length, 'The same was ordered twice');
  for (const { items } of orders) {
    const ordered = items.map(({ catalogSkuId, quantity }) => [catalogSkuId, quantity]);
    const wanted = goods.map(({ catalogSkuId, quantity }) => [catalogSkuId, quantity]);
    // `sort` compares each pair as text, so the order of the lines doesn't matter, but a wrong
    // quantity does.
    assert.deepEqual(ordered.sort(), wanted.sort(), 'The order has the wrong products');
  }
  assert.deepEqual(
    orders.filter(({ status }) => status === 'paid').map(({ id }) => id),
    [placed.id],
  );
  assert.equal((await backend.retail.listOrders()).length - orders.length, cancelled, 'The app cancelled an order');
  // Their cart was filled once, however often the phone was lent, so a second order would be a
  // repetition.
  assert((await standingIn(othersBackend)).length <= 1, 'The other customer has two orders');

  // The cart is only read here. Removing the goods is left to the app, which refreshes, and is
  // launched again at every tenth look in case it needs a new start.
  for (let looks = 0; (await backend.commerce.cart()).lines.length > 0; looks += 1) {
    assert(looks < 100, 'The paid products are still in the cart');
    if (app.hasEnded() || looks % 10 === 9) app = await launch(day, phone);
    await app.during(app.cloud.refresh()).catch(() => {});
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}

const isCartEmpty = (error: unknown) => error instanceof Error && error.message === 'EMPTY_ORDER';
