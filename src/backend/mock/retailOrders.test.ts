/*
 * Tests retail orders through the public repositories, from prices, coupons and services at
 * checkout to creation, payment, cancelling and a reset. The tests open their own repositories
 * without latency, so ids and times start from the beginning and can be compared exactly. Amounts
 * are in minor units and rest on the prices in the seeds, so a change to those seeds can change
 * the expected sums.
 */
import { createMockRepositories } from '@/backend/mock/repositories';
import { CHECKOUT_SERVICES } from '@/backend/mock/seeds/checkoutServices';
import type { RetailCheckoutLine, RetailOrderRequest } from '@/core/contracts/retail';
import { retailServiceRules } from '@/core/rules/retailServices';

/**
 * Call this once per test and keep the result when steps build on each other, because a second
 * call starts with no orders.
 */
const open = () => createMockRepositories({ seed: 'test', latencyMs: 0 }).retail;

const [MANUAL, PREMIUM, REPACKAGING] = ['920100600001', '920100600005', '920100600010'] as const;
/**
 * The seed prices are 9900 for a pair of sneakers and 4900 for the charger, so these two lines
 * cost 19800 and 4900.
 */
const sneakers: RetailCheckoutLine = { productId: 'product_001', sku: 'SKU-001-1', quantity: 2 };
const charger: RetailCheckoutLine = { productId: 'product_003', sku: 'SKU-003-2', quantity: 1 };
/**
 * Changes come last and override the defaults. A second order in the same test needs its own
 * idempotencyKey, or it counts as a repeat of the first.
 */
const request = (lines: RetailCheckoutLine[], changes: Partial<RetailOrderRequest> = {}): RetailOrderRequest => ({
  currency: 'USD',
  shippingAddressJson: '{}',
  idempotencyKey: 'key',
  lines,
  ...changes,
});

describe('checkout services', () => {
  test('cost an amount in yuan, and a seventh of it in other currencies', async () => {
    const prices = async (currency: string) =>
      (await open().listCheckoutServices!({ currency })).map((service) => [service.currency, service.unitPriceMinor]);
    const [yuan, dollars] = await Promise.all([prices('CNY'), prices('USD')]);
    // 2000 divided by 7 is 285.71, which is rounded to 286.
    expect([yuan.length, yuan[4], dollars[4], dollars[5]]).toEqual([22, ['CNY', 2000], ['USD', 286], ['USD', 29]]);
  });

  // Runs once for each service in the seed, so a new service is covered without a change here.
  test.each(CHECKOUT_SERVICES)('the pictures of $name exist', (service) => {
    const { effectImageUrl, effectThumbnailUrl, exampleImageUrl, exampleVideoUrl } = retailServiceRules(service);
    expect([effectImageUrl, effectThumbnailUrl, exampleImageUrl, exampleVideoUrl]).not.toContain('');
  });
});

// The discount is a tenth, rounded down: 12.34 is 1234 minor units and gives 123. An amount of
// 0.09 would give less than one unit, so no coupon is offered, and text that isn't a number gives
// none either.
test.each([
  ['0.09', []],
  ['0.10', [1]],
  ['12.34', [123]],
  ['much', []],
])('a price of %s gets the discount %j', async (amount, discounts) => {
  const coupons = await open().listCheckoutCoupons!({ currency: 'USD', amount });
  expect(coupons.map(({ discountMinor }) => discountMinor)).toEqual(discounts);
});

