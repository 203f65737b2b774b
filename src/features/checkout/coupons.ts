/*
 * Gets the coupons that a customer can pick at checkout and checks a code against them. A backend
 * with a preview judges the lines itself; otherwise the plain list is asked with the subtotal and
 * its entries are converted to the same option type. Callers can therefore treat both results
 * alike.
 */
import type { CartLine } from '@/core/contracts/cart';
import type { CheckoutCoupon, CheckoutCouponOption, RetailOrderRepository } from '@/core/contracts/retail';
import { calculateCart } from '@/core/rules/cartTotals';
import { isSameCoupon } from '@/core/rules/couponCodes';
import { minorToDecimal } from '@/core/rules/money';

export type CouponSource = Pick<RetailOrderRepository, 'previewCheckoutCoupons' | 'listCheckoutCoupons'>;

/** The customer's coupons, with their discounts for these lines. */
export async function loadCoupons(retail: CouponSource, currency: string, lines: CartLine[]): Promise<CheckoutCouponOption[]> {
  // The preview is preferred because it receives the lines themselves, where the list knows only
  // their total.
  if (retail.previewCheckoutCoupons) return retail.previewCheckoutCoupons({ currency, lines });
  const { subtotalMinor } = calculateCart({ lines, currency });
  // The list takes a decimal text, so 12345 minor units are sent as "123.45".
  const amount = minorToDecimal(BigInt(subtotalMinor));
  return ((await retail.listCheckoutCoupons?.({ currency, amount })) ?? []).map(usableCoupon);
}

/** Without a preview, the backend returns only coupons that can be used. */
const usableCoupon = ({ id, code, currency, discountMinor, expiresAt }: CheckoutCoupon): CheckoutCouponOption => ({
  id,
  code,
  name: code,
  currency,
  discountMinor,
  minSpendMinor: 0,
  faceValueMinor: discountMinor,
  discountType: 'FIXED',
  discountValue: discountMinor / 100,
  expiresAt,
  startsAt: null,
  eligible: true,
  reason: null,
  state: 'AVAILABLE',
  appearance: 'NORMAL',
});

/**
 * Returns quietly if the code can be used and throws otherwise. An unknown code gives the same
 * error as one that is known but neither eligible nor expired.
 */
export function requireUsable(coupons: readonly CheckoutCouponOption[], code: string): void {
  const named = coupons.filter((coupon) => isSameCoupon(coupon.code, code));
  // Several entries may match the code, and one eligible entry is enough, even beside an expired
  // one.
  if (named.some(({ eligible }) => eligible)) return;
  const isExpired = named.some(({ state }) => state === 'EXPIRED');
  throw new Error(isExpired ? 'CHECKOUT_COUPON_EXPIRED' : 'CHECKOUT_COUPON_UNAVAILABLE');
}
