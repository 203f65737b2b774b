import { flag, id, readable, record, requiredText, text, textOrNull } from '@/backend/client/wire';
import type { ShipmentCouponOption, ShipmentCouponPreview } from '@/core/contracts/shipping';

const LARGEST_ID = '9223372036854775807';
const INVALID_RESPONSE = 'INVALID_COUPON_RESPONSE';

export const shipmentCoupons = (value: unknown): ShipmentCouponPreview => {
  const r = record(value);
  return {
    routeCode: text(r.routeCode),
    currency: requiredText(r.currency, INVALID_RESPONSE),
    eligibleAmount: text(r.eligibleAmount),
    selectedCouponId: r.selectedCouponId == null ? null : id(r.selectedCouponId, 'coupon.id'),
    selectedCouponCode: textOrNull(r.selectedCouponCode),
    discount: text(r.discount),
    options: readable(r.options, couponOption),
  };
};

const couponOption = (value: unknown): ShipmentCouponOption => {
  const r = record(value);
  return {
    id: id(r.id, 'coupon.id'),
    code: requiredText(r.code, INVALID_RESPONSE),
    name: textOrNull(r.name) ?? undefined,
    discount: requiredText(r.discount, INVALID_RESPONSE),
    currency: requiredText(r.currency, INVALID_RESPONSE),
    scopeType: text(r.scopeType),
    eligible: flag(r.eligible),
    reason: textOrNull(r.reason),
    expiresAt: textOrNull(r.expiresAt),
  };
};

/** Checks a coupon id, which is a positive whole number as text. Null means no coupon. */
export function requireCouponId(couponId: string | null): string | null {
  if (couponId === null) return null;
  const isNumber = /^[1-9]\d{0,18}$/.test(couponId);
  const isTooLarge = couponId.length === LARGEST_ID.length && couponId > LARGEST_ID;
  if (!isNumber || isTooLarge) throw new Error('INVALID_SHIPPING_COUPON_ID');
  return couponId;
}
