/*
 * Checks the product labels and the flash sale countdown with tables of inputs and expected texts.
 * Each product row gives just the facts that matter, and `product` fills in the rest.
 */
import type { Product } from '@/core/contracts/catalog';
import { flashSaleCountdownAt, platformMark, productBadgeLabel, productStatusLabel, shopDisplayName } from './productLabels';

/**
 * `facts` is spread last so that a row can replace a default, such as the price of 8000. The cast
 * is needed because most required fields are left out.
 */
const product = (facts: Partial<Product>) => ({ title: 'cup', priceMinor: 8000, primaryCategory: null, ...facts }) as Product;

// "constructor" is a property that every plain object inherits, so this row would catch a name
// lookup that used an object instead of a `Set`.
test.each([
  [{ shopName: ' Tea House ', sourcePlatform: 'JD' }, 'Tea House'],
  [{ shopName: '  ', sourcePlatform: 'tao_bao' }, 'TAOBAO seller'],
  [{ sourcePlatform: 'jd-com' }, 'JD seller'],
  [{ sourcePlatform: ' wei dian ' }, 'WEI DIAN seller'],
  [{ sourcePlatform: 'constructor' }, 'CONSTRUCTOR seller'],
  [{}, 'Velmora Verified'],
])('the shop of %j is "%s"', (facts, name) => {
  expect(shopDisplayName(product(facts))).toBe(name);
});

// Rounding alone would give 0 % for 8001 and 100 % for a price of 0; the limits turn these into 1
// and 99.
test.each([
  [{ originalPriceMinor: 10000 }, '20% OFF'],
  [{ originalPriceMinor: 8001 }, '1% OFF'],
  [{ originalPriceMinor: 10000, priceMinor: 0 }, '99% OFF'],
  [{ originalPriceMinor: 8000, sourcePlatform: 'tmall' }, 'TMALL'],
  [{ originalPriceMinor: 0, priceMinor: -1 }, 'VERIFIED'],
])('the badge of %j is "%s"', (facts, label) => {
  expect(productBadgeLabel(product(facts))).toBe(label);
});

// A date without a readable time falls through to the stock, where 0 still counts as known.
test.each([
  [{ fetchedAt: '2026-07-01T08:05:59Z', stockQuantity: 4 }, 'Updated 08:05'],
  [{ fetchedAt: 'yesterday', stockQuantity: 0 }, '0 in stock'],
  [{}, ''],
])('the status of %j is "%s"', (facts, label) => {
  expect(productStatusLabel(product(facts))).toBe(label);
});

test('a marketplace without its own character uses the title’s first one', () => {
  expect(platformMark(product({ sourcePlatform: 'Taobao' }))).toBe('淘');
  expect(platformMark(product({ sourcePlatform: 'JDCOM' }))).toBe('C');
});

// The dates are built in local time, as the function reads local hours. At 23:59:30 the end is
// hour 24, which rolls over to midnight, and at 8:00 sharp a new four-hour sale has just begun.
test.each([
  [[23, 59, 30], '00:00:30'],
  [[8, 0, 0], '04:00:00'],
  [[7, 59, 59], '00:00:01'],
])('at %j the flash sale has %s left', ([hour, minute, second], left) => {
  const { hours, minutes, seconds } = flashSaleCountdownAt(new Date(2026, 6, 1, hour, minute, second).getTime());
  expect([hours, minutes, seconds].join(':')).toBe(left);
});
