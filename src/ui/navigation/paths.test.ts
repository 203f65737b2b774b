/*
 * Pins down which paths show the bottom bar outside the tabs, and which tab a path belongs to.
 */
import { showsPersistentBottomNav, tabForPath } from '@/ui/navigation/paths';

// `/orders` has the bar but `/orders/12` doesn't, because the full-screen prefix ends with a
// slash.
test.each([
  ['', false],
  ['/', false],
  ['/warehouse/manage', false],
  ['/payment', false],
  ['/member-center/parcel/createOrder', false],
  ['/orders/12', false],
  ['/orders', true],
  ['/buy-for-me/orders', true],
  ['/messages', true],
  ['/wallet', true],
])('the bar over "%s": %s', (path, shown) => expect(showsPersistentBottomNav(path)).toBe(shown));

// `/payment` matches no prefix, so it falls back to Home.
test.each([
  ['/checkout', 'cart'],
  ['/payment-success', 'cart'],
  ['/payment', 'home'],
  ['/parcels', 'warehouse'],
  ['/member-center/packageList', 'warehouse'],
  ['/member-center/wallet', 'profile'],
  ['/terms/disclaimer', 'profile'],
  ['/wallet', 'home'],
])('"%s" belongs to %s', (path, tab) => expect(tabForPath(path)).toBe(tab));
