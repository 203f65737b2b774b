// The routes of international shipments: what they carry, and their prices.
import { FREIGHT_ROUTES } from '@/backend/mock/seeds/freight';
import { type FreightRoute, quoteFreightRoute } from '@/core/rules/freight';

import { CARRIERS, DAP, INSURANCES, PACKAGING, SERVICES, SIGNATURE, TAXES } from './freightOffers';
import { keep, scenario } from './state';
import { decimal, refuse, refuseInWords } from './wire';

type Body = Record<string, unknown>;

const rates = keep(() => ({ edition: 1 }));
const quoteVersion = () => `RATES-${rates.edition}`;

/** Changes all prices, so that quotes with the old prices are refused. */
scenario('new-rates', () => void (rates.edition += 1));

/** Batteries and similar goods are accepted only by the express route. */
const SENSITIVE = 'REPLICA_BRAND';

export const allRates = (body: Body) => FREIGHT_ROUTES.map((route) => rate(route, body));

/** The price of one route. Refuses a parcel that the route can't carry, and a quote with old prices. */
export function requireRate(body: Body) {
  const { routeCode, expectedQuoteVersion = quoteVersion() } = body;
  const route = FREIGHT_ROUTES.find(({ id }) => id === routeCode) ?? refuse(404, 404, 'No such route');
  if (expectedQuoteVersion !== quoteVersion()) refuseInWords('SHIPPING_QUOTE_VERSION_CHANGED', 'The rates have changed');
  const found = rate(route, body);
  return found.eligible ? found : refuseInWords('SHIPPING_ROUTE_NOT_ELIGIBLE', 'This route does not take the parcel');
}

function rate(route: FreightRoute, body: Body) {
  const length = (value: unknown) => (value === undefined ? undefined : Number(value));
  const quoted = quoteFreightRoute(route, {
    destinationCountry: String(body.destinationCountry),
    category: String(body.category ?? 'general'),
    actualWeightGrams: Math.round(Number(body.actualWeightKg) * 1000),
    lengthCm: length(body.lengthCm),
    widthCm: length(body.widthCm),
    heightCm: length(body.heightCm),
    remoteArea: false,
    packagingMinor: 0,
  });
  const terms = termsOf(route);
  const isSensitive = Array.isArray(body.attributeCodes) && body.attributeCodes.includes(SENSITIVE);
  if (isSensitive && route.id !== 'express') return { ...terms, eligible: false as const, reason: 'ATTRIBUTE_RESTRICTED' };
  if (!quoted.eligible) return { ...terms, eligible: false as const, reason: REASONS[quoted.reason] };
  const { chargeableWeightGrams, baseFreightMinor, fuelSurchargeMinor, payableMinor } = quoted.quote;
  return {
    ...terms,
    eligible: true as const,
    chargeableWeight: (chargeableWeightGrams / 1000).toFixed(3),
    baseFreight: decimal(baseFreightMinor),
    surchargeTotal: decimal(fuelSurchargeMinor),
    payableTotal: decimal(payableMinor),
    fees: [{ code: 'FUEL_SURCHARGE', amount: decimal(fuelSurchargeMinor) }],
  };
}

const REASONS = {
  DESTINATION_UNAVAILABLE: 'DESTINATION_UNSUPPORTED',
  ROUTE_UNAVAILABLE: 'CATEGORY_RESTRICTED',
  PARCEL_OVERSIZE: 'DIMENSIONS_OUT_OF_RANGE',
  PARCEL_OVERWEIGHT: 'WEIGHT_OUT_OF_RANGE',
};

function termsOf({ id, name, etaDays }: FreightRoute) {
  const [carrierName, tag, description] = CARRIERS.get(id) ?? [];
  const transit = `${etaDays.minimum}–${etaDays.maximum} days`;
  return {
    routeCode: id,
    routeName: name,
    currency: 'USD',
    carrierName,
    tag,
    description,
    transitDaysMin: etaDays.minimum,
    transitDaysMax: etaDays.maximum,
    quoteVersion: quoteVersion(),
    channelManaged: true,
    packagingTypes: PACKAGING,
    warnings: id === 'economy' ? ['There are no scans while the ship is at sea.'] : [],
    services: id === 'express' ? [...SERVICES, SIGNATURE] : SERVICES,
    insurance: INSURANCES,
    tax: { declarationCurrency: 'USD', declarationMin: '1', declarationLimit: '800', ...(TAXES.get(id) ?? DAP) },
    channelDetails: {
      carrierName,
      moneyScale: 2,
      billing: { weightMode: 'MAX_OF_ACTUAL_AND_VOLUME' },
      customerDetails: {
        title: name,
        transitDescription: transit,
        information: description,
        confirmationText: `Delivered within ${transit}`,
      },
      costPromise: { coverWeightOverage: false, refundSavingsToBalance: true },
    },
  };
}

export type Rate = ReturnType<typeof requireRate>;

/** The codes for all products of a shipment together. */
export const attributesOf = (titles: string[]) =>
  titles.some((title) => /battery|power bank|charger|电池|充电/i.test(title)) ? [SENSITIVE] : ['GENERAL_GOODS'];

/** The total price of a shipment with everything that was chosen for it. */
export function quote(found: Rate, body: Body, storageMinor: number, discountMinor = 0) {
  const { baseFreight, surchargeTotal, services, insurance, tax, ...route } = found;
  const address = Object(body.address) as Body;
  const chosen = Array.isArray(body.serviceCodes) ? body.serviceCodes : [];
  const declared = Number(address.declaredValue ?? 0);
  const offer = insurance.find(({ code }) => code === body.insuranceCode);
  const insured = offer?.declarationBased ? declared : Number(body.insuredValue ?? 0);

  const servicesMinor = services.reduce(
    (sum, { code, required, price }) => sum + (required || chosen.includes(code) ? minor(price) : 0),
    0,
  );
  const insuranceMinor = offer ? Math.max(Math.round(insured * 100 * Number(offer.rate)), minor(offer.minPremium)) : 0;
  const taxMinor =
    Math.round(declared * 100 * Number(tax.dutyRate)) +
    Math.round(declared * 100 * Number(tax.vatRate)) +
    minor(tax.clearanceFee);
  const fullMinor = minor(baseFreight) + minor(surchargeTotal) + servicesMinor + storageMinor + insuranceMinor + taxMinor;
  const routeSnapshot = { ...route, services, insurance, tax, name: found.routeName };
  return {
    routeCode: found.routeCode,
    currency: found.currency,
    chargeableWeight: found.chargeableWeight,
    baseFreight,
    surchargeTotal,
    serviceTotal: decimal(servicesMinor + storageMinor),
    insuranceTotal: decimal(insuranceMinor),
    dutyTotal: decimal(taxMinor),
    discountTotal: decimal(discountMinor),
    payableTotal: decimal(fullMinor - discountMinor),
    quoteVersion: found.quoteVersion,
    breakdown: JSON.stringify({ routeSnapshot, storageCharge: storageMinor > 0 ? { amount: decimal(storageMinor) } : undefined }),
  };
}

export const minor = (amount: string) => Math.round(Number(amount) * 100);
