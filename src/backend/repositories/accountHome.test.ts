/*
 * Runs the account home repository against a scripted client, which answers by method and path and
 * records what was sent. Scripts are plain objects joined by spreading, so a later entry replaces
 * an earlier one with the same path, and the order of the spreads matters. The helpers build
 * items, parcels and paged shipments whose ids overlap on purpose, because most of the risk is in
 * counting one thing twice. The other tests check that bad data is refused instead of counted.
 */
import { envelope, lineOf, pageOf, refusal, type Script, scriptedClient, type Sent } from '@/backend/client/scripted';
import { createAccountHomeRepository } from '@/backend/repositories/accountHome';
import type { AccountHomeRepository } from '@/core/contracts/accountHome';

/**
 * Each call makes a new client, so `sent` holds the requests of this one repository.
 */
function over(script: Script) {
  const { client, sent } = scriptedClient(script);
  return { home: createAccountHomeRepository(client), sent };
}

test.each([
  [
    { member_level: { name: 'Gold' }, points_balance: 120 },
    { name: 'Gold', points: 120 },
  ],
  [
    { member_level: null, points_balance: 0 },
    { name: null, points: 0 },
  ],
])('reads the membership %j', async (answer, membership) => {
  expect(await over({ 'GET /client/growth-center': envelope(answer) }).home.membership()).toEqual(membership);
});

test('a customer who is not an agent has no commission', async () => {
  // '12.50' becomes 1250 minor units. A 404 gives zero, but a 403 has to reach the caller, or a
  // forbidden read would look like an empty balance.
  const read = (answer: unknown) => over({ 'GET /client/agent/overview': answer }).home.affiliate();
  expect(await read(envelope({ available: '12.50', currency: 'EUR' }))).toEqual({ amountMinor: 1250, currency: 'EUR' });
  expect(await read(refusal(404))).toEqual({ amountMinor: 0, currency: null });
  await expect(read(refusal(403))).rejects.toMatchObject({ messageKey: 'errors.http.forbidden' });
});

/**
 * Item ids count up from '1' in the order of the statuses, so `parcel('2', '1')` is a parcel
 * around the first item.
 */
const items = (...statuses: string[]) =>
  statuses.map((status, index) => ({ fulfillment: { status, orderItemId: String(index + 1) }, itemReturn: null }));

test('counts domestic orders by their next step', async () => {
  // 'CANCELLED' is in none of the counted states, so this item adds to the returns only.
  const returned = { fulfillment: { status: 'CANCELLED' }, itemReturn: { id: 1 } };
  const { home, sent } = over({
    'GET /client/retail-orders': ({ query }: Sent) => pageOf([], query.status === 'CREATED' ? 2 : 3),
    'GET /client/retail-items': envelope([...items('procured', 'TO_WAREHOUSE', 'INSPECTING', 'STORAGE_ACTIVE'), returned]),
    'GET /client/purchase-after-sales': pageOf([], 4),
    // one of them is around a bought item
    'GET /client/warehouse/parcels': ({ query }: Sent) =>
      query.status === 'EXPECTED' ? pageOf([parcel('1'), parcel('2', '1')], 2) : pageOf([parcel('3')], 1),
  });
  // To pay is 2 + 3. Domestic is parcel 1 plus the items 'procured' and 'TO_WAREHOUSE'; parcel 2
  // is left out because item 1 is inside it. Quality is parcel 3 plus the 'INSPECTING' item.
  // Returns are 4 cases plus the returned item.
  expect(await home.domestic()).toEqual({ toPay: 5, domestic: 3, quality: 2, returns: 5 });
  // Only the total matters here, so the request asks for a single row.
  expect(sent.map(lineOf)).toContain('GET /client/retail-orders?status=UNPAID&page=1&size=1');
});

/** Pages with this many shipments on their way. The first one is lost. `change` can make them invalid. */
const shipments = (total: number, change = (rows: object[], _page: number) => rows) => ({
  'GET /client/shipping/orders': ({ query }: Sent) => {
    // Page 2 with size 100 gives the rows from index 100 to 199. `change` works on that slice
    // while the total stays the same, so a test can make the two disagree.
    const [page, size] = [Number(query.page), Number(query.size)];
    const rows = Array.from({ length: total }, (_, index) => ({ id: index + 1, status: index > 0 ? 'IN_TRANSIT' : 'EXCEPTION' }));
    return pageOf(change(rows.slice((page - 1) * size, page * size), page), total);
  },
});
/** A parcel with this item of order 7, or one that the customer sent. */
const parcel = (id: string, orderItemId?: string) => ({
  id,
  status: 'IN_STOCK',
  sourceType: orderItemId ? 'PURCHASE' : 'SELF_MAILED',
  items: orderItemId ? [{ sourceItemReference: orderItemId, attributesJson: '{"purchaseOrderId":"7"}' }] : [],
});

