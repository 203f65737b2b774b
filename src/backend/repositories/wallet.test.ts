/*
 * Checks the wallet repository against a scripted client that answers by method and path and
 * records what was sent. Some tests call the mapping functions directly with raw rows; the others
 * go through the repository and also look at the recorded requests. They cover rounding, refused
 * balances, coupon states and counting, and which requests are made, or held back, when the
 * currency or an input is wrong. The over helper supplies a readable balance unless a test
 * replaces it.
 */
import { envelope, pageOf, type Script, scriptedClient, type Sent } from '@/backend/client/scripted';
import { createWalletRepository } from '@/backend/repositories/wallet';
import type { WalletCouponStatus } from '@/core/contracts/wallet';
import { paymentTarget, walletCoupon, walletTransaction } from '@/backend/repositories/walletWire';

/**
 * Four decimals show that the rest of a cent is cut off: 10.9999 must become 1099, not 1100.
 */
const balance = { availableBalance: '10.9999', heldBalance: '0', currency: 'USD' };
const payment = { id: 'p1', paymentNo: 'N1', amount: '10.00', currency: 'USD', status: 'CREATED', version: 0 };
const conflict = { details: { reason: 'currency-changed' } };

/**
 * The default currency is in lower case with a trailing space, so tests that rely on it also check
 * that it is normalized. The script is spread last, so that a test can replace the balance.
 */
const over = (script: Script, getCurrency = () => 'usd ') => {
  const { client, sent } = scriptedClient({ 'GET /client/wallet/summary': envelope(balance), ...script });
  const posts = () => sent.filter(({ method }) => method === 'POST').map(({ path }) => path);
  return { wallet: createWalletRepository(client, getCurrency), sent, posts };
};

test('reads the balance in the customer’s currency, without fractions of a cent', async () => {
  const { wallet, sent } = over({});
  expect(await wallet.getSummary()).toEqual({ availableMinor: 1099, frozenMinor: 0, currency: 'USD' });
  // An empty string isn't replaced by the customer's currency, as undefined would be. The request
  // then names no currency, and the answer's currency isn't compared.
  await wallet.getSummary('');
  expect(sent.map(({ query }) => query)).toEqual([{ currency: 'USD' }, {}]);
  await expect(wallet.getSummary('EUR')).rejects.toMatchObject(conflict);
});

// The first two have a known field but an amount that isn't a plain decimal. The last two have no
// known field, so they fail earlier, as an unavailable summary.
test.each([
  [{ ...balance, availableBalance: '-1' }, { message: 'Expected a non-negative ledger DECIMAL string' }],
  [{ ...balance, heldBalance: null }, { message: 'Expected a non-negative ledger DECIMAL string' }],
  [{}, { details: { resource: 'wallet.summary' } }],
  [null, { details: { resource: 'wallet.summary' } }],
])('refuses the balance %j', async (answer, failure) => {
  const { wallet } = over({ 'GET /client/wallet/summary': envelope(answer) });
  await expect(wallet.getSummary()).rejects.toMatchObject(failure);
});

// The rows show that lower case works, that debits turn negative and that a withdrawal has no
// order number despite its reference. GIFT and SERVICE_FEE match no known word, so their direction
// decides the type. Fractions of a cent are cut off: 1.0042 gives 100 and 12.3458 gives 1234.
test.each([
  [
    { businessType: 'order_payment', direction: 'debit', businessReference: 'R' },
    { type: 'payment', amountMinor: -1250, orderNo: 'R', detail: 'R' },
  ],
  [
    { businessType: 'GIFT', direction: 'CREDIT' },
    { type: 'refund', amountMinor: 1250, detail: 'GIFT' },
  ],
  [
    { businessType: 'WALLET_WITHDRAW', businessReference: 'R' },
    { type: 'withdrawal', orderNo: undefined },
  ],
  [
    { businessType: 'SERVICE_FEE', direction: 'DEBIT', amount: '1.0042', balanceAfter: '12.3458' },
    { type: 'payment', amountMinor: -100, balanceAfterMinor: 1234 },
  ],
])('the ledger entry %j is %j', (entry, shown) =>
  expect(walletTransaction({ amount: '12.50', balanceAfter: '0', ...entry })).toMatchObject(shown),
);

