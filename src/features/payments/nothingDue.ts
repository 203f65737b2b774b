import type { PaymentQuote } from '@/core/rules/money';

/** The price when a coupon covers everything. The customer needs no payment method, and only confirms. */
export const nothingDue = (currency: string): PaymentQuote => ({
  amount: '0.00',
  currency,
  serviceFee: '0.00',
  totalAmount: '0.00',
});

/** If the backend opens a payment in any case, this method ends it at once: the wallet gives 0.00. */
export const METHOD_FOR_NOTHING = 'WALLET';
