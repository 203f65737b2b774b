import type { RetailOrder, RetailOrderRepository, RetailOrderStatus } from '@/core/contracts/retail';
import { signedAmount, moneyText } from '@/core/rules/moneyText';
import { newestFirst } from '@/core/rules/newestFirst';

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

/** Asks the backend for them, because they can be older than the loaded pages. */
export async function listToPay(retail: Pick<RetailOrderRepository, 'listOrders'>): Promise<RetailOrder[]> {
  const lists = await Promise.all([retail.listOrders({ status: 'unpaid' }), retail.listOrders({ status: 'created' })]);
  return newestFirst(lists.flat());
}

/**
 * `asked` are those that the backend has named, however old. It can't name those in a state that the app doesn't know. The
 * others of the loaded pages may have been paid or cancelled since, because many pages take longer to read again.
 */
export const allToPay = (loaded: readonly RetailOrder[], asked: readonly RetailOrder[]): RetailOrder[] =>
  newestFirst([...asked, ...loaded.filter(({ isStatusUnknown }) => isStatusUnknown)]);

/** Searches in the order numbers and in the titles of the items. */
export function searchOrders(orders: readonly RetailOrder[], typed: string): RetailOrder[] {
  const wanted = typed.trim().toLowerCase();
  return orders.filter((order) => [order.orderNo, titlesOf(order)].some((text) => text.toLowerCase().includes(wanted)));
}

/** "US$1234.50", but "¥1,234.50". */
export const orderListMoney = (minor: number, currency: string): string =>
  currency === 'USD' ? signedAmount(minor, 'US$').replaceAll(',', '') : moneyText(minor, currency);
