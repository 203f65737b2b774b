/*
 * Checks that the checkout store accepts, refuses and stores whole snapshots by the same rules,
 * whether they come from the phone or from the app. The samples build on each other, so a case
 * changes one detail of a valid draft. The storage holds reads and writes back until a test lets
 * them go, which lets the tests look at the state in between. Store calls are therefore started
 * with `void`, and `phone.flow()` must follow before the stored text is compared.
 */
import type { CheckoutLine, CheckoutSnapshot, PaidOrder } from '@/core/contracts/checkout';
import { defaultSnapshot } from '@/core/rules/checkoutSnapshot';
import { CHECKOUT_STORAGE_KEY, createCheckoutStore } from '@/core/state/checkoutDraft';
import { createHeldStorage } from '@/core/state/heldStorage';

const WRITE = `write ${CHECKOUT_STORAGE_KEY}`;

// deliberately not in the order of the type
const address = {
  phone: '+49 30 1',
  recipient: 'Ann',
  line1: 'Allee 1',
  city: 'Berlin',
  region: 'Berlin',
  postalCode: '10115',
  country: 'DE',
};
/**
 * Two mugs at 500 make the subtotal of 1000 that the samples below use.
 */
const mug: CheckoutLine = { productId: 'mug', sku: 'blue', title: 'Mug', unitPriceMinor: 500, quantity: 2 };

/**
 * The amounts must agree: 1000 of goods - 100 discount + 50 service fee = 950 payable. A case that
 * changes one of them has to adjust the others, or it breaks two rules at once.
 */
const review: CheckoutSnapshot = {
  ...defaultSnapshot(),
  step: 'review',
  ownerCustomerId: 'ann',
  address,
  idempotencyKey: 'checkout_1',
  lines: [mug],
  couponCode: 'SAVE',
  subtotalMinor: 1000,
  discountMinor: 100,
  serviceFeeMinor: 50,
  payableMinor: 950,
};
/**
 * Repeats the key, customer, address, lines, coupon and amounts of `review`, because a succeeded
 * draft is accepted only together with a paid order that matches it.
 */
const paid: PaidOrder = {
  id: 'o1',
  idempotencyKey: 'checkout_1',
  repositoryOrderId: 'o1',
  customerId: 'ann',
  orderNo: 'RO-1',
  status: 'paid',
  paymentId: 'p1',
  createdAt: '2026-07-01T10:00:00.000Z',
  address,
  lines: [mug],
  couponCode: 'SAVE',
  subtotalMinor: 1000,
  discountMinor: 100,
  serviceFeeMinor: 50,
  payableMinor: 950,
  currency: 'EUR',
};
const succeeded: CheckoutSnapshot = {
  ...review,
  step: 'succeeded',
  orderId: 'o1',
  repositoryOrderId: 'o1',
  paymentId: 'p1',
  orders: [paid],
};
/**
 * Has the same idempotency key as `paid`, which is valid because the customer is another one.
 */
const bobs: PaidOrder = { ...paid, id: 'o2', repositoryOrderId: 'o2', customerId: 'bob' };

/** A store that was restored from a phone with this snapshot. */
async function setUp(snapshot: object) {
  // `JSON.stringify` leaves out fields that are `undefined`, so a case can remove a field from the
  // stored text by setting it to `undefined`.
  const phone = createHeldStorage({ [CHECKOUT_STORAGE_KEY]: JSON.stringify(snapshot) });
  const store = createCheckoutStore(phone.storage);
  // Not awaited, because the read is held until `flow()` below; waiting here would never end.
  void store.getState().hydrate();
  await phone.flow();
  const onPhone = () => JSON.parse(phone.texts.get(CHECKOUT_STORAGE_KEY) ?? 'null');
  return { phone, store, onPhone };
}

/**
 * The price and quantity stay, so the subtotal of 1000 still fits and only the changed detail of
 * the line decides the result.
 */
const lineWith = (change: Partial<CheckoutLine>) => ({ ...review, lines: [{ ...mug, ...change }] });
const services = (count: number, instructions = '') =>
  Array.from({ length: count }, () => ({ serviceId: 's1', quantity: 1, instructions }));

// The last case stands exactly on the limits: 30 services, 150 characters of instructions, a note
// of 1000 characters and 6 photos. The next table goes one above each of them.
test.each<[string, object]>([
  ['a review', review],
  ['a review of an order that exists', { ...review, repositoryOrderId: 'o1', cartConsumedOrderId: 'o1' }],
  ['a confirmed order', { ...review, step: 'confirmed', repositoryOrderId: 'o1' }],
  ['a paid order', succeeded],
  ['the orders of several customers under one key', { ...succeeded, orders: [bobs, paid] }],
  ['a draft from before the fees', { ...review, inspectionFeeMinor: undefined, settlementCurrency: undefined }],
  [
    'as much as a line holds',
    lineWith({ services: services(30, 'x'.repeat(150)), note: 'x'.repeat(1000), mediaIds: [...'123456'] }),
  ],
])('restores %s', async (_, snapshot) => {
  const { store, onPhone } = await setUp(snapshot);
  expect(store.getState()).toMatchObject({ ...JSON.parse(JSON.stringify(snapshot)), hasHydrated: true, persistenceError: null });
  // The draft from before the fees lacks both fields, and restoring fills them in with these
  // values.
  expect(store.getState()).toMatchObject({ inspectionFeeMinor: 0, settlementCurrency: null });
  // Restoring such a draft doesn't rewrite it: the filled-in fields are in memory only.
  expect(onPhone()).toEqual(JSON.parse(JSON.stringify(snapshot)));
});