/**
 * Parcel 1 holds nothing bought, parcel 2 surrounds a known item, and parcel 3 holds an item that
 * isn't in the list. So 1 and 3 count, and with the 'STORAGE_ACTIVE' item the warehouse has 3.
 */
const noGoods = {
  'GET /client/warehouse/parcels': pageOf([parcel('1'), parcel('2', '1'), parcel('3', 'from a link')], 3),
  'GET /client/retail-consolidations': envelope([]),
  'GET /client/retail-items': envelope(items('STORAGE_ACTIVE', 'INSPECTING')),
};

test('counts once what two services know: shipments, and items with the parcels around them', async () => {
  const consolidations = [
    { id: '250', status: 'completed' },
    { id: 'r1', status: 'AWAITING_FREIGHT_PAYMENT' },
    { id: 'r2', status: 'CANCELLED' },
  ];
  const { home } = over({ ...shipments(250), ...noGoods, 'GET /client/retail-consolidations': envelope(consolidations) });
  // Shipment 1 is an exception and 250 is replaced by its completed consolidation, which leaves
  // 248 of 250 in transit and 1 delivered. The number 250 and the string '250' must meet as one
  // key. Only r1 waits for departure, as r2 is cancelled.
  expect(await home.international()).toEqual({ warehouse: 3, consolidation: 1, transit: 248, delivered: 1 });
});

type Ask = (home: AccountHomeRepository) => Promise<unknown>;
const abroad: Ask = (home) => home.international();

// With 150 shipments the second page has 50 rows. The first case drops one of them, so 149 rows
// face a total of 150. The second case swaps one for id 1, which keeps the number of rows right,
// so only the comparison of ids can notice it. The fraction case leaves out the level, which is
// allowed, so that the check of the points is reached.
test.each<[string, Ask, object, string]>([
  [
    'a shipment went missing',
    abroad,
    { ...noGoods, ...shipments(150, (rows, page) => rows.slice(page - 1)) },
    'INCOMPLETE_ACCOUNT_PAGES',
  ],
  [
    'a shipment came twice',
    abroad,
    { ...noGoods, ...shipments(150, (rows, page) => (page === 2 ? [{ id: 1, status: 'PAID' }, ...rows.slice(1)] : rows)) },
    'DUPLICATE_ACCOUNT_PAGE',
  ],
  [
    'a parcel has no id',
    abroad,
    { ...noGoods, ...shipments(0), 'GET /client/retail-consolidations': envelope([{ status: 'PAID' }]) },
    'INVALID_CONSOLIDATION_ID',
  ],
  [
    'an item has no status',
    abroad,
    { ...noGoods, ...shipments(0), 'GET /client/retail-items': envelope([{ fulfillment: {} }]) },
    'INVALID_ACCOUNT_STATUS',
  ],
  [
    'the items are no list',
    abroad,
    { ...noGoods, ...shipments(0), 'GET /client/retail-items': envelope({}) },
    'INVALID_ACCOUNT_LIST',
  ],
  [
    'the level has no name',
    (home) => home.membership(),
    { '*': envelope({ member_level: { name: 5 }, points_balance: 1 }) },
    'INVALID_MEMBERSHIP',
  ],
  ['the points are a fraction', (home) => home.membership(), { '*': envelope({ points_balance: 2.5 }) }, 'INVALID_ACCOUNT_COUNT'],
])('refuses to count when %s', async (_, ask, script, message) => {
  // `toThrow` with a string looks for it within the error message, so the codes in the table must
  // stay in step with the repository.
  await expect(ask(over({ ...script }).home)).rejects.toThrow(message);
});

test('reads followed stores and reviews in pages of twenty', async () => {
  const store = { productId: '5001', name: 'Canvas & Co', platform: 'TAOBAO' };
  const review = { id: '9', rating: 4, content: 'They fit.', createdAt: '2026-07-01T12:00:00Z' };
  const { home, sent } = over({
    'GET /client/commerce/account/stores': pageOf([store], 21),
    'GET /client/commerce/account/reviews': pageOf([review], 1),
  });
  // A total of 21 with pages of 20 leaves one row for page 2. `reviews()` without an argument must
  // ask for page 1.
  expect(await home.stores(2)).toEqual({ items: [store], page: 2, size: 20, total: 21 });
  expect(await home.reviews()).toMatchObject({ items: [review], total: 1 });
  expect(sent.map(lineOf)).toEqual([
    'GET /client/commerce/account/stores?page=2&size=20',
    'GET /client/commerce/account/reviews?page=1&size=20',
  ]);
});
