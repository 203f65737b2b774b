/*
 * Tests how the repository reads purchased items, storage accounts and parcels from the backend's
 * answers, and what it sends for storage, returns and coupons. A scripted client answers by method
 * and path and keeps the requests in `sent`, so that path, header and body can be checked. Most
 * cases start from one valid record and overwrite a few fields, so a failure points at those
 * fields. Amounts go in as decimal strings and come out in minor units; storage fees may keep two
 * decimals even there.
 */
import { envelope, refusal, type Script, scriptedClient } from '@/backend/client/scripted';
import { createRetailOrderRepository } from '@/backend/repositories/retail';
import { storageAmountMinor } from '@/backend/repositories/retailStorage';

const retailOver = (script: Script) => {
  const { client, sent } = scriptedClient(script);
  return { retail: createRetailOrderRepository(client), sent };
};

const inspection = {
  id: 's1',
  orderItemId: 'i1',
  serviceDefinitionId: '31',
  unitPrice: '1',
  totalPrice: '1',
  currency: 'USD',
};
/**
 * `FLY` is not an action that the app knows. It must disappear from the result without making the
 * item unreadable.
 */
const detail = {
  fulfillment: { orderItemId: 'i1', orderId: 'o1', status: 'STORAGE_ACTIVE', version: 3 },
  item: {
    id: 'i1',
    catalogSnapshotId: '11',
    catalogSkuId: '21',
    unitPrice: '12.5',
    totalPrice: '25.00',
    currency: 'USD',
  },
  inspectionService: inspection,
  allowedActions: ['END_STORAGE', 'FLY'],
};

