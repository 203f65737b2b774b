import type { CartLine } from '@/core/contracts/cart';
import type { CheckoutSnapshot, ServiceSelection } from '@/core/contracts/checkout';
import type { CheckoutCouponOption, RetailServiceDefinition } from '@/core/contracts/retail';
import { calculateCart, calculateRetailServiceFeeMinor } from '@/core/rules/cartTotals';
import { checkoutLineKey } from '@/core/rules/checkoutLines';
import { isSameCoupon } from '@/core/rules/couponCodes';
import { selectedServicesFee } from '@/core/rules/retailServices';

export type CheckoutAmounts = Pick<
  CheckoutSnapshot,
  'subtotalMinor' | 'discountMinor' | 'inspectionFeeMinor' | 'serviceFeeMinor' | 'payableMinor'
>;

/** All that the price of an order depends on. */
export type Priced = {
  customerId: string | null;
  currency: string;
  lines: CartLine[];
  /** By line; those without an entry have the included services. */
  services: Record<string, ServiceSelection[]>;
  couponCode: string | null;
};

/** The coupon on the cart, as far as it counts for this order. */
export const appliedCoupon = (
  coupons: readonly CheckoutCouponOption[],
  { couponCode, currency }: Pick<Priced, 'couponCode' | 'currency'>,
): CheckoutCouponOption | undefined =>
  coupons.find((coupon) => coupon.eligible && coupon.currency === currency && isSameCoupon(coupon.code, couponCode));

/** What the phone expects the order to cost. The backend has the last word when it is placed. */
export function estimatedAmounts(
  { currency, lines, services: chosen }: Priced,
  catalogue: readonly RetailServiceDefinition[],
  included: readonly ServiceSelection[],
  coupon: CheckoutCouponOption | undefined,
): CheckoutAmounts {
  const { subtotalMinor } = calculateCart({ lines, currency });
  const serviceFeeMinor = calculateRetailServiceFeeMinor(subtotalMinor);
  const inspectionFeeMinor = lines
    .map((line) => selectedServicesFee(catalogue, chosen[checkoutLineKey(line)] ?? included))
    .reduce((sum, fee) => sum + fee, 0);
  const discountMinor = coupon?.discountMinor ?? 0;
  const payableMinor = subtotalMinor - discountMinor + inspectionFeeMinor + serviceFeeMinor;
  return { subtotalMinor, discountMinor, inspectionFeeMinor, serviceFeeMinor, payableMinor };
}

/** Amounts that the backend named count as long as this stays the same. */
export const fingerprint = ({ customerId, currency, lines, services, couponCode }: Priced): string =>
  JSON.stringify({ customerId, currency, lines, services, couponCode });

/** The lines at the prices that the backend named for them. */
export const withDraftPrices = (lines: CartLine[], { lines: priced }: Pick<CheckoutSnapshot, 'lines'>): CartLine[] =>
  lines.map((line) => {
    const known = priced.find((other) => checkoutLineKey(other) === checkoutLineKey(line));
    return known ? { ...line, unitPriceMinor: known.unitPriceMinor } : line;
  });
