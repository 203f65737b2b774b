/*
 * Checks how the account repository turns answers of the backend into its own types and what it
 * sends. A script maps a method and path to an answer, and sent collects the requests, so a test
 * can compare both directions without a network. Many cases use incomplete or malformed answers,
 * which must lead to defaults, a dropped row or an error.
 */
import { envelope, refusal, type Script, scriptedClient } from '@/backend/client/scripted';
import { createAccountRepository } from '@/backend/repositories/account';

const addresses = '/client/customers/me/addresses';
const over = (script: Script) => {
  const { client, sent } = scriptedClient(script);
  return { account: createAccountRepository(client), sent };
};

// The version may arrive as text or with a fraction and becomes a whole number, or 0 when it is
// missing. The status constructor is unknown, but plain objects inherit a property of that name,
// so a careless lookup would find it. It must become active.
test.each([
  [
    { status: 'MERGED', version: '7' },
    { status: 'merged', version: 7 },
  ],
  [
    { status: 'constructor', version: 7.9 },
    { status: 'active', version: 7 },
  ],
  [{ email: null }, { email: '', version: 0 }],
])('a profile with %j has %j', async (change, shown) => {
  const { account } = over({ 'GET /client/customers/me': envelope({ id: 'c1', ...change }) });
  expect(await account.getProfile()).toMatchObject(shown);
});

test('sends only the changed fields of the profile', async () => {
  const { account, sent } = over({ 'PUT /client/customers/me': envelope({ id: 'c1', version: 2 }) });
  expect(await account.updateProfile({ expectedVersion: 1, displayName: 'Ann' })).toMatchObject({ id: 'c1', version: 2 });
  // The comparison is exact, so a field that wasn't changed must not be sent with a value.
  expect(sent[0]?.body).toEqual({ expectedVersion: 1, displayName: 'Ann' });
});

describe('the address book', () => {
  test('shows the valid addresses', async () => {
    // The first row is dropped because its id is a number. In the second, the text true doesn't
    // count as a boolean, and a status in small letters isn't recognised, so both fall back to
    // their defaults.
    const rows: unknown[] = [{ id: 12 }, { id: 'a1', defaultAddress: 'true', status: 'deleted' }];
    const { account } = over({ [`GET ${addresses}`]: () => envelope(rows) });
    expect(await account.listAddresses()).toMatchObject([{ id: 'a1', defaultAddress: false, status: 'active', city: '' }]);
  });

  test('sends a new address with all fields', async () => {
    const { account, sent } = over({ [`POST ${addresses}`]: envelope({ id: 'a1' }) });
    await account.createAddress({ receiver: 'Ann', contact: '+1', countryCode: 'US', address: '1 Main St' });
    // A new address has no earlier version, so 0 is sent. Fields that weren't given are sent as
    // empty text or false.
    expect(sent[0]?.body).toMatchObject({ expectedVersion: 0, receiver: 'Ann', email: '', province: '', defaultAddress: false });
  });

  test('deletes one address, and never requests another path', async () => {
    const { account, sent } = over({ [`DELETE ${addresses}/a1`]: envelope({ id: 'a1', status: 'DELETED' }) });
    expect(await account.deleteAddress({ addressId: 'a1', expectedVersion: 3 })).toMatchObject({ status: 'deleted' });
    // The id becomes part of the path, where two dots could lead to the parent path. Such ids must
    // fail before a request is made.
    for (const addressId of ['', '..', 'a1 ']) {
      await expect(account.deleteAddress({ addressId, expectedVersion: 3 })).rejects.toThrow('INVALID_DURABLE_ID');
    }
    // The list must have exactly one entry, which proves that the three refused ids sent nothing.
    expect(sent).toMatchObject([{ body: { expectedVersion: 3, reason: 'Removed by customer' } }]);
  });
});

test('removes an account of another service', async () => {
  const { account, sent } = over({ 'DELETE /client/customers/me/identities/google': envelope({}) });
  // The backend answers with an empty object, so the result can't depend on fields of the answer.
  expect(await account.unbindIdentity({ provider: 'google' })).toEqual({ provider: 'google', status: 'REVOKED' });
  // The missing external id is sent as null rather than left out.
  expect(sent[0]?.body).toEqual({ externalId: null });
});

test('distinguishes a missing request to close the account from a failure', async () => {
  // The three calls take these answers in turn. A 404 means that there is no request and gives
  // null, while a 500 stays an error that can be retried. The time 0 is a real date, the start of
  // 1970, and must not be treated as missing.
  const answers = [refusal(404), refusal(500), envelope({ id: 'r1', status: 'COOLING_OFF', eligibleAt: 0 })];
  const { account } = over({ 'GET /client/profile/cancellation': () => answers.shift() });
  expect(await account.getCancellation()).toBeNull();
  await expect(account.getCancellation()).rejects.toMatchObject({ retryable: true });
  expect(await account.getCancellation()).toMatchObject({ status: 'cooling_off', eligibleAt: '1970-01-01T00:00:00.000Z' });
});
