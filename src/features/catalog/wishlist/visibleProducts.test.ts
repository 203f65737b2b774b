import type { Product } from '@/core/contracts/catalog';
import { visibleProducts, type WishlistSort } from '@/features/catalog/wishlist/visibleProducts';

const product = (id: string, title: string, priceMinor: number, category?: string) =>
  ({ id, title, priceMinor, primaryCategory: category === undefined ? null : { name: category } }) as Product;

const saved = [
  product('1', 'Desk Lamp', 500),
  product('2', 'Mug', 300, 'Kitchen'),
  product('3', 'Torch', 500, 'Lamps'),
  product('4', 'No longer saved', 1),
];

test.each<[string, WishlistSort, string]>([
  ['', 'recent', '1 2 3'],
  ['', 'priceAsc', '2 1 3'],
  ['', 'priceDesc', '1 3 2'],
  [' LAMP ', 'recent', '1 3'],
  ['sofa', 'recent', ''],
])('the search "%s" with the order "%s" shows %s', (typed, sort, ids) => {
  const visible = visibleProducts(saved, ['1', '2', '3'], typed, sort);
  expect(visible.map(({ id }) => id).join(' ')).toBe(ids);
});
