/*
 * Checks where `useBackTo` leads, both from a button on the page and from the back button of the
 * phone. Each case starts the router at an address, opens further pages in the app if it has some,
 * goes back once and compares the open paths.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Stack } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { renderRouter } from 'expo-router/testing-library';
import { useEffect, useState } from 'react';
import { DeviceEventEmitter, Text } from 'react-native';
import { openPage, openPaths, type Path } from './openPage';
import { useBackTo } from './useBackTo';

const page = () => null;
/**
 * The hook has to run while the page renders, so the page is made by a function that gets the
 * parent.
 */
const belongsTo = (parent: Path) =>
  function Page() {
    return <Text onPress={useBackTo(parent)}>Back</Text>;
  };

/** The pages appear after the router has started, as in the app. The newest handler of the phone's button comes first. */
function Layout() {
  const [isReady, setIsReady] = useState(false);
  // The promise delays the stack until after the first render, so the effects of the pages run
  // later than those of the router.
  useEffect(() => void Promise.resolve().then(() => setIsReady(true)), []);
  return isReady && <Stack />;
}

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
  'warehouse/support': belongsTo('/warehouse'),
  'orders/index': page,
  'orders/[id]': belongsTo('/orders'),
};

/**
 * `hardwareBackPress` is the event by which React Native reports Android's back button.
 */
const press = {
  'the header’s button': () => fireEvent.press(screen.getByText('Back')),
  'the phone’s button': () => act(async () => void DeviceEventEmitter.emit('hardwareBackPress')),
};

describe.each(Object.entries(press))('%s', (_, goBack) => {
  test.each<[string, string, Path[], string[]]>([
    ['opened by a link to the page that it belongs to', '/orders/1', [], ['/', '/orders']],
    ['opened by a link to the tab that it belongs to', '/warehouse/support', [], ['/warehouse']],
    ['opened in the app to the previous page', '/', ['/cart', '/orders/1'], ['/cart']],
  ])('leads from a page that was %s', async (__, initialUrl, opened, pages) => {
    await renderRouter(routes as never, { initialUrl });
    // One `act` for each path, or the second call would count as a double tap.
    for (const path of opened) await act(async () => openPage(path));
    await goBack();
    expect(openPaths()).toEqual(pages);
  });
});