// Other amounts are adjusted where needed, so that a single rule is broken. With a subtotal of 999
// the payable amount is 999 - 100 + 50 = 949, and with a discount of 1010 it is 1000 - 1010 + 50 =
// 40. Both add up, so the sum alone would not reveal them.
test.each<[string, object]>([
  ['an unknown step', { ...review, step: 'shipped' }],
  ['a field that is missing', { ...review, error: undefined }],
  ['a blank owner', { ...review, ownerCustomerId: ' ' }],
  ['an address without a phone', { ...review, address: { ...address, phone: '' } }],
  ['an empty e-mail', { ...review, address: { ...address, email: '' } }],
  ['lines that come to another subtotal', { ...review, subtotalMinor: 999, payableMinor: 949 }],
  ['parts that come to another amount', { ...review, payableMinor: 1000 }],
  ['more discount than goods', { ...review, discountMinor: 1010, payableMinor: 40 }],
  ['nothing to buy', { ...review, lines: [], subtotalMinor: 0, discountMinor: 0, payableMinor: 50 }],
  ['a new draft with an owner', { ...defaultSnapshot(), ownerCustomerId: 'ann' }],
  ['a new draft with lines', { ...defaultSnapshot(), lines: [{ ...mug, unitPriceMinor: 0 }] }],
  ['a payment before its time', { ...review, paymentId: 'p1' }],
  ['a confirmed order that the backend does not know', { ...review, step: 'confirmed' }],
  ['a paid draft whose order is not remembered', { ...succeeded, orders: [bobs] }],
  ["another customer's paid order", { ...succeeded, orders: [{ ...paid, customerId: 'bob' }] }],
  ['a paid order with another coupon', { ...succeeded, orders: [{ ...paid, couponCode: null }] }],
  ['a paid order with another address', { ...succeeded, orders: [{ ...paid, address: { ...address, email: 'a@b.de' } }] }],
  ['a paid order with other lines', { ...succeeded, orders: [{ ...paid, lines: [{ ...mug, services: [] }] }] }],
  ['a paid order that does not add up', { ...review, orders: [{ ...paid, payableMinor: 1 }] }],
  ['a paid order from no day', { ...review, orders: [{ ...paid, createdAt: '7' }] }],
  ['two paid orders of one name', { ...review, orders: [paid, { ...bobs, id: 'o1' }] }],
  ['two paid orders of one customer under one key', { ...review, orders: [paid, { ...bobs, customerId: 'ann' }] }],
  ['too many services', lineWith({ services: services(31) })],
  ['too long an instruction', lineWith({ services: services(1, 'x'.repeat(151)) })],
  ['too long a note', lineWith({ note: 'x'.repeat(1001) })],
  ['too many photos', lineWith({ mediaIds: [...'1234567'] })],
])('refuses %s, from the phone and from the app', async (_, snapshot) => {
  const { phone, store, onPhone } = await setUp(snapshot);
  const refused = { ...defaultSnapshot(), hasHydrated: true, persistenceError: 'PERSISTENCE_INVALID_DATA' };
  expect(store.getState()).toMatchObject(refused);

  // `replace` validates before it touches the state or the storage, so the refusal leaves the
  // store as it was and no write is waiting.
  await expect(store.getState().replace(snapshot as CheckoutSnapshot)).rejects.toThrow('INVALID_CHECKOUT_SNAPSHOT');
  expect(store.getState()).toMatchObject(refused);
  expect(await phone.waiting()).toEqual([]);
  // The refused text stays on the phone; the empty draft in memory doesn't overwrite it.
  expect(onPhone()).toEqual(JSON.parse(JSON.stringify(snapshot)));
});

// Can't be a row of the table above: `replace` sets the version to 1 itself, so it would accept
// this draft.
test('ignores a draft of a newer version of the app', async () => {
  const { store } = await setUp({ ...review, version: 2 });
  expect(store.getState()).toMatchObject({ step: 'address', persistenceError: 'PERSISTENCE_INVALID_DATA' });
});

test('after an interrupted payment, the order is in review again, with the same key', async () => {
  const { store, onPhone } = await setUp({ ...review, step: 'paying', repositoryOrderId: 'o1' });
  const interrupted = { ...review, repositoryOrderId: 'o1', error: 'PAYMENT_INTERRUPTED' };
  expect(store.getState()).toMatchObject(interrupted);
  // The corrected draft is also written back, so the phone doesn't keep the step `paying`.
  expect(onPhone()).toEqual(interrupted);
});

