import type { ShipmentRoute } from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { boughtIn, boughtKey, referenceKey } from '@/core/rules/boughtParcels';
import type { Money } from '@/core/rules/money';
import { chosenQuote, draftQuoteOf, selectedRows, type ShipmentCheckoutState } from '@/features/shipment/checkout/checkoutState';
import type { BoughtGoods } from '@/features/shipment/checkout/loadShipment';
import { packagingEstimate } from '@/features/shipment/packaging/packagingOptions';
import type { ShipmentPurchaseValue } from '@/features/shipment/review/breakdownFigures';
import { shipmentFees } from '@/features/shipment/rules/fees';

type State = ShipmentCheckoutState;

const money = (amountMinor: number, currency?: string): Money | undefined => (currency ? { amountMinor, currency } : undefined);

/** What packaging and services cost as far as it is known before a route is chosen. */
export const packagingCharge = (state: State): Money | undefined =>
  packagingEstimate(state.routes, state.choice, chosenQuote(state), state.offers);

/** A price that offers everything that was chosen. It stands in for a route until the customer chooses one. */
export function referenceQuote(state: State) {
  const { routes, offers, choice } = state;
  const currency = packagingCharge(state)?.currency;
  const candidates = [chosenQuote(state), ...routes.map((route) => (route.eligible ? route.quote : undefined)), ...offers];
  return candidates.find(
    (quote) =>
      quote !== undefined &&
      (!currency || quote.currency === currency) &&
      (!choice.packagingType || quote.packagingTypes?.includes(choice.packagingType)) &&
      choice.serviceCodes.every((code) => quote.services?.some((service) => service.code === code)),
  );
}

/** The shipment exists, but its price is not known yet. */
export const isQuoteMissing = (state: State): boolean => state.step === 4 && state.draft !== undefined && !draftQuoteOf(state);

export const isRoutePending = (state: State): boolean => !draftQuoteOf(state) && (!chosenQuote(state) || isQuoteMissing(state));

/** What the customer pays for the shipment, as far as it is known. */
export function shipmentTotal(state: State): Money | undefined {
  const [stored, quote] = [draftQuoteOf(state), chosenQuote(state)];
  if (stored?.currency) return money(stored.payableMinor, stored.currency);
  return quote && money(shipmentFees(quote, state.choice).total, quote.currency);
}

/** What the selected goods cost. Undefined if one of them wasn't bought in the app, or in another currency. */
export function purchaseOf(state: State): ShipmentPurchaseValue | undefined {
  const details = selectedRows(state).map(({ retail }) => retail);
  const currency = details[0]?.item.currency;
  if (!currency || details.some((detail) => detail?.item.currency !== currency)) return undefined;
  return {
    amountMinor: details.reduce((sum, detail) => sum + (detail?.item.totalPriceMinor ?? 0), 0),
    currency,
    paid: details.every((detail) => detail?.fulfillment.status === 'ready_for_consolidation'),
  };
}

/**
 * The backend adds the fee for storage when it creates the shipment. For bought goods it is known before, so the customer
 * sees the same total all the way.
 */
export function withStorage(routes: ShipmentRoute[], parcels: WarehouseItem[], { items = [] }: BoughtGoods): ShipmentRoute[] {
  const shipped = new Set(parcels.flatMap(boughtIn).map(referenceKey));
  const stored = items.flatMap((item) => (shipped.has(boughtKey(item)) && item.storage) || []);
  return routes.map((route) => {
    if (!route.eligible) return route;
    const { quote } = route;
    const fees = stored.map(({ currency, payableFeeMinor }) => (currency === quote.currency ? Math.round(payableFeeMinor) : 0));
    const storageTotalMinor = fees.reduce((sum, fee) => sum + fee, 0);
    if (storageTotalMinor === 0) return route;
    return { ...route, quote: { ...quote, storageTotalMinor, payableMinor: quote.payableMinor + storageTotalMinor } };
  });
}
