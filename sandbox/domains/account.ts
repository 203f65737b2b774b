// The customer's profile, the addresses, and the request to close the account.
import { sendCode } from '../control';
import { accountOf } from '../customers';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, requireCustomer, requireText } from '../rules';
import { keepForEach, nextId } from '../state';
import { listOrNull, refuse } from '../wire';

/**
 * Keeps each customer's account data in memory and answers the requests that read or change it. A
 * handler finds the customer with requireCustomer and works on the record that recordOf gives for
 * that id. The name, email and phone live in the account from accountOf, while locale, timezone
 * and version live in the record; showProfile joins them. Changes to addresses end in save, which
 * raises the version, and clients send the version they know as expectedVersion.
 */
type Address = ReturnType<typeof newAddress>;

/**
 * Customer 1 starts with one address, the others with none. The callback uses HOME and newAddress,
 * which are declared further down, so it may only run once the module has loaded.
 */
const recordOf = keepForEach((customerId) => ({
  profile: { locale: 'en-US', timezone: 'America/Los_Angeles', version: 1 },
  addresses: customerId === '1' ? [newAddress(HOME)] : ([] as Address[]),
  identities: new Map<string, { id: string; provider: string; status: string }>(),
  codes: new Map<string, string>(),
  cancellation: null as ReturnType<typeof newCancellation> | null,
}));

export const accountRoutes = routes({
  'GET /client/customers/me': (request) => showProfile(request),

  'PUT /client/customers/me': (request) => {
    const { id } = requireCustomer(request);
    const { profile } = recordOf(id);
    const { expectedVersion, displayName, email, phone, locale, timezone } = request.body;
    // Stands before both writes, so that an outdated request changes neither the account nor the
    // profile.
    checkVersion(profile, expectedVersion);
    Object.assign(accountOf(id) ?? {}, given({ displayName, email, phone }));
    // One version covers both places: a change of the phone alone also takes the profile from 1 to
    // 2.
    Object.assign(profile, given({ locale, timezone }), { version: profile.version + 1 });
    return showProfile(request);
  },

  'GET /client/customers/me/addresses': (request) => listOrNull(bookOf(request)),
  'GET /client/customers/me/addresses/:id': (request) => requireAddress(request),

  'POST /client/customers/me/addresses': (request) => {
    // A body without a required field is refused here, before anything is added to the list.
    const address = newAddress(request.body);
    recordOf(requireCustomer(request).id).addresses.push(address);
    // The address is new at version 0 and save adds one, so the client receives version 1.
    return save(request, address, {});
  },
  'PUT /client/customers/me/addresses/:id': (request) => save(request, requireVersion(request), addressFields(request.body)),
  'DELETE /client/customers/me/addresses/:id': (request) =>
    save(request, requireVersion(request), { status: 'DELETED', defaultAddress: false }),
  'POST /client/customers/me/addresses/:id/actions/set-default': (request) =>
    save(request, requireVersion(request), { defaultAddress: true }),

  'POST /client/customers/me/verifications': (request) => {
    const { codes } = recordOf(requireCustomer(request).id);
    const channel = requireText(request.body, 'channel');
    // Codes are kept by channel, so a second request for the same channel replaces the first code.
    codes.set(channel, sendCode(requireText(request.body, 'target')));
    return { id: nextId(), channel, expiresAt: new Date(Date.now() + 600_000).toISOString() };
  },
  'POST /client/customers/me/verifications/confirm': (request) => {
    const { codes } = recordOf(requireCustomer(request).id);
    const channel = requireText(request.body, 'channel');
    if (codes.get(channel) !== request.body.code) refuse(400, 400, 'The code is wrong');
    // A confirmed code is forgotten, so sending it a second time is refused.
    codes.delete(channel);
    return { channel, verifiedAt: new Date().toISOString() };
  },

  'POST /client/customers/me/identities': (request) => {
    const { identities } = recordOf(requireCustomer(request).id);
    const provider = requireText(request.body, 'provider');
    if (identities.has(provider)) refuse(409, 409, 'This provider is linked already');
    const identity = { id: nextId(), provider, status: 'ACTIVE' };
    identities.set(provider, identity);
    return identity;
  },
  'DELETE /client/customers/me/identities/:provider': (request) => {
    const { provider } = request.params;
    // Map.delete tells whether there was an entry, so one call both unlinks and detects an unknown
    // provider.
    const known = recordOf(requireCustomer(request).id).identities.delete(provider);
    return known ? { provider, status: 'REVOKED' } : refuse(404, 404, 'This provider is not linked');
  },

  'GET /client/profile/cancellation': (request) =>
    recordOf(requireCustomer(request).id).cancellation ?? refuse(404, 404, 'No such request'),
  'POST /client/profile/cancellation': (request) => {
    const own = recordOf(requireCustomer(request).id);
    // Only a request in its waiting time blocks a new one. A cancelled request is replaced.
    if (own.cancellation?.status === 'COOLING_OFF') refuse(409, 409, 'The account is being closed already');
    own.cancellation = newCancellation(requireText(request.body, 'reason'));
    return own.cancellation;
  },
  'POST /client/profile/cancellation/:id/cancel': (request) => {
    const { cancellation } = recordOf(requireCustomer(request).id);
    // Without any request the left side is undefined, which also differs from the id and gives
    // 404.
    if (cancellation?.id !== request.params.id) return refuse(404, 404, 'No such request');
    checkVersion(cancellation, request.body.expectedVersion);
    return Object.assign(cancellation, { status: 'CANCELLED', version: cancellation.version + 1 });
  },
});

