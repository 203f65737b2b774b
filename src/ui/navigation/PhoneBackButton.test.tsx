/*
 * Runs a router with tiny pages and checks where going back leads after links, sign-ins, redirects
 * and steps inside the app. Each case runs once with the page's own button and once with the
 * phone's, since both must lead to the same place. The whole list of open paths is compared, so a
 * missing or surplus page fails too.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Stack } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { renderRouter } from 'expo-router/testing-library';
import { useEffect, useState } from 'react';
import { DeviceEventEmitter, Text } from 'react-native';
import { goBack, leaveTo, openLink, openPage, openPaths, redirect } from './openPage';
import { PhoneBackButton } from './PhoneBackButton';

const page = () => <Text onPress={goBack}>Back</Text>;

/** The pages appear after the router has started, as in the app. The newest handler of the phone's button comes first. */
function Layout() {
  const [isReady, setIsReady] = useState(false);
  // The promise delays the pages until after the first render, and void keeps the effect from
  // returning it as a cleanup.
  useEffect(() => void Promise.resolve().then(() => setIsReady(true)), []);
  return (
    isReady && (
      <>
        <PhoneBackButton />
        <Stack />
      </>
    )
  );
}

/**
 * The two kinds of parent matter here: /orders is a page of the stack, while /warehouse is a tab.
 */
const routes = {
  _layout: { default: Layout, unstable_settings: { anchor: '(tabs)' } },
  '(tabs)/_layout': () => (
    <Tabs>
      <Tabs.Screen name="index" />
      <Tabs.Screen name="cart" />
      <Tabs.Screen name="warehouse" />
    </Tabs>
  ),
  '(tabs)/index': page,
  '(tabs)/cart': page,
  '(tabs)/warehouse': page,
  'warehouse/support': page,
  'member-center/old': page,
  'orders/index': page,
  'orders/[id]': page,
  login: page,
};

/**
 * The keys become the titles of the test groups.
 */
const press = {
  'the header’s button': () => fireEvent.press(screen.getByText('Back')),
  'the phone’s button': () => act(async () => void DeviceEventEmitter.emit('hardwareBackPress')),
};

/**
 * Replays a sign-in: the linked page gives way to the login, which then gives way to the page
 * again.
 */
const signIn = [() => leaveTo('/login'), () => leaveTo('/orders/1')];

// A row holds its title, the first address, the steps, and the paths expected after going back.
// The last row first goes back from /orders/2 to Home, so the later visit to /orders/1 must not
// bring the list in again.
describe.each(Object.entries(press))('%s', (_, back) => {
  test.each<[string, string, (() => void)[], string[]]>([
    ['opened by a link to the list that it belongs to', '/orders/1', [], ['/', '/orders']],
    ['opened by a link to the tab that it belongs to', '/warehouse/support', [], ['/warehouse']],
    ['opened by a link that needed a sign-in to its list', '/orders/1', signIn, ['/', '/orders']],
    ['opened by an old link to its list', '/member-center/old', [() => redirect('/orders/1')], ['/', '/orders']],
    ['opened in the app to the previous page', '/', [() => openPage('/cart'), () => openPage('/orders/1')], ['/cart']],
    ['opened by a link in the running app to the previous page', '/cart', [() => openLink('/orders/1')], ['/cart']],
    ['opened from Home, after a link, to Home', '/orders/2', [goBack, goBack, () => openPage('/orders/1')], ['/']],
  ])('leads from a page that was %s', async (__, initialUrl, steps, pages) => {
    await renderRouter(routes as never, { initialUrl });
    // A separate act for each step lets the router settle before the next one reads its state.
    for (const step of steps) await act(async () => step());
    await back();
    expect(openPaths()).toEqual(pages);
  });
});
