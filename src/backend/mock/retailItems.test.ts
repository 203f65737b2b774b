/*
 * Follows purchased items from the payment through storage, return, shipment and receipt. The
 * tests start from `bought`, which opens a new shop and pays order_001, so ids, versions and times
 * can be written out. Changes raise an item's version, and the next call has to name the new one,
 * which is why the version numbers climb within a test. The table near the end checks the refusals
 * by their codes.
 */
import { createMockRepositories } from '@/backend/mock/repositories';

const SNEAKERS = 'product_001:SKU-001-1';
const CHARGER = 'product_003:SKU-003-1';
/**
 * These ids have to be strings, because JavaScript numbers of this size cannot hold all their
 * digits exactly.
 */
const [NEW_BOX, FOAM] = ['100000000000000102', '100000000000000103'];

/** A shop in which both products were bought with a coupon. */
async function bought(currency = 'USD') {
  const shop = createMockRepositories({ seed: 'test', latencyMs: 0 });
  const { retail } = shop;
  const lines = [SNEAKERS, CHARGER].map((id) => {
    const [productId = '', sku = ''] = id.split(':');
    return { productId, sku, quantity: 1 };
  });
  const order = { currency, couponCode: 'VELMORA10', shippingAddressJson: '{}', idempotencyKey: 'order', lines };
  await retail.createOrder(order);
  // The key is the same as for the creation, which works because the two operations do not share
  // their stored results.
  await retail.pay({ orderId: 'order_001', idempotencyKey: 'order' });
  // Version 0 fits only an item that has not changed since the payment, so a test can choose each
  // item once.
  const choose = (orderItemId: string) => retail.chooseItemConsolidation({ orderItemId, expectedVersion: 0 });
  // The address '{}' passes because only blank text is refused. A test that needs another address
  // has to give the first two arguments as well.
  const pack = (orderItemIds = [SNEAKERS, CHARGER], packagingServiceIds: string[] = [], shippingAddressJson = '{}') =>
    retail.createRetailConsolidation({ orderItemIds, packagingServiceIds, shippingAddressJson });
  return { ...shop, choose, pack };
}

test('a paid item waits a week for the customer’s decision', async () => {
  const { retail } = await bought();
  // The order has the time 00:00:01 on 20 July, from the order counter 1, and the deadline falls
  // seven days later.
  expect(await retail.listFulfillmentItems()).toMatchObject([
    {
      item: { id: SNEAKERS },
      fulfillment: { status: 'awaiting_user_decision', decisionDeadlineAt: '2026-07-27T00:00:01.000Z', version: 0 },
      inspectionService: { serviceCode: 'INSPECTION_BASIC' },
      allowedActions: ['choose_consolidation', 'start_storage', 'request_return'],
    },
    { item: { id: CHARGER } },
  ]);
});

test('an item can be stored three times at most, and once for each key', async () => {
  const { retail } = await bought();
  const store = (expectedVersion: number, idempotencyKey: string) =>
    retail.startItemStorage({ orderItemId: SNEAKERS, expectedVersion, idempotencyKey });
  const first = await store(0, 'first');
  // Storage starts at 00:00:02 on 20 July and lasts 30 days, which leads to 19 August.
  expect(first).toMatchObject({
    fulfillment: { status: 'storage_active', storageExpiresAt: '2026-08-19T00:00:02.000Z', version: 1 },
    storageCycles: [{ id: 'retail_storage_1', feeAmountMinor: 990, status: 'active' }],
  });
  // Ending the storage raises the version to 2, the number that the second cycle has to name.
  await retail.endItemStorage({ orderItemId: SNEAKERS, expectedVersion: 1 });
  // Version 0 is outdated by now, but the known key returns the first answer before the version
  // matters, and no cycle is added.
  expect(await store(0, 'first')).toEqual(first);
  await store(2, 'second');
  // The second cycle is still active here. Storage can be extended without ending it first, and
  // the earlier cycle then counts as consumed.
  const third = await store(3, 'third');
  expect(third.storageCycles.map(({ cycleNo, status }) => [cycleNo, status])).toEqual([
    [1, 'consumed'],
    [2, 'consumed'],
    [3, 'active'],
  ]);
  // Version 4 is the current one, so the refusal comes from the limit and not from a version
  // conflict.
  await expect(store(4, 'fourth')).rejects.toThrow('RETAIL_STORAGE_LIMIT_REACHED');
});

