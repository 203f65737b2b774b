/*
 * Tests the sign-in in steps: the request of each operation, the reading of its answer and the
 * errors shown to the customer. `run` creates a repository around a scripted client and performs
 * one operation. The tables start from the complete records at the top and change as little as
 * possible, so that a refusal has one cause. The failures tested here reach the caller as an
 * `AuthFlowError` with a code and a sentence.
 */
import type { HttpClientOptions } from '@/backend/client/http';
import { envelope, refusal, scriptedClient } from '@/backend/client/scripted';
import { createAuthFlowRepository } from '@/backend/repositories/authFlow';
import type { AuthFlowRepository } from '@/core/contracts/authFlow';

const later = '2026-07-01T12:00:00Z';
const session = {
  customerId: 42,
  displayName: 'Ann',
  accessToken: 'secret',
  expiresAt: later,
  isNewCustomer: false,
  invitationEligible: false,
};
/**
 * The slash in the flow id must be encoded as f%2F1, or it would add a path segment.
 */
const flow = { flowId: 'f/1', channel: 'email', maskedTarget: 'a***@example.com', nextStep: 'otp', expiresAt: later };
/**
 * The piece just fits: pieceY 0 plus pieceHeight 160 is the height of 160. A shift by one pixel is
 * therefore enough to make it stick out.
 */
const captcha = {
  challengeId: 'c1',
  backgroundImage: 'data:image/png;base64,AAAA',
  pieceImage: 'data:image/webp;base64,AA==',
  width: 320,
  height: 160,
  pieceWidth: 48,
  pieceHeight: 160,
  pieceY: 0,
  expiresAt: later,
};
const oauth = { flowId: 'o1', state: 's1', authorizeUrl: 'https://id.example.com/authorize?a=b', expiresAt: later };
/**
 * These password limits are accepted; a minimum of 6 is refused further down.
 */
const configuration = {
  channels: ['email', 'phone'],
  otpChannels: ['email'],
  providers: [{ id: 'google', name: 'Google' }],
  passwordPolicy: { minLength: 8, maxLength: 128 },
  policyVersion: '3',
};

type Ask = (repository: AuthFlowRepository) => Promise<unknown>;

/** Runs one operation with a backend that gives this answer to every request. */
function run(ask: Ask, answer: unknown, options: Partial<HttpClientOptions> = {}) {
  // There is a token by default, so that the tests can see which requests leave it out.
  const { client, sent } = scriptedClient({ '*': answer }, { getToken: () => 'token', ...options });
  const repository = createAuthFlowRepository(client, { passwordResetRedirectUri: 'app://reset' });
  return { sent, result: ask(repository) };
}

/**
 * The address must go out trimmed and in lower case.
 */
const start: Ask = (r) =>
  r.start({ channel: 'email', identifier: ' Ann@Example.COM ', consentAccepted: true, policyVersion: '3' });
/**
 * A phone number loses its outer spaces only and goes out as '+1 202'.
 */
const startByPhone: Ask = (r) => r.start({ channel: 'phone', identifier: ' +1 202 ', consentAccepted: true, policyVersion: '3' });
const createCaptcha: Ask = (r) => r.createCaptcha('f/1', 'login');
const startOAuth: Ask = (r) =>
  r.startOAuth({ provider: 'google', redirectUri: 'app://auth', consentAccepted: true, policyVersion: '3' });
const verifyOtp: Ask = (r) => r.verifyOtp('f/1', { challengeId: 'c', code: '123456' });
const resetPassword: Ask = (r) => r.resetPassword('t', 'password1');

