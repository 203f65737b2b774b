import { WIDE_CURRENCY_SIGNS } from '@/core/rules/currencySigns';
import { amountText } from '@/core/rules/moneyText';
import type { Language } from '@/core/rules/texts';

/** Money in the warehouse: dollars by name ("US$1,234.56"), always two decimals. */
export const warehouseMoney = (minor: number, currency: string, language: Language): string =>
  `${minor < 0 ? '-' : ''}${wideSign(currency, language)}${amountText(minor)}`;

/** A sign that tells one dollar from another; one that ends in a letter keeps its distance. */
export function wideSign(currency: string, language: Language): string {
  const [english, chinese] = WIDE_CURRENCY_SIGNS.get(currency) ?? [currency, currency];
  const sign = currency === 'USD' ? 'US$' : language === 'zh' ? chinese : english;
  return /[A-Za-z]$/.test(sign) ? `${sign}\u00a0` : sign;
}
