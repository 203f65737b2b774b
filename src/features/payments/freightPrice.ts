import { isRetailBackedConsolidation } from '@/backend/repositories/retailParcel';
import type { PaymentMethodOption } from '@/core/contracts/payments';
import type { Consolidation } from '@/core/contracts/shipping';
import { type PaymentQuote, paymentQuoteForMethod } from '@/core/rules/money';

/** What is to be paid for a shipment. Without an amount and a currency it can't be. */
export type FreightPrice = { currency?: string; amount?: string; isPayable: boolean };

/** The freight of the chosen route, or what the packed parcel costs on top of it. */
export function shipmentPrice(shipment: Consolidation, supplement: boolean): FreightPrice {
  const { currency, amount, isDue } = supplement ? supplementOf(shipment) : freightOf(shipment);
  return { currency, amount, isPayable: isDue && Boolean(currency) && Number(amount) > 0 };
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
    amount: quote && (quote.payableMinor / 100).toFixed(2),
    isDue: status === 'awaiting_payment',
  };
}

export const isSamePrice = (a: FreightPrice, b: FreightPrice) =>
  a.isPayable === b.isPayable && a.currency === b.currency && a.amount === b.amount;

/** A shipment of purchased goods is paid from the wallet alone. */
export const methodsFor = (shipment: Consolidation, methods: PaymentMethodOption[]) =>
  isRetailBackedConsolidation(shipment) ? methods.filter(({ code }) => code === 'WALLET') : methods;

/** Nothing where the price of the method doesn't add up. */
export function methodQuote(method: PaymentMethodOption | undefined, { amount, currency }: FreightPrice): PaymentQuote | undefined {
  if (!method || !amount || !currency) return undefined;
  try {
    return paymentQuoteForMethod(method, amount, currency);
  } catch {
    return undefined;
  }
}

/** What the provider takes, as a share of the amount: "3.5%". */
export function feeShare(quote: PaymentQuote | undefined): string {
  const amount = Number(quote?.amount);
  return quote && amount > 0 ? `${Number(((Number(quote.serviceFee) / amount) * 100).toFixed(2))}%` : '—';
}
