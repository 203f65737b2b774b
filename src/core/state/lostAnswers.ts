import { readDate } from '@/core/rules/dates';
import { isRefused } from '@/core/rules/failure';
import { backendNow } from '@/core/state/backendTime';

/** The backend works on no request for longer. */
const LONGEST_RUN_MS = 120_000;

/** When an answer was lost last, to any command: the first request may never have arrived, and a later one may run. */
let lostAt = Number.NaN;

const isRecent = (time: number) => Math.abs(backendNow() - time) < LONGEST_RUN_MS;

/** Whether the backend can still be working on a command whose answer was lost. */
export const mayRun = ({ sentAt = '' }: { sentAt?: string }): boolean => isRecent(lostAt) || isRecent(readDate(sentAt));

/**
 * What the failure of a command means. `earlier` is the same command, if it was sent before with the same key and its answer
 * was lost. While the backend still works on that request, it can refuse the next one, and with a new key the customer would
 * order or pay twice. So for two minutes, a refusal becomes "NOT_CONFIRMED", which `isRefused` doesn't take for a "no".
 */
export function failureAfter(earlier: { sentAt?: string } | undefined, error: unknown): unknown {
  if (!isRefused(error)) lostAt = backendNow();
  else if (earlier && mayRun(earlier)) return new Error('NOT_CONFIRMED');
  return error;
}
