/** Elsewhere, many addresses have no state, or people write it in their own way. */
export const needsState = (country: string): boolean => country === 'US';

export const hasPostalCodes = (country: string): boolean => !WITHOUT_POSTAL_CODES.has(country);

const WITHOUT_POSTAL_CODES = new Set(
  (
    'AE AG AO AW BF BI BJ BO BS BW BZ CD CF CG CI CK CM CW DJ DM ER FJ GA GD GH GM GQ GY HK JM KI KM KN KP LY ML MO MR ' +
    'MW NR NU QA RW SB SC SL SO SR SS ST SX SY TD TG TK TL TO TV UG VU YE ZW'
  ).split(' '),
);
