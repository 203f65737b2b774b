import type { CustomerAddress, CustomerAddressSummary } from '@/core/contracts/account';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import type { Complete } from '@/core/contracts/complete';
import type { ShipmentDestination } from '@/core/contracts/shipping';
import type { Language } from '@/core/rules/texts';
import { addressCountryName } from '@/features/addresses/countries';

// Everywhere a saved address becomes a text or a part of a request.

/**
 * The parts of a street. Each place below names all of them, and leaves one out with an empty text. So when an address gets a
 * new field, none of these places compiles until somebody has decided about it. If it is no part of the street, add it to
 * `NotStreet`, and then decide in each function below.
 */
type Street = Omit<CustomerAddress, keyof CustomerAddressSummary | NotStreet>;
type NotStreet =
  | 'addressLabel'
  | 'receiver'
  | 'contact'
  | 'email'
  | 'countryCode'
  | 'province'
  | 'city'
  | 'postalCode'
  | 'customsCode'
  | 'identityNo';

const joined = (separator: string, ...parts: string[]) => parts.filter(Boolean).join(separator);
const streetOf = (separator: string, parts: Street) => joined(separator, ...Object.values(parts));

/** In an order of the shop. */
export const checkoutAddress = (saved: Omit<CustomerAddress, keyof CustomerAddressSummary>): Complete<CheckoutAddress> => {
  const { houseNo, address, district } = saved;
  return {
    recipient: saved.receiver,
    line1: streetOf(', ', { houseNo, address, district }),
    city: saved.city,
    region: saved.province,
    postalCode: saved.postalCode,
    country: saved.countryCode,
    phone: saved.contact,
    email: saved.email.trim(),
  };
};

/** The other way round: a street that was typed in one line, for the address book. */
export const typedStreet = (line: string): Street => ({ address: line, houseNo: '', district: '' });

/** In a shipment. */
export const shipmentDestination = ({ address, houseNo, district, ...saved }: CustomerAddress): ShipmentDestination => ({
  recipient: saved.receiver.trim(),
  phone: saved.contact.trim(),
  line1: streetOf(' ', { address, houseNo, district: '' }).trim(),
  city: saved.city.trim(),
  region: saved.province.trim(),
  district: district.trim(),
  postalCode: saved.postalCode.trim(),
  country: saved.countryCode,
  email: saved.email.trim(),
  taxNo: saved.customsCode.trim(),
  passportNo: saved.identityNo.trim(),
});

/** On the page of a new shipment. */
export const destinationLines = ({ address, houseNo, ...saved }: CustomerAddress, language: Language): string[] => [
  streetOf(' ', { address, houseNo, district: '' }),
  joined(', ', saved.city, saved.province, saved.postalCode, addressCountryName(saved.countryCode, language)),
];

/** Where the customer chooses an address. */
export const placeToChoose = ({ address, houseNo, ...saved }: CustomerAddress, language: Language): string => {
  const street = streetOf(', ', { address, houseNo, district: '' });
  const region = joined(' ', saved.province, saved.postalCode);
  return joined(', ', street, saved.city, region, addressCountryName(saved.countryCode, language));
};

/** In the address book. */
export const placeInBook = ({ address, houseNo, district, ...saved }: CustomerAddress, language: Language) => ({
  street: streetOf(', ', { address, houseNo, district: '' }),
  region: joined(' · ', addressCountryName(saved.countryCode, language), saved.province, saved.city, district, saved.postalCode),
});
