/*
 * Runs the checkout service with real stores against a backend that lives in memory. The shop
 * holds what outlasts an app (orders, payments, the cart and the saved choices), so launching a
 * second app on the same shop, with the texts of the first phone, acts as a restart. Calls to the
 * backend and the phone's storage wait in one queue, which lets a test stop at an exact wait and
 * close the app, change the session or lose an answer there. Most tests review an order, disturb
 * it, try again and then count the orders in the shop.
 */
import type { CartLine } from '@/core/contracts/cart';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import type { RetailCheckoutLine, RetailOrder, RetailOrderDetail, RetailOrderRequest } from '@/core/contracts/retail';
import { sentBy } from '@/core/rules/checkoutOrder';
import { defaultSnapshot, toSnapshot } from '@/core/rules/checkoutSnapshot';
import { asUnsent } from '@/core/rules/failure';
import { createCartStore } from '@/core/state/cart';
import { createCheckoutStore } from '@/core/state/checkoutDraft';
import type { CheckoutStartOptions } from '@/core/state/checkoutQuote';
import { loadCheckoutEdits, saveCheckoutEdits } from '@/core/state/checkoutEdits';
import { createCheckoutService } from '@/core/state/checkoutService';
import { createHeldStorage } from '@/core/state/heldStorage';
import { mug as sample } from '@/core/state/samples';
import { createSessionStore } from '@/core/state/session';
import { createMemoryStorage } from '@/core/state/storage';

const ANN = { customerId: 'ann', sessionId: 'ann' };
/**
 * A plain record and not an `Error`, so `ask` lets the request take effect and loses just the
 * answer. After a failed 'create' with it, the shop has an order that the app doesn't know.
 */
const offline = { code: 'NETWORK_TIMEOUT', messageKey: 'errors.api.timeout' };

const mug: CartLine = { ...sample, catalogSkuId: '71', currency: 'EUR' };
/**
 * Not selected, so it must survive each order. Many tests expect a cart with just the lamp as
 * proof that the ordered mug, and nothing else, was removed.
 */
const lamp: CartLine = { ...mug, productId: 'lamp', catalogSkuId: '81', selected: false };

const address: CheckoutAddress = {
  recipient: 'Ann',
  line1: 'Allee 1',
  city: 'Berlin',
  region: 'Berlin',
  postalCode: '10115',
  country: 'DE',
  phone: '+49 30 1',
};

/** A backend that creates one order for each key and one payment for each order, and empties the cart once for it. */
function createShop() {
  // The methods read these fields through `shop` at the time of the call, so a test can change a
  // price or swap a whole method after the app has started.
  const shop = {
    priceMinor: 500,
    /** Whether an order with another price than expected is refused. */
    isStrict: true,
    /** Whether a request takes effect before its answer is released. */
    isNear: true,
    orders: new Map<string, RetailOrder>(),
    /** How many orders the app can't read in its list. */
    unreadable: 0,
    payments: new Set<string>(),
    emptied: new Set<string>(),
    cart: createMemoryStorage(),
    /** What the customer has chosen at checkout. */
    choices: createMemoryStorage(),
    /**
     * How the next requests of each name fail. An error refuses the
     * request; a plain record means that only the answer was lost.
     */
    failures: new Map<string, unknown[]>(),
    coupons: [] as { code: string; currency: string; discountMinor: number; eligible: boolean }[],

    // Two mugs at 500 make a subtotal of 1000, and the fixed service fee of 50 brings the total to
    // 1050. Most expected amounts below come from this sum.
    preview({ currency, lines }: { currency: string; lines: RetailCheckoutLine[] }) {
      const subtotalMinor = lines.reduce((sum, { quantity }) => sum + quantity * shop.priceMinor, 0);
      return {
        currency,
        subtotalMinor,
        discountMinor: 0,
        inspectionFeeMinor: 0,
        serviceFeeMinor: 50,
        payableMinor: subtotalMinor + 50,
        lines: lines.map(({ productId, sku, quantity, catalogSkuId = sku }) => {
          return { productId, sku, quantity, catalogSkuId, unitPriceMinor: shop.priceMinor };
        }),
      };
    },

    // The map is keyed by the idempotency key, so a repeated request can't add an order. Ids count
    // up with the size of the map: the first is `o1`, and a test that sees `o2` knows that a
    // second order was made. After `orders.clear()` the count starts at `o1` again.
    createOrder(request: RetailOrderRequest) {
      const known = shop.orders.get(request.idempotencyKey);
      // the same key always gets the same answer, even if the order has changed since
      if (known) return { ...known, status: 'unpaid' as const };
      const { subtotalMinor, payableMinor, lines } = shop.preview(request);
      // The refusal comes before the order is stored, so the key stays unknown to the shop.
      if (shop.isStrict && payableMinor !== request.expectedPayableMinor) throw new Error('CHECKOUT_AMOUNT_CHANGED');
      const order = {
        id: `o${shop.orders.size + 1}`,
        orderNo: '',
        status: 'unpaid',
        currency: request.currency,
        merchandiseTotalMinor: subtotalMinor,
        discountTotalMinor: 0,
        inspectionFeeTotalMinor: 0,
        serviceFeeTotalMinor: 50,
        payableTotalMinor: payableMinor,
        items: lines.map((line) => ({ ...line, catalogSnapshotId: line.productId, currency: request.currency })),
        couponCode: request.couponCode ?? null,
        createdAt: new Date().toISOString(),
      } as unknown as RetailOrder;
      shop.orders.set(request.idempotencyKey, order);
      return order;
    },
  };
  return shop;
}

type Shop = ReturnType<typeof createShop>;
type Launch = { texts?: Map<string, string>; lines?: CartLine[]; couponCode?: string; canPreview?: boolean };

/**
 * Starts the app with Ann signed in. Every call to the backend
 * and the phone waits in one queue until the test releases it.
 */
