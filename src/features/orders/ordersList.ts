import type { RetailOrder, RetailOrderStatus } from '@/core/contracts/retail';
import { signedAmount, moneyText } from '@/core/rules/moneyText';

export const ORDER_TABS = ['all', 'toPay', 'paid', 'completed', 'cancelled'] as const;
export type OrderTab = (typeof ORDER_TABS)[number];
type Bucket = Exclude<OrderTab, 'all'>;

const BUCKETS: Record<RetailOrderStatus, Bucket> = {
  created: 'toPay',
  unpaid: 'toPay',
  paid: 'paid',
  fulfilling: 'paid',
  shipped: 'paid',
  refunding: 'paid',
  completed: 'completed',
  cancelled: 'cancelled',
  closed: 'cancelled',
};

export const statusBucket = (status: RetailOrderStatus): Bucket => BUCKETS[status];

export const titlesOf = ({ items }: Pick<RetailOrder, 'items'>): string => items.map(({ title }) => title).join(', ');

export const ordersIn = (orders: readonly RetailOrder[], tab: OrderTab): RetailOrder[] =>
  orders.filter(({ status }) => tab === 'all' || statusBucket(status) === tab);

/** The backend sends at most this many orders. */
const MOST_ORDERS = 100;

/** How many orders a tab has: "12", or "12+" if there can be more of them. */
export const countIn = (orders: readonly RetailOrder[], tab: OrderTab): string =>
  `${ordersIn(orders, tab).length}${orders.length < MOST_ORDERS ? '' : '+'}`;

/** Searches in the order numbers and in the titles of the items. */
export function searchOrders(orders: readonly RetailOrder[], typed: string): RetailOrder[] {
  const wanted = typed.trim().toLowerCase();
  return orders.filter((order) => [order.orderNo, titlesOf(order)].some((text) => text.toLowerCase().includes(wanted)));
}

/** "US$1234.50", but "¥1,234.50". */
export const orderListMoney = (minor: number, currency: string): string =>
  currency === 'USD' ? signedAmount(minor, 'US$').replaceAll(',', '') : moneyText(minor, currency);
