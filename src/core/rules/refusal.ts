import { fieldsOf } from '@/core/rules/values';

/**
 * The backend answered "no", so it hasn't run the command. After any other error, it may have run it: find out before you
 * offer the command again.
 */
export function isRefused(error: unknown): boolean {
  const { message, details } = fieldsOf(error);
  const { status, businessCode } = fieldsOf(details);
  const code = Number(status ?? businessCode);
  if (SAYS_NOTHING.includes(code)) return false;
  // in an envelope, every code except success is a "no"
  const isAnswer = status === undefined ? businessCode !== undefined : code >= 400 && code < 500;
  return isAnswer || message === 'CHECKOUT_AMOUNT_CHANGED';
}

/** Signed out, too slow, too early, too often: sent again, the command can work, or can have worked before. */
const SAYS_NOTHING = [401, 408, 425, 429];
