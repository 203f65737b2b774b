import { type CountryOption, countryOptions } from '@/core/rules/countries';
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

/** What people call these countries, besides the names in our lists. Phones fill in the name in their own language. */
const EVERYDAY_NAMES = new Map([
  ['US', 'USA, United States, America'],
  ['GB', 'UK, Great Britain, Britain, England, Scotland, Wales, Northern Ireland'],
  ['HK', 'Hong Kong, Hongkong, Hong Kong SAR, 香港'],
  ['MO', 'Macau, Macao, 澳门'],
  ['CN', "People's Republic of China, Mainland China, 中华人民共和国, 中国大陆"],
  ['AE', 'UAE, Emirates, Dubai, 阿联酋, الإمارات, الإمارات العربية المتحدة'],
  ['TR', 'Turkey'],
  ['KR', 'Korea, Republic of Korea, 南韩, 대한민국, 한국'],
  ['CZ', 'Czech Republic, Česko, Česká republika'],
  ['NL', 'Holland, Nederland'],
  ['IE', 'Republic of Ireland, Éire'],
  ['RU', 'Russian Federation, Россия'],
  ['VN', 'Viet Nam'],
  ['MM', 'Myanmar, Burma'],
  ['CI', 'Ivory Coast'],
  ['MK', 'Macedonia'],
  ['SZ', 'Swaziland'],
  ['CV', 'Cabo Verde'],
  ['TL', 'East Timor'],
  ['CD', 'DR Congo, Democratic Republic of the Congo'],
  ['CG', 'Republic of the Congo'],
  ['PS', 'Palestine, 巴勒斯坦'],
  ['BA', 'Bosnia, 波黑'],
  ['VA', 'Vatican'],
  ['SA', 'Saudi, KSA, 沙特, السعودية, المملكة العربية السعودية'],
  ['AT', 'Österreich'],
  ['BE', 'België, Belgique, Belgien'],
  ['BG', 'България'],
  ['BR', 'Brasil'],
  ['CH', 'Schweiz, Suisse, Svizzera'],
  ['CY', 'Κύπρος'],
  ['DE', 'Deutschland'],
  ['DK', 'Danmark'],
  ['EE', 'Eesti'],
  ['EG', 'مصر'],
  ['ES', 'España'],
  ['FI', 'Suomi'],
  ['GR', 'Ελλάδα'],
  ['HR', 'Hrvatska'],
  ['HU', 'Magyarország'],
  ['IL', 'ישראל'],
  ['IN', 'भारत'],
  ['IS', 'Ísland'],
  ['IT', 'Italia'],
  ['KZ', 'Қазақстан, Казахстан'],
  ['LT', 'Lietuva'],
  ['LU', 'Luxemburg'],
  ['LV', 'Latvija'],
  ['MA', 'Maroc, المغرب'],
  ['NO', 'Norge'],
  ['PE', 'Perú'],
  ['PH', 'Pilipinas'],
  ['PL', 'Polska'],
  ['RS', 'Srbija, Србија'],
  ['SE', 'Sverige'],
  ['SI', 'Slovenija'],
  ['SK', 'Slovensko'],
  ['TH', 'ไทย, ประเทศไทย'],
  ['TW', '台灣, 臺灣'],
  ['UA', 'Україна'],
]);

/** Finds a country by its English or Chinese name or its code. Returns an empty text if there is none. */
export function addressCountryCode(text: string): string {
  const code = text.trim().toUpperCase();
  if (isCountryCode(code) || WITHOUT_PHONES.has(code)) return code;
  codesByName ??= listCodes();
  return codesByName.get(plainName(text)) ?? '';
}

export function addressCountryName(code: string | undefined, language: Language): string {
  if (!code) return '';
  const country = countryOptions(language).find((option) => option.code === code);
  return country?.name ?? WITHOUT_PHONES.get(code)?.[language] ?? code;
}

/** A form of the text for comparisons, which ignores case, accents, kinds of apostrophes and spaces around it. */
export const comparable = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[’‘ʻʼ´`]/g, "'")
    .trim()
    .toLowerCase();

/** The countries whose name or code contains the text. */
export function searchCountries(text: string, language: Language): CountryOption[] {
  return countryOptions(language).filter(({ name, code }) => {
    const names = [name, code, EVERYDAY_NAMES.get(code)].join(' ');
    // a half-typed "St." isn't "Saint" yet
    return [plainName, comparable].some((form) => form(names).includes(form(text)));
  });
}

/** People write "and" for "&", "Saint" or "St" for "St.", and the names of some countries with "the". */
const plainName = (name: string) =>
  comparable(name)
    .replace('&', 'and')
    .replace(/\bst\.? /, 'saint ')
    .replace(/^the /, '');

/** Created at the first search. */
let codesByName: Map<string, string> | undefined;

function listCodes(): Map<string, string> {
  const named = [...countryOptions('en'), ...countryOptions('zh')].map(({ name, code }) => [name, code] as const);
  const others = [...WITHOUT_PHONES].flatMap(([code, { en, zh }]) => [[en, code] as const, [zh, code] as const]);
  const inUse = [...EVERYDAY_NAMES].flatMap(([code, names]) => names.split(', ').map((name) => [name, code] as const));
  return new Map([...inUse, ...named, ...others].map(([name, code]) => [plainName(name), code]));
}
