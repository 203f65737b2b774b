/*
 * Checks how shipment amounts are written: the minus goes before the sign, and 12345.6 minor units
 * keep a third decimal, as 123.456.
 */
import { shipmentMoney } from '@/ui/shipment/money';

test.each([
  [123456, 'USD', undefined, 'US$1,234.56'],
  [-500, 'USD', undefined, '-US$5.00'],
  [100, 'CNY', undefined, 'CN¥1.00'],
  [100, 'CNY', 'zh-CN', '¥1.00'],
  [1, 'EUR', undefined, '€0.01'],
  [12345.6, 'USD', undefined, 'US$123.456'],
  [10, 'CHF', undefined, 'CHF\u00a00.10'],
] as const)('%d of %s for %s: %s', (minor, currency, locale, text) => expect(shipmentMoney(minor, currency, locale)).toBe(text));
