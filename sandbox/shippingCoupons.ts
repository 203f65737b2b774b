// Coupons for the costs of a shipment, used by both services that ship.
import { couponsEnd, spentCoupons } from './coupons';
import { both } from './languages';
import { decimal, refuse } from './wire';

/**
 * Works out what the fixed coupons take off the freight or storage fee of one shipment.
 * couponPreview describes every coupon for a customer to choose from, while chooseCoupon checks a
 * single choice and returns the amount to deduct or refuses it. Both get the amount from
 * discountOf and look up the customer's spent codes, but neither marks a coupon as spent. Amounts
 * are in minor units, so 5000 stands for $50.
 */
export const SHIPPING_COUPONS = [
  { id: '9101', code: 'SHIP5', name: both('Freight saving', '运费优惠'), scopeType: 'FREIGHT', valueMinor: 500 },
  { id: '9102', code: 'STORE2', name: both('Storage saving', '仓储费优惠'), scopeType: 'STORAGE_FEE', valueMinor: 200 },
  {
    id: '9103',
    code: 'SHIPFREE',
    name: both('Free shipping up to $50', '免运费，最高 50 美元'),
    scopeType: 'FREIGHT',
    valueMinor: 5000,
  },
] as const;

export interface Charges {
  customerId: string;
  currency: string;
  freightMinor: number;
  storageMinor: number;
}

/**
 * The `as const` above keeps the literal values, so scopeType can only be FREIGHT or STORAGE_FEE
 * here.
 */
type Coupon = (typeof SHIPPING_COUPONS)[number];

/** The discount is never higher than the fee that the coupon is for. */
const discountOf = ({ scopeType, valueMinor }: Coupon, { freightMinor, storageMinor }: Charges) =>
  Math.min(valueMinor, scopeType === 'FREIGHT' ? freightMinor : storageMinor);

export function couponPreview(charges: Charges, routeCode: string, selectedId: string | null) {
  const selected = SHIPPING_COUPONS.find(({ id }) => id === selectedId);
  return {
    routeCode,
    currency: charges.currency,
    eligibleAmount: decimal(charges.freightMinor),
    selectedCouponId: selected?.id ?? null,
    selectedCouponCode: selected?.code ?? null,
    discount: decimal(selected ? discountOf(selected, charges) : 0),
    options: SHIPPING_COUPONS.map((coupon) => {
      const isSpent = spentCoupons(charges.customerId).codes.has(coupon.code);
      // With freight of 3200 and storage of 0, SHIPFREE gives min(5000, 3200) = 3200 and STORE2
      // gives min(200, 0) = 0.
      const discountMinor = isSpent ? 0 : discountOf(coupon, charges);
      const { id, code, name, scopeType } = coupon;
      const nothing = isSpent
        ? both('You have already used this coupon.', '此优惠券已使用。')
        : both('This shipment has no fee that the coupon covers.', '此运单没有可抵扣的费用。');
      // An option is eligible exactly when this is null, so a discount of 0 always comes with a
      // reason.
      const reason = discountMinor > 0 ? null : nothing;
      const expiresAt = couponsEnd();
      return {
        id,
        code,
        name,
        scopeType,
        currency: charges.currency,
        discount: decimal(discountMinor),
        eligible: !reason,
        reason,
        expiresAt,
      };
    }),
  };
}

/** Null removes the coupon. */
export function chooseCoupon(couponId: unknown, charges: Charges) {
  if (couponId === null) return { id: null, code: null, discountMinor: 0 };
  // An undefined or unknown id and a spent coupon find nothing here, and end in the same 409 as a
  // coupon whose fee is 0.
  const coupon = SHIPPING_COUPONS.find(({ id, code }) => id === couponId && !spentCoupons(charges.customerId).codes.has(code));
  const discountMinor = coupon ? discountOf(coupon, charges) : 0;
  return coupon && discountMinor > 0
    ? { id: coupon.id, code: coupon.code, discountMinor }
    : refuse(409, 409, 'This coupon is not for this shipment');
}
