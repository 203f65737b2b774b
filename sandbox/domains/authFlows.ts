// The sign-in and the registration in steps: identity, password, puzzle, code.
import { randomUUID } from 'node:crypto';

import type { AuthChannel, AuthFlowStep } from '@/core/contracts/authFlow';
import { validAuthIdentifier, validRegistrationPassword } from '@/core/rules/authInput';

import { sendCode } from '../control';
import { type Account, addAccount, findAccount } from '../customers';
import { drawPuzzle } from '../puzzle';
import { routes } from '../router';
import { after, checkPassword, isOver, POLICY_VERSION, PROVIDERS, refuseStep, requireConsent, signIn, times } from '../signIn';
import { keep } from '../state';
import { json } from '../wire';

/**
 * One attempt to sign in or to register, kept between the requests. Its optional fields record how
 * far it has come, and the routes read them to decide whether a step is allowed: account separates
 * a sign-in from a registration, newPassword opens the puzzle for a registration, proof opens the
 * sending of a code, and otp opens the last step.
 */
interface Flow {
  id: string;
  channel: AuthChannel;
  identifier: string;
  /** Missing during a registration. */
  account?: Account;
  newPassword?: string;
  puzzle?: { challengeId: string; positionX: number; expiresAt: string };
  wrongPuzzles: number;
  /** The proof that the puzzle was solved. It is valid for one code. */
  proof?: string;
  otp?: { challengeId: string; code: string; wrongCodes: number; expiresAt: string; resendAvailableAt: string };
  /**
   * Set once at the start. Later steps don't extend it, so a flow can run out between two steps.
   */
  expiresAt: string;
  finished: boolean;
}

/** How far from the gap the piece may be, in pixels of the puzzle, because a finger is less exact than a mouse. */
const TOLERANCE = 10;

/**
 * lastPuzzle is shared by all flows and holds the newest puzzle of any of them, for the test
 * route. The check of a position uses the puzzle stored in the flow itself.
 */
const flows = keep(() => ({ byId: new Map<string, Flow>(), lastPuzzle: null as Flow['puzzle'] | null }));

