/*
 * Drives the shipment checkout from the selected parcels to the payment against fake repositories,
 * with the weight on answers that are lost, late or refused. open builds a loaded page whose
 * shipping calls a test can replace, and chooseEverything walks it to the point where the next
 * press creates the shipment. The steps run from 0 for the items to 4 for the created shipment, so
 * a test reads its outcome from step, message and the recorded requests. The last tests call
 * loadShipment and declaredValue directly, without a page.
 */
import { mapHttpFailure } from '@/backend/client/errors';
import type { AccountRepository } from '@/core/contracts/account';
import type { RetailOrderRepository, ShipmentContents } from '@/core/contracts/retail';
import type {
  Consolidation,
  ConsolidationRequest,
  ShipmentCouponPreview,
  ShipmentInsuranceOffer,
  ShipmentQuote,
  ShipmentRoute,
  ShippingRepository,
} from '@/core/contracts/shipping';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { createMemoryStorage } from '@/core/state/storage';
import { INITIAL_STATE, declaredValue } from '@/features/shipment/checkout/checkoutState';
import { loadShipment } from '@/features/shipment/checkout/loadShipment';
import { createShipmentCheckout } from '@/features/shipment/checkout/shipmentCheckout';
import { type CustomsDeclaration, customsKey } from '@/features/shipment/customs/customsDeclaration';
import { saveCustomsDraft } from '@/features/shipment/customs/customsDraft';
import type { PackagingDetail } from '@/features/shipment/packaging/packagingDetail';
import { germanAddress, readyItem, routeQuote } from '@/features/shipment/samples';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { boughtItem, parcelWith } from '@/features/warehouse/samples';

/**
 * Builds a refusal through the same mapping as a real HTTP answer. Without a message the backend
 * has said nothing that could be shown to the customer.
 */
const refused = (status: number, code = '', message = '') =>
  mapHttpFailure({ kind: 'http', status, body: { code, message }, requestId: '' });
/**
 * A timeout leaves open whether the backend acted, unlike a refusal. The one shared object also
 * lets a test check with toBe that the very same error comes through.
 */
const lost = mapHttpFailure({ kind: 'timeout' });
/**
 * setImmediate fires after the pending promise callbacks, so chains of already resolved fakes have
 * finished by then. A promise that a test holds open stays open.
 */
const settle = () => new Promise(setImmediate);

const insurance: ShipmentInsuranceOffer[] = [
  { code: 'LOSS', name: 'Loss', type: 'LOSS', types: ['loss'], rate: '0.02', defaultSelected: false },
];
const route = (routeId: string): ShipmentRoute => ({ routeId, eligible: true, quote: routeQuote({ routeId, insurance }) });
const draft = (fields: Partial<Consolidation> = {}) =>
  ({ id: 's1', version: 1, status: 'quoted', routes: [route('air')], selectedRouteId: 'air', ...fields }) as Consolidation;