// discountMinor is the discount itself for a fixed coupon, 5 giving 500, but the upper limit for a
// percentage, 20 giving 2000. Without a limit it is 0.
test('reads fixed and limited discounts', () => {
  const coupon = { discountValue: '5', maxDiscountAmount: '20', minSpend: '0', status: 'Void' };
  expect(walletCoupon({ ...coupon, discountType: 'fixed' })).toMatchObject({ discountMinor: 500, status: 'expired' });
  expect(walletCoupon({ ...coupon, discountType: 'PERCENT' })).toMatchObject({ percent: 5, discountMinor: 2000 });
  const unlimited = { ...coupon, discountType: 'PERCENT', maxDiscountAmount: null, minSpend: undefined };
  expect(walletCoupon(unlimited)).toMatchObject({ percent: 5, discountMinor: 0, minimumMinor: 0 });
});

// A refunded payment was once paid, so it still counts as paid. An expired one gives no target at
// all, hence the optional access to its status.
test.each([
  ['PARTIALLY_REFUNDED', 'paid'],
  ['pending', 'awaiting_payment'],
  ['EXPIRED', undefined],
])('a payment that is %s is %s', (status, shown) => expect(paymentTarget({ ...payment, status })?.status).toBe(shown));

test('each coupon is in one tab, also without a readable date or in an unknown state', async () => {
  const known = { discountType: 'FIXED', discountValue: '5', minSpend: '0', status: 'ISSUED', expiresAt: null };
  const coupons = [
    { ...known, id: 'usable' },
    { ...known, id: 'dateless', expiresAt: undefined },
    { ...known, id: 'new', status: 'NEW' },
    { ...known, id: 'late', expiresAt: '2026-01-01T00:00:00Z' },
    { ...known, id: 'spent', status: 'REDEEMED' },
  ];
  // A full first page of 100 pushes the five interesting coupons to page 2, so the test fails if
  // only one page is read.
  const old = Array.from({ length: 100 }, (_, index) => ({ ...known, id: index, status: 'VOID' }));
  const { wallet } = over({
    'GET /client/coupons': ({ query }: Sent) => pageOf(query.page === '1' ? old : coupons, old.length + coupons.length),
  });
  const idsOf = async (status?: WalletCouponStatus) => (await wallet.listCoupons(status)).map(({ id }) => id);
  expect(await idsOf('available')).toEqual(['usable', 'dateless', 'new']);
  expect(await idsOf('used')).toEqual(['spent']);
  // The 100 void coupons come first in this tab, so slicing them off leaves the one that is
  // expired by its date alone.
  expect((await idsOf('expired')).slice(100)).toEqual(['late']);
  expect(await idsOf()).toHaveLength(105);
});

describe('counting coupons', () => {
  const coupon = { id: 'c1', status: 'ISSUED', expiresAt: null };
  // The total can be set apart from the number of rows, to imitate a list that is incomplete.
  // Requests for a status other than ISSUED get the released rows.
  const count = (issued: object[], total = issued.length, released: object[] = []) =>
    over({
      'GET /client/coupons': ({ query }: Sent) => (query.status === 'ISSUED' ? pageOf(issued, total) : pageOf(released)),
    }).wallet.getAvailableCouponCount();

  test('leaves out used and expired ones', async () => {
    const expired = { ...coupon, id: 'c2', expiresAt: '2026-01-01T00:00:00Z' };
    const later = { ...coupon, id: 'c4', status: 'RELEASED', expiresAt: '2999-01-01T00:00:00Z' };
    // c1 never expires and c4 expires far in the future, so two are counted. The locked c3 is
    // skipped without an error, because its state is known.
    expect(await count([coupon, expired, { id: 'c3', status: 'LOCKED' }], 3, [later])).toBe(2);
  });

  // In order: the total promises two rows but one arrives; c1 appears under both states; the state
  // is unknown; the expiry is missing, which unlike null doesn't mean unlimited.
  test.each([
    [[coupon], 2, [], 'incomplete-or-changing-coupon-pages'],
    [[coupon], 1, [coupon], 'duplicate-coupon-pages'],
    [[{ ...coupon, status: 'NEW' }], 1, [], 'unknown-coupon-status'],
    [[{ ...coupon, expiresAt: undefined }], 1, [], 'unknown-coupon-expiry'],
  ])('refuses %j of %d and then %j', async (issued, total, released, reason) => {
    await expect(count(issued, total, released)).rejects.toMatchObject({ details: { reason } });
  });
});

