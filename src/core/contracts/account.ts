/**
 * Describes the data and operations of a customer's account: profile, addresses, verification,
 * linked identities and closing the account. Nothing here runs; `AccountRepository` is the
 * interface that ties the types together. A changed profile or address is answered with a summary
 * that lacks some of the fields but has the new `version`. Updates and deletions send the version
 * that the caller last saw as `expectedVersion`.
 */
export type CustomerStatus = 'active' | 'disabled' | 'merged' | 'cancelled';

export type CustomerProfile = {
  id: string;
  customerNo: string;
  status: CustomerStatus;
  displayName: string;
  email: string;
  phone: string;
  locale: string;
  timezone: string;
  version: number;
};

/** The backend's answer to a changed profile. It has no e-mail address and no phone number. */
export type CustomerProfileSummary = Omit<CustomerProfile, 'email' | 'phone'>;

/**
 * The version is required and the five other fields are optional, so a change can name just what
 * differs. The customer number and the status can't be changed this way.
 */
export type ProfileChange = Partial<Pick<CustomerProfile, 'displayName' | 'email' | 'phone' | 'locale' | 'timezone'>> & {
  expectedVersion: number;
};

export type CustomerAddress = {
  id: string;
  addressLabel: string;
  receiver: string;
  /** The phone number. */
  contact: string;
  email: string;
  countryCode: string;
  province: string;
  city: string;
  district: string;
  address: string;
  houseNo: string;
  postalCode: string;
  customsCode: string;
  identityNo: string;
  defaultAddress: boolean;
  status: 'active' | 'deleted';
  version: number;
};

/**
 * Has none of the address text, so a screen that shows the address needs the draft it sent or a
 * new read.
 */
export type CustomerAddressSummary = Pick<CustomerAddress, 'id' | 'defaultAddress' | 'status' | 'version'>;

/**
 * Both halves of `AddressDraft` use this list, so a field added here becomes required in drafts
 * without another edit.
 */
type RequiredAddressField = 'receiver' | 'contact' | 'countryCode' | 'address';

/**
 * A field added to `CustomerAddress` becomes optional here by itself. Exclude it below if
 * customers must not set it, as with `id`, `status` and `version`.
 */
export type AddressDraft = Pick<CustomerAddress, RequiredAddressField> &
  Partial<Omit<CustomerAddress, RequiredAddressField | 'id' | 'status' | 'version'>>;

export type AddressVersion = { addressId: string; expectedVersion: number };

export type VerificationChannel = 'email' | 'phone';

export type VerificationChallenge = { id: string; channel: VerificationChannel; expiresAt: string };

type VerificationResult = { channel: VerificationChannel; verifiedAt: string };

/** An account at another service that the customer can sign in with. */
export type IdentityBinding = { id: string; provider: string; status: string };

/**
 * Here "cancelled" is the state of the request to close the account; in `CustomerStatus` it is the
 * state of the customer.
 */
export type CancellationStatus =
  | 'requested'
  | 'cooling_off'
  | 'approved'
  | 'anonymizing'
  | 'completed'
  | 'rejected'
  | 'cancelled';

/** The customer's request to close the account. */
export type AccountCancellation = {
  id: string;
  reason: string;
  status: CancellationStatus;
  eligibleAt: string;
  reviewReason: string;
  certificateNo: string;
  completedAt: string;
  version: number;
};

export type AccountRepository = {
  getProfile(): Promise<CustomerProfile>;
  updateProfile(change: ProfileChange): Promise<CustomerProfileSummary>;
  listAddresses(): Promise<CustomerAddress[]>;
  getAddress(addressId: string): Promise<CustomerAddress>;
  createAddress(address: AddressDraft): Promise<CustomerAddressSummary>;
  /**
   * Takes a whole draft, so the four required fields must be sent even when only another one
   * changes.
   */
  updateAddress(change: AddressVersion & { address: AddressDraft }): Promise<CustomerAddressSummary>;
  setDefaultAddress(address: AddressVersion): Promise<CustomerAddressSummary>;
  deleteAddress(address: AddressVersion & { reason?: string }): Promise<CustomerAddressSummary>;
  startVerification(request: { channel: VerificationChannel; target: string }): Promise<VerificationChallenge>;
  confirmVerification(answer: { channel: VerificationChannel; code: string }): Promise<VerificationResult>;
  bindIdentity(identity: { provider: string; externalId: string; providerSubject?: string }): Promise<IdentityBinding>;
  unbindIdentity(identity: { provider: string; externalId?: string }): Promise<Omit<IdentityBinding, 'id'>>;
  /**
   * Callers must handle null as a normal answer, not as a failure.
   */
  getCancellation(): Promise<AccountCancellation | null>;
  requestCancellation(request: { reason: string }): Promise<AccountCancellation>;
  abortCancellation(request: { requestId: string; expectedVersion: number }): Promise<AccountCancellation>;
};
