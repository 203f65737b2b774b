import { countryOptions } from '@/core/rules/countries';
import { isCountryCode } from '@/core/rules/countryCodes';
import type { Language } from '@/core/rules/texts';

/** Regions without phone numbers of their own. The table of countries doesn't have them. */
const WITHOUT_PHONES = new Map([
  ['AQ', { en: 'Antarctica', zh: '南极洲' }],
  ['BV', { en: 'Bouvet Island', zh: '布韦岛' }],
  ['GS', { en: 'South Georgia & South Sandwich Islands', zh: '南乔治亚和南桑威奇群岛' }],
  ['HM', { en: 'Heard & McDonald Islands', zh: '赫德岛和麦克唐纳群岛' }],
  ['PN', { en: 'Pitcairn Islands', zh: '皮特凯恩群岛' }],
  ['TF', { en: 'French Southern Territories', zh: '法属南部领地' }],
  ['UM', { en: 'U.S. Outlying Islands', zh: '美国本土外小岛屿' }],
]);

/** Finds a country by its English or Chinese name or its code. Returns an empty text if there is none. */
export function addressCountryCode(text: string): string {
  const code = text.trim().toUpperCase();
  if (isCountryCode(code) || WITHOUT_PHONES.has(code)) return code;
  codesByName ??= listCodes();
  return codesByName.get(comparable(text)) ?? '';
}

export function addressCountryName(code: string | undefined, language: Language): string {
  if (!code) return '';
  const country = countryOptions(language).find((option) => option.code === code);
  return country?.name ?? WITHOUT_PHONES.get(code)?.[language] ?? code;
}

/** A form of the text for comparisons, which ignores case, accents and spaces around it. */
export const comparable = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .trim()
    .toLowerCase();

/** Created at the first search. */
let codesByName: Map<string, string> | undefined;

function listCodes(): Map<string, string> {
  const named = [...countryOptions('en'), ...countryOptions('zh')].map(({ name, code }) => [name, code] as const);
  const others = [...WITHOUT_PHONES].flatMap(([code, { en, zh }]) => [[en, code] as const, [zh, code] as const]);
  const inUse = [
    ['usa', 'US'],
    ['united states', 'US'],
    ['uk', 'GB'],
  ] as const;
  return new Map([...named, ...others, ...inUse].map(([name, code]) => [comparable(name), code]));
}
