import type { CartLine } from '@/core/contracts/cart';
import type { CheckoutSnapshot, OrderAmounts, ServiceSelection } from '@/core/contracts/checkout';
import type { CheckoutCouponOption, RetailServiceDefinition } from '@/core/contracts/retail';
import { calculateCart, calculateRetailServiceFeeMinor } from '@/core/rules/cartTotals';
import { checkoutLineKey } from '@/core/rules/checkoutLines';
import { isSameCoupon } from '@/core/rules/couponCodes';
import { payable } from '@/core/rules/orderAmounts';
import { selectedServicesFee } from '@/core/rules/retailServices';

/** Everything that affects the price of the order. */
export type Priced = {
  customerId: string | null;
  currency: string;
  lines: CartLine[];
  /** By line key. A line without an entry has the included services. */
  services: Record<string, ServiceSelection[]>;
  couponCode: string | null;
};

/** The cart's coupon, if it is valid for this order. */
export const appliedCoupon = (
  coupons: readonly CheckoutCouponOption[],
  { couponCode, currency }: Pick<Priced, 'couponCode' | 'currency'>,
): CheckoutCouponOption | undefined =>
  coupons.find((coupon) => coupon.eligible && coupon.currency === currency && isSameCoupon(coupon.code, couponCode));

/** An estimate. The backend calculates the final amounts when the order is placed. */
export function estimatedAmounts(
  { currency, lines, services: chosen }: Priced,
  catalogue: readonly RetailServiceDefinition[],
  included: readonly ServiceSelection[],
  coupon: Pick<CheckoutCouponOption, 'discountMinor'> | undefined,
): OrderAmounts {
  const { subtotalMinor } = calculateCart({ lines, currency });
  const serviceFeeMinor = calculateRetailServiceFeeMinor(subtotalMinor);
  const inspectionFeeMinor = lines
    .map((line) => selectedServicesFee(catalogue, chosen[checkoutLineKey(line)] ?? included))
    .reduce((sum, fee) => sum + fee, 0);
  const discountMinor = coupon?.discountMinor ?? 0;
  const amounts = { subtotalMinor, discountMinor, inspectionFeeMinor, serviceFeeMinor };
  return { ...amounts, payableMinor: payable(amounts) };
}

/** Changes when something changes that affects the price. */
export const fingerprint = ({ customerId, currency, lines, services, couponCode }: Priced): string =>
  JSON.stringify({ customerId, currency, lines, services, couponCode });

/** Takes the prices from the checkout draft. It has no prices in yuan, so a changed price is shown without one. */
export const withDraftPrices = (lines: CartLine[], { lines: priced }: Pick<CheckoutSnapshot, 'lines'>): CartLine[] =>
  lines.map((line) => {
    const known = priced.find((other) => checkoutLineKey(other) === checkoutLineKey(line));
    if (!known || known.unitPriceMinor === line.unitPriceMinor) return line;
    return { ...line, unitPriceMinor: known.unitPriceMinor, referencePriceCnyMinor: undefined };
  });
