/*
 * Checks that shipments of the shipping and retail services form one list, and that each operation
 * goes to the service that owns the shipment. The tests replace single operations of in-memory
 * services and look at the merged result or at the calls that were made. Ownership is learned from
 * lists and from "not found" answers and kept inside one repository, so the order of calls within
 * a test matters. The last test covers the conversion of addresses on its own.
 */
import { createAppError } from '@/backend/client/errors';
import { createMockRepositories } from '@/backend/mock/repositories';
import { createCustomerShippingRepository } from '@/backend/repositories/customerShipping';
import { isRetailBackedConsolidation, retailConsolidationAsParcel } from '@/backend/repositories/retailParcel';
import type { RetailConsolidation, RetailOrderRepository } from '@/core/contracts/retail';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';

/**
 * Five items, although pictures are loaded for three. The id and version also make up the usual
 * payment key, retail-freight-r1-4.
 */
const bought: RetailConsolidation = {
  id: 'r1',
  consolidationNo: 'RC-1',
  status: 'awaiting_freight_payment',
  shippingAddressJson: '{"countryCode":" de "}',
  packagingFeeTotalMinor: 300,
  freightFeeTotalMinor: 2000,
  couponDiscountTotalMinor: 500,
  payableTotalMinor: 1800,
  paidTotalMinor: 0,
  currency: 'EUR',
  paymentReference: null,
  paymentTransactionId: null,
  trackingNo: null,
  paymentDeadlineAt: '2026-07-03T00:00:00Z',
  deliveredAt: null,
  confirmDeadlineAt: null,
  items: ['i1', 'i2', 'i3', 'i4', 'i5'].map((orderItemId) => ({ orderId: 'o1', orderItemId })),
  services: [],
  createdAt: '2026-07-02T00:00:00Z',
  updatedAt: '2026-07-02T00:00:00Z',
  version: 4,
};
/**
 * Without retailParcel the same data counts as a shipment of the shipping service. Its date lies
 * between those of the two retail shipments, which makes the sort order visible.
 */
const { retailParcel: _, ...shipment }: Consolidation = retailConsolidationAsParcel({
  ...bought,
  id: 's1',
  createdAt: '2026-07-01T00:00:00Z',
});

/**
 * Returns an operation that rejects, not an error. The code is the same for each status, so the
 * tests tell failures apart by details.status.
 */
const refusal = (status: number, name: string) => async () => {
  throw createAppError('STATE_CONFLICT', `errors.http.${name}`, false, '', { status });
};

/** Both services in memory. A test can replace operations. */
function overlay(ofShipping: Partial<ShippingRepository> = {}, ofRetail: Partial<RetailOrderRepository> = {}) {
  const { shipping, retail } = createMockRepositories({ seed: 'overlay', latencyMs: 0 });
  return createCustomerShippingRepository({ ...shipping, ...ofShipping }, { ...retail, ...ofRetail });
}

const page = (...items: Consolidation[]) => ({ items, page: 1, size: 100, total: items.length });

/**
 * The oldest shipment and already paid for, so it belongs at the end of the full list and not
 * among the unpaid ones.
 */
const delivered: RetailConsolidation = { ...bought, id: 'r2', status: 'completed', items: [], createdAt: '2026-06-01T00:00:00Z' };

// Both services send r2. The retail version replaces the other, which is visible in its status:
// "delivered" instead of "awaiting_payment".
test('combines the shipments of both services, newest first, without repeating any', async () => {
  const shipping = overlay(
    { listConsolidations: async () => page({ ...shipment, id: 'r2' }, shipment) },
    { listRetailConsolidations: async () => [delivered, bought] },
  );
  const { items } = await shipping.listConsolidations();
  expect(items.map((one) => [one.id, one.status, isRetailBackedConsolidation(one)])).toEqual([
    ['r1', 'awaiting_payment', true],
    ['s1', 'awaiting_payment', false],
    ['r2', 'delivered', true],
  ]);
});