export const authFlowRoutes = routes({
  'GET /client/auth/flow-config': () => ({
    channels: ['email', 'phone'],
    otpChannels: ['email', 'phone'],
    providers: PROVIDERS,
    passwordPolicy: { minLength: 8, maxLength: 128 },
    policyVersion: POLICY_VERSION,
  }),

  'POST /client/auth/flows': ({ body }) => {
    requireConsent(body);
    const channel = body.channel === 'phone' ? 'phone' : 'email';
    const identifier = String(body.identifier);
    if (!validAuthIdentifier(channel, identifier)) refuseStep('invalid_identifier');
    // This lookup fixes the course of the flow. The result is kept, so an account that is added in
    // the meantime doesn't turn a registration into a sign-in, which is why register() looks
    // again.
    const account = findAccount(channel, identifier);
    const flow: Flow = {
      id: randomUUID(),
      channel,
      identifier,
      account,
      wrongPuzzles: 0,
      expiresAt: after(times.flow),
      finished: false,
    };
    flows.byId.set(flow.id, flow);
    return show(flow, account ? 'password_login' : 'register_password');
  },

  'POST /client/auth/flows/:id/password': ({ params, body }) => {
    const flow = take(params.id);
    // Without an account the flow is a registration, and there is no password to compare with.
    const account = flow.account ?? refuseStep('invalid_step');
    checkPassword(account, body.password);
    return finish(flow, account);
  },

  'POST /client/auth/flows/:id/registration': ({ params, body }) => {
    const flow = take(params.id);
    if (flow.account) refuseStep('invalid_step');
    if (!validRegistrationPassword(String(body.password))) refuseStep('password_policy_failed');
    // The password only waits here. The account is created after the code was right, so a
    // registration that is given up leaves no account behind.
    flow.newPassword = String(body.password);
    return show(flow, 'captcha');
  },

  'POST /client/auth/flows/:id/captcha': ({ params, body }) => {
    const flow = take(params.id);
    checkPurpose(flow, body.purpose);
    // wrongPuzzles doesn't go back to zero, so after five wrong positions the flow gets no more
    // puzzles. The refusal therefore passes on the end of the flow as its time.
    if (flow.wrongPuzzles >= 5) refuseStep('captcha_blocked', flow.expiresAt);
    const { positionX, puzzle } = drawPuzzle();
    const [challengeId, expiresAt] = [randomUUID(), after(times.puzzle)];
    // Replaces an earlier puzzle of this flow, so only the newest challengeId can be solved.
    // positionX is the solution and is left out of the answer below.
    flow.puzzle = flows.lastPuzzle = { challengeId, positionX, expiresAt };
    return { challengeId, ...puzzle, expiresAt };
  },

  'POST /client/auth/flows/:id/captcha/verify': ({ params, body }) => {
    const flow = take(params.id);
    const { puzzle } = flow;
    flow.puzzle = undefined; // each attempt needs a new puzzle
    // The puzzle is already removed from the flow here, so a late or mismatched attempt uses it up
    // too, but it doesn't count as a wrong position.
    if (!puzzle || puzzle.challengeId !== body.challengeId || isOver(puzzle.expiresAt)) return refuseStep('captcha_expired');
    // With the gap at 120, the positions from 110 to 130 pass and 131 fails. The type is checked
    // first, because a missing position would make the difference NaN, and NaN > 10 is false, so
    // it would pass as solved.
    if (typeof body.positionX !== 'number' || Math.abs(body.positionX - puzzle.positionX) > TOLERANCE) {
      flow.wrongPuzzles += 1;
      return refuseStep('captcha_invalid');
    }
    flow.proof = randomUUID();
    return { captchaProof: flow.proof };
  },

  'POST /client/auth/flows/:id/captcha/report': ({ params, body }) => {
    take(params.id);
    return { accepted: typeof body.reason === 'string' };
  },

  'POST /client/auth/flows/:id/otp': ({ params, body }) => {
    const flow = take(params.id);
    checkPurpose(flow, body.purpose);
    // The first test is needed because a flow without a proof and a request without one would both
    // have undefined, and so would match.
    if (!flow.proof || flow.proof !== body.captchaProof) refuseStep('captcha_invalid');
    // Checked before the proof is used up, so whoever asks too early can send the same proof again
    // after the wait.
    if (flow.otp && !isOver(flow.otp.resendAvailableAt)) refuseStep('rate_limited', flow.otp.resendAvailableAt);
    flow.proof = undefined;
    const challenge = { challengeId: randomUUID(), expiresAt: after(times.code), resendAvailableAt: after(times.resend) };
    // Replaces the earlier code together with its challengeId and its count of wrong tries, so the
    // older code stops working at once.
    flow.otp = { ...challenge, code: sendCode(flow.identifier), wrongCodes: 0 };
    return { ...challenge, maskedTarget: mask(flow.identifier) };
  },

  'POST /client/auth/flows/:id/otp/verify': ({ params, body }) => {
    const flow = take(params.id);
    const { otp } = flow;
    const isCurrent = otp && otp.challengeId === body.challengeId && !isOver(otp.expiresAt);
    // After five wrong codes even the right one is refused, with the same answer as for an expired
    // code. Only a new code helps then.
    if (!isCurrent || otp.wrongCodes >= 5) return refuseStep('otp_expired');
    if (otp.code !== body.code) {
      otp.wrongCodes += 1;
      return refuseStep('otp_invalid');
    }
    // register() runs before finish() is entered, so if it refuses, the flow isn't marked as
    // finished.
    return flow.account ? finish(flow, flow.account) : finish(flow, register(flow), true);
  },

  /** The answer to the last puzzle, for tests. */
  'GET /__sandbox/puzzle': () => json(flows.lastPuzzle),
});

/**
 * Finds the flow for a step. An unknown id and an expired flow get the same refusal, and a
 * finished flow is refused too, so one flow can't give two sessions.
 */
function take(id: string): Flow {
  const flow = flows.byId.get(id);
  if (!flow || isOver(flow.expiresAt)) return refuseStep('flow_expired');
  return flow.finished ? refuseStep('invalid_step') : flow;
}

/**
 * Picks the fields one by one, so that the password, the code and the position of the puzzle stay
 * out of the answer. The session is null until finish() puts a real one in its place.
 */
function show({ id, channel, identifier, expiresAt }: Flow, nextStep: AuthFlowStep) {
  return { flowId: id, channel, maskedTarget: mask(identifier), nextStep, expiresAt, session: null };
}

function finish(flow: Flow, account: Account, isNew = false) {
  flow.finished = true;
  return { ...show(flow, 'complete'), session: signIn(account, isNew) };
}

/**
 * Looks for the account again, because another flow may have registered the same identifier since
 * this one began. The name is the part of the email before the @, or for a phone number ending in
 * 4567 "Customer 4567".
 */
function register({ channel, identifier, newPassword: password }: Flow): Account {
  if (findAccount(channel, identifier)) refuseStep('invalid_step');
  const displayName = channel === 'email' ? identifier.replace(/@.*/, '') : `Customer ${identifier.slice(-4)}`;
  return addAccount({ displayName, [channel]: identifier, password });
}

/** A code can be sent only to a customer with an account, or after a new customer has chosen a password. */
function checkPurpose({ account, newPassword }: Flow, purpose: unknown): void {
  const isReady = account ? purpose === 'login' : purpose === 'register' && newPassword;
  if (!isReady) refuseStep('invalid_step');
}

/** "a***@velmora.example", "+12***01" */
const mask = (identifier: string) =>
  identifier.replace(identifier.includes('@') ? /(?<=^.).*(?=@)/ : /(?<=^...).*(?=..$)/, '***');
