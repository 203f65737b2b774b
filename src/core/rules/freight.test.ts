/*
 * Tests the freight price of a parcel on a route: the full quote, each reason for a refusal, the
 * weight that is charged and the price steps. Most cases change a few fields of one shared route
 * and parcel, so a new value there can shift many results.
 */
import {
  calculateChargeableWeightGrams,
  quoteFreightRoute,
  quoteRoute,
  type FreightParcel,
  type FreightRoute,
} from '@/core/rules/freight';

const route: FreightRoute = {
  id: 'air',
  name: 'Air',
  currency: 'CNY',
  originWarehouse: 'shenzhen',
  countries: ['US'],
  maximumWeightGrams: 2000,
  maximumDimensionsCm: { length: 100, width: 80, height: 60 },
  allowedCategories: ['general'],
  divisor: 6000,
  firstWeightGrams: 500,
  firstPriceMinor: 900,
  additionalWeightGrams: 500,
  additionalPriceMinor: 260,
  etaDays: { minimum: 5, maximum: 9 },
  fuelSurchargeBps: 800,
  remoteFeeMinor: 500,
};
const parcel: FreightParcel = {
  destinationCountry: 'US',
  category: 'general',
  actualWeightGrams: 1200,
  lengthCm: 30,
  widthCm: 20,
  heightCm: 10,
  remoteArea: true,
  packagingMinor: 200,
};

// The size counts as 30 × 20 × 10 / 6000 = 1 kg, so the actual 1200 g are charged. The 700 g above
// the first 500 need two steps: 900 + 2 × 260 = 1420. The surcharge of 8% is 113.6, rounded up to
// 114. With 500 and 200 added, that makes 2234.
test('calculates every part of the freight, rounded up', () =>
  expect(quoteFreightRoute(route, parcel)).toEqual({
    eligible: true,
    quote: {
      routeId: 'air',
      routeName: 'Air',
      chargeableWeightGrams: 1200,
      baseFreightMinor: 1420,
      fuelSurchargeMinor: 114,
      remoteFeeMinor: 500,
      packagingMinor: 200,
      discountMinor: 0,
      payableMinor: 2234,
      etaDays: { minimum: 5, maximum: 9 },
      estimated: true,
    },
  }));

test('a discount never makes the price negative', () =>
  expect(quoteFreightRoute(route, { ...parcel, remoteArea: false, discountMinor: 99999 })).toMatchObject({
    quote: { remoteFeeMinor: 0, discountMinor: 99999, payableMinor: 0 },
  }));

// Cases with two faults fix the order of the checks: destination, then category, then size. The
// parcel of 80 × 100 would fit if it were turned, but is refused. The last one fits exactly, yet
// its size counts as 80 kg.
test.each([
  ['DESTINATION_UNAVAILABLE', { destinationCountry: 'FR', category: 'restricted' }],
  ['ROUTE_UNAVAILABLE', { category: 'restricted', lengthCm: 101 }],
  ['PARCEL_OVERSIZE', { lengthCm: 101 }],
  ['PARCEL_OVERSIZE', { lengthCm: 80, widthCm: 100 }],
  ['PARCEL_OVERWEIGHT', { actualWeightGrams: 2001 }],
  ['PARCEL_OVERWEIGHT', { lengthCm: 100, widthCm: 80, heightCm: 60 }],
])('refuses with %s: %j', (reason, change) =>
  expect(quoteFreightRoute(route, { ...parcel, ...change })).toEqual({ eligible: false, reason }),
);

// In the last case, exact arithmetic gives 2023 g; the floating point result lies just above that
// and is rounded up to 2024.
test.each([
  [[undefined, undefined, undefined], 5000, 0],
  [[30, 20, 10], 6000, 1000],
  [[1, 119, 85], 5000, 2024],
])('a weightless parcel of %j cm by %i counts %i g', ([lengthCm, widthCm, heightCm], divisor, grams) =>
  expect(calculateChargeableWeightGrams({ actualWeightGrams: 0, lengthCm, widthCm, heightCm, divisor })).toBe(grams),
);

test.each([{ heightCm: undefined }, { heightCm: 0 }, { lengthCm: -1 }, { widthCm: NaN }])('fails on the sides %j', (change) =>
  expect(() => quoteFreightRoute(route, { ...parcel, ...change })).toThrow('All dimensions must be absent or positive'),
);

// One gram above the first weight costs a whole step, and 1000 g still fit into that same step.
test.each([
  [500, 900],
  [501, 1160],
  [1000, 1160],
])('%i g cost %i', (chargeableWeightGrams, price) => expect(quoteRoute({ ...route, chargeableWeightGrams })).toBe(price));