async function launch(shop: Shop, { texts, lines, couponCode, canPreview = true }: Launch = {}) {
  // The texts of an earlier phone are the one thing that carries the draft over a restart; without
  // them the phone starts empty.
  const phone = createHeldStorage(Object.fromEntries(texts ?? []));
  // Requests are logged when they are made, not when they are answered, so a request that still
  // waits is already in the list.
  const asked: [name: string, request: unknown][] = [];
  function ask<T>(name: string, request: unknown, work: () => T): Promise<Awaited<T>> {
    asked.push([name, request]);
    // The failure is taken off the list when the request is made, so the order of the requests
    // decides which one fails, whatever is released first.
    const failure = shop.failures.get(name)?.shift();
    // The position of the two throws is what tells a refusal from a lost answer: an `Error` is
    // thrown before the work, anything else after it.
    async function arrive() {
      if (failure instanceof Error) throw failure;
      const value = await work();
      if (failure) throw failure;
      return value;
    }
    // A near request does its work at once and holds back just the answer. A far one does nothing
    // until it is released, so closing the app while it waits means that it never reached the
    // shop.
    const early = shop.isNear ? arrive() : undefined;
    // Marks a failure as handled while the answer is still held; otherwise the test run could
    // report an unhandled rejection. Whoever waits for the answer still gets the error, because
    // `early` itself is what the queue returns.
    early?.catch(() => {});
    return phone.hold(name, () => early ?? arrive()) as Promise<Awaited<T>>;
  }

  const session = createSessionStore();
  session.setState(ANN);
  const cart = createCartStore(shop.cart);
  await cart.getState().hydrate();
  // The cart is filled before `clearPurchased` is replaced, and its storage belongs to the shop,
  // so these steps don't go through the queue and the lines are still there after a restart.
  for (const line of lines ?? []) await cart.getState().add(line);
  if (couponCode) await cart.getState().applyCoupon(couponCode);
  const { clearPurchased } = cart.getState();
  // The real removal is kept, but it now waits in the queue and happens once for each order id.
  // The id is noted after the removal, so a refused request leaves it open for another try, while
  // a repeated one can't take out goods that were added later.
  cart.setState({
    clearPurchased: (purchased, orderId = '') =>
      ask('empty', orderId, async () => {
        if (!shop.emptied.has(orderId)) await clearPurchased(purchased);
        shop.emptied.add(orderId);
      }),
  });

  const store = createCheckoutStore(phone.storage);
  // Not awaited, because reading the phone waits in the queue as well: awaiting it before `flow`
  // has released it would never end.
  void store.getState().hydrate();
  await phone.flow();

  const service = createCheckoutService({
    repositories: {
      retail: {
        ...(canPreview && { previewCheckout: (request) => ask('preview', request, () => shop.preview(request)) }),
        ...(canPreview
          ? { previewCheckoutCoupons: (request) => ask('coupons', request, () => shop.coupons as never) }
          : { listCheckoutCoupons: (request) => ask('coupons', request, () => shop.coupons as never) }),
        createOrder: (request) => ask('create', request, () => shop.createOrder(request)),
        get: (id) =>
          ask('get', id, () => {
            const order = [...shop.orders.values()].find((known) => known.id === id);
            // An order that has been paid can't be cancelled any more, so the list of actions is
            // empty for it.
            return { order, allowedActions: shop.payments.has(id) ? [] : ['cancel'] } as unknown as RetailOrderDetail;
          }),
        // not in the queue: the app asks for it whenever the cart changes after a lost answer
        orderPage: async () => {
          const items = [...shop.orders.values()];
          // Orders that the app can't read are reported as a number only, so a missing order might
          // be one of them.
          return { items, page: 1, size: 100, total: items.length, leftOut: shop.unreadable };
        },
        pay: (request) =>
          ask('pay', request, () => {
            // A set of order ids: paying the same order twice leaves one entry, and its payment id
            // is the same.
            shop.payments.add(request.orderId);
            return { paymentId: `p-${request.orderId}`, status: 'pending', nextAction: { kind: 'poll' } };
          }),
      },
    },
    cart,
    checkoutStore: store,
    sessionStore: session,
    storage: shop.choices,
    now: () => '2026-07-01T10:00:00.000Z',
  });

  /** Releases everything that waits, and returns the result. */
  async function finish<T>(run: Promise<T>): Promise<T | { failed: unknown }> {
    // The handler is attached before the queue moves, so a failure during `flow` is caught in
    // time. It becomes a value that a test can compare: the message of an `Error`, or the record
    // itself, as with `offline`.
    const outcome = run.catch((error: unknown) => ({ failed: error instanceof Error ? error.message : error }));
    await phone.flow();
    return outcome;
  }
  return { phone, session, cart, store, service, asked, finish, draft: () => toSnapshot(store.getState()) };
}

/** The app with two mugs in the cart, reviewed and ready to order. */
async function reviewed(shop: Shop) {
  const app = await launch(shop, { lines: [mug, lamp] });
  await app.finish(app.service.start({ address }));
  // Forgets the requests of the review, so that tests see just what comes after it. The array is
  // emptied and not replaced, because `ask` keeps writing to the same one.
  app.asked.length = 0;
  return app;
}

