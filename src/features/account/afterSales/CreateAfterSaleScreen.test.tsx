/*
 * Tests the page for a new after-sale request through the real router, and the loading of
 * refundable orders directly. The builders make small orders and warehouse records whose ids fit
 * together, and `open` shows the page with fake repositories and hands back the `create` mock and
 * the app. The page tests then press and type as a customer would and look at the screen, the
 * route or the calls of `create`. The last two call `loadRefundable` alone, to see its paging and
 * what it does without warehouse data.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mapHttpFailure } from '@/backend/client/errors';
import type { AfterSaleRequest, CreateAfterSaleRequest } from '@/core/contracts/afterSale';
import type { RetailFulfillmentDetail, RetailOrder, RetailOrderDetail } from '@/core/contracts/retail';
import { CreateAfterSaleScreen } from '@/features/account/afterSales/CreateAfterSaleScreen';
import { loadRefundable } from '@/features/account/afterSales/newRequest';
import { press, settle } from '@/ui/testing';

/**
 * Item ids are the order id followed by the position, so '21' is the second item of order 2. The
 * discount is always 525: with prices of 1250 and 4000 it is 10% of 5250, with a single price of
 * 700 it is 75%.
 */
const order = (id: string, status: RetailOrder['status'], ...prices: number[]) =>
  ({
    id,
    orderNo: `RO${id}`,
    status,
    currency: 'USD',
    payableTotalMinor: 9000,
    merchandiseTotalMinor: prices.reduce((sum, price) => sum + price, 0),
    discountTotalMinor: 525,
    items: prices.map((totalPriceMinor, index) => ({
      id: `${id}${index}`,
      title: `Cup ${id}${index}`,
      quantity: 2,
      totalPriceMinor,
    })),
  }) as unknown as RetailOrder;

/** An item that can't be returned any more. */
const closed = (id: string, status = 'completed') =>
  ({
    item: { id },
    fulfillment: { status },
    itemReturn: null,
    allowedActions: [],
  }) as unknown as RetailFulfillmentDetail;

/**
 * An item that can still be returned. Its id ends in 0, so it is the first item that `order` makes
 * for the same order id.
 */
const stored = (orderId: string) =>
  ({
    item: { id: `${orderId}0` },
    fulfillment: { orderId, status: 'storage_active' },
    itemReturn: null,
    allowedActions: ['request_return'],
  }) as unknown as RetailFulfillmentDetail;

/**
 * `create` has no answer of its own, so a test that submits successfully must first queue a result
 * or a failure.
 */
async function open(orders: RetailOrder[], ...items: RetailFulfillmentDetail[]) {
  const create = jest.fn<Promise<AfterSaleRequest>, [CreateAfterSaleRequest]>();
  const retail = {
    listOrders: async () => orders,
    listFulfillmentItems: async () => items,
    // Two ids fail in different ways: 'unreadable' with a plain error, 'unreachable' with a mapped
    // network failure. Any other id gives an order with one item of 700.
    async get(id: string) {
      if (id === 'unreadable') throw new Error('INVALID_ORDER');
      if (id === 'unreachable') throw mapHttpFailure({ kind: 'network' });
      return { order: order(id, 'fulfilling', 700) } as RetailOrderDetail;
    },
  };
  const New = () => <CreateAfterSaleScreen afterSale={{ create }} retail={retail} />;
  // The page of a single request is empty here. It exists so that the form has somewhere to go
  // after a successful submit.
  const pages = { 'after-sales/new': New, 'after-sales/[id]': () => null };
  const app = await renderRouter(pages, { initialUrl: '/after-sales/new' });
  await settle();
  return { create, app };
}

// a page's data is forgotten a moment after it has closed
afterEach(() => settle());

const type = (field: string, text: string) => fireEvent.changeText(screen.getByLabelText(field), text);

