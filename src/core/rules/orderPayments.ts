import type { RetailOrder, RetailOrderDetail } from '@/core/contracts/retail';
import type { Consolidation } from '@/core/contracts/shipping';

export const isToPay = ({ status }: Pick<RetailOrder, 'status'>) => status === 'created' || status === 'unpaid';

/** The customer can still change the shipment, pay for it or cancel it. */
export const isUnpaidShipment = ({ status }: Pick<Consolidation, 'status'>) =>
  status === 'quoted' || status === 'awaiting_payment';

/**
 * A payment of the order has succeeded, but the order doesn't include it yet. The customer must not pay again. `isReceived`
 * tells what is known from elsewhere, because the order can also learn the result later.
 */
export function isUnbooked({ order, payments }: RetailOrderDetail, isReceived: (paymentId: string) => boolean): boolean {
  const received = payments.filter(({ financePaymentId, status }) => status === 'succeeded' || isReceived(financePaymentId));
  return received.reduce((sum, { allocatedAmountMinor }) => sum + allocatedAmountMinor, 0) > order.paidTotalMinor;
}
