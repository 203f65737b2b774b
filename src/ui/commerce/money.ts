import { amountText, moneyText } from '@/core/rules/moneyText';

/** Money on the shop's screens, the same in both languages. Yuan carry their minus behind the sign: "¥-12.50". */
export const commerceMoney = (minor: number, currency = 'USD'): string =>
  currency === 'CNY' ? `¥${minor < 0 ? '-' : ''}${amountText(minor)}` : moneyText(minor, currency);
