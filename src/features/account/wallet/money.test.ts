import { minorFromInput, money } from '@/features/account/wallet/money';

test.each([
  [' 12.5 ', 1250],
  ['1', 100],
  ['0.01', 1],
])('%j is %d minor units', (typed, minor) => expect(minorFromInput(typed)).toBe(minor));

test.each(['', '0', '0.00', '1.', '.5', '1.234', '1,000', '-5', '1e3', '１２', '99999999999999999'])('%j is no amount', (typed) =>
  expect(minorFromInput(typed)).toBeUndefined(),
);

test.each([
  [123_456, 'USD', '$1,234.56'],
  [-1200, 'USD', '-$12.00'],
  [-1200, 'CNY', '¥-12.00'],
  [123_456, '', '¥1,234.56'],
])('%d %s is written as %s', (minor, currency, text) => expect(money(minor, currency)).toBe(text));
