import type { CustomerAddress } from '@/core/contracts/account';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import { hasPostalCodes, needsState } from '@/core/rules/addressNeeds';
import { isEmailAddress } from '@/core/rules/email';
import { type Language, texts } from '@/core/rules/texts';
import { countryCodeOf } from '@/features/addresses/checkoutAddress';
import { isPossibleRegion } from '@/features/addresses/provinces';

/** The fields of the delivery address from top to bottom. */
export const DELIVERY_FIELDS = [
  'recipient',
  'line1',
  'city',
  'region',
  'postalCode',
  'country',
  'phone',
  'email',
] as const satisfies (keyof CheckoutAddress)[];

type Errors = Partial<Record<keyof CheckoutAddress, string>>;

/** The error text of each field that must be corrected before the order can be sent. `saved`: the address that the form was filled from. */
export function checkDelivery(address: CheckoutAddress, saved: CustomerAddress | undefined, language: Language): Errors {
  const text = TEXTS[language];
  const country = countryCodeOf(address.country, saved);
  const errors: Errors = {};
  for (const name of DELIVERY_FIELDS) {
    const isOptional = (name === 'region' && !needsState(country)) || (name === 'postalCode' && !hasPostalCodes(country));
    if (!isOptional && !address[name]?.trim()) errors[name] = text.required;
  }
  if (!errors.country && !country) errors.country = text.country;
  if (!errors.region && !isPossibleRegion(country, address.region)) errors.region = text.region;
  if (!errors.email && !isEmailAddress(address.email ?? '')) errors.email = text.email;
  return errors;
}

const TEXTS = texts({
  required: ['Required', '必填'],
  country: ['Choose a country or region.', '请选择国家或地区。'],
  region: ['Select a valid state / province from the list.', '请从固定选项选择有效的州 / 省。'],
  email: ['Enter a valid email address.', '请填写有效的邮箱。'],
});