test('a return refunds the full price to the wallet, and closes the order', async () => {
  const { retail, wallet, choose } = await bought();
  await choose(SNEAKERS);
  const returned = await retail.requestItemReturn({ orderItemId: SNEAKERS, expectedVersion: 1 });
  // The choice brought the item to version 1, and the return adds 3 in one call.
  expect(returned).toMatchObject({
    fulfillment: { status: 'wallet_refunded', version: 4 },
    itemReturn: { returnNo: 'RR-000002', goodsRefundAmountMinor: 9900, reason: 'Customer no longer needs this item' },
    allowedActions: [],
  });
  // The wallet held 2000 before, so the refund of 9900 leaves 11900.
  expect(await wallet.listTransactions()).toMatchObject([
    { id: 'wallet_tx_001', type: 'refund', amountMinor: 9900, balanceAfterMinor: 11900, orderNo: 'RO-000001' },
  ]);
  // The wallet gets the full price, but the order counts the refund less the item's share of the
  // coupon: 9900 - 990 = 8910. The order stays paid as long as the charger has not been returned.
  expect((await retail.get('order_001')).order).toMatchObject({ status: 'paid', refundedTotalMinor: 8910, version: 2 });
  // The charger adds 4410 to the 8910, which makes 13320, and with no item left the order closes.
  await retail.requestItemReturn({ orderItemId: CHARGER, expectedVersion: 0 });
  expect((await retail.get('order_001')).order).toMatchObject({ status: 'closed', refundedTotalMinor: 13320 });
});

test('a shipment is paid, arrives, and is completed when its last item is received', async () => {
  const { retail, choose, pack } = await bought();
  await choose(SNEAKERS);
  await choose(CHARGER);
  // Passing undefined keeps the default of both items. The total is 2000 for the freight of two
  // items plus 550 for the two packaging services.
  expect(await pack(undefined, [NEW_BOX, FOAM])).toMatchObject({
    consolidationNo: 'RC-000001',
    status: 'awaiting_freight_payment',
    payableTotalMinor: 2550,
    createdAt: '2026-07-20T00:00:22.000Z',
    paymentDeadlineAt: '2026-07-21T00:00:22.000Z',
  });
  const pay = (idempotencyKey: string) =>
    retail.payRetailConsolidation({ consolidationId: 'retail_consolidation_1', expectedVersion: 0, idempotencyKey });
  const paid = await pay('freight');
  expect(paid).toMatchObject({ status: 'delivered', trackingNo: 'MOCK-INTL-000002', paidTotalMinor: 2550, version: 3 });
  expect(await pay('freight')).toEqual(paid);
  // A new key is not answered from the stored result, so it meets a shipment that is already at
  // version 3.
  await expect(pay('again')).rejects.toThrow('STATE_CONFLICT');

  const status = async () => (await retail.getRetailConsolidation(paid.id)).status;
  // The choice raised the item to version 1 and the freight payment added 2, so the receipt names
  // version 3.
  await retail.confirmItemReceipt({ orderItemId: SNEAKERS, expectedVersion: 3 });
  expect(await status()).toBe('delivered');
  await retail.confirmItemReceipt({ orderItemId: CHARGER, expectedVersion: 3 });
  expect(await status()).toBe('completed');
  expect((await retail.get('order_001')).order.status).toBe('completed');
});

