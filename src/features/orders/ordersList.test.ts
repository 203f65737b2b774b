/*
 * Checks the search, the tabs and the amounts of the order list on three small orders, comparing
 * results by their order numbers in list order.
 */
import type { RetailOrder } from '@/core/contracts/retail';
import { orderListMoney, ordersIn, searchOrders } from '@/features/orders/ordersList';

const order = (orderNo: string, status: RetailOrder['status'], ...titles: string[]) =>
  ({ orderNo, status, items: titles.map((title) => ({ title })) }) as RetailOrder;

const orders = [
  order('RO1', 'created', 'Red cup', 'Blue Bowl'),
  order('RO2', 'refunding', 'Lamp'),
  order('RO3', 'closed', 'Red lamp'),
];
const numbers = (found: RetailOrder[]) => found.map(({ orderNo }) => orderNo).join(' ');

// Blank input is trimmed to nothing and so matches all three. "cup, blue" matches because the
// titles are joined with a comma before the search.
test.each([
  ['  ', 'RO1 RO2 RO3'],
  [' ro2 ', 'RO2'],
  ['LAMP', 'RO2 RO3'],
  ['cup, blue', 'RO1'],
  ['sofa', ''],
])('"%s" finds %s', (typed, found) => {
  expect(numbers(searchOrders(orders, typed))).toBe(found);
});

test('each order is in one tab, and also in "all"', () => {
  // RO2 is being refunded and still counts as paid. The empty result belongs to `completed`.
  const tabs = ['all', 'toPay', 'paid', 'completed', 'cancelled'] as const;
  expect(tabs.map((tab) => numbers(ordersIn(orders, tab)))).toEqual(['RO1 RO2 RO3', 'RO1', 'RO2', '', 'RO3']);
});

test('only dollars are written without commas', () => {
  expect([orderListMoney(-123450, 'USD'), orderListMoney(123450, 'CNY')]).toEqual(['-US$1234.50', '¥1,234.50']);
});
