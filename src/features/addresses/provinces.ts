import { needsState } from '@/core/rules/addressNeeds';
import { CHINESE_REGIONS } from '@/features/addresses/chineseRegions';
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

/** The state as this country writes it. Empty if it has none with this name. */
export function regionIn(country: string, region = ''): string {
  const found = findStateProvince(country, region);
  // a carrier abroad can't read Chinese
  if (found && country !== 'CN' && /[\u4E00-\u9FFF]/.test(region)) return stateProvinceValue(country, found);
  return found ? region : '';
}

/** The value to store: the code for the United States, the name for all other countries. */
export const stateProvinceValue = (country: string, [code, name]: StateProvinceOption): string =>
  country.toUpperCase() === 'US' ? code : name;

/** The text to show for a stored state or province. */
export const addressRegionName = (country: string, province = ''): string =>
  findStateProvince(country, province)?.[1] ?? province;

function namesOf(country: string, [code, name]: StateProvinceOption): string[] {
  const chinese = CHINESE_REGIONS.get(`${country.trim().toUpperCase()}-${code}`)?.split(' ') ?? [];
  return [code, name, ...chinese, ...chinese.map(withoutKind)];
}

const CHINESE_KINDS = /(壮族自治区|回族自治区|维吾尔自治区|特别行政区|自治区|省|市)$/;

/** 纽约州 is also called 纽约, but 加州 isn't called 加. */
const withoutKind = (name: string) => name.replace(CHINESE_KINDS, '').replace(/(..)州$/, '$1');
