/*
 * Checks which checkouts get the backend's return page, and when a link into the app is awaited.
 * Most tests call `returnPage` with their own hosts and backend, so the app's settings don't
 * matter. The last one runs `openMobilePayment` with a replaced browser.
 */
import { isAwaitedLink } from '@/core/state/awaitedLink';
import { openMobilePayment, returnPage } from '@/features/payments/hostedCheckout';
import * as browser from '@/platform/browser';

const hosts = ['pay.example.com'];
const backend = 'https://api.example.com/shop/';
const context = { orderId: '12', paymentId: '34' };
/**
 * Its own `?` and `&` show that the URL survives as a single value in the fragment.
 */
const checkout = 'https://pay.example.com/c/1?a=b&c=d';

test('for a known provider, a page of our backend leads back into the app', () => {
  const [page, fragment] = returnPage(checkout, context, { hosts, backend })!.split('#');
  expect(page).toBe('https://api.example.com/shop/public/payments/mobile-return');
  expect([...new URLSearchParams(fragment)]).toEqual([
    ['checkout', checkout],
    ['orderId', '12'],
    ['paymentId', '34'],
    ['scheme', 'velmora-native'],
  ]);
});

// Each row breaks one condition. An id has 1 to 20 digits and no zero in front, so 21 digits are
// one too many.
test.each([
  ['another host', 'https://pay.example.org/c/1', context],
  ['a port', 'https://pay.example.com:8443/c/1', context],
  ['an order id with a letter', checkout, { ...context, orderId: '12a' }],
  ['a payment id with a leading zero', checkout, { ...context, paymentId: '034' }],
  ['an id of 21 digits', checkout, { ...context, orderId: '1'.repeat(21) }],
])('with %s, the checkout opens without our page', (_, url, ids) =>
  expect(returnPage(url, ids, { hosts, backend })).toBeUndefined(),
);

test('a backend without https is refused', () =>
  expect(() => returnPage(checkout, context, { hosts, backend: 'http://api.example.com' })).toThrow(
    'PAYMENT_RETURN_UNAVAILABLE',
  ));

test('the link back into the app is expected only while the checkout is open', async () => {
  const link = 'velmora-native://payment-success?orderId=12';
  const seen: unknown[] = [];
  // The mock notes the URL and whether the link is awaited while the page is open. The final check
  // adds the answer after the return.
  const openWebPage = jest
    .spyOn(browser, 'openWebPage')
    .mockImplementation(async (url) => void seen.push(url, isAwaitedLink(link)));
  await openMobilePayment({ kind: 'poll' });
  expect(openWebPage).not.toHaveBeenCalled();
  await openMobilePayment({ kind: 'redirect', url: checkout });
  expect([...seen, isAwaitedLink(link)]).toEqual([checkout, true, false]);
});