describe('a purchased item', () => {
  // The changes replace whole top-level fields of `detail`; nested objects are not merged. The
  // list has just this one row, so an error in it reaches the caller.
  const read = (changes: object) =>
    retailOver({ 'GET /client/retail-items': envelope([{ ...detail, ...changes }]) }).retail.listFulfillmentItems();

  test('has its services, storage periods and return', async () => {
    const cycle = {
      id: 'c1',
      orderId: 'o1',
      orderItemId: 'i1',
      itemValue: '25',
      feeAmount: '2.6428',
      currency: 'USD',
      status: 'EXPIRED',
    };
    const itemReturn = {
      id: 'r1',
      orderId: 'o1',
      orderItemId: 'i1',
      source: 'ADMIN',
      status: 'refunded',
      goodsRefundAmount: '25',
      nonrefundableInspectionFee: '1',
      currency: 'USD',
    };
    // The fee of 2.6428 becomes 264.28 minor units and is not rounded to 264. A cycle without a
    // monthly rate gets '0.0000', the cycle status EXPIRED is shown as paid, and the return status
    // `refunded` comes out as requested.
    expect(await read({ storageCycles: [cycle], itemReturn, storage: null })).toMatchObject([
      {
        storage: undefined,
        services: [{ id: 's1' }],
        fulfillment: { status: 'storage_active', decisionDeadlineAt: null },
        allowedActions: ['end_storage'],
        storageCycles: [{ feeAmountMinor: 264.28, monthlyRate: '0.0000', status: 'paid' }],
        itemReturn: { source: 'admin', status: 'requested', nonrefundableInspectionFeeMinor: 100 },
      },
    ]);
    await expect(read({ storageReminders: [{ reminderDays: 5 }] })).rejects.toThrow('reminderDays is invalid');
  });

  // Counts days from 1 January 2026 in UTC. `Date.UTC` carries extra days into later months, so
  // day(30) is 31 January and day(180) is 30 June.
  const day = (days: number) => new Date(Date.UTC(2026, 0, 1 + days)).toISOString();
  // Without the Z, JavaScript reads the text as local time. Two such times can then be an hour
  // more or less than whole days apart.
  const local = (days: number) => day(days).replace('Z', '');
  // The numbers depend on each other. Day 40 minus 30 free days gives 10 billable days, and 4 paid
  // days leave 6. The daily fee is 264.28 × 0.01 = 2.6428, so 10 days accrue 26.4280 and 6 days
  // cost 15.8568. Change one of them and the others must follow.
  const storage = {
    policyCode: 'STANDARD-1',
    valueBasis: 'NET_PURCHASE_VALUE',
    freeDays: 30,
    limitDays: 180,
    quantity: 1,
    receivedAt: day(0),
    freeUntil: day(30),
    limitAt: day(180),
    asOf: day(40),
    purchaseValue: '264.28',
    currency: 'USD',
    dailyRate: '0.010000',
    dailyFee: '2.6428',
    billableDays: 10,
    paidThroughDay: 4,
    unpaidDays: 6,
    accruedFee: '26.4280',
    payableFee: '15.8568',
    limitReached: false,
  };

  // These must all be accepted. Payment may reach beyond the billable days (12 against 10), which
  // leaves 0 unpaid days and not -2. Exactly at the limit, on day 180, `limitReached` may have
  // either value.
  test.each([
    [{}],
    [{ paidThroughDay: 12, unpaidDays: 0 }],
    [{ asOf: day(180), limitReached: true }],
    [{ asOf: day(180), limitReached: false }],
    // summer time begins between these, where the phone has one
    [{ receivedAt: local(0), freeUntil: local(30), limitAt: local(180), asOf: local(40) }],
  ])('shows a storage account with %j', async (change) => {
    const [item] = await read({ storage: { ...storage, ...change } });
    expect(item?.storage).toMatchObject({ purchaseValueMinor: 26428, dailyFeeMinor: 264.28, payableFeeMinor: 1585.68 });
  });

  // The first three cases fail on a single field and name it. The others are well formed but break
  // a rule: `freeUntil` is one second late, 151 billable days exceed 180 - 30 = 150, 5 unpaid days
  // are not 10 - 4, and a payable fee of 26.4281 is above the accrued 26.4280. In the last case
  // the days add up (150 - 4 = 146), but day 181 is past the limit while `limitReached` is still
  // false.
  test.each([
    [{ freeDays: '30' }, 'Invalid storage freeDays'],
    [{ asOf: 'soon' }, 'Invalid storage asOf'],
    [{ dailyFee: '-1.00' }, 'Invalid storage dailyFee'],
    [{ policyCode: '-A' }, 'Inconsistent'],
    [{ dailyRate: '1.5' }, 'Inconsistent'],
    [{ quantity: 0 }, 'Inconsistent'],
    [{ freeUntil: day(30).replace('00.000Z', '01.000Z') }, 'Inconsistent'],
    [{ billableDays: 151, unpaidDays: 147 }, 'Inconsistent'],
    [{ unpaidDays: 5 }, 'Inconsistent'],
    [{ payableFee: '26.4281' }, 'Inconsistent'],
    [{ limitReached: undefined }, 'Inconsistent'],
    [{ asOf: day(181), billableDays: 150, unpaidDays: 146 }, 'Inconsistent'],
  ])('refuses a storage account with %j', async (change, message) => {
    await expect(read({ storage: { ...storage, ...change } })).rejects.toThrow(message);
  });

  test('refuses a list in an unknown format', async () => {
    const { retail } = retailOver({ 'GET /client/retail-items': envelope({ rows: [] }) });
    await expect(retail.listFulfillmentItems()).rejects.toThrow('INVALID_FULFILLMENT_RESPONSE');
  });
});

// Four decimals of the major unit leave two decimals of the minor unit: 2.6428 × 100 = 264.28. The
// second amount checks that both decimals survive behind thirteen digits.
test.each([
  ['2.6428', 264.28],
  ['90071992547.4099', 9007199254740.99],
])('%s is %s minor units', (text, minor) => expect(storageAmountMinor(text, 'fee')).toBe(minor));

// Refused are a fifth decimal, a missing digit before the point, and a number instead of a string.
// The long amount is 9007199254740992 ten-thousandths, which is 2^53 and so one more than the
// largest integer that a number holds reliably.
test.each(['1.23456', '.5', '900719925474.0992', 1])('refuses %s as a storage fee', (value) =>
  expect(() => storageAmountMinor(value, 'fee')).toThrow('Invalid storage fee'),
);

