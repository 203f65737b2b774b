/*
 * Tests the product page as a whole. Each test mounts ProductScreen in a test router through open,
 * with a fake catalog and with reviews and view records that fail, so the page also has to stand
 * without them. The session store is the app's own and outlives a test: open sets its language and
 * currency each time, and the test that signs a customer in has to sign them out again.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogRepository, ProductDetail } from '@/core/contracts/catalog';
import { createMemoryStorage } from '@/core/state/storage';
import { createWishlistStore } from '@/core/state/wishlist';
import { ProductScreen, type ProductTools } from '@/features/catalog/product/ProductScreen';
import { press, settle } from '@/ui/testing';

/**
 * Leaves out the earlier price, the status and the detail pictures, so that a test adds just the
 * facts it is about.
 */
const cup: ProductDetail = {
  id: '5',
  slug: 'cup-5',
  title: 'Cup',
  imageUrl: 'https://x.example/cup.jpg',
  imageKey: 'home',
  shopName: 'Tea House',
  priceMinor: 8000,
  currency: 'USD',
  primaryCategory: null,
  category: null,
  tags: [],
  variants: [],
};
/**
 * The product on the store shelf. Its own slug shows which of the two was requested.
 */
const saucer = { ...cup, id: '6', slug: 'saucer-6', title: 'Saucer' };
const page = { items: [saucer], page: 1, size: 8, total: 1 };

/**
 * facts change the product that the catalog returns, and tools replace parts of the page's stores
 * and repositories. The page has settled when this returns, and the two mocks come back for checks
 * on their calls.
 */
async function open(facts: Partial<ProductDetail> = {}, tools: Partial<ProductTools> = {}) {
  // Has to come before the render, because the language is part of what is loaded and an earlier
  // test may have left the store in Chinese.
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US', currency: 'USD' });
  const getBySlug = jest.fn<Promise<ProductDetail>, [string]>(async () => ({ ...cup, ...facts }));
  // Has only the methods these tests need, hence the cast.
  const catalog = { getBySlug, list: async () => page, getCategories: async () => [] } as unknown as CatalogRepository;
  const commerce = { reviews: async () => Promise.reject(new Error('offline')) } as unknown as ProductTools['commerce'];
  const recordView = jest.fn(async () => Promise.reject(new Error('offline')));
  const activity = { recordView } as unknown as ProductTools['activity'];
  const Product = () => <ProductScreen {...{ catalog, commerce, activity }} {...tools} />;
  // The second route catches any other address that the page may open.
  await renderRouter({ 'product/[slug]': Product, '[...other]': () => null }, { initialUrl: '/product/cup-5' });
  await settle();
  return { getBySlug, recordView };
}

test('the product is loaded again after an error and in another language', async () => {
  const { getBySlug } = await open();
  // Each rejection counts for one call, so they have to be queued in the order of the loads: the
  // change of language fails, the first retry finds nothing, and the second gets the normal answer
  // again.
  getBySlug.mockRejectedValueOnce(new Error('offline'));
  await act(() => mobileSessionStore.getState().setPreferences({ locale: 'zh-CN' }));
  await settle();
  screen.getByText('商品加载失败。');
  getBySlug.mockRejectedValueOnce(new Error('PRODUCT_NOT_FOUND'));
  await press('Retry loading product');
  screen.getByText('商品暂不可用');
  await press('Retry loading product');
  screen.getByText('商品详情');
  // The first load, the one for the new language and two retries make 4, all with the slug from
  // the address.
  expect(getBySlug.mock.calls).toEqual(Array(4).fill(['cup-5']));
});

test('saving a product keeps the saved ones, even if they are still loading', async () => {
  // getItem puts its resolve function here, so the test decides when the storage answers.
  let answer = (_saved: string) => {};
  const getItem = () => new Promise<string>((resolve) => (answer = resolve));
  const wishlistStore = createWishlistStore({ ...createMemoryStorage(), getItem });
  await open({}, { wishlistStore });
  await press('Add to favorites');
  // The storage answers only now, after the press.
  answer('{"version":1,"productIds":["1"]}');
  await settle();
  screen.getByText('Added to favorites');
  // '1' comes from the storage and '5' from the press before it. Losing either one would mean that
  // one write had replaced the other.
  expect(wishlistStore.getState().productIds).toEqual(['1', '5']);
});

test('only a customer’s views are recorded, and an error doesn’t matter', async () => {
  const { recordView } = await open();
  // Nobody is signed in yet.
  expect(recordView).not.toHaveBeenCalled();
  await act(() => mobileSessionStore.setState({ customerId: '1' }));
  await settle();
  // The key isn't known in advance, so only its prefix and length are compared.
  const idempotencyKey = expect.stringMatching(/^product_view_.{36}$/);
  expect(recordView.mock.calls).toEqual([[{ productId: '5', idempotencyKey }]]);
  // Signs out again, so that later tests begin without a customer.
  await act(() => mobileSessionStore.setState({ customerId: null }));
});

test('if the options of another product cannot be loaded, a message appears', async () => {
  const { getBySlug } = await open();
  // Queued after open, so the cup loads normally and the failure meets the next call, which is for
  // the saucer.
  getBySlug.mockRejectedValueOnce(new Error('offline'));
  await press('Choose options for Saucer');
  expect(getBySlug).toHaveBeenLastCalledWith('saucer-6');
  screen.getByText('Could not load product options. Try again.');
});

// Each row has the facts, the texts that must appear and those that must not. In the first, (10000
// - 8000) / 10000 gives the 20%; in the second, equal prices give no sale label.
test.each<[Partial<ProductDetail>, string[], string[]]>([
  [{ originalPriceMinor: 10000 }, ['$100.00', '-20% Sale'], ['Unavailable']],
  [{ originalPriceMinor: 8000, catalogStatus: 'REMOVED' }, ['Unavailable'], ['-0% Sale', 'Add to Cart']],
  [{}, ['The seller has not provided specifications.', 'No additional product description is available.'], ['Show more']],
  [{ detailImageUrls: ['a.jpg'] }, [], ['Show more', 'No additional product description is available.']],
  [{ detailImageUrls: ['a.jpg', 'b.jpg'] }, ['Show more'], []],
])('a product with %j shows %j and not %j', async (facts, said, unsaid) => {
  await open(facts);
  for (const text of said) screen.getByText(text);
  for (const text of unsaid) expect(screen.queryByText(text)).toBeNull();
});

test('the description begins with one picture, or the next one if it fails', async () => {
  await open({ detailImageUrls: ['a.jpg', 'b.jpg', 'c.jpg'] });
  const count = () => screen.getAllByRole('button', { name: /detail image$/ }).length;
  // Reports a size for the first picture by hand, as no real picture is loaded in a test.
  const load = (width: number, height: number) =>
    fireEvent(screen.getAllByTestId('detail-image')[0]!, 'load', { nativeEvent: { source: { width, height } } });
  expect(count()).toBe(1);
  // a picture of one pixel, to count visitors
  await load(1, 1);
  // A picture of 1 by 1 counts as a failed one, so the next is shown as well.
  expect(count()).toBe(2);
  await press('Retry detail image');
  await load(800, 600);
  // After the retry, the first picture reports a real size, and the description is back to one.
  expect(count()).toBe(1);
});
