import { createStore } from 'zustand/vanilla';
import { fieldsOf } from '@/core/rules/values';
import { backendNow } from '@/core/state/backendTime';
import { mobileStorage } from '@/core/state/privacy';
import type { KeyValueStorage } from '@/core/state/storage';

const PLACE = 'velmora.received-orders';
/** By then, a payment is booked, or the staff have refunded it and the customer must be able to pay again. */
const COUNTS_FOR = 24 * 60 * 60 * 1000;

export type ReceivedPayments = ReturnType<typeof createReceivedPayments>;

/** Remembers what was paid, such as "shipping:12". The phone stores it, because the app can end before the backend knows. */
export function createReceivedPayments(storage: KeyValueStorage) {
  /** When the phone has learned it. */
  const paid = new Map<string, number>();
  /** Changes when something was paid. */
  const newest = createStore<{ name?: string }>(() => ({}));
  let restoring: Promise<void> | undefined;

  async function restore(): Promise<void> {
    try {
      const stored: unknown = JSON.parse((await storage.getItem(PLACE)) ?? '{}');
      for (const [name, at] of Object.entries(fieldsOf(stored))) paid.set(name, Number(at));
    } catch {
      // older versions have stored a list without dates
    }
  }

  /** Wait for this before you ask. */
  const restored = () => (restoring ??= restore());
  const has = (name: string): boolean => backendNow() - (paid.get(name) ?? 0) < COUNTS_FOR;
  const all = () => [...paid].filter(([name]) => has(name));

  return {
    newest,
    restored,
    has,
    /** Also for a part of it: an order can be paid in several parts, such as "order:56:0". */
    hasAny: (name: string): boolean => all().some(([part]) => `${part}:`.startsWith(`${name}:`)),
    async note(name: string): Promise<void> {
      await restored();
      if (has(name)) return;
      paid.set(name, backendNow());
      newest.setState({ name });
      // without storage, the app still knows it until it ends
      await storage.setItem(PLACE, JSON.stringify(Object.fromEntries(all()))).catch(() => {});
    },
  };
}

export const mobileReceivedPayments = createReceivedPayments(mobileStorage);
