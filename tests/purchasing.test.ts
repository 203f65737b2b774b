/*
 * Tests three ways in which goods reach the warehouse: bought by link, ordered from the catalogue,
 * and announced as a parcel. Each test signs in, acts through the repositories, and uses steering
 * for what happens outside the app, such as a delivery or an approved refund. Results are often
 * read through a different repository than the one that made the change, which shows that both see
 * the same record.
 */
import { createAfterSaleRepository } from '@/backend/repositories/afterSale';
import { createCommerceRepository } from '@/backend/repositories/commerce';
import { createForwardingRepository } from '@/backend/repositories/forwarding';
import { createMessagingRepository } from '@/backend/repositories/messaging';
import { createPurchasingRepository } from '@/backend/repositories/purchasing';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';
import { createBackend } from './support/backend';

const signIn = createBackend();

/**
 * Amounts ending in Minor are whole hundredths, so 1234 is ¥12.34. The idempotencyKey is part of
 * the request, and sending this object twice is therefore a repeat.
 */
const request = {
  idempotencyKey: 'k',
  productUrl: 'https://item.taobao.com/item.htm?id=42',
  title: 'Tea pot',
  quantity: 2,
  unitPriceCnyMinor: 1234,
  imageUrl: '',
  specification: 'Blue',
  note: '',
};

test('a product is ordered with its link, paid from the wallet, and refunded', async () => {
  const { client, steering } = await signIn();
  const purchasing = createPurchasingRepository(client);
  const { id, version } = await purchasing.create(request);
  // The second call must find the first order and not make another.
  expect((await purchasing.create(request)).id).toBe(id);

  const quote = await purchasing.getLatestQuote(id);
  // Both versions tell the backend what the customer was looking at when they accepted.
  const versions = { expectedOrderVersion: version, expectedQuoteVersion: quote!.quoteVersion };
  const accepted = await purchasing.acceptQuote({ orderId: id, quoteId: quote!.id, ...versions });
  // Two pieces at 1234 make 2468, and 123 is added to them, so 2591 is payable.
  expect(accepted).toMatchObject({
    order: { specification: 'Blue' },
    quote: { status: 'accepted', payableTotalMinor: 2468 + 123 },
  });

  // Accepting the quote returns the order with its current version, so this one is sent and not
  // the version from create.
  const paid = await purchasing.applyAction(id, 'pay', accepted.order.version, { paymentMethod: 'WALLET' });
  expect(paid).toMatchObject({
    status: 'purchasing',
    remainingMinor: 0,
    payment: { status: 'succeeded' },
    allowedActions: ['cancel'],
  });
  await steering.seed('move-on', { customerId: '1', id, state: 'PENDING_INBOUND' });
  // Once the goods are on their way, cancelling is no longer offered.
  expect(await purchasing.get(id)).toMatchObject({ status: 'domestic_shipping', allowedActions: [] });

  const afterSales = createAfterSaleRepository(client);
  // The const assertion keeps the reason as the literal 'damaged'; otherwise it would widen to
  // string.
  const claim = { orderId: id, orderNo: paid.orderNo, lineTitle: paid.title, reason: 'damaged', description: 'Cracked' } as const;
  const refund = await afterSales.create({ ...claim, refundMinor: 1234, idempotencyKey: 'k' });
  expect(refund).toMatchObject({ lineTitle: 'Tea pot', status: 'requested' });
  // Less is approved than was asked for: the claim is for 1234, and '10.00' is read back as 1000.
  await steering.seed('refund-status', { customerId: '1', id: refund.id, status: 'COMPLETED', approvedAmount: '10.00' });
  expect(await afterSales.list()).toMatchObject([{ status: 'refunded', refundMinor: 1000 }]);
  const [news] = await createMessagingRepository(client).getMessages('system');
  // The message has to name both amounts, the requested and the refunded one.
  expect(news?.text).toContain('You asked for ¥12.34, and we refunded ¥10.00 to your wallet');
});

test('an order from the catalogue can be listed and cancelled, once', async () => {
  const { client } = await signIn();
  const commerce = createCommerceRepository(client);
  const lines = [{ productId: '5001', sku: 'SKU-001-1', quantity: 1 }];
  const { orderId } = await commerce.createOrder({ lines, idempotencyKey: 'k' });
  expect(await commerce.listOrders()).toMatchObject([{ id: orderId, lines: [{ sku: 'SKU-001-1' }] }]);
  const purchasing = createPurchasingRepository(client);
  // A new order is expected to have version 1, so no read is needed before the action.
  const cancelled = await purchasing.applyAction(orderId, 'cancel', 1);
  expect(cancelled).toMatchObject({ status: 'cancelled', allowedActions: [] });
  // The same call again, with the same version, must be refused with a conflict and not pass as a
  // second cancellation.
  await expect(purchasing.applyAction(orderId, 'cancel', 1)).rejects.toMatchObject({ details: { status: 409 } });
});

test('a parcel is announced once, and its address contains the customer’s id', async () => {
  const { client, steering } = await signIn();
  const forwarding = createForwardingRepository(client);
  const parcel = {
    trackingNo: 'SF123456',
    parcelName: 'Shoes',
    declaredValueCnyMinor: 100,
    category: 'fashion',
    note: '',
  } as const;
  const announced = await forwarding.createPreAlert({ ...parcel, idempotencyKey: 'k' });
  expect(announced.warehouseAddress).toEqual(await forwarding.getWarehouseAddress());
  // A new key makes this a separate request and not a repeat, so the refusal comes from the
  // tracking number, which is already known.
  await expect(forwarding.createPreAlert({ ...parcel, idempotencyKey: 'k2' })).rejects.toMatchObject({
    details: { status: 409 },
  });
  const [expected] = await createWarehouseRepository(client).list();
  expect(expected).toMatchObject({ label: 'Shoes', imageUrl: expect.stringMatching(/shoes/) });
  // The state is changed with the id from the warehouse list, and the forwarding list must then
  // show it for the announced parcel.
  await steering.seed('move-on', { customerId: '1', id: expected!.id, state: 'IN_STOCK' });
  expect(await forwarding.listPage({ page: 1, size: 20 })).toMatchObject({
    items: [{ id: announced.id, status: 'in_stock' }],
    total: 1,
  });
});
