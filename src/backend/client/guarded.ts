import type { HttpClient } from '@/backend/client/http';

/** One step of such a command: its answer, or the failure of a session that has changed. */
export type Step = ReturnType<typeof guarded>;

/**
 * The steps of a command that must not outlive its customer: captures the session first, and checks it after every
 * answer. Fails with "PAYMENT_SESSION_CHANGED". `step(undefined)` checks it once more before something is sent.
 */
export function guarded(client: Pick<HttpClient, 'captureSession'>) {
  const check = client.captureSession();
  return async <T>(answer: Promise<T> | T): Promise<T> => {
    const value = await answer;
    check();
    return value;
  };
}
