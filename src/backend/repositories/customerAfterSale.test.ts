/*
 * Checks that returns of retail items and other after-sale requests appear in one repository, and
 * that a new request reaches the right service. Each test calls open, which builds fresh in-memory
 * services with a paid order and lays replaced operations over them. Where a test needs item data
 * before it can write its replacements, it calls open twice: the first call supplies the data, the
 * second the repository under test. Two calls share no state, so some tests replace get to hand
 * the first order to the second repository.
 */
import { mapHttpFailure } from '@/backend/client/errors';
import { createMockRepositories } from '@/backend/mock/repositories';
import { createCustomerAfterSaleRepository } from '@/backend/repositories/customerAfterSale';
import type { AfterSaleRepository, AfterSaleRequest, CreateAfterSaleRequest } from '@/core/contracts/afterSale';
import type { RetailFulfillmentDetail, RetailItemReturn, RetailOrder, RetailOrderRepository } from '@/core/contracts/retail';

/**
 * Created a day before the return below, so it comes second in a newest-first list. Its plain id
 * lacks the prefix that returns of retail items get.
 */
const purchase: AfterSaleRequest = {
  id: '7',
  requestNo: 'AS-7',
  orderNo: 'P-1',
  lineTitle: 'Bag',
  reason: 'quality',
  description: 'The seam is open.',
  refundMinor: 500,
  status: 'requested',
  createdAt: '2026-07-01T00:00:00Z',
  updatedAt: '2026-07-01T00:00:00Z',
  version: 1,
};

/**
 * The reason joins a known word and free text, in the form that create sends, so the tests can
 * check how it is split again.
 */
const itemReturn: RetailItemReturn = {
  id: '9',
  returnNo: 'RR-9',
  orderId: 'o1',
  orderItemId: 'i1',
  source: 'user',
  status: 'returned',
  reason: 'damaged: The sole is torn.',
  goodsRefundAmountMinor: 10890,
  nonrefundableInspectionFeeMinor: 0,
  currency: 'USD',
  walletReference: '',
  walletTransactionId: null,
  createdAt: '2026-07-02T00:00:00Z',
  updatedAt: '2026-07-03T00:00:00Z',
  version: 2,
};

/** Both services in memory with one order. A test can replace operations. */
async function open(ofPurchases: Partial<AfterSaleRepository> = {}, ofRetail: Partial<RetailOrderRepository> = {}) {
  const { retail, afterSale } = createMockRepositories({ seed: 'overlay', latencyMs: 0 });
  const order = await retail.createOrder({
    currency: 'USD',
    shippingAddressJson: '{}',
    lines: [{ productId: 'product_001', sku: 'SKU-001-1', quantity: 1 }],
    idempotencyKey: 'k',
  });
  await retail.pay({ orderId: order.id, idempotencyKey: 'k' });
  // Carries no return yet. It supplies the item id and the version that a request must send.
  const item = await retail.getFulfillmentItem(order.items[0]!.id);
  // The argument changes only fields of the return. The fulfillment status is what adds
  // isReturning to the request.
  const returned = (change: Partial<RetailItemReturn> = {}): RetailFulfillmentDetail => ({
    ...item,
    fulfillment: { ...item.fulfillment, status: 'returning' },
    itemReturn: { ...itemReturn, ...change },
  });
  const repository = createCustomerAfterSaleRepository(
    { ...afterSale, ...ofPurchases },
    {
      ...retail,
      // One item without a return and one with it, so the list has something to leave out. A
      // test's own version wins because it is spread last.
      listFulfillmentItems: async () => [item, returned()],
      ...ofRetail,
    },
  );
  return { repository, order, item, returned };
}

/**
 * Being async, it gives a rejected promise. A plain throw would leave list before
 * Promise.allSettled could collect the answer of the other service.
 */
const failing = (message: string) => async () => {
  throw new Error(message);
};

