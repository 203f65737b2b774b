/*
 * Checks the amounts shown before payment, and the coupons that lower them. Small builders fill in
 * only the fields that the calculations read and cast the rest away, so a calculation that starts
 * to read another field needs it added there. Prices are whole minor units throughout.
 */
import type { CartLine } from '@/core/contracts/cart';
import type { CheckoutLine } from '@/core/contracts/checkout';
import type { CheckoutCouponOption, RetailServiceDefinition } from '@/core/contracts/retail';
import { loadCoupons, requireUsable } from '@/features/checkout/coupons';
import { appliedCoupon, estimatedAmounts, withDraftPrices } from '@/features/checkout/fees';

const line = (sku: string, unitPriceMinor: number, quantity: number) =>
  ({ productId: 'p', sku, unitPriceMinor, quantity }) as CartLine;
const service = (id: string, unitPriceMinor: number) => ({ id, unitPriceMinor }) as RetailServiceDefinition;
/**
 * The mixed case of the code is deliberate: the tests ask for SPRING8, so they pass only if case
 * is ignored.
 */
const coupon = (fields: Partial<CheckoutCouponOption>) =>
  ({
    code: 'Spring8',
    currency: 'USD',
    discountMinor: 800,
    eligible: true,
    state: 'AVAILABLE',
    ...fields,
  }) as CheckoutCouponOption;

test('adds the services of each line: the chosen ones, or the included ones if nothing was chosen', () => {
  // Services are keyed by product and sku. Red has a choice, green has an empty one, and blue has
  // no entry, which is not the same as an empty one.
  const order = {
    customerId: 'ann',
    currency: 'USD',
    lines: [line('red', 995, 2), line('blue', 1000, 1), line('green', 0, 5)],
    services: { 'p:red': [{ serviceId: 'photo', quantity: 3 }], 'p:green': [] },
    couponCode: 'SPRING8',
  };
  const amounts = estimatedAmounts(
    order,
    [service('photo', 200), service('basic', 50)],
    [{ serviceId: 'basic', quantity: 1 }],
    coupon({}),
  );
  // The goods cost 2 × 995 + 1000 + 5 × 0 = 2990. The inspection costs 3 × 200 for red's photos
  // and 50 for blue's included service, which makes 650; green's empty choice adds nothing.
  expect(amounts).toEqual({
    subtotalMinor: 2990,
    inspectionFeeMinor: 650,
    serviceFeeMinor: 150,
    discountMinor: 800,
    payableMinor: 2990 + 650 + 150 - 800,
  });
});

test('shows a changed price without the old price in yuan', () => {
  const lines = [line('red', 1000, 1), line('blue', 500, 1)].map((known) => ({ ...known, referencePriceCnyMinor: 7000 }));
  // Red rises from 1000 to 1300 and loses its reference price, which belonged to the old price.
  // Blue costs the same and keeps its 7000.
  const shown = withDraftPrices(lines, { lines: [line('red', 1300, 1), line('blue', 500, 1)] as CheckoutLine[] });
  expect(shown.map(({ unitPriceMinor, referencePriceCnyMinor }) => [unitPriceMinor, referencePriceCnyMinor])).toEqual([
    [1300, undefined],
    [500, 7000],
  ]);
});

test.each([
  ['applies an eligible coupon and ignores upper and lower case', {}, 'SPRING8'],
  ['does not apply a coupon in another currency', { currency: 'CNY' }, undefined],
  ['does not apply a coupon that is not eligible', { eligible: false }, undefined],
])('%s', (_, fields, code) => {
  // The coupon found keeps its own spelling, Spring8, so it is put in upper case to compare.
  // Without a coupon, the whole expression is undefined.
  expect(appliedCoupon([coupon(fields)], { couponCode: 'SPRING8', currency: 'USD' })?.code.toUpperCase()).toBe(code);
});

test('refuses an expired coupon and an unknown one with different errors', () => {
  expect(() => requireUsable([coupon({})], 'SPRING8')).not.toThrow();
  // Being expired is reported only for a coupon that is in the list. An empty list can't tell, so
  // the code is just unavailable.
  expect(() => requireUsable([coupon({ eligible: false, state: 'EXPIRED' })], 'SPRING8')).toThrow('CHECKOUT_COUPON_EXPIRED');
  expect(() => requireUsable([], 'SPRING8')).toThrow('CHECKOUT_COUPON_UNAVAILABLE');
});

test('without a preview, every coupon in the list can be used', async () => {
  const listCheckoutCoupons = jest.fn(async () => [{ id: '1', code: 'A', currency: 'USD', discountMinor: 500, expiresAt: null }]);
  // The source has no previewCheckoutCoupons, which sends loadCoupons to the list.
  const coupons = await loadCoupons({ listCheckoutCoupons }, 'USD', [line('red', 12345, 1)]);
  expect(listCheckoutCoupons).toHaveBeenCalledWith({ currency: 'USD', amount: '123.45' });
  // The list gives no name or face value, so they come from the code and the discount: 500 minor
  // units become a discountValue of 5.
  expect(coupons).toMatchObject([{ name: 'A', faceValueMinor: 500, discountValue: 5, eligible: true, state: 'AVAILABLE' }]);
});
