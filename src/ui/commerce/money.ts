import { signedAmount, moneyText } from '@/core/rules/moneyText';

/**
 * Writes an amount for the shop's screens, in the same way for both
 * languages. With yuan, the minus follows the sign: "¥-12.50".
 */
export const commerceMoney = (minor: number, currency = 'USD'): string =>
  currency === 'CNY' ? `¥${signedAmount(minor, '')}` : moneyText(minor, currency);