// Retail shipments come with the first page, so a later page takes over only those that it
// contains itself: r1 is replaced and r2 is left out. Merging must also remove r1 from the ids
// known as not retail, or the payment would go to the shipping service.
test('a shipment that both services have is paid at the retail service, also when it is on a later page', async () => {
  const payRetailConsolidation = jest.fn(async () => bought);
  const shipping = overlay(
    { listConsolidations: async () => page({ ...shipment, id: 'r1' }, shipment) },
    {
      listRetailConsolidations: async () => [delivered, bought],
      // Paying asks for the owner again, even after the list has shown it.
      getRetailConsolidation: async () => bought,
      payRetailConsolidation,
    },
  );
  const { items } = await shipping.listConsolidations(2);
  expect(items.map((one) => [one.id, isRetailBackedConsolidation(one)])).toEqual([
    ['r1', true],
    ['s1', false],
  ]);
  await shipping.payFreight('r1', 4);
  expect(payRetailConsolidation).toHaveBeenCalledTimes(1);
});

test('lists unpaid shipments, and fails when either service fails', async () => {
  const retail = { listRetailConsolidations: async () => [delivered, bought] };
  const list = await overlay({ listAwaitingPayment: async () => [shipment] }, retail).listAwaitingPayment();
  expect(list.map(({ id }) => id)).toEqual(['r1', 's1']);

  // Both services fail with different statuses, so the result shows which error the caller gets:
  // the 503 of the shipping service.
  const failing = overlay(
    { listAwaitingPayment: refusal(503, 'serverError') },
    { listRetailConsolidations: refusal(403, 'forbidden') },
  );
  await expect(failing.listAwaitingPayment()).rejects.toMatchObject({ details: { status: 503 } });
});

// The address of i1 loses its outer spaces and keeps its capitals. The relative path of i2 isn't
// accepted, and i3 can't be loaded. Both become null, which keeps each picture at the position of
// its item.
test('shows the available pictures of the first three items', async () => {
  const pictures = new Map([
    ['i1', ' HTTPS://pictures.example.com/1.jpg '],
    ['i2', '/images/2.jpg'],
  ]);
  const { retail } = createMockRepositories({ seed: 'overlay', latencyMs: 0 });
  const order = await retail.createOrder({
    currency: 'USD',
    shippingAddressJson: '{}',
    lines: [{ productId: 'product_001', sku: 'SKU-001-1', quantity: 1 }],
    idempotencyKey: 'k',
  });
  await retail.pay({ orderId: order.id, idempotencyKey: 'k' });
  const known = await retail.getFulfillmentItem(order.items[0]!.id);
  const asked: string[] = [];
  const shipping = overlay(
    {},
    {
      getRetailConsolidation: async () => bought,
      getFulfillmentItem: async (id) => {
        asked.push(id);
        const imageUrl = pictures.get(id);
        if (!imageUrl) throw new Error('RETAIL_ITEM_NOT_FOUND');
        // The id must match the one asked for, because a picture of a different item is discarded.
        return { ...known, item: { ...known.item, id, imageUrl } };
      },
    },
  );
  expect((await shipping.getConsolidation('r1')).productImages).toEqual(['HTTPS://pictures.example.com/1.jpg', null, null]);
  // The limit applies before loading, so i4 and i5 cause no requests.
  expect(asked).toEqual(['i1', 'i2', 'i3']);
});

