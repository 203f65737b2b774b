/*
 * Sends repository calls over HTTP to a backend that `createBackend` provides, and changes the
 * backend's side with `steering.seed`. Each test calls `open` to sign in and gets the repositories
 * with a few helpers, of which `moveOn` pushes an item, service, return or shipment to a named
 * state. The long test takes two bought items through shared functions whose order counts: buying,
 * services, the decision on the dent, the refund and the shipment. Many writes carry the version
 * that was last read, so a step must use the newest answer and not an earlier one.
 */
import { createHttpRepositories } from '@/backend/repositories/httpRepositories';
import { createProductCommerceRepository } from '@/backend/repositories/productCommerce';
import { paymentBusinessPath } from '@/core/rules/checkoutLinks';
import { createBackend } from './support/backend';

const signIn = createBackend();

/**
 * Signs in anew for each test. The seeds in this file name customer 1, so the signed-in customer
 * has to be that one for the repositories to see them.
 */
async function open() {
  const { url: baseUrl, token, steering, client } = await signIn();
  // These three are taken out of the rest because their types have optional methods. `Required`
  // changes only the type, so a method that is really absent would still fail when it is called.
  const { retail, warehouse, shipping, ...all } = createHttpRepositories({
    baseUrl,
    getToken: () => token,
    getCurrency: () => 'USD',
  });
  return {
    ...all,
    retail: retail as Required<typeof retail>,
    warehouse: warehouse as Required<typeof warehouse>,
    shipping: shipping as Required<typeof shipping>,
    shop: createProductCommerceRepository(client, { baseUrl, tenantId: '000000', isSignedIn: () => true, currency: () => 'USD' }),
    steering,
    moveOn: (id: string, state: string) => steering.seed('move-on', { customerId: '1', id, state }),
    // Reads the wallet again at each call, and only its USD part, so two calls around a refund
    // give the refunded amount.
    balance: async () => (await all.wallet.getSummary('USD')).availableMinor,
    // Downloads the file and gives its content type. A missing URL becomes the text "undefined",
    // which `fetch` rejects, so a result without a file fails the test.
    kindOf: async (url?: string | null) => (await (await fetch(String(url))).blob()).type,
  };
}

type Opened = Awaited<ReturnType<typeof open>>;

test('a service for an item from a link is paid, and keeps the parcel back until it is done', async () => {
  const { retail, warehouse, steering, moveOn } = await open();
  const { arrived = '' } = (await steering.seed('purchases', { customerId: '1' })) as Record<string, string>;
  // The service is paid in CNY: 10,000 minor units are 100.00.
  await steering.seed('wallet-balance', { customerId: '1', currency: 'CNY', balanceMinor: 10_000 });
  const itemId = (await retail.listItemExecutions(arrived))[0]!.orderItemId;
  const options = await retail.getServicePurchaseOptions(arrived, itemId);
  expect(options.offers.map(({ name }) => name)).not.toContain('Speedy Response');

  const { id: serviceId, unitPriceMinor } = options.offers.find(({ name }) => name === 'EPE Foam Wrap')!;
  // Price and version come from the same answer as the offer, so the purchase refers to exactly
  // what was shown.
  const price = { serviceVersion: 1, expectedUnitPriceMinor: unitPriceMinor, expectedVersion: options.version };
  const choice = { requestKey: 'k', serviceId, quantity: 1, instructions: '', ...price };
  const { id } = (await retail.purchaseService(arrived, itemId, choice)) as { id: string };
  // A function and not a value, because the status is compared before and after the service is
  // completed. The parcel is found by the start of its label, and a missing one gives undefined,
  // which the second check would catch.
  const parcel = async () => (await warehouse.list()).find(({ label }) => label.startsWith('Retro running shoes'))?.status;
  expect(await parcel()).not.toBe('ready_to_pack');
  // `id` belongs to the purchased service, not to the item. Completing the service is what
  // releases the parcel.
  await moveOn(id, 'COMPLETED');
  expect(await parcel()).toBe('ready_to_pack');
  expect(await retail.listServiceDeliveries(arrived)).toMatchObject([{ status: 'COMPLETED' }]);
});

