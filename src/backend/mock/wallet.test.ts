/*
 * Checks the wallet of the in-memory shop: withdrawals, payments of orders, recharges and coupons.
 * A new shop starts with a balance of 2000, and the expected amounts follow from that. Several
 * tests repeat an idempotency key to show that money moves once, and two of them end with a reset
 * to show which state it brings back.
 */
import { createMockRepositories } from '@/backend/mock/repositories';

const open = () => createMockRepositories({ seed: 'test', latencyMs: 0 });
const withdrawal = (amountMinor: number, idempotencyKey = 'key') => ({
  amountMinor,
  destination: 'Bank',
  idempotencyKey,
});

test('a withdrawal is made once, even if its key is repeated when the wallet is empty', async () => {
  const { wallet } = open();
  // Both calls start before either has answered. The second would exceed the remaining 500, but
  // its key is already known, so the balance isn't checked again.
  const [first, again] = await Promise.all([wallet.withdraw(withdrawal(1500)), wallet.withdraw(withdrawal(1500))]);
  expect([first, again]).toEqual(Array(2).fill({ availableMinor: 500, frozenMinor: 0, currency: 'CNY' }));
  await expect(wallet.withdraw(withdrawal(501, 'other'))).rejects.toThrow('INSUFFICIENT_BALANCE');
  // The first entry of a shop has number 1, which gives both the id and the time one minute after
  // 02:00.
  expect(await wallet.listTransactions()).toEqual([
    {
      id: 'wallet_tx_001',
      detail: 'Wallet withdrawal',
      type: 'withdrawal',
      amountMinor: -1500,
      balanceAfterMinor: 500,
      createdAt: '2026-07-18T02:01:00.000Z',
    },
  ]);
  expect(await wallet.listWithdrawals()).toMatchObject([{ id: 'wallet_wd_001', reference: 'key', status: 'processing' }]);
});

test('an order is paid from the wallet once, and can be paid again after a reset', async () => {
  const { afterSale, wallet, reset } = open();
  const pay = () => wallet.payBusinessOrder({ targetId: 'wallet_freight_001', expectedVersion: 1, idempotencyKey: 'key' });
  // The freight costs 2800 and the wallet holds 2000. The failure doesn't use up the key, since
  // the same call succeeds below.
  await expect(pay()).rejects.toThrow('INSUFFICIENT_BALANCE');

  const claim = {
    orderId: '1',
    orderNo: 'PO-1',
    lineTitle: 'Lamp',
    reason: 'damaged',
    description: 'Broken',
    refundMinor: 1000,
  } as const;
  // The approved refund of 1000 raises the balance to 3000. The claim has version 1 when it is
  // created and 2 after the approval, so the steps can't be swapped.
  const { id } = await afterSale.create({ ...claim, idempotencyKey: 'create' });
  await afterSale.transition({ id, action: 'approve', expectedVersion: 1, idempotencyKey: 'approve' });
  await afterSale.transition({ id, action: 'refund', expectedVersion: 2, idempotencyKey: 'refund' });

  // A withdrawal with the key of a payment is still a new command.
  await wallet.withdraw(withdrawal(100));
  // 3000 - 100 - 2800 leaves 100. The second call still passes version 1, but its key is known, so
  // it gets the paid order instead of a conflict.
  expect(await pay()).toMatchObject({ status: 'paid', version: 2 });
  expect(await pay()).toMatchObject({ status: 'paid', version: 2 });
  expect((await wallet.getSummary()).availableMinor).toBe(100);
  expect(await wallet.listTransactions({ type: 'payment', month: '2026-07' })).toMatchObject([
    { detail: 'International freight', amountMinor: -2800, orderNo: 'CN-000001' },
  ]);
  expect(await wallet.listTransactions({ month: '2026-08' })).toEqual([]);

  reset();
  // The stored order is unpaid again and back at version 1.
  expect(await wallet.listPaymentTargets('transport')).toMatchObject([
    { status: 'awaiting_payment', version: 1, currency: 'CNY' },
  ]);
  expect(await wallet.getSummary()).toMatchObject({ availableMinor: 2000 });
  expect(await wallet.listTransactions()).toEqual([]);
});

test('the wallet has one currency, whatever is asked for', async () =>
  expect(await open().wallet.getSummary('USD')).toEqual({ availableMinor: 2000, frozenMinor: 0, currency: 'CNY' }));

test('a recharge waits for its payment, which exists until a reset', async () => {
  const { payments, wallet, reset } = open();
  const recharge = (amountMinor: number) => wallet.recharge({ amountMinor, idempotencyKey: 'key' });
  // The balance stays at 2000, because a recharge opens a payment and books nothing.
  const answer = await recharge(1050);
  expect(answer).toMatchObject({
    availableMinor: 2000,
    rechargeId: 'recharge-key',
    rechargeStatus: 'PENDING_REVIEW',
    payment: { paymentId: 'recharge-key', status: 'pending', nextAction: { kind: 'poll' } },
  });
  expect(await recharge(1050)).toEqual(answer);
  // The payment id comes from the key, so 1000 meets the stored payment of 10.50 and is refused.
  await expect(recharge(1000)).rejects.toThrow('IDEMPOTENCY_CONFLICT');
  const payment = await payments.getByNumber('PAY-recharge-key');
  expect(payment).toMatchObject({
    amount: '10.50',
    status: 'PENDING',
    businessReference: 'wallet-online:recharge-key',
  });
  reset();
  await expect(payments.get(payment.id)).rejects.toThrow('PAYMENT_NOT_FOUND');
});

describe('coupons', () => {
  // The number of usable coupons depends on the current time, so the tests set the clock
  // themselves.
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test.each([
    ['2026-12-31T23:59:59.000Z', 1],
    ['2027-01-01T00:00:00.000Z', 0],
  ])('at %s, %i can be used', async (now, count) => {
    jest.setSystemTime(Date.parse(now));
    const { wallet } = open();
    expect(await wallet.getAvailableCouponCount()).toBe(count);
    // The expired coupon keeps its stored status. The list therefore shows it as available on both
    // dates, while the count drops from 1 to 0.
    expect([await wallet.listCoupons('available'), await wallet.listCoupons()].map(({ length }) => length)).toEqual([1, 2]);
  });
});
