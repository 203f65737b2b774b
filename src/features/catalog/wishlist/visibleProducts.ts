import type { Product } from '@/core/contracts/catalog';

export const WISHLIST_SORTS = ['recent', 'priceAsc', 'priceDesc'] as const;

export type WishlistSort = (typeof WISHLIST_SORTS)[number];

type Known = { products: ReadonlyMap<string, Product>; gone: ReadonlySet<string> };

/**
 * The ids of the saved products whose title or category contains the search text. Products that are still loading are in
 * the list too, after those with a price, but no search finds them.
 */
export function visibleIds(savedIds: readonly string[], known: Known, typed: string, sort: WishlistSort): string[] {
  const query = typed.trim().toLowerCase();
  const matches = (id: string) => {
    const { title = '', primaryCategory } = known.products.get(id) ?? {};
    return [title, primaryCategory?.name ?? ''].some((text) => text.toLowerCase().includes(query));
  };
  const found = savedIds.filter((id) => !known.gone.has(id) && matches(id));
  if (sort === 'recent') return found;
  const direction = DIRECTION[sort];
  // two products without a price keep their order, because Infinity - Infinity is NaN
  const priceOf = (id: string) => known.products.get(id)?.priceMinor ?? direction * Infinity;
  return found.sort((a, b) => direction * (priceOf(a) - priceOf(b)) || 0);
}

/** "recent" keeps the order in which the products were saved, the oldest first. */
const DIRECTION = { priceAsc: 1, priceDesc: -1 };
