import assert from 'node:assert/strict';

import { journey } from './support/app';
import { showToCamera } from './support/camera';

const customer = { id: '1', name: 'Demo Customer' };

journey('orders a product from a link once, although the answer is lost', { customer }, async (app) => {
  const { open, press, fill, sees, page, sandbox } = app;
  await open('/buy-for-me');
  await fill('Product link', 'https://item.taobao.com/item.htm?id=68001260');
  await fill('Product title', 'Desk lamp');
  await fill('Unit price', '12.5');
  await fill('Domestic shipping', '8');
  await page.getByRole('checkbox', { name: /^I have read/ }).click();
  await sandbox.fault({ request: 'POST /client/purchase-orders', cut: true });
  await press('button', 'Submit order');
  await sees("We couldn't create this product order. Review the fields and try again.");
  // the form and its key survive a restart
  await open('/buy-for-me');
  await sees('¥21.13');
  await page.getByRole('checkbox', { name: /^I have read/ }).click();
  await press('button', 'Submit order');
  await sees('Product order created');
  await press('button', 'View order details');
  await sees('PRODUCT ORDER');
  const sent = await sandbox.requests('POST /client/purchase-orders');
  assert.equal(sent.length, 2);
});

journey('announces a parcel with its scanned number', { customer }, async (app) => {
  const { open, press, fill, sees, page } = app;
  await open('/forwarding/new');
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
});
