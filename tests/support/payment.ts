import type { App } from './app';

/** On the page that pays freight or an order from a link, until the payment is received. */
export async function payFreight({ page, sees }: App): Promise<void> {
  await page.getByRole('radio', { name: /^Use Wallet Credit/ }).click();
  // the price of the method appears under the finger
  await page.waitForTimeout(600);
  await page.getByRole('button', { name: /^Pay/ }).click();
  await sees('Payment received');
}

/** From the choice of the payment to the page of the order. */
export async function payFromWallet({ press, sees }: App): Promise<void> {
  await press('radio', 'Use Wallet Credit');
  await press('button', 'Review payment');
  await press('button', 'Pay');
  await sees('Payment received');
  await press('button', 'View Order');
}