/** Two parcels in one warehouse, two addresses and two routes. */
async function open(
  shipping: Partial<ShippingRepository> = {},
  initialSelectedIds = ['1', '2'],
  draftStorage = createMemoryStorage(),
) {
  // Parcel 3 is still in quality control, so it isn't ready to ship and serves as the
  // counterexample.
  const parcels = [readyItem(), readyItem({ id: '2' }), readyItem({ id: '3', status: 'qc_pending' })];
  const sent: ConsolidationRequest[] = [];
  const went: string[] = [];
  const page = createShipmentCheckout({
    customerId: 'c',
    source: 'parcel',
    initialSelectedIds,
    warehouse: {
      list: async () => parcels,
      // Hands back the selected parcels unchanged, so the check before the shipment is created
      // finds the same versions as the page has.
      prepareSelection: async (selection) => parcels.filter(({ id }) => selection.some((entry) => entry.id === id)),
    } as WarehouseRepository,
    account: {
      listAddresses: async () => [
        germanAddress({ customsCode: 'tax', identityNo: 'passport' }),
        germanAddress({ id: 'b', defaultAddress: false, postalCode: '10115' }),
      ],
    } as AccountRepository,
    retail: {} as RetailOrderRepository,
    shipping: {
      // The answers of a smooth run. They stand before the spread of `shipping`, so a test
      // replaces just the calls it is about.
      estimate: async () => [route('air'), route('sea')],
      createConsolidation: async (request) => {
        sent.push(request);
        return { consolidation: draft(), routes: [] };
      },
      getConsolidation: async () => draft(),
      selectRoute: async () => draft({ status: 'awaiting_payment' }),
      ...shipping,
    } as ShippingRepository,
    draftStorage,
    nowIso: '2026-07-01T00:00:00Z',
    // Leaving the page is written down in `went`, so a test can tell a payment that was opened
    // from one that was held back.
    openPayment: (id) => went.push(`pay ${id}`),
    leaveForShipment: (id) => went.push(`shipment ${id}`),
    leave: () => went.push('back'),
  });
  page.open();
  // Not awaited, so that a request which a test keeps open can't block the setup; settle gives the
  // ordinary fakes the time they need.
  void page.load();
  await settle();
  // Reads the store again at each call. A state that was taken once would go stale with the next
  // change.
  const state = () => page.store.getState();
  return { page, state, sent, went };
}

/** Goes on until everything is chosen and the shipment can be created. */
async function chooseEverything({ page, state }: Awaited<ReturnType<typeof open>>) {
  // The first press goes from step 0 to 1, the second from 1 to 2. The third, after the route is
  // chosen, leads to 3.
  await page.next();
  await settle();
  await page.next();
  page.chooseRoute(routeQuote({ routeId: 'air' }));
  await page.next();
  // An empty insuranceCode is a decision against insurance, whereas null means that the customer
  // hasn't decided yet.
  page.choose({ ...state().choice, insuranceCode: '' });
}

test('from the selected parcels to the payment', async () => {
  const checkout = await open();
  await chooseEverything(checkout);
  const { page, state, sent, went } = checkout;
  // The spaces at both ends are there on purpose: the request is expected to carry the trimmed
  // text.
  page.setInstructions(' Keep the box ');
  page.setItemNote('2', 'Fragile');
  page.choose({ ...state().choice, insuranceCode: 'LOSS', insuranceTypes: ['loss'], insuredValue: '120.50' });
  // This press creates the shipment and ends at step 4. Paying takes the second press below, which
  // selects the route and opens the payment with the id of the draft.
  await page.next();
  expect(state()).toMatchObject({ step: 4, draft: { id: 's1' } });
  expect(sent).toMatchObject([
    {
      items: [
        { id: '1', expectedVersion: 1 },
        { id: '2', expectedVersion: 1 },
      ],
      routeCode: 'air',
      insuranceCode: 'LOSS',
      insuranceTypes: ['loss'],
      insuredValue: '120.50',
      packingInstructions: 'Keep the box',
      destinationAddress: {
        recipient: 'Mara Lind',
        taxNo: 'tax',
        passportNo: 'passport',
        itemNotes: [{ parcelId: '2', note: 'Fragile' }],
      },
      idempotencyKey: expect.stringMatching(/^warehouse_/),
    },
  ]);
  await page.next();
  expect(went).toEqual(['pay s1']);
});

test('a shipment can be created while the address book can’t be read, but not while the items can’t be checked', async () => {
  const checkout = await open();
  await chooseEverything(checkout);
  const { account, warehouse } = checkout.page.sources;
  account.listAddresses = () => Promise.reject(lost);
  // Kept so that the check of the items can be repaired later, while the address book stays broken
  // to the end.
  const { prepareSelection } = warehouse;
  warehouse.prepareSelection = () => Promise.reject(lost);
  await checkout.page.next();
  expect(checkout.state().message?.en).toMatch(/^Inventory changed or could not be verified/);
  warehouse.prepareSelection = prepareSelection;
  await checkout.page.next();
  expect(checkout.state()).toMatchObject({ step: 4, message: undefined });
  // toMatchObject also compares the length of an array, so this single entry proves that the first
  // press sent nothing. The recipient comes from the addresses loaded at the start.
  expect(checkout.sent).toMatchObject([{ destinationAddress: { recipient: 'Mara Lind' } }]);
});

