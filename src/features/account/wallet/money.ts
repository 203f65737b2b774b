import { commerceMoney } from '@/ui/commerce/money';

/** Writes an amount of the wallet in its own currency. The wallet is in yuan when the backend names no currency. */
export const money = (minor: number, currency?: string): string => commerceMoney(minor, currency || 'CNY');
