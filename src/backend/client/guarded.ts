import type { HttpClient } from '@/backend/client/http';

/** Waits for one request of the command. Throws when the session has changed. */
export type Step = ReturnType<typeof guarded>;

/**
 * For a command of several requests that must stop when another customer signs in. It remembers the session and checks
 * it after every answer, and throws "PAYMENT_SESSION_CHANGED" if it is another one. `step(undefined)` only checks, for
 * the moment before something is sent.
 */
export function guarded(client: Pick<HttpClient, 'captureSession'>) {
  const check = client.captureSession();
  return async <T>(answer: Promise<T> | T): Promise<T> => {
    const value = await answer;
    check();
    return value;
  };
}
