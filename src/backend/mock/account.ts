/*
 * Keeps one customer's profile, address book, bound identities and request to close the account in
 * variables of the factory, which start from fixed example data. Changes to an existing profile,
 * address or closing request name the version they are based on. A mismatch throws, and a
 * successful change raises the version by one. New and edited addresses are built by `merge`, and
 * all address changes end in `save`, which looks after the default mark. Stored objects are
 * replaced rather than modified, and callers get copies or summaries.
 */
import type { Wait } from '@/backend/mock/frame';
import { numbered } from '@/backend/mock/numbering';
import type {
  AccountCancellation,
  AccountRepository,
  AddressDraft,
  AddressVersion,
  CustomerAddress,
  CustomerAddressSummary,
  CustomerProfile,
  IdentityBinding,
} from '@/core/contracts/account';

const VERIFICATION_CODE = '246810';

const CUSTOMER: CustomerProfile = {
  id: 'customer_001',
  customerNo: 'VL-C-000001',
  status: 'active',
  displayName: 'Mara Lindqvist',
  email: 'mara@example.com',
  phone: '+1 213-555-0142',
  locale: 'en',
  timezone: 'America/Los_Angeles',
  version: 1,
};

const ADDRESS: CustomerAddress = {
  id: 'address_001',
  addressLabel: 'Home',
  receiver: CUSTOMER.displayName,
  contact: CUSTOMER.phone,
  email: CUSTOMER.email,
  countryCode: 'US',
  province: 'California',
  city: 'Los Angeles',
  district: '',
  address: '100 Example Avenue',
  houseNo: '',
  postalCode: '90001',
  customsCode: '',
  identityNo: '',
  defaultAddress: true,
  status: 'active',
  version: 1,
};