describe('the list', () => {
  // The title, price and picture come from the item, the number from the order, and the rest from
  // the return, whose status "returned" becomes "approved".
  test('contains returned items, with their order', async () => {
    const { repository, order } = await open({ list: async () => [purchase] });
    const list = await repository.list();
    expect(list).toEqual([
      {
        id: 'retail-return:9',
        requestNo: 'RR-9',
        orderNo: order.orderNo,
        lineTitle: order.items[0]!.title,
        reason: 'damaged',
        description: 'The sole is torn.',
        refundMinor: 10890,
        currency: 'USD',
        unitPriceMinor: order.items[0]!.unitPriceMinor,
        imageUrl: order.items[0]!.imageUrl,
        status: 'approved',
        isReturning: true,
        createdAt: '2026-07-02T00:00:00Z',
        updatedAt: '2026-07-03T00:00:00Z',
        version: 2,
      },
      purchase,
    ]);
    // The prefix alone selects the service. A purchase with id 7 exists, but with the prefix the
    // id is searched among the returns, where only 9 is found.
    expect(await repository.get('retail-return:9')).toEqual(list[0]);
    await expect(repository.get('retail-return:7')).rejects.toThrow('AFTER_SALE_NOT_FOUND');
  });

  // With 250 orders in pages of 100, the pages after the first are 2 and 3. The order o300 is
  // missing from the newest hundred (o0 to o99), which makes the repository read them.
  test('names old orders by their numbers, and reads these once', async () => {
    const orderPage = jest.fn(async (page: number) => {
      // The cast is enough because only the id and the number of an order are remembered.
      const items = page === 3 ? [{ id: 'o300', orderNo: 'RO-300' } as RetailOrder] : [];
      return { items, page, size: 100, total: 250 };
    });
    const { returned } = await open();
    const old = { ...returned(), fulfillment: { ...returned().fulfillment, orderId: 'o300' } };
    const listOrders = async () => Array.from({ length: 100 }, (_, index) => ({ id: `o${index}` }) as RetailOrder);
    const items = { listOrders, orderPage, listFulfillmentItems: async () => [old] };
    const { repository } = await open({ list: async () => [] }, items);
    expect(await repository.list()).toMatchObject([{ orderNo: 'RO-300' }]);
    await repository.list();
    // Page 1 is left out of the check because each listing reads it for the total. Pages 2 and 3
    // appear once, since the second listing already knows o300.
    expect(orderPage.mock.calls.filter(([page]) => page > 1)).toEqual([[2], [3]]);
  });

  // A failure is hidden only while there is something to show. An empty answer beside a failure
  // would look like "no requests", so the error is thrown. If both fail, the error of the
  // purchases comes first, in the order the services are asked.
  test('is shown when one service fails, unless the other has nothing', async () => {
    const list = failing('no purchases');
    const { repository } = await open({ list });
    expect(await repository.list()).toMatchObject([{ id: 'retail-return:9' }]);
    const onlyEmpty = await open({ list: async () => [] }, { listFulfillmentItems: failing('no items') });
    await expect(onlyEmpty.repository.list()).rejects.toThrow('no items');
    const neither = await open({ list }, { listOrders: failing('no orders') });
    await expect(neither.repository.list()).rejects.toThrow('no purchases');
  });
});

// The words are searched in a fixed order with "damage" first, so the first text counts as damaged
// despite its prefix. Upper case and extra spaces don't matter. A prefix that isn't a known reason
// stays in the description.
test.each([
  ['quality: It came damaged.', 'damaged', 'It came damaged.'],
  ['MISSING_ITEM:  One shoe.', 'missing_item', 'One shoe.'],
  ['Not my taste: too loud', 'other', 'Not my taste: too loud'],
])('reads "%s" as %s', async (words, reason, description) => {
  const { returned } = await open();
  const { repository } = await open(
    { list: async () => [] },
    { listFulfillmentItems: async () => [returned({ reason: words })] },
  );
  expect(await repository.list()).toMatchObject([{ reason, description }]);
});

