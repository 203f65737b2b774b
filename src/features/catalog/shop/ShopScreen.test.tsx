/*
 * Runs the whole shop page in a test router with a fake catalog, and checks which queries reach
 * the catalog and what the customer then sees. open renders a path and returns the recorded
 * queries together with two functions that settle the category request. A test therefore decides
 * whether the products are asked for before or after the categories are known. The session and
 * wishlist stores are the app's shared ones, not fakes.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogCategory, CatalogQuery, Product } from '@/core/contracts/catalog';
import { mobileWishlistStore } from '@/core/state/commerceStores';
import { settle, watchApp } from '@/ui/testing';
import { ShopScreen } from './ShopScreen';

/**
 * The slug is also the English name, so a test finds the category's button by its slug.
 */
const category = (id: string, slug: string, parentId: string | null = null) =>
  ({
    id,
    slug,
    code: slug.toUpperCase(),
    parentId,
    nameEn: slug,
    nameZh: '',
    status: 'ACTIVE',
    navigationVisible: true,
    sortOrder: 1,
  }) as CatalogCategory;

/**
 * The id doubles as slug and title, which is why the card of product "cup" is found by the name
 * "cup".
 */
const product = (id: string) =>
  ({
    id,
    slug: id,
    title: id,
    imageUrl: '',
    imageKey: 'generic',
    priceMinor: 100,
    currency: 'USD',
    tags: [],
  }) as unknown as Product;

// renderRouter turns on fake timers

beforeEach(() => mobileSessionStore.getState().setPreferences({ locale: 'en-US', currency: 'USD' }));

/** The categories load or fail only when the test calls `answer` or `fail`. */
async function open(path: string, mode: 'shop' | 'category' = 'category') {
  // One array for the whole test, filled in the order of the requests. Tests may empty it, but
  // must not replace it, because list keeps pushing to this one.
  const asked: CatalogQuery[] = [];
  let answer: (categories: CatalogCategory[]) => void = () => {};
  let fail: (error: Error) => void = () => {};
  const catalog = {
    // The promise hands its two functions to the outer variables as soon as getCategories is
    // called. A later call replaces them, so answer and fail settle the latest request.
    getCategories: () => new Promise<CatalogCategory[]>((resolve, reject) => void ([answer, fail] = [resolve, reject])),
    async list(query: CatalogQuery) {
      asked.push(query);
      const { page = 1, size = 24 } = query;
      // Page 1 has cup and hat, later pages repeat hat. The total of 3 counts hat twice, so two
      // pages make 2 + 1 = 3 received items but only two different products.
      return { items: page === 1 ? [product('cup'), product('hat')] : [product('hat')], page, size, total: 3 };
    },
  };
  const Page = () => <ShopScreen mode={mode} catalog={catalog} />;
  await renderRouter({ shop: Page, 'category/[category]': Page, 'products/[slug]': () => null }, { initialUrl: path });
  await settle();
  return {
    asked,
    // The comma expression settles the request first and then returns the promise of settle, so
    // awaiting it also waits for the page to react.
    answer: async (...categories: CatalogCategory[]) => (answer(categories), settle()),
    fail: async () => (fail(new Error('offline')), settle()),
  };
}

test('products of a category are loaded when its id is known', async () => {
  const { asked, answer } = await open('/category/pet-supplies');
  // The link names a category, so no product request may go out while the categories are still
  // loading.
  expect(asked).toEqual([]);
  await answer(category('7', 'pet'), category('8', 'bowls', '7'));
  const query = { search: '', sort: 'relevance', includeDescendants: true, page: 1, size: 24 };
  // The link says "pet-supplies" and the category's slug is "pet". The lookup still joins them,
  // and the query carries the id instead of the slug.
  expect(asked[0]).toEqual({ ...query, categoryId: '7' });
  // Empties the array in place, so asked[0] below is the first request after the press.
  asked.length = 0;
  await fireEvent.press(screen.getByRole('button', { name: 'bowls' }));
  await settle();
  expect(asked[0]).toEqual({ ...query, categoryId: '8' });
});

test('the products stay when the customer returns to the app, while the categories are read again', async () => {
  const { returnAfter } = watchApp();
  const { asked, answer } = await open('/category/pet-supplies');
  await answer(category('7', 'pet'));
  const requests = asked.length;
  // Ten minutes in milliseconds.
  await returnAfter(600_000);
  await settle();
  expect(screen.getByRole('button', { name: 'cup' })).toBeTruthy();
  // Settles the second category request, made on the return. The same category gives an equal
  // query, so the number of product requests must not grow.
  await answer(category('7', 'pet'));
  expect(asked).toHaveLength(requests);
});

test.each(['unknown', 'all'])(
  'if the categories cannot be loaded, the backend gets the name "%s" from the link',
  async (name) => {
    const { asked, fail } = await open(`/category/${name}`);
    await fail();
    // A failed load ends the wait as well. Without a category record the name from the link is
    // sent on as the slug, even the name "all".
    expect(asked[0]).toMatchObject({ categorySlug: name, page: 1 });
    expect(screen.getByText('Category unavailable')).toBeTruthy();
    expect(screen.getByRole('button', { name: 'Retry categories' })).toBeTruthy();
  },
);

test('the list ends when all products are loaded, also if some came twice', async () => {
  const { asked } = await open('/shop?query=%20clearance&platform=JD', 'shop');
  // No category is in this link, so the products load without an answer for the categories. The
  // second page brings the received items to 3, the total, and no third request follows.
  expect(asked).toMatchObject([{ page: 1 }, { page: 2 }]);
  expect(asked[1]).toMatchObject({ search: 'clearance', platforms: ['JD'] });
  expect(screen.getAllByRole('button', { name: 'hat' })).toHaveLength(1);
  expect(screen.queryByText('Load more')).toBeNull();
});

test('the heart of a product puts it on the wishlist, and removes it again', async () => {
  await open('/shop', 'shop');
  // A function, because the button has to be looked up again after each change.
  const heart = () => screen.getByRole('button', { name: 'Save cup' });
  await fireEvent.press(heart());
  await settle();
  expect(mobileWishlistStore.getState().productIds).toEqual(['cup']);
  expect(heart()).toBeSelected();
  await fireEvent.press(heart());
  await settle();
  expect(mobileWishlistStore.getState().productIds).toEqual([]);
});

test('the filter sheet changes the list only after "Apply"', async () => {
  const { asked, answer } = await open('/shop', 'shop');
  await answer(category('7', 'pet'));
  const choosePet = async () => {
    await fireEvent.press(screen.getByRole('button', { name: 'Filter' }));
    await fireEvent.press(screen.getByRole('radio', { name: 'Category pet' }));
    await fireEvent.press(screen.getByRole('radio', { name: 'Channel weidian' }));
  };
  await choosePet();
  await fireEvent.press(screen.getByRole('button', { name: 'Close catalog filters' }));
  await settle(400);
  // The choices made in the sheet were dropped when it was closed, so no request so far has a
  // category.
  expect(asked.every(({ categoryId }) => !categoryId)).toBe(true);

  await choosePet();
  await fireEvent.press(screen.getByRole('button', { name: 'Apply filters' }));
  await settle();
  // Both choices arrive in one query, and the order keeps its starting value.
  expect(asked.at(-1)).toMatchObject({ categoryId: '7', channels: ['weidian'], sort: 'relevance' });
});
