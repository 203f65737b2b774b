import { safeUuid } from '@/core/state/uuid';

/** Idempotency keys: the same command gets the same key at every retry, until the key is dropped. */
export function createKeyRing(prefix: string, uuid: () => string = safeUuid) {
  const keys = new Map<string, string>();
  return {
    /** The intent is whatever identifies the command: an id, or the whole request body. */
    keyFor(intent: unknown = ''): string {
      const name = typeof intent === 'string' ? intent : JSON.stringify(intent);
      const key = keys.get(name) ?? `${prefix}${uuid()}`;
      keys.set(name, key);
      return key;
    },
    clear: () => keys.clear(),
    drop(intent: unknown = '') {
      keys.delete(typeof intent === 'string' ? intent : JSON.stringify(intent));
    },
  };
}