test('one of two purchased items is delivered, the other is returned and refunded', async () => {
  const opened = await open();
  const { retail, moveOn } = opened;
  const { orderId, sneakers, pourOverSet } = await buy(opened);
  // Asks the backend each time, since the order's status follows from what happens to its items.
  const orderStatus = async () => (await retail.get(orderId)).order.status;

  await moveOn(sneakers, 'TO_WAREHOUSE');
  expect(await orderStatus()).toBe('fulfilling');
  // An array must match in length and order here: the sneakers come first with one shipment, and
  // the pour-over set has none, as an empty array matches only an empty one.
  expect(await retail.listItemExecutions(orderId)).toMatchObject([
    { status: 'TO_WAREHOUSE', shipments: [{ carrierCode: 'SF' }] },
    { shipments: [] },
  ]);

  // The two items start from different states, as only the sneakers were moved before. Afterwards
  // `decideOnDent` still finds the pour-over set under inspection.
  for (const id of [sneakers, pourOverSet]) await moveOn(id, 'AWAITING_USER_DECISION');
  await seeServices(opened, orderId);
  await decideOnDent(opened, orderId, pourOverSet);
  // The return comes after the decision and before the sneakers are shipped. With one item
  // refunded, the state of the other alone brings the order to shipped and then completed.
  await sendBack(opened, orderId, pourOverSet);
  await shipHome(opened, sneakers);

  expect(await orderStatus()).toBe('shipped');
  // Read only now, because the item has gone through several steps in `shipHome` and an earlier
  // version could be outdated.
  const { version } = (await retail.getFulfillmentItem(sneakers)).fulfillment;
  await retail.confirmItemReceipt({ orderItemId: sneakers, expectedVersion: version });
  expect(await orderStatus()).toBe('completed');
});

test('a delivered item is returned only after a review, and the customer learns where to send it', async () => {
  const { retail, messaging, steering, moveOn } = await open();
  const { shipped: orderId = '' } = (await steering.seed('orders', { customerId: '1' })) as Record<string, string>;
  const orderItemId = (await retail.get(orderId)).order.items[0]!.id;
  await moveOn(orderItemId, 'DELIVERED');
  const { fulfillment } = await retail.getFulfillmentItem(orderItemId);
  const asked = await retail.requestItemReturn({ orderItemId, expectedVersion: fulfillment.version, reason: 'Broken' });
  // Asking changes nothing about the delivery yet: the item stays delivered, and the empty list of
  // actions means that the customer can't ask a second time.
  expect(asked).toMatchObject({ fulfillment: { status: 'delivered' }, itemReturn: { status: 'requested' }, allowedActions: [] });

  const { id, returnNo } = asked.itemReturn!;
  // This moves the return by its own id. The item itself turns to returning as a consequence,
  // which the next line checks.
  await moveOn(id, 'ACCEPTED');
  expect((await retail.getFulfillmentItem(orderItemId)).fulfillment.status).toBe('returning');
  const [news] = await messaging.getMessages('system');
  // The pattern has no end mark, so whatever address follows is accepted. The dot is escaped to
  // match only a full stop.
  expect(news?.text).toMatch(new RegExp(`^We accepted return ${returnNo}\\. Send the item to: `));
});

/** Both with a film and a discount of 10 %. The pour-over set always arrives in a damaged box. */
async function buy(opened: Opened) {
  const { shop, retail } = opened;
  const services = [
    {
      serviceId: (await retail.listCheckoutServices({ currency: 'USD' })).find(({ code }) => code === 'CHECKOUT_VIDEO')!.id,
      quantity: 1,
    },
  ];
  // The calls run one after the other, because each reads the cart's version and then changes the
  // cart. Run together, both could send the same version. Their order also decides which of the
  // order's items is which below.
  const lines = [await putIntoCart(opened, 'Classic Canvas Sneakers'), await putIntoCart(opened, 'Ceramic Pour Over Set')];
  expect((await shop.cart()).lines).toMatchObject([{ shopName: expect.any(String), sourcePlatform: expect.any(String) }, {}]);
  const { id: orderId, items } = await retail.createOrder({
    currency: 'USD',
    couponCode: 'VELMORA10',
    lines: lines.map((line) => ({ ...line, services })),
    shippingAddressJson: '{"city":"Lyon"}',
    idempotencyKey: 'order',
  });
  // Paid from the wallet, so that `sendBack` can compare the wallet's balance before and after the
  // refund.
  await retail.pay({ orderId, idempotencyKey: 'pay', paymentMethod: 'WALLET' });
  return { orderId, sneakers: items[0]!.id, pourOverSet: items[1]!.id };
}

