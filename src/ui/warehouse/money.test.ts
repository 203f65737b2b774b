/*
 * Checks warehouse amounts in English and Chinese, including a rounded fraction of a cent and the
 * no-break space after a sign that ends with a letter.
 */
import { warehouseMoney } from '@/ui/warehouse/money';

test.each([
  [39642, 'USD', 'US$396.42', 'US$396.42'],
  [1234.56, 'USD', 'US$12.35', 'US$12.35'],
  [-123450, 'CNY', '-CN¥1,234.50', '-¥1,234.50'],
  [0, 'CHF', 'CHF\u00a00.00', 'CHF\u00a00.00'],
])('%d %s', (minor, currency, english, chinese) =>
  expect([warehouseMoney(minor, currency, 'en'), warehouseMoney(minor, currency, 'zh')]).toEqual([english, chinese]),
);
