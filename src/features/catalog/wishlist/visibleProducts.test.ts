/*
 * Checks the search, the sorting and the treatment of unloaded and removed products with one small
 * list.
 */
import type { Product } from '@/core/contracts/catalog';
import { visibleIds, type WishlistSort } from '@/features/catalog/wishlist/visibleProducts';

const product = (id: string, title: string, priceMinor: number, category?: string) =>
  ({ id, title, priceMinor, primaryCategory: category === undefined ? null : { name: category } }) as Product;

const saved = [product('1', 'Desk Lamp', 500), product('2', 'Mug', 300, 'Kitchen'), product('3', 'Torch', 500, 'Lamps')];
const known = { products: new Map(saved.map((one) => [one.id, one])), gone: new Set(['gone']) };

// 1 and 3 cost the same, so 1 stays first in both directions, and the id without a product comes
// last in both. "LAMP" finds 1 by its title and 3 by its category.
test.each<[string, WishlistSort, string]>([
  ['', 'recent', '1 loading 2 3'],
  ['', 'priceAsc', '2 1 3 loading'],
  ['', 'priceDesc', '1 3 2 loading'],
  [' LAMP ', 'recent', '1 3'],
  ['sofa', 'recent', ''],
])('the search "%s" with the order "%s" shows %s', (typed, sort, ids) => {
  expect(visibleIds(['1', 'loading', '2', 'gone', '3'], known, typed, sort).join(' ')).toBe(ids);
});
