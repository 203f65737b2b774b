import { isRefused } from '@/core/rules/failure';
import { failureAfter } from '@/core/state/lostAnswers';
import { safeUuid } from '@/core/state/uuid';

/**
 * Sends commands with idempotency keys. The same command keeps its key when it is sent again, so that the backend runs it
 * only once. After a refusal it gets a new one, because the backend repeats its answer for a key.
 */
export function createKeyRing(prefix: string, uuid: () => string = safeUuid) {
  const keys = new Map<string, string>();
  return {
    /** The intent is whatever identifies the command: an id, or the whole request. */
    async send<T>(intent: unknown, run: (key: string) => Promise<T>): Promise<T> {
      const name = JSON.stringify(intent);
      const known = keys.get(name);
      const key = known ?? `${prefix}${uuid()}`;
      keys.set(name, key);
      try {
        return await run(key);
      } catch (failure) {
        const error = failureAfter(known !== undefined, failure);
        if (isRefused(error) && keys.get(name) === key) keys.delete(name);
        throw error;
      }
    },
    /** Then the same commands are new ones. */
    clear: () => keys.clear(),
  };
}