describe('the service of a shipment', () => {
  const own = { getConsolidation: async () => shipment, listConsolidations: async () => page(shipment) };

  // The first 404 marks s2 as not retail, and the second read skips the question. Listing marks s1
  // in the same way without asking for it, so the count stays at one.
  test('is looked up once', async () => {
    const getRetailConsolidation = jest.fn(refusal(404, 'notFound'));
    const shipping = overlay(own, { getRetailConsolidation, listRetailConsolidations: async () => [] });
    expect([await shipping.getConsolidation('s2'), await shipping.getConsolidation('s2')]).toEqual([shipment, shipment]);
    expect(getRetailConsolidation).toHaveBeenCalledTimes(1);
    await shipping.listConsolidations();
    await shipping.getConsolidation('s1');
    expect(getRetailConsolidation).toHaveBeenCalledTimes(1);
  });

  // Only "not found" is remembered. A 500 leaves the owner open, so the call fails although the
  // shipping service has answered.
  test('is looked up again after any other failure', async () => {
    const shipping = overlay(own, { getRetailConsolidation: refusal(500, 'serverError') });
    await expect(shipping.getConsolidation('s1')).rejects.toMatchObject({ details: { status: 500 } });
  });

  // The key of the caller is ignored until the usual key is known as refused. After 503 and 409
  // the usual key is sent again, so a payment that did arrive isn't made twice. After 402 the next
  // attempt uses "last".
  test('decides which service is paid, under one key until that was refused', async () => {
    const payRetailConsolidation = jest.fn(async (_request: unknown) => ({ ...bought, status: 'packing' as const }));
    const shipping = overlay({}, { getRetailConsolidation: async () => bought, payRetailConsolidation });
    const pay = (key: string) => shipping.payFreight('r1', 4, { idempotencyKey: key });

    // 409 can mean that the first request still runs. 402 is the answer to this key, and would be repeated
    for (const status of [503, 409, 402]) {
      // Replaces one call only, so the fourth payment reaches the default answer and succeeds.
      payRetailConsolidation.mockImplementationOnce(refusal(status, 'failed'));
      await expect(pay('next')).rejects.toHaveProperty('details.status', status);
    }
    expect(await pay('last')).toMatchObject({ id: 'r1', status: 'packing' });

    const usual = 'retail-freight-r1-4';
    expect(payRetailConsolidation.mock.calls.map(([request]) => request)).toEqual(
      [usual, usual, usual, 'last'].map((idempotencyKey) => ({ consolidationId: 'r1', expectedVersion: 4, idempotencyKey })),
    );
  });
});

test('offers what at least one service supports, and reports which one doesn’t', async () => {
  // An operation that both services lack must be absent, not a function that fails, so that
  // callers can test for it.
  for (const operation of ['getCouponOptions', 'selectCoupon', 'cancelUnpaid']) expect(overlay()).not.toHaveProperty(operation);

  const cancelUnpaid = async () => ({ ...shipment, status: 'cancelled' as const });
  const shipping = overlay(
    { cancelUnpaid },
    {
      // r1 belongs to the retail service, and the 404 for other ids sends them to the shipping
      // service.
      getRetailConsolidation: async (id) => (id === 'r1' ? bought : refusal(404, 'notFound')()),
      selectRetailConsolidationCoupon: async () => ({ ...bought, payableTotalMinor: 1000 }),
    },
  );
  // Each service supports one of the two operations here, so both are offered, and the owner of
  // the shipment decides whether a call works. The error names the service that lacks the
  // operation.
  expect(await shipping.cancelUnpaid!('s1', 1)).toMatchObject({ status: 'cancelled' });
  await expect(shipping.cancelUnpaid!('r1', 4)).rejects.toThrow('RETAIL_CANCEL_UNAVAILABLE');
  expect(await shipping.selectCoupon!('r1', 4, null)).toMatchObject({ retailParcel: { payableTotalMinor: 1000 } });
  await expect(shipping.selectCoupon!('s1', 1, null)).rejects.toThrow('SHIPPING_COUPONS_UNAVAILABLE');
});

// A blank code is passed over for the next field. Two letters are put in capitals, while a full
// name stays as it is. A value that isn't text, or an address that isn't JSON, gives a dash
// instead of an error.
test.each([
  ['{"countryCode":" ","country":"Germany"}', 'Germany'],
  ['{"destinationCountry":"fr"}', 'FR'],
  ['{"countryCode":7}', '—'],
  ['Berlin', '—'],
  ['', '—'],
])('the address %s leads to %s', (shippingAddressJson, country) => {
  expect(retailConsolidationAsParcel({ ...bought, shippingAddressJson }).destinationCountry).toBe(country);
});
