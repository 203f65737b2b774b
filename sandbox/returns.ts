// Items that are returned to the seller, and their refunds.
import { now } from './calendar';
import { updateRecord } from './retail';
import { nextId } from './state';
import { book } from './wallet';
import { decimal } from './wire';

interface Returned {
  customerId: string;
  item: { id: string; currency: string };
  fulfillment: { orderId: string };
  paidMinor: number;
  /**
   * Null for a refund without a return; then `refundReturn` just books the money.
   */
  itemReturn: ItemReturn | null;
}

type ItemReturn = ReturnType<typeof newReturn>;

/** Only the price of the item is refunded, not the services. */
export function newReturn({ item, fulfillment, paidMinor }: Omit<Returned, 'itemReturn'>, reason: string) {
  // Taken once, because the return number repeats it: id 12 gives `RR12`.
  const id = nextId();
  return {
    id,
    returnNo: `RR${id}`,
    orderId: fulfillment.orderId,
    orderItemId: item.id,
    source: 'USER',
    status: 'REQUESTED',
    reason,
    goodsRefundAmount: decimal(paidMinor),
    currency: item.currency,
    walletReference: '',
    walletTransactionId: null,
    createdAt: now(),
    updatedAt: now(),
    version: 0,
  };
}

/**
 * The amount comes from the caller, not from `goodsRefundAmount`. The reference names the order,
 * so refunds for two items of one order share it.
 */
export function refundReturn({ customerId, item, fulfillment, itemReturn }: Returned, amountMinor: number): void {
  const what = { businessType: 'RETAIL_REFUND', businessReference: `RO${fulfillment.orderId}`, currency: item.currency };
  book(customerId, { ...what, amountMinor });
  // Comes after the booking, so the return keeps its status if `book` throws. `updateRecord` also
  // raises the version, so a request with the old one is refused.
  if (itemReturn) updateRecord(itemReturn, { status: 'WALLET_REFUNDED', walletReference: `RO${fulfillment.orderId}` });
}
