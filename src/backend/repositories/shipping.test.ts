/*
 * Checks how orders are read and how the shipping repository talks to the server. The tests script
 * the answers by method and path, build a repository over that client, and compare the result or
 * the requests recorded in sent. mapOrder and capturedCustoms are called directly, without a
 * client. The order helper gives a short order record, unpaid unless a status is given.
 */
import { envelope, pageOf, refusal, type Script, scriptedClient } from '@/backend/client/scripted';
import { capturedCustoms } from '@/backend/repositories/customsDeclaration';
import { mapOrder } from '@/backend/repositories/shipmentOrder';
import { createShippingRepository } from '@/backend/repositories/shipping';

const orders = '/client/shipping/orders';
const order = (id: string, status = 'UNPAID') => ({ id, customerId: '7', status, version: 1 });
const over = (script: Script) => {
  const { client, sent } = scriptedClient(script);
  return { shipping: createShippingRepository(client), sent };
};

describe('an order', () => {
  test('has its newest event first, and its stage', () => {
    // The events are given oldest first, so the result proves the sorting. One without a status
    // becomes UNKNOWN, and one whose time can't be read is left out.
    const events = [
      { unifiedStatus: 'PICKED', occurredAt: '2026-07-01T10:00:00Z' },
      { occurredAt: '2026-07-01T12:00:00Z' },
      { unifiedStatus: 'LOST', occurredAt: 'soon' },
    ];
    const mapped = mapOrder(order('1', 'PAID'), { trackingEvents: events, allowedActions: ['PACK'] });
    expect(mapped.trackingEvents?.map(({ status }) => status)).toEqual(['UNKNOWN', 'PICKED']);
    expect(mapped).toMatchObject({ status: 'packing', warehouseStage: 'READY_TO_PACK', customerId: '7' });
  });

  // A numeric id is refused, not converted: a large one may already have lost digits as a
  // JavaScript number.
  test.each([{ id: 1 }, { customerId: 7 }])('has text ids, and refuses %j', (change) =>
    expect(() => mapOrder({ ...order('1'), ...change })).toThrow('INVALID_DURABLE_ID'),
  );

  test('has the route of its quote', () =>
    expect(() => mapOrder({ ...order('1'), routeCode: 'AIR' }, { latestQuote: { routeCode: 'SEA' } })).toThrow(
      'routes do not match',
    ));

  test('uses only the warehouse’s data for the platform’s declaration', () => {
    const line = { parcelId: '5', name: 'Cup', quantity: 1, unitValue: '2.50', weightGrams: 300 };
    const declared = { mode: 'SYSTEM', currency: 'USD', items: [line] };
    const recorded = { ...declared, source: 'WAREHOUSE_RETAIL_PURCHASE_V1', capturedAt: '2026-07-01' };
    // In SYSTEM mode, items in the address snapshot make the whole declaration undefined. Without
    // them it stays with no items, unless the route snapshot brings recorded ones.
    const customsOf = (routeSnapshot?: object, items: object[] = []) =>
      mapOrder({ ...order('1'), routeSnapshot, addressSnapshot: JSON.stringify({ customsDeclaration: { ...declared, items } }) })
        .customerSnapshot?.customsDeclaration;
    expect(customsOf(undefined, [line])).toBeUndefined();
    expect(customsOf()).toMatchObject({ mode: 'SYSTEM', items: [] });
    expect(customsOf({ customerDeclaration: recorded })).toMatchObject({ items: [{ parcelId: '5' }] });
  });

  // Each change spoils one field of a valid line: a leading zero, a value of zero, a fraction, a
  // country code in the wrong form. One bad line is enough to drop the declaration, so that it
  // can't be shown with items missing.
  test.each([{ parcelId: '05' }, { unitValue: '0' }, { quantity: 1.5 }, { originCountry: 'usa' }])(
    'drops a whole declaration for %j',
    (change) => {
      const line = { parcelId: '5', name: 'Cup', quantity: 1, unitValue: '2.50', weightGrams: 300, ...change };
      expect(capturedCustoms({ mode: 'SELF', currency: 'USD', items: [line] })).toBeUndefined();
    },
  );
});

test('is shown when the warehouse’s data can’t be loaded', async () => {
  const parcel = (id: string, itemQuantity: unknown) =>
    envelope({ parcel: { id, itemQuantity, items: [{ attributesJson: '{"imageUrl":"https://a.example/1.jpg"}' }] } });
  const detail = { order: order('1'), parcels: [{ parcelId: 'a' }, { parcelId: 'b' }] };
  const script = { [`GET ${orders}/1`]: envelope(detail), 'GET /client/warehouse/parcels/a': parcel('a', '3') };
  // The quantities '3' and 2 add up to 5, whether text or number. Below, parcel b fails, and a sum
  // over parcel a alone would be too low, so both counts are undefined while its picture remains.
  const known = over({ ...script, 'GET /client/warehouse/parcels/b': parcel('b', 2) });
  expect(await known.shipping.getConsolidation('1')).toMatchObject({ itemQuantity: 5, productLineCount: 2 });
  const unknown = await over({ ...script, 'GET /client/warehouse/parcels/b': refusal(500) }).shipping.getConsolidation('1');
  expect(unknown).toMatchObject({
    itemQuantity: undefined,
    productLineCount: undefined,
    productImages: ['https://a.example/1.jpg'],
  });
});

