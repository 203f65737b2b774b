/*
 * Checks that a customs draft survives storing and loading, and that unusable ones are refused on
 * both sides. Each test has its own storage in memory, and some write to it directly to bring in
 * content that saving would not let through.
 */
import { createMemoryStorage } from '@/core/state/storage';
import type { CustomsDeclaration } from '@/features/shipment/customs/customsDeclaration';
import { loadCustomsDraft, saveCustomsDraft } from '@/features/shipment/customs/customsDraft';

/**
 * Unfinished on purpose: a draft may hold an empty name and zero amounts. Without a `lineId` its
 * key is the parcel's id, hence the 7 in the tables below.
 */
const line = { parcelId: '7', name: '', quantity: 0, unitValue: '', weightGrams: 0, originCountry: 'CN' };
const draft: CustomsDeclaration = { mode: 'SELF', currency: '', items: [line] };
/**
 * Written out and not imported, so that a changed prefix, which would leave stored drafts unfound,
 * fails here.
 */
const key = 'velmora.warehouse-customs.v1.';

test('an unfinished declaration comes back, but must be confirmed again', async () => {
  const storage = createMemoryStorage();
  const saved = { ...draft, unitWeights: { 7: '12' }, inventoryQuantities: { 7: 3 } };
  // The key is passed in but isn't part of `saved`, so the comparison below proves that it was
  // dropped.
  await saveCustomsDraft(storage, 'Mara/1 ü', { ...saved, confirmedKey: 'k' });
  expect(await storage.getItem(`${key}Mara%2F1%20%C3%BC`)).toContain('"ownerCustomerId":"Mara/1 ü"');
  expect(await loadCustomsDraft(storage, 'Mara/1 ü')).toEqual(saved);
  expect(await loadCustomsDraft(storage, 'Bo')).toBeNull();
  await saveCustomsDraft(storage, 'Mara/1 ü', { ...draft, mode: 'SYSTEM' });
  expect(await loadCustomsDraft(storage, 'Mara/1 ü')).toBeNull();
});

test('what can’t be read again is not stored', async () => {
  const storage = createMemoryStorage();
  await saveCustomsDraft(storage, 'c', draft);
  // The ids all differ, so only the number of lines can be the reason for the refusal.
  const lines = Array.from({ length: 101 }, (_, index) => ({ ...line, parcelId: `${index}` }));
  await expect(saveCustomsDraft(storage, 'c', { ...draft, items: lines })).rejects.toThrow('INVALID_CUSTOMS_DRAFT');
  // The refused save must leave the earlier draft in place.
  expect(await loadCustomsDraft(storage, 'c')).toMatchObject(draft);
});

// Each row breaks one rule. The filler lies outside the draft, so that only the length counts.
test.each<[string, object]>([
  ['another customer’s', { ownerCustomerId: 'Bo', draft }],
  ['two first lines for one parcel', { ownerCustomerId: 'c', draft: { ...draft, items: [line, line] } }],
  ['a weight for an unknown line', { ownerCustomerId: 'c', draft: { ...draft, unitWeights: { 8: '1' } } }],
  ['weights that are null', { ownerCustomerId: 'c', draft: { ...draft, unitWeights: null } }],
  ['half a piece', { ownerCustomerId: 'c', draft: { ...draft, inventoryQuantities: { 7: 0.5 } } }],
  ['too long', { ownerCustomerId: 'c', draft, filler: 'x'.repeat(100_000) }],
])('a stored draft is refused and kept: %s', async (_, stored) => {
  const storage = createMemoryStorage();
  await storage.setItem(`${key}c`, JSON.stringify(stored));
  await expect(loadCustomsDraft(storage, 'c')).rejects.toThrow('INVALID_CUSTOMS_DRAFT');
  expect(await storage.getItem(`${key}c`)).not.toBeNull();
});
