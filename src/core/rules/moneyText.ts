import { CURRENCY_SIGNS } from '@/core/rules/currencySigns';

/** Writes a whole number with commas, in every language. */
export const grouped = (whole: number | string): string => String(whole).replace(/\B(?=(\d{3})+$)/g, ',');

/** Writes an amount in minor units with commas and a fixed number of decimals. The minus comes before the currency sign. */
export function signedAmount(minor: number, sign: string, decimals = 2): string {
  const digits = String(Math.round(Math.abs(minor) * 10 ** (decimals - 2))).padStart(decimals + 1, '0');
  const split = digits.length - decimals;
  const whole = grouped(digits.slice(0, split));
  return `${minor < 0 ? '-' : ''}${sign}${whole}${decimals > 0 ? '.' : ''}${digits.slice(split)}`;
}

/** Writes "$1,234.56", "-$12.50" or "¥1,235": the short currency sign, and the decimals of that currency. */
export function moneyText(minor: number, currency: string): string {
  const [sign, decimals] = CURRENCY_SIGNS.get(currency) ?? [currency, 2];
  // a sign that ends with a letter needs a space
  const gap = /[A-Za-z]$/.test(sign) ? '\u00a0' : '';
  return signedAmount(minor, sign + gap, decimals);
}

/** The price of a product. The shop gives nothing away, so 0 means that the price isn't known. */
export const priceText = (minor: number, currency: string): string => (minor > 0 ? moneyText(minor, currency) : '—');
