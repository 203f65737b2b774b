/*
 * Checks shipmentValidation against small variations of one valid shipment, so that a returned
 * fault can be traced to the single thing a case changed. The samples supply the parcel, address
 * and route, and the helpers cover, insured, tax and declare lay a case's changes over them. The
 * faults come in a fixed order, so a case has to pass the earlier checks to reach its own. The
 * last test covers the choice that a route starts with.
 */
import type { ShipmentInsuranceOffer, ShipmentQuote, ShipmentTaxTerms } from '@/core/contracts/shipping';
import { type CustomsDeclaration, customsKey, SYSTEM_DECLARATION } from '@/features/shipment/customs/customsDeclaration';
import { EMPTY_CHOICE, initialShipmentChoice, type ShipmentChoice } from '@/features/shipment/rules/choice';
import { shipmentValidation } from '@/features/shipment/rules/validation';
import { germanAddress, readyItem, routeQuote } from '@/features/shipment/samples';

/**
 * Three received pieces let the customs cases split a parcel over lines. The sample's qc is spread
 * again because an override replaces the whole nested object.
 */
const items = [readyItem({ qc: { ...readyItem().qc, receivedQuantity: 3 } })];
/**
 * A null insuranceCode would stop validation at 'insurance'; this value counts as a decision
 * against cover and skips the coverage check.
 */
const declined = { ...EMPTY_CHOICE, insuranceCode: '' };

/**
 * The case's choice is spread after declined, so it can set insuranceCode back to null or to an
 * offer.
 */
const check = (quote: Partial<ShipmentQuote> = {}, choice: Partial<ShipmentChoice> = {}, customs = SYSTEM_DECLARATION) =>
  shipmentValidation(items, germanAddress(), routeQuote(quote), { ...declined, ...choice }, customs);

test('names the first thing that is missing', () => {
  // As a tuple, it can be spread into the last three parameters; a plain array type would not
  // compile there.
  const all = [routeQuote(), declined, SYSTEM_DECLARATION] as const;
  expect(shipmentValidation([], undefined, ...all)).toBe('items');
  expect(shipmentValidation(items, undefined, ...all)).toBe('address');
  expect(shipmentValidation([readyItem({ status: 'qc_pending' })], germanAddress(), ...all)).toBe('inventory');
  expect(shipmentValidation(items, germanAddress(), undefined, declined, SYSTEM_DECLARATION)).toBe('route');
  expect(shipmentValidation(items, germanAddress(), ...all)).toBeUndefined();
});

const cover = (fields: Partial<ShipmentInsuranceOffer> = {}): Partial<ShipmentQuote> => ({
  insurance: [{ code: 'full', name: 'Full', type: 'LOSS', rate: '0.02', defaultSelected: false, maxCoverage: '500', ...fields }],
});
/**
 * Leaving insuranceTypes undefined passes even if the offer lists risks, while an empty array
 * counts as having chosen none of them.
 */
const insured = (insuredValue: string, insuranceTypes?: ShipmentChoice['insuranceTypes']) => ({
  insuranceCode: 'full',
  insuredValue,
  insuranceTypes,
});
const seal = { code: 'seal', name: 'Seal', priceMinor: 1, required: true };

// Amounts are compared in full units: 500 equals the maximum and passes, 500.01 is above it. The
// sample quote is in USD, which is why an offer in EUR is refused.
test.each<[string, Partial<ShipmentQuote>, Partial<ShipmentChoice>, string | undefined]>([
  ['a price without a currency', { currency: undefined }, {}, 'route'],
  ['a managed price without its version', { channelManaged: true }, {}, 'route'],
  ['no packaging chosen', { packagingTypes: ['box', 'bag'] }, {}, 'packaging'],
  ['a required service is missing', { services: [seal] }, {}, 'services'],
  ['a service that this route lacks', {}, { serviceCodes: ['seal'] }, 'services'],
  ['the route needs a tax number', { tax: { requireTaxNo: true } }, {}, 'taxNumber'],
  ['insurance is undecided', cover(), { insuranceCode: null }, 'insurance'],
  ['up to the highest cover', cover(), insured('500'), undefined],
  ['above it', cover(), insured('500.01'), 'coverage'],
  ['three decimals', cover(), insured('1.234'), 'coverage'],
  ['an offer in another currency', cover({ currency: 'EUR' }), insured('5'), 'coverage'],
  ['no risk chosen', cover({ types: ['loss', 'damage'] }), insured('5', []), 'coverage'],
  ['a risk that isn’t covered', cover({ types: ['loss'] }), insured('5', ['damage']), 'coverage'],
])('%s', (_, quote, choice, fault) => expect(check(quote, choice)).toBe(fault));

