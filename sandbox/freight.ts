// The prices of international shipments.
import { GENERAL } from './freightAttributes';
import { insurancesFor, servicesFor } from './freightOffers';
import { FREIGHT_ROUTES, type FreightRoute } from './freightRoutes';
import { borderCosts, declaredIn, taxesOf } from './freightTaxes';
import { keep, scenario } from './state';
import { decimal, refuse, refuseInWords } from './wire';

type Body = Record<string, unknown>;

/**
 * Edition 1 has the plain prices. It is a field of an object because the scenario below changes it
 * in place.
 */
const rates = keep(() => ({ edition: 1 }));
/**
 * A function, because the edition can change while the server runs: "RATES-1" becomes "RATES-2"
 * after one raise.
 */
const quoteVersion = () => `RATES-${rates.edition}`;

/** Raises all prices by 5 %, so that quotes with the old prices are refused. */
scenario('new-rates', () => void (rates.edition += 1));

/** Prices follow the distance. The tariffs are those for the United States. */
const DISTANCES = new Map([
  ['JP', 0.6],
  ['AU', 0.9],
  ['DE', 1.1],
  ['FR', 1.1],
  ['GB', 1.15],
]);

/**
 * Routes that don't take the parcel stay in the list, with `eligible: false` and a reason. The
 * order is that of `FREIGHT_ROUTES`.
 */
export const allRates = (body: Body) => FREIGHT_ROUTES.map((route) => rate(route, body));

/** The price of one route. Refuses a parcel that the route can't carry, and a quote with old prices. */
export function requireRate(body: Body) {
  // A request that names no version gets the current one here, so it passes the check below.
  const { routeCode, expectedQuoteVersion = quoteVersion() } = body;
  const route = FREIGHT_ROUTES.find(({ id }) => id === routeCode) ?? refuse(404, 404, 'No such route');
  // Checked before the price is worked out: a customer who saw "RATES-1" must not pay the prices
  // of "RATES-2" unasked.
  if (expectedQuoteVersion !== quoteVersion()) refuseInWords('SHIPPING_QUOTE_VERSION_CHANGED', 'The rates have changed');
  const found = rate(route, body);
  return found.eligible ? found : refuseInWords('SHIPPING_ROUTE_NOT_ELIGIBLE', 'This route does not take the parcel');
}

/**
 * Taken from `requireRate` and not from `rate`, so it is the eligible form alone. `quote` can
 * therefore read the prices without checking `eligible` again.
 */
type Rate = ReturnType<typeof requireRate>;

function rate(route: FreightRoute, body: Body) {
  const parcel = measured(body);
  const grams = chargeable(route, parcel);
  // Kilograms with three decimals: 1250 g becomes "1.250". The terms are built before the parcel
  // is judged, because a refused route is also shown with them.
  const terms = { ...termsOf(route, grams), chargeableWeight: (grams / 1000).toFixed(3) };
  const reason = refusalOf(route, body, parcel);
  if (reason) return { ...terms, eligible: false as const, reason };
  const { firstGrams, firstMinor, stepGrams, stepMinor } = route.tariff;
  // A step that has begun counts in full: 1250 g with 500 g first and steps of 500 g make 2 steps.
  // Without the lower bound of 0, a parcel of 100 g on a route with steps of 200 g would have -2
  // steps and cost less than the first price.
  const steps = Math.ceil(Math.max(0, grams - firstGrams) / stepGrams);
  // Countries that aren't in the map count as 1, and so does a request without a destination.
  const distance = DISTANCES.get(String(body.destinationCountry)) ?? 1;
  // Each edition adds 5 % of the first prices, not of the last ones: edition 3 has the factor
  // 1.10. Standard Air with 1250 g to DE costs (1240 + 2 × 360) × 1.1 = 2156 cents in edition 1.
  const baseMinor = Math.round((firstMinor + steps * stepMinor) * distance * (1 + (rates.edition - 1) / 20));
  // Fuel is a share of the freight that is already rounded, and is itself rounded up: 8 % of 2156
  // is 172.48, so 173 cents.
  const fuelMinor = Math.ceil(baseMinor * route.fuel);
  // A fixed amount: distance, edition and fuel don't change it.
  const operationMinor = route.operationMinor ?? 0;
  return {
    ...terms,
    eligible: true as const,
    baseFreight: decimal(baseMinor),
    surchargeTotal: decimal(fuelMinor),
    operationFee: decimal(operationMinor),
    payableTotal: decimal(baseMinor + fuelMinor + operationMinor),
    fees: fuelMinor > 0 ? [{ code: 'FUEL_SURCHARGE', amount: decimal(fuelMinor) }] : [],
  };
}

