import { mobileStorage } from '@/core/state/privacy';
import type { KeyValueStorage } from '@/core/state/storage';

export type Unsettled = ReturnType<typeof createUnsettled>;

/**
 * Remembers the last command that has moved money, until its result is known. The phone stores it, because Android can
 * end the app before the answer arrives.
 */
export function createUnsettled(
  command: 'recharge' | 'withdrawal' | 'commission',
  customerId: string | null,
  storage: KeyValueStorage = mobileStorage,
) {
  const place = `velmora.wallet.${command}.${customerId}`;
  /** Undefined until it was read. */
  let id: string | null | undefined;
  return {
    async read(): Promise<string | undefined> {
      if (id === undefined) id = await storage.getItem(place).catch(() => null);
      return id ?? undefined;
    },
    // without storage, the page still remembers it
    async write(newId: string): Promise<void> {
      id = newId;
      await storage.setItem(place, newId).catch(() => {});
    },
    async clear(): Promise<void> {
      id = null;
      await storage.removeItem(place).catch(() => {});
    },
  };
}
