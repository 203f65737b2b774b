/*
 * Checks the store page through a test router with fake repositories: following, signing in,
 * searching and recovering from a failed load. open sets the shared session, renders the store of
 * a product id and returns the mocks, so a test can change their answers and read their calls. The
 * last test calls storeCatalog directly, without a screen.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogQuery, CatalogRepository, ProductDetail } from '@/core/contracts/catalog';
import type { ProductCommerceRepository } from '@/core/contracts/productCommerce';
import { storeCatalog } from '@/features/catalog/store/storeCatalog';
import { StoreScreen } from '@/features/catalog/store/StoreScreen';
import { press, settle } from '@/ui/testing';

/**
 * Has only the fields these tests need, hence the cast.
 */
const cup = {
  id: '5',
  slug: 'cup-5',
  title: 'Cup',
  imageUrl: '',
  imageKey: 'home',
  shopName: 'Tea House',
  sourcePlatform: 'JD',
  priceMinor: 500,
  currency: 'USD',
  tags: [],
  variants: [],
} as unknown as ProductDetail;

/**
 * A customerId of null stands for a guest. getBySlug can be replaced to make the store fail from
 * the first load.
 */
async function open(customerId: string | null, getBySlug = async () => cup, id = '5') {
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US' });
  mobileSessionStore.setState({ customerId });
  // list finds nothing for any search text and the cup without one, so a test sees from the result
  // whether a search is active. discover always fails, and the store has to work regardless.
  const catalog = {
    getBySlug: jest.fn(getBySlug),
    discover: async () => Promise.reject(new Error('offline')),
    list: jest.fn(async ({ search }: CatalogQuery) => ({ items: search ? [] : [cup], page: 1, size: 24, total: search ? 0 : 1 })),
  };
  // A signed-in customer starts as a follower, and followStore answers with the state it was asked
  // for.
  const commerce = {
    storeFollow: jest.fn(async () => ({ following: true })),
    followStore: jest.fn(async (_id: string, following: boolean) => ({ following })),
  };
  const tools = {
    catalog: catalog as unknown as CatalogRepository,
    commerce: commerce as unknown as ProductCommerceRepository,
  };
  const Store = () => <StoreScreen {...tools} />;
  // The catch-all route accepts pages outside the store, such as the login page, so a test can
  // check where it was sent.
  await renderRouter({ 'store/[productId]': Store, '[...other]': () => null }, { initialUrl: `/store/${id}` });
  await settle();
  return { catalog, commerce };
}

test('the follow button changes only when the backend has confirmed it', async () => {
  const { commerce } = await open('1');
  // Only the next call fails. The one after it uses the normal answer again.
  commerce.followStore.mockRejectedValueOnce(new Error('offline'));
  await press('Unfollow store');
  screen.getByText('Could not update your followed stores.');
  // The button still has its old name, because the failed request must not have changed it.
  await press('Unfollow store');
  screen.getByText('Follow');
  expect(screen.queryByText('Could not update your followed stores.')).toBeNull();
  // Both calls ask for false: the second repeats the same wish and does not switch back.
  expect(commerce.followStore.mock.calls).toEqual([
    ['5', false],
    ['5', false],
  ]);
});

test('a guest has to sign in to follow a store, and then returns to it', async () => {
  const { commerce } = await open(null);
  // For a guest there is no follow state to ask for.
  expect(commerce.storeFollow).not.toHaveBeenCalled();
  await press('Follow store');
  // next holds the encoded path /store/5, where the customer returns after signing in.
  expect(screen).toHavePathnameWithParams('/login?next=%2Fstore%2F5');
});

test('a search finds only products of the store, and "Reset" removes it', async () => {
  const { catalog } = await open(null);
  await fireEvent.changeText(screen.getByLabelText('Search this store'), ' sofa ');
  await press('Submit store search');
  screen.getByText('Results for “sofa”');
  // The spaces around the word are gone, and the product id from the address limits the search to
  // this store.
  expect(catalog.list).toHaveBeenLastCalledWith(expect.objectContaining({ search: 'sofa', merchantProductId: '5' }));
  await press('Reset');
  // The cup is listed only without a search text, so seeing it proves that the search was removed.
  screen.getByText('Cup');
});

test('a store that cannot be loaded shows only the error, until the customer tries again', async () => {
  const { catalog } = await open(null, async () => Promise.reject(new Error('offline')), '404');
  screen.getByText('Could not load this store.');
  // The products wait for the store, so a failed store causes no product request.
  expect(catalog.list).not.toHaveBeenCalled();
  // Replaces the failing answer from here on, so the retry succeeds.
  catalog.getBySlug.mockResolvedValue(cup);
  await fireEvent.press(screen.getByText('Try again'));
  await settle();
  screen.getByText('Cup');
});

test('a filter for other marketplaces finds nothing in a store', async () => {
  // Would return the cup if it were called, so an empty result can't come from here.
  const list = jest.fn(async () => ({ items: [cup], page: 1, size: 24, total: 1 }));
  const { list: listStore } = storeCatalog({ list }, '5', 'JD');
  // Answered without a request, with the page and size of the query kept.
  expect(await listStore({ platforms: ['TAOBAO'], page: 2, size: 24 })).toEqual({ items: [], page: 2, size: 24, total: 0 });
  expect(list).not.toHaveBeenCalled();
  // One matching platform among several is enough for the request to go through.
  expect((await listStore({ platforms: ['TAOBAO', 'JD'] })).total).toBe(1);
});
