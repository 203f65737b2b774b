/*
 * Runs the whole home page against fake repositories and checks what a customer sees after taps,
 * slow or failed requests, and changes of language or currency. Each test calls `openShop`, which
 * mounts the page in a router and lets its first work settle. The tests then act through `press`,
 * let time pass with `settle`, and read the screen or the calls the fakes recorded. The query
 * cache and the session preferences are shared by the tests, so both are reset before each one.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { AppState, type AppStateStatus } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogDiscovery, CatalogQuery, CatalogRepository, Product } from '@/core/contracts/catalog';
import type { ContentRepository, StorefrontRecommendation } from '@/core/contracts/content';
import { HomeScreen } from '@/features/home/HomeScreen';
import { queries } from '@/ui/hooks/queries';
import { press, settle } from '@/ui/testing';

const product = (id: string, facts: Partial<Product> = {}) =>
  ({ id, slug: id, title: id, imageUrl: '', imageKey: 'home', priceMinor: 500, currency: 'USD', tags: [], ...facts }) as Product;

const trend = (keyword: string) =>
  ({
    id: keyword,
    slot: 'HOME_SEARCH_TRENDS',
    title: keyword,
    subtitle: '',
    imageUrl: 'https://x.example/a.jpg',
    linkUrl: `/search?q=${keyword}`,
    linkType: 'internal',
    sortIndex: 0,
  }) as StorefrontRecommendation;

const page = (items: Product[]) => ({ items, page: 1, size: 12, total: items.length });

// Products cached by one test could otherwise answer the next one's requests and upset its call
// counts. The promise is returned so that Jest waits for the preferences.
beforeEach(() => {
  queries.clear();
  return mobileSessionStore.getState().setPreferences({ locale: 'en-US', currency: 'USD' });
});

async function openShop({
  platforms = ['JD'],
  list = async (_query: CatalogQuery) => page([product('Cup')]),
  trends = [] as string[],
  discover = async (): Promise<CatalogDiscovery> => ({ collections: [], featured: [] }),
} = {}) {
  // `getBySlug` rejects whatever the test asks for, so the options sheet ends in its failed state.
  const catalog = {
    getAvailablePlatforms: jest.fn(async () => platforms),
    discover: jest.fn(discover),
    list: jest.fn(list),
    getBySlug: jest.fn(async () => Promise.reject(new Error('offline'))),
  };
  // The slot filter matters: a section that asks for another slot gets an empty list instead of
  // search trends.
  const content = {
    getRecommendations: async ({ slot }: { slot?: string }) => trends.map(trend).filter((item) => item.slot === slot),
  };
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US', currency: 'USD' });
  const home = () => (
    <HomeScreen catalog={catalog as unknown as CatalogRepository} content={content as unknown as ContentRepository} />
  );
  await renderRouter({ index: home, search: () => null, 'product/[slug]': () => null });
  await settle();
  return { catalog };
}

/**
 * The open menu draws a second brand row with the same label, so a query for a single button could
 * fail. The first match is enough.
 */
const brand = () => screen.getAllByRole('button', { name: /^Choose shopping platform/ })[0]!.props.accessibilityLabel;

test('shows only the chosen marketplace, until it is no longer available', async () => {
  const { catalog } = await openShop();
  await press('Choose shopping platform, Velmora');
  await press('Select JD.com', 'radio');
  expect(brand()).toBe('Choose shopping platform, JD.com');
  expect(screen.queryByText('Product Highlights')).toBeNull();
  expect(catalog.list).toHaveBeenLastCalledWith({ page: 1, size: 12, sort: 'sales_desc', platforms: ['JD'] });

  // From here on the marketplaces can't be loaded. Opening the menu asks for them again, and the
  // page has to fall back from JD.com to Velmora.
  catalog.getAvailablePlatforms.mockRejectedValue(new Error('offline'));
  await press('Choose shopping platform, JD.com');
  expect(brand()).toBe('Choose shopping platform, Velmora');
  expect(screen.queryByRole('radio')).toBeNull();
  expect(screen.getByText('Product Highlights')).toBeOnTheScreen();
});

test('each section fails and reloads separately', async () => {
  // Read at the time of each request, so setting it to true lets later requests succeed without
  // mounting the page again.
  let online = false;
  await openShop({ list: async () => (online ? page([]) : Promise.reject(new Error('offline'))) });
  expect(screen.getAllByText('Couldn’t load products.')).toHaveLength(2);
  online = true;
  await press('Retry loading products');
  expect(screen.getAllByText('No products in this collection yet.')).toHaveLength(2);
  await press('Best Seller', 'tab');
  expect(screen.getByText('No purchases on Velmora yet.')).toBeOnTheScreen();
});

