/*
 * Drives the in-memory shop through its repositories and checks catalogue queries, payment by key,
 * copying of answers, and timing. The catalogue tests share one shop, while the other tests open
 * their own, so ids such as order_001 can be written out in advance. The latency is zero except in
 * the last group. That group uses fake timers to find out whether a call settles before or after
 * the wait.
 */
import { createMockRepositories } from '@/backend/mock/repositories';

/**
 * The shops are independent of each other, so a test can reuse plain keys and ids without meeting
 * the orders of another test.
 */
const open = (latencyMs = 0) => createMockRepositories({ seed: 'test', latencyMs });

describe('the catalogue', () => {
  // One shop is enough for this group because its tests only read. The one that changes a product
  // changes the copy that it was given.
  const { catalog } = open();
  // The query is spread last, so a case can override page and size. A size of 24 covers the whole
  // catalogue, so paging cuts nothing off the expected titles.
  const titles = async (query: Parameters<typeof catalog.list>[0]) =>
    (await catalog.list({ page: 1, size: 24, ...query })).items.map(({ title }) => title);

  // With 24 products, pages of 10 hold 10, 10 and 4 items. A page past the end is empty but still
  // reports the total, and is not an error.
  test.each([
    [1, 10, 'product_001', 10],
    [2, 10, 'product_011', 10],
    [3, 10, 'product_021', 4],
    [4, 10, undefined, 0],
  ])('page %i of %i', async (page, size, firstId, length) => {
    const { items, total } = await catalog.list({ page, size });
    expect([items[0]?.id, items.length, total]).toEqual([firstId, length, 24]);
  });

  // The search ignores case and looks beyond the title: the headphones do not have
  // "velmora-wireless" in theirs. A category filter and a search narrow the result together. The
  // value 'home' finds nothing as `category`, although it works as `categorySlug` in the next
  // test.
  test.each([
    [{ search: 'CAMERA' }, ['Velmora Pocket Camera']],
    [{ search: 'velmora-wireless' }, ['Wireless Noise Cancelling Headphones']],
    [{ categoryId: 'demo-category-home', search: 'desk' }, ['Modular Desk Organizer']],
    [{ category: 'home' }, []],
  ])('finds %j', async (query, found) => expect(await titles(query)).toEqual(found));

  test('sorts, and keeps the shop’s order for equal products', async () => {
    expect((await titles({ categorySlug: 'home', sort: 'price_desc' }))[0]).toBe('Stackable Storage Crates');
    const cheapFirst = await titles({ sort: 'price_asc' });
    // The filter keeps just these two titles, so the check concerns their order relative to each
    // other and not the products around them.
    expect(cheapFirst.filter((title) => /GaN|Picnic/.test(title))).toEqual(['Portable GaN Charger', 'Compact Picnic Blanket']);
    expect((await titles({ sort: 'newest' }))[0]).toBe('Classic Canvas Sneakers');
  });

  test('finds a product by slug or id, and returns a copy', async () => {
    const product = await catalog.getBySlug('ceramic-pour-over-set');
    // Tags and variants are nested, so a shallow copy would let both changes reach the shop. The
    // second lookup, by id this time, would then show them.
    product.tags.push('changed');
    product.variants[0]!.value = 'changed';
    expect(await catalog.getBySlug('product_007')).toMatchObject({
      tags: ['coffee', 'kitchen', 'ceramic'],
      variants: [{ value: 'Chalk' }, { value: 'Charcoal' }],
    });
    // Plain objects inherit a property called "constructor". A lookup by key in such an object
    // would find it, so this name has to be refused like any other unknown slug.
    await expect(catalog.getBySlug('constructor')).rejects.toThrow('PRODUCT_NOT_FOUND');
  });
});

test('a key pays a purchase once, until the shop is reset', async () => {
  const { checkout, reset } = open();
  const pay = (orderId: string) => checkout.pay({ orderId, idempotencyKey: 'key' });
  // Both calls start before either has finished, and they name different orders. The key decides:
  // the second call gets payment_a and order b is not paid.
  expect(await Promise.all([pay('a'), pay('b')])).toEqual([
    { paymentId: 'payment_a', status: 'succeeded' },
    { paymentId: 'payment_a', status: 'succeeded' },
  ]);
  // The reset forgets the used keys as well, so the same key now pays order b.
  reset();
  expect(await pay('b')).toMatchObject({ paymentId: 'payment_b' });
});

