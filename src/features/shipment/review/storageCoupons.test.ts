/*
 * Checks when a coupon may pay a storage fee and which selected coupon counts as a storage coupon.
 */
import type { ShipmentCouponOption, ShipmentCouponPreview } from '@/core/contracts/shipping';
import { appliedStorageCoupon, canApply } from '@/features/shipment/review/storageCoupons';

/**
 * By default a valid coupon worth 500 hundredths of a dollar, so each row below changes only what
 * it tests.
 */
const coupon = (fields: Partial<ShipmentCouponOption> = {}) =>
  ({ id: 'c', discount: '5.00', currency: 'USD', scopeType: 'STORAGE_FEE', eligible: true, ...fields }) as ShipmentCouponOption;

// The last three rows use a fee of 900, well above the discount of 500, so that the amount can't
// be the reason for the refusal.
test.each<[string, Partial<ShipmentCouponOption>, number | undefined, boolean]>([
  ['the whole fee', {}, 500, true],
  ['more than the fee', { discount: '5.01' }, 500, false],
  ['no fee', {}, 0, false],
  ['an unknown fee', {}, undefined, false],
  ['another currency', { currency: 'CNY' }, 900, false],
  ['refused by the backend', { eligible: false }, 900, false],
  ['not an amount', { discount: '-5' }, 900, false],
])('a coupon for %s', (_, fields, fee, applies) => expect(canApply(coupon(fields), fee, 'USD')).toBe(applies));

test('a coupon for the freight is not a storage coupon', () => {
  const preview = (scopeType: string) => ({ selectedCouponId: 'c', options: [coupon({ scopeType })] }) as ShipmentCouponPreview;
  expect([preview('STORAGE_FEE'), preview('FREIGHT')].map(appliedStorageCoupon)).toEqual(['c', null]);
});
