/*
 * Checks which payment addresses the app will open, and which page a payment leads back to in both
 * route styles.
 */
import { hostedCheckoutUrl, paymentBusinessPath } from '@/core/rules/checkoutLinks';

test('accepts only an https address', () => {
  const open = (url: string) => hostedCheckoutUrl({ kind: 'redirect', url });
  // The address comes back normalised: lowercase scheme and host, no default port, and a slash as
  // its path.
  expect(open('HTTPS://PAY.Example:443')).toBe('https://pay.example/');
  expect(() => open('')).toThrow('PAYMENT_CHECKOUT_UNAVAILABLE');
  // A user name or a password alone is enough to refuse an https address. "pay" fails because it
  // isn't a complete address.
  for (const unsafe of ['http://pay.example/', 'https://me@pay.example/', 'https://:word@pay.example/', 'pay']) {
    expect(() => open(unsafe)).toThrow('PAYMENT_CHECKOUT_UNSAFE_URL');
  }
});

test('returns no address when the app only has to wait for the payment', () => {
  expect(hostedCheckoutUrl({ kind: 'poll' })).toBeUndefined();
  expect(hostedCheckoutUrl(undefined)).toBeUndefined();
});

// The third column is the long path and the fourth the short one. A reference must match its whole
// pattern: an extra colon in a purchase or anything but digits in a parcel id falls back to
// "/account".
test.each([
  ['WALLET_RECHARGE', 'any', '/member-center/wallet/record', '/wallet/records'],
  ['PURCHASE_ORDER', 'purchase:12:payment:1', '/buy-for-me/orders', '/purchase-orders'],
  ['PURCHASE_ORDER', 'purchase:1:2:payment:1', '/account', '/account'],
  ['PURCHASE_ORDER', 'purchase:12', '/account', '/account'],
  ['SHIPPING_ORDER', 'shipping:12', '/parcels/12', '/parcels/12'],
  ['SHIPPING_ORDER', 'shipping:12:payment:3', '/parcels/12', '/parcels/12'],
  ['SHIPPING_ORDER', 'shipping:12/../../account', '/account', '/account'],
  ['RETAIL_ORDER', '', '/orders', '/orders'],
  ['SOMETHING_NEW', 'shipping:12', '/account', '/account'],
])('%s %s leads to %s', (businessType, businessReference, path, short) =>
  expect([true, false].map((on) => paymentBusinessPath({ businessType, businessReference }, on))).toEqual([short, path]),
);