test('orders the reviewed lines with everything that was chosen, and removes them from the cart', async () => {
  const shop = createShop();
  const app = await launch(shop, { lines: [{ ...mug, note: 'Blue!' }, lamp] });
  const agreementAcceptance = { id: 'a1', versionNo: 3, contentHash: 'h' };
  const services = [{ serviceId: 's1', quantity: 1 }];
  await app.finish(app.service.start({ address, agreementAcceptance, serviceSelections: { 'mug:blue': services } }));
  expect(app.draft()).toMatchObject({ step: 'review', payableMinor: 1050, settlementCurrency: null });

  expect(await app.finish(app.service.confirm())).toEqual({ orderId: 'o1', priceChanged: false });
  const { idempotencyKey } = app.draft();
  const line = { productId: 'mug', sku: 'blue', catalogSkuId: '71', quantity: 2, services };
  const priced = { currency: 'EUR', shippingAddressJson: JSON.stringify(address) };
  // The note belongs to the order and not to the price, so the preview is asked without it. The
  // preview also has a fixed key, while the order gets the one from the draft. Nothing is asked
  // about coupons, as the cart has no code.
  expect(app.asked).toEqual([
    ['preview', { ...priced, idempotencyKey: 'preview', lines: [line] }],
    [
      'create',
      {
        ...priced,
        idempotencyKey,
        expectedPayableMinor: 1050,
        agreementAcceptance,
        lines: [{ ...line, note: 'Blue!', mediaIds: [] }],
      },
    ],
    ['empty', 'o1'],
  ]);
  expect(app.draft()).toMatchObject({ step: 'confirmed', repositoryOrderId: 'o1', cartConsumedOrderId: 'o1' });
  expect(app.cart.getState().lines).toEqual([lamp]);
});

// The key has to be on the phone before the request leaves; otherwise a restart after a lost
// answer would send a new key for the same goods. The empty list of requests shows that the
// service stops before it asks the backend.
test('sends no order that a full phone can’t remember, because it could be placed twice', async () => {
  const app = await reviewed(createShop());
  const { setItem } = app.phone.storage;
  app.phone.storage.setItem = () => Promise.reject(new Error('SQLITE_FULL'));
  expect(await app.finish(app.service.confirm())).toEqual({ failed: 'NOT_STORED' });
  expect(app.asked).toEqual([]);
  app.phone.storage.setItem = setItem;
  expect(await app.finish(app.service.confirm())).toEqual({ orderId: 'o1', priceChanged: false });
});

test('can pay at once, and stores the paid order', async () => {
  const app = await reviewed(createShop());
  const started = { orderId: 'o1', paymentId: 'p-o1', nextAction: { kind: 'poll' } };
  expect(await app.finish(app.service.submit('CARD'))).toEqual(started);
  const { idempotencyKey } = app.draft();
  expect(app.asked[1]).toEqual(['pay', { orderId: 'o1', idempotencyKey, paymentMethod: 'CARD' }]);
  const createdAt = '2026-07-01T10:00:00.000Z';
  expect(app.store.getState().findOrder('o1', 'ann')).toMatchObject({ orderNo: 'o1', paymentStatus: 'pending', createdAt });
  expect(app.cart.getState().lines).toEqual([lamp]);

  // The second press is answered from the ids in the draft. No request at all may follow, neither
  // for a payment nor for the cart, which has already been emptied for this order.
  app.asked.length = 0;
  expect(await app.finish(app.service.submit())).toEqual(started);
  expect(app.asked).toEqual([]);
});

type App = Awaited<ReturnType<typeof launch>>;

// How often each of them waits for the backend or the phone.
const WAITS = { confirm: 5, submit: 8 };
/**
 * Makes 13 cases: waits 0 to 4 for `confirm` and 0 to 7 for `submit`. The numbers must follow the
 * service: one that is too high fails, because nothing waits any more, and one that is too low
 * leaves the last waits untested.
 */
const moments = (['confirm', 'submit'] as const).flatMap((act) =>
  Array.from({ length: WAITS[act] }, (_, wait) => [act, wait] as const),
);

/** The customer tries again, and there must still be only one order. */
async function goesOn(app: App, shop: Shop, act: 'confirm' | 'submit') {
  // The outcome is ignored on purpose. If the goods have already left the cart, there is nothing
  // to price, and `confirm` must still answer with the existing order.
  if (act === 'confirm') await app.finish(app.service.start({ address }));
  expect(await app.finish<object>(app.service[act]())).toMatchObject({ orderId: 'o1' });
  // Counts in the shop, not in the app, so an order or a payment that the app has lost track of
  // would show up here too.
  expect([shop.orders.size, shop.payments.size]).toEqual([1, act === 'submit' ? 1 : 0]);
  expect(app.cart.getState().lines).toEqual([lamp]);
}

test.each(moments)('%s, with the app closed during wait %i: the next attempt ends with the same order', async (act, wait) => {
  // The app can close on either side of the effect: near, the shop has already acted on the
  // waiting request; far, it never gets it. The customer must end with one order both times.
  for (const isNear of [true, false]) {
    const shop = Object.assign(createShop(), { isNear });
    const closed = await reviewed(shop);
    // Nobody waits for this call: the closed app's queue is never released again, so its promise
    // stays open. The new app gets only the texts that were stored by then.
    void closed.service[act]();
    for (let i = 0; i < wait; i++) await closed.phone.next();
    expect(await closed.phone.waiting()).toHaveLength(1);
    await goesOn(await launch(shop, { texts: closed.phone.texts }), shop, act);
  }
});

test.each(moments)('%s, with a new session during wait %i: sends and changes nothing more', async (act, wait) => {
  const shop = createShop();
  const app = await reviewed(shop);
  const outcome = app.service[act]().catch((error: Error) => error.message);
  for (let i = 0; i < wait; i++) await app.phone.next();
  expect(await app.phone.waiting()).toHaveLength(1);
  // Signing out and in again as the same customer is enough to end the attempt. Comparing customer
  // ids alone would miss it, because the id is the same before and after.
  app.session.setState({ customerId: null, sessionId: undefined });
  app.session.setState(ANN);
  // Taken while one answer is still held. Releasing it must neither change the draft nor lead to
  // another request, although the work behind it may already have been done.
  const before = [app.draft(), app.asked.length];

  await app.phone.flow();
  expect(await outcome).toBe('CHECKOUT_OWNER_CHANGED');
  expect([app.draft(), app.asked.length]).toEqual(before);
  await goesOn(app, shop, act);
});