describe('unpaid shipments', () => {
  const settled = (id: string, status: string) => envelope({ order: order(id, 'DELIVERED'), freightSettlement: { status } });

  test('are counted from both lists', async () => {
    // The page has one row but reports a total of 3, and the count uses that total: 3 + 2 is 5.
    const { shipping } = over({
      [`GET ${orders}`]: pageOf([order('1')], 3),
      [`GET ${orders}/pending-supplements`]: envelope(['8', '9']),
    });
    expect(await shipping.getAwaitingPaymentCount()).toBe(5);
  });

  test('are listed once, without those that were paid in the meantime', async () => {
    // Order 1 is in both lists: it keeps the first place but shows its settlement. Order 8 was
    // settled before its details were read, so it drops out; 9 comes after the unpaid ones.
    const { shipping } = over({
      [`GET ${orders}`]: pageOf([order('1'), order('2')]),
      [`GET ${orders}/pending-supplements`]: envelope(['1', '8', '9']),
      [`GET ${orders}/1`]: settled('1', 'SUPPLEMENT_REQUIRED'),
      [`GET ${orders}/8`]: settled('8', 'SETTLED'),
      [`GET ${orders}/9`]: settled('9', 'SUPPLEMENT_REQUIRED'),
    });
    const waiting = await shipping.listAwaitingPayment();
    expect(waiting.map(({ id, freightSettlement }) => [id, freightSettlement?.status])).toEqual([
      ['1', 'SUPPLEMENT_REQUIRED'],
      ['2', undefined],
      ['9', 'SUPPLEMENT_REQUIRED'],
    ]);
  });

  test('are refused if the list changed while it was read', async () => {
    // One row arrives where 2 were announced. The supplements are scripted as well, because both
    // lists are requested at the same time.
    const pending = { [`GET ${orders}/pending-supplements`]: envelope([]) };
    const { shipping } = over({ [`GET ${orders}`]: pageOf([order('1')], 2), ...pending });
    await expect(shipping.listAwaitingPayment()).rejects.toThrow('INCOMPLETE_AWAITING_PAYMENT_PAGE');
  });
});

describe('paying freight', () => {
  const payment = { id: 'p1', paymentNo: 'N', amount: '1', currency: 'USD', status: 'CREATED', version: 0 };
  const script = {
    'GET /client/payments/p1': envelope(payment),
    'POST /client/payments/p1/attempts': envelope({ order: payment, nextAction: { kind: 'POLL' } }),
  };

  test('starts a payment with its own key', async () => {
    const { shipping, sent } = over({
      ...script,
      [`POST ${orders}/1/payments`]: envelope({ ...order('1'), financePaymentId: 'p1' }),
    });
    const paid = await shipping.payFreight('1', 4);
    expect(paid.payment).toEqual({ paymentId: 'p1', status: 'pending', nextAction: { kind: 'poll' } });
    // The key holds the order id and the 4 passed to payFreight, not the version 1 of the answer.
    expect(sent.at(-1)?.body).toMatchObject({ idempotencyKey: 'shipping:1:v4' });
  });

  test('needs no payment if the order is already packed, and fails if one is missing', async () => {
    // Neither answer has a payment id. That is fine for an order in packing, but an unpaid one
    // would leave the customer with nothing to pay.
    const answer = (status: string) =>
      over({ [`POST ${orders}/1/payments`]: envelope(order('1', status)) }).shipping.payFreight('1', 4);
    expect(await answer('PACKING')).toMatchObject({ status: 'packing' });
    await expect(answer('UNPAID')).rejects.toThrow('PAYMENT_CHECKOUT_UNAVAILABLE');
  });
});

test('sends the key and an empty note for a new shipment', async () => {
  const { shipping, sent } = over({ 'POST /client/shipping/consolidations': envelope(order('1', 'QUOTED')) });
  await shipping.createConsolidation({
    items: [{ id: 'a', expectedVersion: 1 }],
    packaging: { removeOuterPackaging: false, waterproofBag: false, cornerProtection: false, reinforcedBox: false },
    destinationCountry: 'DE',
    packingInstructions: '',
    remoteArea: false,
    routeCode: 'AIR',
    idempotencyKey: 'consolidation_1',
  });
  // toEqual ignores undefined fields, so the missing postal code needn't be listed. The empty
  // remark does count, and packaging, remoteArea and the item's version must not appear.
  expect(sent[0]?.body).toEqual({
    routeCode: 'AIR',
    remark: '',
    address: { country: 'DE' },
    category: 'general',
    idempotencyKey: 'consolidation_1',
    parcels: ['a'],
  });
});

// The first row is available and still has an issue, the second names a parcel that wasn't asked
// about, and the third has text where a boolean belongs.
test.each([
  [{ eligible: true, parcelIssues: [{ parcelId: 'a', reason: 'HEAVY' }] }, 'Inconsistent'],
  [{ eligible: false, parcelIssues: [{ parcelId: 'b', reason: 'HEAVY' }] }, 'Unrelated'],
  [{ eligible: 'no', parcelIssues: [] }, 'Invalid route diagnostics response'],
])('refuses a diagnosis of %j', async (answer, message) => {
  const full = { routeCode: 'AIR', parcelFactsVerified: true, checkedAt: '2026-07-01', ...answer };
  const { shipping } = over({ 'POST /client/shipping/routes/diagnostics': envelope(full) });
  const asked = shipping.diagnoseRoute?.({ routeId: 'AIR', itemIds: ['a'], destinationCountry: 'DE' });
  await expect(asked).rejects.toThrow(message);
});

test('leaves out groups without restrictions', async () => {
  // A blank name leaves the first group without attributes, so the whole group goes. The second
  // name is trimmed.
  const group = (name: string) => ({ code: 'G', name: 'Batteries', attributes: [{ code: 'LI', name, sortOrder: 2 }] });
  const { shipping } = over({ 'GET /public/shipping/attributes': envelope([group(' '), group(' Lithium ')]) });
  expect(await shipping.listFreightAttributes()).toMatchObject([
    { attributes: [{ name: 'Lithium', description: null, sensitive: false }] },
  ]);
});
