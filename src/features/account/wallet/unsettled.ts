import { mobileStorage } from '@/core/state/privacy';
import type { KeyValueStorage } from '@/core/state/storage';

export type Unsettled = ReturnType<typeof createUnsettled>;

/** The phone can't store which command is running. So nothing was sent: after a lost answer, money could move twice. */
export class NotStored extends Error {
  constructor() {
    super('NOT_STORED');
  }
}

const notStored = () => Promise.reject(new NotStored());

/**
 * Remembers the last command that has moved money, until its result is known. The phone stores it, because Android can
 * end the app before the answer arrives. Throws when the phone can't read or store it.
 */
export function createUnsettled(
  command: 'recharge' | 'withdrawal' | 'commission',
  customerId: string | null,
  storage: KeyValueStorage = mobileStorage,
) {
  const place = `velmora.wallet.${command}.${customerId}`;
  const read = async () => (await storage.getItem(place).catch(notStored)) ?? undefined;
  return {
    read,
    write: (id: string): Promise<void> => storage.setItem(place, id).catch(notStored),
    /** Only if this is still the last command. */
    async clear(id: string): Promise<void> {
      // what stays is looked up again later
      if ((await read().catch(() => undefined)) === id) await storage.removeItem(place).catch(() => {});
    },
  };
}