/**
 * As an `Error` it stops the request before its work, so in contrast to `offline` no order exists
 * afterwards and no goods have left the cart.
 */
const refusal = Object.assign(new Error('This cart changed.'), { details: { status: 409 } });

// Both rows end with `o1`, for different reasons: after the lost answer the order exists and is
// found again, after the error nothing was stored and the next attempt creates the first order.
test.each<[string, unknown[], unknown, string]>([
  ['create', [offline], offline, 'PAYMENT_FAILED'],
  ['create', [new Error('MIXED_ORDER_CURRENCY')], 'MIXED_ORDER_CURRENCY', 'MIXED_ORDER_CURRENCY'],
])(
  'confirm, when "%s" fails with %j: the order is in review again, and the next attempt finds it',
  async (name, failures, failed, error) => {
    const shop = createShop();
    const app = await reviewed(shop);
    shop.failures.set(name, failures);
    expect(await app.finish(app.service.confirm())).toEqual({ failed });
    expect(app.draft()).toMatchObject({ step: 'review', error });
    await goesOn(app, shop, 'confirm');
  },
);

test('after a refusal, the same order can be placed as soon as the reason has gone', async () => {
  const shop = createShop();
  const app = await reviewed(shop);
  const { createOrder } = shop;
  let isSoldOut = true;
  const refused = new Set<string>();
  // Remembers refused keys, so going on with the old key would fail for ever, even when the goods
  // are back. The next attempt passes only if the service gives the order a new key after a
  // refusal.
  shop.createOrder = (request) => {
    if (isSoldOut) refused.add(request.idempotencyKey);
    // the backend repeats its answer to the same key
    if (refused.has(request.idempotencyKey)) throw refusal;
    return createOrder(request);
  };
  expect(await app.finish(app.service.confirm())).toEqual({ failed: refusal.message });
  isSoldOut = false;
  await goesOn(app, shop, 'confirm');
});

test('an order whose products could not be read was not sent, unless an earlier request was', async () => {
  const shop = createShop();
  const app = await reviewed(shop);
  // An `Error`, so the shop never gets the request, and marked as unsent, so the app can know that
  // too.
  const unsent = Object.assign(new Error('offline'), asUnsent({ details: { reason: 'network' } }));
  shop.failures.set('create', [unsent, offline, unsent]);
  const mayExist: boolean[] = [];
  for (let presses = 0; presses < 3; presses += 1) {
    await app.finish(app.service.start({ address }));
    await app.finish(app.service.confirm());
    mayExist.push(sentBy('ann', app.draft()).length > 0);
  }
  // The first press sent nothing, so no order can exist. The second lost its answer, and from then
  // on an order may exist. The third was unsent again, but that says nothing about the second, so
  // the answer stays true.
  expect(mayExist).toEqual([false, true, true]);
  await goesOn(app, shop, 'confirm');
});

test('while the backend still works on an order, a refusal of its key doesn’t lead to a second one', async () => {
  const shop = createShop();
  const app = await reviewed(shop);
  // The first press leaves an order behind, the second is refused, the third goes through. If the
  // refusal led to a new key, as it does when no answer was lost before, the third press would
  // create `o2`.
  shop.failures.set('create', [offline, refusal]);
  for (let presses = 0; presses < 3; presses += 1) {
    await app.finish(app.service.start({ address }));
    await app.finish(app.service.confirm());
  }
  expect(shop.orders.size).toBe(1);
});

test('a lost order that is found after the customer has pressed again is not placed once more', async () => {
  const shop = createShop();
  const app = await reviewed(shop);
  shop.failures.set('create', [offline]);
  await app.finish(app.service.confirm());
  await app.finish(app.service.start({ address }));
  for (const order of shop.orders.values()) order.status = 'fulfilling';
  // A change of the cart makes the app look through its orders, and this is how it finds the lost
  // one while the new review is still open. The confirmation of that review must then fail instead
  // of ordering the mugs again.
  await app.finish(app.cart.getState().setQuantity('lamp', 'blue', 2));
  expect(await app.finish(app.service.confirm())).toEqual({ failed: 'CHECKOUT_ITEMS_CHANGED' });
  expect(shop.orders.size).toBe(1);
});

test.each(['confirm', 'submit'] as const)('%s succeeds even if the cart can’t be emptied, which happens later', async (act) => {
  const shop = createShop();
  const app = await reviewed(shop);
  // Enough refusals to outlast the order and the first change of the cart, so the goods are still
  // there after both. The second change sees them go.
  shop.failures.set('empty', [refusal, refusal, refusal]);
  expect(await app.finish<object>(app.service[act]())).toMatchObject({ orderId: 'o1' });
  expect(app.cart.getState().lines).toEqual([mug, lamp]);

  // Called twice, the toggle also brings the lamp back to unselected, which the comparison with
  // `lamp` needs.
  const changeCart = () => app.finish(app.cart.getState().toggleSelected('lamp', 'blue'));
  await changeCart();
  expect(app.cart.getState().lines).toHaveLength(2);
  await changeCart();
  expect(app.cart.getState().lines).toEqual([lamp]);
  expect(app.draft().cartConsumedOrderId).toBe('o1');
  await goesOn(app, shop, act);
});

// A cancelled, closed or completed order is over, so the same wish makes `o2`. One that is being
// fulfilled is still the customer's order, so it is returned and nothing new is placed.
test.each([
  ['confirm', 'cancelled', 'another one'],
  ['confirm', 'completed', 'another one'],
  ['confirm', 'fulfilling', 'no other'],
  ['submit', 'cancelled', 'another one'],
  ['submit', 'closed', 'another one'],
] as const)('%s after a lost answer, when the order is %s: places %s', async (act, status, other) => {
  const shop = createShop();
  const app = await reviewed(shop);
  shop.failures.set('create', [offline]);
  await app.finish<object>(app.service[act]());
  shop.orders.forEach((order) => (order.status = status));
  const orderId = other === 'no other' ? 'o1' : 'o2';
  expect(await app.finish<object>(app.service[act]())).toMatchObject({ orderId });
  // For `submit` the payments hold the new order alone: the old one, which was over, must not be
  // charged.
  expect([idsOf(shop).at(-1), [...shop.payments]]).toEqual([orderId, act === 'submit' ? [orderId] : []]);
  expect(app.cart.getState().lines).toEqual([lamp]);
});

