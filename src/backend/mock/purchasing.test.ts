/*
 * Covers purchase orders from creation to quote acceptance. Most tests use the complete set of
 * repositories with no latency. The last one builds its own database, because it has to put an
 * order into a status that `create` doesn't give.
 */
import { createDatabase } from '@/backend/mock/database';
import { createPurchasingRepository } from '@/backend/mock/purchasing';
import { createMockRepositories } from '@/backend/mock/repositories';
import type { PurchaseOrderRequest } from '@/core/contracts/purchasing';

/**
 * Title and note have spaces to show the trimming. The total is 3 × 1999 = 5997.
 */
const request: PurchaseOrderRequest = {
  idempotencyKey: 'key',
  productUrl: 'https://item.taobao.com/item.htm?id=1',
  title: ' Lamp ',
  imageUrl: '',
  specification: 'Blue',
  quantity: 3,
  unitPriceCnyMinor: 1999,
  note: '  ',
};
const open = () => createMockRepositories({ seed: 'test', latencyMs: 0 });

test('a key creates one order, and a repeated request returns it as it is now', async () => {
  const { purchasing } = open();
  // The second call starts before the first is answered. It finds the stored outcome, because the
  // order is created before the wait.
  const [first, again] = await Promise.all([purchasing.create(request), purchasing.create(request)]);
  expect(first).toMatchObject({
    id: 'purchase_001',
    orderNo: 'PO-000001',
    platform: 'taobao',
    title: 'Lamp',
    note: '',
    status: 'awaiting_payment',
    total: { amountMinor: 5997, currency: 'CNY' },
    version: 1,
  });
  expect(again).toEqual(first);
  expect(await purchasing.applyAction('purchase_001', 'pay', 1)).toMatchObject({
    status: 'purchasing',
    allowedActions: ['ship_domestic', 'mark_out_of_stock', 'cancel'],
  });
  // The payment also renewed the answer kept for this key, so the repeat shows version 2 instead
  // of the order as created.
  expect(await purchasing.create(request)).toMatchObject({ status: 'purchasing', version: 2 });
  expect((await purchasing.list()).items).toHaveLength(1);
});

test.each<[string, Partial<PurchaseOrderRequest>]>([
  ['INVALID_PURCHASE_QUANTITY', { quantity: 1.5 }],
  ['INVALID_PURCHASE_PRICE', { unitPriceCnyMinor: 0 }],
  ['INVALID_PURCHASE_DETAILS', { title: ' L ' }],
  ['INVALID_PURCHASE_DETAILS', { specification: ' ' }],
  ['INVALID_PURCHASE_DETAILS', { note: ' '.repeat(501) }],
  ['INVALID_LINK', { productUrl: 'http://item.taobao.com/item.htm?id=1' }],
  ['UNSUPPORTED_PLATFORM', { productUrl: 'https://example.com/' }],
])('refuses with %s and doesn’t use a number', async (code, changes) => {
  const { purchasing } = open();
  await expect(purchasing.create({ ...request, ...changes })).rejects.toThrow(code);
  // The refused request had the same key, so this also shows that a refusal is not remembered.
  expect(await purchasing.create(request)).toMatchObject({ orderNo: 'PO-000001' });
});

test('an order with a special link is out of stock at the payment', async () => {
  const { purchasing } = open();
  await purchasing.create({ ...request, productUrl: `${request.productUrl}&scenario=out_of_stock` });
  // The action would be allowed, only the version is wrong. The next line has the right version
  // and a wrong action.
  await expect(purchasing.applyAction('purchase_001', 'pay', 2)).rejects.toThrow('PURCHASE_VERSION_CONFLICT');
  await expect(purchasing.applyAction('purchase_001', 'arrive', 1)).rejects.toThrow('PURCHASE_STATE_CONFLICT');
  expect(await purchasing.applyAction('purchase_001', 'pay', 1)).toMatchObject({
    status: 'out_of_stock',
    allowedActions: ['cancel'],
    version: 2,
  });
  await purchasing.applyAction('purchase_001', 'cancel', 2);
  // A cancelled order still exists but has no quote, so the answer is null and not an error.
  expect(await purchasing.getLatestQuote('purchase_001')).toBeNull();
});

test('a quote belongs to its order, even if a reset gives the same id to another order', async () => {
  const { purchasing, reset } = open();
  await purchasing.create(request);
  // The total equals the price of the goods, which leaves no service fee.
  expect(await purchasing.getLatestQuote('purchase_001')).toMatchObject({
    status: 'accepted',
    acceptedAt: '2026-07-16T00:00:00.000Z',
    serviceFeeTotalMinor: 0,
    payableTotalMinor: 5997,
    lines: [{ orderItemId: 'purchase_001_item_1', totalPriceMinor: 5997 }],
  });
  reset();
  await expect(purchasing.getLatestQuote('purchase_001')).rejects.toThrow('PURCHASE_ORDER_NOT_FOUND');
  // The reset also cleared the keys: the same key creates a new order, again with the id
  // purchase_001 but for 1 × 1999.
  await purchasing.create({ ...request, quantity: 1 });
  expect(await purchasing.getLatestQuote('purchase_001')).toMatchObject({ payableTotalMinor: 1999 });
});

test('a quote can be accepted once, while its order is a draft', async () => {
  const database = createDatabase();
  const purchasing = createPurchasingRepository(database, async () => {});
  await purchasing.create(request);
  // New orders start as awaiting_payment, so the draft is set by hand. Its total is 503 above the
  // goods' 5997, which the quote must show as the service fee.
  Object.assign(database.purchaseOrders[0]!, { status: 'draft', total: { amountMinor: 6500, currency: 'CNY' } });
  const terms = { orderId: 'purchase_001', quoteId: 'quote_purchase_001', expectedQuoteVersion: 1 };
  const accept = (changes = {}) => purchasing.acceptQuote({ ...terms, expectedOrderVersion: 1, ...changes });
  await expect(accept({ quoteId: 'x' })).rejects.toThrow('PURCHASE_QUOTE_NOT_FOUND');
  await expect(accept({ expectedOrderVersion: 2 })).rejects.toThrow('PURCHASE_VERSION_CONFLICT');
  // The two refused attempts have changed nothing.
  expect(await purchasing.getLatestQuote('purchase_001')).toMatchObject({
    status: 'waiting_customer',
    acceptedAt: null,
  });
  expect(await accept()).toMatchObject({
    order: { status: 'awaiting_payment', total: { amountMinor: 6500 }, version: 2 },
    quote: { status: 'accepted', serviceFeeTotalMinor: 503, acceptedAt: '2026-07-16T00:00:00.000Z' },
  });
  // Version 2 is the current one, so the version check passes and it is the quote's status that
  // refuses.
  await expect(accept({ expectedOrderVersion: 2 })).rejects.toThrow('PURCHASE_QUOTE_STATE_CONFLICT');
});
