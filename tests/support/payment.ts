import type { App } from './app';

/** From the choice of the payment to the page of the order. */
export async function payFromWallet({ press, sees }: App): Promise<void> {
  await press('radio', 'Use Wallet Credit');
  await press('button', 'Review payment');
  await press('button', 'Pay');
  await sees('Payment received');
  await press('button', 'View Order');
}
