/*
 * Checks how the metadata of a service becomes a complete set of rules, and how limits, price
 * labels and fees follow from it. The cases start from one plain service and change it by copying:
 * rules are remembered per object, so a service changed in place would keep its earlier rules.
 */
import {
  includedServiceSelections,
  retailServiceRules,
  selectedServicesFee,
  serviceQuantityLimit,
  serviceUnitLabel,
} from '@/core/rules/retailServices';

const plain = {
  id: 'repack',
  code: 'REPACK',
  description: 'A new box',
  pricingMode: 'per_line' as const,
  unitPriceMinor: 500,
  metadataJson: null,
};
/**
 * Without metadata, this service gets the mode "units", so its limit is the quantity of the
 * product.
 */
const perUnit = { ...plain, pricingMode: 'per_unit' as const };
const withRules = (rules: object, service: typeof plain | typeof perUnit = plain) => ({
  ...service,
  metadataJson: JSON.stringify(rules),
});

/**
 * "not JSON" fails to parse, and null counts as "{}". The array, "null" and "7" are valid JSON but
 * no plain objects, so they give no fields: the flag inside the array has no effect.
 */
const damaged = [null, '', 'not JSON', '[{"included":true}]', 'null', '7'];
test.each(damaged)('a service with the rules %j has the defaults', (metadataJson) =>
  expect(retailServiceRules({ ...plain, metadataJson })).toMatchObject({
    included: false,
    category: 'inspection',
    quantityMode: 'line',
    maxQuantity: 2147483647,
    limitToProduct: false,
    defaultQuantity: 0,
    unitLabel: 'flat fee',
    instructionsEnabled: true,
    instructionsMaxLength: 150,
    instructionsRequired: false,
    introduction: 'A new box',
    effectImageUrl: '',
  }),
);

// Only the listed fields are compared. "constructor" must not find a property that plain objects
// inherit, and String() would throw for an object whose toString is no function. 7.9 is cut to 7,
// while -0.5 is first rounded down to -1 and then raised to 0.
test.each([
  [{ quantityMode: 'photos' }, { maxQuantity: 20, unitLabel: 'photo', limitToProduct: false }],
  [{ quantityMode: 'photos', maxQuantity: null }, { maxQuantity: 2147483647 }],
  [{ quantityMode: 'constructor' }, { quantityMode: 'constructor', unitLabel: 'flat fee' }],
  [
    { quantityMode: { toString: 1 }, category: 3 },
    { quantityMode: '{"toString":1}', category: '3' },
  ],
  [{ maxQuantity: -4 }, { maxQuantity: 1 }],
  [
    { maxQuantity: 7.9, defaultQuantity: -0.5 },
    { maxQuantity: 7, defaultQuantity: 0 },
  ],
  [{ maxQuantity: '7' }, { maxQuantity: 2147483647 }],
  [{ instructionsMaxLength: 9000 }, { instructionsMaxLength: 5000 }],
  [{ instructionsMaxLength: 0 }, { instructionsMaxLength: 1 }],
  [{ included: true }, { included: true, instructionsEnabled: false }],
  [
    { included: true, instructionsRequired: true },
    { included: true, instructionsEnabled: false },
  ],
  [{ included: true, instructionsEnabled: true }, { instructionsEnabled: true }],
  [
    { included: 'true', highlight: 1 },
    { included: false, highlight: false },
  ],
  [
    { introduction: '', unitLabel: '', notice: 5 },
    { introduction: 'A new box', unitLabel: 'flat fee', notice: '' },
  ],
])('%j reads as %j', (given, rules) => expect(retailServiceRules(withRules(given))).toMatchObject(rules));

// The code decides here, although the metadata says false. The plain service has neither the code
// nor the flag, so it is left out.
test('basic inspection is always included', () => {
  const basic = { ...withRules({ included: false }), id: 'basic', code: 'INSPECTION_BASIC' };
  expect(includedServiceSelections([plain, basic])).toEqual([{ serviceId: 'basic', quantity: 1 }]);
});

// The pattern ignores case, and an accepted address comes back as it was written. One that starts
// with "//" would lead to another host.
test.each([
  ['HTTPS://media.example/a.jpg', true],
  ['/Backend-API/public/retail-service-media/a.jpg', true],
  ['/public/retail-service-media/a.jpg', true],
  ['//media.example/a.jpg', false],
  ['/public/other/a.jpg', false],
  ['javascript:alert(1)', false],
])('media from %s: %s', (address, accepted) =>
  expect(retailServiceRules(withRules({ exampleVideoUrl: address })).exampleVideoUrl).toBe(accepted ? address : ''),
);

// Number.MAX_SAFE_INTEGER is 2 ** 53 - 1, so at a price of 2 ** 52 a second piece would already
// exceed it.
test.each([
  ['a line takes one', plain, 1],
  ['units follow the product', perUnit, 3],
  ['unless the rules free them', withRules({ limitToProduct: false, maxQuantity: 12 }, perUnit), 12],
  ['a total stays exact', { ...withRules({ quantityMode: 'quantity' }), unitPriceMinor: 2 ** 52 }, 1],
  ['a free one has no limit', { ...withRules({ quantityMode: 'quantity' }), unitPriceMinor: 0 }, 2147483647],
])('of a product line of 3, %s', (_, service, limit) => expect(serviceQuantityLimit(service, 3)).toBe(limit));

// A label without a Chinese form is shown as it is.
test.each([
  [plain, '', ''],
  [perUnit, ' / item', ' / 件'],
  [withRules({ quantityMode: 'photos' }), ' / photo', ' / 张'],
  [withRules({ unitLabel: 'constructor' }), ' / constructor', ' / constructor'],
  [withRules({ unitLabel: 'included' }), '', ''],
])('%j is priced%s', (service, english, chinese) =>
  expect([serviceUnitLabel(service), serviceUnitLabel(service, true)]).toEqual([english, chinese]),
);

// 3 * 500 is 1500, and the service that isn't listed adds 0.
test('the fee counts listed services only', () =>
  expect(
    selectedServicesFee(
      [plain],
      [
        { serviceId: 'repack', quantity: 3 },
        { serviceId: 'gone', quantity: 9 },
      ],
    ),
  ).toBe(1500));
