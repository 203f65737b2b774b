// The full rules: the short ones take half a Chinese number for a whole one.
import { type CountryCode, type PhoneNumber, parsePhoneNumberFromString } from 'libphonenumber-js/max';
import { isCountryCode } from '@/core/rules/countryCodes';

const MAX_LENGTH = 64;

/** The number as it is stored and sent, "+12025550123"; null when the whole text is no number of its country. */
export function normalizePhoneNumber(input: string, defaultCountry: string): string | null {
  if (input.length > MAX_LENGTH) return null;
  return validNumber(input, defaultCountry)?.number ?? null;
}

/** As people write it in `country`. What is no number stays as it is. */
export function displayPhoneNumber(number: string, country: string): string {
  const valid = isCountryCode(country) ? validNumber(number, country) : null;
  if (!valid) return number;
  return valid.country === country ? valid.formatNational() : valid.formatInternational();
}

/** Numbers with an extension can't receive a code or a courier's call. */
function validNumber(text: string, defaultCountry: string): PhoneNumber | null {
  const number = parsePhoneNumberFromString(text.trim(), {
    defaultCountry: defaultCountry as CountryCode,
    extract: false,
  });
  return number?.isValid() && !number.ext ? number : null;
}
