import { decimalToSafeMinor } from '@/core/rules/money';
import { commerceMoney } from '@/ui/commerce/money';

/** Writes an amount of the wallet in its own currency. The wallet is in yuan when the backend names no currency. */
export const money = (minor: number, currency?: string): string => commerceMoney(minor, currency || 'CNY');

/** The typed amount in minor units. Undefined unless it is above zero and has at most two decimals. */
export function minorFromInput(typed: string): number | undefined {
  const text = typed.trim();
  if (!/^[0-9]+(\.[0-9]{1,2})?$/.test(text)) return undefined;
  try {
    return decimalToSafeMinor(text) || undefined;
  } catch {
    return undefined; // too large to calculate with
  }
}
