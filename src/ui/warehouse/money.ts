import { LONG_CURRENCY_SIGNS } from '@/core/rules/currencySigns';
import { signedAmount } from '@/core/rules/moneyText';
import type { Language } from '@/core/rules/texts';

/** Writes an amount for the warehouse, such as "US$1,234.56", always with two decimals. */
export const warehouseMoney = (minor: number, currency: string, language: Language): string =>
  signedAmount(minor, longCurrencySign(currency, language));

/** A currency sign that distinguishes the dollars. If it ends with a letter, a space follows. */
export function longCurrencySign(currency: string, language: Language): string {
  const [english, chinese] = LONG_CURRENCY_SIGNS.get(currency) ?? [currency, currency];
  const sign = currency === 'USD' ? 'US$' : language === 'zh' ? chinese : english;
  return /[A-Za-z]$/.test(sign) ? `${sign}\u00a0` : sign;
}
