import type { ShipmentCouponOption, ShipmentCouponPreview } from '@/core/contracts/shipping';
import { isAmount } from '@/core/rules/values';

export const isStorageCoupon = ({ scopeType }: ShipmentCouponOption): boolean => scopeType === 'STORAGE_FEE';

/** The storage coupon that the shipment uses now, or null. */
export function appliedStorageCoupon({ options = [], selectedCouponId }: Partial<ShipmentCouponPreview>): string | null {
  const applied = options.find(({ id }) => id === selectedCouponId);
  return applied && isStorageCoupon(applied) ? applied.id : null;
}

/** In hundredths. Undefined if the text isn't an amount with up to four decimals. */
export function discountMinor({ discount }: ShipmentCouponOption): number | undefined {
  const minor = /^\d+(\.\d{1,4})?$/.test(discount) ? Math.round(Number(discount) * 100) : undefined;
  return isAmount(minor) ? minor : undefined;
}

/** Whether the coupon can pay a part of this fee. It must never be worth more than the fee. */
export function canApply(coupon: ShipmentCouponOption, feeMinor: number | undefined, currency: string): boolean {
  const discount = discountMinor(coupon) ?? 0;
  return coupon.eligible && coupon.currency === currency && isAmount(feeMinor) && discount > 0 && discount <= feeMinor;
}
