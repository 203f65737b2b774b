/*
 * Checks the packaging rules that work on several routes at once: the estimate before a route is
 * chosen, the agreement of prices, the lookup of pictures and the splitting of pricing texts.
 * Small builders make a valid service or route, and each case overrides only the fields it is
 * about.
 */
import type { ShipmentQuote, ShipmentRoute, ShipmentService } from '@/core/contracts/shipping';
import { packagingEstimate } from '@/features/shipment/packaging/packagingOptions';
import { packagingPrice, servicePrice } from '@/features/shipment/packaging/packagingPrices';
import { packagingImage } from '@/features/shipment/packaging/packagingTexts';
import { splitPricing } from '@/features/shipment/packaging/splitPricing';
import { EMPTY_CHOICE } from '@/features/shipment/rules/choice';
import { routeQuote } from '@/features/shipment/samples';
import { packagingAssets } from '@/ui/assets/packaging';

const film = (fields: Partial<ShipmentService> = {}) => ({
  code: 'film',
  name: 'Film',
  priceMinor: 200,
  required: false,
  ...fields,
});
const route = (fields: Partial<ShipmentQuote>): ShipmentRoute => ({ routeId: 'r', eligible: true, quote: routeQuote(fields) });

/**
 * The box route has no film. It may therefore count only in the case where no packaging is chosen,
 * and there it makes the estimate unknown.
 */
const [bag, box] = [route({ packagingTypes: ['bag'], services: [film()] }), route({ packagingTypes: ['box'] })];
/**
 * The code is listed twice on purpose: the estimate must be 200, not 400.
 */
const choice = { ...EMPTY_CHOICE, packagingType: 'bag', serviceCodes: ['film', 'film'] };

test.each([
  ['only routes with this packaging count, and a service counts once', [bag, box], choice, { amountMinor: 200, currency: 'USD' }],
  ['a route without the service', [bag, box], { ...choice, packagingType: '' }, undefined],
  ['two currencies', [bag, route({ packagingTypes: ['bag'], services: [film()], currency: 'CNY' })], choice, undefined],
  ['packaging that costs something', [route({ packagingMinor: 50 })], EMPTY_CHOICE, { amountMinor: 0, currency: 'USD' }],
  ['no route', [], EMPTY_CHOICE, undefined],
])('what is known before a route is chosen: %s', (_, routes, chosen, expected) =>
  expect(packagingEstimate(routes, chosen)).toEqual(expected),
);

test('a price is shown only if all routes agree on it', () => {
  // Makes one quote for each service passed in, so the number of arguments is the number of routes
  // compared.
  const price = (...services: ShipmentService[]) =>
    servicePrice(
      services.map((service) => routeQuote({ services: [service] })),
      'film',
      'en',
    );
  expect(price(film(), film())).toBe('US$2.00');
  expect(price(film(), film({ priceMinor: 300 }))).toBe('Varies by route');
  expect(price(film({ startingPriceMinor: 223 }), film({ startingPriceMinor: 223 }))).toBe('From US$2.23');
  // Only one route has a starting price, but both have a priceMinor of 200, so the plain price is
  // shown without "From".
  expect(price(film({ startingPriceMinor: 223 }), film())).toBe('US$2.00');
  expect(price()).toBe('Varies by route');
  expect(packagingPrice([routeQuote()], 'en')).toBe('Included');
});

// 'constructor' is a property that every plain object inherits. The lookup must still give
// undefined for it, not the inherited function.
test('finds the picture of a packaging under each of its names', () => {
  expect(['5_Layer Box', 'HARD CARDBOARD', 'constructor'].map(packagingImage)).toEqual([
    packagingAssets['corrugated-5'],
    packagingAssets['corrugated-7'],
    undefined,
  ]);
});

// A line with just a space still counts as blank between the paragraphs, and the later paragraphs
// keep the blank line between them. toEqual ignores undefined fields, so a missing weightNote may
// also be present as undefined.
test.each([
  ['Per box.', { pricingNote: 'Per box.' }],
  [
    'Added packing weight: 20 g\n \n\nPer box.\n\nNo tax.',
    { weightNote: 'Added packing weight: 20 g', pricingNote: 'Per box.\n\nNo tax.' },
  ],
])('splits %j', (text, parts) => expect(splitPricing(text)).toEqual(parts));