test('an order has a payment only after it was paid', async () => {
  const { payments, retail } = open();
  const lines = [{ productId: 'product_003', sku: 'SKU-003-1', quantity: 1 }];
  await retail.createOrder({ currency: 'USD', shippingAddressJson: '{}', idempotencyKey: 'key', lines });
  // The payment id is built from the order id and can be guessed in advance, but it leads to
  // nothing until the order is paid.
  await expect(payments.get('retail_payment_order_001')).rejects.toThrow('PAYMENT_NOT_FOUND');
  const { paymentId } = await retail.pay({ orderId: 'order_001', idempotencyKey: 'key' });
  const payment = await payments.get(paymentId);
  // The total is a decimal string in whole units, so 5145 minor units appear as '51.45'.
  expect(payment).toMatchObject({
    id: 'retail_payment_order_001',
    businessReference: 'order_001',
    totalAmount: '51.45',
    status: 'SUCCEEDED',
  });
  // The payment number contains the order number RO-000001 and leads to the same record as the id.
  expect(await payments.getByNumber('PAY-RO-000001')).toEqual(payment);
});

test('callers get copies, so they can’t change the shop', async () => {
  const { catalog, forwarding, purchasing, retail, shipping, warehouse } = open();
  const lines = [{ productId: 'product_001', sku: 'SKU-001-1', quantity: 1 }];
  // An order item's id joins product id and sku with a colon. Version 0 fits because nothing has
  // changed the item before its storage starts.
  const item = { orderItemId: 'product_001:SKU-001-1', expectedVersion: 0, idempotencyKey: 'key' };
  const parcel = { trackingNo: 'SF123456', parcelName: 'Shoes', declaredValueCnyMinor: 1, note: '' };
  const shipment = { destinationCountry: 'US', remoteArea: false, routeCode: '', idempotencyKey: 'key' };
  const packaging = { removeOuterPackaging: true, waterproofBag: true, cornerProtection: true, reinforcedBox: true };
  const selection = [{ id: 'warehouse_001', expectedVersion: 1 }];
  const product = { title: 'Lamp', specification: 'Blue', quantity: 1, unitPriceCnyMinor: 1, imageUrl: '', note: '' };
  const productUrl = 'https://detail.1688.com/offer/1.html';
  // The order of the calls matters. An order must exist before it is paid, and the lists come
  // after the calls that fill them, since an empty list would leave nothing to wreck. Each call is
  // made twice, so those that create or pay something carry a key and answer the repeat with the
  // same result.
  const answers = [
    () => retail.createOrder({ currency: 'USD', shippingAddressJson: '{}', idempotencyKey: 'key', lines }),
    () => retail.pay({ orderId: 'order_001', idempotencyKey: 'key' }),
    () => retail.startItemStorage(item),
    () => retail.get('order_001'),
    () => retail.listFulfillmentItems(),
    () => retail.listInstructions?.('order_001'),
    () => retail.listServices({ type: 'packaging' }),
    () => retail.listCheckoutServices?.({ currency: 'CNY' }),
    () => purchasing.create({ ...product, productUrl, idempotencyKey: 'key' }),
    () => purchasing.list(),
    () => forwarding.createPreAlert({ ...parcel, category: 'general', idempotencyKey: 'key' }),
    () => forwarding.getWarehouseAddress(),
    () => forwarding.list(),
    () => warehouse.prepareSelection(selection),
    () => warehouse.list(),
    () => shipping.createConsolidation({ ...shipment, packaging, items: selection }),
    () => shipping.listConsolidations(),
    () => shipping.listFreightAttributes(),
    () => catalog.getCategories(),
  ];
  for (const answer of answers) {
    const first = await answer();
    // The text has to be taken before the wrecking, which changes the answer in place. If the
    // second answer differs from it, the caller held data that the shop still uses.
    const before = JSON.stringify(first);
    wreck(first);
    expect(JSON.stringify(await answer())).toBe(before);
  }
  // The arguments are wrecked too. Had the shop kept the caller's packaging object, waterproofBag
  // would now read 'changed'.
  wreck([lines, packaging, selection]);
  expect(await shipping.getConsolidation('consolidation_001')).toMatchObject({ packaging: { waterproofBag: true } });
});

/**
 * Overwrites the properties at all depths. A part is wrecked before it is replaced, because
 * afterwards it could no longer be reached from here, though the shop might still hold it.
 * Reflect.set returns false for a read-only property where an assignment would throw, so a frozen
 * answer does not stop the test. A value that contains itself would recurse without end.
 */
