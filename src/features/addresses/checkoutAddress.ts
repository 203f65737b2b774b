import type { AccountRepository, AddressDraft, CustomerAddress } from '@/core/contracts/account';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import type { Complete } from '@/core/contracts/complete';
import { isCountryCode } from '@/core/rules/countryCodes';
import { plainInput } from '@/core/rules/plainInput';
import { normalizePhoneNumber } from '@/core/rules/phone';
import { addressCountryCode } from '@/features/addresses/countries';
import { checkoutAddress, typedStreet } from '@/features/addresses/writtenAddress';

export type AddressWriter = Pick<AccountRepository, 'listAddresses' | 'createAddress' | 'updateAddress'>;

/** Converts an address of the checkout for the address book. It may be based on a saved one. */
export function savedAddressDraft(address: CheckoutAddress, saved: CustomerAddress | undefined, isFirst: boolean): AddressDraft {
  const line1 = address.line1.trim();
  const isSameStreet = saved !== undefined && line1 === checkoutAddress(saved).line1.trim();
  const countryCode = countryCodeOf(address.country, saved);
  const typed: Complete<Omit<AddressDraft, NotTyped>> = {
    ...(isSameStreet ? { address: saved.address, houseNo: saved.houseNo, district: saved.district } : typedStreet(line1)),
    receiver: address.recipient.trim(),
    contact: normalizedPhone(address.phone, countryCode),
    email: address.email?.trim() ?? '',
    countryCode,
    province: address.region.trim(),
    city: address.city.trim(),
    postalCode: plainInput(address.postalCode),
  };
  return { ...(saved ? editable(saved) : { defaultAddress: isFirst }), ...typed };
}

/** What the checkout doesn't ask for. */
type NotTyped = 'addressLabel' | 'customsCode' | 'identityNo' | 'defaultAddress';

/**
 * The address as an order contains it, in the form in which the address book returns it. A repeated order must send
 * exactly this address, or it would count as a new order.
 */
export function orderAddress(address: CheckoutAddress, saved: CustomerAddress | undefined): CheckoutAddress {
  const draft = savedAddressDraft(address, saved, false);
  const stored = checkoutAddress({ ...EMPTY_FIELDS, ...draft });
  // an order needs a text here, and outside the United States many addresses have no state
  const region = stored.region || (draft.countryCode === 'US' ? '' : stored.city);
  return { ...stored, region, country: draft.countryCode || address.country.trim() };
}

/**
 * The saved address that the customer has corrected: the street is the same, or all of the rest is. Otherwise it is another
 * address, such as the office, and is added to the book. Where there are no postal codes, nobody can tell, so it is added too.
 */
export function correctedAddress(address: CheckoutAddress, saved: CustomerAddress | undefined): CustomerAddress | undefined {
  const before = saved && checkoutAddress(saved);
  const isSame = (field: 'recipient' | 'line1' | 'city' | 'postalCode') => before?.[field].trim() === address[field].trim();
  const isSamePlace = address.postalCode.trim() !== '' && isSame('recipient') && isSame('city') && isSame('postalCode');
  return isSame('line1') || isSamePlace ? saved : undefined;
}

/**
 * Saves the address of an order in the address book, unless it is there already. `guard` throws when another customer
 * has signed in.
 */
export async function persistCheckoutAddress(
  writer: AddressWriter,
  address: CheckoutAddress,
  selected: CustomerAddress | undefined,
  guard: () => void,
): Promise<CustomerAddress> {
  guard();
  const active = (await writer.listAddresses()).filter(({ status }) => status === 'active');
  guard();
  const same = active.find((saved) => addressKey(checkoutAddress(saved)) === addressKey(address));
  if (same) return same;
  const corrected = correctedAddress(address, selected);
  if (corrected && !active.some(({ id }) => id === corrected.id)) throw new Error('ADDRESS_CHANGED');

  const draft = savedAddressDraft(address, corrected, active.length === 0);
  if (!draft.countryCode) throw new Error('INVALID_ADDRESS');
  const written = corrected
    ? await writer.updateAddress({ addressId: corrected.id, expectedVersion: corrected.version, address: draft })
    : await writer.createAddress(draft);
  guard();
  return { ...EMPTY_FIELDS, ...draft, ...written };
}

const EMPTY_FIELDS = {
  addressLabel: '',
  email: '',
  province: '',
  city: '',
  district: '',
  houseNo: '',
  postalCode: '',
  customsCode: '',
  identityNo: '',
};

const editable = ({ id: _id, status: _status, version: _version, ...draft }: CustomerAddress): AddressDraft => draft;

/** A saved code stays unchanged, even if this app doesn't know it. */
export const countryCodeOf = (country: string, saved: CustomerAddress | undefined): string =>
  addressCountryCode(country) || (saved?.countryCode === country ? country : '');

const normalizedPhone = (phone: string, countryCode: string): string =>
  (isCountryCode(countryCode) && normalizePhoneNumber(phone, countryCode)) || phone.trim();

/** Two addresses are the same if their keys are equal. */
function addressKey({ recipient, line1, city, region, postalCode, email = '', ...address }: CheckoutAddress): string {
  const country = addressCountryCode(address.country) || address.country;
  const phone = normalizedPhone(address.phone, country);
  const parts: Required<CheckoutAddress> = { recipient, line1, city, region, postalCode, country, phone, email };
  return JSON.stringify(Object.values(parts).map((part) => part.trim()));
}
