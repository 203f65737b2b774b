import type { HttpClient } from '@/backend/client/http';
import { isRecord } from '@/backend/client/json';
import { record, type Wire } from '@/backend/client/wire';
import type {
  AuthChannel,
  AuthFlow,
  AuthFlowConfiguration,
  AuthFlowRepository,
  AuthFlowSession,
  OAuthStart,
  OtpChallenge,
  SliderCaptcha,
} from '@/core/contracts/authFlow';
import { secureUrl } from '@/core/rules/secureUrl';

type Options = { passwordResetRedirectUri?: string };

/** Signing in and registering, step by step. Every failure is an `AuthFlowError`. */
export function createAuthFlowRepository(
  client: Pick<HttpClient, 'requestDetail'>,
  { passwordResetRedirectUri }: Options = {},
): AuthFlowRepository {
  async function ask<T>(path: string, read: (answer: unknown) => T, body?: object, auth = false): Promise<T> {
    try {
      return read(await client.requestDetail(`/client/auth${path}`, { method: body ? 'POST' : 'GET', body, auth }));
    } catch (error) {
      throw toAuthFlowError(error);
    }
  }

  const askFlow = async <T>(flowId: string, step: string, read: (answer: unknown) => T, body: object) =>
    ask(`/flows/${flowSegment(flowId)}/${step}`, read, body);

  return {
    configuration: () => ask('/flow-config', configuration),

    start: (request) => {
      const identifier = request.identifier.trim();
      return ask('/flows', flow, {
        ...request,
        identifier: request.channel === 'email' ? identifier.toLowerCase() : identifier,
      });
    },
    registerPassword: (flowId, password) => askFlow(flowId, 'registration', flow, { password }),
    signInWithPassword: (flowId, password) => askFlow(flowId, 'password', flow, { password }),

    createCaptcha: (flowId, purpose) => askFlow(flowId, 'captcha', captcha, { purpose }),
    verifyCaptcha: (flowId, answer) => askFlow(flowId, 'captcha/verify', captchaProof, answer),
    reportCaptcha: (flowId, report) => askFlow(flowId, 'captcha/report', reportReceipt, report),

    sendOtp: (flowId, request) => askFlow(flowId, 'otp', otpChallenge, request),
    verifyOtp: (flowId, answer) => askFlow(flowId, 'otp/verify', flow, answer),

    startOAuth: (request) => ask('/oauth/start', oauthStart, request),
    completeOAuth: (completion) => ask('/oauth/complete', session, completion),

    bindInvitation: (code) => ask('/invitations', invitationBinding, { code }, true),

    requestPasswordReset: (email) =>
      ask('/password-reset-requests', resetRequested, {
        email: email.trim().toLowerCase(),
        redirectUri: passwordResetRedirectUri || undefined,
      }),
    resetPassword: (token, newPassword) => ask('/password-resets', passwordReset, { token, newPassword }),
  };
}

export class AuthFlowError extends Error {
  override readonly name = 'AuthFlowError';

  constructor(
    readonly code: string,
    /** From when on the backend allows the step again. */
    readonly retryAt?: string,
    readonly requestId?: string,
  ) {
    super(MESSAGES.get(code) ?? 'This request could not be completed. Please try again.');
  }
}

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

/** The backend's own code where its answer names one, as `{error: {code, retryAt}}` or `{code, retryAt}`. */
function toAuthFlowError(failure: unknown): AuthFlowError {
  if (failure instanceof AuthFlowError) return failure;
  const { details, requestId } = record(failure);
  const { reason, body } = record(details);
  const { error } = record(body);
  const source = isRecord(error) ? error : record(body);
  const unreachable = reason === 'timeout' || reason === 'network';
  return new AuthFlowError(
    textIn(source.code) ?? (unreachable ? 'network_unavailable' : 'request_failed'),
    textIn(source.retryAt),
    textIn(requestId),
  );
}

const textIn = (value: unknown) => (typeof value === 'string' ? value : undefined);

const configuration = (answer: unknown): AuthFlowConfiguration => {
  const { channels, otpChannels, providers, passwordPolicy, policyVersion } = object(answer);
  const { minLength, maxLength } = object(passwordPolicy);
  accept(minLength === 8 && maxLength === 128);
  return {
    channels: list(channels, channel),
    otpChannels: list(otpChannels, channel),
    providers: list(providers, (provider) => ({ id: text(object(provider).id), name: text(object(provider).name) })),
    passwordPolicy: { minLength, maxLength },
    policyVersion: text(policyVersion),
  };
};

