/*
 * Plays three customers who use the forwarding and buying services through the visible app. The
 * journeys press and fill what is on the screen, while the sandbox holds or cuts answers and seeds
 * what happens outside the app. A fault is set before the button that sends the request, as it has
 * to be waiting when the request arrives. Money and counts are compared with amounts that follow
 * from the earlier steps.
 */
import assert from 'node:assert/strict';

import { journey } from './support/app';
import { showToCamera } from './support/camera';

const customer = { id: '1', name: 'Demo Customer' };

journey('a guest compares the prices for two countries, although the first answer is late', {}, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  await open('/');
  await press('button', 'Estimate');
  // The first comparison stays unanswered while the customer already asks for Germany.
  await sandbox.fault({ request: 'POST /public/shipping/routes/estimate', hold: true });
  await press('button', 'Compare routes');
  await press('button', 'To country or region');
  await press('button', 'Germany');
  await press('button', 'Compare routes');
  // The first visible text that starts with a dollar sign and a digit. The locator is evaluated
  // again at each use, so it later reads the price shown then.
  const price = page.getByText(/^\$\d/).filter({ visible: true }).first();
  const toGermany = await price.textContent();
  await sandbox.release();
  // Gives the late answer time to reach the screen, where it must not replace the German price.
  await page.waitForTimeout(500);
  assert.equal(await price.textContent(), toGermany);

  await press('button', 'To country or region');
  await press('button', 'United States');
  // Changing the country removes the old prices, so none is shown for a country it was not
  // calculated for.
  await sees('Enter your parcel details and compare routes to see live estimates.');
  await press('button', 'Compare routes');
  assert.notEqual(await price.textContent(), toGermany);
});

journey('finds the order from a link, and orders once although the answer is lost', { customer }, async (app) => {
  const { open, press, fill, sees, page, sandbox } = app;
  // The balance is in minor units: 50000 appears as CNY 500.00 on the payment page.
  await sandbox.seed('wallet-balance', { customerId: '1', currency: 'CNY', balanceMinor: 50_000 });
  await open('/');
  await press('tab', 'Me');
  await page.getByRole('button', { name: /^Buy for Me/ }).click();
  // The field accepts the whole text that was shared, with the link in the middle of it.
  await fill('Product link', 'Look! https://m.tb.cn/h.5tkA CZ01 「Desk lamp」');
  await fill('Unit price', '12.5');
  await fill('Domestic shipping', '8');
  // the customer looks at the price again, in the marketplace's app
  await press('button', 'Back');
  await page.getByRole('button', { name: /^Buy for Me/ }).click();
  await press('button', 'Increase Product quantity');
  // Two at 12.50 make 25.00, the shipping adds 8.00, and a further 1.25 is included in the total.
  // Only the quantity was changed after coming back, so the other entries were kept.
  await sees('¥34.25');
  await page.getByRole('checkbox', { name: /^I have read/ }).click();
  // The request goes out but its answer is lost, so the app cannot know whether the order exists.
  await sandbox.fault({ request: 'POST /client/purchase-orders', cut: true });
  await press('button', 'Create product order');
  await sees('We got no answer. Your order may exist: check Product orders first');
  // the form and its key survive a restart
  await open('/buy-for-me');
  await sees('¥34.25');
  await page.getByRole('checkbox', { name: /^I have read/ }).click();
  await press('button', 'Create product order');
  await sees('Product order created');
  // the next day
  await open('/orders');
  await press('button', 'View Buy for Me purchase orders');
  // Playwright refuses to click when several elements match, so this also shows that the two
  // requests left a single order.
  await page.getByRole('button', { name: /^Open PO/ }).click();
  // This is the 34.25 from the form without the 8.00 for domestic shipping.
  await sees('CNY 26.25');
  await sees('CNY 500.00');
  await press('radio', 'Use Wallet Credit');
  // the seller wants money for the shipping after all
  await sandbox.seed('seller-shipping', { shippingMinor: 600 });
  await press('button', 'Pay order');
  await sees('The order amount has been updated to CNY 32.25. Review the current amount before confirming payment.');
  await press('button', 'Pay order');
  await sees('Payment received');
  await press('button', 'View Order');
  await sees('PURCHASING');
  // Both attempts reached the server, so the single order is not due to the app holding the second
  // one back.
  const sent = await sandbox.requests('POST /client/purchase-orders');
  assert.equal(sent.length, 2);
});

journey('announces a parcel with its scanned number', { customer }, async (app) => {
  const { open, press, fill, sees, page } = app;
  await open('/forwarding/new');
  // The code must be in front of the camera before the scan starts.
  await showToCamera(page, 'YT9988776655');
  await press('button', 'Scan tracking number');
  await sees('Tracking number scanned. Review it before submitting.');
  await fill('Parcel name', 'Board games');
  await fill('Declared value CNY', '120');
  await press('radio', 'General');
  await page.getByRole('checkbox', { name: /^I confirm/ }).click();
  await press('button', 'Submit pre-declaration');
  await sees('Package pre-declared');
  await sees(/ · YT9988776655$/);

  await open('/warehouse');
  await press('button', 'Search warehouse');
  // Part of the number in small letters is enough to find the parcel.
  await fill('Product or color', 'yt99887766');
  await press('button', 'Search');
  await sees('Board games');
  await sees(/^WH\d+ · YT9988776655$/);

  // weeks later, it has not arrived
  await press('button', 'Board games');
  await press('button', 'Contact support');
  await page.waitForURL('**/messages?channel=consult');
});
