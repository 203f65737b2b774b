import type { Product } from '@/core/contracts/catalog';

/** Brand row and search dock, which lie over the beginning of the list. */
export const BRAND_ROW_HEIGHT = 44;
export const SEARCH_DOCK_HEIGHT = 56;
export const CHROME_HEIGHT = BRAND_ROW_HEIGHT + SEARCH_DOCK_HEIGHT;

export type HomeFeedRow =
  | { kind: 'filters'; id: 'recommendation-filters' }
  | { kind: 'products'; id: string; products: [Product, Product?] };

/** The tabs first, which stick to the top; then the products two by two. */
export function homeFeedRows(products: Product[]): HomeFeedRow[] {
  const rows: HomeFeedRow[] = [{ kind: 'filters', id: 'recommendation-filters' }];
  for (let index = 0; index < products.length; index += 2) {
    const [first, second] = products.slice(index, index + 2);
    if (first) rows.push({ kind: 'products', id: `products:${first.id}`, products: second ? [first, second] : [first] });
  }
  return rows;
}

/**
 * How far the chrome has moved up at an offset of the list: the brand row leaves first, the search dock stays until
 * the tabs arrive and push it off.
 */
export function homeChromeRange(headerHeight: number) {
  // an unmeasured header must not make the range fall
  const tabsOnTop = Math.max(CHROME_HEIGHT + 1, CHROME_HEIGHT + headerHeight);
  return {
    inputRange: [0, BRAND_ROW_HEIGHT, tabsOnTop - SEARCH_DOCK_HEIGHT, tabsOnTop],
    outputRange: [0, -BRAND_ROW_HEIGHT, -BRAND_ROW_HEIGHT, -CHROME_HEIGHT],
  };
}