const flow = (answer: unknown): AuthFlow => {
  const r = object(answer);
  const nextStep = oneOf(r.nextStep, FLOW_STEPS);
  const common = {
    flowId: text(r.flowId),
    channel: channel(r.channel),
    maskedTarget: text(r.maskedTarget),
    expiresAt: dateTime(r.expiresAt),
  };
  if (nextStep === 'complete') return { ...common, nextStep, session: session(r.session) };
  accept(r.session == null);
  return { ...common, nextStep };
};

const FLOW_STEPS = ['register_password', 'password_login', 'captcha', 'otp', 'complete'] as const;

const session = (answer: unknown): AuthFlowSession => {
  const r = object(answer);
  return {
    customerId: Number.isSafeInteger(r.customerId) ? String(r.customerId) : text(r.customerId),
    displayName: text(r.displayName),
    accessToken: text(r.accessToken),
    expiresAt: dateTime(r.expiresAt),
    isNewCustomer: flag(r.isNewCustomer),
    invitationEligible: flag(r.invitationEligible),
  };
};

const captcha = (answer: unknown): SliderCaptcha => {
  const r = object(answer);
  const [width, height] = [positive(r.width), positive(r.height)];
  const [pieceWidth, pieceHeight] = [positive(r.pieceWidth), positive(r.pieceHeight)];
  const pieceY = r.pieceY === 0 ? 0 : positive(r.pieceY);
  accept(width <= 4096 && height <= 4096 && pieceWidth < width && pieceY + pieceHeight <= height);
  return {
    challengeId: text(r.challengeId),
    backgroundImage: picture(r.backgroundImage),
    pieceImage: picture(r.pieceImage),
    width,
    height,
    pieceWidth,
    pieceHeight,
    pieceY,
    expiresAt: dateTime(r.expiresAt),
  };
};

const otpChallenge = (answer: unknown): OtpChallenge => {
  const r = object(answer);
  return {
    challengeId: text(r.challengeId),
    maskedTarget: text(r.maskedTarget),
    expiresAt: dateTime(r.expiresAt),
    resendAvailableAt: dateTime(r.resendAvailableAt),
  };
};

const oauthStart = (answer: unknown): OAuthStart => {
  const r = object(answer);
  const authorizeUrl = text(r.authorizeUrl);
  accept(secureUrl(authorizeUrl) !== undefined);
  return { flowId: text(r.flowId), state: text(r.state), authorizeUrl, expiresAt: dateTime(r.expiresAt) };
};

const captchaProof = (answer: unknown) => ({ captchaProof: text(object(answer).captchaProof) });
const reportReceipt = (answer: unknown) => ({ accepted: flag(object(answer).accepted) });
const invitationBinding = (answer: unknown) => ({ status: oneOf(object(answer).status, ['accepted', 'already_bound']) });

function resetRequested(answer: unknown) {
  text(object(answer).message);
}

function passwordReset(answer: unknown) {
  const { customerId } = object(answer);
  accept(typeof customerId === 'string' ? /^[1-9]\d*$/.test(customerId) : Number.isInteger(positive(customerId)));
}

// Signing in is no place for guesses: unlike the readers that most domains share, these refuse what is missing.

function accept(valid: boolean): asserts valid {
  if (!valid) throw new AuthFlowError('invalid_response');
}

function object(value: unknown): Wire {
  accept(isRecord(value));
  return value;
}

function text(value: unknown): string {
  accept(typeof value === 'string' && value.trim() !== '');
  return value;
}

function dateTime(value: unknown): string {
  const moment = text(value);
  accept(Number.isFinite(Date.parse(moment)));
  return moment;
}

function flag(value: unknown): boolean {
  accept(typeof value === 'boolean');
  return value;
}

function positive(value: unknown): number {
  accept(typeof value === 'number' && Number.isFinite(value) && value > 0);
  return value;
}

function list<T>(value: unknown, read: (item: unknown) => T): T[] {
  accept(Array.isArray(value));
  return value.map((item) => read(item));
}

function oneOf<T extends string>(value: unknown, words: readonly T[]): T {
  const word = words.find((known) => known === value);
  accept(word !== undefined);
  return word;
}

const channel = (value: unknown): AuthChannel => oneOf(value, ['email', 'phone']);

function picture(value: unknown): string {
  const url = text(value);
  accept(url.length < 8_000_000 && /^data:image\/(png|jpeg|webp);base64,[A-Za-z0-9+/=]+$/.test(url));
  return url;
}

/** A flow's id as a part of the path, which "." and ".." would lead elsewhere. */
function flowSegment(flowId: unknown): string {
  const id = text(flowId);
  accept(id !== '.' && id !== '..');
  return encodeURIComponent(id);
}
