/*
 * Checks the space that a page leaves at its bottom. The first test opens routes with the real
 * bottom bar in the layout and compares the padding of the content; the second sends keyboard
 * events to a page without a router and reads the margin of its outermost element.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Slot } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { DeviceEventEmitter, StyleSheet, Text, TextInput } from 'react-native';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraPersistentBottomNav } from '@/ui/navigation/VelmoraPersistentBottomNav';

const Page = () => (
  <VelmoraScreen contentContainerStyle={{ paddingBottom: 20 }}>
    <Text>Page</Text>
  </VelmoraScreen>
);
const Layout = () => (
  <>
    <Slot />
    <VelmoraPersistentBottomNav />
  </>
);
const pages = { _layout: Layout, orders: Page, payment: Page, messages: Page, '(tabs)/help': Page, '+not-found': Page };

// In the case with two channels, "system" is present but must not bring the bar.
test.each([
  ['/orders', true],
  ['/payment', false],
  ['/messages?channel=system', true],
  ['/messages?channel=consult&channel=system', false],
  ['/help', false],
  ['/no-such-page', false],
])('%s shows the bottom bar and leaves space for it: %s', async (initialUrl, hasBar) => {
  await renderRouter(pages, { initialUrl });
  expect(screen.queryAllByRole('tab')).toHaveLength(hasBar ? 4 : 0);
  const { contentContainerStyle } = screen.getByText('Page').parent?.parent?.props ?? {};
  // The page's own padding of 20 stays without the bar. With it, 112 replaces the 20 and is not
  // added to it.
  expect(StyleSheet.flatten(contentContainerStyle).paddingBottom).toBe(hasBar ? 112 : 20);
});

test.each([true, false])('a page ends above the keyboard (scroll: %s)', async (scroll) => {
  await render(
    <VelmoraScreen scroll={scroll}>
      <TextInput />
    </VelmoraScreen>,
  );
  // A function, because the style must be read again after each keyboard event.
  const freeBelow = () => StyleSheet.flatten(screen.root!.props.style).marginBottom;
  await act(() => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { height: 300 } }));
  expect(freeBelow()).toBe(300);
  await act(() => DeviceEventEmitter.emit('keyboardDidHide', { endCoordinates: { height: 0 } }));
  expect(freeBelow()).toBe(0);
});
