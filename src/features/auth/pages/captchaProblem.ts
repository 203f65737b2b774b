import { readDate } from '@/core/rules/dates';
import type { AuthFlowState } from '@/core/state/authFlowState';

/** Why a puzzle can't be solved any more, with the message for the customer. */
export const CAPTCHA_PROBLEMS = {
  blocked: 'Try again later.',
  expired: 'This puzzle has expired. Start a new check.',
  mismatch: 'That didn’t match. Please try again.',
  unloaded: "The puzzle couldn't load. Please try again.",
};

export type CaptchaProblem = keyof typeof CAPTCHA_PROBLEMS;

export function captchaProblem(state: AuthFlowState, now: number, imageFailed: boolean): CaptchaProblem | null {
  const { captcha, captchaVerified, errorCode, busy } = state;
  // After the right answer, errors are not about the puzzle.
  if (!captchaVerified) {
    if (errorCode === 'captcha_blocked' || errorCode === 'rate_limited') return 'blocked';
    if (errorCode === 'captcha_invalid') return 'mismatch';
    if (errorCode === 'captcha_expired' || (captcha && readDate(captcha.expiresAt) <= now)) return 'expired';
  }
  return imageFailed || (!captcha && !busy) ? 'unloaded' : null;
}
