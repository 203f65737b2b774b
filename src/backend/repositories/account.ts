/*
 * Turns calls about the signed-in customer into HTTP requests and their loosely typed answers into
 * contract values. Reads go to the client directly or through `allRows`, while writes pass through
 * `send`, and a mapper further down checks and converts each answer. Versions link the two
 * directions: a mapper returns `version`, and the caller hands it back as `expectedVersion` with
 * its next change. Nothing is cached here, so a caller that needs fresh data has to read it again.
 */
import { requireDurableId, segment } from '@/backend/client/durableId';
import { isNotFound } from '@/core/rules/failure';
import type { HttpClient, RequestOptions } from '@/backend/client/http';
import { allRows } from '@/backend/client/pages';
import { flag, isoDateTime, optionalText, pick, readable, record, text, toWhole } from '@/backend/client/wire';
import type {
  AccountCancellation,
  AccountRepository,
  AddressDraft,
  CancellationStatus,
  CustomerAddress,
  CustomerAddressSummary,
  CustomerProfile,
  CustomerProfileSummary,
  CustomerStatus,
  IdentityBinding,
  VerificationChannel,
} from '@/core/contracts/account';
import type { Complete } from '@/core/contracts/complete';

const ME = '/client/customers/me';
/**
 * Cancellation has a root of its own outside `ME`, so a change to `ME` doesn't move these paths.
 */
const CANCELLATION = '/client/profile/cancellation';

/** The customer's profile, contact details and addresses. */
export function createAccountRepository(client: HttpClient): AccountRepository {
  const send = (method: RequestOptions['method'], path: string, body: unknown) => client.requestDetail(path, { method, body });
  // Reading, changing, deleting and choosing a default all build their path here, so an id goes
  // through `segment` before it becomes part of a URL.
  const addressPath = (addressId: string) => `${ME}/addresses/${segment(addressId, 'customerAddress.id')}`;

  return {
    getProfile: async () => toProfile(await client.requestDetail(ME)),

    async updateProfile({ expectedVersion, displayName, email, phone, locale, timezone }) {
      // The answer is mapped as a summary, without email and phone. A caller that shows these has
      // to use `getProfile` after the update.
      return toProfileSummary(await send('PUT', ME, { expectedVersion, displayName, email, phone, locale, timezone }));
    },

    listAddresses: async () => readable(await allRows(client, `${ME}/addresses`), toAddress),
    getAddress: async (addressId) => toAddress(await client.requestDetail(addressPath(addressId))),

    // A new address has no earlier version, so the body carries 0 as `expectedVersion`.
    createAddress: async (draft) => toAddressSummary(await send('POST', `${ME}/addresses`, addressBody(draft, 0))),

    // The draft must hold the whole address. `addressBody` fills a missing optional field with an
    // empty string and a missing `defaultAddress` with false, so a partial draft sends blanks
    // instead of leaving those fields out.
    async updateAddress({ addressId, address: draft, expectedVersion }) {
      return toAddressSummary(await send('PUT', addressPath(addressId), addressBody(draft, expectedVersion)));
    },

    async setDefaultAddress({ addressId, expectedVersion }) {
      return toAddressSummary(await send('POST', `${addressPath(addressId)}/actions/set-default`, { expectedVersion }));
    },

    // The default reason applies only when `reason` is undefined; an empty string is sent as it
    // is.
    async deleteAddress({ addressId, expectedVersion, reason = 'Removed by customer' }) {
      return toAddressSummary(await send('DELETE', addressPath(addressId), { expectedVersion, reason }));
    },

    async startVerification({ channel, target }) {
      // The wire uses upper case, so 'phone' goes out as 'PHONE', and `toVerificationChannel`
      // turns the answer back.
      const body = { channel: channel.toUpperCase(), target };
      const r = record(await send('POST', `${ME}/verifications`, body));
      return {
        id: requireDurableId(r.id, 'verificationChallenge.id'),
        channel: toVerificationChannel(r.channel),
        expiresAt: isoDateTime(r.expiresAt),
      };
    },

    // The body has the channel and the code but not the challenge id from `startVerification`, so
    // the channel alone tells which challenge the code belongs to.
    async confirmVerification({ channel, code }) {
      const body = { channel: channel.toUpperCase(), code };
      const r = record(await send('POST', `${ME}/verifications/confirm`, body));
      return { channel: toVerificationChannel(r.channel), verifiedAt: isoDateTime(r.verifiedAt) };
    },

    async bindIdentity({ provider, externalId, providerSubject }) {
      const bound = toIdentity(await send('POST', `${ME}/identities`, { provider, externalId, providerSubject }));
      // `||` and not `??`, because `toIdentity` gives a string that can be empty, and then the
      // provider from the request takes its place.
      return { ...bound, provider: bound.provider || provider };
    },

    async unbindIdentity({ provider, externalId }) {
      const path = `${ME}/identities/${segment(provider, 'identityBinding.provider')}`;
      // JSON drops a key whose value is undefined, so null keeps `externalId` in the body when the
      // caller gave none.
      const r = record(await send('DELETE', path, { externalId: externalId ?? null }));
      // An answer without these fields still gives a full result: the provider that was asked for,
      // and 'REVOKED' because the request succeeded.
      return { provider: optionalText(r.provider) ?? provider, status: optionalText(r.status) ?? 'REVOKED' };
    },

    // Null means that there is no cancellation request. Other failures are thrown again, so a
    // broken connection can't pass for "nothing requested".
    async getCancellation() {
      try {
        return toCancellation(await client.requestDetail(CANCELLATION));
      } catch (error) {
        if (isNotFound(error)) return null;
        throw error;
      }
    },

    requestCancellation: async ({ reason }) => toCancellation(await send('POST', CANCELLATION, { reason })),

    // `requestId` and `expectedVersion` are the `id` and `version` that `toCancellation` returned
    // for the open request.
    async abortCancellation({ requestId, expectedVersion }) {
      const path = `${CANCELLATION}/${segment(requestId, 'cancellationRequest.id')}/cancel`;
      return toCancellation(await send('POST', path, { expectedVersion }));
    },
  };
}

