/*
 * Tests how `searchPage` chooses between one backend page, a full read with filters on the phone,
 * and a link lookup. A fake catalogue serves 250 products and records each query, so the tests can
 * check the results and also what was requested. The pages that were read last are kept at module
 * level, so they are forgotten before each test.
 */
import { createLatest } from '@/core/async/latest';
import type { CatalogQuery, Product, ProductDetail } from '@/core/contracts/catalog';
import { emptySearchFilters, type SearchFilters } from './searchFilters';
import { forgetPages, type SearchCatalog, searchPage } from './searchPage';

/**
 * The index is also the price in minor units, so a minimum of "2" means 200 and leaves products
 * 200 to 249.
 */
const shelf = Array.from({ length: 250 }, (_, index) => ({ id: String(index), priceMinor: index }) as Product);

const onShelf = (page: number, size: number) => shelf.slice((page - 1) * size, page * size);

/**
 * `answer` and `total` are separate, so a test can promise more products than the pages deliver.
 * All searches of one `open` share `latest`, so closing it ends the one that is running.
 */
function open(answer: (page: number, size: number) => Product[] = onShelf, total = 250) {
  const asked: CatalogQuery[] = [];
  const catalog: SearchCatalog = {
    async list(query) {
      asked.push(query);
      const { page = 1, size = 0 } = query;
      return { items: answer(page, size), page, size, total };
    },
  };
  const latest = createLatest();
  const search = (filters: Partial<SearchFilters>, text = 'cup', more: Partial<SearchCatalog> = {}) =>
    searchPage(
      {
        catalog: { ...catalog, ...more },
        text,
        filters: { ...emptySearchFilters(), ...filters },
        discovery: { collections: [], featured: [] },
      },
      1,
      latest.begin(),
    );
  return { asked, latest, search };
}

// The held pages are found by scope and query, not by catalogue. Without this, a test could get
// the pages of the test before.
beforeEach(forgetPages);

test('the backend filters by platform, a page at a time', async () => {
  const { asked, search } = open();
  // The products on the shelf have no platform, so filtering them again on the phone would leave
  // none of the 24.
  const { items, total } = await search({ platforms: ['JD'], sort: 'price_asc' });
  expect([items.length, total]).toEqual([24, 250]);
  expect(asked).toMatchObject([{ search: 'cup', page: 1, size: 24, sort: 'price_asc', platforms: ['JD'] }]);
});

test('if the phone has to filter, it loads and counts all products', async () => {
  const { asked, search } = open();
  const { items, total } = await search({ min: '2' });
  expect([items.length, total, asked.length]).toEqual([50, 50, 3]);
});

test('a product that can’t be read doesn’t stop the phone from filtering the others', async () => {
  const { search } = open();
  const list = async ({ page = 1 }: CatalogQuery) => ({
    items: onShelf(page, 100).slice(1),
    page,
    size: 100,
    total: 250,
    leftOut: 1,
  });
  // The pages lack products 0, 100 and 200. Up to price 150 that leaves 99 + 50 = 149. `leftOut`
  // brings the count of received products to 250, which ends the reading.
  expect((await search({ max: '1.5' }, 'cup', { list })).total).toBe(149);
});

test('another price needs only the pages that are missing, until the customer asks for the newest', async () => {
  const { asked, latest, search } = open();
  const count = search({ min: '2' });
  // Page 1 was already requested when the search closes. The next search takes it over and asks
  // only for pages 2 and 3.
  latest.close();
  await expect(count).rejects.toThrow('SUPERSEDED');
  expect((await search({ min: '2.4' })).total).toBe(10);
  expect(asked.map(({ page }) => page)).toEqual([1, 2, 3]);
  forgetPages();
  await search({ min: '2.4' });
  expect(asked).toHaveLength(6);
});

// The limit is 101 requests of 100 products, so 10,100 may be read and 10,101 fails after the
// first page. With 99 products a page, 101 pages give only 9,999.
test.each([
  ['there is an empty page before the end', () => [], 250, 1],
  ['the same product comes again and again', () => shelf.slice(0, 1), 250, 101],
  ['the last allowed page isn’t the end', () => shelf.slice(0, 99), 10_100, 101],
  ['there are more products than it may load', onShelf, 10_101, 1],
])('if %s, the search fails instead of showing an incomplete list', async (_, answer, total, requests) => {
  const { asked, search } = open(answer, total);
  // A minimum of "0" excludes no product here, but it still makes the phone read the whole list.
  await expect(search({ min: '0' })).rejects.toThrow('NARROW_SEARCH_REQUIRED');
  expect(asked).toHaveLength(requests);
});

test('a search that is no longer needed loads no more pages', async () => {
  const { asked, latest, search } = open();
  const result = search({ min: '0' });
  // Closed before page 1 arrives, so the reading ahead never starts.
  latest.close();
  await expect(result).rejects.toThrow('SUPERSEDED');
  expect(asked).toHaveLength(1);
});

test('a pasted link finds its product, and the filters also apply to it', async () => {
  const { search } = open();
  const link = 'https://shop.example/7';
  const searchLink = async () => shelf[7] as ProductDetail;
  expect(await search({}, link, { searchLink })).toEqual({ items: [shelf[7]], total: 1 });
  // Product 7 costs 7 minor units, below the minimum of 100.
  expect(await search({ min: '1' }, link, { searchLink })).toEqual({ items: [], total: 0 });
  await expect(search({}, link)).rejects.toThrow('LINK_SEARCH_UNAVAILABLE');
});
