import { WIDE_CURRENCY_SIGNS } from '@/core/rules/currencySigns';
import { amountText } from '@/core/rules/moneyText';

/** Money of a shipment: dollars by name ("US$1,234.56"), and up to two decimals of a cent where a charge has them. */
export function shipmentMoney(minor: number, currency: string, locale: 'en-US' | 'zh-CN' = 'en-US'): string {
  const [english, chinese] = WIDE_CURRENCY_SIGNS.get(currency) ?? [currency, currency];
  const sign = currency === 'USD' ? 'US$' : locale === 'zh-CN' ? chinese : english;
  const gap = /[A-Za-z]$/.test(sign) ? '\u00a0' : '';
  return `${minor < 0 ? '-' : ''}${sign}${gap}${amountText(minor, 4).replace(/0{1,2}$/, '')}`;
}