// The last column is the expected message, where undefined stands for none. In both rows the
// answer to selectCoupon is lost, and the coupon options read afterwards decide: c1 there means
// success, null means failure.
test.each([
  ['was applied', 'c1', undefined],
  ['was not applied', null, expect.any(String)],
])('after a lost answer, a coupon that %s is reported so', async (_, selectedCouponId, en) => {
  const checkout = await open({
    selectCoupon: () => Promise.reject(lost),
    getCouponOptions: async () => ({ selectedCouponId, options: [] }) as unknown as ShipmentCouponPreview,
  });
  await chooseEverything(checkout);
  await checkout.page.next();
  expect(await checkout.page.useCoupon('c1')).toBe(selectedCouponId === 'c1');
  expect(checkout.state().message?.en).toEqual(en);
});

test('after a sign-in, the coupons that could not be loaded before appear by themselves', async () => {
  const getCouponOptions = jest.fn(async () => ({ options: [] }) as unknown as ShipmentCouponPreview);
  const checkout = await open({ getCouponOptions });
  await chooseEverything(checkout);
  // Set right before the press that creates the shipment, so that the failure meets the loading of
  // the coupons which follows. It holds for one call; the next one gets the normal answer again.
  getCouponOptions.mockRejectedValueOnce(refused(401));
  await checkout.page.next();
  await settle();
  expect(checkout.state().message?.en).toBe('Coupons could not be loaded.');
  // Called by hand here in place of the sign-in. Success has to remove the old message too, not
  // just fill in the coupons.
  checkout.page.loadMissing();
  await settle();
  expect(checkout.state()).toMatchObject({ message: undefined, coupons: { preview: { options: [] }, failed: false } });
});

test('after a refusal or a cancellation, the next press asks for another shipment', async () => {
  const sent: ConsolidationRequest[] = [];
  const checkout = await open({
    async createConsolidation(request) {
      // push returns the new length, so 1 marks the first request. It is recorded before it is
      // refused, which is why three requests are compared at the end.
      if (sent.push(request) === 1) throw refused(422);
      return { consolidation: draft(), routes: [] };
    },
    cancelUnpaid: async () => draft({ status: 'cancelled' }),
  });
  const { page, state } = checkout;
  const press = async () => {
    await chooseEverything(checkout);
    await page.next();
  };
  await press();
  // A refusal is a clear answer: the shipment doesn't exist, so `unconfirmed` stays false and the
  // address may be changed.
  expect(state()).toMatchObject({ unconfirmed: false, message: { en: expect.any(String) } });
  page.chooseAddress('b');
  await settle();
  await press();
  expect(state().step).toBe(4);
  await page.cancelDraft();
  await settle();
  await press();
  // Address b outlives the cancellation, so the second and third requests go to the same place.
  // Their keys must differ all the same, or the third could be taken for a repetition of the
  // cancelled shipment.
  expect(sent.map(({ postalCode }) => postalCode)).toEqual(['10119', '10115', '10115']);
  expect(new Set(sent.map(({ idempotencyKey }) => idempotencyKey)).size).toBe(3);
});

test('after a lost answer, the same request finds the shipment', async () => {
  const sent: ConsolidationRequest[] = [];
  const checkout = await open({
    async createConsolidation(request) {
      // The request has arrived, yet its answer is lost, so the page can't know whether a shipment
      // exists.
      if (sent.push(request) === 1) throw lost;
      return { consolidation: draft(), routes: [] };
    },
  });
  await chooseEverything(checkout);
  const { page, state } = checkout;
  await page.next();
  expect(state()).toMatchObject({ unconfirmed: true, step: 3 });
  // nothing can be changed until the answer is clear
  page.chooseAddress('b');
  page.back();
  // The address is still a, and going back has opened the exit sheet instead of leaving step 3.
  expect(state()).toMatchObject({ addressId: 'a', sheet: 'exit' });
  await page.next();
  expect(state()).toMatchObject({ unconfirmed: false, step: 4 });
  // toBe asks for the same object, not an equal one. The idempotency key is repeated with it, so
  // the backend can recognise the request instead of creating a second shipment.
  expect(sent[1]).toBe(sent[0]);
});

