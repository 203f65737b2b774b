/*
 * Checks `TabLayout` and `closingTab` in a real router with empty pages: where back leads, and
 * when a tab loses its state. The product page lies outside the tabs, so pushing it covers them.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { type Href, router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { TextInput } from 'react-native';
import { closingTab } from '@/shell/closingTab';
import { TabLayout } from '@/shell/TabLayout';

const page = () => null;
const routes = {
  _layout: () => <Stack />,
  '(tabs)/_layout': TabLayout,
  '(tabs)/index': page,
  '(tabs)/cart': page,
  product: page,
};
const go = (move: () => void) => act(async () => move());

test('back leads from a tab to the home page, or to the page that opened the tab', async () => {
  const app = await renderRouter(routes, { initialUrl: '/' });
  await go(() => router.dismissTo('/cart' as Href));
  await go(() => router.back());
  expect(app.getPathname()).toBe('/');

  // Now the tabs are opened a second time, above the product. That copy isn't the first route of
  // the stack, so its back behaviour is `none` and back leaves the tabs.
  await go(() => router.push('/product' as Href));
  await go(() => router.push('/cart' as Href));
  await go(() => router.back());
  expect(app.getPathname()).toBe('/product');

  await go(() => router.push('/cart' as Href));
  await fireEvent.press(screen.getByRole('tab', { name: '首页' }));
  expect(app.getPathname()).toBe('/');
  // The button must also drop the covered pages, not just show Home above them.
  expect(router.canGoBack()).toBe(false);
});

test('a tab without a button starts anew after another tab, but not after a page that covered it', async () => {
  const shop = closingTab(() => <TextInput aria-label="Search" defaultValue="" />);
  await renderRouter({ ...routes, '(tabs)/shop': shop }, { initialUrl: '/shop' });
  const field = screen.getByLabelText('Search');
  await go(() => router.push('/product' as Href));
  await go(() => router.back());
  // `toBe` compares identity: the same element means that the tab was never unmounted, so typed
  // text would survive.
  expect(screen.getByLabelText('Search')).toBe(field);
  await go(() => router.navigate('/cart' as Href));
  await go(() => router.navigate('/shop' as Href));
  expect(screen.getByLabelText('Search')).not.toBe(field);
});