// Cup 21 can be pressed without choosing an order, because order 2 is the first one offered: order
// 1 is unpaid. The item's share of the coupon is 4000 × 525 / 5250 = 400, which leaves 3600.
test('a refused request says why, and can be changed and sent again', async () => {
  const { create, app } = await open([order('1', 'unpaid', 100), order('2', 'shipped', 1250, 4000), order('3', 'paid', 5000)]);
  expect(screen.queryByText('RO1')).toBeNull();
  await press(/^Cup 21/, 'radio');
  // 10% of the order was paid with a coupon
  screen.getByText('Refund: $36.00');
  screen.getByText(/^The whole item \(2 pieces\) will go back .* \$40.00 less \$4.00 from your coupon/);
  await press('Submit request');
  screen.getByText('Select an order and describe the issue.');
  expect(create).not.toHaveBeenCalled();

  await type('DESCRIPTION', ' Cracked ');
  create.mockRejectedValueOnce(new Error('RETAIL_RETURN_EXISTS'));
  await press('Submit request');
  screen.getByText(/^You have already requested a return/);
  await press('Damaged', 'radio');
  create.mockResolvedValueOnce({ id: 'retail-return:9' } as AfterSaleRequest);
  await press('Submit request');
  expect(app.getPathname()).toBe('/after-sales/retail-return:9');

  // `create` takes one argument, so the flattened calls are the two requests. The second may
  // differ from the first only in its reason, which also proves that both carry the same
  // idempotency key.
  const [first, second] = create.mock.calls.flat();
  expect(second).toEqual({ ...first, reason: 'damaged' });
  expect(second).toMatchObject({
    orderId: '2',
    items: [{ orderItemId: '21', quantity: 2 }],
    description: 'Cracked',
    refundMinor: 3600,
  });
});

// Order 1 comes first, but its only item is closed, so the form starts at the open item of order
// 2. Order 1 can still be chosen, and then shows the refusal before anything is sent.
test('begins with an item that can be returned, and says at once when another one can’t', async () => {
  await open([order('1', 'paid', 100), order('2', 'completed', 1250, 4000)], closed('10'), closed('20'));
  expect(screen.getByRole('radio', { name: /^Cup 21/ })).toBeChecked();
  await press(/^RO1/, 'radio');
  screen.getByText(/^This item can’t be returned now/);
  expect(screen.getByRole('button', { name: 'Submit request' })).toBeDisabled();
});

// Orders 7 and 'unreadable' are not in the order list, so they have to be read one by one with
// `get`. The plain error drops only its own order.
test('offers an old order whose item is still in the warehouse, also when another old order can’t be read', async () => {
  await open([order('1', 'completed', 100)], closed('10'), stored('unreadable'), stored('7'));
  expect(screen.getByRole('radio', { name: /^Cup 70/ })).toBeChecked();
});

// Unlike an unreadable order, a network failure fails the whole load: a list that silently lacks
// an order would look complete.
test('hides no old order because the connection was lost', async () => {
  await open([order('1', 'completed', 100)], stored('unreachable'));
  expect(screen.getByText('Unable to load eligible orders.')).toBeOnTheScreen();
});

// Item 10 was all there was in order 1, so that order disappears too. Order 2 stays because of
// item 21.
test('doesn’t offer what was refunded already', async () => {
  const refunded = ['10', '20'].map((id) => closed(id, 'wallet_refunded'));
  await open([order('1', 'completed', 100), order('2', 'completed', 100, 200)], ...refunded);
  const offered = [/^RO1/, /^RO2/, /^Cup 20/, /^Cup 21/].map((name) => screen.queryAllByRole('radio', { name }).length);
  expect(offered).toEqual([0, 1, 0, 1]);
});

test('only paid orders can be returned', async () => {
  await open([order('1', 'refunding', 100)]);
  expect(screen.getByText('No eligible orders')).toBeTruthy();
});

// Page 1 holds orders 1 and 11, page 2 holds 2 and 21. Order 2 is needed for its stored item and
// is found on the second page, so `get` is never called. Order 21 has only a closed item and is
// left out.
test('the second hundred orders of a busy customer need no requests of their own', async () => {
  const get = jest.fn();
  const { orders } = await loadRefundable({
    listOrders: async ({ page = 1 } = {}) => [order(String(page), 'fulfilling', 700), order(`${page}1`, 'completed', 700)],
    listFulfillmentItems: async () => [stored('2'), closed('210')],
    get,
  });
  expect([orders.map(({ id }) => id), get.mock.calls]).toEqual([['1', '11', '2'], []]);
});

// Here the warehouse list itself fails, and that doesn't fail the load. The refund is still known,
// 700 − 525 = 175, but `isDelivered` stays undefined.
test('an order can be returned also when nobody knows where its items are', async () => {
  const { orders, outcomes } = await loadRefundable({
    listOrders: async () => [order('1', 'completed', 700)],
    listFulfillmentItems: () => Promise.reject(new Error('offline')),
    get: jest.fn(),
  });
  expect([orders.length, outcomes.get('10')]).toEqual([1, { refundMinor: 175, isDelivered: undefined }]);
});
