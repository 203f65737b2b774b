/*
 * Lists the countries of the table with their calling codes and their names in the chosen
 * language.
 */
import { CHINESE_ORDER, COUNTRIES } from '@/core/rules/countryTable';
import type { Language } from '@/core/rules/texts';

export type CountryOption = { code: string; name: string; callingCode: string };

/** All countries of the app, sorted by name. */
export function countryOptions(language: Language): CountryOption[] {
  // Not sorted here: the table itself must be in the order of the English names.
  if (language === 'en') return COUNTRIES.map(([code, name, , callingCode]) => ({ code, name, callingCode }));
  // Maps each code to its position in the Chinese order, so every country needs an entry there.
  const place = new Map(CHINESE_ORDER.split(' ').map((code, index) => [code, index]));
  return COUNTRIES.map(([code, , name, callingCode]) => ({ code, name, callingCode })).sort(
    (a, b) => place.get(a.code)! - place.get(b.code)!,
  );
}
