/*
 * Checks that a customer's service choices and notes survive storage, and that the same limits
 * hold when reading and when writing. A bad record makes the whole load or save fail, so no part
 * of it is used. The last table decides separately whether stored choices still fit the current
 * catalogue and the line's quantity.
 */
import { createMemoryStorage } from '@/core/state/storage';
import { checkoutServicesNeedReview, loadCheckoutEdits, saveCheckoutEdits } from '@/features/checkout/edits';

/**
 * These are the longest instructions that pass: 150 characters are stored here, and 151 are
 * refused below.
 */
const services = { 'p1:red-M': [{ serviceId: 's1', quantity: 2, instructions: 'x'.repeat(150) }] };
/**
 * Three photos are still accepted, while a fourth makes the record invalid.
 */
const notes = { 'p1:red-M': { note: 'x'.repeat(500), mediaIds: ['1', '2', '3'] } };

test('each customer finds their own choices again', async () => {
  const storage = createMemoryStorage();
  await saveCheckoutEdits(storage, 'ann+1@example', { services, notes });
  // The customer's id is escaped in the key, "+" as %2B and "@" as %40, but is stored unescaped as
  // the owner inside the record.
  expect(await storage.getItem('velmora.checkout-edits.ann%2B1%40example')).toContain('"ownerCustomerId":"ann+1@example"');
  expect(await loadCheckoutEdits(storage, 'ann+1@example')).toEqual({ ownerCustomerId: 'ann+1@example', services, notes });
  // Finding nothing stored is no error: the customer gets an empty record of their own.
  expect(await loadCheckoutEdits(storage, 'ben')).toEqual({ ownerCustomerId: 'ben', services: {}, notes: {} });
});

/**
 * The given fields are spread last, so each row spoils one part of a record that is otherwise
 * valid.
 */
const stored = (record: object) => JSON.stringify({ services, notes, ownerCustomerId: 'ann', ...record });

test.each([
  ['cut off', '{"services":'],
  ['of another customer', stored({ ownerCustomerId: 'ben' })],
  ['without services', stored({ services: null })],
  ['with a list of notes', stored({ notes: [] })],
  ['with half a service', stored({ services: { 'p1:red-M': [{ serviceId: 's1', quantity: 0.5 }] } })],
  ['with a fourth photo', stored({ notes: { 'p1:red-M': { note: '', mediaIds: ['1', '2', '3', '4'] } } })],
])('a record %s is refused whole', async (_, text) => {
  // The text is put into storage directly, because saveCheckoutEdits would refuse to write some of
  // these records.
  const storage = createMemoryStorage();
  await storage.setItem('velmora.checkout-edits.ann', text);
  await expect(loadCheckoutEdits(storage, 'ann')).rejects.toThrow('INVALID_CHECKOUT_EDITS');
});

test('what could not be read again is never written', async () => {
  const storage = createMemoryStorage();
  await saveCheckoutEdits(storage, 'ann', { services, notes });
  const tooLong = { 'p1:red-M': [{ serviceId: 's1', quantity: 1, instructions: 'x'.repeat(151) }] };
  await expect(saveCheckoutEdits(storage, 'ann', { services: tooLong, notes })).rejects.toThrow('INVALID_CHECKOUT_EDITS');
  // The refused save left the earlier record in place.
  expect(await loadCheckoutEdits(storage, 'ann')).toMatchObject({ services });
});

// The line has two pieces. A service priced per unit may be chosen up to twice, so a quantity of 2
// passes and 3 needs a review.
test.each([
  ['nothing at all', [], false],
  ['one for each piece', [{ serviceId: 'each', quantity: 2 }], false],
  ['more than there are pieces', [{ serviceId: 'each', quantity: 3 }], true],
  ['a service that is gone', [{ serviceId: 'gone', quantity: 1 }], true],
  ['a service that now needs a quote', [{ serviceId: 'quoted', quantity: 1 }], true],
  ['blank instructions where some are needed', [{ serviceId: 'told', quantity: 1, instructions: ' ' }], true],
  ['instructions where some are needed', [{ serviceId: 'told', quantity: 1, instructions: 'Keep the box' }], false],
])('a line with %s', (_, selections, expected) => {
  const service = { code: '', type: 'inspection', name: '', description: '', unitPriceMinor: 100, currency: 'USD', refundable: false } as const;
  // Whether instructions are needed is read from the JSON text in metadataJson, and a single space
  // doesn't count as instructions.
  const catalogue = [
    { ...service, id: 'each', pricingMode: 'per_unit' as const, requiresQuote: false, metadataJson: null },
    { ...service, id: 'quoted', pricingMode: 'per_line' as const, requiresQuote: true, metadataJson: null },
    { ...service, id: 'told', pricingMode: 'per_line' as const, requiresQuote: false, metadataJson: '{"instructionsRequired":true}' },
  ];
  expect(checkoutServicesNeedReview(catalogue, selections, { quantity: 2 })).toBe(expected);
});
