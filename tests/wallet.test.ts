/*
 * Checks the wallet repository against a test backend, which the steering handle moves on where a
 * bank would act. Each test signs in through open() and, where money moves, reads the balance
 * first, so that its expectations are differences and do not depend on the starting amount.
 * Repeating a request with the same idempotency key has to return the first result, and money
 * counts as available only according to the state of the payment or withdrawal.
 */
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createBackend } from './support/backend';

const signIn = createBackend();

async function open() {
  const { client, steering } = await signIn();
  return { steering, wallet: createWalletRepository(client, () => 'USD') };
}

test('a recharge is in the wallet after the provider has confirmed it', async () => {
  const { wallet } = await open();
  const { availableMinor } = await wallet.getSummary();
  const request = { amountMinor: 2500, idempotencyKey: 'k', method: 'CARD' };
  const { payment } = await wallet.recharge(request);
  const { payment: again } = await wallet.recharge(request);
  expect(again).toEqual(payment);
  // Two calls were made, but the provider has confirmed nothing yet, so the balance must not have
  // moved.
  expect(await wallet.getSummary()).toMatchObject({ availableMinor });

  const page = payment.nextAction?.kind === 'redirect' ? payment.nextAction.url : '';
  await fetch(`${page.replace('https:', 'http:')}/pay`, { method: 'POST' });
  expect(await wallet.getSummary()).toMatchObject({ availableMinor: availableMinor + 2500 });
  expect(await wallet.listTransactions({ type: 'recharge' })).toMatchObject([{ amountMinor: 2500 }]);
  expect(await wallet.listPaymentTargets('shopping')).toEqual([]);
});

test('a withdrawal is reserved, and a repeated request returns the same one', async () => {
  const { wallet } = await open();
  const { availableMinor } = await wallet.getSummary();
  const request = { amountMinor: 1000, destination: 'bank-account:1', idempotencyKey: 'k' };
  await wallet.withdraw(request);
  // The second call has the same key, so 1000 is frozen in all, not 2000.
  expect(await wallet.withdraw(request)).toMatchObject({ availableMinor: availableMinor - 1000, frozenMinor: 1000 });
  expect(await wallet.listWithdrawals()).toMatchObject([{ reference: 'k', status: 'processing' }]);
  // The new key matters: with the old one, this would be a repetition and not a new request that
  // exceeds the balance.
  await expect(wallet.withdraw({ ...request, amountMinor: 10_000_000, idempotencyKey: 'k2' })).rejects.toMatchObject({
    details: { status: 409 },
  });
});

test('a withdrawal reaches the bank, and comes back when the bank refuses it', async () => {
  const { wallet, steering } = await open();
  const { availableMinor } = await wallet.getSummary();
  // The withdrawals are made one after the other, because the order of the list is used below.
  for (const idempotencyKey of ['paid', 'refused'])
    await wallet.withdraw({ amountMinor: 1000, destination: 'bank-account:1', idempotencyKey });
  // The newest comes first: "refused" was requested last and leads the list.
  const [refused, paid] = await wallet.listWithdrawals();
  await steering.seed('move-on', { customerId: '1', id: paid!.id, state: 'PAID' });
  await steering.seed('move-on', { customerId: '1', id: refused!.id, state: 'REJECTED' });
  expect(await wallet.listWithdrawals()).toMatchObject([{ status: 'failed' }, { status: 'completed' }]);
  // Of the 2000 reserved, the refused 1000 is available again and the paid 1000 is gone, so
  // nothing stays frozen.
  expect(await wallet.getSummary()).toMatchObject({ availableMinor: availableMinor - 1000, frozenMinor: 0 });
});

test.each([
  ['available', 'VELMORA10 WELCOME5 SHIP5 STORE2 SHIPFREE'],
  ['used', 'HELLO3'],
  ['expired', 'SPRING8'],
] as const)('the %s coupons are %s', async (status, titles) => {
  const { wallet } = await open();
  const coupons = await wallet.listCoupons(status);
  // Joining the titles checks their order and number as well, not just that they occur.
  expect(coupons.map(({ title }) => title).join(' ')).toBe(titles);
  expect(coupons.every((coupon) => coupon.status === status)).toBe(true);
});
