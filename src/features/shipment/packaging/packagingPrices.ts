/*
 * Turns the prices in a set of quotes into short labels, for one service or for the outer
 * packaging. `common` decides whether the quotes agree: a value that all of them share is shown as
 * money, and anything else becomes "Varies by route".
 */
import type { ShipmentQuote, ShipmentService } from '@/core/contracts/shipping';
import { type Language, texts } from '@/core/rules/texts';
import { common, isPackagingIncluded } from '@/features/shipment/packaging/packagingOptions';
import { shipmentMoney } from '@/ui/shipment/money';

/** The price of a service if it is the same on every route that offers it. */
export function servicePrice(quotes: readonly ShipmentQuote[], code: string, language: Language): string {
  const text = packagingTexts[language];
  // Each match takes along the currency of its quote, as a service is priced without one.
  const found = quotes.flatMap(({ currency, services = [] }) =>
    services.filter((service) => service.code === code).map((service) => ({ ...service, currency })),
  );
  const currency = common(found.map((entry) => entry.currency));
  // This also covers a service that no quote offers, since `common` gives undefined for an empty
  // list.
  if (!currency) return text.varies;
  const from = common(found.map(({ startingPriceMinor }) => startingPriceMinor));
  // A shared starting price goes before the plain price. The test is against undefined, so a
  // starting price of 0 counts too.
  if (from !== undefined) return text.from(shipmentMoney(from, currency));
  const price = common(found.map(({ priceMinor }) => priceMinor));
  return price === undefined ? text.varies : shipmentMoney(price, currency);
}

/**
 * Packaging at 300 on two routes with one currency shows that amount. With 0 and 300 it varies,
 * because "Included" needs 0 on every quote. An empty list also gives "Varies by route".
 */
export function packagingPrice(quotes: readonly ShipmentQuote[], language: Language): string {
  const text = packagingTexts[language];
  if (isPackagingIncluded(quotes)) return text.included;
  const currency = common(quotes.map((quote) => quote.currency));
  const price = common(quotes.map(({ packagingMinor }) => packagingMinor));
  return currency && price !== undefined ? shipmentMoney(price, currency) : text.varies;
}

/** What stands below the name of a service. */
export function unitOf({ unitLabel }: ShipmentService, isRequired: boolean, language: Language): string {
  const text = packagingTexts[language];
  return unitLabel || (isRequired ? text.required : text.optional);
}

export const packagingTexts = texts({
  included: ['Included', '已包含'],
  varies: ['Varies by route', '随线路确认'],
  from: [(amount: string) => `From ${amount}`, (amount) => `起 ${amount}`],
  required: ['Required by route', '线路必选'],
  optional: ['Optional', '可选'],
});
