/*
 * Checks how wire values become money, grams, routes and quotes, and which input is refused. The
 * estimate fixture is a valid available route; tests that need another case spread it and change a
 * field or two, so a failure points at that change. The quote tests do the same with an order's
 * totals, but pass the breakdown as JSON text, which routeFromQuote parses. No client is needed,
 * because the tested functions work on plain values.
 */
import { toGrams } from '@/backend/client/wire';
import { toMinor } from '@/backend/repositories/shipmentMoney';
import { packageDimensions } from '@/backend/repositories/shipmentOrder';
import { previewBody } from '@/backend/repositories/shipmentRequests';
import { offerFromPreview, routeFromEstimate, routeFromQuote } from '@/backend/repositories/shipmentRoutes';
import { salesAmounts } from '@/backend/repositories/shipmentSales';

// A minor unit may have two decimals, because amounts carry up to four: '12.345' is 1234.5 minor
// units.
test.each([
  ['12.34', 1234],
  ['12.345', 1234.5],
  ['-0.0001', -0.01],
  ['12.3400', 1234],
])('%s is %d minor units', (text, minor) => expect(toMinor(text)).toBe(minor));

// Five decimals are too many, however small the rest is. The second amount is 9007199254740992
// ten-thousandths, one more than Number.MAX_SAFE_INTEGER. The third is a number, and text is
// expected.
test.each([
  ['12.34001', 'Decimal exceeds'],
  ['900719925474.0992', 'safe integer domain'],
  [12.34, 'Expected DECIMAL string payload'],
])('refuses the amount %p', (amount, message) => expect(() => toMinor(amount)).toThrow(message));

// Kilograms times 1000: 2500.4 goes down, 0.5 goes up to 1. 1e308 overflows to Infinity and gives
// 0, not an error.
test('rounds grams half up, and refuses infinite ones', () =>
  expect([2.5004, 0.0005, '3', 1e308].map(toGrams)).toEqual([2500, 1, 3000, 0]));

/**
 * The settlement freight differs from the payable total, so that a test can tell which one became
 * the price.
 */
const estimate = {
  routeCode: 'AIR',
  eligible: true,
  chargeableWeight: '2.5',
  baseFreight: '20.00',
  surchargeTotal: '15.00',
  payableTotal: '35.00',
  settlementFreight: '30.00',
  transitDaysMin: 3,
  transitDaysMax: '8',
};

test('only web addresses of pictures and videos are opened', () => {
  const services = [{ code: 'WRAP', price: '1.00', imageUrl: 'file:///data/a.png', videoUrl: 'https://a.example/wrap.mp4' }];
  expect(routeFromEstimate({ ...estimate, services })).toMatchObject({
    quote: { services: [{ imageUrl: undefined, videoUrl: 'https://a.example/wrap.mp4' }] },
  });
});

test('an available route costs the final price', () =>
  expect(routeFromEstimate(estimate)).toMatchObject({
    eligible: true,
    quote: { routeId: 'AIR', payableMinor: 3000, settlementFreightMinor: 3000, etaDays: { minimum: 3, maximum: 8 } },
  }));

// The text 'true' isn't the boolean true, so each row is refused. A reason without a group of its
// own gets the general one, but its detail survives.
test.each([
  [undefined, 'ROUTE_UNAVAILABLE', 'ROUTE_UNAVAILABLE'],
  ['POSTAL_CODE_UNSUPPORTED', 'DESTINATION_UNAVAILABLE', 'POSTAL_CODE_UNSUPPORTED'],
  ['WEIGHT_OUT_OF_RANGE', 'PARCEL_OVERWEIGHT', 'WEIGHT_OUT_OF_RANGE'],
  ['GIRTH_OUT_OF_RANGE', 'ROUTE_UNAVAILABLE', 'GIRTH_OUT_OF_RANGE'],
])('a route refused for %s is %s', (given, reason, reasonDetail) =>
  expect(routeFromEstimate({ ...estimate, eligible: 'true', reason: given })).toMatchObject({
    eligible: false,
    reason,
    reasonDetail,
  }),
);

test('a preview without a route code offers nothing', () => expect(offerFromPreview({ routeCode: '  ' })).toBeUndefined());

