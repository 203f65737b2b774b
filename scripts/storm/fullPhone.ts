import { createMemoryStorage, type KeyValueStorage } from '@/core/state/storage';

import type { Day } from './day';

/**
 * The storage of a phone that is sometimes full, until the customer deletes something. Then it also refuses to delete.
 * `share` of the changes begin or end that.
 */
export function createPhone({ chance, log }: Day, share = chance.happens(0.3) ? 0.15 : 0) {
  const storage = createMemoryStorage();
  let isFull = false;
  let wasFull = false;
  async function requireSpace(): Promise<void> {
    if (chance.happens(share)) {
      isFull = !isFull;
      log(isFull ? '-- the phone is full' : '-- the phone has space again');
    }
    wasFull ||= isFull;
    if (isFull) throw new Error('SQLITE_FULL');
  }
  return {
    ...storage,
    setItem: (key, text) => requireSpace().then(() => storage.setItem(key, text)),
    removeItem: (key) => requireSpace().then(() => storage.removeItem(key)),
    /** Then the app can have forgotten something at its next start. */
    wasFull: () => wasFull,
  } satisfies KeyValueStorage & Record<string, unknown>;
}
