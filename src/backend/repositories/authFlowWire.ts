/*
 * Checks the answers to sign-in requests and turns them into typed values. The exported readers
 * open the answer with `object` and pass its fields through small checks, which return the value
 * or fail in `accept`. One bad field therefore rejects the whole answer with the code
 * `invalid_response`. Results are built field by field, so extra data from the backend doesn't
 * reach the app. `flowSegment` uses the same checks in the other direction, on an id that goes
 * into a path.
 */
import { isRecord } from '@/backend/client/json';
import type { Wire } from '@/backend/client/wire';
import { AuthFlowError } from '@/backend/repositories/authFlowError';
import type {
  AuthChannel,
  AuthFlow,
  AuthFlowConfiguration,
  AuthFlowSession,
  OAuthStart,
  OtpChallenge,
  SliderCaptcha,
} from '@/core/contracts/authFlow';
import { isDateTime } from '@/core/rules/dates';
import { secureUrl } from '@/core/rules/secureUrl';

export const configuration = (answer: unknown): AuthFlowConfiguration => {
  const { channels, otpChannels, providers, passwordPolicy, policyVersion } = object(answer);
  const { minLength, maxLength } = object(passwordPolicy);
  // Other limits are refused, not adopted, because the customer's message for a rejected password
  // also names 8 and 128. Change both together.
  accept(minLength === 8 && maxLength === 128);
  return {
    channels: list(channels, channel),
    otpChannels: list(otpChannels, channel),
    providers: list(providers, (provider) => ({ id: text(object(provider).id), name: text(object(provider).name) })),
    passwordPolicy: { minLength, maxLength },
    policyVersion: text(policyVersion),
  };
};

export const flow = (answer: unknown): AuthFlow => {
  const r = object(answer);
  const nextStep = oneOf(r.nextStep, FLOW_STEPS);
  const common = {
    flowId: text(r.flowId),
    channel: channel(r.channel),
    maskedTarget: text(r.maskedTarget),
    expiresAt: dateTime(r.expiresAt),
  };
  // Returning inside this branch lets TypeScript tie the session to the `complete` step.
  if (nextStep === 'complete') return { ...common, nextStep, session: session(r.session) };
  // A session before the last step contradicts the flow, so the answer is refused. Both `null` and
  // a missing field are fine.
  accept(r.session == null);
  return { ...common, nextStep };
};

/**
 * `as const` keeps the exact words as types, so `oneOf` returns one of these steps and not just a
 * string.
 */
const FLOW_STEPS = ['register_password', 'password_login', 'captcha', 'otp', 'complete'] as const;

/**
 * The customer's id may be a number or a text: 42 becomes "42". A number above 2^53 - 1 may
 * already have lost digits, so it falls through to `text`, which refuses it. A longer id has to
 * arrive as text.
 */
export const session = (answer: unknown): AuthFlowSession => {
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

export const captcha = (answer: unknown): SliderCaptcha => {
  const r = object(answer);
  const [width, height] = [positive(r.width), positive(r.height)];
  const [pieceWidth, pieceHeight] = [positive(r.pieceWidth), positive(r.pieceHeight)];
  // Zero is valid here, because the piece may touch the top edge, but `positive` would refuse it.
  const pieceY = r.pieceY === 0 ? 0 : positive(r.pieceY);
  // The piece must fit into the picture and be narrower than it, which leaves room to slide. With
  // a height of 160 and a piece of 50, a `pieceY` of 110 passes and 111 fails.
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

export const otpChallenge = (answer: unknown): OtpChallenge => {
  const r = object(answer);
  return {
    challengeId: text(r.challengeId),
    maskedTarget: text(r.maskedTarget),
    expiresAt: dateTime(r.expiresAt),
    resendAvailableAt: dateTime(r.resendAvailableAt),
  };
};

export const oauthStart = (answer: unknown): OAuthStart => {
  const r = object(answer);
  const authorizeUrl = text(r.authorizeUrl);
  // `secureUrl` serves as a check here; the address is passed on exactly as it arrived.
  accept(secureUrl(authorizeUrl) !== undefined);
  return { flowId: text(r.flowId), state: text(r.state), authorizeUrl, expiresAt: dateTime(r.expiresAt) };
};

export const captchaProof = (answer: unknown) => ({ captchaProof: text(object(answer).captchaProof) });
export const reportReceipt = (answer: unknown) => ({ accepted: flag(object(answer).accepted) });
/**
 * An invitation that was bound earlier is a normal result here, though `already_bound` can also
 * arrive as an error code.
 */
export const invitationBinding = (answer: unknown) => ({ status: oneOf(object(answer).status, ['accepted', 'already_bound']) });

export function resetRequested(answer: unknown) {
  text(object(answer).message);
}

/**
 * Confirms the reset without returning anything. As text, "42" passes, while "0" and "042" fail;
 * as a number, the id must be a positive integer.
 */
export function passwordReset(answer: unknown) {
  const { customerId } = object(answer);
  accept(typeof customerId === 'string' ? /^[1-9]\d*$/.test(customerId) : Number.isInteger(positive(customerId)));
}

// During a sign-in nothing is guessed: unlike the functions in `wire.ts`, these throw when a field is missing.

function accept(valid: boolean): asserts valid {
  // The `asserts` in the signature narrows the type after a call, so the checks below can return
  // `value` without a cast.
  if (!valid) throw new AuthFlowError('invalid_response');
}

function object(value: unknown): Wire {
  accept(isRecord(value));
  return value;
}

/**
 * Trimming is part of the test alone: surrounding spaces stay in the returned value.
 */
function text(value: unknown): string {
  accept(typeof value === 'string' && value.trim() !== '');
  return value;
}

function dateTime(value: unknown): string {
  const moment = text(value);
  accept(isDateTime(moment));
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

/**
 * One bad item rejects the whole list.
 */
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
  // The length is tested first, so the pattern doesn't run over a huge text. The picture must be
  // embedded as base64, which means that showing it needs no further request.
  accept(url.length < 8_000_000 && /^data:image\/(png|jpeg|webp);base64,[A-Za-z0-9+/=]+$/.test(url));
  return url;
}

/** Encodes the flow's id for a path. Refuses "." and "..", which would lead to another path. */
export function flowSegment(flowId: unknown): string {
  const id = text(flowId);
  // `encodeURIComponent` leaves dots as they are, so these two need their own check. A slash is
  // encoded: "a/b" becomes "a%2Fb".
  accept(id !== '.' && id !== '..');
  return encodeURIComponent(id);
}
