/*
 * Checks how typed texts become country codes and stored provinces, and how both turn back into
 * names to show. The country tests go from a text to a code, from a code to a name, and through
 * the search for half-typed texts. The province tests find one entry by a complete text, filter
 * the list by a part of one, and then store and show the result. All of them run against the real
 * tables, so a change to a name or a list there can fail here.
 */
import { addressCountryCode, addressCountryName, searchCountries } from '@/features/addresses/countries';
import {
  addressRegionName,
  filterStateProvinces,
  findStateProvince,
  stateProvinceOptions,
  stateProvinceValue,
} from '@/features/addresses/provinces';

// A code passes after trimming and upper-casing, so " us " gives US. Other texts must equal a
// whole name once accents, case, "the", "&" and "St." are evened out, which is why "Fran" and
// "CHN" find nothing. "constructor" checks that properties every object inherits don't count as
// names.
test.each([
  [' us ', 'US'],
  ['USA', 'US'],
  ['United States', 'US'],
  ['united states of america', 'US'],
  ['Uk', 'GB'],
  ['Great Britain', 'GB'],
  ['hong kong', 'HK'],
  ['香港', 'HK'],
  ['Macau', 'MO'],
  ['UAE', 'AE'],
  ['Turkey', 'TR'],
  ['South Korea', 'KR'],
  ['Czech Republic', 'CZ'],
  ['The Netherlands', 'NL'],
  ['Saint Kitts and Nevis', 'KN'],
  ['aland islands', 'AX'],
  ['Côte d’Ivoire', 'CI'],
  ["cote d'ivoire", 'CI'],
  ['St Lucia', 'LC'],
  ['中国', 'CN'],
  ['aq', 'AQ'],
  ['南极洲', 'AQ'],
  ['', ''],
  ['CHN', ''],
  ['U.S.A.', ''],
  ['Deutschland', 'DE'],
  ['ESPAÑA', 'ES'],
  ['대한민국', 'KR'],
  ['constructor', ''],
  ['Fran', ''],
])('the country "%s" is %s', (text, code) => expect(addressCountryCode(text)).toBe(code));

// An unknown code such as QQ falls through both tables and is shown as it is, while an empty code
// returns before any lookup.
test('finds the name of a country in both languages, and shows the code of an unknown one', () => {
  expect([addressCountryName('NO', 'en'), addressCountryName('NO', 'zh')]).toEqual(['Norway', '挪威']);
  expect([addressCountryName('', 'en'), addressCountryName('QQ', 'en')]).toEqual(['', 'QQ']);
});

// "St." is found only by the plain comparison: the other form has already turned "St. Lucia" into
// "saint lucia".
test('the list of countries can be searched by everyday names too', () => {
  const found = (text: string) => searchCountries(text, 'en').map(({ code }) => code);
  expect([found('turkey'), found('Türkiye'), found('uae')]).toEqual([['TR'], ['TR'], ['AE']]);
  expect([found("d'ivoire"), found('St Lucia'), found('saint lucia')]).toEqual([['CI'], ['LC'], ['LC']]);
  expect(found('St.')).toContain('LC');
});

/**
 * Pairs of a country code and its number of entries. A 0, as for SJ, means the table has no key
 * for the code, because even an empty list text would split into one option.
 */
const COUNTS = `
  AF 34 AX 16 AL 12 DZ 58 AS 6 AD 7 AO 18 AI 22 AQ 1 AG 32 AR 24 AM 11 AW 1 AU 8 AT 9 AZ 67 BS 40 BH 4 BD 8 BB 11 BY 7
  BE 3 BZ 6 BJ 12 BM 11 BT 20 BO 9 BQ 3 BA 3 BW 9 BV 1 BR 27 IO 1 BN 4 BG 28 BF 45 BI 18 KH 25 CM 10 CA 13 CV 19 KY 6
  CF 17 TD 23 CL 16 CN 33 CX 1 CC 6 CO 33 KM 3 CG 12 CD 11 CK 12 CR 7 CI 19 HR 21 CU 16 CW 1 CY 6 CZ 14 DK 5 DJ 6 DM 10
  DO 9 EC 24 EG 27 SV 14 GQ 7 ER 6 EE 15 ET 13 FK 1 FO 9 FJ 15 FI 19 SJ 0 AC 0 TA 0`;

test('has the right number of states and provinces', () => {
  // Joins each code at an even index with the number after it, and drops the odd indexes: "AF 34
  // AX 16" becomes "AF 34" and "AX 16".
  const counts = COUNTS.trim()
    .split(/\s+/)
    .flatMap((code, index, all) => (index % 2 ? [] : `${code} ${all[index + 1]}`));
  // Rebuilds the same "AF 34" form from the real lists, so that a failure shows which country
  // differs.
  expect(counts.map((entry) => `${entry.slice(0, 2)} ${stateProvinceOptions(entry.slice(0, 2)).length}`)).toEqual(counts);
});

// Chinese names match with or without their complete kind. "广西壮族" fails because 壮族自治区 is removed
// as a whole, and "加" fails because 州 is only dropped after two characters.
test.each([
  ['CN', '新疆', 'Xinjiang'],
  ['cn', '新疆维吾尔自治区', 'Xinjiang'],
  ['CN', 'xinjiang', 'Xinjiang'],
  ['CN', ' XJ ', 'Xinjiang'],
  ['CN', '广西', 'Guangxi'],
  ['CN', '广西壮族', undefined],
  ['CN', '内蒙古', 'Inner Mongolia'],
  ['US', '加州', 'California'],
  ['US', '加利福尼亚', 'California'],
  ['US', '纽约', 'New York'],
  ['US', '加', undefined],
  ['CA', 'quebec', 'Quebec'],
  ['CA', 'Queb', undefined],
  ['AR', 'cordoba', 'Córdoba'],
  ['CK', 'atiu', 'Atiu'],
  ['US', '', undefined],
  ['', 'Texas', undefined],
])('in %s, "%s" is %s', (country, text, name) => expect(findStateProvince(country, text)?.[1]).toBe(name));

// The query may stand anywhere in a name, so "he" also finds Zhejiang. An empty query is contained
// in every entry and returns all 33.
test('searches by name, code and Chinese name, and keeps the order of the list', () => {
  const found = (country: string, query: string) => filterStateProvinces(country, query).map(([, name]) => name);
  expect(found('CN', '江')).toEqual(['Heilongjiang', 'Jiangsu', 'Jiangxi', 'Zhejiang']);
  expect(found('CN', 'he')).toEqual(['Hebei', 'Heilongjiang', 'Henan', 'Zhejiang']);
  expect(found('CN', '')).toHaveLength(33);
});

test('stores the code of a state in the United States, and the name elsewhere', () => {
  // The text must be on the list of the country: the `!` hides an undefined result, which
  // `stateProvinceValue` couldn't take apart.
  const stored = (country: string, text: string) => stateProvinceValue(country, findStateProvince(country, text)!);
  expect([stored('US', 'Texas'), stored('CA', 'QC'), stored('CN', '广西')]).toEqual(['TX', 'Quebec', 'Guangxi']);
  expect([addressRegionName('US', 'TX'), addressRegionName('US', 'Mars'), addressRegionName('US')]).toEqual([
    'Texas',
    'Mars',
    '',
  ]);
});