async function putIntoCart({ catalog, shop }: Opened, search: string) {
  // Takes the first hit of the search and the first variant of that product, so the search text
  // has to lead to the wanted product.
  const { items } = await catalog.list({ locale: 'en', search, size: 1 });
  const { id: productId, variants } = await catalog.getBySlug(items[0]!.id);
  const { catalogSkuId = '', sku, priceMinor = 0 } = variants[0]!;
  // The cart's version is read right before the change, since the line added before this one has
  // altered the cart.
  const { version: expectedVersion } = await shop.cart();
  const line = { productId, catalogSkuId, quantity: 1, selected: true, note: '', mediaIds: [], expectedPriceMinor: priceMinor };
  // The search text serves as the id of the mutation, so the two products of a test have different
  // ids.
  await shop.changeCart({ action: 'upsert', ...line, expectedVersion, mutationId: search });
  // Gives the line in the form that `createOrder` needs, without the price; `buy` adds the
  // services.
  return { productId, catalogSkuId, sku, quantity: 1 };
}

/** The results of a service have the id with which it was bought. One service isn't finished yet and fails later. */
async function seeServices({ retail, kindOf, moveOn }: Opened, orderId: string) {
  const results = await retail.listServiceDeliveries(orderId);
  const bought = (await retail.get(orderId)).order.itemServices.map(({ id }) => id);
  // Checks one direction only: each result must belong to a bought service, but a bought service
  // may have no result yet.
  expect(bought).toEqual(expect.arrayContaining(results.map(({ serviceId }) => serviceId)));
  const film = results.flatMap(({ media }) => media).find(({ mime }) => mime === 'video/mp4');
  expect(await kindOf(film?.url)).toBe('video/mp4');
  // The test relies on one service still being in progress. Without one, this line fails before
  // anything is moved.
  const { serviceId } = results.find(({ status }) => status === 'PROCESSING')!;
  await moveOn(serviceId, 'ABNORMAL');
  expect(await retail.listServiceDeliveries(orderId)).toContainEqual(expect.objectContaining({ serviceId, status: 'ABNORMAL' }));
}

/** The customer asks a question and decides. Only then can the item continue. */
async function decideOnDent({ retail, warehouse, kindOf }: Opened, orderId: string, orderItemId: string) {
  const dented = (await warehouse.getOrderEvidence(orderId)).find((entry) => entry.orderItemId === orderItemId)!;
  // Exactly one review must be waiting, so the round that is used below is the open one.
  expect(dented).toMatchObject({ binCode: expect.any(String), reviews: [{ state: 'WAITING' }] });
  expect(await kindOf(dented.photos[0]?.url)).toBe('image/jpeg');

  const { task, workflow } = (await warehouse.getQcReview(dented.parcelId))!;
  const round = { roundId: workflow.rounds[0]!.id };
  // The image is uploaded first, because the message refers to it by id.
  const { id: image } = await warehouse.uploadQcAttachment(task.id, '/9j/AAAA');
  await warehouse.reviewQc(task.id, {
    ...round,
    action: 'MESSAGE',
    body: 'Is it whole?',
    images: [image],
    expectedVersion: task.version,
  });
  // Read again after the message for two reasons: to see both the question and the reply, and to
  // get the version that the choice below has to carry.
  const answered = (await warehouse.getQcReview(dented.parcelId))!;
  expect(answered.workflow.messages).toMatchObject([{ kind: 'CUSTOMER', previewUrls: [expect.any(String)] }, { kind: 'STAFF' }]);

  // A question alone leaves the item under inspection; the choice moves it on.
  expect((await retail.getFulfillmentItem(orderItemId)).fulfillment.status).toBe('inspecting');
  await warehouse.reviewQc(task.id, { ...round, action: 'CHOOSE', choice: 'ACCEPT', expectedVersion: answered.task.version });
  expect((await retail.getFulfillmentItem(orderItemId)).fulfillment.status).toBe('awaiting_user_decision');
}

