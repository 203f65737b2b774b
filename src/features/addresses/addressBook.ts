import type { AddressDraft, CustomerAddress, CustomerAddressSummary } from '@/core/contracts/account';
import { isCountryCode } from '@/core/rules/countryCodes';
import { plainInput } from '@/core/rules/plainInput';
import { displayPhoneNumber, normalizePhoneNumber } from '@/core/rules/phone';

/** A change that was sent to the backend. Without `answer`, it is unknown whether it was made. */
export type AddressWrite = { answer?: CustomerAddressSummary } &
  /** `older`: the ids that existed before, which can't be a new address. */
  (
    | { kind: 'save'; address?: CustomerAddress; draft: AddressDraft; older?: readonly string[] }
    | { kind: 'default'; address: CustomerAddress }
    | { kind: 'delete'; address: CustomerAddress }
  );

export const isActive = ({ status }: CustomerAddress): boolean => status === 'active';

const deletedHere = new Set<string>();

/** Remembers what the customer deleted on this phone, so that the checkout doesn't offer the address again. */
export const rememberDeleted = ({ id }: CustomerAddress) => void deletedHere.add(id);
export const wasDeletedHere = ({ id }: CustomerAddress): boolean => deletedHere.has(id);

/** The default address first, the others in the backend's order. */
export const defaultFirst = (addresses: readonly CustomerAddress[]): CustomerAddress[] =>
  addresses.filter(isActive).sort((a, b) => Number(b.defaultAddress) - Number(a.defaultAddress));

/**
 * Checks in the newly loaded address book whether a change was made. Returns the id of the address to select, which is
 * empty if there is none, or undefined if the change was not made. Throws when the backend confirmed the change but
 * doesn't show it yet.
 */
export function confirmedId(write: AddressWrite, book: readonly CustomerAddress[], selectedId: string): string | undefined {
  const active = book.filter(isActive);
  const current = active.find(({ id }) => id === (write.answer ?? write.address)?.id);
  if (write.kind === 'delete') {
    if (current && !write.answer) return undefined;
    return active.some(({ id }) => id === selectedId && id !== write.address.id) ? selectedId : '';
  }
  if (write.answer) {
    if (!current) throw new Error('ADDRESS_NOT_VISIBLE');
    return current.id;
  }
  if (write.kind === 'default') return current?.defaultAddress ? current.id : undefined;
  if (!write.address) return findCreated(write, active)?.id;
  const isChanged = current && current.version > write.address.version && matchesDraft(current, write.draft);
  return isChanged && (current.defaultAddress || !write.draft.defaultAddress) ? current.id : undefined;
}

/** The customer may have the same address already. */
const findCreated = ({ draft, older = [] }: Extract<AddressWrite, { kind: 'save' }>, active: CustomerAddress[]) =>
  active.find((address) => !older.includes(address.id) && matchesDraft(address, draft, CREATED));

type TextField = Exclude<keyof AddressDraft, 'contact' | 'defaultAddress'>;
const CREATED: TextField[] = ['receiver', 'countryCode', 'address', 'houseNo', 'city', 'province', 'postalCode'];

/** Compares these fields, or all. */
function matchesDraft(address: CustomerAddress, draft: AddressDraft, fields?: TextField[]): boolean {
  const { contact, defaultAddress: _, ...texts } = draft;
  const phone = (number: string) => normalizePhoneNumber(number, draft.countryCode) ?? number.trim();
  const isSame = (field: TextField) => address[field].trim() === (draft[field] ?? '').trim();
  return phone(address.contact) === phone(contact) && (fields ?? (Object.keys(texts) as TextField[])).every(isSame);
}

/** A saved address for the form, with its phone number in the usual format. */
export const draftOf = ({ id: _id, status: _status, version: _version, ...draft }: CustomerAddress): AddressDraft => ({
  ...draft,
  contact: displayPhoneNumber(draft.contact, draft.countryCode),
});

/** What the draft changes in the saved address. */
export function changedFields(saved: CustomerAddress | undefined, draft: AddressDraft): Partial<AddressDraft> {
  const before = saved ? draftOf(saved) : draft;
  const names = Object.keys(draft) as (keyof AddressDraft)[];
  return Object.fromEntries(names.filter((name) => draft[name] !== before[name]).map((name) => [name, draft[name]]));
}

/** A new address starts with the country of the selected one. The first address becomes the default. */
export function newDraft(addresses: readonly CustomerAddress[], selectedId: string, defaultCountryCode: string): AddressDraft {
  const selected = addresses.find(({ id }) => id === selectedId);
  const country = selected?.countryCode || defaultCountryCode || 'US';
  return {
    receiver: '',
    contact: '',
    address: '',
    countryCode: isCountryCode(country) ? country : '',
    defaultAddress: !addresses.some(isActive),
  };
}

/** The address as the backend stores it: without spaces at the ends, and with an international phone number. */
export function normalizedDraft(draft: AddressDraft): AddressDraft {
  const trimmed = Object.entries(draft).map(([name, value]) => [name, typeof value === 'string' ? value.trim() : value]);
  const contact = normalizePhoneNumber(draft.contact, draft.countryCode) ?? draft.contact.trim();
  return { ...(Object.fromEntries(trimmed) as AddressDraft), contact, postalCode: plainInput(draft.postalCode ?? '') };
}
