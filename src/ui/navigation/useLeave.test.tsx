/*
 * Checks that a finished page disappears from the stack wherever it lies, while the pages above it
 * stay. The payment page hands its leave function to the test, which calls it later like a late
 * answer from a server.
 */
import { act } from '@testing-library/react-native';
import { type Href, router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { useEffect } from 'react';
import { openPage, openPaths, type Path } from './openPage';
import { useLeave } from './useLeave';

/** The answer to the command that was started on the page. */
let finish: (href: Href) => void;

function Payment() {
  const leave = useLeave();
  useEffect(() => {
    // The effect runs after each render, and the variable keeps the last function even when the
    // page is covered or closed.
    finish = leave;
  });
  return null;
}

const routes = {
  _layout: () => <Stack />,
  index: () => null,
  payment: Payment,
  messages: () => null,
  'orders/[id]': () => null,
};

// In the last case `/orders/1` lies below the payment, so the payment is only removed and `paid=1`
// isn't added to the order.
test.each<[string, Path[], Href, string[]]>([
  ['is open', ['/payment'], '/orders/1', ['/', '/orders/1']],
  ['is covered', ['/payment', '/messages'], { pathname: '/orders/[id]', params: { id: '1' } }, ['/', '/orders/1', '/messages']],
  [
    'is covered, and the next page is open already',
    ['/orders/1', '/payment', '/messages'],
    { pathname: '/orders/[id]', params: { id: '1', paid: '1' } },
    ['/', '/orders/1', '/messages'],
  ],
])('a finished page that %s leaves alone', async (_, walk, href, pages) => {
  await renderRouter(routes, { initialUrl: '/' });
  for (const path of walk) await act(async () => openPage(path));
  await act(async () => finish(href));
  expect(openPaths()).toEqual(pages);
});

test('a page that was closed doesn’t change the others', async () => {
  await renderRouter(routes, { initialUrl: '/' });
  await act(async () => openPage('/payment'));
  await act(async () => router.back());
  await act(async () => openPage('/messages'));
  // The key of the payment is no longer among the routes, so the call does nothing.
  await act(async () => finish('/orders/1'));
  expect(openPaths()).toEqual(['/', '/messages']);
});
