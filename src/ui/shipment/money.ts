import { amountText } from '@/core/rules/moneyText';
import { languageOf } from '@/core/rules/texts';
import { wideSign } from '@/ui/warehouse/money';

/** Money of a shipment: dollars by name ("US$1,234.56"), and up to two decimals of a cent where a charge has them. */
export const shipmentMoney = (minor: number, currency: string, locale: 'en-US' | 'zh-CN' = 'en-US'): string =>
  `${minor < 0 ? '-' : ''}${wideSign(currency, languageOf(locale))}${amountText(minor, 4).replace(/0{1,2}$/, '')}`;
