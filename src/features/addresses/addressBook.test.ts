/*
 * Checks how a reloaded address book settles whether a change was made, and how drafts are
 * prepared for the form and the backend. The table feeds `confirmedId` a write and the book loaded
 * after it, with "home" as the selected address throughout. An id means that the change is
 * confirmed, an empty text that nothing is left to select, and undefined that it was not made.
 */
import type { CustomerAddress } from '@/core/contracts/account';
import { type AddressWrite, confirmedId, draftOf, newDraft, normalizedDraft } from '@/features/addresses/addressBook';

/**
 * Version 3 is the starting point: without an answer, a change of this address counts as made if
 * the book shows a higher version and the draft's values.
 */
const home: CustomerAddress = {
  id: 'home',
  addressLabel: 'Home',
  receiver: 'Ann Lee',
  contact: '+16175550123',
  email: '',
  countryCode: 'US',
  province: 'MA',
  city: 'Boston',
  district: '',
  address: '12 Harbour Road',
  houseNo: '',
  postalCode: '02110',
  customsCode: '',
  identityNo: '',
  defaultAddress: true,
  status: 'active',
  version: 3,
};
const work = { ...home, id: 'work', city: 'Salem', defaultAddress: false };
const answer = { id: 'home', defaultAddress: true, status: 'active', version: 4 } as const;

/**
 * `movedHome` is how the book looks once `moved` has arrived: the new city and version 4.
 */
const moved = { ...draftOf(home), city: 'Quincy' };
const movedHome = { ...home, city: 'Quincy', version: 4 };
/**
 * Differs from `home` in the label alone. If the book has version 4 but still the label "Home",
 * someone else's change won, so a higher version is not proof enough.
 */
const relabelled = { ...draftOf(home), addressLabel: 'Office' };

// With an answer, the id in the book is enough; without one, the contents must match. A new
// address has no id to look for, so it is found by its contents, and `older` rules out a twin that
// existed before. An answered deletion counts even if the book still lists the address.
test.each<[string, AddressWrite, CustomerAddress[], string | undefined]>([
  ['an answered change', { kind: 'save', address: home, draft: moved, answer }, [movedHome, work], 'home'],
  ['a lost answer to a change that arrived', { kind: 'save', address: home, draft: moved }, [movedHome], 'home'],
  ['a change that never arrived', { kind: 'save', address: home, draft: moved }, [home, work], undefined],
  [
    'a change that lost to another phone',
    { kind: 'save', address: home, draft: relabelled },
    [{ ...home, version: 4 }],
    undefined,
  ],
  ['a change of an address that is gone', { kind: 'save', address: home, draft: moved }, [work], undefined],
  ['a lost answer to a new address', { kind: 'save', draft: draftOf(home) }, [work, home], 'home'],
  ['a new address that never arrived', { kind: 'save', draft: draftOf(home) }, [work], undefined],
  ['a new address that looks like an older one', { kind: 'save', draft: draftOf(home), older: ['home'] }, [home], undefined],
  ['a default that never arrived', { kind: 'default', address: work }, [home, work], undefined],
  ['a lost answer to a new default', { kind: 'default', address: work }, [{ ...work, defaultAddress: true }], 'work'],
  [
    'a deletion that the book still hides from us',
    { kind: 'delete', address: work, answer: { ...answer, id: 'work' } },
    [home, work],
    'home',
  ],
  ['the deletion of the selected address', { kind: 'delete', address: home, answer }, [work], ''],
  ['a deletion that never arrived', { kind: 'delete', address: work }, [home, work], undefined],
])('%s', (_, write, book, id) => expect(confirmedId(write, book, 'home')).toBe(id));

// The id comes from the answer, and the draft is not compared. `createAddressChanges` catches this
// error and reports the change as saved.
test('reports an error when the backend confirmed an address but doesn’t show it yet', () => {
  expect(() => confirmedId({ kind: 'save', draft: moved, answer }, [work], 'home')).toThrow('ADDRESS_NOT_VISIBLE');
});

// A deleted address doesn't count, so the next one is again the first and becomes the default.
// "QQ" is not a known country code and leaves the country empty.
test('a new address starts with the country of the selected one, and the first one is the default', () => {
  const norwegian = { ...home, countryCode: 'NO' };
  expect(newDraft([norwegian], 'home', 'CN')).toMatchObject({ countryCode: 'NO', defaultAddress: false });
  expect(newDraft([{ ...home, status: 'deleted' }], '', 'CN')).toMatchObject({ countryCode: 'CN', defaultAddress: true });
  expect(newDraft([], '', 'QQ').countryCode).toBe('');
});

test('shows a phone number in its usual format, and sends it in international form', () => {
  expect(draftOf(home).contact).toBe('(617) 555-0123');
  expect(normalizedDraft({ ...draftOf(home), receiver: ' Ann ' })).toMatchObject({ contact: '+16175550123', receiver: 'Ann' });
});