/** The wallet gets the price after the discount, without the services. */
async function sendBack({ retail, payments, moveOn, balance }: Opened, orderId: string, orderItemId: string) {
  // Must be read before the return is requested, as the refund is measured as the difference.
  const before = await balance();
  const { fulfillment, item } = await retail.getFulfillmentItem(orderItemId);
  await retail.requestItemReturn({ orderItemId, expectedVersion: fulfillment.version });
  await moveOn(orderItemId, 'WALLET_REFUNDED');
  const refunded = (await balance()) - before;
  // One minor unit of difference is allowed for rounding. For a price of 1999, nine tenths are
  // 1799.1, so refunds of 1799 and 1800 pass and 1798 doesn't.
  expect(Math.abs(refunded - item.totalPriceMinor * 0.9)).toBeLessThanOrEqual(1);
  const { order, payments: paid } = await retail.get(orderId);
  // No tolerance here: order, payment and wallet must agree on the same amount. The payment shows
  // it as a decimal text, so 1799 becomes "17.99".
  expect(order.refundedTotalMinor).toBe(refunded);
  expect(await payments.get(paid[0]!.financePaymentId)).toMatchObject({
    status: 'PARTIALLY_REFUNDED',
    refundedAmount: (refunded / 100).toFixed(2),
  });
}

/**
 * The list of customs items is empty on purpose: `shipHome` expects the draft to come back with an
 * entry for the parcel, filled in by the backend.
 */
const HOME = {
  recipient: 'Ann',
  phone: '+441632960101',
  line1: '1 Example Road',
  city: 'Leeds',
  region: '',
  district: '',
  postalCode: 'LS1 1AA',
  country: 'GB',
  email: '',
  taxNo: '',
  passportNo: '',
  packagingType: 'Soft Mailer',
  declaredValue: '50.00',
  itemNotes: [],
  customsDeclaration: { mode: 'SYSTEM' as const, currency: 'USD', items: [] },
};

/**
 * The part of a shipment request that is the same in both tests that create one. Items, route,
 * quote version and idempotency key are added there.
 */
const plain = {
  packaging: { removeOuterPackaging: false, waterproofBag: false, cornerProtection: false, reinforcedBox: false },
  destinationCountry: 'GB',
  destinationAddress: HOME,
  remoteArea: false,
};

