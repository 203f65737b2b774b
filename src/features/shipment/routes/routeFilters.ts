/*
 * Narrows and orders the routes offered for a parcel, and derives the carrier and the transport
 * that the filters compare. Sorting works on a copy and filtering follows, so the caller's array
 * keeps its order. Carrier names are brought to one spelling before they are listed or compared,
 * so a name picked from the list matches the routes it came from. Carrier and transport are read
 * from the quote of an available route or from the details of an unavailable one.
 */
import type { ShipmentQuote, ShipmentRoute } from '@/core/contracts/shipping';
import { shipmentFreightMinor } from '@/features/shipment/rules/fees';

type RouteSort = 'recommended' | 'price' | 'speed';
type Transport = 'express' | 'air' | 'ocean';

export type ShipmentRouteFilters = {
  sort: RouteSort;
  transport: 'all' | Transport;
  /** Names from `shipmentRouteCarriers`. Empty for all carriers. */
  carriers: string[];
  availableOnly: boolean;
};

export const DEFAULT_ROUTE_FILTERS: ShipmentRouteFilters = {
  sort: 'recommended',
  transport: 'all',
  carriers: [],
  availableOnly: false,
};

export function filterShipmentRoutes(routes: readonly ShipmentRoute[], filters: ShipmentRouteFilters): ShipmentRoute[] {
  const { sort, transport, carriers, availableOnly } = filters;
  // A route must pass all three conditions. Several carriers widen the result, since one match is
  // enough.
  return sortShipmentRoutes(routes, sort).filter(
    (route) =>
      (!availableOnly || route.eligible) &&
      (transport === 'all' || transport === shipmentRouteTransport(route)) &&
      (carriers.length === 0 || carriers.includes(shipmentRouteCarrier(route))),
  );
}

/** The order doesn't count as a filter. */
export const routeFilterCount = ({ transport, carriers, availableOnly }: ShipmentRouteFilters): number =>
  Number(transport !== 'all') + carriers.length + Number(availableOnly);

/** "recommended" keeps the backend's order. The others put unavailable routes last. */
export function sortShipmentRoutes(routes: readonly ShipmentRoute[], sort: RouteSort): ShipmentRoute[] {
  if (sort === 'recommended') return [...routes];
  const compare = sort === 'price' ? byPrice : bySpeed;
  // With a closed and b available this gives 1 - 0 = 1, which moves a back. Two unavailable routes
  // give 0 and keep the backend's order, because the sort is stable.
  return [...routes].sort((a, b) =>
    a.eligible && b.eligible ? compare(a.quote, b.quote) : Number(b.eligible) - Number(a.eligible),
  );
}

/**
 * Amounts in different currencies can't be compared, so routes are grouped by currency code first
 * and the price decides only within a group.
 */
const byPrice = (a: ShipmentQuote, b: ShipmentQuote) =>
  order(a.currency ?? '', b.currency ?? '') || order(shipmentFreightMinor(a), shipmentFreightMinor(b));

const bySpeed = (a: ShipmentQuote, b: ShipmentQuote) => order(leastDays(a), leastDays(b));

/**
 * A range such as 0 to 5 or 5 to 2 is unusable and becomes Infinity, which sorts last. 3 to 4
 * gives 3.
 */
const leastDays = ({ etaDays: { minimum, maximum } }: ShipmentQuote) => (minimum > 0 && maximum >= minimum ? minimum : Infinity);

/**
 * Not a subtraction, because Infinity - Infinity is NaN and two unknown times must count as equal.
 */
const order = <T extends string | number>(a: T, b: T) => (a === b ? 0 : a < b ? -1 : 1);

/** In the order in which the filter shows them. */
const KNOWN_CARRIERS = new Map([
  ['ups', 'UPS'],
  ['fedex', 'FedEx'],
  ['dhl', 'DHL'],
  ['ems', 'EMS'],
  ['yunexpress', 'YunExpress'],
  ['velmora', 'Velmora'],
]);

/** "Fed-Ex" and "FEDEX" are the same carrier. Empty if the route names none. */
export function shipmentRouteCarrier(route: ShipmentRoute): string {
  const terms = termsOf(route);
  const name = (terms?.carrierName || terms?.channelDetails?.carrierName || '').trim();
  // " Fed-Ex " is trimmed, reduced to "fedex" and found as "FedEx". A name without Latin letters
  // or digits leaves an empty key, finds nothing and stays as it was written.
  return KNOWN_CARRIERS.get(name.toLowerCase().replace(/[^a-z0-9]/g, '')) ?? name;
}

/** Each carrier once: first the known ones, then the others by name. */
export function shipmentRouteCarriers(routes: readonly ShipmentRoute[]): string[] {
  const names = new Set(routes.map(shipmentRouteCarrier).filter(Boolean));
  const known = [...KNOWN_CARRIERS.values()];
  // The names are already in their known spelling here, so comparing them with the map's values is
  // enough.
  const others = [...names].filter((name) => !known.includes(name));
  return [...known.filter((name) => names.has(name)), ...others.sort((a, b) => a.localeCompare(b))];
}

/**
 * The order of the checks decides for tags that name several: "AIR EXPRESS" is express, and "sea
 * and air" is ocean. The Chinese words stand outside the `\b` marks, which recognise only Latin
 * letters, digits and underscores as parts of words.
 */
export function shipmentRouteTransport(route: ShipmentRoute): Transport | 'unknown' {
  const tag = termsOf(route)?.tag ?? '';
  if (/\bexpress\b|快递/i.test(tag)) return 'express';
  if (/\b(ocean|sea)\b|海运/i.test(tag)) return 'ocean';
  if (/\bair\b|空运/i.test(tag)) return 'air';
  return 'unknown';
}

const termsOf = (route: ShipmentRoute) => (route.eligible ? route.quote : route.details);
