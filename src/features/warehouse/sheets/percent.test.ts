/*
 * Checks padded and short fractions, whole numbers and a text that is no number.
 */
import { percentText } from '@/features/warehouse/sheets/percent';

test.each([
  ['0.010000', '1'],
  ['0.0035', '0.35'],
  ['0.07', '7'],
  ['0.1', '10'],
  ['1', '100'],
  ['0', '0'],
  ['soon', ''],
])('a rate of %s is %s%%', (rate, percent) => expect(percentText(rate)).toBe(percent));
