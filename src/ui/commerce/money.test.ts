/*
 * Checks how amounts in hundredths are written: without a currency they are dollars, and yen are
 * rounded to whole ones, 1,234.56 to 1,235.
 */
import { commerceMoney } from '@/ui/commerce/money';

test.each([
  [123456, 'CNY', '¥1,234.56'],
  [-1250, 'CNY', '¥-12.50'],
  [100, undefined, '$1.00'],
  [-1250, 'USD', '-$12.50'],
  [5, 'USD', '$0.05'],
  [123456789012, 'EUR', '€1,234,567,890.12'],
  [123456, 'HKD', '$1,234.56'],
  [123456, 'JPY', '¥1,235'],
  [123456, 'CHF', 'CHF\u00a01,234.56'],
])('%d of %s: %s', (minor, currency, shown) => expect(commerceMoney(minor, currency)).toBe(shown));
