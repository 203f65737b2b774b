/*
 * Pins down the sums, the checks before a checkout, the grouping by shop and the state of a
 * checkbox. Everything here is a pure function of the lines, so each case is just a list of lines
 * and the expected result.
 */
import type { CartLine } from '@/core/contracts/cart';
import { cartRows, isShop } from '@/features/cart/cartRows';
import { checkedState, checkoutFingerprint, summarizeCart } from '@/features/cart/cartSummary';

/**
 * A selected line of 2 pieces at 500, which adds 1000 to a subtotal and has enough stock. Each
 * case names only the fields that matter to it.
 */
const line = (fields: Partial<CartLine> = {}) =>
  ({
    productId: 'mug',
    sku: 'blue',
    unitPriceMinor: 500,
    currency: 'USD',
    quantity: 2,
    available: 5,
    selected: true,
    ...fields,
  }) as CartLine;

const inYuan = { referencePriceCnyMinor: 3000 };
/**
 * Adds 2 × 100 = 200 when its own currency counts, and 2 × 3000 = 6000 to the total in yuan.
 */
const euro = line({ sku: 'e', currency: 'EUR', unitPriceMinor: 100, ...inYuan });

// Only the fields named in a case are compared. With the dollar line first, the euro line is left
// out of the subtotal of 1000 but counts in yuan: 6000 + 6000 = 12000. With the euro line first, a
// line without a currency joins it: 200 + 1000 = 1200.
test.each([
  [
    'yuan show when every selected line knows them',
    [line(inYuan), line({ ...inYuan, quantity: 1 })],
    { subtotalMinor: 1500, totalCnyMinor: 9000, pieces: 3, isBlocked: false },
  ],
  ['one line without them hides them all', [line(inYuan), line()], { subtotalMinor: 2000, totalCnyMinor: undefined }],
  [
    'a line that is not selected counts for nothing',
    [line(), line({ selected: false, available: 0, currency: 'EUR' })],
    { subtotalMinor: 1000, isBlocked: false },
  ],
  [
    'nothing selected: the first line names the currency',
    [line({ selected: false, currency: 'EUR' })],
    { currency: 'EUR', subtotalMinor: 0, totalCnyMinor: 0, pieces: 0 },
  ],
  [
    'another currency blocks, and is not added as if it were this one',
    [line(inYuan), euro],
    { currency: 'USD', subtotalMinor: 1000, totalCnyMinor: 12000, isBlocked: true },
  ],
  [
    'a line without a currency goes with the others',
    [euro, line({ currency: undefined })],
    { subtotalMinor: 1200, isBlocked: false },
  ],
  ['sold out', [line({ available: 0, quantity: 0 })], { isBlocked: true }],
  ['more than there are', [line({ quantity: 6 })], { isBlocked: true }],
  ['no longer for sale', [line({ unavailable: true })], { isBlocked: true }],
])('%s', (_, lines, summary) => expect(summarizeCart(lines)).toMatchObject(summary));

test('another quantity allows the checkout, but another price, stock or selection doesn’t', () => {
  // The red line isn't selected, so it must leave no trace: the lists compared below contain only
  // the other line.
  const seen = checkoutFingerprint([line(), line({ sku: 'red', selected: false })]);
  expect(checkoutFingerprint([line({ quantity: 1, currency: 'EUR' })])).toBe(seen);
  for (const changed of [{ unitPriceMinor: 501 }, { available: 4 }, { unavailable: true }, { selected: false }]) {
    expect(checkoutFingerprint([line(changed)])).not.toBe(seen);
  }
});

test('shops appear in the order of their first lines, separately for each marketplace', () => {
  const at = (sku: string, sourcePlatform?: string, shopName?: string) => line({ sku, sourcePlatform, shopName });
  // The fourth line joins the first shop and so moves ahead of the second line. The third has
  // neither a marketplace nor a shop, which gives it the key ':' and a heading of its own.
  const rows = cartRows([at('1', 'JD', 'Cups'), at('2', 'TAOBAO', 'Cups'), at('3'), at('4', 'JD', 'Cups')]);
  expect(rows.map((row) => (isShop(row) ? row.shop : row.sku))).toEqual(['JD:Cups', '1', '4', 'TAOBAO:Cups', '2', ':', '3']);
});

test('a checkbox shows whether some or all lines are selected', () => {
  // No lines at all count as not selected, so an empty list doesn't show a ticked box.
  expect([[], [line({ selected: false })], [line(), line({ selected: false })], [line()]].map(checkedState)).toEqual([
    false,
    false,
    'mixed',
    true,
  ]);
});
