/*
 * Follows money through the wallet pages, while the sandbox prepares orders, balances, fees and
 * faults. The first journey starts from a zero balance, recharges 200.50, pays an order and
 * withdraws the remaining 51.50, so the amounts it expects depend on the steps before. The second
 * repeats a commission withdrawal after an interruption. Both also read the recorded requests,
 * because a request sent twice need not show on the screen.
 */
import assert from 'node:assert/strict';

import { journey } from './support/app';
import { payFromWallet } from './support/payment';

const customer = { id: '2', name: 'New Customer' };

journey('an empty wallet is topped up for an order, pays it, and the rest is withdrawn', { customer }, async (app) => {
  const { open, press, fill, sees, page, sandbox } = app;
  const { unpaid } = (await sandbox.seed('orders', { customerId: '2' })) as { unpaid: string };
  await sandbox.seed('wallet-balance', { customerId: '2', currency: 'USD', balanceMinor: 0 });
  await open(`/payment?orderId=${unpaid}`);
  await press('button', 'Top Up');

  await fill('Recharge amount', '200.5');
  await press('radio', /^Visa/);
  await press('checkbox', /^I confirm/);
  await press('button', 'Review recharge');
  // The fee changes between review and confirmation, so the first confirmation has to be turned
  // back. The new total is 200.50 plus 2 percent, 4.01, which makes 204.51.
  await sandbox.seed('payment-fees', { cardShare: 0.02 });
  await press('button', 'Confirm and pay');
  await sees('The recharge amount or fee changed. Review the updated payment before continuing.');
  await press('button', 'Review recharge');
  await sees('USD 204.51');
  const confirm = page.getByRole('button', { name: 'Confirm and pay' });
  // The popup wait starts together with the click, as the page may open before the click returns.
  // The double click must still lead to one recharge, which the request count below checks.
  const [provider] = await Promise.all([page.waitForEvent('popup'), confirm.dblclick()]);
  await provider.getByRole('button', { name: 'Pay', exact: true }).click();
  await provider.getByText('You can close this page.').waitFor();
  await provider.close();
  await sees('Payment received');
  assert.equal((await sandbox.requests('POST /client/wallet/online-recharges')).length, 1);

  await press('button', 'Return to Order Payment');
  await payFromWallet(app);

  await open('/wallet');
  await sees('+$200.50');
  await press('button', 'Withdraw');
  await sees('Available $51.50');
  // One cent above the balance has to be refused; 51.5 is exactly the balance and leaves 0.00.
  await fill('AMOUNT (USD)', '51.51');
  await fill('PAYOUT BANK ACCOUNT', ' 12 3456 ');
  await press('button', 'Request withdrawal');
  await sees('Enter an amount within your available balance.');
  await fill('AMOUNT (USD)', '51.5');
  await sandbox.fault({ request: 'POST /client/wallet/withdrawals', cut: true });
  await press('button', 'Request withdrawal');
  await sees('Withdrawal submitted');
  await sees('Available $0.00');
  await press('button', 'Done');
  await page.waitForURL('**/wallet');
  await sees('-$51.50');
  assert.equal((await sandbox.requests('POST /client/wallet/withdrawals')).length, 1);
});

journey('commission is paid out once, although the answer is lost and the app ends', { customer }, async (app) => {
  const { open, press, fill, sees, sandbox } = app;
  await sandbox.seed('me', { customerId: '2' });
  await open('/affiliate');
  await press('button', 'Withdraw commission');
  await fill('Withdrawal amount', '5');
  await sandbox.fault({ request: 'POST /client/agent/withdrawals', cut: true });
  await press('button', 'Confirm withdrawal');
  await sees(/^We could not confirm your withdrawal/);
  await open('/affiliate');
  // The amount is not filled in again: the form has to bring back the interrupted withdrawal.
  await press('button', 'Withdraw commission');
  await press('button', 'Confirm withdrawal');
  await sees('Withdrawal requested');
  await sees('¥7.00');
  const [first, second] = await sandbox.requests('POST /client/agent/withdrawals');
  // This also fails if the second request was not sent. Equal bodies mean that the retry repeats
  // the first withdrawal and does not ask for another.
  assert.deepEqual(second?.body, first?.body);
});
