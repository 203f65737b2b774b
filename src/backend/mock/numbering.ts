import { readDate } from '@/core/rules/dates';

const UNITS = { second: 1000, minute: 60_000, day: 86_400_000 };

/** "order_007": at least `width` digits, and more where the number needs them. */
export function numbered(prefix: string, n: number, width = 3): string {
  return prefix + String(n).padStart(width, '0');
}

/** The shop's clock stands still: the n-th record of its kind is `n` units later than `base`, on every run. */
export function fixedTime(base: string, n: number, unit: keyof typeof UNITS): string {
  return new Date(readDate(base) + n * UNITS[unit]).toISOString();
}