test.each([
  ['confirm tells it', 'confirm', { orderId: 'o1', priceChanged: true }, 'confirmed'],
  ['submit does not pay it', 'submit', { failed: 'CHECKOUT_PRICE_CHANGED' }, 'review'],
] as const)('an order with a higher price: %s, and the draft has its prices', async (_, act, outcome, step) => {
  // A shop that isn't strict accepts the order although the customer expected 1050. At 600 each,
  // two mugs cost 1200, and the fee makes it 1250.
  const shop = Object.assign(createShop(), { isStrict: false });
  const app = await reviewed(shop);
  shop.priceMinor = 600;
  expect(await app.finish<object>(app.service[act]())).toEqual(outcome);
  expect(app.draft()).toMatchObject({ step, subtotalMinor: 1200, payableMinor: 1250 });
  expect(shop.payments.size).toBe(0);
  // Works now because the draft has taken over the order's prices: nothing differs from what was
  // reviewed, so the same order is paid.
  expect(await app.finish(app.service.submit())).toMatchObject({ paymentId: 'p-o1' });
});

test('finds an order whose answer was lost, although its coupon is used, the price has changed and the cart lost its coupon', async () => {
  const shop = Object.assign(createShop(), { coupons: [{ code: 'SAVE', currency: 'EUR', discountMinor: 0, eligible: true }] });
  const app = await launch(shop, { lines: [mug, lamp], couponCode: 'SAVE' });
  await app.finish(app.service.start({ address, expectedPayableMinor: 1050 }));
  shop.failures.set('create', [offline]);
  await app.finish(app.service.confirm());
  Object.assign(shop, { coupons: [], priceMinor: 600 });
  // Together with the line above, everything that a new review would need is gone. The order can
  // be found only through what the phone has stored about the request.
  await app.cart.getState().applyCoupon(null);

  const reopened = await launch(shop, { texts: app.phone.texts });
  // The restart was given no code and the cart had lost its own, so the code has come back from
  // the stored request.
  expect(reopened.cart.getState().couponCode).toBe('SAVE');
  // the app is in Chinese now
  reopened.cart.setState(({ lines }) => ({ lines: lines.map((line) => ({ ...line, title: '杯子' })) }));
  await reopened.finish(reopened.service.start({ address, expectedPayableMinor: 1250 }));
  // The order was made at 1050, while the customer has now been shown 1250. That difference is
  // reported, but it must not lead to a second order.
  expect(await reopened.finish(reopened.service.confirm())).toEqual({ orderId: 'o1', priceChanged: true });
  expect(shop.orders.size).toBe(1);
});

test('an order that is found while the cart still loads takes its goods and its coupon out of the cart', async () => {
  const shop = Object.assign(createShop(), { coupons: [coupon] });
  const app = await launch(shop, { lines: [mug, lamp], couponCode: 'SAVE' });
  await app.finish(app.service.start({ address }));
  shop.failures.set('create', [offline]);
  await app.finish(app.service.confirm());

  shop.orders.forEach((order) => (order.status = 'paid'));
  // From here on a removal takes effect when it is released and not when it is asked for, so the
  // cart can change in between.
  shop.isNear = false;
  const { cart, phone } = await launch(shop, { texts: app.phone.texts });
  const { lines } = cart.getState();
  // Moves on until the removal is the one that waits; the two changes after it then act like a
  // cart that is still loading, first empty and then filled.
  while (!(await phone.waiting()).includes('empty')) await phone.next();
  cart.setState({ lines: [] });
  cart.setState({ lines });
  await phone.flow();
  expect(cart.getState()).toMatchObject({ lines: [lamp], couponCode: null });
});

/**
 * The same goods as in the plain review, but with another wish for the mug. Notes are keyed by
 * product and sku, so the key must match the line exactly.
 */
const wrapped = { address, notes: { 'mug:blue': { note: 'Wrap it', mediaIds: [] } } };
const idsOf = ({ orders }: Shop) => [...orders.values()].map(({ id }) => id);

test.each<[string, CheckoutStartOptions]>([
  ['note', wrapped],
  ['currency', { address, currency: 'USD' }],
  ['version of the terms', { address, agreementAcceptance: { id: 'a1', versionNo: 2, contentHash: 'h' } }],
])('after a lost answer, another %s makes another order, and the first wish finds its own again', async (_, other) => {
  const shop = createShop();
  const app = await reviewed(shop);
  // Both answers are lost, so two sent requests are remembered side by side. Going back to the
  // first choices must pick the first of them and not the latest.
  shop.failures.set('create', [offline, offline]);
  await app.finish(app.service.confirm());
  await app.finish(app.service.start(other));
  await app.finish(app.service.confirm());
  expect(app.asked.at(-1)).toMatchObject(['create', { currency: other.currency ?? 'EUR' }]);
  await app.finish(app.service.start({ address }));
  expect(await app.finish(app.service.confirm())).toEqual({ orderId: 'o1', priceChanged: false });
  expect(idsOf(shop)).toEqual(['o1', 'o2']);
});

