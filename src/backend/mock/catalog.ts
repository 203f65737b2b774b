/*
 * Serves the products and categories of the mock shop for browsing, searching and opening one
 * product. The database is read after the wait, so an answer shows the shop as it is then.
 * Products leave as deep copies, so a caller can't change the stored ones.
 */
import type { MockDatabase } from '@/backend/mock/database';
import type { Wait } from '@/backend/mock/frame';
import { MOCK_CATALOG_CATEGORIES, type MockProduct } from '@/backend/mock/seeds/catalog';
import type { CatalogQuery, CatalogRepository } from '@/core/contracts/catalog';

const FEATURED = 12;

export function createCatalogRepository(database: MockDatabase, wait: Wait): CatalogRepository {
  return {
    async getAvailablePlatforms() {
      await wait();
      return ['TAOBAO', '1688'];
    },
    async getCategories() {
      await wait();
      return structuredClone(MOCK_CATALOG_CATEGORIES);
    },
    async list(query) {
      const { sort, page = 1, size = 20 } = query;
      await wait();
      // `filter` makes a new array, which `sortProducts` can sort in place without disturbing the
      // shop's own order.
      const found = sortProducts(
        database.products.filter((product) => matchesQuery(product, query)),
        sort,
      );
      // Pages count from 1: page 2 of size 20 takes the indexes 20 to 39. A page past the end is
      // empty, while `total` still counts all matches.
      const items = found.slice((page - 1) * size, page * size);
      return { items: structuredClone(items), page, size, total: found.length };
    },
    async discover() {
      await wait();
      return { collections: [], featured: structuredClone(database.products.slice(0, FEATURED)) };
    },
    async getBySlug(slugOrId) {
      await wait();
      const product = database.products.find(({ id, slug }) => slug === slugOrId || id === slugOrId);
      if (!product) throw new Error('PRODUCT_NOT_FOUND');
      return structuredClone(product);
    },
  };
}

function matchesQuery(product: MockProduct, { categoryId, categorySlug, category, search = '' }: CatalogQuery): boolean {
  const words = search.toLowerCase();
  return (
    (!categoryId || categoryId === product.primaryCategory.id) &&
    (!categorySlug || categorySlug === product.primaryCategory.slug) &&
    (category === undefined || category === product.category) &&
    (product.title.toLowerCase().includes(words) || product.slug.includes(words))
  );
}

/** Sorts by price or rating. Other orders keep the shop's order, because these products have no sales and no dates. */
function sortProducts(products: MockProduct[], sort = ''): MockProduct[] {
  const compare = COMPARISONS.get(sort);
  return compare ? products.sort(compare) : products;
}

/**
 * A negative result puts `a` first: for prices 4500 and 8900, `price_asc` gives -4400 and the
 * cheaper product leads.
 */
const COMPARISONS = new Map<string, (a: MockProduct, b: MockProduct) => number>([
  ['price_asc', (a, b) => a.priceMinor - b.priceMinor],
  ['price_desc', (a, b) => b.priceMinor - a.priceMinor],
  ['rating_desc', (a, b) => b.rating - a.rating],
]);