/**
 * The duty rate of 0.1 makes the route taxed unless the mode is EXEMPT, so a blank value is then
 * refused.
 */
const tax = (fields: Partial<ShipmentTaxTerms>) => ({ tax: { requireTaxNo: false, dutyRate: 0.1, ...fields } });

// Zero lies within the default bounds of 0 and Infinity, so isDeclarableValue has to refuse it.
// Both limits are inclusive: 100 passes a limit of 100.
test.each([
  ['exempt', tax({ mode: 'EXEMPT' }), '', undefined],
  ['taxed', tax({ mode: 'DAP' }), '', 'declaredValue'],
  ['zero', tax({ mode: 'DAP' }), '0', 'declaredValue'],
  ['below the smallest value', tax({ declarationMin: '10' }), '9.99', 'declaredValue'],
  ['above the limit', tax({ declarationLimit: '100' }), '100.01', 'declaredValue'],
  ['at the limit', tax({ declarationLimit: '100' }), '100', undefined],
])('a declared value: %s', (_, quote, declaredValue, fault) => expect(check(quote, { declaredValue })).toBe(fault));

describe('the customer’s own declaration', () => {
  const line = { parcelId: '1', name: 'Mug', quantity: 1, unitValue: '4.5', weightGrams: 400, originCountry: 'CN' };
  // The quantities 1 and 2 add up to the three received pieces.
  const lines = [line, { ...line, lineId: '1-line-1', quantity: 2 }];
  const declare = (changes: Partial<CustomsDeclaration> = {}): CustomsDeclaration => {
    const declaration = { mode: 'SELF' as const, currency: 'USD', items: lines, ...changes };
    // The key is made from the changed currency and items, so a case fails for its own reason and
    // not for a stale confirmation. Spreading the declaration last still lets a case bring its own
    // confirmedKey.
    return { confirmedKey: customsKey(items, declaration.currency, declaration.items), ...declaration };
  };

  // The cases without value or weight use quantity 3 to keep the piece count right.
  test.each<[string, Partial<CustomsDeclaration>, string | undefined]>([
    ['two lines for one parcel', {}, undefined],
    ['a piece is missing', { items: [line] }, 'customs'],
    ['another parcel', { items: [...lines, { ...line, parcelId: '9' }] }, 'customs'],
    ['no value', { items: [{ ...line, quantity: 3, unitValue: '0' }] }, 'customs'],
    ['no weight', { items: [{ ...line, quantity: 3, weightGrams: 0 }] }, 'customs'],
    ['another currency than the route’s', { currency: 'EUR' }, 'customs'],
    ['not confirmed since the last change', { confirmedKey: customsKey(items, 'USD', [line]) }, 'customs'],
  ])('%s', (_, changes, fault) => expect(check({}, {}, declare(changes))).toBe(fault));
});

test('a route without alternatives is chosen completely', () => {
  const quote = routeQuote({ packagingTypes: ['box'], services: [seal, { ...seal, code: 'film', required: false }] });
  // The optional film stays unchosen: toMatchObject ignores further fields of the choice, but
  // compares the array in full.
  expect(initialShipmentChoice(quote)).toMatchObject({ packagingType: 'box', serviceCodes: ['seal'] });
});