test.each([
  ['pays', 'paid', ['lamp']],
  ['cancels', 'cancelled', ['lamp', 'mug']],
] as const)(
  'after a lost answer, the customer %s the order on its page: the same again is another order',
  async (_, status, left) => {
    const shop = createShop();
    const app = await reviewed(shop);
    await app.finish(app.service.confirm());
    // The first purchase becomes an old, completed order. From here on `o2`, whose answer is lost,
    // is the one in question.
    shop.orders.forEach((old) => Object.assign(old, { createdAt: '2026-01-01T00:00:00Z', status: 'completed' }));
    await app.cart.getState().add(mug);
    await app.finish(app.service.start({ address }));
    shop.failures.set('create', [offline]);
    await app.finish(app.service.confirm());
    // they try again, but the address can't be saved
    await app.finish(app.service.start({ address }));
    const refresh = () => app.finish(app.cart.getState().setQuantity('lamp', 'blue', 2));
    await refresh();
    // The lost order has been found but is still unpaid, so its goods stay in the cart until it is
    // known how it ends.
    expect(app.cart.getState().lines).toHaveLength(2);
    // an unchanged cart asks every ten seconds at most
    const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 11_000);

    // Paying takes the mug out of the cart, cancelling leaves it there. Either way the wish is
    // settled, and the same goods ordered once more have to become `o3`.
    shop.orders.forEach((order) => order.id === 'o2' && (order.status = status));
    await refresh();
    expect(
      app.cart
        .getState()
        .lines.map(({ productId }) => productId)
        .sort(),
    ).toEqual(left);
    clock.mockRestore();
    if (status === 'paid') await app.cart.getState().add(mug);
    await app.finish(app.service.start({ address }));
    expect(await app.finish(app.service.confirm())).toMatchObject({ orderId: 'o3' });
  },
);

test('a lost order that is paid after a newer one was cancelled also takes its goods out of the cart, and answers for no new wish', async () => {
  const shop = createShop();
  const app = await reviewed(shop);
  shop.failures.set('create', [offline]);
  await app.finish(app.service.confirm());
  await app.finish(app.service.start(wrapped));
  await app.finish(app.service.confirm());

  shop.orders.forEach((order) => (order.status = order.id === 'o1' ? 'paid' : 'cancelled'));
  // Puts back the mug that the second order took out, and makes the app look at its orders. It
  // finds `o1` paid and removes the mug for it, although a newer order exists.
  await app.finish(app.cart.getState().add(mug));
  expect(app.cart.getState().lines).toEqual([lamp]);
  // This mug is a new wish: `o1` has had its goods removed and `o2` is cancelled, so neither may
  // answer for it.
  await app.finish(app.cart.getState().add(mug));
  await app.finish(app.service.start({ address }));
  expect(await app.finish(app.service.confirm())).toMatchObject({ orderId: 'o3' });
});

test('an order that has not arrived for an hour does not exist, unless it can be one that the app can’t read', async () => {
  const shop = createShop();
  const app = await reviewed(shop);
  shop.failures.set('create', [offline]);
  await app.finish(app.service.confirm());
  // Makes the request one that never arrived, while the app still knows only that its answer is
  // missing.
  shop.orders.clear();
  const mayExist = async () => {
    // Toggling the lamp is just a way to make the app ask for its orders again.
    await app.finish(app.cart.getState().toggleSelected('lamp', 'blue'));
    return sentBy('ann', app.draft()).length > 0;
  };
  expect(await mayExist()).toBe(true);
  // The spy still passes calls on while its argument is worked out, so this is the real time plus
  // 3700 seconds, a little over an hour. After that the clock stands still until it is restored.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_700_000);
  // With one unreadable order in the list, the missing one might be exactly that, so the hour
  // alone isn't enough to give it up.
  shop.unreadable = 1;
  expect(await mayExist()).toBe(true);
  shop.unreadable = 0;
  expect(await mayExist()).toBe(false);
  clock.mockRestore();
});

test('a request that is sent an hour after the first one is not forgotten while it runs', async () => {
  const shop = createShop();
  const app = await reviewed(shop);
  shop.failures.set('create', [offline, offline]);
  await app.finish(app.service.confirm());
  // this one never arrived
  shop.orders.clear();
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_700_000);
  await app.finish(app.service.start({ address }));
  await app.finish(app.service.confirm());
  // The second request has reached the shop, but its order is hidden while the app looks. The age
  // must count from this request and not from the first, which is more than an hour old.
  const late = [...shop.orders];
  shop.orders.clear();
  await app.finish(app.cart.getState().setQuantity('lamp', 'blue', 2));
  shop.orders = new Map(late);
  await app.finish(app.service.start({ address }));
  // If the request had been forgotten, the new key would have made `o2` next to the order that has
  // turned up.
  expect(await app.finish(app.service.confirm())).toMatchObject({ orderId: 'o1' });
  clock.mockRestore();
});

test('goods that could not leave the cart are not ordered again with another note', async () => {
  const shop = createShop();
  const app = await reviewed(shop);
  shop.failures.set('empty', [refusal, refusal, offline]);
  await app.finish(app.service.confirm());
  expect(app.cart.getState().lines).toEqual([mug, lamp]);
  // A lost answer stops the start, because the goods may or may not have left the cart. On the
  // next try they are gone, and the lamp alone isn't selected, so nothing is left to order.
  expect(await app.finish(app.service.start(wrapped))).toEqual({ failed: offline });
  expect(await app.finish(app.service.start(wrapped))).toEqual({ failed: 'EMPTY_ORDER' });
  expect([idsOf(shop), app.cart.getState().lines]).toEqual([['o1'], [lamp]]);
});

test('goods that the backend never lets out of the cart don’t stop the next order', async () => {
  const shop = createShop();
  const app = await reviewed(shop);
  // In contrast to the test above, the third failure is a refusal as well. It is a definite
  // answer, and waiting for a better one could block the customer for good, so the review goes
  // ahead.
  shop.failures.set('empty', [refusal, refusal, refusal]);
  await app.finish(app.service.confirm());
  expect(await app.finish(app.service.start(wrapped))).toBe(false);
});