/**
 * The mappers and tables from here on are constants below the factory that uses them. This works
 * because the methods run after the module has loaded; a call at the top level above this point
 * would throw.
 */
const CUSTOMER_STATUSES: Readonly<Record<string, CustomerStatus>> = {
  ACTIVE: 'active',
  DISABLED: 'disabled',
  MERGED: 'merged',
  CANCELLED: 'cancelled',
};

const toProfileSummary = (value: unknown): CustomerProfileSummary => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'customer.id'),
    customerNo: text(r.customerNo),
    status: pick(r.status, CUSTOMER_STATUSES, 'active'),
    displayName: text(r.displayName),
    locale: text(r.locale),
    timezone: text(r.timezone),
    version: toWhole(r.version),
  };
};

/**
 * Reads the same answer twice: once for the shared summary fields, once for the two contact fields
 * that only a full profile has.
 */
const toProfile = (value: unknown): CustomerProfile => {
  const { email, phone } = record(value);
  return { ...toProfileSummary(value), email: text(email), phone: text(phone) };
};

/**
 * Only the exact word 'DELETED' gives 'deleted'. Another word, or no status at all, counts as
 * active.
 */
const toAddressSummary = (value: unknown): CustomerAddressSummary => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'customerAddress.id'),
    defaultAddress: flag(r.defaultAddress),
    status: r.status === 'DELETED' ? 'deleted' : 'active',
    version: toWhole(r.version),
  };
};

const toAddress = (value: unknown): CustomerAddress => {
  const r = record(value);
  return {
    ...toAddressSummary(value),
    addressLabel: text(r.addressLabel),
    receiver: text(r.receiver),
    contact: text(r.contact),
    email: text(r.email),
    countryCode: text(r.countryCode),
    province: text(r.province),
    city: text(r.city),
    district: text(r.district),
    address: text(r.address),
    houseNo: text(r.houseNo),
    postalCode: text(r.postalCode),
    customsCode: text(r.customsCode),
    identityNo: text(r.identityNo),
  };
};

/** The backend needs all fields, including empty ones. */
const addressBody = (draft: AddressDraft, expectedVersion: number): Complete<AddressDraft> & { expectedVersion: number } => ({
  expectedVersion,
  addressLabel: draft.addressLabel ?? '',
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
  defaultAddress: draft.defaultAddress ?? false,
});

/**
 * Everything except the two spellings of phone becomes 'email', also a missing value.
 */
const toVerificationChannel = (value: unknown): VerificationChannel =>
  value === 'PHONE' || value === 'phone' ? 'phone' : 'email';

const toIdentity = (value: unknown): IdentityBinding => {
  const r = record(value);
  return { id: requireDurableId(r.id, 'identityBinding.id'), provider: text(r.provider), status: text(r.status) };
};

const CANCELLATION_STATUSES: Readonly<Record<string, CancellationStatus>> = {
  REQUESTED: 'requested',
  COOLING_OFF: 'cooling_off',
  APPROVED: 'approved',
  ANONYMIZING: 'anonymizing',
  COMPLETED: 'completed',
  REJECTED: 'rejected',
  CANCELLED: 'cancelled',
};

/**
 * Reading, requesting and aborting share this mapper, so all three return the current `version`
 * for the next step. 'requested' is the fallback status for `pick`.
 */
const toCancellation = (value: unknown): AccountCancellation => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'cancellationRequest.id'),
    reason: text(r.reason),
    status: pick(r.status, CANCELLATION_STATUSES, 'requested'),
    eligibleAt: isoDateTime(r.eligibleAt),
    reviewReason: text(r.reviewReason),
    certificateNo: text(r.certificateNo),
    completedAt: isoDateTime(r.completedAt),
    version: toWhole(r.version),
  };
};