describe('a recharge', () => {
  const script = {
    'POST /client/wallet/online-recharges': envelope({ recharge: { id: 'r1', status: 'OPEN' }, financePaymentId: 'p1' }),
    'GET /client/payments/p1': envelope(payment),
    'POST /client/payments/p1/attempts': envelope({ order: payment, nextAction: { kind: 'POLL' } }),
  };
  const request = { amountMinor: 1000, idempotencyKey: 'k', expectedCurrency: 'USD', method: 'CARD' };

  test('creates its payment and starts it', async () => {
    const { wallet, sent } = over(script);
    // The balance is still 1099, because it is read before the top-up is created.
    expect(await wallet.recharge(request)).toEqual({
      availableMinor: 1099,
      frozenMinor: 0,
      currency: 'USD',
      payment: { paymentId: 'p1', status: 'pending', nextAction: { kind: 'poll' } },
      rechargeId: 'r1',
      rechargeStatus: 'OPEN',
      paymentCollected: false,
    });
    // The recharge sends the caller's key as a header, and the payment attempt sends a prefixed
    // one in its body.
    expect(sent.filter(({ body }) => body)).toMatchObject([
      { headers: { 'Idempotency-Key': 'k' }, body: { amount: '10.00', currency: 'USD' } },
      { body: { idempotencyKey: 'recharge:k', paymentMethod: 'CARD', expectedVersion: 0 } },
    ]);
  });

  test('doesn’t start with an unreadable balance, or in another currency', async () => {
    const broken = over({ ...script, 'GET /client/wallet/summary': envelope({ ...balance, availableBalance: 10 }) });
    await expect(broken.wallet.recharge(request)).rejects.toThrow('Expected a non-negative ledger DECIMAL string');
    const other = over(script);
    await expect(other.wallet.recharge({ ...request, expectedCurrency: 'CNY' })).rejects.toMatchObject(conflict);
    expect([broken.posts(), other.posts()]).toEqual([[], []]);
  });

  test('isn’t paid after the customer has chosen another currency', async () => {
    // The currency is asked for three times: at the start, after the balance is read and after the
    // recharge is created. Only the third answer differs, so the recharge exists but no payment
    // attempt follows.
    const currencies = ['USD', 'USD', 'CNY'];
    const { wallet, posts } = over(script, () => currencies.shift() ?? '');
    await expect(wallet.recharge(request)).rejects.toMatchObject(conflict);
    expect(posts()).toEqual(['/client/wallet/online-recharges']);
  });
});

test('a withdrawal needs a destination, and sends its key as its reference', async () => {
  const { wallet, sent, posts } = over({ 'POST /client/wallet/withdrawals': envelope(null) });
  const request = { amountMinor: 5, idempotencyKey: 'k', destination: ' ' };
  await expect(wallet.withdraw(request)).rejects.toMatchObject({ messageKey: 'errors.api.withdrawalDestinationRequired' });
  expect(posts()).toEqual([]);
  expect(await wallet.withdraw({ ...request, destination: ' bank-account:1 ' })).toMatchObject({ availableMinor: 1099 });
  // The withdrawal is the first recorded request: the refused call sent nothing, and the balance
  // is read only afterwards. Five cents are sent as '0.05'.
  expect(sent[0]?.body).toEqual({ businessReference: 'k', amount: '0.05', currency: 'USD', destination: 'bank-account:1' });
});

test('an order is paid from the wallet', async () => {
  const order = { ...payment, status: 'SUCCEEDED', businessType: 'SHIPPING_ORDER' };
  const { wallet, sent } = over({
    'GET /client/payments/p1': envelope(payment),
    'POST /client/payments/p1/attempts': envelope({ order }),
  });
  const paid = await wallet.payBusinessOrder({ targetId: 'p1', expectedVersion: 9, idempotencyKey: 'k' });
  expect(paid).toMatchObject({ id: 'p1', kind: 'transport', status: 'paid' });
  // The version sent is the scripted payment's 0, not the 9 in the request.
  expect(sent[1]?.body).toMatchObject({ idempotencyKey: 'k', paymentMethod: 'WALLET', expectedVersion: 0 });
});