test('another price needs another decision, and is another request', async () => {
  const sent: ConsolidationRequest[] = [];
  const checkout = await open({
    async createConsolidation(request) {
      if (sent.push(request) === 1) throw refused(409, 'SHIPPING_QUOTE_VERSION_CHANGED');
      return { consolidation: draft(), routes: [] };
    },
  });
  const { page, state } = checkout;
  await chooseEverything(checkout);
  await page.next();
  await settle();
  // The customer is back at the routes with nothing chosen. Both routes have been priced again,
  // and insuranceCode is null, so the earlier decision against insurance doesn't count for the new
  // price.
  expect(state()).toMatchObject({ step: 2, routeId: '', choice: { insuranceCode: null }, routes: [{}, {}] });
  page.chooseRoute(routeQuote({ routeId: 'sea' }));
  await page.next();
  page.choose({ ...state().choice, insuranceCode: '' });
  await page.next();
  expect(state().step).toBe(4);
  // A repeated key would stand for the old request, although route and price have changed since.
  expect(sent[1]!.idempotencyKey).not.toBe(sent[0]!.idempotencyKey);
});

test('another address drops the route, and the answer for the old one', async () => {
  // Holds the estimates open in the order they were asked: 0 for the address at the start, 1 for
  // address b.
  const answers: ((routes: ShipmentRoute[]) => void)[] = [];
  const { page, state } = await open({ estimate: () => new Promise((resolve) => answers.push(resolve)) });
  page.chooseAddress('b');
  // The newer estimate is answered first and the older one last. Without the check for the latest
  // request, air would overwrite sea.
  answers[1]!([route('sea')]);
  answers[0]!([route('air')]);
  await settle();
  expect(state().routes).toMatchObject([{ routeId: 'sea' }]);
  page.chooseRoute(routeQuote({ routeId: 'sea' }));
  page.chooseAddress('a');
  // Looked at without settling: the old route must be gone at once, while the third estimate is
  // still open, or it could be chosen for the wrong address.
  expect(state()).toMatchObject({ routeId: '', routes: [], quoting: true });
});

test('an address that was corrected on another phone is shown before anything is sent to it', async () => {
  const checkout = await open();
  await chooseEverything(checkout);
  const { page, state, sent } = checkout;
  // The same address in a newer version, as if it had been edited elsewhere after this page had
  // loaded.
  const corrected = germanAddress({ houseNo: '7', version: 2 });
  page.sources.account.listAddresses = async () => [corrected];
  // The addresses are read again before anything is created. The difference stops this press,
  // drops the route and sends the customer back to step 2.
  await page.next();
  expect(state()).toMatchObject({
    step: 2,
    routeId: '',
    addresses: [corrected],
    message: { en: expect.stringMatching(/^Your address/) },
  });
  expect(sent).toEqual([]);
  // The corrected address is part of the pricing key, so the routes are asked for again and must
  // arrive before one can be chosen.
  await settle();
  page.chooseRoute(routeQuote({ routeId: 'air' }));
  await page.next();
  page.choose({ ...state().choice, insuranceCode: '' });
  await page.next();
  expect(sent).toMatchObject([{ destinationAddress: { line1: expect.stringContaining('7') } }]);
});

