/*
 * Opens payment pages in a running sandbox and uses them over HTTP, as a browser would. The first
 * test records the callbacks in a list, which shows both whether and how often they ran. The
 * second looks at the redirect after closing, for links of the app and for others.
 */
import { openCheckout } from './checkout';
import { startSandbox } from './server';

test('closing the page changes nothing, and a payment can be paid or declined only once', async () => {
  const sandbox = await startSandbox();
  const outcomes: string[] = [];
  const url =
    sandbox.url +
    openCheckout({
      title: 'Order <1001>',
      amount: '¥12.00',
      onPaid: () => outcomes.push('paid'),
      onDeclined: () => outcomes.push('declined'),
    });
  const choose = async (choice: string) => (await fetch(`${url}/${choice}`, { method: 'POST' })).status;

  expect(await (await fetch(url)).text()).toContain('Order &#60;1001&#62;');
  expect(await choose('close')).toBe(200);
  expect(outcomes).toEqual([]);
  // The calls run in this order: paying removes the checkout, so declining and reopening find
  // nothing.
  expect([await choose('pay'), await choose('decline'), (await fetch(url)).status]).toEqual([200, 404, 404]);
  expect(outcomes).toEqual(['paid']);
  await sandbox.close();
});

test('after a payment, the page opens only links of the app', async () => {
  const sandbox = await startSandbox();
  const path = openCheckout({ title: 'Order', amount: '¥12.00', onPaid: () => {}, onDeclined: () => {} });
  const close = async (back: string) => {
    const url = `${sandbox.url}${path}/close?${new URLSearchParams({ back })}`;
    // The redirect is not followed, because `fetch` can't open the app's scheme and the test needs
    // the header.
    return (await fetch(url, { method: 'POST', redirect: 'manual' })).headers.get('location');
  };
  expect(await close('velmora-native://payment-success?paymentId=7')).toBe('velmora-native://payment-success?paymentId=7');
  for (const elsewhere of ['https://elsewhere.example/payment-success', 'javascript://payment-success'])
    expect(await close(elsewhere)).toBeNull();
  await sandbox.close();
});
