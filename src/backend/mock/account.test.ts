/*
 * Runs the in-memory account through its rules: versions that must match, a single default
 * address, ids that aren't used twice, and requests that succeed only once. The tests build their
 * own repository with `open`, change it step by step and read it back, so the order of the calls
 * within a test matters. Expected ids and versions follow from the one example address and the
 * profile that a new repository starts with.
 */
import { createAccountRepository } from '@/backend/mock/account';

/**
 * The wait resolves at once, and the state belongs to the new repository, so no test sees the
 * changes of another.
 */
const open = () => createAccountRepository(async () => {});
/**
 * Has just the fields that `merge` takes over without a fallback.
 */
const draft = { receiver: 'Ann', contact: '+1 213-555-0101', countryCode: 'US', address: '1 Example Street' };

test('a new default address replaces the old one', async () => {
  const account = open();
  expect(await account.createAddress({ ...draft, defaultAddress: true })).toEqual({
    id: 'address_002',
    defaultAddress: true,
    status: 'active',
    version: 1,
  });
  const defaults = (await account.listAddresses()).map(({ id, defaultAddress, version }) => [id, defaultAddress, version]);
  expect(defaults).toEqual([
    ['address_001', false, 2],
    ['address_002', true, 1],
  ]);
  // Version 2 is needed, because losing the default mark has already raised it from 1.
  await account.setDefaultAddress({ addressId: 'address_001', expectedVersion: 2 });
  expect((await account.getAddress('address_002')).defaultAddress).toBe(false);
});

test('a change clears missing fields, but keeps the label and the default', async () => {
  const account = open();
  await account.updateAddress({ addressId: 'address_001', expectedVersion: 1, address: draft });
  expect(await account.getAddress('address_001')).toMatchObject({
    ...draft,
    city: '',
    postalCode: '',
    addressLabel: 'Home',
    defaultAddress: true,
    version: 2,
  });
  // Version 1 was used up by the change above, so this one must fail and leave "Ann" in place.
  const stale = account.updateAddress({
    addressId: 'address_001',
    expectedVersion: 1,
    address: { ...draft, receiver: 'Bo' },
  });
  await expect(stale).rejects.toThrow('ADDRESS_VERSION_CONFLICT');
  expect((await account.getAddress('address_001')).receiver).toBe('Ann');
});

test('a deleted address is gone, and its id isn’t used again', async () => {
  const account = open();
  await account.createAddress(draft);
  await account.deleteAddress({ addressId: 'address_002', expectedVersion: 1 });
  await expect(account.getAddress('address_002')).rejects.toThrow('ADDRESS_NOT_FOUND');
  expect(await account.listAddresses()).toHaveLength(1);
  // The deleted entry still counts: the book holds two addresses, so the next number is 3.
  expect((await account.createAddress(draft)).id).toBe('address_003');
});

test('changes the profile only with its current version', async () => {
  const account = open();
  const summary = await account.updateProfile({ displayName: 'Ann', expectedVersion: 1 });
  expect(summary).toMatchObject({ displayName: 'Ann', version: 2 });
  // The answer to a change leaves out the contact data, which has to be read with `getProfile`.
  expect(summary).not.toHaveProperty('email');
  expect((await account.getProfile()).email).toBe('mara@example.com');
  await expect(account.updateProfile({ displayName: 'Bo', expectedVersion: 1 })).rejects.toThrow('CUSTOMER_VERSION_CONFLICT');
});

test('binds an identity only once', async () => {
  const account = open();
  // Objects inherit a property called "constructor", so a plain object as the store could seem to
  // know this provider before it was bound.
  const identity = { provider: 'constructor', externalId: 'x' };
  expect((await account.bindIdentity(identity)).id).toBe('identity_001');
  await expect(account.bindIdentity(identity)).rejects.toThrow('IDENTITY_ALREADY_BOUND');
  expect(await account.unbindIdentity(identity)).toEqual({ provider: 'constructor', status: 'REVOKED' });
  await expect(account.unbindIdentity(identity)).rejects.toThrow('IDENTITY_NOT_BOUND');
  expect((await account.bindIdentity(identity)).id).toBe('identity_002');
});

test('a request to close the account can be cancelled once', async () => {
  const account = open();
  await expect(account.requestCancellation({ reason: ' ' })).rejects.toThrow('INVALID_CANCELLATION_REASON');
  expect(await account.getCancellation()).toBeNull();
  expect(await account.requestCancellation({ reason: ' moving ' })).toMatchObject({
    reason: 'moving',
    status: 'cooling_off',
  });
  const abort = (requestId: string, expectedVersion: number) => account.abortCancellation({ requestId, expectedVersion });
  await expect(abort('other', 1)).rejects.toThrow('CANCELLATION_NOT_FOUND');
  // The id is right here, so the version is what fails.
  await expect(abort('cancellation_001', 2)).rejects.toThrow('CANCELLATION_VERSION_CONFLICT');
  expect(await abort('cancellation_001', 1)).toMatchObject({ status: 'cancelled', version: 2 });
  // Version 2 is current after the cancellation, so this call gets past the version check and
  // fails on the status.
  await expect(abort('cancellation_001', 2)).rejects.toThrow('CANCELLATION_STATE_CONFLICT');
  // The stored request is returned as it is, even when cancelled, and the new reason is ignored.
  expect(await account.requestCancellation({ reason: 'again' })).toMatchObject({
    reason: 'moving',
    status: 'cancelled',
  });
});

test('a verification accepts only its code', async () => {
  const account = open();
  const start = (target: string) => account.startVerification({ channel: 'phone', target });
  await expect(start('  ')).rejects.toThrow('INVALID_VERIFICATION_TARGET');
  expect((await start('+1 213-555-0101')).id).toBe('verification_phone');
  await expect(account.confirmVerification({ channel: 'phone', code: '000000' })).rejects.toThrow('INVALID_VERIFICATION_CODE');
  expect((await account.confirmVerification({ channel: 'phone', code: '246810' })).channel).toBe('phone');
});