// Products cost 19800 + 4900 = 24700. The coupon takes off a tenth, 2470, and its code works in
// lower case. The fee is 5% of the sum before the discount, 1235, and two premium services cost 2
// × 286 = 572. So 24700 - 2470 + 1235 + 572 = 24037 is payable.
test('an order adds up products, discount, services and fee', async () => {
  const services = [{ serviceId: PREMIUM, quantity: 2, instructions: 'Seams' }];
  const order = await open().createOrder(
    request([{ ...sneakers, services, note: 'Gift' }, charger], { couponCode: 'velmora10' }),
  );
  expect(order).toMatchObject({
    id: 'order_001',
    orderNo: 'RO-000001',
    status: 'unpaid',
    merchandiseTotalMinor: 24700,
    discountTotalMinor: 2470,
    serviceFeeTotalMinor: 1235,
    inspectionFeeTotalMinor: 572,
    payableTotalMinor: 24037,
    createdAt: '2026-07-20T00:00:01.000Z',
    version: 0,
  });
  expect(order.items[0]).toMatchObject({ id: 'product_001:SKU-001-1', spec: 'US 8', totalPriceMinor: 19800 });
  // The order of this list matters: the chosen service comes before the free ones.
  expect(order.itemServices.map((service) => [service.serviceCode, service.totalPriceMinor])).toEqual([
    ['CHECKOUT_PREMIUM', 572],
    ['CHECKOUT_MANUAL', 0],
    ['CHECKOUT_BASIC_PHOTOS', 0],
    ['INSPECTION_BASIC', 0],
  ]);
  expect(JSON.parse(order.itemServices[0]?.metadataJson ?? '')).toMatchObject({ instructions: 'Seams' });
});

test('an included service appears once, even if the customer chose it, and yuan prices are kept', async () => {
  const services = [
    { serviceId: PREMIUM, quantity: 1 },
    { serviceId: MANUAL, quantity: 1 },
  ];
  const { itemServices, payableTotalMinor } = await open().createOrder(request([{ ...charger, services }], { currency: 'CNY' }));
  expect(itemServices.map(({ serviceCode }) => serviceCode)).toEqual([
    'CHECKOUT_PREMIUM',
    'CHECKOUT_MANUAL',
    'CHECKOUT_BASIC_PHOTOS',
  ]);
  // The charger's 4900 and the service's 2000 are used without conversion. The fee is 5% of 4900,
  // and the manual service adds nothing.
  expect(payableTotalMinor).toBe(4900 + 245 + 2000);
});

/**
 * One line with two pairs of sneakers and a single service, so that a case differs only in what it
 * tests.
 */
const withService = (serviceId: string, quantity = 1, instructions?: string) => [
  { ...sneakers, services: [{ serviceId, quantity, instructions }] },
];

// Stock is counted per product, not per SKU: each line of 30 fits the stock of 57, but together
// they need 60. SKU-003-1 exists, but belongs to another product. Two premium services are
// accepted for this same line in an earlier test, and three are refused here.
test.each([
  ['EMPTY_ORDER', []],
  ['PRODUCT_NOT_FOUND', [{ ...sneakers, productId: 'x' }]],
  ['INVALID_SKU', [{ ...sneakers, sku: 'SKU-003-1' }]],
  [
    'INSUFFICIENT_STOCK',
    [
      { ...sneakers, quantity: 30 },
      { ...sneakers, sku: 'SKU-001-2', quantity: 30 },
    ],
  ],
  ['DUPLICATE_SERVICE', [{ ...sneakers, services: Array(2).fill({ serviceId: PREMIUM, quantity: 1 }) }]],
  ['RETAIL_SERVICE_UNAVAILABLE', withService('x')],
  ['RETAIL_SERVICE_UNAVAILABLE', [{ ...sneakers, inspectionServiceId: '100000000000000005' }]],
  ['INVALID_SERVICE_QUANTITY', withService(PREMIUM, 3)],
  ['INVALID_SERVICE_QUANTITY', withService(PREMIUM, 0.5)],
  ['INVALID_SERVICE_INSTRUCTIONS', withService(REPACKAGING, 1, ' ')],
  ['INVALID_SERVICE_INSTRUCTIONS', withService(PREMIUM, 1, 'x'.repeat(151))],
])('refuses with %s and doesn’t use a number', async (code, lines) => {
  const retail = open();
  await expect(retail.createOrder(request(lines))).rejects.toThrow(code);
  // The second request has the same key as the refused one and still gets the first order number,
  // so a failure uses up neither the key nor the number.
  expect(await retail.createOrder(request([charger]))).toMatchObject({ id: 'order_001' });
});

