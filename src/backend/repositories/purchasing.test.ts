/*
 * The purchasing repository runs here against scripted answers. The tests compare what it returns
 * with the contract, and what it sent with the requests that the backend should get. The same
 * order serves most of them, changed in one field where a refusal is expected.
 */
import { envelope, type Script, scriptedClient } from '@/backend/client/scripted';
import { createPurchasingRepository, purchaseOrder } from '@/backend/repositories/purchasing';

const path = '/client/purchase-orders/o1';
/**
 * The amounts are decimal texts, with 100.00 − 30.5 = 69.50 still open. The entry "noise" isn't an
 * object and must be skipped, and the quantity 2.9 must be cut to 2.
 */
const order = {
  id: 'o1',
  status: 'UNPAID',
  payableTotal: '100.00',
  paidTotal: '30.5',
  currency: 'CNY',
  version: 4,
  platform: 'Shop-1688',
  items: ['noise', { id: 'i1', unitPrice: '50', quantity: 2.9, specificationJson: '{"text":"Red"}' }],
};
/**
 * The amount equals what is open on the order above, so the two belong together.
 */
const payment = { id: 'p1', paymentNo: 'N1', amount: '69.50', currency: 'CNY', status: 'CREATED', version: 0 };

/**
 * `sent` collects the requests, so a test can also prove that nothing was sent.
 */
const over = (script: Script) => {
  const { client, sent } = scriptedClient(script);
  return { purchasing: createPurchasingRepository(client), sent };
};

// The item i1 is second in the raw list but the first that can be read. SHIP is no known action
// and disappears, and the open amount is 10000 − 3050 = 6950.
test('an order shows its first item and the open amount', () => {
  expect(purchaseOrder({ order, allowedActions: ['MARK_PAID', 'SHIP'] })).toMatchObject({
    id: 'o1',
    orderItemId: 'i1',
    platform: '1688',
    specification: 'Red',
    quantity: 2,
    remainingMinor: 6950,
    total: { amountMinor: 10000, currency: 'CNY' },
    allowedActions: ['pay'],
    items: [{ id: 'i1', unitPriceCnyMinor: 5000 }],
  });
  // This order comes without a wrapper. A paid total of null counts as nothing paid, so the full
  // amount is open.
  expect(purchaseOrder({ ...order, paidTotal: null })).toMatchObject({ paidTotalMinor: 0, remainingMinor: 10000 });
});

// Each row breaks one rule: an order needs an item, its id must be text, an amount must be a
// decimal text and not a number, and it may have two decimal places at most.
test.each([
  [{ items: [] }, 'purchaseOrder.item.id'],
  [{ id: 12 }, 'purchaseOrder.id'],
  [{ payableTotal: 100 }, 'Expected DECIMAL string payload'],
  [{ paidTotal: '0.001' }, 'Decimal exceeds two minor-unit places'],
])('refuses an order with %j', (change, message) => expect(() => purchaseOrder({ ...order, ...change })).toThrow(message));

test('orders a product with its link', async () => {
  const { purchasing, sent } = over({ 'POST /client/purchase-orders': envelope({ order }) });
  const request = {
    idempotencyKey: 'k',
    productUrl: 'u',
    title: 'Cup',
    quantity: 1,
    unitPriceCnyMinor: 1234,
    imageUrl: '',
    note: 'n',
  };
  await purchasing.create({ ...request, specification: ' Red ' });
  // A specification of spaces is left out of the item, while " Red " above is sent with its
  // spaces.
  await purchasing.create({ ...request, specification: ' ' });
  const item = { sourceUrl: 'u', title: 'Cup', quantity: 1, unitPrice: '12.34', imageUrl: '' };
  expect(sent.map(({ body }) => body)).toEqual([
    { currency: 'CNY', remark: 'n', items: [{ ...item, specificationJson: '{"text":" Red "}' }] },
    { currency: 'CNY', remark: 'n', items: [item] },
  ]);
});

