import { useEffect } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { PurchaseOrder } from '@/core/contracts/purchasing';
import type { RetailOrder } from '@/core/contracts/retail';
import type { Consolidation } from '@/core/contracts/shipping';
import { mobileStorage } from '@/core/state/privacy';
import { type CheckedPayment, stateOf } from '@/features/payments/paymentStatus';
import { isToPay } from '@/features/payments/retailPayable';

/**
 * The orders whose payment was confirmed on this phone. The backend can book a payment later, and still calls the order
 * "unpaid" until then.
 */
const received = createStore<ReadonlySet<string>>(() => new Set());

/** The same for freight and orders from links, as "shipping:12" and "purchase:34", until the app ends. */
const receivedOthers = createStore<ReadonlySet<string>>(() => new Set());

const PLACE = 'velmora.received-orders';
/** Older ones are booked by now. */
const MOST = 20;

type Ordered = Pick<RetailOrder, 'id' | 'createdAt'>;

/**
 * With the date, because a backend for development gives its numbers again after a restart. Spaces separate the stored
 * marks, so a date such as "2026-05-01 10:00:00" must not contain one.
 */
const markOf = ({ id, createdAt }: Ordered) => `${id}@${createdAt.replace(' ', 'T')}`;

/** Adds what was stored before the app was started. */
async function restore(): Promise<void> {
  const stored = await mobileStorage.getItem(PLACE).catch(() => null);
  if (stored) received.setState(new Set([...stored.split(' '), ...received.getState()]), true);
}

/** Call this with each answer about a payment. It notes only those that have been received. */
export async function noteReceived({ payment, detail }: Pick<CheckedPayment, 'payment' | 'detail'>): Promise<void> {
  if (stateOf(payment) !== 'received') return;
  if (!detail) {
    const [kind, id] = payment.businessReference.split(':');
    return receivedOthers.setState(new Set(receivedOthers.getState()).add(`${kind}:${id}`), true);
  }
  received.setState(new Set(received.getState()).add(markOf(detail.order)), true);
  await restore();
  // without storage, the app still knows it until it ends
  await mobileStorage.setItem(PLACE, [...received.getState()].slice(-MOST).join(' ')).catch(() => {});
}

/** Returns a function that tells whether the payment of an order was received. */
export function useReceivedOrders(): (order: Ordered) => boolean {
  useEffect(() => void restore(), []);
  const marks = useStore(received);
  // older versions of the app have stored only the id
  return (order) => marks.has(markOf(order)) || marks.has(order.id);
}

/** An order whose payment was received is shown as paid, so that there is nothing to pay and nothing to cancel. */
export const asPaid = (order: RetailOrder, isReceived: boolean): RetailOrder =>
  isReceived && isToPay(order) ? { ...order, status: 'paid' } : order;

/** Returns a function that shows a shipment as paid when its freight was received. Additional freight can be due again. */
export function usePaidShipments(): (shipment: Consolidation) => Consolidation {
  const marks = useStore(receivedOthers);
  return (shipment) => {
    const { id, status, retailParcel } = shipment;
    const isPaid = status === 'awaiting_payment' && !retailParcel && marks.has(`shipping:${id}`);
    return isPaid ? { ...shipment, status: 'packing', warehouseStage: 'PAID' } : shipment;
  };
}

/** Returns a function that shows an order from a link as paid when its payment was received. */
export function usePaidPurchases(): (order: PurchaseOrder) => PurchaseOrder {
  const marks = useStore(receivedOthers);
  return (order) => {
    const isPaid = order.status === 'awaiting_payment' && !order.paidTotalMinor && marks.has(`purchase:${order.id}`);
    return isPaid ? { ...order, status: 'purchasing', allowedActions: [] } : order;
  };
}