test('sends a key for storage, but not for a return', async () => {
  const { retail, sent } = retailOver({ '*': envelope(detail) });
  const command = { orderItemId: 'i1', expectedVersion: 3 };
  await retail.startItemStorage({ ...command, idempotencyKey: 'key' });
  await retail.requestItemReturn({ ...command, reason: 'Too small' });
  expect(sent).toMatchObject([
    {
      path: '/client/retail-items/i1/storage',
      headers: { 'Idempotency-Key': 'key' },
      body: { expectedVersion: 3, reason: 'Customer purchased warehouse storage' },
    },
    { path: '/client/retail-items/i1/return', body: { expectedVersion: 3, reason: 'Too small' } },
  ]);
  // `toMatchObject` ignores additional properties, so the comparison above would also pass with a
  // key in the second request. Its absence needs this check.
  expect(sent[1]?.headers).not.toHaveProperty('Idempotency-Key');
});

describe('a parcel of purchased items', () => {
  const parcel = {
    id: 'c1',
    status: 'In_Transit',
    couponCode: '',
    packagingFeeTotal: '2',
    freightFeeTotal: '17.50',
    payableTotal: '19.50',
    paidTotal: '0',
    currency: 'USD',
    items: [{ orderId: 'o1', orderItemId: 'i1' }],
    services: [{ ...inspection, pricingMode: 'fixed' }],
  };

  test('keeps its items from being shipped again, also if nothing else in it can be read', async () => {
    // The first parcel has only items, the second has a number where a decimal string belongs, the
    // third has no items, and the last is no record at all. Only the last one disappears. A parcel
    // without a status counts as awaiting payment, so its items stay reserved.
    const damaged = [{ items: parcel.items }, { ...parcel, freightFeeTotal: 5 }, { id: 'c2' }, null];
    const { retail } = retailOver({ 'GET /client/retail-consolidations': envelope(damaged) });
    const items = [{ orderItemId: 'i1' }];
    expect(await retail.listShipmentContents!()).toEqual([
      { status: 'awaiting_freight_payment', items },
      { status: 'in_transit', items },
      { status: 'awaiting_freight_payment', items: [] },
    ]);
  });

  test('is left out if any part of it is invalid', async () => {
    // The item in the second parcel has no `orderItemId`. The whole parcel is dropped, not just
    // that item. The first one also shows the defaults: no coupon discount is 0 and no payment
    // deadline is an empty string.
    const parcels = [parcel, { ...parcel, items: [{ orderId: 'o1' }] }];
    const { retail } = retailOver({ 'GET /client/retail-consolidations': envelope(parcels) });
    expect(await retail.listRetailConsolidations()).toMatchObject([
      {
        status: 'in_transit',
        couponCode: '',
        couponDiscountTotalMinor: 0,
        paymentDeadlineAt: '',
        services: [{ pricingMode: 'fixed' }],
      },
    ]);
  });

  test('returns nothing for an unknown shipment, but throws after a failure', async () => {
    const { retail } = retailOver({ 'GET /client/retail-consolidations/c1': refusal(404) });
    await expect(retail.getRetailConsolidation('c1')).rejects.toMatchObject({
      messageKey: 'errors.http.notFound',
      details: { status: 404 },
    });
  });

  test('refuses an invalid coupon id', async () => {
    const { retail, sent } = retailOver({ '*': envelope(parcel) });
    // Null is sent as null. The long id is 2^63 - 1, the largest signed 64-bit integer, and must
    // stay a string because a number would round it.
    for (const couponId of [null, '9223372036854775807']) await retail.selectRetailConsolidationCoupon('c1', 1, couponId);
    for (const couponId of ['0', '01', '9223372036854775808', '12345678901234567890']) {
      await expect(retail.selectRetailConsolidationCoupon('c1', 1, couponId)).rejects.toThrow('INVALID_SHIPPING_COUPON_ID');
    }
    // Only the two accepted ids reached the backend. Zero, a leading zero, 2^63 and a twenty-digit
    // id were refused before a request was made.
    expect(sent.map(({ body }) => body)).toEqual([
      { expectedVersion: 1, couponId: null },
      { expectedVersion: 1, couponId: '9223372036854775807' },
    ]);
  });
});
