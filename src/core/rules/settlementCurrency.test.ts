/*
 * Checks what decides an order's currency: first the request, then a choice the customer made,
 * then the country, and last the preset currency when the country has no entry.
 */
import { settlementCurrency } from '@/core/rules/settlementCurrency';

test.each([
  ['JPY', 'JPY', true, 'DE'],
  ['CNY', undefined, true, 'DE'],
  ['EUR', undefined, false, ' de '],
  ['ZAR', null, false, 'ZA'],
  ['CNY', undefined, false, 'BR'],
  ['CNY', undefined, false, 'constructor'],
])('an order is paid in %s when %s is asked for, a choice was made: %s, and it goes to "%s"', (paid, asked, chosen, to) => {
  expect(settlementCurrency(asked, { currency: 'CNY', currencyPreferenceSet: chosen }, to)).toBe(paid);
});
