/*
 * Pins down the feed's pure arithmetic at its limits: pairing products into rows, the scroll range
 * of the top bar, and which boxes or rows count as visible.
 */
import type { Product } from '@/core/contracts/catalog';
import { homeChromeRange, homeFeedRows } from './feedRows';
import { isInWindow } from './listWindow';
import { rowsInView } from './OutgoingProducts';

/**
 * Only `id` is filled in, which is all that the row grouping reads.
 */
const products = (ids: string) => [...ids].map((id) => ({ id })) as Product[];

test.each([
  ['', ['recommendation-filters']],
  ['abc', ['recommendation-filters', 'products:a', 'products:c']],
])('the first row has the tabs, the others two products each: "%s"', (ids, rows) => {
  expect(homeFeedRows(products(ids)).map(({ id }) => id)).toEqual(rows);
});

test('the top bar moves out in two steps, also before the header is measured', () => {
  expect(homeChromeRange(900)).toEqual({ inputRange: [0, 44, 944, 1000], outputRange: [0, -44, -44, -100] });
  // A height of 0 gives [0, 44, 45, 101]. Without the extra pixel, 44 would appear twice.
  const { inputRange } = homeChromeRange(0);
  expect([...inputRange].sort((a, b) => a - b)).toEqual(inputRange);
});

// Boxes start 100 below the top bar, so the first one ends at 360: visible at offset 359, gone at
// 360.
test.each([
  [{ y: 0, height: 260 }, { offset: 359, height: 800 }, true],
  [{ y: 0, height: 260 }, { offset: 360, height: 800 }, false],
  [{ y: 700, height: 380 }, { offset: 0, height: 800 }, false],
  [{ y: 699, height: 380 }, { offset: 0, height: 800 }, true],
  [{ y: 0, height: 0 }, { offset: 0, height: 800 }, false],
])('%j in the window %j: %s', (box, window, visible) => {
  expect(isInWindow(box, window)).toBe(visible);
});

test('a slide draws only the visible rows', () => {
  expect(rowsInView(0, 800, 370)).toEqual({ skip: 0, count: 4 });
  // 10,000 / 370 is just over 27, so 27 whole rows are skipped.
  expect(rowsInView(-10_000, 800, 370)).toEqual({ skip: 27, count: 4 });
});
