import { singleFlight } from '@/core/async/singleFlight';
import type { PersistenceCoordinator, PersistenceError } from '@/core/state/persistence';
import type { KeyValueStorage } from '@/core/state/storage';
import type { StoredKey } from '@/platform/storedKeys';

type Restored<T> = {
  fields: T;
  /** Set when restoring changed the snapshot: written in place of the one that was read. */
  rewrite?: object;
};

type Persisted<T extends object> = {
  key: StoredKey;
  storage: KeyValueStorage;
  writes: PersistenceCoordinator;
  /** Shows the restored fields, or the store's defaults if there are none. */
  show(fields: T | undefined, error: PersistenceError | null): void;
  /** Called when the store was changed during the restore. Only marks the store as restored. */
  markRestored(): void;
  /** Returns nothing or throws when the snapshot is invalid. */
  restore(value: unknown): Restored<T> | undefined;
};

/**
 * Stores that could not be read, with a function to read them
 * again. Until that works, their stored data is not overwritten.
 */
const unread = new Map<PersistenceCoordinator, () => Promise<void>>();

export const isUnread = (writes: PersistenceCoordinator): boolean => unread.has(writes);

/** Tries again to read a store that could not be read, or all of them. */
export async function retryUnreadStores(writes?: PersistenceCoordinator): Promise<void> {
  await Promise.all([...unread].map(([store, read]) => (writes === undefined || writes === store) && read()));
}

/** Restores a store from the phone. Never throws, and never overwrites a change that was made during the restore. */
export async function hydrateStore<T extends object>(store: Persisted<T>): Promise<void> {
  const { key, storage, writes, show, markRestored, restore } = store;
  const ticket = writes.beginHydration();
  await writes.waitForPending();
  if (!writes.isHydrationCurrent(ticket)) return markRestored();

  let text: string | null;
  try {
    text = await storage.getItem(key);
  } catch {
    if (!writes.isHydrationCurrent(ticket) || isUnread(writes)) return;
    unread.set(
      writes,
      singleFlight(() => hydrateStore(store)),
    );
    return show(undefined, 'PERSISTENCE_READ_FAILED');
  }
  if (!writes.isHydrationCurrent(ticket)) return markRestored();
  unread.delete(writes);
  if (text === null) return show(undefined, null);

  const restored = read(text, restore);
  if (!restored) return show(undefined, 'PERSISTENCE_INVALID_DATA');
  show(restored.fields, null);
  if (!restored.rewrite) return;
  const newText = JSON.stringify(restored.rewrite);
  await writes.enqueueForRevision(ticket.revision, () => storage.setItem(key, newText));
}

function read<T extends object>(text: string, restore: Persisted<T>['restore']) {
  try {
    return restore(JSON.parse(text));
  } catch {
    return undefined;
  }
}

type WriteFailure = { error: unknown };

/**
 * Changes a store in memory, then writes its whole snapshot after all earlier writes. `change` returns the write; if it
 * throws, nothing is written. A failed write appears in the store's `persistenceError` and is also returned. If the
 * stored data could not be read, only a change that replaces all of it may be written.
 */
export async function commitChange(
  writes: PersistenceCoordinator,
  change: () => () => Promise<void>,
  { replaces = false } = {},
): Promise<WriteFailure | undefined> {
  const reservation = writes.reserveMutation();
  let write: () => Promise<void>;
  try {
    write = change();
  } catch (error) {
    reservation.cancel();
    throw error;
  }
  let failure: WriteFailure | undefined;
  await reservation.commit(async () => {
    try {
      if (isUnread(writes) && !replaces) throw new Error('PERSISTENCE_READ_FAILED');
      await write();
      unread.delete(writes);
    } catch (error) {
      failure = { error };
      throw error;
    }
  });
  return failure;
}
