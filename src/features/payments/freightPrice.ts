import { isRetailBackedConsolidation } from '@/backend/repositories/retailParcel';
import type { PaymentMethodOption } from '@/core/contracts/payments';
import type { Consolidation } from '@/core/contracts/shipping';
import { decimalOf, type PaymentQuote, paymentQuoteForMethod } from '@/core/rules/money';
import { nothingDue } from '@/features/payments/nothingDue';

/** What the customer has to pay for a shipment. Without an amount and a currency, it can't be paid. */
type FreightPrice = {
  currency?: string;
  amount?: string;
  isPayable: boolean;
  /** A coupon covers the whole freight, so the customer only confirms the shipment. */
  isFree: boolean;
};

/** The freight of the chosen route, or the additional freight after the parcel was packed and measured. */
export function shipmentPrice(shipment: Consolidation, supplement: boolean): FreightPrice {
  const { currency, amount, isDue } = supplement ? supplementOf(shipment) : freightOf(shipment);
  const isPriced = isDue && Boolean(currency) && amount !== undefined;
  return {
    currency,
    amount,
    isPayable: isPriced && Number(amount) > 0,
    isFree: isPriced && Number(amount) === 0 && !supplement,
  };
}

function supplementOf({ freightSettlement }: Consolidation) {
  const { currency, amountDue: amount, status } = freightSettlement ?? {};
  return { currency, amount, isDue: status === 'SUPPLEMENT_REQUIRED' };
}

function freightOf({ status, routes, selectedRouteId, retailParcel }: Consolidation) {
  const route = routes.find(({ routeId }) => routeId === selectedRouteId);
  const quote = route?.eligible ? route.quote : undefined;
  return {
    currency: retailParcel?.currency ?? quote?.currency,
    amount: quote && decimalOf(quote.payableMinor),
    isDue: status === 'awaiting_payment',
  };
}

export const isSamePrice = (a: FreightPrice, b: FreightPrice) =>
  a.isPayable === b.isPayable && a.isFree === b.isFree && a.currency === b.currency && a.amount === b.amount;

/** A shipment of purchased goods can only be paid from the wallet. */
export const methodsFor = (shipment: Consolidation, methods: PaymentMethodOption[]) =>
  isRetailBackedConsolidation(shipment) ? methods.filter(({ code }) => code === 'WALLET') : methods;

/** Undefined if the customer has to pay, and the method has no price, or one that doesn't add up. */
export function methodQuote(
  method: PaymentMethodOption | undefined,
  { amount, currency, isFree }: FreightPrice,
): PaymentQuote | undefined {
  if (isFree && currency) return nothingDue(currency);
  if (!method || !amount || !currency) return undefined;
  try {
    return paymentQuoteForMethod(method, amount, currency);
  } catch {
    return undefined;
  }
}

/** The fee as a share of the amount, such as "3.5%". */
export function feeShare(quote: PaymentQuote | undefined): string {
  const amount = Number(quote?.amount);
  return quote && amount > 0 ? `${Number(((Number(quote.serviceFee) / amount) * 100).toFixed(2))}%` : '—';
}