/** With insurance and a coupon. The packed parcel costs more than the quote. */
async function shipHome({ retail, warehouse, shipping, payments, moveOn }: Opened, orderItemId: string) {
  const { version } = (await retail.getFulfillmentItem(orderItemId)).fulfillment;
  // The item has to be assigned to a consolidation before its parcel is looked up.
  await retail.chooseItemConsolidation({ orderItemId, expectedVersion: version });
  const [parcelId = ''] = await retail.resolveShippingParcels([orderItemId]);
  // Weight and size go into the estimate, so that the quote is for this very parcel. The rest
  // keeps the parcel's version for the request.
  const { weightGrams: actualWeightGrams, lengthCm, widthCm, heightCm, ...parcel } = await warehouse.get(parcelId);
  const facts = { originWarehouse: '', actualWeightGrams, lengthCm, widthCm, heightCm, category: 'general' };
  const route = (await shipping.estimate({ ...facts, destinationCountry: 'GB' })).find(({ routeId }) => routeId === 'economy');
  // Stops with a clear message if the route is missing or refuses the parcel, and lets the
  // compiler accept `route.quote` below.
  if (!route?.eligible) throw new Error('The economy route takes everything');

  const items = [{ id: parcelId, expectedVersion: parcel.version }];
  const extras = {
    serviceCodes: ['FOAM'],
    insuranceCode: 'LOSS',
    insuredValue: '200.00',
    expectedQuoteVersion: route.quote.quoteVersion,
  };
  const request = { ...plain, ...extras, items, routeCode: route.routeId };
  const { consolidation: draft } = await shipping.createConsolidation({ ...request, idempotencyKey: 'ship' });
  expect(draft.customerSnapshot).toMatchObject({ city: 'Leeds', customsDeclaration: { items: [{ parcelId, quantity: 1 }] } });
  // Foam and insurance add 550 together. A quote of 4000 gives 4550 here, and 4050 once the coupon
  // has taken off 500.
  expect(draft.routes).toMatchObject([{ quote: { payableMinor: route.quote.payableMinor + 250 + 300 } }]);
  // until the freight is paid, the parcel stays in the warehouse and can be in another draft
  const { consolidation: rival } = await shipping.createConsolidation({ ...request, idempotencyKey: 'again' });
  // Two drafts now hold the same parcel, and neither has reserved it.
  expect((await warehouse.get(parcelId)).status).toBe('ready_to_pack');

  const { options } = await shipping.getCouponOptions(draft.id);
  // Coupon, route and payment each take the version that the step before returned: `draft`, then
  // `cheaper`, then `due`. Skipping ahead with an older one would name an outdated draft.
  const cheaper = await shipping.selectCoupon(draft.id, draft.version, options[0]!.id);
  expect(cheaper.routes).toMatchObject([{ quote: { payableMinor: route.quote.payableMinor + 250 + 300 - 500 } }]);
  const due = await shipping.selectRoute(draft.id, route.routeId, cheaper.version);
  const { payment } = await shipping.payFreight(draft.id, due.version, { paymentMethod: 'WALLET' });
  // The payment must lead back to the shipment that it was made for.
  expect(paymentBusinessPath(await payments.get(payment!.paymentId))).toBe(`/parcels/${draft.id}`);

  expect((await warehouse.list()).map(({ id }) => id)).not.toContain(parcelId);
  // Paying for the first draft has taken the parcel, so the second can no longer go on. The code
  // is checked to tell this conflict from other refusals.
  await expect(shipping.selectRoute(rival.id, route.routeId, rival.version)).rejects.toMatchObject({
    details: { body: { code: 'WAREHOUSE_SELECTION_CONFLICT' } },
  });

  // This first move doesn't reach delivery. It stops at packing, because the weighed parcel costs
  // more than was paid.
  await moveOn(draft.id, 'DELIVERED');
  const [heavy] = await shipping.listAwaitingPayment();
  expect(heavy).toMatchObject({ id: draft.id, status: 'packing', freightSettlement: { status: 'SUPPLEMENT_REQUIRED' } });
  await shipping.paySupplement(draft.id, heavy!.version, { paymentMethod: 'WALLET' });
  // The same move as before, which succeeds now that nothing is due.
  await moveOn(draft.id, 'DELIVERED');
  expect(await shipping.getConsolidation(draft.id)).toMatchObject({
    status: 'delivered',
    freightSettlement: { amountDue: '0.00' },
  });
}

test('refuses an outdated quote, and a cancelled shipment leaves its parcels in stock', async () => {
  const { warehouse, shipping, steering } = await open();
  const [parcel] = await warehouse.list({ status: 'ready_to_pack' });
  const items = [{ id: parcel!.id, expectedVersion: parcel!.version }];
  const request = { ...plain, items, routeCode: 'standard', expectedQuoteVersion: 'RATES-1' };
  const { consolidation } = await shipping.createConsolidation({ ...request, idempotencyKey: 'first' });
  // Cancelled with the version from its creation, as nothing has changed the draft since.
  await shipping.cancelUnpaid(consolidation.id, consolidation.version);
  expect((await warehouse.get(parcel!.id)).status).toBe('ready_to_pack');
  // The rates change between two requests that differ only in their idempotency key. The quote
  // version that was accepted the first time is therefore the reason for the refusal.
  await steering.seed('new-rates');
  await expect(shipping.createConsolidation({ ...request, idempotencyKey: 'second' })).rejects.toMatchObject({
    details: { body: { code: 'SHIPPING_QUOTE_VERSION_CHANGED' } },
  });
});

test('a route names the parcel that it can’t carry, with the reason', async () => {
  const { warehouse, shipping } = await open();
  const parcels = await warehouse.list();
  // Picks the parcels by their exact label from the list that was read once. A label that isn't
  // there would ask about no parcel at all.
  const ask = (name: string) => {
    const itemIds = parcels.filter(({ label }) => label === name).map(({ id }) => id);
    return shipping.diagnoseRoute({ routeId: 'economy', itemIds, destinationCountry: 'US' });
  };
  expect(await ask('Retro running shoes')).toMatchObject({ eligible: true });
  // The list must hold exactly one issue, for the one parcel that was asked about.
  expect(await ask('Fast charger set')).toMatchObject({
    eligible: false,
    parcelIssues: [{ reason: 'ATTRIBUTES_UNAVAILABLE' }],
  });
});