test('an item that was returned from an unpaid shipment still arrives with it', async () => {
  const { retail, choose, pack } = await bought();
  await choose(SNEAKERS);
  const { id: consolidationId } = await pack([SNEAKERS]);
  // The return takes the item from version 1 to 4 but does not remove it from the unpaid shipment.
  await retail.requestItemReturn({ orderItemId: SNEAKERS, expectedVersion: 1 });
  // The payment sets the item to delivered in place of its refunded status and adds 2 to the
  // version, which gives 6.
  await retail.payRetailConsolidation({ consolidationId, expectedVersion: 0, idempotencyKey: 'freight' });
  expect((await retail.getFulfillmentItem(SNEAKERS)).fulfillment).toMatchObject({ status: 'delivered', version: 6 });
});

test('an item that is bought again keeps the record of its first order', async () => {
  const { retail } = await bought();
  const [productId = '', sku] = CHARGER.split(':');
  const lines = [{ productId, sku: sku ?? '', quantity: 1 }];
  await retail.createOrder({ currency: 'USD', shippingAddressJson: '{}', idempotencyKey: 'again', lines });
  await retail.pay({ orderId: 'order_002', idempotencyKey: 'again' });
  // The second purchase has the same item id, product_003:SKU-003-1, as the first. No further
  // entry appears, and both entries still belong to order_001.
  expect((await retail.listFulfillmentItems()).map(({ fulfillment }) => fulfillment.orderId)).toEqual(['order_001', 'order_001']);
});

type Shop = Awaited<ReturnType<typeof bought>>;

// In all cases the sneakers are ready for consolidation and the charger is untouched at version 0.
// That is why pack() with both items fails on the charger's state, and why version 1 for the
// charger is a conflict. The reserved case needs two calls: the first shipment is still unpaid but
// already holds the item.
test.each<[string, (shop: Shop) => Promise<unknown>]>([
  ['RETAIL_ITEM_NOT_FOUND', ({ choose }) => choose('x')],
  ['STATE_CONFLICT', ({ retail }) => retail.chooseItemConsolidation({ orderItemId: CHARGER, expectedVersion: 1 })],
  ['RETAIL_INVALID_STATE', ({ retail }) => retail.endItemStorage({ orderItemId: CHARGER, expectedVersion: 0 })],
  ['RETAIL_CONSOLIDATION_EMPTY', ({ pack }) => pack([])],
  ['RETAIL_CONSOLIDATION_DUPLICATE_ITEM', ({ pack }) => pack([SNEAKERS, SNEAKERS])],
  ['RETAIL_INVALID_STATE', ({ pack }) => pack()],
  ['RETAIL_SHIPPING_ADDRESS_REQUIRED', ({ pack }) => pack([SNEAKERS], [], ' ')],
  ['RETAIL_SERVICE_NOT_FOUND', ({ pack }) => pack([SNEAKERS], ['x'])],
  ['RETAIL_CONSOLIDATION_ITEM_RESERVED', ({ pack }) => pack([SNEAKERS]).then(() => pack([SNEAKERS]))],
  ['RETAIL_CONSOLIDATION_NOT_FOUND', ({ retail }) => retail.getRetailConsolidation('x')],
])('refuses with %s', async (code, act) => {
  const shop = await bought();
  // Without this choice, the cases about address and packaging would stop earlier, at the status
  // check, and show a different code.
  await shop.choose(SNEAKERS);
  await expect(act(shop)).rejects.toThrow(code);
});

test('packaging is available only in dollars', async () => {
  const { choose, pack } = await bought('CNY');
  await choose(SNEAKERS);
  await expect(pack([SNEAKERS], [NEW_BOX])).rejects.toThrow('RETAIL_SERVICE_CURRENCY_MISMATCH');
  // The refused attempt stored nothing and reserved nothing, so the same item can be packed again.
  // Without packaging only the freight for one item remains, 1500 + 250, in the currency of the
  // order.
  expect(await pack([SNEAKERS])).toMatchObject({ payableTotalMinor: 1750, currency: 'CNY' });
});
