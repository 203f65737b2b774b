/*
 * Checks the pure rules for choosing services: the starting list, changes to it, services that can
 * no longer be ordered, required instructions and the first state of the detail sheet. The tests
 * share five small services, each with a different rule, and look them up by id in one list. The
 * functions return new values, so no test has to reset anything for the next.
 */
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import {
  confirmedDraft,
  draftOf,
  findWithoutInstructions,
  startingChoices,
  unavailableChoices,
  withChoice,
} from '@/features/checkout/services/serviceChoices';

/**
 * Builds a complete service from an id and the few rules that a test cares about. The rules go in
 * as JSON text, the form in which a service carries them, so the tests run the real parsing too.
 * `fields` is spread last and overrides the defaults.
 */
const service = (id: string, rules: object, fields: Partial<RetailServiceDefinition> = {}): RetailServiceDefinition => ({
  id,
  code: id.toUpperCase(),
  type: 'inspection',
  name: id,
  description: '',
  pricingMode: 'per_line',
  unitPriceMinor: 500,
  currency: 'USD',
  requiresQuote: false,
  refundable: false,
  metadataJson: JSON.stringify(rules),
  ...fields,
});

const basic = service('basic', { included: true });
const check = service('check', { quantityMode: 'units' });
const photos = service('photos', { quantityMode: 'photos' });
const repack = service('repack', { instructionsRequired: true });
const custom = service('custom', {}, { requiresQuote: true });
const services = [basic, check, photos, repack, custom];

test('starts with the included services, and reduces the chosen ones to their limits', () => {
  // The product quantity is 3, so `check` drops from 5 to 3. `gone` is not in the catalogue, has
  // no limit to apply and keeps its 9. `basic` is included, so the customer's copy is replaced by
  // a fresh one without instructions, at the front.
  const chosen = [
    { serviceId: 'check', quantity: 5 },
    { serviceId: 'gone', quantity: 9 },
    { serviceId: 'basic', quantity: 1, instructions: 'dropped' },
  ];
  expect(startingChoices(services, chosen, 3)).toEqual([
    { serviceId: 'basic', quantity: 1 },
    { serviceId: 'check', quantity: 3 },
    { serviceId: 'gone', quantity: 9 },
  ]);
});

test('moves a changed service to the end, and removes it with a quantity of 0', () => {
  const choices = [
    { serviceId: 'check', quantity: 1 },
    { serviceId: 'photos', quantity: 2 },
  ];
  // `check` stood first and now stands last, which shows that it was taken out and added again,
  // not changed in place.
  expect(withChoice(choices, { serviceId: 'check', quantity: 2 }).at(-1)).toEqual({ serviceId: 'check', quantity: 2 });
  expect(withChoice(choices, { serviceId: 'check', quantity: 0 })).toEqual([{ serviceId: 'photos', quantity: 2 }]);
});

test('a service that was removed or now needs a quote cannot be ordered any more', () => {
  // `basic` is found and needs no quote, so it is left out of the result. `gone` is not found and
  // `custom` needs a quote, and both count as unavailable.
  const choices = ['basic', 'gone', 'custom'].map((serviceId) => ({ serviceId, quantity: 1 }));
  expect(unavailableChoices(services, choices).map(({ serviceId }) => serviceId)).toEqual(['gone', 'custom']);
});

test('requires instructions to add a service, but not to remove it', () => {
  // With a limit of 1 the tick decides the quantity, not the number in the draft. Spaces alone
  // count as no instructions. In the next case the missing tick turns quantity 1 into 0, and then
  // no instructions are needed.
  expect(confirmedDraft(repack, { quantity: 1, ticked: true, instructions: '  ' }, 1)).toBeUndefined();
  expect(confirmedDraft(repack, { quantity: 1, ticked: false, instructions: '' }, 1)).toMatchObject({ quantity: 0 });
  expect(confirmedDraft(repack, { quantity: 1, ticked: true, instructions: ' Keep the box ' }, 1)).toEqual({
    serviceId: 'repack',
    quantity: 1,
    instructions: 'Keep the box',
  });
  expect(findWithoutInstructions(services, [{ serviceId: 'repack', quantity: 1, instructions: ' ' }])).toBe(repack);
});

// Each row gives the service, the existing choice, whether the checkbox was used, and the expected
// draft. An existing choice wins over any proposal. The default of 2 fits the product quantity of
// 3 used below, so it stays 2 and also sets the tick.
test.each([
  ['a service that was opened with its checkbox', check, undefined, true, { quantity: 1, ticked: true }],
  ['a service that was opened with its name', check, undefined, false, { quantity: 0, ticked: false }],
  [
    'a service that is chosen already',
    check,
    { serviceId: 'check', quantity: 2, instructions: 'Seams' },
    false,
    { quantity: 2, ticked: true, instructions: 'Seams' },
  ],
  [
    'a service with a default quantity',
    service('video', { quantityMode: 'quantity', defaultQuantity: 2 }),
    undefined,
    false,
    { quantity: 2, ticked: true },
  ],
])('fills the detail sheet of %s', (_, opened, chosen, isTicked, expected) => {
  expect(draftOf(opened, chosen, 3, isTicked)).toMatchObject(expected);
});
