/*
 * Checks shop prices and their rounding, and what happens with unknown currencies and missing
 * rates.
 */
import { DEFAULT_RETAIL_PRICING, quoteIn, retailPrice } from '@/core/rules/retailPricing';

// With 10% markup, 19.9 CNY become 21.89 CNY, and 21.89 / 7 is about 3.127 USD: 2189 and 313 in
// minor units. "shells" counts as CNY, and a negative amount as 0.
test.each([
  [1, 'CNY', 'USD', 16, 110],
  [0.05, 'CNY', 'USD', 1, 6],
  [0.01, 'CNY', 'USD', 0, 1],
  [19.9, 'CNY', 'USD', 313, 2189],
  [100, ' cny ', 'USD', 1571, 11000],
  [100, 'shells', 'USD', 1571, 11000],
  [10, 'USD', 'CNY', 7700, 7700],
  [-3, 'USD', 'USD', 0, 0],
  [1.5e-7, 'CNY', 'CNY', 0, 0],
])('%d %s shown in %s', (amount, source, shown, priceMinor, referenceCnyMinor) =>
  expect(retailPrice(amount, source, quoteIn(shown, DEFAULT_RETAIL_PRICING))).toEqual({ priceMinor, referenceCnyMinor }),
);

// In floating point, 1.005 * 100 is 100.49999999999999, which would round to 100.
test('rounds half a cent up, even where a floating-point number would be slightly smaller', () => {
  const quote = quoteIn('CNY', { ...DEFAULT_RETAIL_PRICING, markupRate: 0 });
  expect(retailPrice(1.005, 'CNY', quote).priceMinor).toBe(101);
});

test('a currency without a rate has no prices', () => {
  expect(() => quoteIn('EUR', DEFAULT_RETAIL_PRICING)).toThrow('CATALOG_CURRENCY_UNAVAILABLE: EUR');
  const yuanOnly = { markupRate: 0, unitsPerEur: new Map([['CNY', 7]]) };
  // USD passes as a source currency even without a rate, so this error comes from the conversion.
  expect(() => retailPrice(1, 'USD', quoteIn('CNY', yuanOnly))).toThrow('CATALOG_CURRENCY_UNAVAILABLE: USD/CNY');
});
