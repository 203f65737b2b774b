/*
 * Adds up cart lines and works out the service fee, both in integer minor units. Bad input throws
 * an error code instead of giving a wrong amount. The two functions are independent: the fee isn't
 * part of the cart total.
 */
import { serviceFee } from '@/core/rules/orderAmounts';
import { isAmount, isCount } from '@/core/rules/values';

type CartTotalsRequest = {
  lines: readonly { unitPriceMinor: number; quantity: number }[];
  currency: string;
  /** Has no effect here: only the backend calculates discounts. */
  couponCode?: string;
};

export type CartTotals = { subtotalMinor: number; discountMinor: number; payableMinor: number; currency: string };

export function calculateCart({ lines, currency }: CartTotalsRequest): CartTotals {
  let subtotalMinor = 0;
  for (const { unitPriceMinor, quantity } of lines) {
    if (!isCount(quantity)) throw new Error('INVALID_QUANTITY');
    if (!isAmount(unitPriceMinor)) throw new Error('INVALID_UNIT_PRICE');
    subtotalMinor += unitPriceMinor * quantity;
    // Checked after every line, so the loop never goes on with a sum that is no longer exact.
    if (!isAmount(subtotalMinor)) throw new Error('CART_TOTAL_OVERFLOW');
  }
  return { subtotalMinor, discountMinor: 0, payableMinor: subtotalMinor, currency };
}

export function calculateRetailServiceFeeMinor(subtotalMinor: number): number {
  if (!isAmount(subtotalMinor)) throw new Error('INVALID_MERCHANDISE_SUBTOTAL');
  // The check above must come first, because BigInt() throws its own RangeError for a fraction
  // such as 0.5.
  return Number(serviceFee(BigInt(subtotalMinor)));
}