type Measured = ReturnType<typeof measured>;

/** A parcel without measures is a flat one. */
function measured({ actualWeightKg, lengthCm, widthCm, heightCm }: Body) {
  // Longest side first, so the request can name the sides in any order. A missing side counts as
  // 0.
  const sides = [lengthCm, widthCm, heightCm].map((side) => Number(side ?? 0)).sort((a, b) => b - a);
  // A box of 20 × 40 × 30 cm has a longest side of 40 and a volume of 24,000. Its `girth` is 40 +
  // 2 × (30 + 20) = 140, which includes the length, as the limits of the routes do.
  const [longest = 0, middle = 0, shortest = 0] = sides;
  return {
    grams: Math.round(Number(actualWeightKg) * 1000),
    volume: longest * middle * shortest,
    longest,
    girth: longest + 2 * (middle + shortest),
  };
}

function chargeable({ weightMode, divisor }: FreightRoute, { grams, volume }: Measured): number {
  // The box of 24,000 cm³ counts as 4000 g with a divisor of 6000.
  const volumetric = Math.ceil((volume / divisor) * 1000);
  // Without measures there is no volume, and a route that charges by volume would charge for 0 g.
  // The real weight takes its place.
  if (weightMode === 'ACTUAL' || volume === 0) return grams;
  return weightMode === 'MAX' ? Math.max(grams, volumetric) : volumetric;
}

/** Why the route doesn't take the parcel, or null. Without a destination, as in a preview, its rules don't apply. */
function refusalOf(route: FreightRoute, body: Body, { grams, longest, girth }: Measured): string | null {
  // The first rule that is broken gives the reason, so the order below decides what the customer
  // reads when several are broken.
  const { limits, postalCodes, countries } = route;
  const { destinationCountry, postalCode, category, packageType, attributeCodes } = body;
  if (route.isExpired) return 'ROUTE_EXPIRED';
  if (destinationCountry !== undefined && !countries.includes(String(destinationCountry))) return 'DESTINATION_UNSUPPORTED';
  // Asks for the code before the next line tests it, so that a customer who left it out isn't told
  // that the area is unsupported.
  if (destinationCountry !== undefined && postalCodes && !postalCode) return 'POSTAL_CODE_REQUIRED';
  if (postalCode && postalCodes && !postalCodes.test(String(postalCode))) return 'POSTAL_CODE_UNSUPPORTED';
  if (route.onlyDocuments && packageType !== 'D') return 'PACKAGING_RESTRICTED';
  if (route.onlyCategory && category !== route.onlyCategory) return 'CATEGORY_RESTRICTED';
  // A restricted category needs a route with a `takes` list, even if the request names no
  // attributes.
  if (!takes(route, attributeCodes) || (category === 'restricted' && !route.takes)) return 'ATTRIBUTE_RESTRICTED';
  // This is the real weight, not the chargeable one: a light but large box is stopped by its
  // measures below. A parcel of exactly the limit passes.
  if (grams > limits.grams) return 'WEIGHT_OUT_OF_RANGE';
  if (longest > limits.longestCm) return 'DIMENSIONS_OUT_OF_RANGE';
  return girth > limits.girthCm ? 'GIRTH_OUT_OF_RANGE' : null;
}

/** Whether the route carries goods with all of these attributes. */
export const takes = (route: Pick<FreightRoute, 'takes'>, codes: unknown) =>
  !Array.isArray(codes) || codes.every((code) => code === GENERAL || route.takes?.includes(code));

function termsOf(route: FreightRoute, grams: number) {
  // `followsWeight` gets a default so that both promises below are true or false, never undefined.
  const { id, name, carrier, tag, description, information, days, followsWeight = false } = route;
  return {
    routeCode: id,
    routeName: name,
    currency: 'USD',
    carrierName: carrier,
    tag,
    description,
    transitDaysMin: days[0],
    transitDaysMax: days[1],
    quoteVersion: quoteVersion(),
    channelManaged: true,
    packagingTypes: route.packaging,
    warnings: route.warnings ?? [],
    services: servicesFor(route.services, route.serviceFactor, grams),
    insurance: insurancesFor(route.insurance),
    tax: taxesOf(route.tax),
    channelDetails: {
      carrierName: carrier,
      moneyScale: 2,
      billing: { weightMode: route.weightMode },
      customerDetails: { title: name, information },
      costPromise: { coverWeightOverage: followsWeight, refundSavingsToBalance: followsWeight },
    },
  };
}

