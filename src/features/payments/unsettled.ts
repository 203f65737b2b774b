import type { WalletWithdrawalRequest } from '@/core/contracts/wallet';
import { mobileStorage } from '@/core/state/privacy';
import type { KeyValueStorage } from '@/core/state/storage';
import type { StoredKey } from '@/platform/storedKeys';

/** What the phone remembers of each command whose result can be lost. Its name decides the type. The key identifies it. */
export type Notes = {
  /** The key is the id of the payment. The backend tells the rest. */
  recharge: { key: string };
  /** All requests that were sent with this key: the backend carries out only one of them, and doesn't say which. */
  withdrawal: { key: string; requests: SentWithdrawal[] };
  commission: { key: string; amountMinor: number };
  /** The key is the tracking number that was announced. */
  parcel: { key: string };
  /**
   * A month of storage for one item, which had this many paid months before. The backend refuses it if the item has another
   * version by then.
   */
  [storage: `storage ${string}`]: { key: string; expectedVersion: number; months: number };
  /** The services that were bought for one item. */
  [services: `services ${string}`]: ServiceNote;
};

export type ServiceNote = {
  key: string;
  /** What the last request with this key asked for. Empty when its result is known. */
  wish: string;
  /** The purchases that the customer has seen in the list. */
  seen: string[];
  /** Requests since then that have worked or may have worked, and how many of them the customer knows to be paid. */
  sent: number;
  told: number;
};

export type SentWithdrawal = Required<Omit<WalletWithdrawalRequest, 'idempotencyKey'>>;

export type Unsettled<Name extends keyof Notes> = ReturnType<typeof createUnsettled<Name>>;

/** The phone can't store which command is running. So nothing was sent: after a lost answer, money could move twice. */
export class NotStored extends Error {
  constructor() {
    super('NOT_STORED');
  }
}

/** A full phone also refuses to delete. So the app remembers until it ends what has been cleared. */
const clearedIn = new WeakMap<KeyValueStorage, Set<string>>();

const notStored = () => Promise.reject(new NotStored());

/**
 * Remembers the last command, such as one that has moved money, until the customer knows its result. The phone stores it,
 * because Android can end the app before the answer arrives. Throws when the phone can't read or store it.
 */
export function createUnsettled<Name extends keyof Notes>(
  name: Name,
  customerId: string | null,
  storage: KeyValueStorage = mobileStorage,
) {
  const place: StoredKey = `velmora.wallet.${name}.${customerId}`;
  const cleared = clearedIn.get(storage) ?? new Set<string>();
  clearedIn.set(storage, cleared);
  async function read(): Promise<Notes[Name] | undefined> {
    const text = await storage.getItem(place).catch(notStored);
    if (!text) return undefined;
    const note = JSON.parse(text) as Notes[Name];
    return cleared.has(note.key) ? undefined : note;
  }
  return {
    read,
    async write(note: Notes[Name]): Promise<void> {
      await storage.setItem(place, JSON.stringify(note)).catch(notStored);
      cleared.delete(note.key);
    },
    /** Only if this is still the last command. */
    async clear(key: string): Promise<void> {
      if ((await read().catch(() => undefined))?.key !== key) return;
      cleared.add(key);
      await storage.removeItem(place).catch(() => {});
    },
  };
}
