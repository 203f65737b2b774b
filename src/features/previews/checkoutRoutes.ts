/*
 * Builds the shipping routes of the demo checkout. One complete quote, the standard air line, is
 * the base for each other route with a price: the builders copy it and replace what differs.
 * Routes without a price carry a reason and a few details instead of a quote. The finished list is
 * exported once, and a function derives the variant for a shipment without a destination, in the
 * same order. Nothing is calculated from weight or size, so prices in the texts and in the numbers
 * must be kept equal by hand.
 */
import type { EligibleRoute, ShipmentQuote, ShipmentRoute, UnavailableRoute } from '@/core/contracts/shipping';
import { demoInsurance } from '@/features/previews/checkoutInsurance';
import { designParcelProtection } from '@/features/previews/parcelProtection';

const DUTIES =
  'Duties & taxes excluded Destination coverage, restricted goods, batteries, customs declarations and additional charges require confirmation before live booking.';
const PROTOTYPE =
  'Prototype only: prices, transit times and parcel limits are demonstration data, not an official carrier quotation or confirmed Velmora partnership.';
const CONFIRMED_LATER = 'Confirmed with final route quotation';
/**
 * The routes that use this charge 2000 g, the 1800 g of the demo shipment rounded up to a started
 * kilogram. Those that use `BY_SIZE` charge 3000 g.
 */
const BY_WEIGHT = { weightMode: 'ACTUAL' };
const BY_SIZE = { weightMode: 'MAX' };
/**
 * DAP leaves duties and taxes to the recipient, in line with `DUTIES`. The routes share this one
 * object, so a change in it shows in all of them.
 */
const TAX = { mode: 'DAP' as const, requireTaxNo: false };

/**
 * Only words: no price is worked out from it. For 26.73 and 13.36 the text promises US$40.09 at 3
 * kg, while the quote stays at 2673 cents.
 */
const tariff = (first: string, more: string) =>
  `US$${first} through 2 kg, then US$${more} per additional started kg. This is not a live carrier quote.`;

/**
 * A field changed here also changes in each route made by `designRoute`, unless that route sets
 * it: currency, packaging types, services and insurance are all inherited. The base freight equals
 * the payable amount because the surcharges and the discount are zero.
 */
const standardAir: ShipmentQuote = {
  routeId: 'design-standard-air',
  routeName: 'Consolidated Air Line',
  carrierName: 'Velmora',
  tag: 'AIR FREIGHT',
  tax: TAX,
  currency: 'USD',
  chargeableWeightGrams: 2000,
  baseFreightMinor: 2673,
  payableMinor: 2673,
  fuelSurchargeMinor: 0,
  remoteFeeMinor: 0,
  packagingMinor: 0,
  storageTotalMinor: 0,
  discountMinor: 0,
  etaDays: { minimum: 5, maximum: 8 },
  estimated: true,
  channelManaged: true,
  quoteVersion: 'design-only:1',
  description: 'Combine warehouse items into one international shipment. Final packing measurements are confirmed by Velmora.',
  channelDetails: {
    billing: BY_WEIGHT,
    costPromise: { coverWeightOverage: true, refundSavingsToBalance: true },
    customerDetails: {
      title: 'Standard Air',
      transitDescription: 'Prototype estimate',
      confirmationText: CONFIRMED_LATER,
      information: `${tariff('26.73', '13.36')} ${DUTIES}`,
    },
  },
  packagingTypes: ['Soft Mailer', '5-Layer Corrugated Box', '7-Layer Corrugated Box'],
  services: [...designParcelProtection],
  insurance: demoInsurance,
};

/**
 * `freightMinor` and `days` are shorthand that never reaches the quote under these names. The id
 * and the name are required, or a route would silently keep those of the standard air line.
 */
type Design = Pick<ShipmentQuote, 'routeId' | 'routeName'> &
  Partial<ShipmentQuote> & { freightMinor: number; days: [minimum: number, maximum: number] };

/**
 * The order of the spreads decides: standard values first, then price and days, then whatever the
 * route gives itself. For ocean freight, 1336 becomes both base freight and payable amount, and
 * [25, 35] becomes the range of days. The copy is shallow, so a route with its own
 * `channelDetails` replaces them whole and loses the cost promise of the standard line.
 */
const designRoute = ({ freightMinor, days: [minimum, maximum], ...quote }: Design): EligibleRoute => ({
  routeId: quote.routeId,
  eligible: true,
  quote: {
    ...standardAir,
    baseFreightMinor: freightMinor,
    payableMinor: freightMinor,
    etaDays: { minimum, maximum },
    ...quote,
  },
});

const TRACKED = 'Tracked international delivery. Customs clearance and final acceptance depend on the goods and destination.';
const EXPRESS_LIMITS = '≤ 30 kg · Longest side ≤ 120 cm · Length + girth ≤ 300 cm';

/**
 * The id is the carrier's name in lower case, so each name may be used only once and shouldn't
 * contain spaces. The days feed both the range and the text: [4, 9] reads "4–9 business days".
 */
const express = (carrierName: string, routeName: string, freightMinor: number, days: Design['days']) =>
  designRoute({
    routeId: `design-${carrierName.toLowerCase()}`,
    routeName,
    carrierName,
    tag: 'EXPRESS FREIGHT',
    freightMinor,
    days,
    chargeableWeightGrams: 3000,
    description: TRACKED,
    channelDetails: {
      billing: BY_SIZE,
      customerDetails: {
        title: `${carrierName} · ${routeName}`,
        transitDescription: `${days.join('–')} business days`,
        confirmationText: EXPRESS_LIMITS,
        information: `${PROTOTYPE} ${DUTIES}`,
      },
    },
  });

