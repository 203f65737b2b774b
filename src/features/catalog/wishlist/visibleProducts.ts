import type { Product } from '@/core/contracts/catalog';

export const WISHLIST_SORTS = ['recent', 'priceAsc', 'priceDesc'] as const;

export type WishlistSort = (typeof WISHLIST_SORTS)[number];

/** The products that are still saved, and whose title or category contains the search text. */
export function visibleProducts<P extends Product>(
  products: readonly P[],
  savedIds: readonly string[],
  typed: string,
  sort: WishlistSort,
): P[] {
  const query = typed.trim().toLowerCase();
  const matches = (text = '') => text.toLowerCase().includes(query);
  return products
    .filter(({ id, title, primaryCategory }) => savedIds.includes(id) && (matches(title) || matches(primaryCategory?.name)))
    .sort((a, b) => DIRECTION[sort] * (a.priceMinor - b.priceMinor));
}

/** "recent" keeps the order in which the products were saved, the oldest first. */
const DIRECTION: Record<WishlistSort, number> = { recent: 0, priceAsc: 1, priceDesc: -1 };