test.each(['orders', 'only looks'])('finds a lost order again, although another customer %s in between', async (deed) => {
  const shop = createShop();
  const app = await reviewed(shop);
  shop.failures.set('create', [offline]);
  await app.finish(app.service.confirm());

  app.session.setState({ customerId: 'bob', sessionId: 'bob' });
  // Either way the draft that Ann left is replaced on the same phone. Her sent request has to be
  // kept apart from it, together with whose it is.
  if (deed === 'orders') await app.finish(app.service.start(wrapped));
  else await app.finish(app.store.getState().resetDraft());
  const later = await launch(shop, { texts: app.phone.texts });
  const warns = (customerId: string) => sentBy(customerId, later.draft()).length > 0;
  // Asked of one and the same draft: the open request belongs to Ann, and Bob must not be warned
  // about it.
  expect([warns('ann'), warns('bob')]).toEqual([true, false]);
  await later.finish(later.service.start({ address }));
  expect(await later.finish(later.service.confirm())).toMatchObject({ orderId: 'o1' });
  expect(idsOf(shop)).toEqual(['o1']);
});

test('orders a product without a title', async () => {
  const app = await launch(createShop(), { lines: [{ ...mug, title: '' }] });
  await app.finish(app.service.start({ address }));
  expect(await app.finish(app.service.confirm())).toMatchObject({ orderId: 'o1' });
});

test('refuses an order without the reviewed products', async () => {
  const shop = createShop();
  const app = await reviewed(shop);
  shop.failures.set('create', [offline]);
  await app.finish(app.service.confirm());
  // The key finds the order, but it holds one mug where two were reviewed. It must not be accepted
  // as the answer, and the goods must stay in the cart.
  shop.orders.forEach((order) => order.items.forEach((item) => (item.quantity = 1)));
  expect(await app.finish(app.service.confirm())).toEqual({ failed: 'CHECKOUT_ITEMS_CHANGED' });
  expect(app.cart.getState().lines).toEqual([mug, lamp]);
});

test('runs one order at a time: the same call gets its result, others are refused', async () => {
  const app = await reviewed(createShop());
  // Starts pricing another address before the order. Once `confirm` runs, the late prices must not
  // replace the draft under it, so this call ends with an error.
  const pricing = app.service.start({ address: { ...address, city: 'Bonn' } }).catch((error: Error) => error.message);
  const first = app.service.confirm();
  // The very same promise, not just an equal result: a double press joins the running order.
  // `submit` would also pay, so it can't share that result and is refused.
  expect(app.service.confirm()).toBe(first);
  await expect(app.service.submit()).rejects.toThrow('CHECKOUT_IN_PROGRESS');
  await expect(app.service.start({ address })).rejects.toThrow('CHECKOUT_IN_PROGRESS');
  expect(await app.finish(first)).toEqual({ orderId: 'o1', priceChanged: false });
  expect(await pricing).toBe('CHECKOUT_IN_PROGRESS');
});

test.each([
  ['AUTHENTICATION_REQUIRED', { customerId: null }, {}],
  ['CHECKOUT_OWNER_CHANGED', { customerId: 'bob' }, {}],
  ['CHECKOUT_NOT_READY', {}, defaultSnapshot()],
])('%s: with session %j, it orders nothing', async (code, session, draft) => {
  const app = await reviewed(createShop());
  app.session.setState(session);
  app.store.setState(draft);
  // Awaited without releasing the queue, so the refusal must come before the service waits for the
  // phone or the backend.
  await expect(app.service.confirm()).rejects.toThrow(code);
  await expect(app.service.submit()).rejects.toThrow(code);
  expect(app.asked).toEqual([]);
});

const agreementAcceptance = { id: 'a1', versionNo: 1, contentHash: 'h' };
const options = { address, agreementAcceptance };

// The key tells the backend whether a request is the same order. It survives a restart when
// nothing has changed, and each changed choice needs a new one, even if it looks equal: EUR was
// already the currency, but now it is asked for.
test.each<[boolean, string, Partial<CheckoutStartOptions>, priceMinor?: number]>([
  [true, 'nothing', {}],
  [false, 'the address', { address: { ...address, city: 'Bonn' } }],
  [false, 'the terms', { agreementAcceptance: { ...agreementAcceptance, versionNo: 2 } }],
  [false, 'the currency that is asked for', { currency: 'EUR' }],
  [false, 'the note', { notes: { 'mug:blue': { note: 'Wrap it', mediaIds: [] } } }],
  [false, 'an empty list of services', { serviceSelections: { 'mug:blue': [] } }],
  [false, 'the price', {}, 600],
])('keeps the key of the order: %s, when %s changed over a restart', async (isSame, _, changes, priceMinor = 500) => {
  const shop = createShop();
  const before = await launch(shop, { lines: [mug, lamp] });
  await before.finish(before.service.start(options));
  const app = await launch(Object.assign(shop, { priceMinor }), { texts: before.phone.texts });
  await app.finish(app.service.start({ ...options, ...changes }));
  // Shows that the second review went through. A failed one would leave the old draft in place,
  // and the comparison of the keys would prove nothing.
  expect(app.draft().step).toBe('review');
  expect(app.draft().idempotencyKey === before.draft().idempotencyKey).toBe(isSame);
});