test('another route keeps what the customer chose, and drops what only the old one required', async () => {
  // Air insists on sign and offers film, while sea offers sign as an option and has no film.
  const [air, sea] = [
    routeQuote({ services: [{ code: 'sign', required: true }, { code: 'film' }] as ShipmentQuote['services'] }),
    routeQuote({ routeId: 'sea', services: [{ code: 'sign' }] as ShipmentQuote['services'] }),
  ];
  const routes = [air, sea].map((quote) => ({ routeId: quote.routeId, eligible: true as const, quote }));
  const { page, state } = await open({ estimate: async () => routes });
  const services = () => state().choice.serviceCodes;
  page.chooseRoute(air);
  page.choose({ ...state().choice, serviceCodes: ['sign', 'film'], insuranceCode: 'full', insuredValue: '50' });
  page.chooseRoute(sea);
  // Film is gone because sea doesn't offer it. Sign is gone as well, since it was there for air's
  // sake and not by the customer's choice. The insured value is kept although the insurance has to
  // be chosen anew.
  expect(state().choice).toMatchObject({ serviceCodes: [], insuranceCode: null, insuredValue: '50' });
  page.choose({ ...state().choice, serviceCodes: ['sign'] });
  page.chooseRoute(air);
  // Film comes back, so a wish that one route can't fulfil is remembered for the next route that
  // can.
  expect(services()).toEqual(['sign', 'film']);
  page.dropRoute();
  page.chooseRoute(sea);
  // This time sign stays on sea, because the customer chose it there. Dropping the route in
  // between changes nothing about that.
  expect(services()).toEqual(['sign']);
});

test('the declared value counts only in the currency of the route, and only for the selected parcels', async () => {
  const quoteIn = (declarationCurrency: string) =>
    routeQuote({ routeId: declarationCurrency, tax: { requireTaxNo: false, declarationCurrency } });
  const routes = ['CNY', 'USD'].map((routeId) => ({ routeId, eligible: true as const, quote: quoteIn(routeId) }));
  const { page, state, sent } = await open({ estimate: async () => routes });
  const line = { parcelId: '1', name: 'Cup', quantity: 1, unitValue: '60', weightGrams: 100 };
  // One cup for 60 and one for 20 make the 80 expected below. Once parcel 2 is removed, its line
  // no longer counts and 60 is left.
  const items = [line, { ...line, parcelId: '2', unitValue: '20' }];
  page.chooseRoute(quoteIn('CNY'));
  await page.saveCustoms({ mode: 'SELF', currency: 'CNY', items });
  expect(state().choice.declaredValue).toBe('80');
  page.chooseRoute(quoteIn('USD'));
  // The declaration is in CNY. Its amount is left out for a route that declares in USD, not
  // converted or passed on as a number.
  expect(state().choice.declaredValue).toBe('');

  page.removeItem('2');
  await settle();
  // Removing a parcel has priced the routes again and dropped the chosen one, so it has to be
  // chosen once more.
  page.chooseRoute(quoteIn('CNY'));
  expect(state().choice.declaredValue).toBe('60');
  // The key is built from the remaining parcel, the currency and its line, and so confirms the
  // declaration for this selection.
  await page.saveCustoms({ ...state().customs, confirmedKey: customsKey([readyItem()], 'CNY', [line]) });
  page.choose({ ...state().choice, insuranceCode: '' });
  page.show({ step: 3 });
  await page.next();
  expect(sent[0]?.destinationAddress).toMatchObject({ declaredValue: '60', customsDeclaration: { items: [{ parcelId: '1' }] } });
});

test('a check of the route counts only for the items that were checked', async () => {
  // Filled in when the route check begins, so the test can decide when the answer arrives.
  let answer: (diagnosis: object) => void = () => {};
  const checkout = await open({ diagnoseRoute: () => new Promise((resolve) => (answer = resolve as typeof answer)) });
  const { page, state } = checkout;
  await page.next();
  await page.next();
  page.chooseRoute(routeQuote({ routeId: 'air' }));
  // Not awaited, because the answer is given below; waiting here would never end.
  const checked = page.next();
  page.toggle('1'); // ignored: the page is busy
  // This works without settling only because the press has already started the check. The answer
  // must still refer to both parcels, as the toggle was ignored.
  answer({ routeId: 'air', eligible: false, reason: 'WEIGHT_OUT_OF_RANGE' });
  await checked;
  expect(state()).toMatchObject({ step: 2, busy: false, message: { en: "The parcel weight is outside this route's limits." } });
  expect(state().selectedIds.size).toBe(2);
});