test.each<[string, Ask, unknown, unknown]>([
  ['GET /flow-config', (r) => r.configuration(), configuration, undefined],
  ['POST /flows', start, flow, { channel: 'email', identifier: 'ann@example.com', consentAccepted: true, policyVersion: '3' }],
  ['POST /flows', startByPhone, flow, { channel: 'phone', identifier: '+1 202', consentAccepted: true, policyVersion: '3' }],
  ['POST /flows/f%2F1/registration', (r) => r.registerPassword('f/1', 'p'), flow, { password: 'p' }],
  ['POST /flows/f%2F1/password', (r) => r.signInWithPassword('f/1', 'p'), flow, { password: 'p' }],
  ['POST /flows/f%2F1/captcha', createCaptcha, captcha, { purpose: 'login' }],
  [
    'POST /flows/f%2F1/captcha/verify',
    (r) => r.verifyCaptcha('f/1', { challengeId: 'c', positionX: 1.5, elapsedMs: 900 }),
    { captchaProof: 'p' },
    { challengeId: 'c', positionX: 1.5, elapsedMs: 900 },
  ],
  [
    'POST /flows/f%2F1/captcha/report',
    (r) => r.reportCaptcha('f/1', { challengeId: null, reason: 'load_failed', details: '' }),
    { accepted: true },
    { challengeId: null, reason: 'load_failed', details: '' },
  ],
  [
    'POST /flows/f%2F1/otp',
    (r) => r.sendOtp('f/1', { purpose: 'login', captchaProof: 'p' }),
    { challengeId: 'c', maskedTarget: 'a***', expiresAt: later, resendAvailableAt: later },
    { purpose: 'login', captchaProof: 'p' },
  ],
  ['POST /flows/f%2F1/otp/verify', verifyOtp, flow, { challengeId: 'c', code: '123456' }],
  [
    'POST /oauth/start',
    startOAuth,
    oauth,
    { provider: 'google', redirectUri: 'app://auth', consentAccepted: true, policyVersion: '3' },
  ],
  [
    'POST /oauth/complete',
    (r) => r.completeOAuth({ flowId: 'o', ticket: 't', state: 's' }),
    { ...session, customerId: '42' },
    { flowId: 'o', ticket: 't', state: 's' },
  ],
  ['POST /invitations', (r) => r.bindInvitation('ABC123'), { status: 'already_bound' }, { code: 'ABC123' }],
])('%s sends its request and returns its record', async (name, ask, answer, body) => {
  // The extra field shows that the answer is read field by field: if it were passed on, `toEqual`
  // would fail.
  const { sent, result } = run(ask, envelope({ ...Object(answer), more: 'is dropped' }));
  expect(await result).toEqual(answer);
  expect(sent.map(({ method, path }) => `${method} ${path}`)).toEqual([name.replace(' ', ' /client/auth')]);
  // Comparing the JSON texts also checks the order of the keys. For the GET both sides are
  // undefined.
  expect(JSON.stringify(sent[0]?.body)).toBe(JSON.stringify(body));
  // without a token, a refusal during the sign-in can't sign out the current customer
  expect('Authorization' in (sent[0]?.headers ?? {})).toBe(name === 'POST /invitations');
});

test('requests a reset link that opens the app, and sets the new password', async () => {
  // The link back to the app comes from the options of the repository, not from the caller, and
  // the backend's message isn't returned.
  const asked = run((r) => r.requestPasswordReset(' Ann@Example.com'), envelope({ message: 'sent' }));
  await expect(asked.result).resolves.toBeUndefined();
  expect(asked.sent[0]?.body).toEqual({ email: 'ann@example.com', redirectUri: 'app://reset' });

  // The customer id may be a text or a number here. These answers come without an envelope, which
  // is accepted too.
  for (const customerId of ['7', 7]) await expect(run(resetPassword, { customerId }).result).resolves.toBeUndefined();
});

