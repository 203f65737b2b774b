/*
 * Checks freight estimates and the life of a shipment in the in-memory shop. A call of open makes
 * a new shop without latency. The estimates can share one shop because they change nothing in it.
 * The shipment test walks one record from quoted to delivered and passes the version it expects at
 * each step, so its calls depend on their order.
 */
import { createMockRepositories } from '@/backend/mock/repositories';
import type { ShipmentRoute } from '@/core/contracts/shipping';

const open = () => createMockRepositories({ seed: 'test', latencyMs: 0 });

/** The price of each route, or the reason why it can't be used. */
const answers = (routes: ShipmentRoute[]) => routes.map((route) => (route.eligible ? route.quote.payableMinor : route.reason));

describe('an estimate', () => {
  const { shipping } = open();
  const parcel = {
    originWarehouse: 'shenzhen',
    actualWeightGrams: 1000,
    category: 'general',
    destinationCountry: 'US',
  };

  // An expected list holds one answer per route, in the order of the seeded routes. A remote area
  // adds 500, 500 and 700 to the prices of a kilogram. A route that refuses the parcel keeps its
  // place in the list, but a warehouse without routes gives an empty list.
  test.each([
    ['a kilogram', {}, [1218, 1674, 2711]],
    ['a remote area', { remoteArea: true }, [1718, 2174, 3411]],
    ['the most that economy takes', { actualWeightGrams: 20000 }, [11592, 16038, 24842]],
    ['a gram more', { actualWeightGrams: 20001 }, ['PARCEL_OVERWEIGHT', 16416, 25424]],
    [
      'electronics in a box',
      { actualWeightGrams: 780, lengthCm: 22, widthCm: 18, heightCm: 14, category: 'electronics' },
      ['ROUTE_UNAVAILABLE', 1674, 3293],
    ],
    ['an unserved country', { destinationCountry: 'DE' }, Array(3).fill('DESTINATION_UNAVAILABLE')],
    ['another warehouse', { originWarehouse: '' }, []],
  ])('for %s', async (_name, changes, expected) =>
    expect(answers(await shipping.estimate({ ...parcel, ...changes }))).toEqual(expected),
  );

  test('is the same with live prices, and needs all three measures or none', async () => {
    const { routes, ...rest } = await shipping.estimateLive(parcel);
    expect(routes).toEqual(await shipping.estimate(parcel));
    // The answer also holds the real time of the call, so it is matched in part.
    expect(rest).toMatchObject({ liveRateOutcome: 'NOT_CONFIGURED' });
    await expect(shipping.estimate({ ...parcel, lengthCm: 10 })).rejects.toThrow('All dimensions must be');
  });
});

const packaging = {
  removeOuterPackaging: false,
  waterproofBag: true,
  cornerProtection: false,
  reinforcedBox: true,
};
const request = {
  items: ['warehouse_001', 'warehouse_007'].map((id) => ({ id, expectedVersion: 1 })),
  packaging,
  destinationCountry: 'US',
  remoteArea: false,
  routeCode: 'economy',
  idempotencyKey: 'key',
};

test('a key creates one shipment, which is then paid and delivered', async () => {
  const { shipping, reset } = open();
  const { consolidation: packed, routes } = await shipping.createConsolidation(request);
  // The items weigh 3040 g together, the bag adds 100 and the box 600, which makes 3740. Their
  // heights add up to 34 cm and the box adds 4. Bag and box cost 200 + 800 = 1000.
  expect(packed).toMatchObject({
    id: 'consolidation_001',
    consolidationNo: 'CN-000001',
    packagingMinor: 1000,
    actualWeightGrams: 3740,
    lengthCm: 48,
    widthCm: 38,
    heightCm: 38,
    category: 'general',
    status: 'quoted',
  });
  expect(answers(routes)).toEqual([8224, 10990, 18853]);

  const { id } = packed;
  // The refusal leaves the shipment as it was, so version 1 is still right in the next call.
  await expect(shipping.selectRoute(id, 'x', 1)).rejects.toThrow('FREIGHT_ROUTE_UNAVAILABLE');
  expect(await shipping.selectRoute(id, 'standard', 1)).toMatchObject({ selectedRouteId: 'standard', version: 2 });
  expect(await shipping.getAwaitingPaymentCount()).toBe(1);
  // The first two refusals come from the status, since version 2 is current. The third comes from
  // the old version, since the status would allow the payment.
  await expect(shipping.selectRoute(id, 'economy', 2)).rejects.toThrow('CONSOLIDATION_STATE_CONFLICT');
  await expect(shipping.advanceShipment(id, 2)).rejects.toThrow('CONSOLIDATION_STATE_CONFLICT');
  await expect(shipping.payFreight(id, 1)).rejects.toThrow('CONSOLIDATION_STATE_CONFLICT');
  expect(await shipping.payFreight(id, 2)).toMatchObject({ status: 'packing' });
  expect(await shipping.advanceShipment(id, 3)).toMatchObject({ status: 'in_transit' });
  expect(await shipping.advanceShipment(id, 4)).toMatchObject({ status: 'delivered', version: 5 });
  expect(await shipping.getAwaitingPaymentCount()).toBe(0);

  // The repeated key gives the first answer again, quoted at version 1, although the shipment has
  // been delivered at version 5.
  expect(await shipping.createConsolidation(request)).toEqual({ consolidation: packed, routes });
  expect((await shipping.listConsolidations()).total).toBe(1);
  reset();
  await expect(shipping.getConsolidation(id)).rejects.toThrow('CONSOLIDATION_NOT_FOUND');
  // The reset also forgets the key and restarts the counter, so the same id comes back.
  expect((await shipping.createConsolidation(request)).consolidation).toEqual(packed);
});

test.each([
  ['without outer packaging', ['warehouse_001', 'warehouse_007'], [2740, 30, 'general']],
  ['electronics decide', ['warehouse_001', 'warehouse_002'], [1600, 24, 'electronics']],
  ['fashion alone', ['warehouse_001'], [970, 12, 'fashion']],
])('packs %s', async (_name, ids, expected) => {
  const { consolidation } = await open().shipping.createConsolidation({
    ...request,
    items: ids.map((id) => ({ id, expectedVersion: 1 })),
    packaging: { removeOuterPackaging: true, waterproofBag: false, cornerProtection: false, reinforcedBox: false },
  });
  // Unwrapping takes 150 g and 2 cm from each item: 3040 - 300 = 2740 and 34 - 4 = 30.
  expect([consolidation.actualWeightGrams, consolidation.heightCm, consolidation.category]).toEqual(expected);
});
