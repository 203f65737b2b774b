/*
 * Checks the conversion between decimal texts and minor units, the sums of payment quotes, and
 * whether a payment still needs a status check. Most cases sit at a limit, where rounding,
 * floating point or a loose pattern would give a wrong amount.
 */
import {
  addMoney,
  canonicalDecimal,
  decimalToMinor,
  decimalToSafeMinor,
  minorToDecimal,
  paymentNeedsStatusCheck,
  paymentQuoteForMethod,
  samePaymentQuote,
  subtractDecimal,
} from '@/core/rules/money';

// A bigint has no negative zero, so `-0.00` loses its sign. Thirty nines stay exact because the
// value never becomes a number.
test.each([
  ['-0.00', '0.00'],
  ['007', '7.00'],
  ['000.5', '0.50'],
  ['-12.3400', '-12.34'],
  [`${'9'.repeat(30)}.1`, `${'9'.repeat(30)}.10`],
])('writes %s as %s', (text, canonical) => expect(canonicalDecimal(text)).toBe(canonical));

test.each(['1.501', '-0.001'])('refuses to round %s', (text) =>
  expect(() => canonicalDecimal(text)).toThrow('Decimal exceeds two minor-unit places'),
);

// The last two are a full-width digit, which `[0-9]` doesn't match, and a real number, which the
// type check stops before the pattern could accept it as text.
test.each(['', '1.', '.5', '+1', ' 1', '1,000', '1e3', '１', 12 as unknown as string])('refuses %p as an amount', (text) =>
  expect(() => decimalToMinor(text)).toThrow('Expected a decimal string'),
);

test('is exact up to the largest safe amount', () => {
  // `Number.MAX_SAFE_INTEGER` is 9007199254740991, read here as hundredths. One hundredth more is
  // refused.
  expect(decimalToSafeMinor('90071992547409.91')).toBe(Number.MAX_SAFE_INTEGER);
  expect(() => decimalToSafeMinor('90071992547409.92')).toThrow('Minor units exceed the safe integer domain');
  expect([0n, 5n, -5n, 123456n].map(minorToDecimal)).toEqual(['0.00', '0.05', '-0.05', '1234.56']);
  expect(subtractDecimal('1', '2')).toBe('-1.00');
  expect(Object.is(decimalToSafeMinor('-0.00'), 0)).toBe(true);
});

test('refuses to add two currencies', () =>
  expect(() => addMoney({ amountMinor: 1, currency: 'CNY' }, { amountMinor: 1, currency: 'USD' })).toThrow('CURRENCY_MISMATCH'));

test('accepts a method only if amount and fee add up to its total', () => {
  const method = { currency: 'USD', serviceFee: '0.3', totalAmount: '10.30' };
  const quote = paymentQuoteForMethod(method, '10.00', 'USD');
  // Compared in ten-thousandths: 100000 + 3000 = 103000. The texts come back as they were given,
  // so the fee stays `0.3`.
  expect(quote).toEqual({ amount: '10.00', currency: 'USD', serviceFee: '0.3', totalAmount: '10.30' });
  // Quotes are compared by value, so `10` equals `10.00`.
  expect(samePaymentQuote(quote, { ...quote, amount: '10', totalAmount: '10.3000' })).toBe(true);
  expect(samePaymentQuote(quote, { ...quote, serviceFee: '0.31' })).toBe(false);
  expect(() => paymentQuoteForMethod(method, '10.00', 'CNY')).toThrow('PAYMENT_QUOTE_UNAVAILABLE');
  expect(() => paymentQuoteForMethod({ ...method, totalAmount: '10.31' }, '10.00', 'USD')).toThrow('PAYMENT_QUOTE_UNAVAILABLE');
  // Payment amounts may have four decimals. The fifth fails in parsing, before the sum is checked.
  expect(() => paymentQuoteForMethod(method, '10.00001', 'USD')).toThrow('INVALID_PAYMENT_AMOUNT');
});

// A closed status or a failed attempt decides first, then `PENDING`, then any other attempt
// status. The payment method counts only when there is no attempt, and an empty one counts as
// none.
test.each([
  ['REFUNDED', 'PENDING', 'card', false],
  ['PENDING', 'FAILED', 'card', false],
  ['PENDING', undefined, undefined, true],
  ['CREATED', 'UNKNOWN', undefined, true],
  ['CREATED', 'CREATED', 'card', false],
  ['CREATED', undefined, 'card', true],
  ['CREATED', undefined, '', false],
])('payment %s with attempt %s by %p is still open: %s', (status, attemptStatus, paymentMethod, open) =>
  expect(paymentNeedsStatusCheck({ status, attemptStatus, paymentMethod })).toBe(open),
);
