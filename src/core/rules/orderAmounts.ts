import type { OrderAmounts } from '@/core/contracts/checkout';

export const SERVICE_FEE_PERCENT = 5n;

/** A share of the price of the goods, rounded half up. */
export const serviceFee = (subtotal: bigint): bigint => (subtotal * SERVICE_FEE_PERCENT + 50n) / 100n;

/** What the customer pays in the end. */
export const payable = (amounts: Omit<OrderAmounts, 'payableMinor'>): number =>
  amounts.subtotalMinor - amounts.discountMinor + amounts.inspectionFeeMinor + amounts.serviceFeeMinor;
