/*
 * Checks an address draft and returns a text for each field that has a problem. It first looks for
 * empty fields that this country or delivery needs, then checks the form of what was filled in.
 * Both steps write to the same object, so a later text replaces an earlier one for the same field.
 */
import type { AddressDraft } from '@/core/contracts/account';
import { hasPostalCodes, needsState } from '@/core/rules/addressNeeds';
import { isCountryCode } from '@/core/rules/countryCodes';
import { isEmailAddress } from '@/core/rules/email';
import { normalizePhoneNumber } from '@/core/rules/phone';
import { plainInput } from '@/core/rules/plainInput';
import { type Language, texts } from '@/core/rules/texts';
import { isPossibleRegion } from '@/features/addresses/provinces';

/** Additional fields that this address needs. */
export type AddressNeeds = { email?: boolean; taxNo?: boolean };

/**
 * A field without a key has no error, so an empty object means a valid draft.
 */
type Errors = Partial<Record<keyof AddressDraft, string>>;

/** The error text of each invalid field, in the customer's language. */
export function checkAddress(draft: AddressDraft, needs: AddressNeeds, language: Language): Errors {
  const missing = MISSING[language];
  const wrong = WRONG[language];
  const { countryCode: country, province } = draft;
  // `email` and `customsCode` are undefined unless the delivery asks for them, which makes them
  // optional.
  const required = {
    address: true,
    city: true,
    province: needsState(country),
    postalCode: hasPostalCodes(country),
    receiver: true,
    contact: true,
    email: needs.email,
    customsCode: needs.taxNo,
  };
  // Spaces alone count as empty, and so does a field that the draft leaves out.
  const isFilled = (name: keyof typeof required) => Boolean(draft[name]?.trim());

  const errors: Errors = {};
  for (const name of Object.keys(required) as (keyof typeof required)[]) {
    if (required[name] && !isFilled(name)) errors[name] = missing[name];
  }
  // A phone number is read by the rules of its country, so it is checked only once the country is
  // known.
  if (!isCountryCode(country)) errors.countryCode = wrong.countryCode;
  else if (isFilled('contact') && !normalizePhoneNumber(draft.contact, country)) errors.contact = wrong.contact;
  // Other countries' postal codes just have to be filled in. After `plainInput`, "02110" and
  // "02110-1234" pass, while "02110-12" fails because the second part needs four digits.
  if (country === 'US' && isFilled('postalCode') && !/^\d{5}(-\d{4})?$/.test(plainInput(draft.postalCode!))) {
    errors.postalCode = wrong.postalCode;
  }
  if (!isPossibleRegion(country, province)) errors.province = wrong.province;
  // An optional e-mail address is checked as well once something is typed.
  if (isFilled('email') && !isEmailAddress(draft.email!)) errors.email = wrong.email;
  return errors;
}

const MISSING = texts({
  address: ['Street address is required.', '请填写街道地址。'],
  city: ['City is required.', '请填写城市。'],
  province: ['State / province is required.', '请选择州 / 省。'],
  postalCode: ['Postal code is required.', '请填写邮政编码。'],
  receiver: ['Full name is required.', '请填写收件人姓名。'],
  contact: ['Phone number is required.', '请填写联系电话。'],
  email: ['Email is required.', '请填写联系邮箱。'],
  customsCode: ['Tax / customs number is required.', '请填写清关税号。'],
});

/**
 * An empty country fails `isCountryCode`, so its text is here and not in `MISSING`.
 */
const WRONG = texts({
  countryCode: ['Choose a country or region.', '请选择国家或地区。'],
  contact: ['Enter a valid phone number.', '请填写有效的电话号码。'],
  postalCode: ['Enter a valid ZIP code.', '请填写有效的美国邮政编码。'],
  province: ['Select a valid state / province.', '请选择有效的州 / 省。'],
  email: ['Enter a valid email address.', '请填写有效的邮箱。'],
});
