import { signedAmount } from '@/core/rules/moneyText';
import type { Language } from '@/core/rules/texts';
import { longCurrencySign } from '@/ui/warehouse/money';

/** Writes an amount with the usual sign of the language and two decimals. An amount that isn't known is "—". */
export function accountMoney(minor: number | undefined, currency: string | undefined, language: Language): string {
  if (minor === undefined || !currency || !Number.isSafeInteger(minor)) return '—';
  const sign = currency === 'USD' && language === 'en' ? '$' : longCurrencySign(currency, language);
  return signedAmount(minor, sign);
}