/** The customer's account is stored here, not in the database, so a reset of the shop doesn't change it. */
export function createAccountRepository(wait: Wait): AccountRepository {
  // Starts as the shared constant itself, so it must be replaced as a whole. Modifying it in place
  // would also change the profile of repositories created later.
  let profile = CUSTOMER;
  /** Deleted addresses stay in the map, so that no id is used twice. */
  const book = new Map([[ADDRESS.id, ADDRESS]]);
  // The key is the provider alone, so a provider can be bound once, whatever the external id is.
  const identities = new Map<string, IdentityBinding>();
  // Isn't lowered when an identity is unbound, so binding it again gives a new id.
  let identityCounter = 0;
  let cancellation: AccountCancellation | null = null;

  // A deleted address is still in the book, but gets the same error as an unknown id.
  function requireAddress(id: string): CustomerAddress {
    const address = book.get(id);
    if (address?.status !== 'active') throw new Error('ADDRESS_NOT_FOUND');
    return address;
  }

  // Looks for the address before it compares versions, so a deleted address is reported as not
  // found and not as a conflict.
  function requireVersion({ addressId, expectedVersion }: AddressVersion): CustomerAddress {
    const address = requireAddress(addressId);
    if (address.version !== expectedVersion) throw new Error('ADDRESS_VERSION_CONFLICT');
    return address;
  }

  /** Only one address can be the default, so the others lose that mark. */
  function save(address: CustomerAddress): CustomerAddressSummary {
    // An address without the mark leaves the others alone. Saving the default without its mark
    // therefore leaves the book with no default.
    if (address.defaultAddress) {
      for (const other of book.values()) {
        // The saved address is skipped, because its version has already been raised by the caller.
        // The others get a new version, so a change based on their old state is refused.
        if (other.defaultAddress && other.id !== address.id) {
          book.set(other.id, { ...other, defaultAddress: false, version: other.version + 1 });
        }
      }
    }
    book.set(address.id, address);
    return { id: address.id, defaultAddress: address.defaultAddress, status: address.status, version: address.version };
  }

  return {
    async getProfile() {
      await wait();
      return { ...profile };
    },
    // The rest of the request is named `change`, so the expected version doesn't get among the
    // profile's fields.
    async updateProfile({ expectedVersion, ...change }) {
      const { version } = profile;
      await wait();
      if (version !== expectedVersion) throw new Error('CUSTOMER_VERSION_CONFLICT');
      // A field that is missing or undefined keeps its value, while an empty text replaces it.
      const {
        displayName = profile.displayName,
        email = profile.email,
        phone = profile.phone,
        locale = profile.locale,
        timezone = profile.timezone,
      } = change;
      profile = { ...profile, displayName, email, phone, locale, timezone, version: profile.version + 1 };
      const { email: _email, phone: _phone, ...summary } = profile;
      return summary;
    },

    async listAddresses() {
      await wait();
      // The copies let a caller modify the result without touching the book.
      return [...book.values()].filter(({ status }) => status === 'active').map((address) => ({ ...address }));
    },
    async getAddress(id) {
      await wait();
      return { ...requireAddress(id) };
    },
    async createAddress(draft) {
      await wait();
      // Deleted addresses count in the size, so numbers only go up: one address in the book gives
      // number 2. The blank supplies the label "Home" and the active status, and it isn't the
      // default unless the draft asks for that.
      const blank = { ...ADDRESS, id: numbered('address_', book.size + 1), defaultAddress: false };
      return save(merge(blank, draft, 1));
    },
    async updateAddress({ address: draft, ...expected }) {
      await wait();
      // Checked after the wait, with no further wait before `save`, so no other change can come
      // between the check and the storing.
      const address = requireVersion(expected);
      return save(merge(address, draft, address.version + 1));
    },
    async setDefaultAddress(expected) {
      await wait();
      const address = requireVersion(expected);
      return save({ ...address, defaultAddress: true, version: address.version + 1 });
    },
    async deleteAddress(expected) {
      await wait();
      const address = requireVersion(expected);
      // The entry is kept with a new status. It loses the default mark, so `save` won't touch it
      // when another address becomes the default. No other address takes the mark over.
      return save({ ...address, defaultAddress: false, status: 'deleted', version: address.version + 1 });
    },

    async startVerification({ channel, target }) {
      await wait();
      if (target.trim() === '') throw new Error('INVALID_VERIFICATION_TARGET');
      return { id: `verification_${channel}`, channel, expiresAt: '2026-07-16T00:10:00.000Z' };
    },
    async confirmVerification({ channel, code }) {
      await wait();
      if (code !== VERIFICATION_CODE) throw new Error('INVALID_VERIFICATION_CODE');
      return { channel, verifiedAt: '2026-07-16T00:05:00.000Z' };
    },

    async bindIdentity({ provider }) {
      await wait();
      if (identities.has(provider)) throw new Error('IDENTITY_ALREADY_BOUND');
      const identity = { id: numbered('identity_', ++identityCounter), provider, status: 'ACTIVE' };
      identities.set(provider, identity);
      return { ...identity };
    },
    async unbindIdentity({ provider }) {
      await wait();
      // `delete` returns false if there was nothing to remove, so the check and the removal are
      // one step.
      if (!identities.delete(provider)) throw new Error('IDENTITY_NOT_BOUND');
      return { provider, status: 'REVOKED' };
    },

    async getCancellation() {
      await wait();
      return cancellation && { ...cancellation };
    },
    async requestCancellation({ reason }) {
      await wait();
      if (reason.trim() === '') throw new Error('INVALID_CANCELLATION_REASON');
      // Only the first request is stored. Later calls return it with its first reason, even after
      // it was cancelled.
      cancellation ??= {
        id: 'cancellation_001',
        reason: reason.trim(),
        status: 'cooling_off',
        eligibleAt: '2026-07-23T00:00:00.000Z',
        reviewReason: '',
        certificateNo: '',
        completedAt: '',
        version: 1,
      };
      return { ...cancellation };
    },
    async abortCancellation({ requestId, expectedVersion }) {
      const request = cancellation;
      await wait();
      // Also covers the case without any request: the id is then undefined and doesn't equal the
      // one asked for.
      if (request?.id !== requestId) throw new Error('CANCELLATION_NOT_FOUND');
      if (request.version !== expectedVersion) throw new Error('CANCELLATION_VERSION_CONFLICT');
      const open = request.status === 'requested' || request.status === 'cooling_off';
      if (!open) throw new Error('CANCELLATION_STATE_CONFLICT');
      cancellation = { ...request, status: 'cancelled', version: request.version + 1 };
      return { ...cancellation };
    },
  };
}

/** Missing fields become empty, except for the label and the default mark, which stay. */
function merge(base: CustomerAddress, draft: AddressDraft, version: number): CustomerAddress {
  // `??` replaces null and undefined but keeps false and empty texts. A draft with
  // `defaultAddress: false` removes the mark, while a draft without the field keeps it.
  return {
    id: base.id,
    addressLabel: draft.addressLabel ?? base.addressLabel,
    receiver: draft.receiver,
    contact: draft.contact,
    email: draft.email ?? '',
    countryCode: draft.countryCode,
    province: draft.province ?? '',
    city: draft.city ?? '',
    district: draft.district ?? '',
    address: draft.address,
    houseNo: draft.houseNo ?? '',
    postalCode: draft.postalCode ?? '',
    customsCode: draft.customsCode ?? '',
    identityNo: draft.identityNo ?? '',
    defaultAddress: draft.defaultAddress ?? base.defaultAddress,
    status: base.status,
    version,
  };
}
