import type { ShipmentQuote, ShipmentRoute, ShipmentService } from '@/core/contracts/shipping';
import type { Money } from '@/core/rules/money';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';

/** The prices that the packaging step compares: that of the chosen route, or those of all routes. */
export function offersFor(
  routes: readonly ShipmentRoute[],
  quote?: ShipmentQuote,
  offers: readonly ShipmentQuote[] = [],
): ShipmentQuote[] {
  if (quote) return [quote];
  return offers.length > 0 ? [...offers] : routes.flatMap((route) => (route.eligible ? [route.quote] : []));
}

export const outerPackagings = (quotes: readonly ShipmentQuote[]): string[] => [
  ...new Set(quotes.flatMap(({ packagingTypes = [] }) => packagingTypes)),
];

/** No route can be confirmed without one. */
export const needsPackaging = (quotes: readonly ShipmentQuote[]): boolean =>
  quotes.length > 0 && quotes.every(({ packagingTypes = [] }) => packagingTypes.length > 0);

/** Each service once. If routes describe it differently, the last description counts. */
export const protectionServices = (quotes: readonly ShipmentQuote[]): ShipmentService[] => [
  ...new Map(quotes.flatMap(({ services = [] }) => services).map((service) => [service.code, service])).values(),
];

export const isPackagingIncluded = (quotes: readonly ShipmentQuote[]): boolean =>
  quotes.length > 0 && quotes.every(({ packagingMinor }) => packagingMinor === 0);

/** What the chosen packaging and services cost, if this is the same on every route that offers them. */
export function packagingEstimate(
  routes: readonly ShipmentRoute[],
  { packagingType, serviceCodes }: ShipmentChoice,
  quote?: ShipmentQuote,
  offers?: readonly ShipmentQuote[],
): Money | undefined {
  const quotes = offersFor(routes, quote, offers).filter(
    ({ packagingTypes }) => packagingType === '' || packagingTypes?.includes(packagingType),
  );
  const currency = common(quotes.map((each) => each.currency));
  const packaging = common(quotes.map(({ packagingMinor }) => packagingMinor));
  if (!currency || packaging === undefined) return undefined;
  const services = [...new Set(serviceCodes)].map((code) => common(quotes.map((each) => priceOf(each, code))));
  const amountMinor = services.reduce<number>((sum, price) => sum + (price ?? NaN), packagingType === '' ? 0 : packaging);
  return Number.isNaN(amountMinor) ? undefined : { amountMinor, currency };
}

const priceOf = ({ services = [] }: ShipmentQuote, code: string) => services.find((service) => service.code === code)?.priceMinor;

/** The value that all entries have. Undefined if they differ, or if there are none. */
export const common = <T>(values: readonly T[]): T | undefined =>
  values.every((value) => value === values[0]) ? values[0] : undefined;