test('"Top 100" waits a second for its collection, and then keeps the first products', async () => {
  let answer: (found: CatalogDiscovery) => void = () => {};
  await openShop({ discover: () => new Promise((resolve) => void (answer = resolve)) });
  // Cups may also stand in other sections, so the test compares counts: if there was 1 before the
  // wait, there must be 2 after it.
  const cups = () => screen.getAllByText('Cup').length;
  const elsewhere = cups();
  await settle(1000);
  expect(cups()).toBe(elsewhere + 1);
  answer({ collections: [{ id: '1', code: 'TOP_100', title: '', sortOrder: 0, products: [product('Hat')] }], featured: [] });
  await settle();
  expect(cups()).toBe(elsewhere + 1);
  expect(screen.queryByText('Hat')).toBeNull();
});

test('on a slow connection, "Top 100" still shows its collection', async () => {
  const after = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));
  const top = { id: '1', code: 'TOP_100', title: '', sortOrder: 0, products: [product('Hat')] };
  // The collection takes 2000 ms, longer than the one-second wait, but comes 500 ms after the
  // products. It must still be shown, so the wait can't simply run from the opening of the page.
  await openShop({
    list: () => after(1500).then(() => page([product('Cup')])),
    discover: () => after(2000).then(() => ({ collections: [top], featured: [] })),
  });
  await settle(2500);
  expect(screen.getByText('Hat')).toBeOnTheScreen();
});

test('when two search terms are opened quickly, only the products of the second one appear', async () => {
  const answers = new Map<string, (items: Product[]) => void>();
  await openShop({
    trends: ['hats', 'cups'],
    // Requests with a search term stay open until the test answers them by name. The others get an
    // empty page at once, so they add no products of their own.
    list: ({ search }) =>
      search ? new Promise((resolve) => answers.set(search, (items) => resolve(page(items)))) : Promise.resolve(page([])),
  });
  await press('Search trend: hats');
  await press('Search trend: cups');
  // The first term's answer arrives after the second was chosen and has to be dropped.
  answers.get('hats')?.([product('Straw hat')]);
  await settle();
  expect(screen.queryByText('Straw hat')).toBeNull();
  answers.get('cups')?.([product('Tea cup')]);
  await settle();
  expect(screen.getByText('Tea cup')).toBeOnTheScreen();

  await press('View all results for cups');
  expect(screen).toHavePathnameWithParams('/search?q=cups');
});

test('a quick link without a page shows a message, and failed options can be loaded again', async () => {
  const { catalog } = await openShop();
  await press('Lucky Draw');
  expect(screen.getByText('Lucky Draw isn’t available yet. Please check back later.')).toBeOnTheScreen();
  await press('Got it');

  await press('Choose options for Cup');
  expect(screen.getByText('Could not load product options. Try again.')).toBeOnTheScreen();
  await fireEvent.press(screen.getByText('Try again'));
  expect(catalog.getBySlug).toHaveBeenCalledTimes(2);
});

test('shows English titles to English readers, and loads all prices again in another currency', async () => {
  const { catalog } = await openShop({
    list: async () => page([product('5', { title: '杯子', titleEn: 'Cup' })]),
  });
  expect(screen.getAllByText('Cup').length).toBeGreaterThan(0);
  expect(screen.queryByText('杯子')).toBeNull();

  // Clears the calls of the first mount, so the 1 below counts just the request made for the new
  // currency.
  catalog.list.mockClear();
  await act(() => mobileSessionStore.getState().setPreferences({ currency: 'EUR' }));
  await settle();
  expect(catalog.list).toHaveBeenCalledTimes(1);
  await act(() => mobileSessionStore.getState().setPreferences({ locale: 'zh-CN' }));
  expect(screen.getAllByText('杯子').length).toBeGreaterThan(0);
});

test('loads every list again when the customer returns to the app after some minutes', async () => {
  const listeners: ((state: AppStateStatus) => void)[] = [];
  // Set before the page is mounted, so that its listeners land in the array and the test can play
  // the return to the app itself.
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_type, listener) => {
    listeners.push(listener as (state: AppStateStatus) => void);
    return { remove: () => {} };
  });
  const { catalog } = await openShop();
  const asked = () => [catalog.list, catalog.discover, catalog.getAvailablePlatforms].map((call) => call.mock.calls.length);
  expect(asked()).toEqual([1, 1, 1]);
  // Moves the clock on by 600,000 ms, which is ten minutes, without running the timers in between.
  jest.setSystemTime(Date.now() + 600_000);
  await act(async () => listeners.forEach((listener) => listener('active')));
  await settle();
  expect(asked()).toEqual([2, 2, 2]);
});