test.each([
  ['the same total', 0, ['pay s1']],
  ['another total', 100, []],
])('after a lost answer, a shipment that waits for its payment with %s opens: %i', async (_, moreMinor, expected) => {
  const quote = routeQuote({ routeId: 'air', insurance });
  // With 0 added the total is the one the customer has seen, and the payment may open. With 100
  // more it has to be accepted first.
  const newest = { ...quote, payableMinor: quote.payableMinor + moreMinor };
  const checkout = await open({
    selectRoute: () => Promise.reject(lost),
    getConsolidation: async () =>
      draft({ version: 2, status: 'awaiting_payment', routes: [{ routeId: 'air', eligible: true, quote: newest }] }),
  });
  await chooseEverything(checkout);
  const { page, state, went } = checkout;
  await page.next();
  // The answer to selectRoute is lost, so the page reads the shipment and finds it waiting for its
  // payment. What it does next depends on comparing the two totals.
  await page.next();
  expect(went).toEqual(expected);
  expect(state().message === undefined).toBe(moreMinor === 0);
});

test('a cancellation whose answer was lost is a cancellation', async () => {
  const checkout = await open({
    // The cancellation has no answer of its own here; the status read afterwards settles it, and
    // no message is left behind.
    cancelUnpaid: () => Promise.reject(lost),
    getConsolidation: async () => draft({ status: 'cancelled' }),
  });
  await chooseEverything(checkout);
  const { page, state } = checkout;
  await page.next();
  await page.cancelDraft();
  expect(state()).toMatchObject({ draft: undefined, step: 0, message: undefined });
});

// A refusal that brings a sentence shows exactly that sentence. One without a text falls back on
// the general message about the quote.
test.each([
  ['the backend’s sentence', refused(409, 'WAREHOUSE_SELECTION_CONFLICT', 'An item has left.'), 'An item has left.'],
  ['that the price must be reviewed', refused(409), expect.stringMatching(/^The quote could not be confirmed/)],
])('a shipment that can’t be paid says %s', async (_, refusal, en) => {
  const checkout = await open({ selectRoute: () => Promise.reject(refusal) });
  await chooseEverything(checkout);
  const { page, state, went } = checkout;
  await page.next();
  await page.next();
  // The shipment stays open at step 4 and no payment is started, so the customer can try again.
  expect([state().message?.en, state().step, went]).toEqual([en, 4, []]);
});

test('a shipment that was cancelled elsewhere is said to be, before the items are chosen again', async () => {
  const cancelled = draft({ version: 2, status: 'cancelled' });
  const checkout = await open({ selectRoute: () => Promise.reject(refused(409)), getConsolidation: async () => cancelled });
  await chooseEverything(checkout);
  const { page, state } = checkout;
  await page.next();
  await page.next();
  // Gives the work that follows the reset time to finish. The message must still be there
  // afterwards, or the customer would be back at the items without a reason.
  await settle();
  expect(state()).toMatchObject({
    draft: undefined,
    step: 0,
    message: { en: expect.stringMatching(/^This shipment was cancelled/) },
  });
});

test('an answer that is older than the cancellation doesn’t bring the shipment back', async () => {
  let answer: (found: Consolidation) => void = () => {};
  const checkout = await open({
    cancelUnpaid: async () => draft({ status: 'cancelled' }),
    getConsolidation: () => new Promise((resolve) => (answer = resolve)),
  });
  await chooseEverything(checkout);
  const { page, state } = checkout;
  await page.next();
  // The read starts before the cancellation and is answered after it. Both answers carry version
  // 1, so the version can't show which one is older.
  const refreshed = page.refreshDraft();
  await page.cancelDraft();
  answer(draft());
  await refreshed;
  expect(state()).toMatchObject({ draft: undefined, step: 0 });
});

test('more parcels than a route can be checked for are refused before the customer chooses one', async () => {
  const { page, state } = await open({ diagnoseRoute: jest.fn() });
  // 101 is one above the limit, so this is the smallest selection that must be refused.
  await page.confirmItems(Array.from({ length: 101 }, (_, index) => readyItem({ id: String(index) })));
  expect(state()).toMatchObject({ step: 0, message: { en: expect.stringContaining('up to 100 parcels') } });
});