function wreck(value: unknown): void {
  if (typeof value !== 'object' || value === null) return;
  for (const [key, part] of Object.entries(value)) {
    wreck(part);
    Reflect.set(value, key, 'changed');
  }
}

/** Some operations answer before the latency is over, others after it. Screens rely on that. */
describe('with a latency', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  type Shop = ReturnType<typeof open>;
  const recharge = { amountMinor: 1, idempotencyKey: 'key' };
  const order = { currency: 'USD', shippingAddressJson: '{}', idempotencyKey: 'key' };
  const item = { orderItemId: 'x', expectedVersion: 0, idempotencyKey: 'key' };
  const referral = { orderNo: 'PO-1', email: 'nora@example.com', freightMinor: 100, idempotencyKey: 'key' };

  // The second column tells when the promise settles, whether with a result or a refusal. Similar
  // calls can differ: storing an unknown item is refused at once, but returning it is refused
  // after the wait.
  test.each<[string, 'at once' | 'after the wait', (shop: Shop) => Promise<unknown>]>([
    ['payment methods', 'at once', ({ payments }) => payments.methods()],
    ['an unknown payment', 'after the wait', ({ payments }) => payments.get('x')],
    ['an unknown product', 'after the wait', ({ catalog }) => catalog.getBySlug('x')],
    ['wrong credentials', 'after the wait', ({ auth }) => auth.signIn({ email: 'x', password: 'x' })],
    ['an empty order', 'after the wait', ({ commerce }) => commerce.createOrder({ lines: [], idempotencyKey: 'key' })],
    ['a recharge', 'after the wait', ({ wallet }) => wallet.recharge(recharge)],
    ['a recharge of nothing', 'at once', ({ wallet }) => wallet.recharge({ ...recharge, amountMinor: 0 })],
    ['an unknown article', 'after the wait', ({ content }) => content.getArticle('x', 'en')],
    ['an empty message', 'at once', ({ messaging }) => messaging.sendMessage({ channelId: 'x', text: ' ', idempotencyKey: 'k' })],
    ['a referral', 'after the wait', ({ affiliate }) => affiliate.recordReferral(referral)],
    [
      'the referral again',
      'at once',
      ({ affiliate }) => {
        // The first call is deliberately not awaited. The repeat must settle without the latency
        // even while the first one is still waiting.
        void affiliate.recordReferral(referral);
        return affiliate.recordReferral(referral);
      },
    ],
    ['an order of nothing', 'after the wait', ({ retail }) => retail.createOrder({ ...order, lines: [] })],
    ['an unknown order', 'after the wait', ({ retail }) => retail.pay({ orderId: 'x', idempotencyKey: 'key' })],
    ['storage of an unknown item', 'at once', ({ retail }) => retail.startItemStorage(item)],
    ['the return of an unknown item', 'after the wait', ({ retail }) => retail.requestItemReturn(item)],
    ['an unknown purchase', 'after the wait', ({ purchasing }) => purchasing.applyAction('x', 'pay', 1)],
    ['an impossible page', 'at once', ({ forwarding }) => forwarding.listPage({ page: 0, size: 1 })],
    ['an unknown warehouse item', 'after the wait', ({ warehouse }) => warehouse.get('x')],
    ['the removal of an unknown warehouse item', 'at once', ({ warehouse }) => warehouse.remove('x', 1)],
    ['goods attributes', 'at once', ({ shipping }) => shipping.listFreightAttributes()],
    ['an unknown shipment', 'after the wait', ({ shipping }) => shipping.getConsolidation('x')],
    ['the payment of an unknown shipment', 'at once', ({ shipping }) => shipping.payFreight('x', 1)],
    ['an unknown after-sale request', 'after the wait', ({ afterSale }) => afterSale.get('x')],
  ])('%s is answered %s', async (_name, when, call) => {
    const settled = jest.fn();
    // The same mock handles success and failure, because only the moment of the answer counts
    // here.
    call(open(180)).then(settled, settled);
    // This stops one millisecond before the latency of 180 is over, when only the immediate
    // answers may have come. The async form of the timer call also lets promise callbacks run,
    // without which `settled` would not have been called yet.
    await jest.advanceTimersByTimeAsync(179);
    expect(settled).toHaveBeenCalledTimes(when === 'at once' ? 1 : 0);
    await jest.advanceTimersByTimeAsync(1);
    expect(settled).toHaveBeenCalledTimes(1);
  });
});
