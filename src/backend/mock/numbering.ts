import { readDate } from '@/core/rules/dates';

const UNITS = { second: 1000, minute: 60_000, day: 86_400_000 };

/** Writes "order_007": at least `width` digits. */
export function numbered(prefix: string, n: number, width = 3): string {
  return prefix + String(n).padStart(width, '0');
}

/** Fixed dates, the same in every run: the n-th record is `n` units later than `base`. */
export function fixedTime(base: string, n: number, unit: keyof typeof UNITS): string {
  return new Date(readDate(base) + n * UNITS[unit]).toISOString();
}
