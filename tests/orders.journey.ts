/*
 * Takes a new customer's orders through the pages, with the sandbox setting up data and cutting
 * off answers. One journey pays an order, follows its items and buys a service; the other cancels
 * an order. Both then count the requests that the sandbox received, because the page alone can't
 * show whether something was sent twice.
 */
import assert from 'node:assert/strict';

import { journey } from './support/app';
import { payFromWallet } from './support/payment';

const customer = { id: '2', name: 'New Customer' };

journey('an order is looked at, paid, followed to the warehouse, and gets a service on the way', { customer }, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  const { unpaid } = (await sandbox.seed('orders', { customerId: '2' })) as { unpaid: string };
  // 20,000 minor units are 200.00 USD, which has to cover both the order and the service.
  await sandbox.seed('wallet-balance', { customerId: '2', currency: 'USD', balanceMinor: 20_000 });
  await open('/orders?status=toPay');
  // below it is an order that was paid in part
  await page.getByRole('button', { name: 'Pay now', exact: true }).first().click();
  await sees('Total Due');
  await press('button', 'Pay now');
  await payFromWallet(app);
  await page.waitForURL(`**/orders/${unpaid}`);
  await sees('Awaiting purchase');

  // The ids of the items are known only from the page: each block carries its id after the prefix,
  // which is cut off below.
  const items = await page.getByTestId(/^fulfillment-item-/).evaluateAll((blocks) => blocks.map(({ dataset }) => dataset.testid));
  for (const item of items) {
    await sandbox.seed('move-on', { customerId: '2', id: item?.replace('fulfillment-item-', ''), state: 'TO_WAREHOUSE' });
  }
  // The items were moved behind the page's back, so it has to load them again.
  await press('button', 'Refresh fulfillment');
  await sees('Shipping to warehouse');
  await page.getByRole('button', { name: 'Add services' }).first().click();
  await press('radio', 'Detail Close-Up Photos');
  await press('button', 'Increase quantity');
  // One pattern for both the fault and the count, so they concern the same request.
  const purchases = 'POST /client/retail-orders/:id/items/:item/service-purchases';
  await sandbox.fault({ request: purchases, cut: true });
  // The price is for two pieces, after the quantity was raised from one.
  await press('button', 'Pay $0.58');
  await sees(/^Payment is unconfirmed\./);
  // The first request arrived and only its answer was lost. Paying again has to repeat it, not buy
  // a second time.
  await press('button', 'Pay $0.58');
  await sees('Your service is paid. Its result will appear here when the warehouse has finished.');
  await sees('Service progress & results');
  // Exactly two requests with equal bodies are allowed. A changed body would be a new purchase to
  // the backend, and a third request would end up in `others`.
  const [first, second, ...others] = await sandbox.requests(purchases);
  assert.deepEqual([second?.body, others], [first?.body, []]);
  await page.getByRole('button', { name: 'Add services' }).first().click();
  // Two is the quantity of a single purchase.
  await sees('Detail Close-Up Photos × 2');
});

journey('an unpaid order is cancelled once, also when the answer is lost', { customer, language: 'zh' }, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  const { unpaid } = (await sandbox.seed('orders', { customerId: '2' })) as { unpaid: string };
  await open('/orders');
  await press('button', `查看详情 RO${unpaid}`);
  await press('button', '取消订单');
  // Backs out once, to show that the order survives when the question is declined.
  await press('button', '保留订单');
  await press('button', '取消订单');
  await sandbox.fault({ request: 'POST /client/retail-orders/:id/cancel', cut: true });
  // Confirms with a double click while the answer is cut off. Neither may lead to a second
  // request, so the page has to find out in another way that the order is cancelled.
  await page.getByRole('button', { name: '取消订单', exact: true }).dblclick();
  await sees('订单已取消');
  assert.equal((await sandbox.requests('POST /client/retail-orders/:id/cancel')).length, 1);
  await press('button', '返回');
  // One order still waits for payment after the cancellation.
  await sees('待付款 (1)');
  await page.getByRole('textbox', { name: '搜索订单' }).pressSequentially('露营灯');
  // The list is filtered some time after typing, so this waits until a single order is left.
  await page.waitForFunction(() => document.querySelectorAll('[aria-label^="查看详情"]').length === 1);
  // there must not be a second list below this one
  await press('button', 'Back');
  await page.waitForURL('**/');
});
