/*
 * Holds the state machine of a password reset and turns backend failures into messages.
 * `initialize` chooses the first phase; `request` and `submit` check their input and pass the
 * backend call to `run`, which sets `busy`, waits, and moves to the next phase or records the
 * error. A ticket from `calls` ties each answer to its call, so one that arrives after
 * `initialize` or `cancel` is ignored. The link's token stays in a closure variable and is dropped
 * as soon as a call ends outside the "reset" phase.
 */
import { createStore } from 'zustand/vanilla';
import { mobileAuthFlowRepository } from '@/backend/app/authFlow';
import { createLatest } from '@/core/async/latest';
import type { AuthFlowRepository } from '@/core/contracts/authFlow';
import { registrationPasswordPolicy, validAuthIdentifier } from '@/core/rules/authInput';
import { safeAuthNext } from '@/core/rules/returnPaths';

export type PasswordResetPhase = 'request' | 'requested' | 'reset' | 'invalid_link' | 'done';

export type PasswordResetController = {
  phase: PasswordResetPhase;
  busy: boolean;
  nextPath: string;
  errorCode: string | null;
  error: string | null;
  /** Starts with the token of a link. `null` means that the link has no valid token, `undefined` that there is no link. */
  initialize(token: string | null | undefined, next?: string): void;
  request(email: string): Promise<void>;
  submit(password: string, confirmation: string): Promise<void>;
  cancel(): void;
};

const NO_ERROR = { errorCode: null, error: null };
const INVALID_LINK = 'CUSTOMER_PASSWORD_RESET_INVALID';

/** Requests a reset link by e-mail, or sets the new password. The token of the link is not part of the state. */
export function createPasswordResetController(repository: Pick<AuthFlowRepository, 'requestPasswordReset' | 'resetPassword'>) {
  return createStore<PasswordResetController>()((set, get) => {
    const calls = createLatest();
    let token: string | null = null;

    // Sets the code and its message together. "request_failed" has no entry in the table and gets
    // the general text.
    const refuse = (errorCode: string) => set({ errorCode, error: MESSAGES.get(errorCode) ?? FALLBACK });

    async function run(call: () => Promise<void>, success: PasswordResetPhase) {
      const { isCurrent } = calls.begin();
      set({ busy: true, ...NO_ERROR });
      // Turns both outcomes into a value: null for success, otherwise a code from `codeOf`.
      const failure = await call().then(() => null, codeOf);
      // Leaves everything alone, even `busy`, because `initialize` has already reset it.
      if (!isCurrent()) return;
      // Only a dead link changes the phase on failure. After any other error the customer stays on
      // the page and can try again.
      const phase = failure === null ? success : failure === INVALID_LINK ? 'invalid_link' : get().phase;
      // The token is kept just for another try at "reset"; after "done" or "invalid_link" it is of
      // no more use.
      if (phase !== 'reset') token = null;
      set({ phase, busy: false });
      if (failure !== null) refuse(failure);
    }

    return {
      phase: 'request',
      busy: false,
      nextPath: '/',
      ...NO_ERROR,

      initialize(given, next) {
        // Closes the running call first, so its answer can't overwrite the state set below.
        calls.close();
        token = given && isToken(given) ? given : null;
        // Tells "no link" from "bad link": undefined opens the request page, while null or a
        // malformed token opens "invalid_link".
        const phase = given === undefined ? 'request' : token ? 'reset' : 'invalid_link';
        set({ phase, busy: false, nextPath: safeAuthNext(next), ...NO_ERROR });
      },

      async request(email) {
        if (get().busy || get().phase !== 'request') return;
        if (!validAuthIdentifier('email', email)) return refuse('invalid_identifier');
        await run(() => repository.requestPasswordReset(email.trim().toLowerCase()), 'requested');
      },

      async submit(password, confirmation) {
        // A copy for the callback below, which needs a token that is known not to be null.
        const held = token;
        if (get().busy || get().phase !== 'reset' || !held) return;
        if (!isLongEnough(password)) return refuse('password_policy_failed');
        if (confirmation !== password) return refuse('password_mismatch');
        await run(() => repository.resetPassword(held, password), 'done');
      },

      // Goes back to the request phase and forgets the token, but keeps the path to return to.
      cancel: () => get().initialize(undefined, get().nextPath),
    };
  });
}

/**
 * One store for the whole app. Creating it reads `NO_ERROR`, which therefore has to be defined
 * above; `MESSAGES` is read only when an error is set and may follow.
 */
export const mobilePasswordReset = createPasswordResetController(mobileAuthFlowRepository);

/** For a reset, only the length of the password matters. */
export const isLongEnough = ({ length }: string): boolean =>
  length >= registrationPasswordPolicy.minLength && length <= registrationPasswordPolicy.maxLength;

const isToken = (text: string) => /^[!-~\u0080-\uFFFF]{1,256}$/.test(text) && !/\s/.test(text);

const FALLBACK = 'This request could not be completed. Please try again.';

/**
 * Also the list of codes that `codeOf` lets through, so a new entry changes `errorCode` as well as
 * the text.
 */
const MESSAGES = new Map([
  ['invalid_identifier', 'Enter a valid email address.'],
  ['password_policy_failed', 'Use 8–128 characters.'],
  ['password_mismatch', 'The passwords do not match.'],
  [INVALID_LINK, 'This reset link has expired or has already been used. Request a new link.'],
  ['CUSTOMER_LOGIN_DISABLED', 'This account is unavailable. Contact support for help.'],
  ['CUSTOMER_IDENTITY_REQUEST_INVALID', 'Check your reset link and password, then try again.'],
  ['delivery_unavailable', 'Password reset email is currently unavailable. Please try again later.'],
  ['invalid_redirect', 'Password reset is currently unavailable. Please try again later.'],
  ['rate_limited', 'Please wait before trying again.'],
  ['network_unavailable', 'Connection failed. Check your connection and try again.'],
]);

function codeOf(failure: unknown): string {
  // `Object` turns null or undefined into an empty object, so reading `code` from any rejected
  // value can't throw.
  const { code } = Object(failure) as Record<string, unknown>;
  return typeof code === 'string' && MESSAGES.has(code) ? code : 'request_failed';
}