// The second payment would fail on the status if it ran again, so its success shows that the first
// result is returned. The amount is 4900 plus the fee of 245, without a discount or a paid
// service.
test('a key creates and pays an order once', async () => {
  const retail = open();
  const create = () => retail.createOrder(request([charger]));
  const pay = () => retail.pay({ orderId: 'order_001', idempotencyKey: 'payment' });
  const first = await create();
  expect(await pay()).toEqual({ paymentId: 'retail_payment_order_001', status: 'succeeded' });
  expect(await pay()).toEqual({ paymentId: 'retail_payment_order_001', status: 'succeeded' });
  expect(await create()).toEqual(first);
  expect(await retail.listOrders()).toMatchObject([{ status: 'paid', paidTotalMinor: 5145, version: 1 }]);
  expect(await retail.get('order_001')).toMatchObject({
    allowedActions: ['start_fulfill', 'refund'],
    payments: [{ id: 'retail_allocation_order_001', paymentReference: 'payment', allocatedAmountMinor: 5145 }],
    operations: [],
  });
  // A new key isn't a repeat, so this payment really runs and meets an order that is already paid.
  await expect(retail.pay({ orderId: 'order_001', idempotencyKey: 'other' })).rejects.toThrow('RETAIL_INVALID_STATE');
});

test('only an unpaid order can be cancelled, and only with its current version', async () => {
  const retail = open();
  const cancel = (orderId: string, expectedVersion: number) => retail.cancel({ orderId, expectedVersion });
  for (const idempotencyKey of ['a', 'b']) await retail.createOrder(request([charger], { idempotencyKey }));
  // The order is still at version 0, so the version alone causes this refusal.
  await expect(cancel('order_001', 1)).rejects.toThrow('STATE_CONFLICT');
  expect(await cancel('order_001', 0)).toMatchObject({ status: 'cancelled', version: 1 });
  // The key p fails here and then pays the other order below, which shows that a failed payment
  // leaves its key free.
  await expect(retail.pay({ orderId: 'order_001', idempotencyKey: 'p' })).rejects.toThrow('RETAIL_INVALID_STATE');
  await retail.pay({ orderId: 'order_002', idempotencyKey: 'p' });
  // Payment raised the version to 1, so the version matches and the refusal comes from the status.
  await expect(cancel('order_002', 1)).rejects.toThrow('RETAIL_INVALID_STATE');
  await expect(cancel('order_003', 0)).rejects.toThrow('RETAIL_ORDER_NOT_FOUND');
  expect(await retail.listOrders({ status: 'paid' })).toHaveLength(1);
});

test('a reset refuses a running order, and keeps notes until another order gets their id', async () => {
  const { retail, reset } = createMockRepositories({ seed: 'test', latencyMs: 0 });
  await retail.createOrder(request([{ ...charger, note: 'Gift' }]));
  // Not awaited on purpose: the order has to be still running when the reset comes.
  const late = retail.createOrder(request([charger], { idempotencyKey: 'late' }));
  reset();
  await expect(late).rejects.toThrow('REQUEST_RESET');
  expect(await retail.listOrders()).toEqual([]);
  // The order is gone, but its notes are held outside the database and survive.
  expect(await retail.listInstructions!('order_001')).toMatchObject([{ note: 'Gift' }]);
  expect(await retail.createOrder(request([sneakers]))).toMatchObject({ id: 'order_001', orderNo: 'RO-000001' });
  // The new order brings no note, and its empty entry replaces the old one instead of being added
  // to it.
  expect(await retail.listInstructions!('order_001')).toEqual([{ itemId: 'product_001:SKU-001-1', note: '', mediaIds: [] }]);
});
