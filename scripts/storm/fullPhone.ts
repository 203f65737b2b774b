import { createMemoryStorage, type KeyValueStorage } from '@/core/state/storage';

import type { Day } from './day';

/** The storage of a phone that is sometimes full, until the customer deletes something. */
export function createPhone({ chance, log }: Day): KeyValueStorage {
  const storage = createMemoryStorage();
  const share = chance.happens(0.3) ? 0.15 : 0;
  let isFull = false;
  return {
    ...storage,
    async setItem(key, text) {
      if (chance.happens(share)) {
        isFull = !isFull;
        log(isFull ? '-- the phone is full' : '-- the phone has space again');
      }
      if (isFull) throw new Error('SQLITE_FULL');
      return storage.setItem(key, text);
    },
  };
}
