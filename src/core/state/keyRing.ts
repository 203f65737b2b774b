import { safeUuid } from '@/core/state/uuid';

/** Idempotency keys: the same intent keeps its key through every retry, until it is dropped. */
export function createKeyRing(prefix: string, uuid: () => string = safeUuid) {
  const keys = new Map<string, string>();
  return {
    /** An intent is whatever makes two presses the same command: an id, or the whole body. */
    keyFor(intent: unknown = ''): string {
      const name = typeof intent === 'string' ? intent : JSON.stringify(intent);
      const key = keys.get(name) ?? `${prefix}${uuid()}`;
      keys.set(name, key);
      return key;
    },
    drop(intent: unknown = '') {
      keys.delete(typeof intent === 'string' ? intent : JSON.stringify(intent));
    },
  };
}
