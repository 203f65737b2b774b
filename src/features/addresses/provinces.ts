import { needsState } from '@/core/rules/addressNeeds';
import { comparable } from '@/features/addresses/countries';
import { COUNTRY_SUBDIVISIONS } from '@/features/addresses/subdivisions';

export type StateProvinceOption = readonly [code: string, name: string];

/** The states or provinces of a country in display order. Empty if it has no list. */
export function stateProvinceOptions(country: string): StateProvinceOption[] {
  const code = country.trim().toUpperCase();
  if (!Object.hasOwn(COUNTRY_SUBDIVISIONS, code)) return [];
  return COUNTRY_SUBDIVISIONS[code]!.split('|').map((entry) => {
    const [short = '', name = short] = entry.split(':');
    return [short, name];
  });
}

/** Finds a state or province by its code, its name or its Chinese name. The text must be complete. */
export function findStateProvince(country: string, text: string): StateProvinceOption | undefined {
  const wanted = comparable(text);
  return stateProvinceOptions(country).find((option) => namesOf(country, option).some((name) => comparable(name) === wanted));
}

export function filterStateProvinces(country: string, query: string): StateProvinceOption[] {
  const wanted = comparable(query);
  return stateProvinceOptions(country).filter((option) => comparable(namesOf(country, option).join(' ')).includes(wanted));
}

/** Only where the state is needed, it must be on the list. Elsewhere, an address can say "Greater London" or "NRW". */
export const isPossibleRegion = (country: string, region = ''): boolean =>
  !region || !needsState(country) || findStateProvince(country, region) !== undefined;

/** The state after a change of the country: empty, unless the new country has one with this name. */
export const regionIn = (country: string, region = ''): string => (findStateProvince(country, region) ? region : '');

/** The value to store: the code for the United States, the name for all other countries. */
export const stateProvinceValue = (country: string, [code, name]: StateProvinceOption): string =>
  country.toUpperCase() === 'US' ? code : name;

/** The text to show for a stored state or province. */
export const addressRegionName = (country: string, province = ''): string =>
  findStateProvince(country, province)?.[1] ?? province;

function namesOf(country: string, [code, name]: StateProvinceOption): string[] {
  const chinese = country.trim().toUpperCase() === 'CN' ? CHINESE_NAMES.get(code) : undefined;
  return chinese ? [code, name, chinese, chinese.replace(CHINESE_KINDS, '')] : [code, name];
}

const CHINESE_KINDS = /(壮族自治区|回族自治区|维吾尔自治区|特别行政区|自治区|省|市)$/;

const CHINESE_NAMES = new Map([
  ['AH', '安徽省'],
  ['BJ', '北京市'],
  ['CQ', '重庆市'],
  ['FJ', '福建省'],
  ['GS', '甘肃省'],
  ['GD', '广东省'],
  ['GX', '广西壮族自治区'],
  ['GZ', '贵州省'],
  ['HI', '海南省'],
  ['HE', '河北省'],
  ['HL', '黑龙江省'],
  ['HA', '河南省'],
  ['HK', '香港特别行政区'],
  ['HB', '湖北省'],
  ['HN', '湖南省'],
  ['NM', '内蒙古自治区'],
  ['JS', '江苏省'],
  ['JX', '江西省'],
  ['JL', '吉林省'],
  ['LN', '辽宁省'],
  ['MO', '澳门特别行政区'],
  ['NX', '宁夏回族自治区'],
  ['QH', '青海省'],
  ['SN', '陕西省'],
  ['SD', '山东省'],
  ['SH', '上海市'],
  ['SX', '山西省'],
  ['SC', '四川省'],
  ['TJ', '天津市'],
  ['XZ', '西藏自治区'],
  ['XJ', '新疆维吾尔自治区'],
  ['YN', '云南省'],
  ['ZJ', '浙江省'],
]);