test('leaves out an unknown kind of insurance', () => {
  // Offer a combines only one risk, b repeats a risk, c has an unknown type and d no numeric rate.
  // Offer e stays, without its unknown provider kind.
  const offers = [
    { code: 'a', type: 'COMBINED', types: ['loss'], rate: '0.01' },
    { code: 'b', type: 'LOSS', types: ['loss', 'loss'], rate: '0.01' },
    { code: 'c', type: 'THEFT', rate: '0.01' },
    { code: 'd', type: 'LOSS', rate: 'cheap' },
    { code: 'e', type: 'LOSS', rate: '0.01', providerKind: 'friend' },
  ];
  expect(salesAmounts({ insurance: offers }).insurance).toMatchObject([{ code: 'e', providerKind: undefined }]);
});

test.each([
  ['1.5', { eligible: true, quote: { tax: { customFees: [{ value: '1.5' }] } } }],
  [null, { eligible: false, reason: 'ROUTE_UNAVAILABLE', reasonDetail: 'CONFIGURATION_INVALID' }],
])('a route with a customs fee of %j', (value, expected) =>
  expect(routeFromEstimate({ ...estimate, tax: { customFees: [{ code: 'X', value }] } })).toMatchObject(expected),
);

test('a channel has only usable details', () =>
  expect(salesAmounts({ channelDetails: { carrierName: {}, moneyScale: '4' } })).toMatchObject({
    channelDetails: { carrierName: undefined, moneyScale: 4 },
  }));

describe('the quote of an order', () => {
  const totals = { serviceTotal: '10.00', baseFreight: '20.00', surchargeTotal: '0', insuranceTotal: '0', dutyTotal: '10.00' };
  const quote = { ...totals, discountTotal: '0', payableTotal: '40.00', routeCode: 'AIR' };
  const read = (breakdown: object, change: object = {}) =>
    routeFromQuote({ ...quote, ...change, breakdown: JSON.stringify(breakdown) }, 'USD').quote;
  const fees = { operationFee: '5.00', storageCharge: { amount: '3.00' } };
  const customs = (...amounts: string[]) => ({
    taxSettlement: { customFees: amounts.map((amount) => ({ code: 'X', name: 'X', currency: 'USD', amount })) },
  });

  // 10.00 for services less 5.00 and 3.00 leaves 200 minor units.
  test('separates services from what they contain', () =>
    expect(read(fees)).toMatchObject({ serviceTotalMinor: 200, operationFeeMinor: 500, storageTotalMinor: 300 }));

  // In floating point 1.1 + 2.2 is slightly more than 3.3, so a plain sum of the customs fees
  // would be refused as above the duty.
  test('adds up to a hundredth of a cent', () => {
    const exact = { operationFee: '5.00', storageCharge: { amount: '2.0042' }, ...customs('0.0110', '0.0220') };
    expect(read(exact, { serviceTotal: '7.0042', dutyTotal: '0.0330' })).toMatchObject({
      serviceTotalMinor: 0,
      taxTotalMinor: 3.3,
    });
  });

  // 8.00 of fees don't fit in 7.00, nor 12.00 of customs in a duty of 10.00.
  test.each([
    ['fees above the services', () => read(fees, { serviceTotal: '7.00' }), 'Operation and storage fees'],
    ['customs above the duty', () => read(customs('6.00', '6.00')), 'Custom fees exceed'],
    [
      'customs in another currency',
      () => routeFromQuote({ ...quote, breakdown: JSON.stringify(customs('1.00')) }, 'CNY'),
      'Invalid custom fee',
    ],
  ])('is refused with %s', (_, run, message) => expect(run).toThrow(message));
});

test('sends all three measures or none', () => {
  const request = { originWarehouse: 'GZ', actualWeightGrams: 2500, category: 'general' };
  expect(previewBody(request)).toMatchObject({ actualWeightKg: '2.500', pieces: 1, originWarehouseCode: undefined });
  expect(() => previewBody({ ...request, lengthCm: 1, widthCm: 1 })).toThrow('All dimensions must be absent or positive');
  const box = { lengthCm: 30, widthCm: 20, heightCm: '10' };
  // The result has the largest length and width, and the sum of the heights, 10 + 5. One zero
  // measure makes the whole result zero.
  expect(packageDimensions([box, { lengthCm: 25, widthCm: 40, heightCm: 5 }])).toEqual({ length: 30, width: 40, height: 15 });
  expect(packageDimensions([box, { ...box, heightCm: 0 }])).toEqual({ length: 0, width: 0, height: 0 });
});
