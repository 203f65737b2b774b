import type { Product } from '@/core/contracts/catalog';

/** The heights of the brand row and the search field, which cover the start of the list. */
export const BRAND_ROW_HEIGHT = 44;
export const SEARCH_DOCK_HEIGHT = 56;
export const CHROME_HEIGHT = BRAND_ROW_HEIGHT + SEARCH_DOCK_HEIGHT;

export type HomeFeedRow =
  | { kind: 'filters'; id: 'recommendation-filters' }
  | { kind: 'products'; id: string; products: [Product, Product?] };

/** The row of tabs, followed by rows of two products. */
export function homeFeedRows(products: Product[]): HomeFeedRow[] {
  const rows: HomeFeedRow[] = [{ kind: 'filters', id: 'recommendation-filters' }];
  for (let index = 0; index < products.length; index += 2) {
    const [first, second] = products.slice(index, index + 2);
    if (first) rows.push({ kind: 'products', id: `products:${first.id}`, products: second ? [first, second] : [first] });
  }
  return rows;
}

/**
 * How far the top bar has moved up at each scroll position. The brand row moves out first. The search field stays until
 * the tabs reach it and push it out.
 */
export function homeChromeRange(headerHeight: number) {
  // the values must increase, even before the header is measured
  const tabsOnTop = Math.max(CHROME_HEIGHT + 1, CHROME_HEIGHT + headerHeight);
  return {
    inputRange: [0, BRAND_ROW_HEIGHT, tabsOnTop - SEARCH_DOCK_HEIGHT, tabsOnTop],
    outputRange: [0, -BRAND_ROW_HEIGHT, -BRAND_ROW_HEIGHT, -CHROME_HEIGHT],
  };
}
