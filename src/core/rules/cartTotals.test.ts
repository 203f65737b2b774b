/*
 * Checks the cart total and the service fee at the edges of safe integers, including which error
 * code comes first when a line breaks several rules.
 */
import { calculateCart, calculateRetailServiceFeeMinor } from '@/core/rules/cartTotals';

const MOST = Number.MAX_SAFE_INTEGER;
/**
 * Passes a coupon code every time, so the expected discount of 0 also shows that the code has no
 * effect.
 */
const total = (...lines: [unitPriceMinor: number, quantity: number][]) =>
  calculateCart({
    currency: 'CNY',
    couponCode: 'SAVE10',
    lines: lines.map(([unitPriceMinor, quantity]) => ({ unitPriceMinor, quantity })),
  });

test('adds up the lines, without discounts', () => {
  expect(total([1999, 2], [0, 5], [1, 1])).toEqual({
    subtotalMinor: 3999,
    discountMinor: 0,
    payableMinor: 3999,
    currency: 'CNY',
  });
  expect(total().payableMinor).toBe(0);
  expect(total([MOST, 1]).payableMinor).toBe(MOST);
});

// In the first case both numbers are bad, and the quantity is reported because it is checked
// first. In the last, each line is valid alone, but 2^52 + 2^52 = 2^53 is one above the largest
// safe integer.
test.each([
  ['INVALID_QUANTITY', [[-1, 0]]],
  ['INVALID_QUANTITY', [[100, 1.5]]],
  ['INVALID_UNIT_PRICE', [[-1, 1]]],
  ['CART_TOTAL_OVERFLOW', [[MOST, 2]]],
  [
    'CART_TOTAL_OVERFLOW',
    [
      [2 ** 52, 1],
      [2 ** 52, 1],
    ],
  ],
] as [string, [number, number][]][])('%s for %j', (code, lines) => expect(() => total(...lines)).toThrow(code));

// The expected fees are 5% with halves rounded up: 10 gives 0.5 and so 1, while 29 gives 1.45 and
// so 1.
test.each([
  [0, 0],
  [9, 0],
  [10, 1],
  [29, 1],
  [30, 2],
  [2009, 100],
  [2010, 101],
  [MOST, 450359962737050],
])('the service fee of %i is %i', (subtotal, fee) => expect(calculateRetailServiceFeeMinor(subtotal)).toBe(fee));

test.each([-1, 0.5, MOST + 1])('no service fee of %d', (subtotal) =>
  expect(() => calculateRetailServiceFeeMinor(subtotal)).toThrow('INVALID_MERCHANDISE_SUBTOTAL'),
);
