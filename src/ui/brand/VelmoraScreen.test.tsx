import { screen } from '@testing-library/react-native';
import { Slot } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { StyleSheet, Text } from 'react-native';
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
const pages = { _layout: Layout, orders: Page, payment: Page, messages: Page, '(tabs)/help': Page, '[...slug]': Page };

test.each([
  ['/orders', true],
  ['/payment', false],
  ['/messages?channel=system', true],
  ['/messages?channel=consult&channel=system', false],
  ['/help', false],
  ['/no-such-page', false],
])('%s has the bar, and room for it: %s', async (initialUrl, hasBar) => {
  await renderRouter(pages, { initialUrl });
  expect(screen.queryAllByRole('tab')).toHaveLength(hasBar ? 4 : 0);
  const { contentContainerStyle } = screen.getByText('Page').parent?.parent?.props ?? {};
  expect(StyleSheet.flatten(contentContainerStyle).paddingBottom).toBe(hasBar ? 112 : 20);
});
