/*
 * Runs the affiliate, view history and after-sale repositories through `createMockRepositories`
 * with no latency. `open` builds new repositories for each call, so the tests share no records,
 * and expected ids and totals continue from the seeded ones. Repeated keys appear throughout: a
 * second call with the same key must give the first answer and leave balances, counts and versions
 * alone.
 */
import { createMockRepositories } from '@/backend/mock/repositories';
import type { AfterSaleTransition } from '@/core/contracts/afterSale';

const open = () => createMockRepositories({ seed: 'test', latencyMs: 0 });

describe('the affiliate account', () => {
  test('earns 6 % of the freight, rounded half up', async () => {
    const { affiliate } = open();
    // Only the freight and the key vary, so a second call with the same key is an exact repeat.
    const refer = (freightMinor: number, idempotencyKey: string) =>
      affiliate.recordReferral({ orderNo: 'PO-1', email: 'nora@example.com', freightMinor, idempotencyKey });
    // 6 % of 12345 is 740.7, which rounds to 741.
    expect(await refer(12345, 'a')).toMatchObject({ id: 'affiliate_003', commissionMinor: 741 });
    expect(await refer(12345, 'a')).toMatchObject({ id: 'affiliate_003' });
    // The seeded 1200 plus one commission of 741 gives 1941, and the version goes from 1 to 2 only
    // once. The repeat above therefore added nothing.
    expect(await affiliate.getDashboard()).toMatchObject({
      invitedUsers: 3,
      availableCommissionMinor: 1941,
      points: 740,
      version: 2,
    });
    // 6 % of 25 is exactly 1.5, the half that must round up to 2.
    expect((await refer(25, 'b')).commissionMinor).toBe(2);
    expect((await affiliate.listCommissions()).map(({ id }) => id)).toEqual([
      'affiliate_004',
      'affiliate_003',
      'affiliate_002',
      'affiliate_001',
    ]);
    await expect(refer(0, 'c')).rejects.toThrow('INVALID_REFERRAL');
  });

  test('withdraws the earned commission once', async () => {
    const { affiliate } = open();
    // `expectedVersion` stays at 1, so after the first success a new key is outdated, while the
    // old key still gets its answer.
    const withdraw = (amountMinor: number, idempotencyKey: string) =>
      affiliate.requestWithdrawal({ amountMinor, expectedVersion: 1, idempotencyKey });
    // One more than the available 1200. The refusal is not remembered, so key "a" can be used
    // again below.
    await expect(withdraw(1201, 'a')).rejects.toThrow('INSUFFICIENT_COMMISSION');
    const dashboard = await withdraw(200, 'a');
    expect(dashboard).toMatchObject({ availableCommissionMinor: 1000, withdrawnCommissionMinor: 800, version: 2 });
    expect(await withdraw(200, 'a')).toEqual(dashboard);
    await expect(withdraw(200, 'b')).rejects.toThrow('AFFILIATE_VERSION_CONFLICT');
  });
});

test('the history has each product once, the latest view first', async () => {
  const { memberActivity, reset } = open();
  // The product id is also the key, so a second view of the same product here is a repeat, not a
  // new view.
  const view = (productId: string) => memberActivity.recordView({ productId, idempotencyKey: productId });
  expect(await view('product_001')).toMatchObject({ id: 'view_001', viewCount: 3 });
  // The number counts views, not records: the view of product_001 took 3, so this new record gets
  // 4.
  expect(await view('product_005')).toMatchObject({ id: 'view_004', viewCount: 1 });
  expect(await view('product_005')).toMatchObject({ viewCount: 1 });
  await memberActivity.removeView('view_002');
  expect((await memberActivity.listViews()).map(({ id }) => id)).toEqual(['view_004', 'view_001']);
  await memberActivity.clearViews();
  expect(await memberActivity.listViews()).toEqual([]);
  reset();
  expect(await memberActivity.listViews()).toHaveLength(2);
});

describe('after sale', () => {
  const setUp = () => {
    const { afterSale, wallet } = open();
    const claim = (idempotencyKey: string, description = 'Broken') =>
      afterSale.create({
        orderId: '1',
        orderNo: 'PO-1',
        lineTitle: 'Lamp',
        reason: 'damaged',
        description,
        refundMinor: 1500,
        idempotencyKey,
      });
    // The key joins action and version, so the same decision at another version counts as a new
    // command.
    const decide = (action: AfterSaleTransition['action'], expectedVersion: number) =>
      afterSale.transition({
        id: 'after_sale_001',
        action,
        expectedVersion,
        idempotencyKey: `${action}${expectedVersion}`,
      });
    return { afterSale, claim, decide, wallet };
  };

  test('pays an approved refund into the wallet, once', async () => {
    const { claim, decide, wallet } = setUp();
    await claim('a');
    await expect(decide('refund', 1)).rejects.toThrow('INVALID_AFTER_SALE_TRANSITION');
    await decide('approve', 1);
    const refunded = await decide('refund', 2);
    expect(refunded).toMatchObject({ status: 'refunded', version: 3, updatedAt: '2026-07-18T06:02:00.000Z' });
    // Version 2 is outdated by now, but the known key is answered before any version check.
    expect(await decide('refund', 2)).toEqual(refunded);
    await expect(decide('close', 3)).rejects.toThrow('INVALID_AFTER_SALE_TRANSITION');
    // One transaction in spite of two refund calls: 2000 before, 3500 after.
    expect(await wallet.listTransactions()).toEqual([
      {
        id: 'wallet_tx_001',
        detail: 'Refund AS-000001',
        type: 'refund',
        amountMinor: 1500,
        balanceAfterMinor: 3500,
        orderNo: 'PO-1',
        createdAt: refunded.updatedAt,
      },
    ]);
  });

  test('an order has only one open request', async () => {
    const { claim, decide } = setUp();
    // Without its spaces the description has only two characters. The refusal uses up neither key
    // "a" nor a request number.
    await expect(claim('a', ' no ')).rejects.toThrow('INVALID_AFTER_SALE_REQUEST');
    const first = await claim('a');
    expect(await claim('a')).toEqual(first);
    await expect(claim('b')).rejects.toThrow('ACTIVE_CLAIM_EXISTS');
    await expect(decide('reject', 2)).rejects.toThrow('AFTER_SALE_VERSION_CONFLICT');
    await decide('reject', 1);
    // Key "b" was refused while the first request was open. After the rejection the same key
    // succeeds and gets number 2.
    expect(await claim('b')).toMatchObject({ requestNo: 'AS-000002', createdAt: '2026-07-18T05:02:00.000Z' });
  });
});
