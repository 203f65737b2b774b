import { fieldsOf } from '@/core/rules/values';

// What kind of failure is this? These functions answer it for every error: of the backend, of a repository, of the shop
// in memory and of the app itself. So don't compare codes elsewhere. `failureText` has the words for the customer.

/**
 * The backend answered "no", so it hasn't run the command. After any other error, it may have run it: find out before you
 * offer the command again. For a command that is sent again with the same key, ask `failureAfter` first.
 */
export function isRefused(error: unknown): boolean {
  const { status, code, message } = answerIn(error);
  if (SAYS_NOTHING.includes(code)) return false;
  // in an envelope, every code except success is a "no"
  const isAnswer = status === undefined ? !Number.isNaN(code) : code >= 400 && code < 500;
  return isAnswer || message === 'CHECKOUT_AMOUNT_CHANGED';
}

/** Signed out, too slow, too early, too often: sent again, the command can work, or can have worked before. */
const SAYS_NOTHING = [401, 408, 425, 429];

/** Marks the failure of a read that a command needed first. */
export function asUnsent(error: unknown): unknown {
  const { details } = fieldsOf(error);
  return details ? { ...fieldsOf(error), details: { ...fieldsOf(details), notSent: true } } : error;
}

/** The command was never sent, because something that it needed could not be read. */
export const isUnsent = (error: unknown): boolean => fieldsOf(fieldsOf(error).details).notSent === true;

/** The backend said that it doesn't exist. Anything else "could not be loaded", with "Try again". */
export function isNotFound(error: unknown): boolean {
  const { code, message, messageKey } = answerIn(error);
  return code === 404 || messageKey === 'errors.http.notFound' || (typeof message === 'string' && message.endsWith('_NOT_FOUND'));
}

/** No answer has arrived, so this says nothing about what was asked for. */
export function isUnreachable(error: unknown): boolean {
  const { reason } = fieldsOf(fieldsOf(error).details);
  return reason === 'timeout' || reason === 'network';
}

/** The backend has newer data than the customer has seen. */
export const isConflict = (error: unknown): boolean => answerIn(error).code === 409;

/** The wallet holds too little, so trying again doesn't help before the customer has topped it up. */
export const isBalanceTooLow = (error: unknown): boolean => answerIn(error).code === 402;

function answerIn(error: unknown) {
  const { message, messageKey, details } = fieldsOf(error);
  const { status, businessCode } = fieldsOf(details);
  return { status, code: Number(status ?? businessCode), message, messageKey };
}
