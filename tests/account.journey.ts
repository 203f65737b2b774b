/*
 * Runs two journeys in a browser page against a sandbox that can seed data and hold back requests.
 * The first changes one customer's settings, signs out and signs in somebody else on the same
 * page. The second checks that signing out clears the phone before the server has answered.
 */
import assert from 'node:assert/strict';

import { journey } from './support/app';

const customer = { id: '1', name: 'Demo Customer' };

journey('a customer changes name, language and currency, and the next one sees nothing of them', { customer }, async (app) => {
  const { open, press, fill, sees, page, sandbox } = app;
  const wallet = page.getByTestId('account-wallet');
  await sandbox.seed('wallet-balance', { customerId: '1', currency: 'USD', balanceMinor: 4200 });
  await open('/');
  await press('tab', 'Me');
  await wallet.getByText('$42.00').first().waitFor();
  await page.getByRole('button', { name: 'Personal information' }).last().click();
  await fill('Display name', ' Robin ');
  await press('button', 'Save');
  // Waits for the save to take effect on the page before leaving it.
  await page.getByRole('button', { name: 'Save', disabled: true }).waitFor();
  await press('button', 'Back');
  await sees('Robin');

  await press('button', 'Settings');
  await press('radio', '简体中文');
  await press('radio', 'CNY — Chinese Yuan');
  await press('button', 'Back');
  await sees('国内物流');
  // The wallet now leads with yuan, while the seeded 4200 minor units are still named in dollars
  // below.
  await wallet.getByText(/^¥/).first().waitFor();
  // freight is paid in dollars, so they stay in sight
  await sees('另有 US$42.00');

  await page.getByRole('button', { name: '个人资料' }).last().click();
  await press('button', '退出登录');
  await sees('欢迎来到 Velmora');
  assert.equal(new URL(page.url()).pathname, '/account');
  assert.equal(await page.getByText('Robin').count(), 0);

  await press('button', '设置');
  await press('radio', 'English');
  await press('button', 'Back');
  // The history needs an account, so this press leads to the sign-in form. After the password the
  // customer lands on the history, not on the account page.
  await press('button', 'Browsing History');
  await fill('Email', 'lin@velmora.example');
  await press('button', 'Next');
  await press('button', 'I Fully Agree & Accept');
  await press('button', 'Next');
  await fill('Password', 'velmora2026');
  await press('button', 'Next');
  await sees('No browsing history');
  await press('button', 'Back to account');
  await sees('Lin Demo');
  await page.getByRole('button', { name: 'To Pay 0' }).waitFor();
  // Checked once more after the second sign-in, since a name kept from the first customer could
  // come back with the new session.
  assert.equal(await page.getByText('Robin').count(), 0);
});

journey(
  'whoever signs out and closes the app at once is signed out, and no address stays on the phone',
  { customer },
  async (app) => {
    const { open, press, sees, page, sandbox } = app;
    await sandbox.seed('cart', { customerId: customer.id, count: 1 });
    await open('/checkout');
    await press('button', 'Change');
    await page.getByRole('textbox', { name: 'City', exact: true }).pressSequentially('Toronto');
    // The unfinished address is stored while it is typed. Without this wait, the later check that
    // the city is gone could pass because it was never stored.
    await page.waitForFunction(() => JSON.stringify(localStorage).includes('Toronto'));

    await open('/account/profile');
    // Must be set before the press. The request then stays open until `release`, so the steps in
    // between cannot depend on its answer.
    await sandbox.fault({ request: 'POST /client/auth/logout', hold: true });
    await press('button', 'Sign out');
    await sees('Signing out…');
    await page.waitForFunction(() => !JSON.stringify(localStorage).includes('Toronto'));
    await open('/account');
    await sees('Welcome to Velmora');
    await sandbox.release();
  },
);
