import { decimalToSafeMinor } from '@/core/rules/money';

/** Freight prices can be smaller than a cent: "12.345" is 1234.5 minor units. */
export function toMinor(value: unknown): number {
  if (typeof value !== 'string') throw new TypeError('Expected DECIMAL string payload');
  const [, sign, whole, fine] = /^(-?)(\d+)\.(\d{3,4})$/.exec(value) ?? [];
  if (!fine || !/[1-9]/.test(fine.slice(2))) return decimalToSafeMinor(value);
  const units = Number(`${whole}${fine.padEnd(4, '0')}`);
  if (!Number.isSafeInteger(units)) throw new RangeError('Minor units exceed the safe integer domain');
  return (sign ? -units : units) / 100;
}

export const optionalMinor = (value: unknown): number | undefined => (value == null ? undefined : toMinor(value));

/** The sum, rounded to hundredths of a minor unit, because adding fractions gives small errors. */
export const sumMinor = (amounts: number[]): number => Math.round(amounts.reduce((sum, amount) => sum + amount * 100, 0)) / 100;