function showProfile(request: SandboxRequest<never>) {
  const { id } = requireCustomer(request);
  const { displayName, email, phone } = accountOf(id) ?? refuse(404, 404, 'No such customer');
  return { id, customerNo: `VL-${id}`, status: 'ACTIVE', displayName, email, phone, ...recordOf(id).profile };
}

/**
 * Drops the fields that a request left out; otherwise Object.assign would overwrite stored values
 * with undefined. Null and empty text pass through.
 */
const given = (fields: object) => Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined));

const HOME = {
  addressLabel: 'Home',
  receiver: 'Demo Customer',
  contact: '+1 202-555-0101',
  email: 'demo@velmora.example',
  countryCode: 'US',
  province: 'California',
  city: 'Los Angeles',
  address: '100 Example Avenue',
  postalCode: '90001',
  defaultAddress: true,
};

/**
 * Overrides every field of HOME but the email. The empty province and the false default mark are
 * needed, or California and the mark would carry over.
 */
const BERLIN = {
  ...HOME,
  addressLabel: 'Parents',
  receiver: 'Mia Demo',
  contact: '+49 30 23125 042',
  countryCode: 'DE',
  province: '',
  city: 'Berlin',
  address: 'Beispielstraße 7',
  postalCode: '10115',
  customsCode: 'DE123456789',
  defaultAddress: false,
};

/** Gives a customer two addresses, one of them with a tax number. */
export function addAddresses(customerId: string): void {
  const { addresses } = recordOf(customerId);
  // An empty list gets both addresses, a list of one gets only BERLIN, and a longer one stays as
  // it is, so repeated calls add nothing. Deleted addresses count too.
  if (addresses.length < 2) addresses.push(...(addresses.length === 0 ? [HOME, BERLIN] : [BERLIN]).map(newAddress));
}

const newAddress = (body: Record<string, unknown>) => ({
  id: nextId(),
  ...addressFields(body),
  status: 'ACTIVE',
  version: 0,
});

/**
 * Picks known fields by name, so a body can't set the id, status or version.
 */
function addressFields(body: Record<string, unknown>) {
  const text = (field: string) => String(body[field] ?? '');
  // An update replaces the whole address: an optional field that is left out becomes empty text,
  // and the default mark is lost unless the body has a real true.
  return {
    addressLabel: text('addressLabel'),
    receiver: requireText(body, 'receiver'),
    contact: requireText(body, 'contact'),
    email: text('email'),
    countryCode: requireText(body, 'countryCode'),
    province: text('province'),
    city: text('city'),
    district: text('district'),
    address: requireText(body, 'address'),
    houseNo: text('houseNo'),
    postalCode: text('postalCode'),
    customsCode: text('customsCode'),
    identityNo: text('identityNo'),
    defaultAddress: body.defaultAddress === true,
  };
}

/**
 * Deleted addresses stay in the record but are hidden here, so later requests for them get 404.
 * The objects are the stored ones, so changes to them last.
 */
const bookOf = (request: SandboxRequest<never>) =>
  recordOf(requireCustomer(request).id).addresses.filter(({ status }) => status === 'ACTIVE');

const requireAddress = (request: SandboxRequest<`/${string}/:id`>) =>
  bookOf(request).find(({ id }) => id === request.params.id) ?? refuse(404, 404, 'No such address');

function requireVersion(request: SandboxRequest<`/${string}/:id`>): Address {
  const address = requireAddress(request);
  checkVersion(address, request.body.expectedVersion);
  return address;
}

/** Only one address can be the default, so the others lose that mark. */
function save(request: SandboxRequest<never>, address: Address, changes: Partial<Address>): Address {
  Object.assign(address, changes, { version: address.version + 1 });
  const others = bookOf(request).filter((other) => other !== address && other.defaultAddress);
  if (address.defaultAddress) {
    // The others get a new version as well, so a client with an old copy must reload. If the
    // default at version 0 loses its mark, it moves to version 1.
    for (const other of others) Object.assign(other, { defaultAddress: false, version: other.version + 1 });
  }
  return address;
}

/**
 * Seven days of 86_400_000 ms lie between the request and eligibleAt.
 */
const newCancellation = (reason: string) => ({
  id: nextId(),
  reason,
  status: 'COOLING_OFF',
  eligibleAt: new Date(Date.now() + 7 * 86_400_000).toISOString(),
  reviewReason: null,
  certificateNo: null,
  completedAt: null,
  version: 1,
});