test('reads and accepts the latest quote', async () => {
  const totals = {
    merchandiseTotal: '1',
    domesticFreightTotal: '2',
    serviceFeeTotal: '3',
    discountTotal: '0',
    payableTotal: '6',
  };
  const quote = { id: 'q1', orderId: 'o1', currency: 'CNY', status: 'WAITING_CUSTOMER', ...totals };
  // The script has one entry for this path, so the answers are taken from a queue: first no quote,
  // then the quote.
  const answers = [null, quote];
  const { purchasing, sent } = over({
    [`GET ${path}/quotes/latest`]: () => envelope(answers.shift()),
    [`POST ${path}/quotes/q1/accept`]: envelope({ order, quote: { ...quote, status: 'ACCEPTED', acceptedAt: 0 } }),
  });
  expect(await purchasing.getLatestQuote('o1')).toBeNull();
  expect(await purchasing.getLatestQuote('o1')).toMatchObject({
    status: 'waiting_customer',
    acceptedAt: null,
    lines: [],
    payableTotalMinor: 600,
  });
  const versions = { expectedOrderVersion: 4, expectedQuoteVersion: 2 };
  // The accepted quote has 0 as its time. That is a valid moment, the start of Unix time, and must
  // not be read as missing.
  const accepted = await purchasing.acceptQuote({ orderId: 'o1', quoteId: 'q1', ...versions });
  expect(accepted).toMatchObject({ order: { id: 'o1' }, quote: { status: 'accepted', acceptedAt: '1970-01-01T00:00:00.000Z' } });
  expect(sent.at(-1)?.body).toEqual(versions);
});

describe('paying', () => {
  // `change` alters the order that the backend returns, and `opened` is its answer when the
  // payment is created.
  const pay = (change: object = {}, opened: unknown = { financePaymentId: 'p1' }) => {
    const { purchasing, sent } = over({
      [`GET ${path}`]: envelope({ order: { ...order, ...change } }),
      [`POST ${path}/payments`]: envelope(opened),
      'GET /client/payments/p1': envelope(payment),
      'POST /client/payments/p1/attempts': envelope({ order: payment, nextAction: { kind: 'POLL' } }),
    });
    // The promise is returned without waiting for it, so that a test can expect a rejection and
    // still look at the requests.
    return { paid: purchasing.applyAction('o1', 'pay', 4, { addressId: 'a1', shownMinor: 6950, paymentMethod: 'CARD' }), sent };
  };

  test('creates a payment for the open amount, and starts it', async () => {
    const { paid, sent } = pay();
    // The result is the order together with its payment, whose CREATED status reads as pending.
    expect(await paid).toMatchObject({ id: 'o1', payment: { paymentId: 'p1', status: 'pending', nextAction: { kind: 'poll' } } });
    // No key was passed in, so it is made from the order and the expected version. The amount is
    // sent as text again.
    expect(sent.filter(({ method }) => method === 'POST')).toMatchObject([
      { headers: { 'Idempotency-Key': 'pay-o1-v4' }, body: { expectedOrderVersion: 4, amount: '69.50', addressId: 'a1' } },
      // always the same for this method, so that a lost answer leads to no second page of the provider
      { body: { idempotencyKey: 'purchase:pay-o1-v4:CARD' } },
    ]);
  });

  // A version must be a number here. With 100.01 payable, 6951 would be open although the customer
  // saw 6950. Paying also refuses a missing paid total, which merely showing an order reads as
  // zero.
  test.each([
    [{ version: '4' }, 'INVALID_ORDER_VERSION'],
    [{ payableTotal: '100.01' }, 'CHECKOUT_AMOUNT_CHANGED'],
    [{ paidTotal: null }, 'Expected DECIMAL string payload'],
  ])('sends nothing for an order with %j', async (change, message) => {
    const { paid, sent } = pay(change);
    await expect(paid).rejects.toThrow(message);
    // The one request is the reading of the order, so no payment was created.
    expect(sent).toHaveLength(1);
  });

  test('needs the id of the payment', async () => {
    await expect(pay({}, null).paid).rejects.toThrow('INVALID_DURABLE_ID: invalid durable ID for financePaymentId');
  });
});

// The script is empty because neither call may reach the backend. The action is refused by name,
// and ".." fails as a part of the path.
test('doesn’t offer the decisions of the staff', async () => {
  const { purchasing, sent } = over({});
  await expect(purchasing.applyAction('o1', 'arrive', 1)).rejects.toMatchObject({ messageKey: 'errors.api.notAvailable' });
  await expect(purchasing.applyAction('..', 'cancel', 1)).rejects.toThrow('INVALID_DURABLE_ID');
  expect(sent).toEqual([]);
});