test('what can’t be shipped is not selected, and the customer learns it', async () => {
  // Parcel 3 is listed but not ready, and the last id isn't listed at all. One ready parcel out of
  // three requested makes the load incomplete, which leads to the message.
  const { state } = await open({}, ['1', '3', 'unknown']);
  expect([...state().selectedIds]).toEqual(['1']);
  expect(state().message?.en).toBe('Some items are no longer ready to ship. Review your selection.');
});

test('a missing packaging stops nobody before the route is confirmed, and the message leads to it', async () => {
  const boxed: ShipmentRoute = { routeId: 'air', eligible: true, quote: routeQuote({ packagingTypes: ['Box', 'Bag'] }) };
  const { page, state } = await open({ estimate: async () => [boxed] });
  await page.next();
  await settle();
  await page.next();
  // Step 2 is reached without packaging, since the routes must be seen before anyone can know what
  // packaging they support.
  expect(state()).toMatchObject({ step: 2, message: undefined });
  page.chooseRoute(boxed.quote);
  await page.next();
  expect(state()).toMatchObject({ step: 2, message: { en: 'Choose packaging supported by this route.' } });
  page.closeMessage();
  // Closing the message leads to step 1, where the packaging is chosen, and keeps the route, so
  // two presses are enough to reach step 3.
  expect(state()).toMatchObject({ step: 1, message: undefined, routeId: 'air' });
  page.choosePackaging({ title: 'Box', packagingType: 'Box' } as PackagingDetail, true);
  await page.next();
  await page.next();
  expect(state()).toMatchObject({ step: 3, message: undefined });
});

test('the chosen parcels come first', async () => {
  const { state } = await open({}, ['2']);
  // Parcel 1 wasn't requested but is ready, so it is offered after parcel 2. Parcel 3 is neither
  // and doesn't appear.
  expect(state().rows.map(({ id }) => id)).toEqual(['2', '1']);
});

test.each([
  ['an earlier shipment', 'old', 'SYSTEM'],
  ['a chosen parcel', '1', 'SELF'],
])('a stored declaration of %s', async (_, parcelId, mode) => {
  const storage = createMemoryStorage();
  const line = { parcelId, name: 'Cup', quantity: 1, unitValue: '2', weightGrams: 100 };
  // Stored under customer c, the same customer that open uses, otherwise the page wouldn't find
  // it.
  await saveCustomsDraft(storage, 'c', { mode: 'SELF', currency: 'USD', items: [line] });
  const { page, state } = await open({}, ['1', '2'], storage);
  await page.next();
  // A declaration about a parcel that isn't chosen is dropped for the default SYSTEM; the one for
  // parcel 1 is taken over.
  expect(state()).toMatchObject({ step: 1, customs: { mode } });
});

test.each(['today', 'before the app ended'])(
  'other items need another declaration when the customer made one %s',
  async (when) => {
    const storage = createMemoryStorage();
    const line = { parcelId: '1', name: 'Cup', quantity: 1, unitValue: '2', weightGrams: 100 };
    const own: CustomsDeclaration = { mode: 'SELF', currency: 'USD', items: [line] };
    // The two cases differ in where the declaration comes from: here it waits in the storage
    // before the page opens, in the other it is saved on the open page.
    if (when !== 'today') await saveCustomsDraft(storage, 'c', own);
    const { page, state, sent } = await open({}, ['1'], storage);
    await page.next();
    if (when === 'today') await page.saveCustoms({ ...own, confirmedKey: customsKey([readyItem()], 'USD', [line]) });
    page.back();
    // Parcel 1 goes and parcel 2 comes, so the declaration has no line for what is now being
    // shipped.
    page.toggle('1');
    page.toggle('2');
    await settle();
    await page.next();
    await page.next();
    page.chooseRoute(routeQuote({ routeId: 'air' }));
    await page.next();
    // The mode stays SELF instead of quietly falling back to SYSTEM, and the missing declaration
    // holds the customer at step 2.
    expect(state()).toMatchObject({ step: 2, fault: 'customs', customs: { mode: 'SELF' } });
    expect(sent).toEqual([]);
  },
);

