// Writes the tables of countries, languages and currencies that customers choose from: the phone's engine can neither
// name them in another language nor sort Chinese. Run with Node after an update of libphonenumber-js.
import { writeFileSync } from 'node:fs';
import { getCountries, getCountryCallingCode } from 'libphonenumber-js';

const names = (locale, type) => new Intl.DisplayNames([locale], { type });
/**
 * Sorts a copy, so the same country rows can be put in English order for one table and in Chinese
 * order for the other.
 */
const sorted = (rows, locale, name) => rows.toSorted((a, b) => new Intl.Collator(locale).compare(name(a), name(b)));
/**
 * Text with an apostrophe is written as a double-quoted JSON string, other text between single
 * quotes as it stands. That other text must therefore hold no backslash or line break.
 */
const quoted = (text) => (text.includes("'") ? JSON.stringify(text) : `'${text}'`);
const row = (texts) => `  [${texts.map(quoted).join(', ')}],`;

/**
 * The path is taken from this script's own place, so the working directory doesn't matter.
 * Trimming removes the line break with which the templates start.
 */
const write = (file, text) =>
  writeFileSync(
    new URL(`../src/features/auth/${file}`, import.meta.url),
    `// Written by scripts/world-tables.mjs.\n${text.trimStart()}`,
  );

const english = names('en-US', 'region');
const chinese = names('zh-CN', 'region');
/**
 * The columns must keep the order of the Row type written below. American Samoa shares +1 with the
 * United States, so its row carries the area code too.
 */
const countries = getCountries().map((code) => [
  code,
  code === 'US' ? 'United States of America' : english.of(code),
  chinese.of(code),
  code === 'AS' ? '+1 684' : `+${getCountryCallingCode(code)}`,
]);

/**
 * Holds codes only, since the names already stand in COUNTRIES. For writing, it is cut after
 * spaces into pieces of up to 100 characters; each piece keeps its space, so joining them gives
 * the same string again.
 */
const chineseOrder = sorted(countries, 'zh-CN', ([, , name]) => name).map(([code]) => code).join(' ');

write(
  'countryTable.ts',
  `
type Row = [code: string, english: string, chinese: string, callingCode: string];

/** In the order of their English names. */
export const COUNTRIES: readonly Row[] = [
${sorted(countries, 'en-US', ([, name]) => name).map(row).join('\n')}
];

/** The same countries by their Chinese names. */
export const CHINESE_ORDER =
${chineseOrder.match(/.{1,100}(\s|$)/g).map((line) => `  '${line}'`).join(' +\n')};
`,
);

const choice = (available) => ([code, name, description]) =>
  `  { code: '${code}', name: ${quoted(name)}, description: ${quoted(description)}, available: ${available.includes(code)} },`;

/**
 * Rows are written in the order they come in, without sorting, so the code lists below decide the
 * order of the tables.
 */
const choices = (table, rows, available) => `
import type { PreferenceChoice } from '@/features/auth/preferenceChoice';

export const ${table}: readonly PreferenceChoice[] = [
${rows.map(choice(available)).join('\n')}
];
`;

const LANGUAGES = `
  af af-NA ak sq sq-XK sq-MK am ab aa tw ar an hy as av ae ay az bm bn ba eu be bh bi bs br bg my ca ch ce zh-CN cu cv
  kw co cr hr cs da dv nl dz en-US eo et ee fo fj tl fi fr ff gl lg ka de el gn gu ht ha he hz hi ho hu is io ig id ia
  ie iu ik ga it ja jv kl kn kr ks kk km ki rw kv kg ko kj ku ky lo la lv li ln lt lu lb mk mg ms ml mt gv mi mr mh mn
  na nv ng ne nd se no nb nn ny oc or oj om os pi ps fa pl pt pa qu ro rm rn ru sm sg sa sc gd sr sn ii sd si sk sl so
  nr st es su sw ss sv ty tg ta tt te th bo ti to ts tn tr tk uk ur ug uz ve vi vo wa cy fy wo xh yi yo za zu`;

const OFFERED_LANGUAGES = new Map([
  ['en-US', ['English', 'English']],
  ['zh-CN', ['简体中文', 'Chinese (Simplified)']],
]);

/**
 * Codes in the map take both texts from there. The others get their name in their own language and
 * then in English: de gives Deutsch and German.
 */
const languages = LANGUAGES.trim().split(/\s+/).map((code) => [
  code,
  ...(OFFERED_LANGUAGES.get(code) ?? [names(code, 'language').of(code), names('en-US', 'language').of(code)]),
]);
// This list alone decides which rows are marked available; the map above only supplies texts. A
// newly offered language must be named here.
write('languages.ts', choices('languages', languages, ['en-US', 'zh-CN']));

const CURRENCIES = `
  AFN ALL DZD AOA ARS AMD AWG AUD BSD BBD BZD BMD BND CAD KYD CLP COP CUC CUP DOP XCD FJD GYD HKD JMD LRD MXN NAD TWD
  NZD SGD SBD SRD TTD UYU GBP FKP GIP SSP SHP SYP JPY BDT THB KHR CRC NGN KPW KRW ILS VND EUR LAK MNT PHP PYG UAH KZT
  INR TRY AZN RUB GEL KGS MGA BHD BYN BTN BOB BGN BIF NIO CVE KMF XPF XCG CNY CDF STN DJF EGP ERN ETB XOF XAF GNF HUF
  GMD GHS HTG IRR IQD JOD MMK CZK KES BAM HRK DKK ISK NOK SEK KWD HNL LBP RON LSL LYD MOP MKD MWK MVR MRU MDL MAD MZN
  ANG OMR BWP PAB PGK PEN GTQ QAR ZAR BRL RWF MYR IDR MUR NPR PKR LKR SVC WST SAR RSD SCR SLE SLL SOS XDR XSU SDG SZL
  CHF TOP TJS TZS TND TMT UGX AED USD UZS VUV VES YER ZWL ZWG ZMW PLN`;

// Signs that Node lacks, or that would read like those of a neighbour.
const SIGNS = new Map([
  ['USD', 'US$'], ['CNY', 'CN¥'], ['ARS', 'AR$'], ['ALL', 'L'], ['DZD', 'DA'], ['AWG', 'Afl.'], ['AFN', ''],
]);

/**
 * Gives the sign for a currency, or undefined if there is none. The table above goes before what
 * Intl knows.
 */
function sign(currency) {
  const format = new Intl.NumberFormat('en-US', { style: 'currency', currency, currencyDisplay: 'narrowSymbol' });
  // Takes only the currency part of a formatted 1. Where Intl has no sign it gives the code
  // itself, as for CHF, and that counts as none.
  const short = format.formatToParts(1).find(({ type }) => type === 'currency').value;
  return SIGNS.get(currency) ?? (short === currency ? undefined : short);
}

const currencies = CURRENCIES.trim().split(/\s+/).map((code) => {
  const name = code === 'AFN' ? 'Afghani' : names('en-US', 'currency').of(code);
  const short = sign(code);
  // EUR becomes "€ - Euro" with "€ · EUR" as its description, while CHF, without a sign, becomes
  // "Swiss Franc" with just "CHF".
  return short === undefined ? [code, name, code] : [code, `${short} - ${name}`, `${short} · ${code}`];
});
write('currencies.ts', choices('currencies', currencies, ['USD', 'CNY']));
