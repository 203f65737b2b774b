/**
 * Chooses the currency in which an order is paid. The table lists the countries of each currency,
 * and is turned round once, at load, into a map from country to currency for the last step of the
 * choice.
 */
const COUNTRIES: Record<string, string> = {
  AUD: 'AU',
  CAD: 'CA',
  CHF: 'CH',
  CNY: 'CN',
  CZK: 'CZ',
  DKK: 'DK',
  EUR: 'AT BE CY DE EE ES FI FR GR HR IE IT LT LU LV MT NL PT SI SK',
  GBP: 'GB',
  HKD: 'HK',
  HUF: 'HU',
  IDR: 'ID',
  ILS: 'IL',
  INR: 'IN',
  JPY: 'JP',
  KRW: 'KR',
  MXN: 'MX',
  MYR: 'MY',
  NOK: 'NO',
  NZD: 'NZ',
  PHP: 'PH',
  PLN: 'PL',
  RON: 'RO',
  SEK: 'SE',
  SGD: 'SG',
  THB: 'TH',
  TRY: 'TR',
  USD: 'US',
  VND: 'VN',
  ZAR: 'ZA',
};

/**
 * "AT BE" under EUR becomes the pairs AT/EUR and BE/EUR. If a country were listed twice, the later
 * currency would win.
 */
const LOCAL_CURRENCIES = new Map(
  Object.entries(COUNTRIES).flatMap(([currency, countries]) => countries.split(' ').map((code) => [code, currency])),
);

export const localCurrencyForCountry = (country: string): string | undefined =>
  LOCAL_CURRENCIES.get(country.trim().toUpperCase());

type Choice = { currency: string; currencyPreferenceSet: boolean };

/** The currency of an order: the requested one, or the customer's choice, or the currency of the destination country. */
export function settlementCurrency(asked: string | null | undefined, chosen: Choice, country: string): string {
  if (asked) return asked;
  if (chosen.currencyPreferenceSet) return chosen.currency;
  // "BR" has no entry, so an order to it keeps the preset currency.
  return localCurrencyForCountry(country) ?? chosen.currency;
}
