/*
 * Takes purchased items through a return and through a shipment, using the customer repositories
 * that combine the retail one with after-sale and shipping. The shared setup orders two items,
 * pays from the wallet and moves both to the point where the customer decides. The tests then act
 * as the customer through the repositories and let the steering calls play the warehouse and the
 * carrier. Ids and versions from one answer feed the next call, so the steps cannot be swapped.
 */
import { createCustomerAfterSaleRepository } from '@/backend/repositories/customerAfterSale';
import { createCustomerShippingRepository } from '@/backend/repositories/customerShipping';
import { createHttpRepositories } from '@/backend/repositories/httpRepositories';
import { createBackend } from './support/backend';

const signIn = createBackend();

/** A customer with two paid and inspected items, and the repositories as the app combines them. */
async function open() {
  const { url, token, steering } = await signIn();
  const { retail, shipping, afterSale } = createHttpRepositories({
    baseUrl: url,
    getToken: () => token,
    getCurrency: () => 'USD',
  });
  // Two lines with different SKUs give two order items, which lets one test return a single item
  // and the other ship both together.
  const order = await retail.createOrder({
    currency: 'USD',
    shippingAddressJson: '{"countryCode":"FR"}',
    lines: ['SKU-001-1', 'SKU-001-2'].map((sku) => ({ productId: '5001', sku, quantity: 1 })),
    idempotencyKey: 'order',
  });
  await retail.pay({ orderId: order.id, idempotencyKey: 'pay', paymentMethod: 'WALLET' });
  // Moves all items of this order to the given state at once and resolves when the last one is
  // there.
  const bring = (state: string) =>
    Promise.all(order.items.map(({ id }) => steering.seed('move-on', { customerId: '1', id, state })));
  await bring('AWAITING_USER_DECISION');
  return {
    order,
    steering,
    bring,
    retail,
    shipping: createCustomerShippingRepository(shipping, retail),
    afterSale: createCustomerAfterSaleRepository(afterSale, retail),
  };
}

test('a purchased item is returned with the same form as any other purchase', async () => {
  const { afterSale, order, bring } = await open();
  const request = { orderId: order.id, orderNo: order.orderNo, lineTitle: 'Sneakers', refundMinor: 100, idempotencyKey: 'k' };
  const items = [{ orderItemId: order.items[0]!.id, quantity: 1 }];
  const created = await afterSale.create({ ...request, items, reason: 'damaged', description: 'The sole is torn.' });
  expect(created).toMatchObject({
    orderNo: order.orderNo,
    reason: 'damaged',
    description: 'The sole is torn.',
    status: 'requested',
  });
  // Reading the request back must give the same record as creating it, so both answers have to be
  // mapped alike.
  expect(await afterSale.get(created.id)).toEqual(created);
  await bring('WALLET_REFUNDED');
  expect(await afterSale.list()).toMatchObject([{ id: created.id, status: 'refunded' }]);
});

test('a shipment of purchased items can be listed, paid and followed with the others', async () => {
  const { shipping, retail, order, steering } = await open();
  const orderItemIds = order.items.map(({ id }) => id);
  for (const { fulfillment } of await retail.listFulfillmentItems()) {
    // The choice is made per item and carries the version just read with it, before the items are
    // put in a parcel.
    await retail.chooseItemConsolidation({ orderItemId: fulfillment.orderItemId, expectedVersion: fulfillment.version });
  }
  const parcel = { orderItemIds, packagingServiceIds: [], shippingAddressJson: order.shippingAddressJson };
  const { id } = await retail.createRetailConsolidation(parcel);

  // Found by id, because the list may hold other shipments that wait for payment.
  const due = (await shipping.listAwaitingPayment()).find((shipment) => shipment.id === id);
  expect(due).toMatchObject({ destinationCountry: 'FR', productLineCount: 2, retailParcel: { currency: 'USD' } });
  // The items already belong to the first parcel, so asking for the same parcel again is a
  // conflict and does not create a second one.
  await expect(retail.createRetailConsolidation(parcel)).rejects.toMatchObject({ details: { status: 409 } });
  // Payment uses the version from the list entry, which shows that the combined list carries what
  // paying needs.
  await shipping.payFreight(id, due!.version);
  expect(await shipping.getConsolidation(id)).toMatchObject({ status: 'packing' });
  await steering.seed('move-on', { customerId: '1', id, state: 'DELIVERED' });
  expect(await shipping.getConsolidation(id)).toMatchObject({ status: 'delivered' });
  // Delivery of the parcel also shows in the order that its items came from.
  expect((await retail.get(order.id)).order.status).toBe('shipped');
  expect((await shipping.listConsolidations()).items.map((shipment) => shipment.id)).toContain(id);
});