test('after a restart, notes and choices for the same parcels are still there; an unpaid shipment ends only the choices', async () => {
  const storage = createMemoryStorage();
  const first = await open({}, ['1', '2'], storage);
  const { page, state } = first;
  page.choose({ ...state().choice, packagingType: 'Box', serviceCodes: ['film'] });
  page.setInstructions('Keep the boxes');
  page.setItemNote('2', 'A gift');
  // A second page on the same storage plays the restart. Parcel 2 alone is enough to bring back
  // what was entered for 1 and 2.
  expect((await open({}, ['2'], storage)).state()).toMatchObject({
    instructions: 'Keep the boxes',
    itemNotes: new Map([['2', 'A gift']]),
    choice: { packagingType: 'Box', serviceCodes: ['film'] },
  });
  // With no parcel chosen nothing is taken over, since the stored entries belong to particular
  // parcels.
  expect((await open({}, [], storage)).state()).toMatchObject({ instructions: '', choice: { packagingType: '' } });
  await chooseEverything(first);
  await page.next();
  // The first page has now created its shipment, which uses up packaging and services. The
  // instructions remain.
  expect((await open({}, ['2'], storage)).state()).toMatchObject({
    instructions: 'Keep the boxes',
    choice: { packagingType: '', serviceCodes: [] },
  });
});

test('after the page has closed, nothing is created', async () => {
  const checkout = await open();
  await chooseEverything(checkout);
  // Not awaited, so the page closes while the press is still busy with its checks and before the
  // request goes out.
  const submitted = checkout.page.next();
  checkout.page.close();
  await submitted;
  expect(checkout.sent).toEqual([]);
});

test('what is in a shipment can’t be shipped again. Without an answer about it, the checkout doesn’t open', async () => {
  const retailItemReferences = [{ orderId: '7', orderItemId: '1' }];
  // The second parcel points to order item 1 of order 7. This reference is what connects it with
  // the contents of a shipment.
  const parcels = [readyItem(), readyItem({ id: '2', sourceType: 'purchase', retailItemReferences })];
  const load = (listShipmentContents: () => Promise<ShipmentContents[]>) => {
    const retail = {
      listShipmentContents,
      listRetailConsolidations: async () => [],
      listFulfillmentItems: async () => [boughtItem()],
    };
    const account = { listAddresses: async () => [] };
    // Without listUnbooked, `unbooked` is simply undefined, so the shipment contents alone make
    // the difference between the cases.
    return loadShipment({ warehouse: { list: async () => parcels }, account, retail, shipping: {} }, 'parcel', ['1', '2']);
  };
  expect((await load(async () => [])).readyIds).toEqual(['1', '2']);
  // Order item 1 is already being packed, which rules out parcel 2. Parcel 1 has no reference and
  // stays ready.
  expect((await load(async () => [{ status: 'packing', items: [{ orderItemId: '1' }] }])).readyIds).toEqual(['1']);
  // The failure must come through unchanged. Treating it as an empty list would offer goods that
  // may already be on their way.
  await expect(load(() => Promise.reject(lost))).rejects.toBe(lost);
});

test.each([
  ['USD', '48.00'],
  ['CNY', ''],
])('goods that were paid in dollars and %s are declared at "%s" dollars', (currency, declared) => {
  const bought = boughtItem();
  // The first row is paid in USD in both cases and the second varies. Two equal rows in USD add up
  // to 48.00, so 24.00 each.
  const rows = ['USD', currency].map((paidIn, index) => ({
    id: String(index),
    parcel: parcelWith(),
    retail: { ...bought, item: { ...bought.item, currency: paidIn } },
  })) as WarehouseRecord[];
  const selectedIds = new Set(rows.map(({ id }) => id));
  // With CNY the result is empty rather than 24.00, because a sum over part of the goods would
  // declare too little.
  expect(declaredValue({ ...INITIAL_STATE, rows, selectedIds, routes: [route('air')], routeId: 'air' })).toBe(declared);
});
