import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { RetailOrder } from '@/core/contracts/retail';
import { isToPay } from '@/features/payments/retailPayable';

/**
 * The orders whose payment was confirmed since the app was started. The backend can book a payment later, and still calls
 * the order "unpaid" until then.
 */
const received = createStore<ReadonlySet<string>>(() => new Set());

export const noteReceived = (orderId: string) => received.setState(new Set(received.getState()).add(orderId), true);

export const useReceivedOrders = () => useStore(received);

/** An order whose payment was received is shown as paid, so that there is nothing to pay and nothing to cancel. */
export const asPaid = (order: RetailOrder, isReceived: boolean): RetailOrder =>
  isReceived && isToPay(order) ? { ...order, status: 'paid' } : order;