test('a change is visible at once, replaces a running restore, and is stored in the right order of fields', async () => {
  const phone = createHeldStorage({ [CHECKOUT_STORAGE_KEY]: JSON.stringify({ ...review, step: 'paying' }) });
  const store = createCheckoutStore(phone.storage);
  void store.getState().hydrate();
  // The read has begun but has no answer yet, so the change below overtakes it.
  expect(await phone.waiting()).toEqual([`read ${CHECKOUT_STORAGE_KEY}`]);
  void store.getState().replace(succeeded);
  expect(store.getState()).toMatchObject({ step: 'succeeded', hasHydrated: true });
  await phone.flow();
  // The late answer holds a draft in `paying`, which would have shown as `review` if it had
  // replaced the newer state.
  expect(store.getState().step).toBe('succeeded');

  const later = createCheckoutStore(phone.storage);
  void later.getState().hydrate();
  await phone.flow();
  // Compares texts, because `toEqual` ignores the order of keys.
  expect(JSON.stringify(later.getState().address)).toBe(JSON.stringify(address));
});

test('a new draft keeps only the paid orders of all customers', async () => {
  const agreementAcceptance = { id: 'a1', versionNo: 1, contentHash: 'h' };
  const { phone, store, onPhone } = await setUp({
    ...succeeded,
    orders: [bobs, paid],
    agreementAcceptance,
    cartConsumedOrderId: 'o1',
  });
  void store.getState().resetDraft();
  const { agreementAcceptance: accepted, cartConsumedOrderId } = store.getState();
  // Both fields are optional, and a new draft doesn't contain them. Since `set` merges, the old
  // values would survive if the store didn't set them to `undefined` explicitly.
  expect([accepted, cartConsumedOrderId]).toEqual([undefined, undefined]);
  await phone.flow();
  expect(onPhone()).toEqual({ ...defaultSnapshot(), orders: [bobs, paid] });
  expect(store.getState().findOrder('o1', 'ann')).toEqual(paid);
  // The id alone is not enough: `o1` exists but belongs to Ann, so Bob doesn't get it.
  expect(store.getState().findOrder('o1', 'bob')).toBeUndefined();
});

test('reports a full phone, and keeps the draft in memory until the next write', async () => {
  const { phone, store, onPhone } = await setUp(defaultSnapshot());
  const first = store.getState().replace(review);
  expect(await phone.waiting()).toEqual([WRITE]);
  await phone.next(new Error('full'));
  // A failed write doesn't reject the promise of `replace`; it shows only in `persistenceError`.
  await first;
  expect(store.getState()).toMatchObject({ step: 'review', persistenceError: 'PERSISTENCE_WRITE_FAILED' });
  void store.getState().replace(succeeded);
  await phone.flow();
  expect(store.getState().persistenceError).toBeNull();
  expect(onPhone()).toEqual(succeeded);
});

const order = { key: 'checkout_1', request: review, sentAt: '2026-07-01T10:00:00.000Z' };

// The last column is what must be left of the sent orders. In the second case Ann's order may have
// reached the backend, so its request keeps the address.
test.each<[string, CheckoutSnapshot, object]>([
  ['nothing was ordered', review, { sent: undefined }],
  ['the order may exist', { ...review, isSent: true, sent: [order] }, { sent: [{ key: 'checkout_1', request: { address } }] }],
  ['the order is paid', { ...succeeded, cartConsumedOrderId: 'o1' }, { sent: undefined }],
])('signing out deletes the address, unless it prevents a second order: %s', async (_, snapshot, left) => {
  // The additional order needs its own id and key, because one customer can't have two paid orders
  // under one key. Bob's order may share Ann's key.
  const { phone, store } = await setUp({
    ...snapshot,
    orders: [{ ...paid, id: 'old', idempotencyKey: 'old' }, ...snapshot.orders, bobs],
  });
  void store.getState().keepOnlyAddressesOf('bob');
  await phone.flow();

  // A second store reads the phone, which shows that the addresses are gone from the storage too
  // and that paid orders without an address can still be restored.
  const again = createCheckoutStore(phone.storage);
  void again.getState().hydrate();
  await phone.flow();
  expect(again.getState()).toMatchObject({ ...left, step: 'address', address: null, persistenceError: null });
  expect(again.getState().findOrder('old', 'ann')).toMatchObject({ repositoryOrderId: 'o1', paymentId: 'p1' });
  // Gives `undefined` for an order without an address and the customer for one that has it. Ann
  // has one order in the first two cases and two in the third; only Bob's address stays.
  expect(again.getState().orders.map((order) => order.address && order.customerId)).toEqual([
    ...[paid, ...snapshot.orders].map(() => undefined),
    'bob',
  ]);
});
