import { signedAmount } from '@/core/rules/moneyText';
import { languageOf } from '@/core/rules/texts';
import { longCurrencySign } from '@/ui/warehouse/money';

/**
 * Writes an amount for shipments, such as "US$1,234.56". Adds
 * up to two decimals when the amount contains parts of a cent.
 */
export const shipmentMoney = (minor: number, currency: string, locale: 'en-US' | 'zh-CN' = 'en-US'): string =>
  signedAmount(minor, longCurrencySign(currency, languageOf(locale)), 4).replace(/0{1,2}$/, '');
