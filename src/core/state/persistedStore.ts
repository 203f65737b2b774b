import { singleFlight } from '@/core/async/singleFlight';
import type { PersistenceCoordinator, PersistenceError } from '@/core/state/persistence';
import type { KeyValueStorage } from '@/core/state/storage';

type Restored<T> = {
  fields: T;
  /** The snapshot to store in place of the one that was read, when restoring changed it. */
  rewrite?: object;
};

type Persisted<T extends object> = {
  key: string;
  storage: KeyValueStorage;
  writes: PersistenceCoordinator;
  /** Shows the restored fields, or the store's defaults when there are none. */
  show(fields: T | undefined, error: PersistenceError | null): void;
  /** Something newer happened: only marks the store as restored. */
  giveUp(): void;
  /** Refuses a snapshot by answering nothing or by throwing. */
  restore(value: unknown): Restored<T> | undefined;
};

/** How to read again what a store could not read. Until that works, nothing is written over what lies there. */
const unread = new Map<PersistenceCoordinator, () => Promise<void>>();

export const isUnread = (writes: PersistenceCoordinator): boolean => unread.has(writes);

/** What kept the phone from reading a store may have passed. Without one, every unread store is read again. */
export async function readAgain(writes?: PersistenceCoordinator): Promise<void> {
  await Promise.all([...unread].map(([store, read]) => (writes === undefined || writes === store) && read()));
}

/** Brings a store back from the phone. It never fails, and never covers a change made while it was reading. */
export async function hydrateStore<T extends object>(store: Persisted<T>): Promise<void> {
  const { key, storage, writes, show, giveUp, restore } = store;
  const ticket = writes.beginHydration();
  await writes.waitForPending();
  if (!writes.isHydrationCurrent(ticket)) return giveUp();

  let text: string | null;
  try {
    text = await storage.getItem(key);
  } catch {
    if (!writes.isHydrationCurrent(ticket) || isUnread(writes)) return;
    unread.set(writes, singleFlight(() => hydrateStore(store)));
    return show(undefined, 'PERSISTENCE_READ_FAILED');
  }
  if (!writes.isHydrationCurrent(ticket)) return giveUp();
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

export type WriteFailure = { error: unknown };

/**
 * Changes a store in memory and writes it behind the changes that began earlier. A change answers the write of its whole
 * snapshot; one that throws writes nothing. A failed write shows in the store's `persistenceError`; it is also the
 * answer, for the few callers that must tell about it. Only a change that is meant to replace what lies on the phone may
 * do so unread.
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
