import { createStore } from 'zustand/vanilla';
import { mobileStorage } from '@/core/state/privacy';
import type { KeyValueStorage } from '@/core/state/storage';

const PLACE = 'velmora.received-orders';
/** Older ones are booked by now. */
const MOST = 100;
/** Nobody begins more payments of one kind before the backend has booked the first. */
const NEWEST = 3;

export type ReceivedPayments = ReturnType<typeof createReceivedPayments>;

/**
 * Remembers which payment was begun for what, such as "shipping:12", and which payments were received. The phone stores it,
 * because the app can end before the backend has booked a payment.
 */
export function createReceivedPayments(storage: KeyValueStorage) {
  const begun = new Map<string, string>();
  const received = new Set<string>();
  /** Changes when a payment was received, or refunded. */
  const newest = createStore<{ paymentId?: string }>(() => ({}));
  let restoring: Promise<void> | undefined;

  async function restore(): Promise<void> {
    try {
      const stored = JSON.parse((await storage.getItem(PLACE)) ?? '[[], []]') as [[string, string][], string[]];
      for (const [name, paymentId] of stored[0]) begun.set(name, paymentId);
      for (const paymentId of stored[1]) received.add(paymentId);
    } catch {
      // then it knows of no payment
    }
  }

  const restored = () => (restoring ??= restore());

  /** Without storage, the app still knows it until it ends. */
  const write = () =>
    storage.setItem(PLACE, JSON.stringify([[...begun].slice(-MOST), [...received].slice(-MOST)])).catch(() => {});

  return {
    newest,
    isReceived: (paymentId: string) => received.has(paymentId),
    async paymentOf(name: string): Promise<string | undefined> {
      await restored();
      return begun.get(name);
    },
    /** The ids of the newest things of a kind, such as "shipping", for which a payment was begun. */
    async newestBegun(kind: string): Promise<string[]> {
      await restored();
      const ids = [...begun.keys()].flatMap((name) => (name.startsWith(`${kind}:`) ? name.slice(kind.length + 1) : []));
      return ids.slice(-NEWEST);
    },
    async begin(name: string, paymentId: string): Promise<void> {
      const known = await this.paymentOf(name);
      // the backend can return an earlier payment once more, which must not take the place of the received one
      if (known === paymentId || (known && received.has(known))) return;
      begun.delete(name);
      begun.set(name, paymentId);
      await write();
    },
    async note(paymentId: string, isReceived: boolean): Promise<void> {
      await restored();
      if (received.has(paymentId) === isReceived) return;
      if (isReceived) received.add(paymentId);
      else received.delete(paymentId);
      newest.setState({ paymentId });
      void write();
    },
  };
}

export const mobileReceivedPayments = createReceivedPayments(mobileStorage);
