import type { AfterSaleReason } from '@/core/contracts/afterSale';
import type { RetailOrder, RetailOrderItem } from '@/core/contracts/retail';
import { decimalOf } from '@/core/rules/money';

export type RequestForm = { orderId: string; itemId: string; reason: AfterSaleReason; amount: string; description: string };

const PAID = new Set(['paid', 'fulfilling', 'shipped', 'completed']);

export const refundable = (orders: RetailOrder[]): RetailOrder[] => orders.filter(({ status }) => PAID.has(status));

export const chosenIn = (orders: RetailOrder[], { orderId, itemId }: Pick<RequestForm, 'orderId' | 'itemId'>) => {
  const order = orders.find(({ id }) => id === orderId);
  return { order, item: order?.items.find(({ id }) => id === itemId) };
};

/** Chooses an order with its first item, and proposes the item's price as the refund. */
export const chooseOrder = (order: RetailOrder) =>
  order.items[0] ? { orderId: order.id, ...chooseItem(order.items[0]) } : { orderId: order.id, itemId: '', amount: '' };

export const chooseItem = ({ id, totalPriceMinor }: RetailOrderItem) => ({ itemId: id, amount: decimalOf(totalPriceMinor) });

/** The typed amount in minor units, rounded like a price. 0 when it isn't an amount. */
export function refundMinor(typed: string): number {
  const [, whole = '', fraction = ''] = /^(\d*)\.?(\d*)$/.exec(typed.trim()) ?? [];
  return Number(whole + fraction.slice(0, 2).padEnd(2, '0')) + (Number(fraction[2] ?? 0) >= 5 ? 1 : 0);
}
