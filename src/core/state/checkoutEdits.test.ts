/*
 * Checks how a customer's choices at checkout are stored, and when they still apply. Saving and
 * loading share one validation, so the tests feed it both through `saveCheckoutEdits` and with
 * text put directly into the storage. The remaining tests need no storage: they compare a note
 * with the cart, and chosen services with a catalogue.
 */
import { mug } from '@/core/state/samples';
import { createMemoryStorage } from '@/core/state/storage';
import { checkoutServicesNeedReview, loadCheckoutEdits, newestNotes, saveCheckoutEdits } from '@/core/state/checkoutEdits';

/**
 * Instructions, note and photos are exactly at their limits of 150, 500 and 3, so storing them
 * also shows that the limits themselves are allowed.
 */
const services = { 'p1:red-M': [{ serviceId: 's1', quantity: 2, instructions: 'x'.repeat(150) }] };
const notes = { 'p1:red-M': { note: 'x'.repeat(500), mediaIds: ['1', '2', '3'] } };

test('stores the choices of each customer separately', async () => {
  const storage = createMemoryStorage();
  await saveCheckoutEdits(storage, 'ann+1@example', { services, notes });
  // The customer id is encoded in the key, where `+` becomes `%2B` and `@` becomes `%40`, but
  // stays as it is inside the record.
  expect(await storage.getItem('velmora.checkout-edits.ann%2B1%40example')).toContain('"ownerCustomerId":"ann+1@example"');
  expect(await loadCheckoutEdits(storage, 'ann+1@example')).toEqual({ ownerCustomerId: 'ann+1@example', services, notes });
  expect(await loadCheckoutEdits(storage, 'ben')).toEqual({ ownerCustomerId: 'ben', services: {}, notes: {} });
});

/**
 * `record` is spread last, so it replaces a valid field and the rest stays acceptable.
 */
const stored = (record: object) => JSON.stringify({ services, notes, ownerCustomerId: 'ann', ...record });

test.each([
  ['that is incomplete', '{"services":'],
  ['of another customer', stored({ ownerCustomerId: 'ben' })],
  ['without services', stored({ services: null })],
  ['with a list of notes', stored({ notes: [] })],
  ['with half a service', stored({ services: { 'p1:red-M': [{ serviceId: 's1', quantity: 0.5 }] } })],
  ['with a fourth photo', stored({ notes: { 'p1:red-M': { note: '', mediaIds: ['1', '2', '3', '4'] } } })],
])('refuses a stored record %s', async (_, text) => {
  const storage = createMemoryStorage();
  // Written past `saveCheckoutEdits`, which would refuse most of these records itself.
  await storage.setItem('velmora.checkout-edits.ann', text);
  await expect(loadCheckoutEdits(storage, 'ann')).rejects.toThrow('INVALID_CHECKOUT_EDITS');
});

test('does not store choices that it would refuse to read', async () => {
  const storage = createMemoryStorage();
  await saveCheckoutEdits(storage, 'ann', { services, notes });
  const tooLong = { 'p1:red-M': [{ serviceId: 's1', quantity: 1, instructions: 'x'.repeat(151) }] };
  await expect(saveCheckoutEdits(storage, 'ann', { services: tooLong, notes })).rejects.toThrow('INVALID_CHECKOUT_EDITS');
  // The check runs before the write, so the earlier record is still there.
  expect(await loadCheckoutEdits(storage, 'ann')).toMatchObject({ services });
});

test.each([
  ['that nothing has changed since', 'Wrap it', 'At checkout'],
  ['when the note in the cart is newer', 'Two boxes', undefined],
])('keeps a note from the checkout %s', (_, inCart, expected) => {
  // `replaced` is the cart's note at the time of writing. While the cart still says "Wrap it", the
  // checkout note counts; "Two boxes" differs, so the entry is left out and the lookup gives
  // `undefined`.
  const written = { note: 'At checkout', mediaIds: [], replaced: { note: 'Wrap it', mediaIds: [] } };
  expect(newestNotes({ 'mug:blue': written }, [{ ...mug, note: inCart }])['mug:blue']?.note).toBe(expected);
});

// The line has 2 items, so 2 of a service per unit fit and 3 are too many. Instructions of a
// single space count as missing, because they are trimmed.
test.each([
  ['no services', [], false],
  ['one service for each item', [{ serviceId: 'each', quantity: 2 }], false],
  ['more services than items', [{ serviceId: 'each', quantity: 3 }], true],
  ['a service that was removed', [{ serviceId: 'removed', quantity: 1 }], true],
  ['a service that now needs a quote', [{ serviceId: 'quoted', quantity: 1 }], true],
  ['a service without its required instructions', [{ serviceId: 'instructed', quantity: 1, instructions: ' ' }], true],
  ['a service with its required instructions', [{ serviceId: 'instructed', quantity: 1, instructions: 'Keep the box' }], false],
])('whether a line with %s needs a review', (_, selections, expected) => {
  const service = {
    code: '',
    type: 'inspection',
    name: '',
    description: '',
    unitPriceMinor: 100,
    currency: 'USD',
    refundable: false,
  } as const;
  // No entry has the id `removed`, which is how a service that is no longer offered looks to the
  // check.
  const catalogue = [
    { ...service, id: 'each', pricingMode: 'per_unit' as const, requiresQuote: false, metadataJson: null },
    { ...service, id: 'quoted', pricingMode: 'per_line' as const, requiresQuote: true, metadataJson: null },
    {
      ...service,
      id: 'instructed',
      pricingMode: 'per_line' as const,
      requiresQuote: false,
      metadataJson: '{"instructionsRequired":true}',
    },
  ];
  expect(checkoutServicesNeedReview(catalogue, selections, { quantity: 2 })).toBe(expected);
});
