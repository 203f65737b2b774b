/*
 * Pins down sign, digit grouping, and the yuan fallback for an empty currency code.
 */
import { money } from '@/features/account/wallet/money';

test.each([
  [123_456, 'USD', '$1,234.56'],
  [-1200, 'USD', '-$12.00'],
  [-1200, 'CNY', '¥-12.00'],
  [123_456, '', '¥1,234.56'],
])('%d %s is written as %s', (minor, currency, text) => expect(money(minor, currency)).toBe(text));
