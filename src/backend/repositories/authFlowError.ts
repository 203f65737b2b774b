/*
 * Gives sign-in failures one error type, with a code for the program and a sentence for the
 * customer. `toAuthFlowError` looks for the backend's code inside the failure, and the constructor
 * finds the sentence for that code in `MESSAGES`. A code without a sentence is kept, but the
 * customer sees a general text. The readers in `authFlowWire` create the same error directly when
 * an answer is malformed.
 */
import { isRecord } from '@/backend/client/json';
import { record } from '@/backend/client/wire';
import { isUnreachable } from '@/core/rules/failure';

export class AuthFlowError extends Error {
  /**
   * Without this, the name would be the inherited "Error", and logs couldn't tell the two apart.
   */
  override readonly name = 'AuthFlowError';

  constructor(
    readonly code: string,
    /** When the customer can try this step again. */
    readonly retryAt?: string,
    readonly requestId?: string,
  ) {
    // `request_failed` has no entry in the map, so it gets this general sentence, as does a code
    // that the backend adds later.
    super(MESSAGES.get(code) ?? 'This request could not be completed. Please try again.');
  }
}

/**
 * Codes are compared exactly, including upper and lower case. The limits in the text for
 * `password_policy_failed` must agree with those that `configuration` in `authFlowWire` accepts.
 */
const MESSAGES = new Map([
  ['invalid_identifier', 'Check your email address or phone number.'],
  ['flow_expired', 'This sign-in attempt expired. Please start again.'],
  ['invalid_step', 'Please return to the previous step and try again.'],
  ['invalid_credentials', 'The password is incorrect. Try again or use a one-time code.'],
  ['account_locked', 'This account is temporarily locked. Please try again later.'],
  ['account_disabled', 'This account is unavailable. Contact support for help.'],
  ['password_policy_failed', 'Use 8–128 characters, including letters and numbers.'],
  ['captcha_invalid', 'The puzzle did not match. Please try a new puzzle.'],
  ['captcha_expired', 'The security check expired. Please try again.'],
  ['captcha_blocked', 'Too many security checks. Please try again later.'],
  ['otp_invalid', 'The code is incorrect. Please try again.'],
  ['otp_expired', 'Code expired. Request a new code to continue.'],
  ['rate_limited', 'Please wait before trying again.'],
  ['delivery_unavailable', 'Code delivery is currently unavailable. Please try again later.'],
  ['policy_required', 'Please accept the agreement and privacy policy to continue.'],
  ['policy_version_mismatch', 'The agreement has changed. Please review it again.'],
  ['oauth_cancelled', 'Sign-in was cancelled.'],
  ['oauth_disabled', 'This sign-in provider is currently unavailable. Choose another method.'],
  ['oauth_invalid', 'This sign-in attempt is no longer valid. Please start again.'],
  ['oauth_failed', 'Could not sign in with this provider. Please try again.'],
  ['oauth_conflict', 'This identity is already linked. Sign in to your existing account for help.'],
  ['invitation_invalid', 'This invitation code is invalid. Check the code or skip this step.'],
  ['invitation_self', 'You cannot use your own invitation code. Enter another code or skip this step.'],
  ['invitation_unavailable', 'Invitations are currently unavailable. Try again later or skip this step.'],
  ['already_bound', 'An invitation is already linked to this account.'],
  ['network_unavailable', 'Connection failed. Check your connection and try again.'],
  ['invalid_response', 'The service returned an incomplete response. Please try again.'],
  ['CUSTOMER_PASSWORD_RESET_INVALID', 'This reset link has expired or has already been used. Request a new link.'],
  ['CUSTOMER_LOGIN_DISABLED', 'This account is unavailable. Contact support for help.'],
  ['CUSTOMER_IDENTITY_REQUEST_INVALID', 'Check your reset link and password, then try again.'],
  ['invalid_redirect', 'Password reset is currently unavailable. Please try again later.'],
]);

/** Uses the backend's code if the answer has one, as `{error: {code, retryAt}}` or `{code, retryAt}`. */
export function toAuthFlowError(failure: unknown): AuthFlowError {
  // An error from a reader arrives here too. It has no `details`, so taking it apart again would
  // replace its code, such as `invalid_response`, with a general one.
  if (failure instanceof AuthFlowError) return failure;
  // The failure can be anything, so `record` is applied at each level before its fields are taken
  // out.
  const { details, requestId } = record(failure);
  const { body } = record(details);
  const { error } = record(body);
  // A nested `error` object wins over fields beside it: `{error: {code: 'otp_invalid'}, code:
  // 'x'}` gives `otp_invalid`. If `error` is a plain text, the fields of the body itself are used.
  const source = isRecord(error) ? error : record(body);
  // The connection is considered after the backend's code, so a clear answer isn't reported as a
  // network problem.
  return new AuthFlowError(
    textIn(source.code) ?? (isUnreachable(failure) ? 'network_unavailable' : 'request_failed'),
    textIn(source.retryAt),
    textIn(requestId),
  );
}

/**
 * A number or `null` counts as missing here, which keeps wrong types out of fields that are
 * declared as text.
 */
const textIn = (value: unknown) => (typeof value === 'string' ? value : undefined);