const NO_RATE = 'No rate available for this shipment. Contact Support for a quote.';

/**
 * The range of 0 to 0 days is no estimate; the text says that a quote is required. `asPrototype`
 * can be called above its place because function declarations are hoisted. As an arrow function in
 * a constant it would fail while the module loads.
 */
const ems: UnavailableRoute = {
  routeId: 'design-ems',
  routeName: 'EMS · International Postal Express',
  eligible: false,
  reason: 'ROUTE_UNAVAILABLE',
  reasonDetail: NO_RATE,
  details: asPrototype({
    routeName: 'EMS · International Postal Express',
    carrierName: 'EMS',
    tag: 'AIR FREIGHT',
    chargeableWeightGrams: 2000,
    etaDays: { minimum: 0, maximum: 0 },
    description: TRACKED,
    tax: TAX,
    channelDetails: {
      billing: BY_WEIGHT,
      customerDetails: {
        title: 'EMS · International Postal Express',
        transitDescription: 'Quote required',
        confirmationText: EXPRESS_LIMITS,
        information: `${PROTOTYPE} ${DUTIES} ${NO_RATE}`,
      },
    },
  }),
};

/**
 * The checkout fixture compares against this exact id to report a restricted category, so rename
 * it in both places. The days appear as numbers and again in the text, and both have to be changed
 * together.
 */
const yunExpress: UnavailableRoute = {
  routeId: 'design-yunexpress',
  routeName: 'YunExpress · Apparel Air Line',
  eligible: false,
  reason: 'ROUTE_UNAVAILABLE',
  reasonDetail: 'Apparel only. Remove non-apparel items to use this route.',
  details: asPrototype({
    routeName: 'YunExpress · Apparel Air Line',
    carrierName: 'YunExpress',
    tag: 'AIR FREIGHT',
    chargeableWeightGrams: 3000,
    etaDays: { minimum: 7, maximum: 14 },
    description: 'Apparel-only route in this demo. Electronics and mixed shipments are not eligible.',
    tax: TAX,
    channelDetails: {
      billing: BY_SIZE,
      customerDetails: {
        title: 'YunExpress · Apparel Air Line',
        transitDescription: '7–14 business days',
        confirmationText: '≤ 5 kg · Longest side ≤ 60 cm · Length + girth ≤ 160 cm',
        information: `${PROTOTYPE} ${DUTIES} Apparel only; electronics and mixed shipments are not eligible.`,
      },
    },
  }),
};

/** Marks limits that no carrier has published. */
function asPrototype<Details>(details: Details): Details & { prototype: true } {
  // Returns a copy; the object passed in isn't marked.
  return { ...details, prototype: true };
}

const SEA_IS_DEMO =
  'Only the demonstration price and the 25–35 day estimate are confirmed. The name of the sea route is demonstration copy.';

/** Six routes with a price and two without, in the order in which the backend would recommend them. */
export const designRoutes: ShipmentRoute[] = [
  express('UPS', 'International Express', 6415, [4, 9]),
  express('FedEx', 'International Priority', 6948, [3, 7]),
  express('DHL', 'Express Worldwide', 7481, [3, 6]),
  ems,
  yunExpress,
  { routeId: standardAir.routeId, eligible: true, quote: standardAir },
  designRoute({
    routeId: 'design-priority-air',
    routeName: 'Priority Air Line',
    freightMinor: 3860,
    days: [5, 8],
    channelDetails: {
      billing: BY_WEIGHT,
      customerDetails: {
        title: 'Standard Air · checkout estimate',
        transitDescription: '5–8 days',
        confirmationText: CONFIRMED_LATER,
        information: `${tariff('38.60', '19.30')} ${DUTIES}`,
      },
    },
  }),
  designRoute({
    routeId: 'design-ocean',
    routeName: 'Consolidated Ocean Freight',
    tag: 'OCEAN FREIGHT',
    freightMinor: 1336,
    days: [25, 35],
    channelDetails: {
      billing: BY_WEIGHT,
      customerDetails: {
        title: 'Economy Sea · prototype label',
        transitDescription: '25–35 days',
        confirmationText: CONFIRMED_LATER,
        information: `US$13.36 through 2 kg, then US$6.68 per additional started kg. ${SEA_IS_DEMO} ${DUTIES} ${SEA_IS_DEMO}`,
      },
    },
  }),
];

/** The same routes as long as the customer hasn't chosen where the parcel goes. */
export const routesWithoutDestination = (): UnavailableRoute[] =>
  designRoutes.map((route) => {
    // `as const` keeps the two codes as literals, which the type of an unavailable route can
    // demand.
    const reason = { reason: 'DESTINATION_UNAVAILABLE', reasonDetail: 'DESTINATION_REQUIRED' } as const;
    // The new reason comes last and replaces the route's own, such as "Apparel only". Its details
    // stay.
    if (!route.eligible) return { ...route, ...reason };
    const { routeId, quote } = route;
    const { routeName, carrierName, tag, description, etaDays, chargeableWeightGrams, channelDetails, tax } = quote;
    // Copies what describes the route and leaves out what belongs to an offer: freight, totals,
    // packaging, services and insurance. No price can be shown before a destination is known.
    const details = { routeName, carrierName, tag, description, etaDays, chargeableWeightGrams, channelDetails, tax };
    return { routeId, routeName, eligible: false, ...reason, details };
  });
