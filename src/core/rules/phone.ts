// The complete rules, because the short ones accept half of a Chinese number.
import { type CountryCode, type PhoneNumber, parsePhoneNumberFromString } from 'libphonenumber-js/max';
import { isCountryCode } from '@/core/rules/countryCodes';
import { plainInput } from '@/core/rules/plainInput';

const MAX_LENGTH = 64;

/** The number as it is stored and sent, such as "+12025550123". Null if the text isn't a valid number of its country. */
export function normalizePhoneNumber(input: string, defaultCountry: string): string | null {
  if (input.length > MAX_LENGTH) return null;
  return validNumber(input, defaultCountry)?.number ?? null;
}

/** The number in the usual format of `country`. An invalid number stays unchanged. */
export function displayPhoneNumber(number: string, country: string): string {
  const valid = isCountryCode(country) ? validNumber(number, country) : null;
  if (!valid) return number;
  return valid.country === country ? valid.formatNational() : valid.formatInternational();
}

/** Refuses numbers with an extension, because they can't get a code or a call from the courier. */
function validNumber(text: string, defaultCountry: string): PhoneNumber | null {
  const number = parsePhoneNumberFromString(plainInput(text), {
    defaultCountry: defaultCountry as CountryCode,
    extract: false,
  });
  return number?.isValid() && !number.ext ? number : null;
}
