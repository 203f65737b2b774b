import type { RetailItemExecution, RetailOrder } from '@/core/contracts/retail';
import { paidRetailItemValueMinor } from '@/core/rules/refunds';
import { piecesOf } from '@/features/orders/orderFacts';

/** What the customer gets for the items that are on their way back. */
export const returningMinor = (order: RetailOrder, executions: readonly RetailItemExecution[]): number =>
  valueOf(
    order,
    order.items.filter(({ id }) => statesOf(id, executions).some((status) => status === 'RETURNING' || status === 'RETURNED')),
  );

/**
 * What a refund of the whole order returns: everything that isn't on its way back already. Undefined if the app can't tell,
 * for example when the backend didn't name the items.
 */
export function refundOf(order: RetailOrder, executions: readonly RetailItemExecution[]) {
  // the backend may refund by itself what could not be bought
  const isLeft = (status: string) =>
    !BACK.has(status) && status !== 'COMPLETED' && (order.refundedTotalMinor === 0 || !NEVER_BOUGHT.has(status));
  const items = order.items.filter(({ id }) => statesOf(id, executions).every(isLeft));
  if (items.length === 0) return undefined;
  return { lines: items.length, pieces: piecesOf(items), amountMinor: valueOf(order, items) };
}

/** Every item is on its way back, has arrived there or was refunded, so there is nothing left to ask for. */
export const isAllBack = ({ items }: RetailOrder, executions: readonly RetailItemExecution[]): boolean =>
  items.length > 0 && items.every(({ id }) => statesOf(id, executions).some((status) => BACK.has(status)));

const statesOf = (id: string, executions: readonly RetailItemExecution[]): string[] =>
  executions.filter(({ orderItemId }) => orderItemId === id).map(({ status }) => status);

const valueOf = (order: RetailOrder, items: RetailOrder['items']) =>
  items.reduce((sum, { id }) => sum + paidRetailItemValueMinor(order, id), 0);

const BACK = new Set(['RETURNING', 'RETURNED', 'WALLET_REFUNDED']);
const NEVER_BOUGHT = new Set(['OUT_OF_STOCK', 'CANCELLED']);
