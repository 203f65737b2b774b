/*
 * Checks how typed amounts are read: the table covers the step to minor units, and the later tests
 * cover the decimal text and the messages under other field rules.
 */
import { amountProblem, decimalFromInput, minorFromInput } from '@/core/rules/amountInput';

// Thirteen nines are refused because at most 12 digits, leading zeros aside, may stand before the
// decimal sign.
test.each([
  ['12,50', 1250],
  ['12.5', 1250],
  [' ,5', 50],
  ['007.', 700],
  ['1,230.50', 123050],
  ['1.230,50', 123050],
  ['1 230,50', 123050],
  ['1,230,000', 123000000],
  ['1230,00', 123000],
  ['0,10', 10],
  ['\u200E１２．５', 1250],
  ['١٢', 1200],
  ['12 50', undefined],
  ['12.505', undefined],
  ['1,23,000', undefined],
  ['1,230.500.1', undefined],
  ['-5', undefined],
  ['1e3', undefined],
  ['.', undefined],
  ['0,00', undefined],
  ['9'.repeat(13), undefined],
])('reads %j as %p minor units', (typed, minor) => expect(minorFromInput(typed)).toBe(minor));

test('refuses what can mean two amounts, and names both', () => {
  expect(amountProblem('1,230', 'en')).toBe('“1,230” can mean 1230 or 1.23. Type it as one of these.');
  expect(amountProblem('1.230', 'zh')).toBe('“1.230”可能是 1230 或 1.23，请输入其中一个。');
  // Four allowed decimals settle only the point. A comma before three digits stays ambiguous,
  // while "1.230" is accepted in the next test.
  expect(amountProblem('1,230', 'en', { decimals: 4 })).toContain('1230 or 1.23');
});

test('follows the rule of the field', () => {
  expect(decimalFromInput('1.230', { decimals: 4 })).toBe('1.230');
  expect(decimalFromInput('0,0001', { decimals: 4 })).toBe('0.0001');
  expect(decimalFromInput('0', { mayBeZero: true })).toBe('0');
  // Ambiguity is checked before precision, so "12,505" gets this message. "0.505" can't be a
  // thousands group because it starts with 0, so it reaches the limit of two decimals.
  expect(amountProblem('12,505', 'en')).toBe('“12,505” can mean 12505 or 12.505. Type it as one of these.');
  expect(amountProblem('0.505', 'en')).toBe('Use at most 2 decimals.');
});
