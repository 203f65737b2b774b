/*
 * Checks which paths may open after signing in or closing the sign-in; the others lead to the home
 * page.
 */
import { safeAuthDismiss, safeAuthNext } from '@/core/rules/returnPaths';

// The longest path has 2048 characters, the most that is allowed. "/loginhelp" only begins like a
// sign-in page.
test.each(['/', '/orders?status=unpaid', '/loginhelp', '/parcels/1#top', `/${'a'.repeat(2047)}`, '/search?q=a%20b'])(
  'signing in goes on to %s',
  (path) => expect(safeAuthNext(path)).toBe(path),
);

// "/%25252F" turns into "//" after three rounds of decoding, and "/a%" can't be decoded at all.
test.each([
  '',
  undefined,
  `/${'a'.repeat(2048)}`,
  'https://evil.example',
  '//evil.example',
  '/%2Fevil.example',
  '/%25252Fevil.example',
  '/\\evil.example',
  '/a/../login',
  '/a/%25252E%25252E/login',
  '/a%0Ab',
  '/a%',
  '/login',
  '/login?next=/cart',
  '/auth/callback',
  '/onboarding/illustration',
])('signing in doesn’t open %s', (path) => expect(safeAuthNext(path)).toBe('/'));

// Of the "/ai" pages, only "/ai" itself stays open without a sign-in.
test.each([
  ['/ai', '/ai'],
  ['/product/1?sku=a', '/product/1?sku=a'],
  ['/search?q=cup', '/search?q=cup'],
  ['/cart', '/'],
  ['/ai/history', '/'],
  ['/shopping', '/'],
])('closing the sign-in for %s opens %s', (path, left) => expect(safeAuthDismiss(path)).toBe(left));

test('a link can’t let a page claim something after the sign-in', () => {
  expect(safeAuthNext('/orders?state=G11-S04&status=toPay')).toBe('/orders?status=toPay');
});
