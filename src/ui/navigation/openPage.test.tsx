/*
 * Drives the page functions through expo-router's test renderer and checks which paths are open
 * afterwards, from the lowest page to the visible one. The routes form a stack with the tabs at
 * its bottom, and the pages render nothing, since only the state of the navigator counts. Each
 * test renders its own navigator, so no open pages carry over from the test before. The helpers
 * wait until a navigation is applied, because a second call on an unchanged state within the
 * double-tap time is ignored.
 */
import { act } from '@testing-library/react-native';
import { router, Stack, useLocalSearchParams } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { renderRouter } from 'expo-router/testing-library';
import { useSetParams } from '@/ui/hooks/useParams';
import { leaveTo, openLink, openPage, openPaths, type Path } from './openPage';
import { redirectTo } from './redirectTo';

const page = () => null;
/**
 * The anchor puts the tabs below a page that a link has started the app with.
 */
const routes = {
  _layout: { default: () => <Stack />, unstable_settings: { anchor: '(tabs)' } },
  '(tabs)/_layout': () => (
    <Tabs>
      <Tabs.Screen name="index" />
      <Tabs.Screen name="cart" />
      <Tabs.Screen name="shop" />
    </Tabs>
  ),
  '(tabs)/index': page,
  '(tabs)/cart': page,
  '(tabs)/shop': page,
  'product/[slug]': page,
  'store/[id]': page,
  'orders/index': page,
  'orders/[id]': page,
  checkout: page,
  'member-center/payment/shop-repayment': redirectTo('/orders'),
  'wallet/payment': redirectTo(({ kind }) => (kind === 'shop' ? '/orders' : '/')),
  login: page,
  register: page,
};

const open = (path: Path) => act(async () => openPage(path));
/**
 * Without `finished`, the default of `leaveTo` applies and one page closes.
 */
const leave = (path: Path, finished?: number) => act(async () => leaveTo(path, finished));

/** Starts at home and opens each of these paths. */
async function walk(...paths: Path[]) {
  await renderRouter(routes as never, { initialUrl: '/' });
  for (const path of paths) await open(path);
}

// The order matters for a tab: `/cart` opened first only switches the tabs at the bottom, but
// above `/product/a` it comes as a second tabs page. `/shop?q=cup` then switches that upper one.
test.each<[string, Path[], string[]]>([
  ['cart and product', ['/cart', '/product/a'], ['/cart', '/product/a']],
  ['product and cart', ['/product/a', '/cart'], ['/', '/product/a', '/cart']],
  ['a product and its store', ['/product/a', '/store/a'], ['/', '/product/a', '/store/a']],
  ['two products', ['/product/a', '/product/b'], ['/', '/product/a', '/product/b']],
  ['names with special characters', ['/product/a%20b%2Fc', '/store/a?q=x%26y'], ['/', '/product/a%20b%2Fc', '/store/a?q=x%26y']],
  ['a path within a path', ['/product/a', '/store/a?q=%2Fb%3Fc%3Dx%2526y'], ['/', '/product/a', '/store/a?q=%2Fb%3Fc%3Dx%2526y']],
  ['the list of orders and one of them', ['/orders', '/orders/1'], ['/', '/orders', '/orders/1']],
  ['tabs above a product', ['/product/a', '/cart', '/shop?q=cup'], ['/', '/product/a', '/shop?q=cup']],
])('%s in turns: each page is open once', async (_, paths, pages) => {
  // The second and third rounds must go back to pages of the first, so three rounds end like one.
  await walk(...paths, ...paths, ...paths);
  expect(openPaths()).toEqual(pages);
});

test('there is only one Home', async () => {
  // `/cart?from=a` finds the tabs in spite of its other query, which closes the product.
  await walk('/cart', '/product/a', '/cart?from=a', '/store/a', '/');
  expect(openPaths()).toEqual(['/']);
});

test('the same page with other parameters is another page, except for a tab', async () => {
  await walk('/orders', '/orders/1', '/orders?status=unpaid', '/orders?status=unpaid');
  expect(openPaths()).toEqual(['/', '/orders', '/orders/1', '/orders?status=unpaid']);
  await open('/');
  await open('/shop?q=cup');
  await open('/product/a');
  // The tabs are found at place 0, so the product closes and `q=hat` replaces `q=cup`.
  await open('/shop?q=hat');
  expect(openPaths()).toEqual(['/shop?q=hat']);
});

