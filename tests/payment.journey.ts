/*
 * Pays orders and shipments by card and from the wallet while fees change, answers get lost or the
 * booking comes late. The card journeys work with two pages: the app and the provider's popup,
 * which `atProvider` operates and closes. What counts is that nobody pays twice, so the journeys
 * compare the number of attempts, the texts and the buttons that are left.
 */
import assert from 'node:assert/strict';

import { type App, journey } from './support/app';
import { payFreight } from './support/payment';

const demo = { id: '1', name: 'Demo Customer' };
const attempts = 'POST /client/payments/:id/attempts';

journey('pays with a card after one was declined, with a fee that has changed', { customer: demo }, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  const orderId = await unpaidOrder(app);
  await open(`/payment?orderId=${orderId}`);
  await chooseCard(app);
  // The fee changes after the customer has reviewed it. Five percent of 149.00 are 7.45, which
  // makes 156.45 in the end.
  await sandbox.seed('payment-fees', { cardShare: 0.05 });
  await press('button', 'Pay');
  await sees('The payment amount or fee has changed. Review the updated details before paying.');
  await sees('Fee USD 7.45');
  // The press on "Pay" sent nothing, since the amount on the screen was no longer right.
  assert.equal((await sandbox.requests(attempts)).length, 0);

  await press('button', 'Review payment');
  // The double click must open one payment only, which the count below confirms.
  await atProvider(app, () => page.getByRole('button', { name: 'Pay', exact: true }).dblclick(), 'Decline');
  await sees('Payment not completed');
  assert.equal((await sandbox.requests(attempts)).length, 1);

  // the backend repeats the old failure first
  await open(`/payment?orderId=${orderId}`);
  await chooseCard(app);
  // Closing leaves the payment undecided, so the app shows it as processing and offers to
  // continue.
  await atProvider(app, () => press('button', 'Pay'), 'Close');
  await sees('Payment processing');
  await atProvider(app, () => press('button', 'Continue at payment provider'), 'Pay');
  await sees('Payment received');
  await sees('USD 156.45');
});

journey('pays from the wallet once, although the answer is lost', { customer: demo, language: 'zh' }, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  const orderId = await unpaidOrder(app);
  // One cent less than the price of 149.00. The seed further down sets exactly the price, which
  // has to be enough.
  await sandbox.seed('wallet-balance', { customerId: '1', currency: 'USD', balanceMinor: 14_899 });
  await open(`/payment?orderId=${orderId}`);
  await sees('余额不足，请先充值或选择其他支付方式。');
  await sandbox.seed('wallet-balance', { customerId: '1', currency: 'USD', balanceMinor: 14_900 });
  await press('button', '刷新余额');
  await press('radio', '使用钱包余额');
  // "Pay" appears under the finger
  await page.getByRole('button', { name: '核对付款', exact: true }).dblclick();
  // The second click landed where "Pay" had appeared and must not count as consent.
  assert.equal((await sandbox.requests(attempts)).length, 0);
  await sandbox.fault({ request: attempts, cut: true });
  await press('button', '支付');
  await sees('本次付款已收到');
  // An order that is already paid has nothing to pay, so the payment page leads on to the order.
  await open(`/payment?orderId=${orderId}`);
  await page.waitForURL(`**/orders/${orderId}`);
});

journey(
  'an order from a link has one payment, also after a decline, a lost answer and with a page that was left open',
  { customer: demo },
  async (app) => {
    const { open, press, sees, page, sandbox } = app;
    const { unpaid } = (await sandbox.seed('purchases', { customerId: '1' })) as { unpaid: string };
    await open(`/purchase-orders/${unpaid}`);
    await page.getByRole('radio', { name: /^Visa/ }).click();
    await atProvider(app, () => press('button', 'Pay order'), 'Decline');
    await open(`/purchase-orders/${unpaid}`);
    await page.getByRole('radio', { name: /^Visa/ }).click();
    // This popup is kept open on purpose, while the order is paid in another way.
    const [left] = await Promise.all([page.waitForEvent('popup'), press('button', 'Pay order')]);

    await open(`/purchase-orders/${unpaid}`);
    await press('radio', 'Use Wallet Credit');
    await sandbox.fault({ request: attempts, cut: true });
    await press('button', 'Pay order');
    await sees('Payment received');
    await sees('Purchasing');
    // Pays on the page that was left open. The wallet has already settled the order, so the
    // provider's page must refuse.
    await left.getByRole('button', { name: 'Pay', exact: true }).click();
    await left.getByText('This payment is closed.').waitFor();
  },
);

journey('what was paid stays paid on all pages while the backend books it late', { customer: demo }, async (app) => {
  const { open, press, fill, sees, page, sandbox } = app;
  const { unpaid } = (await sandbox.seed('shipments')) as { unpaid: string };
  // Enough in both currencies, 10,000.00 each, so that no payment fails for lack of money.
  for (const currency of ['USD', 'CNY']) {
    await sandbox.seed('wallet-balance', { customerId: '1', currency, balanceMinor: 1_000_000 });
  }
  // An hour, far longer than the journey, so the backend doesn't book anything before the end.
  await sandbox.seed('late-booking', { milliseconds: 3_600_000 });
  await open('/parcels');
  const cancel = page.getByRole('button', { name: /^Cancel shipment SH/ });
  // The button must be seen once before the payment, otherwise its absence afterwards would prove
  // nothing.
  await cancel.waitFor();
  await open(`/payments/transport?id=${unpaid}`);
  await payFreight(app);
  // the app starts again
  await open('/parcels');
  // `count` doesn't wait, so the list has to be on the screen before it is asked.
  await page
    .getByRole('button', { name: /^Open / })
    .first()
    .waitFor();
  assert.equal(await cancel.count(), 0);

  await open('/buy-for-me');
  await fill('Product link', 'https://item.taobao.com/item.htm?id=68001260');
  await fill('Product title', 'Desk lamp');
  await fill('Unit price', '12.5');
  await press('checkbox', /^I have read and agree/);
  await press('button', 'Create product order');
  await press('button', 'View order details');
  await payFreight(app);
  await press('button', 'View Order');
  await sees('Product orders');
  // to the form, which was open below the payment
  await page.goBack();
  await sees('Product order created');
  // A button that came back late would be missed by an immediate count, so this gives it a second
  // to appear.
  await page.waitForTimeout(1000);
  // Only visible buttons count, as other pages may still be in the document behind this one.
  assert.equal(
    await page
      .getByRole('button', { name: /^(Pay|Cancel order)/ })
      .filter({ visible: true })
      .count(),
    0,
  );
});

async function unpaidOrder({ sandbox }: App): Promise<string> {
  const { unpaid } = (await sandbox.seed('orders')) as { unpaid: string };
  return unpaid;
}

/**
 * Ends at the review, before anything is sent; the caller presses "Pay" itself.
 */
async function chooseCard({ page, press }: App) {
  await page.getByRole('radio', { name: /^Visa/ }).click();
  await press('button', 'Review payment');
}

/** Runs `open`, which opens the provider's page, and presses this button there. */
async function atProvider({ page }: App, open: () => Promise<void>, button: string) {
  // Waiting starts together with the click, because the popup could open before a later wait
  // begins.
  const [provider] = await Promise.all([page.waitForEvent('popup'), open()]);
  await provider.getByRole('button', { name: button, exact: true }).click();
  // The provider must have finished before its page is closed, or the choice could be lost.
  await provider.getByText('You can close this page.').waitFor();
  await provider.close();
}