// All these answers must end in the same error. 'constructor' is a name that plain objects
// inherit, so a careless lookup in a table of steps would find it. pieceY 1 plus the height 160
// gives 161, one more than the puzzle has. With width 4097 the piece still fits, so the size alone
// is refused. For a reset, '007' is no proper id, although '7' is accepted above.
test.each<[string, Ask, unknown]>([
  ['another password policy', (r) => r.configuration(), { ...configuration, passwordPolicy: { minLength: 6, maxLength: 128 } }],
  ['an unknown channel', (r) => r.configuration(), { ...configuration, channels: ['sms'] }],
  ['a session before the end', start, { ...flow, session }],
  ['an end without a session', start, { ...flow, nextStep: 'complete' }],
  ['an unknown step', start, { ...flow, nextStep: 'constructor' }],
  ['a date that is none', start, { ...flow, expiresAt: 'soon' }],
  ...[4.2, true, '', '  '].map((customerId): [string, Ask, unknown] => [
    `the customer id ${customerId}`,
    start,
    { ...flow, nextStep: 'complete', session: { ...session, customerId } },
  ]),
  ['a piece as wide as the puzzle', createCaptcha, { ...captcha, pieceWidth: 320 }],
  ['a piece that sticks out', createCaptcha, { ...captcha, pieceY: 1 }],
  ['a puzzle of 4097 pixels', createCaptcha, { ...captcha, width: 4097 }],
  ['an animated picture', createCaptcha, { ...captcha, pieceImage: 'data:image/gif;base64,AAAA' }],
  ['a picture that ends the data URL', createCaptcha, { ...captcha, pieceImage: 'data:image/png;base64,AA"onload' }],
  ['a provider without encryption', startOAuth, { ...oauth, authorizeUrl: 'http://id.example.com' }],
  ['a provider with a user name', startOAuth, { ...oauth, authorizeUrl: 'https://me@id.example.com' }],
  ['a refused invitation', (r) => r.bindInvitation('ABC123'), { status: 'rejected' }],
  ['a reset request without a message', (r) => r.requestPasswordReset('a@example.com'), {}],
  ...['0', '007', 0, -1, 7.5].map((customerId): [string, Ask, unknown] => [
    `a reset for the customer ${customerId}`,
    resetPassword,
    { customerId },
  ]),
  ['nothing', start, null],
])('refuses %s', async (_, ask, answer) => {
  await expect(run(ask, envelope(answer)).result).rejects.toMatchObject({
    name: 'AuthFlowError',
    code: 'invalid_response',
    message: 'The service returned an incomplete response. Please try again.',
  });
});

test('accepts a missing session in a step before the last one', async () => {
  // `toEqual` treats an undefined field as absent, but not a null one, so the result must not keep
  // the null session.
  await expect(run(start, { ...flow, session: null }).result).resolves.toEqual(flow);
});

// A flow id becomes part of the path, where '..' would mean the parent folder and '' an empty
// segment. Such an id must fail before anything is sent, with the same code as a bad answer.
test.each(['', ' ', '..'])('sends nothing for the flow "%s"', async (flowId) => {
  const { sent, result } = run((r) => r.registerPassword(flowId, 'password1'), flow);
  await expect(result).rejects.toMatchObject({ code: 'invalid_response' });
  expect(sent).toEqual([]);
});

/**
 * `fetch` reports a lost connection as a rejected TypeError, and this imitates it.
 */
const unreachable = () => Promise.reject(new TypeError('no network'));
const general = 'This request could not be completed. Please try again.';

// The code may be nested under `error` or stand at the top of the body. A code without a sentence
// of its own, such as 'constructor', is kept but shown with the general text. 'Broken' from the
// envelope must not reach the customer, and without a usable code the failure is named
// 'request_failed'.
test.each([
  [
    'a nested code',
    refusal(429, { error: { code: 'rate_limited', retryAt: later } }),
    {},
    'rate_limited',
    'Please wait before trying again.',
  ],
  ['a plain code', refusal(409, { code: 'otp_invalid' }), {}, 'otp_invalid', 'The code is incorrect. Please try again.'],
  ['an unknown code', refusal(409, { code: 'constructor' }), {}, 'constructor', general],
  ['an envelope', { code: 500, msg: 'Broken' }, {}, 'request_failed', general],
  ['no code', refusal(503), {}, 'request_failed', general],
  [
    'no network',
    null,
    { fetchImpl: unreachable },
    'network_unavailable',
    'Connection failed. Check your connection and try again.',
  ],
])('explains a failure with %s', async (_, answer, options, code, message) => {
  // Only the rate limit carries a time, taken from its nested answer; the other rows expect none.
  const expected = { name: 'AuthFlowError', code, message, retryAt: code === 'rate_limited' ? later : undefined };
  await expect(run(start, answer, options).result).rejects.toMatchObject(expected);
});
