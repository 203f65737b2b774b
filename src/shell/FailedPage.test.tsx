/*
 * Draws a small router app whose cart throws, to show that the failure stays inside its own page.
 * The test goes from a retry that fails again, by way of the home page, to a retry that works,
 * switching `isBroken` in between.
 */
import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { FailedPage } from '@/shell/FailedPage';
import { TabLayout } from '@/shell/TabLayout';
import { press, settle } from '@/ui/testing';
import { Stack } from 'expo-router';

let isBroken = true;
function Cart() {
  if (isBroken) throw new Error('one odd value');
  return <Text>Two mugs</Text>;
}

test('a page that can’t be drawn has a way on, and leaves the tabs alone', async () => {
  // React logs errors that a boundary catches, which would fill the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const app = await renderRouter(
    {
      _layout: { default: () => <Stack />, unstable_settings: { screenErrorBoundary: FailedPage } },
      '(tabs)/_layout': { default: TabLayout, ErrorBoundary: FailedPage },
      '(tabs)/index': () => <Text>The shop</Text>,
      '(tabs)/cart': Cart,
    } as never,
    { initialUrl: '/cart' },
  );
  await settle();
  await press('重试');
  expect(screen.getByText('出错了')).toBeOnTheScreen();
  await press('返回首页');
  expect(app.getPathname()).toBe('/');
  expect(screen.getByText('The shop')).toBeOnTheScreen();

  // Repairing the cart is not enough: its tab still shows the failure until retry is pressed.
  isBroken = false;
  await press('购物车', 'tab');
  await press('重试');
  expect(screen.getByText('Two mugs')).toBeOnTheScreen();
});