test('a finished page closes, also when the next one is open already with other parameters', async () => {
  await walk('/orders/1', '/checkout');
  // Leaving ignores the query when it looks for an open page, so the order below the checkout is
  // found and gets `paid=1`.
  await leave('/orders/1?paid=1');
  expect(openPaths()).toEqual(['/', '/orders/1?paid=1']);
  // Order 2 isn't open, so it replaces order 1.
  await leave('/orders/2');
  expect(openPaths()).toEqual(['/', '/orders/2']);
});

test('all pages of a sign-in close together', async () => {
  await walk('/product/a', '/login', '/register');
  // Of four open pages two are to close: one is dismissed, and the cart replaces the other.
  await leave('/cart', 2);
  expect(openPaths()).toEqual(['/', '/product/a', '/cart']);
  // Only two pages lie above the tabs, so the 9 is cut to 2.
  await leave('/', 9);
  expect(openPaths()).toEqual(['/']);
});

test('the tabs stay open, and show Home below a page that takes the place of one of them', async () => {
  await walk('/cart');
  // The tabs are the only page, so none can close: they switch to Home, and the login is pushed
  // above them.
  await leave('/login');
  expect(openPaths()).toEqual(['/', '/login']);
  await leave('/cart');
  expect(openPaths()).toEqual(['/cart']);
});

test('a double tap opens one page', async () => {
  await walk();
  await act(async () => {
    openPage('/product/a');
    // The state is still the one that the first call saw, so this call is dropped.
    openPage('/product/b');
  });
  expect(openPaths()).toEqual(['/', '/product/a']);
  await act(async () => router.back());
  await open('/product/b');
  expect(openPaths()).toEqual(['/', '/product/b']);
});

test('a link from outside never closes a page', async () => {
  await walk('/shop');
  const follow = (link: string) => act(async () => openLink(`velmora-native:${link}`));
  await follow('//cart');
  expect(openPaths()).toEqual(['/cart']);
  await open('/checkout');
  // `///` means Home and changes nothing above the checkout. The repeated product is visible
  // already, and `//cart` opens new tabs instead of closing pages.
  for (const link of ['///', '//product/b?x=1', '//product/b?x=1', '//cart']) await follow(link);
  expect(openPaths()).toEqual(['/cart', '/checkout', '/product/b?x=1', '/cart']);
});

test('a redirect leaves no page behind, and closes no other one', async () => {
  await walk('/member-center/payment/shop-repayment?from=mail', '/wallet/payment?kind=shop');
  expect(openPaths()).toEqual(['/', '/orders']);
  await open('/checkout');
  // Without `kind` this leads to Home, which counts as open, so only the redirect itself closes
  // and the checkout stays.
  await open('/wallet/payment');
  expect(openPaths()).toEqual(['/', '/orders', '/checkout']);
  await open('/wallet/payment?kind=shop');
  expect(openPaths()).toEqual(['/', '/orders', '/checkout', '/orders']);
});

test('a link that starts the app can be a redirect', async () => {
  await renderRouter(routes as never, { initialUrl: '/wallet/payment?kind=shop' });
  expect(openPaths()).toEqual(['/', '/orders']);
});

test('a page gets its parameters as they were given', async () => {
  let given: unknown;
  const Order = () => {
    given = useLocalSearchParams();
    return null;
  };
  await renderRouter({ ...routes, 'orders/[id]': Order } as never, { initialUrl: '/' });
  // Both values hold a percent sign, which would be lost or changed if it were decoded once too
  // often.
  const params = { id: '5%', next: '/buy-for-me?link=https%3A%2F%2Fa.example%3Fb%3Dc%26d%3D%2525' };
  await act(async () => openPage({ pathname: '/orders/[id]', params }));
  expect(given).toEqual(params);
});

test('a page that shows something else by now is another page, and stays below', async () => {
  let search: (params: { q?: string }) => void = () => {};
  let shown: unknown;
  const Search = () => {
    const setParams = useSetParams();
    search = setParams;
    shown = useLocalSearchParams();
    return null;
  };
  await renderRouter({ ...routes, search: Search } as never, { initialUrl: '/' });
  await open('/search');
  await act(async () => search({ q: '100% cotton, size 5%25' }));
  expect(shown).toEqual({ q: '100% cotton, size 5%25' });
  await open('/product/a');
  // The first search page now has a query, so the plain path doesn't match it and opens above the
  // product.
  await open('/search');
  expect(openPaths()).toEqual(['/', '/search?q=100%25%20cotton%2C%20size%205%2525', '/product/a', '/search']);
});
