/*
 * Runs one payment page against a fake backend whose balance and target change between three calls
 * of pay. The first call stops at the balance check, the second fails and leaves the payment open,
 * and the third is rejected too but finds the target paid in the list. One page is used
 * throughout, so the keys of its attempts can be compared.
 */
import type { PaymentTarget, WalletPaymentRequest } from '@/core/contracts/wallet';
import { createWalletPayment } from '@/features/account/wallet/walletPayment';
import { createPaymentGuard } from '@/features/payments/paymentGuard';

const target: PaymentTarget = {
  id: 'p1',
  kind: 'shopping',
  orderNo: 'RO1',
  description: 'PAY1',
  amountMinor: 1000,
  status: 'awaiting_payment',
  version: 3,
  currency: 'USD',
};

test('pays a target once: not with too little money, and with the same key until it is known to be paid', async () => {
  // The fakes read this object at each call, so the next attempt sees a change. At first 999 is
  // one short of the target's 1000.
  const backend = { balance: 999, target };
  const payBusinessOrder = jest.fn<Promise<PaymentTarget>, [WalletPaymentRequest]>();
  payBusinessOrder.mockRejectedValue(new Error('offline'));
  const [leave, refresh] = [jest.fn(), jest.fn(async () => {})];
  const page = createWalletPayment('shopping', {
    wallet: {
      listPaymentTargets: async () => [backend.target],
      getSummary: async () => ({ availableMinor: backend.balance, frozenMinor: 0, currency: 'USD' }),
      payBusinessOrder,
    },
    guard: createPaymentGuard().guard,
    openCheckout: async () => {},
    leave,
  });
  await page.load();
  page.select(target);
  await page.pay(refresh);
  expect(page.store.getState().message).toBe('short');
  expect([refresh.mock.calls.length, payBusinessOrder.mock.calls.length]).toEqual([1, 0]);

  backend.balance = 1000;
  await page.pay(refresh);
  expect(page.store.getState().message).toBe('failed');
  backend.target = { ...target, status: 'paid' };
  await page.pay(refresh);
  expect(leave.mock.calls).toEqual([['p1']]);
  expect(new Set(payBusinessOrder.mock.calls.map(([{ idempotencyKey }]) => idempotencyKey)).size).toBe(1);
});