describe('a new request', () => {
  // The blank description is trimmed away and replaced by the title, so the retail service
  // receives "damaged: Sneakers". Tests for retail items put in a real order id and the items.
  const request: CreateAfterSaleRequest = {
    orderId: 'o1',
    orderNo: 'P-1',
    lineTitle: 'Sneakers',
    reason: 'damaged',
    description: ' ',
    refundMinor: 1,
    idempotencyKey: 'k',
  };
  const asked = (...ids: string[]) => ids.map((orderItemId) => ({ orderItemId, quantity: 1 }));

  test('returns a purchased item with its current version', async () => {
    const requestItemReturn = jest.fn();
    const { repository, order, item, returned } = await open({}, { requestItemReturn });
    // Set after open, because the answer is built from what open returns.
    requestItemReturn.mockResolvedValue(returned());
    const created = await repository.create({ ...request, orderId: order.id, items: asked(item.item.id) });
    expect(created).toMatchObject({ id: 'retail-return:9', orderNo: order.orderNo });
    // The version is the one just read from the fulfillment, not one that the caller supplies.
    expect(requestItemReturn).toHaveBeenCalledWith({
      orderItemId: item.item.id,
      expectedVersion: item.fulfillment.version,
      reason: 'damaged: Sneakers',
    });
  });

  // The number of items is checked before they are looked up, so the first case fails for its size
  // although i2 is unknown as well. Neither case may send a request.
  test('refuses to return one of several items, or an item of another order', async () => {
    const requestItemReturn = jest.fn();
    const { repository, order, item } = await open({}, { requestItemReturn });
    const create = (...ids: string[]) => repository.create({ ...request, orderId: order.id, items: asked(...ids) });
    await expect(create(item.item.id, 'i2')).rejects.toThrow('RETAIL_RETURN_SINGLE_ITEM');
    await expect(create('i2')).rejects.toThrow('RETAIL_ORDER_ITEM_NOT_FOUND');
    expect(requestItemReturn).not.toHaveBeenCalled();
  });

  const theirs = { reason: 'Too small' };
  // Exactly the text that the request sends. After a failure, this equality is how the repository
  // recognises its own return.
  const mine = { reason: 'damaged: Sneakers' };

  // After a failure the item is read again, and what it shows decides the outcome: the same reason
  // means success, another reason means a different return exists. With no return, a 409 and no
  // allowed action mean that returning isn't possible.
  test.each([
    ['is there after a lost answer', mapHttpFailure({ kind: 'timeout' }), mine, 'retail-return:9'],
    [
      'is there after another attempt',
      mapHttpFailure({ kind: 'http', status: 409, body: null, requestId: '' }),
      mine,
      'retail-return:9',
    ],
    ['is refused when there is another one', mapHttpFailure({ kind: 'timeout' }), theirs, 'RETAIL_RETURN_EXISTS'],
    [
      'is refused when the item is on its way',
      mapHttpFailure({ kind: 'http', status: 409, body: null, requestId: '' }),
      undefined,
      'RETAIL_RETURN_NOT_ALLOWED',
    ],
  ])('a return %s', async (_, failure, itemReturned, outcome) => {
    const { order, item, returned } = await open();
    const now = itemReturned ? returned(itemReturned) : { ...item, allowedActions: [] };
    const get = async () => ({ order, allowedActions: [], payments: [], operations: [] });
    const { repository } = await open(
      {},
      { get, getFulfillmentItem: async () => now, requestItemReturn: () => Promise.reject(failure) },
    );
    const created = repository.create({ ...request, orderId: order.id, items: asked(item.item.id) });
    // Both results become one string, the id or the error message, so one column of the table can
    // hold either.
    expect(
      await created.then(
        ({ id }) => id,
        ({ message }) => message,
      ),
    ).toBe(outcome);
  });

  // The first request times out and the item shows no return, so the repository remembers it under
  // the idempotency key, which is the same for all three attempts. The second attempt finds the
  // late return and stops with an error. That clears the memory, so the third attempt goes through
  // to the service.
  test('after a lost answer, another item goes back only when the customer knows of the first', async () => {
    const { order, item, returned } = await open();
    const other = { ...item.item, id: 'i2' };
    const get = async () => ({
      order: { ...order, items: [item.item, other] },
      allowedActions: [],
      payments: [],
      operations: [],
    });
    let now = item;
    // The other item gets a detail without a return throughout, whereas the first one changes with
    // the variable.
    const getFulfillmentItem = async (id: string) => (id === other.id ? item : now);
    const requestItemReturn = jest.fn().mockRejectedValue(mapHttpFailure({ kind: 'timeout' }));
    const { repository } = await open({}, { get, getFulfillmentItem, requestItemReturn });
    const ask = (id: string) =>
      repository.create({ ...request, orderId: order.id, items: asked(id) }).catch(({ message }: Error) => message);
    await ask(item.item.id);
    // it arrives late
    now = returned(mine);
    expect(await ask(other.id)).toBe('RETAIL_OTHER_RETURN_EXISTS');
    // Still the one call of the first attempt: the second was stopped before it sent anything.
    expect(requestItemReturn).toHaveBeenCalledTimes(1);
    await ask(other.id);
    expect(requestItemReturn).toHaveBeenLastCalledWith(expect.objectContaining({ orderItemId: other.id }));
  });

  // A failure can arrive as an HTTP status or as a code inside an answer. Both forms must lead to
  // the same decision.
  const http = (status: number) => mapHttpFailure({ kind: 'http', status, body: null, requestId: '' });
  const envelope = (code: number) => mapHttpFailure({ kind: 'business', code, message: '', body: null, requestId: '' });

  // Only "not found" proves that the order isn't a retail order. After anything else the owner is
  // unknown, and a request sent to the purchases could land at the wrong service.
  test.each([
    ['goes to the purchases', 'an order that is not found', http(404)],
    ['goes to the purchases', 'an order that is not found, in an envelope', envelope(404)],
    ['waits for another try', 'an order that could not be read', envelope(500)],
    ['waits for another try', 'an order of somebody else', http(403)],
    ['waits for another try', 'a time-out', mapHttpFailure({ kind: 'timeout' })],
    ['waits for another try', 'a broken service', http(503)],
    ['waits for another try', 'a session that ended', http(401)],
    ['waits for another try', 'a session that ended, in an envelope', envelope(401)],
    ['waits for another try', 'another customer', new Error('PAYMENT_SESSION_CHANGED')],
  ])('%s after %s', async (outcome, _, failure) => {
    const get = async () => {
      throw failure;
    };
    // Creating a purchase request would succeed here, so a rejection shows that it wasn't tried.
    const { repository } = await open({ create: async () => purchase }, { get });
    const created = repository.create(request).then(
      () => 'goes to the purchases',
      () => 'waits for another try',
    );
    expect(await created).toBe(outcome);
  });
});
