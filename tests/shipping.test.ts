/*
 * Tests the warehouse and shipping repositories against a backend from the test support. The main
 * test passes parcels from selection to a settled supplement, where each step uses ids, weights or
 * versions from an earlier answer. Versions guard the changes, so a step with an old one is
 * refused.
 */
import { createShippingRepository } from '@/backend/repositories/shipping';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';
import { createBackend } from './support/backend';

const signIn = createBackend();

const packaging = { removeOuterPackaging: false, waterproofBag: false, cornerProtection: false, reinforcedBox: false };

test('parcels are selected, shipped together and paid', async () => {
  const { client, steering } = await signIn();
  const warehouse = createWarehouseRepository(client);
  const shipping = createShippingRepository(client);

  // Two calls have to agree: the count is compared with the length of the list.
  const ready = await warehouse.list({ status: 'ready_to_pack' });
  expect(await warehouse.getReadyToPackCount()).toBe(ready.length);
  // The version that was read goes along as the expected one, which lets the backend notice a
  // parcel that has changed since.
  const items = ready.slice(0, 2).map(({ id, version }) => ({ id, expectedVersion: version }));
  const [first] = await warehouse.prepareSelection(items);
  const estimate = await warehouse.estimatePackage?.(items);
  expect(estimate).toMatchObject({ selectedItems: 2 });

  // The routes are estimated for the packed weight from the estimate above, not for a fixed
  // number.
  const parcel = { originWarehouse: 'shenzhen', actualWeightGrams: estimate!.packedWeightGrams, category: 'general' };
  const routes = await shipping.estimate({ ...parcel, destinationCountry: 'US' });
  // Routes can be ineligible for this parcel; the first eligible one is used from here on.
  const route = routes.find(({ eligible }) => eligible)!;
  const request = {
    items,
    packaging,
    destinationCountry: 'US',
    remoteArea: false,
    routeCode: route.routeId,
    idempotencyKey: 'k',
  };
  const { consolidation } = await shipping.createConsolidation(request);
  // The same request with the same idempotency key gives the first consolidation back instead of a
  // second one.
  expect((await shipping.createConsolidation(request)).consolidation.id).toBe(consolidation.id);
  expect(consolidation).toMatchObject({ status: 'quoted', selectedRouteId: route.routeId, itemIds: items.map(({ id }) => id) });

  // Choosing the route makes the consolidation payable, and the returned version is the one that
  // the payment needs.
  const due = await shipping.selectRoute(consolidation.id, route.routeId, consolidation.version);
  expect(await shipping.getAwaitingPaymentCount()).toBe(1);
  const paid = await shipping.payFreight(due.id, due.version, { paymentMethod: 'WALLET' });
  expect(paid.payment?.status).toBe('succeeded');
  expect(await shipping.getConsolidation(due.id)).toMatchObject({ status: 'packing', itemQuantity: expect.any(Number) });

  // A supplement brings the paid order back into the list of those awaiting payment.
  await steering.seed('freight-supplement', { customerId: '1', orderId: due.id, amountDue: '1.50' });
  expect(await shipping.listAwaitingPayment()).toMatchObject([{ id: due.id, freightSettlement: { amountDue: '1.50' } }]);
  // The version has moved on by one since "due" was read, so the old number would no longer fit.
  const settled = await shipping.paySupplement?.(due.id, due.version + 1, { paymentMethod: 'WALLET' });
  expect(settled?.freightSettlement?.status).toBe('SETTLED');
  expect(first?.customerId).toBe('1');
});

test('a damaged item is accepted once', async () => {
  const { client } = await signIn();
  const warehouse = createWarehouseRepository(client);
  const held = (await warehouse.list()).find(({ status }) => status === 'qc_pending');
  const accepted = await warehouse.acceptQcIssue(held!.id, held!.version);
  expect(accepted).toMatchObject({ status: 'ready_to_pack', qc: { issueAccepted: true, taskStatus: 'RESOLVED' } });
  // Repeats the call with the version from before the acceptance, which is now out of date and
  // gives a conflict.
  await expect(warehouse.acceptQcIssue(held!.id, held!.version)).rejects.toMatchObject({ details: { status: 409 } });
});
