/*
 * Checks how `breakdownFigures` splits a quote into the displayed amounts, mostly in its `final`
 * mode, where the fees come from the totals stored in the quote. Each quote is the sample from
 * `routeQuote` with a few fields replaced.
 */
import type { ShipmentCouponOption, ShipmentCouponPreview, ShipmentQuote } from '@/core/contracts/shipping';
import { breakdownFigures, ratePercent } from '@/features/shipment/review/breakdownFigures';
import { EMPTY_CHOICE } from '@/features/shipment/rules/choice';
import { routeQuote } from '@/features/shipment/samples';

/**
 * Without a scope, option "c" is still listed but not selected, so the coupon lookup finds
 * nothing. This stands for a discount whose coupon is unknown.
 */
const coupons = (scopeType?: string) =>
  ({
    selectedCouponId: scopeType ? 'c' : null,
    options: [{ id: 'c', scopeType } as ShipmentCouponOption],
  }) as ShipmentCouponPreview;

test.each<[string, number, string | undefined, { storageDiscount?: number; shipmentDiscount: number }]>([
  ['no discount', 0, undefined, { storageDiscount: 0, shipmentDiscount: 0 }],
  ['for the storage fee', 500, 'STORAGE_FEE', { storageDiscount: 500, shipmentDiscount: 0 }],
  ['for the freight', 500, 'FREIGHT', { storageDiscount: 0, shipmentDiscount: 500 }],
  ['of an unknown coupon', 500, undefined, { storageDiscount: undefined, shipmentDiscount: 500 }],
])('a discount: %s', (_, discountMinor, scope, expected) => {
  const quote = routeQuote({ payableMinor: 2000, discountMinor });
  expect(breakdownFigures({ quote, choice: EMPTY_CHOICE, final: true, coupons: coupons(scope) })).toMatchObject(expected);
});

test('the stored amounts add up to what the customer pays', () => {
  const quote: ShipmentQuote = routeQuote({
    payableMinor: 2000,
    discountMinor: 100,
    packagingMinor: 50,
    serviceTotalMinor: 330,
    storageTotalMinor: 70,
    insuranceTotalMinor: 200,
    taxTotalMinor: 300,
    customFees: [{ code: 'F', name: 'Fee', currency: 'USD', amountMinor: 120 }],
    services: [{ code: 'seal', name: 'Seal', priceMinor: 30, required: true }],
  });
  const figures = breakdownFigures({ quote, choice: EMPTY_CHOICE, final: true, coupons: coupons('FREIGHT') });
  // Freight is 2000 - 330 - 70 - 200 - 300 + 100 = 1200, less 50 for packaging = 1150. Other
  // services are 330 - 30 = 300, packaging is 330 + 50 = 380 and taxes are 300 - 120 = 180.
  expect(figures).toMatchObject({ freight: 1150, otherServices: 300, packagingTotal: 380, taxes: 180, hasTaxes: true });
  const { freight, packagingTotal, fees, taxes, shipmentDiscount } = figures;
  // The 120 is the custom fee. It was taken out of `taxes`, so it must be added back: 1150 + 380 +
  // 200 + 70 + 180 + 120 - 100 = 2000.
  expect(freight + packagingTotal + fees.insurance + fees.storage! + taxes + 120 - shipmentDiscount).toBe(2000);
});

test('taxes that the customer pays at the door are not included', () => {
  const withMode = (mode: string) =>
    breakdownFigures({ quote: routeQuote({ tax: { requireTaxNo: false, mode } }), choice: EMPTY_CHOICE });
  // Any tax other than 0 would also set `hasTaxes`, so the DAP case relies on the sample's taxes
  // coming to 0.
  expect([withMode('DAP').hasTaxes, withMode('DDP').hasTaxes]).toEqual([false, true]);
});

test('a rate without useless digits', () => {
  expect([0.05, '0.015', 0.0125].map(ratePercent)).toEqual(['5%', '1.5%', '1.25%']);
});
