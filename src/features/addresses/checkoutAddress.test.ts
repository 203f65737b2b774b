/*
 * Checks how an address typed at the checkout reaches the address book: it is found there,
 * corrects the selected address, or is added as a new one. Each case gives
 * `persistCheckoutAddress` a fake book and looks at which write was called and with what. The
 * typed addresses are variations of one saved address in its checkout form.
 */
import type { CustomerAddress } from '@/core/contracts/account';
import { persistCheckoutAddress, savedAddressDraft } from '@/features/addresses/checkoutAddress';
import { checkoutAddress } from '@/features/addresses/writtenAddress';

const saved: CustomerAddress = {
  id: 'a1',
  addressLabel: 'Home',
  receiver: 'Ann Lee',
  contact: '+12025550123',
  email: 'ann@example.com',
  countryCode: 'US',
  province: 'NY',
  city: 'New York',
  district: '',
  address: 'Main Street',
  houseNo: '12',
  postalCode: '10001',
  customsCode: 'T-1',
  identityNo: '',
  defaultAddress: false,
  status: 'active',
  version: 4,
};
const delivery = checkoutAddress(saved);

/**
 * The answers carry just id, default, status and version, as a summary does. The other fields of a
 * returned address must therefore come from the draft.
 */
function book(addresses: CustomerAddress[]) {
  const answer = { id: 'a9', defaultAddress: true, status: 'active', version: 1 } as const;
  return {
    listAddresses: jest.fn(async () => addresses),
    createAddress: jest.fn(async () => answer),
    updateAddress: jest.fn(async () => ({ ...answer, id: 'a1', version: 5 })),
  };
}
/**
 * The guard of a customer who stays signed in: it never throws.
 */
const stays = () => {};

// The checkout has one street line, "12, Main Street", for two saved fields. If it is unchanged,
// the saved fields are taken over instead of splitting the line again.
test('an unchanged street keeps its separate fields, and a changed one replaces them', () => {
  expect(delivery.line1).toBe('12, Main Street');
  expect(savedAddressDraft(delivery, saved, false)).toMatchObject({
    address: 'Main Street',
    houseNo: '12',
    addressLabel: 'Home',
  });
  // The customs code survives because the checkout doesn't ask for it, so it is taken from the
  // saved address.
  const moved = { ...delivery, line1: ' 7 High Street ', country: 'usa', phone: '(202) 555-0123' };
  expect(savedAddressDraft(moved, saved, false)).toMatchObject({
    address: '7 High Street',
    houseNo: '',
    countryCode: 'US',
    contact: '+12025550123',
    customsCode: 'T-1',
  });
});

// The country, the phone number and outer spaces are brought to one form before comparing. `toBe`
// expects the very object from the book, and the deleted twin before it must be skipped.
test('an address that is already in the address book isn’t saved again', async () => {
  const writer = book([{ ...saved, id: 'a0', status: 'deleted' }, saved]);
  const typed = { ...delivery, country: ' united states ', phone: '202-555-0123', city: 'New York ' };
  expect(await persistCheckoutAddress(writer, typed, undefined, stays)).toBe(saved);
  expect(writer.createAddress).not.toHaveBeenCalled();
});

test('the first address becomes the default, and a changed one is sent with the version that the customer saw', async () => {
  const empty = book([]);
  const kept = await persistCheckoutAddress(empty, { ...delivery, email: undefined }, undefined, stays);
  expect(empty.createAddress).toHaveBeenCalledWith(expect.objectContaining({ defaultAddress: true, email: '' }));
  expect(kept).toMatchObject({ id: 'a9', receiver: 'Ann Lee', customsCode: '', version: 1 });

  // The book is already at version 8, but the customer edited version 4. Sending 8 would hide that
  // the address has changed in between.
  const full = book([{ ...saved, version: 8 }]);
  await persistCheckoutAddress(full, { ...delivery, city: 'Albany' }, saved, stays);
  expect(full.updateAddress).toHaveBeenCalledWith(expect.objectContaining({ addressId: 'a1', expectedVersion: 4 }));
});

// The street differs in each row, so recipient, city and postal code would all have to match for a
// correction. The first two rows change one of them; in the last they are equal, but an empty
// postal code proves nothing.
test.each([
  ['a friend’s address', saved, { recipient: 'Bo Chen' }],
  ['the office', saved, { postalCode: '10017' }],
  ['the office in a city without postal codes', { ...saved, countryCode: 'HK', postalCode: '' }, {}],
])('%s is added, and doesn’t replace the customer’s home', async (_, home, typed) => {
  const writer = book([home]);
  const office = { ...checkoutAddress(home), line1: '7 High Street', ...typed };
  const kept = await persistCheckoutAddress(writer, office, home, stays);
  const added = { address: '7 High Street', defaultAddress: false };
  expect(writer.createAddress).toHaveBeenCalledWith(expect.objectContaining(added));
  // The customs code of the home address must not pass to the added one.
  expect(kept.customsCode).toBe('');
  expect(writer.updateAddress).not.toHaveBeenCalled();
});

// Either half is enough: in the first row everything but the street is the same, in the second the
// street is.
test.each([
  ['the street', { line1: '21, Main Street' }],
  ['the name, the city and the postal code', { recipient: 'Ann Li', city: 'Albany', postalCode: '12201' }],
])('whoever corrects %s has still one address', async (_, typed) => {
  const writer = book([saved]);
  await persistCheckoutAddress(writer, { ...delivery, ...typed }, saved, stays);
  expect(writer.updateAddress).toHaveBeenCalledWith(expect.objectContaining({ addressId: 'a1' }));
  expect(writer.createAddress).not.toHaveBeenCalled();
});

// "Atlantis" gives no country code, so the draft is refused. In the second row the unchanged
// street makes it a correction, but its address is not in the book.
test.each([
  ['a country that nobody knows', { ...delivery, country: 'Atlantis' }, undefined, [saved], 'INVALID_ADDRESS'],
  ['a saved address that is gone', { ...delivery, city: 'Albany' }, saved, [], 'ADDRESS_CHANGED'],
])('%s stops before anything is written', async (_, address, selected, addresses, code) => {
  const writer = book(addresses);
  await expect(persistCheckoutAddress(writer, address, selected, stays)).rejects.toThrow(code);
  expect(writer.createAddress).not.toHaveBeenCalled();
  expect(writer.updateAddress).not.toHaveBeenCalled();
});

// The code is kept because the saved address has the same one; typed without it, "QQ" would be
// refused. The new city is needed to cause a write at all.
test('keeps a saved country code that this app doesn’t know', async () => {
  const writer = book([{ ...saved, countryCode: 'QQ' }]);
  await persistCheckoutAddress(writer, { ...delivery, country: 'QQ', city: 'Albany' }, { ...saved, countryCode: 'QQ' }, stays);
  expect(writer.updateAddress).toHaveBeenCalledWith(
    expect.objectContaining({ address: expect.objectContaining({ countryCode: 'QQ' }) }),
  );
});

test('writes nothing for a customer who has signed out', async () => {
  const writer = book([]);
  // Passes before the book is loaded and throws afterwards, as if the customer had changed during
  // the request. This shows that the guard runs again between loading and writing.
  const guard = jest.fn(() => {
    if (writer.listAddresses.mock.calls.length) throw new Error('CHECKOUT_OWNER_CHANGED');
  });
  await expect(persistCheckoutAddress(writer, delivery, undefined, guard)).rejects.toThrow('CHECKOUT_OWNER_CHANGED');
  expect(writer.createAddress).not.toHaveBeenCalled();
});