/** The total price of a shipment with everything that was chosen for it. */
export function quote(found: Rate, body: Body, storageMinor: number, discountMinor = 0) {
  // The prices are taken out by name, and what remains in `route` goes into the snapshot below.
  // Services, insurance and tax are put back there with everything on offer, not just what was
  // chosen.
  const { baseFreight, surchargeTotal, operationFee, services, insurance, tax, ...route } = found;
  // `Object(undefined)` is an empty object, so a quote without an address works, with a declared
  // value of 0.
  const address = Object(body.address) as Body;
  const declared = Number(address.declaredValue ?? 0);
  const chosen = Array.isArray(body.serviceCodes) ? body.serviceCodes : [];
  // Required services are charged even if nobody chose them. Codes that the route doesn't have are
  // passed over here; `checkChoice` is what refuses them.
  const added = services.filter(({ code, required }) => required || chosen.includes(code));
  const { offer, insured } = insuranceIn(found, body);

  // Freight with fuel and operation fee. It serves the border costs, and isn't added to the total
  // as it stands.
  const freightMinor = minor(found.payableTotal);
  const servicesMinor = added.reduce((sum, { price }) => sum + minor(price), 0) + minor(operationFee) + storageMinor;
  // An insured value of 50 at a rate of 0.015 gives 75 cents, so a minimum of "1.00" raises it to
  // 100. An offer without a minimum costs its percentage.
  const insuranceMinor = offer ? Math.max(Math.round(insured * 100 * Number(offer.rate)), minor(offer.minPremium ?? '0')) : 0;
  const border = borderCosts(tax, declared, freightMinor);
  // Added up from its parts and not from `freightMinor`, because the operation fee is already in
  // `servicesMinor` and would count twice.
  const fullMinor = minor(baseFreight) + minor(surchargeTotal) + servicesMinor + insuranceMinor + border.totalMinor;
  return {
    routeCode: found.routeCode,
    currency: found.currency,
    chargeableWeight: found.chargeableWeight,
    baseFreight,
    surchargeTotal,
    serviceTotal: decimal(servicesMinor),
    insuranceTotal: decimal(insuranceMinor),
    dutyTotal: decimal(border.totalMinor),
    discountTotal: decimal(discountMinor),
    payableTotal: decimal(fullMinor - discountMinor),
    quoteVersion: found.quoteVersion,
    breakdown: JSON.stringify({
      routeSnapshot: { ...route, services, insurance, tax, name: found.routeName },
      operationFee,
      storageCharge: storageMinor > 0 ? { amount: decimal(storageMinor) } : undefined,
      items: found.fees,
      taxSettlement: { customFees: border.customFees },
    }),
  };
}

/** The chosen insurance, if there is one, and the insured value. */
export function insuranceIn({ insurance, tax }: Pick<Rate, 'insurance' | 'tax'>, body: Body) {
  const offer = insurance.find(({ code }) => code === body.insuranceCode);
  const declared = Number(Object(body.address).declaredValue ?? 0);
  // An offer based on the declaration ignores `insuredValue` from the request. Without an offer,
  // `insured` still holds that value, so look at `offer` first.
  return { offer, insured: offer?.declarationBased ? declaredIn(tax, declared) : Number(body.insuredValue ?? 0) };
}

/** Refuses what the route doesn't offer. */
export function checkChoice({ services, insurance, packagingTypes, tax }: Rate, body: Body): void {
  const { packagingType, taxNo } = Object(body.address) as Body;
  const codes = Array.isArray(body.serviceCodes) ? body.serviceCodes : [];
  const isKnown = (list: { code: string }[], wanted: unknown) => list.some(({ code }) => code === wanted);
  // Choices that are left out or empty pass here and below: this refuses wrong choices, not
  // missing ones.
  if (packagingType && !packagingTypes.includes(String(packagingType)))
    refuseInWords('SHIPPING_PACKAGING_UNSUPPORTED', 'This route does not take this packaging');
  if (!codes.every((code) => isKnown(services, code)))
    refuseInWords('SHIPPING_SERVICE_UNSUPPORTED', 'This route does not offer one of the services');
  if (body.insuranceCode && !isKnown(insurance, body.insuranceCode))
    refuseInWords('SHIPPING_INSURANCE_UNSUPPORTED', 'This route does not offer this insurance');
  // Waits for an address, so that prices can be shown before the customer has entered one.
  if (body.address && tax.requireTaxNo && !taxNo)
    refuseInWords('SHIPPING_TAX_NUMBER_REQUIRED', 'Customs need the tax number of the recipient');
}

/**
 * Rounds because fractions aren't exact in binary: 1.15 × 100 is slightly less than 115.
 */
export const minor = (amount: string) => Math.round(Number(amount) * 100);
