import { isRefused } from '@/core/rules/failure';

/** The backend works on no request for longer. */
const LONGEST_RUN_MS = 120_000;

/**
 * When the last answer was lost, to any command. The first use of this file counts too, because the app may have ended while it
 * waited for one.
 */
let lostAt = performance.now();

/** Whether the backend can still be working on a command whose answer was lost. */
export const mayRun = (): boolean => performance.now() - lostAt < LONGEST_RUN_MS;

/**
 * What the failure of a command means. `isRepeated` says that it was sent before with the same key, and got no answer. The
 * backend may still work on that first request, and refuse the second one only because of it. With a new key, the customer
 * would order or pay twice. So for two minutes, a refusal becomes "NOT_CONFIRMED", which `isRefused` doesn't take for a "no".
 */
export function failureAfter(isRepeated: boolean, error: unknown): unknown {
  if (!isRefused(error)) lostAt = performance.now();
  else if (isRepeated && mayRun()) return new Error('NOT_CONFIRMED');
  return error;
}
