import { record } from '@/backend/client/wire';

type AuthFailure = 'invalid_credentials' | 'temporarily_locked' | 'disabled' | 'unavailable';

const FAILURES = new Map<unknown, AuthFailure>([
  [401, 'invalid_credentials'],
  [423, 'temporarily_locked'],
  [403, 'disabled'],
]);

/** Finds out why the sign-in failed, as far as the answer says. */
export const classifyAuthFailure = (failure: unknown): AuthFailure =>
  FAILURES.get(record(record(failure).details).status) ?? 'unavailable';
