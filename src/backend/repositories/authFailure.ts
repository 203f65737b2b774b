import { record } from '@/backend/client/wire';

export type AuthFailure = 'invalid_credentials' | 'temporarily_locked' | 'disabled' | 'unavailable';

const FAILURES = new Map<unknown, AuthFailure>([
  [401, 'invalid_credentials'],
  [423, 'temporarily_locked'],
  [403, 'disabled'],
]);

/** Why somebody could not sign in, as far as the answer tells. */
export const classifyAuthFailure = (failure: unknown): AuthFailure =>
  FAILURES.get(record(record(failure).details).status) ?? 'unavailable';
