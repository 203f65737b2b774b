import { CURRENCY_SIGNS } from '@/core/rules/currencySigns';

/** A whole number in groups of three, in every language. */
export const grouped = (whole: number | string): string => String(whole).replace(/\B(?=(\d{3})+$)/g, ',');

/** An amount in minor units as people write it: groups of three, a fixed number of decimals, no sign of its own. */
export function amountText(minor: number, decimals = 2): string {
  const digits = String(Math.round(Math.abs(minor) * 10 ** (decimals - 2))).padStart(decimals + 1, '0');
  const split = digits.length - decimals;
  const whole = grouped(digits.slice(0, split));
  return decimals > 0 ? `${whole}.${digits.slice(split)}` : whole;
}

/** "$1,234.56", "-$12.50", "¥1,235": the short sign of the currency, with as many decimals as it has. */
export function moneyText(minor: number, currency: string): string {
  const [sign, decimals] = CURRENCY_SIGNS.get(currency) ?? [currency, 2];
  // a sign made of letters keeps its distance
  const gap = /[A-Za-z]$/.test(sign) ? '\u00a0' : '';
  return `${minor < 0 ? '-' : ''}${sign}${gap}${amountText(minor, decimals)}`;
}