test('buying the same products again makes a new order, without the coupon, the services and the note of the old one', async () => {
  const shop = Object.assign(createShop(), { coupons: [coupon] });
  const note = { note: 'Wrap it', mediaIds: [] };
  const services = [{ serviceId: 's1', quantity: 1 }];
  // The lamp has services too, although it isn't ordered: its choices must still be there after
  // the mug's order is done.
  const choices = { services: { 'mug:blue': services, 'lamp:blue': services }, notes: { 'mug:blue': note } };
  await saveCheckoutEdits(shop.choices, 'ann', choices);
  const app = await launch(shop, { lines: [mug, lamp], couponCode: 'SAVE' });
  await app.finish(app.service.start({ address }));
  await app.finish(app.service.confirm());
  expect(await loadCheckoutEdits(shop.choices, 'ann')).toMatchObject({ services: { 'lamp:blue': services }, notes: {} });
  expect(app.cart.getState().couponCode).toBeNull();
  await app.cart.getState().add(mug);
  await app.finish(app.service.start({ address }));
  // The same goods at the same price, but the first order was answered and its goods were removed,
  // so this is a new purchase and not a repeated request.
  expect(await app.finish(app.service.confirm())).toMatchObject({ orderId: 'o2' });
});

/**
 * The tests above may use it because their bodies run after the whole module has loaded. A table
 * is read while it loads, so one that needs the coupon must stand below this line.
 */
const coupon = { code: 'SAVE', currency: 'EUR', discountMinor: 100, eligible: true };
const dollars = { ...lamp, currency: 'USD', selected: true };
const previewing = (change: object): Partial<Shop> => ({
  // Asks a fresh shop for the basic answer, because this function replaces the shop's own
  // `preview` and would otherwise call itself without end.
  preview: (request) => ({ ...createShop().preview(request), ...change }),
});

type Refusal = [code: string, why: string, options?: Partial<CheckoutStartOptions>, launch?: Launch, shop?: Partial<Shop>];

// Goods of 1000 are the limit for the discount, so 1001 is the smallest one that is refused. It is
// tried with the phone's own prices and with a preview.
test.each<Refusal>([
  ['INVALID_ADDRESS', 'no city', { address: { ...address, city: ' ' } }],
  ['INVALID_CHECKOUT_CURRENCY', 'lower case', { currency: 'eur' }],
  ['INVALID_INSPECTION_FEE', 'half a cent', { inspectionFeeMinor: 0.5 }],
  ['EMPTY_ORDER', 'nothing selected', {}, { lines: [lamp] }],
  ['MIXED_CART_CURRENCY', 'euros and dollars', {}, { lines: [mug, dollars] }],
  ['CHECKOUT_COUPON_UNAVAILABLE', 'another currency', {}, { couponCode: 'SAVE' }, { coupons: [{ ...coupon, currency: 'USD' }] }],
  ['CHECKOUT_COUPON_UNAVAILABLE', 'not eligible', {}, { couponCode: 'SAVE' }, { coupons: [{ ...coupon, eligible: false }] }],
  [
    'CHECKOUT_COUPON_UNAVAILABLE',
    'worth more than the goods',
    {},
    { couponCode: 'SAVE', canPreview: false },
    { coupons: [{ ...coupon, discountMinor: 1001 }] },
  ],
  ['CHECKOUT_ITEMS_CHANGED', 'prices of other goods', {}, {}, previewing({ lines: [] })],
  // reported before the changed goods, so that the customer can remove the coupon
  ['CHECKOUT_COUPON_UNAVAILABLE', 'more off than the goods cost', {}, {}, previewing({ lines: [], discountMinor: 1001 })],
])('%s (%s): stores nothing for review', async (failed, _, changes, start = {}, backend = {}) => {
  // The row's launch settings come after the default lines and replace them, which is how a row
  // can start with the lamp alone or with two currencies.
  const app = await launch(Object.assign(createShop(), backend), { lines: [mug], ...start });
  expect(await app.finish(app.service.start({ address, ...changes }))).toEqual({ failed });
  expect(app.draft()).toEqual(defaultSnapshot());
});

// Wait 0 is the question about the coupon and wait 1 the preview. The number of requests stays at
// `wait` + 1, so an answer for the wrong customer leads to no further question.
test.each([0, 1])('ignores prices for a customer who has signed out (wait %i)', async (wait) => {
  const app = await launch(Object.assign(createShop(), { coupons: [coupon] }), { lines: [mug], couponCode: 'SAVE' });
  const outcome = app.service.start({ address }).catch((error: Error) => error.message);
  for (let i = 0; i < wait; i++) await app.phone.next();
  expect(await app.phone.waiting()).toHaveLength(1);
  app.session.setState({ customerId: 'bob', sessionId: 'bob' });
  await app.phone.flow();
  expect(await outcome).toBe('CHECKOUT_OWNER_CHANGED');
  expect([app.draft(), app.asked.length]).toEqual([defaultSnapshot(), wait + 1]);
});

test('stores an amount that the customer hasn’t seen for review, and reports it', async () => {
  const app = await launch(createShop(), { lines: [mug] });
  const start = (expectedPayableMinor: number) => app.finish(app.service.start({ address, expectedPayableMinor }));
  // The real total is 1050. It is stored before the error is reported, so the customer can review
  // the right amount, and starting again with that amount succeeds.
  expect(await start(1000)).toEqual({ failed: 'CHECKOUT_AMOUNT_CHANGED' });
  expect(app.draft()).toMatchObject({ step: 'review', payableMinor: 1050 });
  expect(await start(1050)).toBe(false);
});

test('without previews, the phone calculates 5 % for the service, the coupon and the inspection', async () => {
  const shop = Object.assign(createShop(), { coupons: [coupon] });
  const app = await launch(shop, { lines: [mug], couponCode: 'SAVE', canPreview: false });
  await app.finish(app.service.start({ address, inspectionFeeMinor: 30, expectedPayableMinor: 1 }));
  expect(app.asked).toEqual([['coupons', { currency: 'EUR', amount: '10.00' }]]);
  // The fee is 5 % of the 1000 before the coupon; after it, 900 would give 45. The total is 1000 -
  // 100 + 50 + 30 = 980.
  const amounts = { subtotalMinor: 1000, discountMinor: 100, serviceFeeMinor: 50, inspectionFeeMinor: 30 };
  expect(app.draft()).toMatchObject({ ...amounts, payableMinor: 980, couponCode: 'SAVE' });
});
