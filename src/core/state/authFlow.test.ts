/*
 * Runs the sign-in controller against a backend that answers only when a test lets it, so the
 * state between a question and its answer can be checked. `open` puts a controller into a given
 * state; a test starts a step without awaiting it, settles the pending call with `answer` or
 * `fail`, and reads the result from `state()`. The names in `asked` prove that refused or ignored
 * steps called neither the backend nor the session store. The fixtures are shared, and tests
 * spread them to change single fields.
 */
import type { AuthFlowRepository } from '@/core/contracts/authFlow';
import { createAuthFlowController } from '@/core/state/authFlow';
import type { AuthFlowController, AuthFlowState } from '@/core/state/authFlowState';

/**
 * Ten minutes ahead, far enough that nothing with this expiry runs out during a test.
 */
const later = new Date(Date.now() + 600_000).toISOString();
const earlier = new Date(Date.now() - 1000).toISOString();

/**
 * The refusals below build on the gaps in this configuration: no phone channel, no channel for
 * one-time codes, and no provider besides Google.
 */
const configuration = {
  channels: ['email'],
  otpChannels: [],
  providers: [{ id: 'google', name: 'Google' }],
  passwordPolicy: { minLength: 8, maxLength: 128 },
  policyVersion: '3',
} satisfies AuthFlowState['configuration'];
const flow = {
  flowId: 'f',
  channel: 'email',
  maskedTarget: 'a***',
  expiresAt: later,
  nextStep: 'otp',
} satisfies AuthFlowState['flow'];
const captcha = {
  challengeId: 'puzzle',
  backgroundImage: '',
  pieceImage: '',
  width: 300,
  height: 150,
  pieceWidth: 50,
  pieceHeight: 50,
  pieceY: 0,
  expiresAt: later,
};
/**
 * A new code may be requested at once because `resendAvailableAt` has passed. The rate limit case
 * replaces it with `later`.
 */
const otp = { challengeId: 'code', maskedTarget: 'a***', expiresAt: later, resendAvailableAt: earlier };
const session = {
  customerId: '1',
  displayName: 'Ann',
  accessToken: 't',
  expiresAt: later,
  isNewCustomer: true,
  invitationEligible: true,
};
/**
 * `finishOAuth` gets 's' as its second argument in the tests, and it must equal this `state` to be
 * accepted.
 */
const oauth = { flowId: 'o', state: 's', expiresAt: later, nextPath: '/cart' };
/**
 * The spaces around the address are intended: the call to `start` must receive it without them.
 */
const consenting = { configuration, identifier: ' ann@example.com ', consentAccepted: true };

type Held = { name: string; input: unknown[]; resolve(value: unknown): void; reject(failure: unknown): void };

/** A controller whose backend, session store and delays wait until the test lets them answer. */
function open(state: Partial<AuthFlowState> = {}, options: { feedbackDelay?: undefined } = {}) {
  const held: Held[] = [];
  const asked: string[] = [];
  // Every call is noted in `asked` for good, while `held` loses it once it is settled.
  // `Promise<never>` fits whatever result type the controller expects, which is why `resolve`
  // needs the cast.
  const hold =
    (name: string) =>
    (...input: unknown[]) => {
      asked.push(name);
      return new Promise<never>((resolve, reject) => held.push({ name, input, resolve: resolve as Held['resolve'], reject }));
    };
  // Any method name gives a held function, so the tests need no list of the repository's methods.
  const repository = new Proxy({} as AuthFlowRepository, { get: (_, name) => hold(String(name)) });
  const acceptSession = hold('acceptSession');
  // `options` comes last so that an explicit `undefined` replaces the held delay, and the
  // controller's own delay runs.
  const controller = createAuthFlowController({ repository, acceptSession, feedbackDelay: hold('delay'), ...options });
  controller.setState(state);

  const take = (name: string) => {
    const index = held.findIndex((call) => call.name === name);
    // Without the check for a negative index, `splice(-1, 1)` would take the last pending call,
    // and a test would settle the wrong one.
    const [call] = index < 0 ? [] : held.splice(index, 1);
    if (!call) throw new Error(`Nobody asked for ${name}, only for ${asked.join(', ')}`);
    return call;
  };
  return {
    asked,
    state: controller.getState,
    /** Answers the oldest pending call of this name, and returns its arguments. */
    async answer(name: string, value?: unknown) {
      const { input, resolve } = take(name);
      resolve(value);
      // Lets the controller run on to its next call or its final state before the test looks at
      // it.
      await settled();
      return input;
    },
    async fail(name: string, failure: unknown) {
      take(name).reject(failure);
      await settled();
    },
  };
}

/**
 * Pending promise callbacks run before `setImmediate` fires, so a chain of awaits that needs no
 * further answer has finished by then.
 */
const settled = () => new Promise((resolve) => setImmediate(resolve));

test('registers with a password, a puzzle, a code and an invitation', async () => {
  const { state, answer } = open(consenting);
  // The promise ends only after the held calls are answered, so awaiting it here would block the
  // test.
  void state().submitIdentity();
  const entered = { channel: 'email', identifier: 'ann@example.com', consentAccepted: true, policyVersion: '3' };
  expect(await answer('start', { ...flow, nextStep: 'register_password' })).toEqual([entered]);

  void state().submitPassword('password1');
  expect(await answer('registerPassword', { ...flow, nextStep: 'captcha' })).toEqual(['f', 'password1']);
  expect(await answer('createCaptcha', captcha)).toEqual(['f', 'register']);

  // 250 is the rightmost place for the piece: the puzzle is 300 wide and the piece 50.
  void state().solveCaptcha(250, 900);
  expect(await answer('verifyCaptcha', { captchaProof: 'proof' })).toEqual([
    'f',
    { challengeId: 'puzzle', positionX: 250, elapsedMs: 900 },
  ]);
  // The solved puzzle stays visible while the code is being sent. The page changes only after both
  // `sendOtp` and the delay have been answered.
  expect(state()).toMatchObject({ phase: 'captcha', captchaVerified: true });
  expect(await answer('sendOtp', otp)).toEqual(['f', { purpose: 'register', captchaProof: 'proof' }]);
  await answer('delay');
  expect(state()).toMatchObject({ phase: 'otp', otp, captcha: null, otpDeliveryCount: 1 });

  void state().submitOtp('123456');
  await answer('verifyOtp', { ...flow, nextStep: 'complete', session });
  expect(state().phase).toBe('completing');
  // The second argument is a function that tells the session store whether this attempt is still
  // the current one.
  expect(await answer('acceptSession')).toEqual([session, expect.any(Function)]);
  // The invitation page appears because the session has `invitationEligible: true`. The flow and
  // the code are cleared, as they are used up.
  expect(state()).toMatchObject({ phase: 'invitation', flow: null, otp: null, busy: false });

  void state().submitInvitation(' abc123 ');
  // The code is trimmed but keeps its case, unlike one passed to `initialize`, which is stored in
  // capitals.
  expect(await answer('bindInvitation')).toEqual(['abc123']);
  expect(state()).toMatchObject({ phase: 'invitation', invitationAccepted: true });
  await answer('delay');
  expect(state()).toMatchObject({ phase: 'complete', busy: false, error: null });
});

test('after a change of the agreement, the customer accepts the new version', async () => {
  const { state, answer, fail } = open(consenting);
  void state().submitIdentity();
  await fail('start', Object.assign(new Error('The agreement has changed.'), { code: 'policy_version_mismatch' }));
  // The failure made the controller load the configuration again by itself. Consent is withdrawn
  // because it was given for version 3, while the message stays visible.
  await answer('configuration', { ...configuration, policyVersion: '4' });
  expect(state()).toMatchObject({ consentAccepted: false, busy: false, error: 'The agreement has changed.' });
  state().setConsent(true);
  void state().submitIdentity();
  expect(await answer('start', flow)).toMatchObject([{ policyVersion: '4' }]);
});

test('sends the code at once, but shows its page at least 450 ms after the puzzle', async () => {
  // `settled` relies on the real `setImmediate`; with a fake one, `answer` would never return.
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const { state, answer } = open({ flow, captcha, phase: 'captcha' }, { feedbackDelay: undefined });
  void state().solveCaptcha(0, 0);
  await answer('verifyCaptcha', { captchaProof: 'proof' });
  await answer('sendOtp', otp);
  // Both answers are in and no fake time has passed yet, so only the delay holds the page back:
  // 449 ms is too early, one more is enough.
  await jest.advanceTimersByTimeAsync(449);
  expect(state().phase).toBe('captcha');
  await jest.advanceTimersByTimeAsync(1);
  expect(state().phase).toBe('otp');
  jest.useRealTimers();
});

type Act = (state: AuthFlowController) => unknown;

// Each row has the state before, the step, and the expected code and message. The three mapped
// rows cover an authorization that is missing, has another `state`, or has expired.
test.each<[Partial<AuthFlowState>, Act, string, string]>([
  [
    { consentAccepted: true },
    (s) => s.submitIdentity(),
    'configuration_unavailable',
    'Sign-in options could not be loaded. Please retry.',
  ],
  [
    { configuration },
    (s) => s.submitIdentity(),
    'policy_required',
    'Please accept the agreement and privacy policy to continue.',
  ],
  [
    { ...consenting, channel: 'phone', identifier: '+12025550101' },
    (s) => s.submitIdentity(),
    'invalid_identifier',
    'Enter a valid email address or international phone number.',
  ],
  [
    { flow, phase: 'register_password' },
    (s) => s.submitPassword('onlyletters'),
    'password_policy_failed',
    'Use 8–128 characters, including letters and numbers.',
  ],
  [{ flow, phase: 'password_login' }, (s) => s.submitPassword(''), 'password_policy_failed', 'Enter your password.'],
  [
    { ...consenting, flow, phase: 'password_login' },
    (s) => s.useOneTimeCode(),
    'delivery_unavailable',
    'One-time code delivery is currently unavailable.',
  ],
  [
    { flow, phase: 'captcha', captcha: { ...captcha, expiresAt: earlier } },
    (s) => s.solveCaptcha(1, 1),
    'captcha_expired',
    'The security check expired. Refresh the puzzle.',
  ],
  [
    { flow, phase: 'otp', otp: { ...otp, expiresAt: earlier } },
    (s) => s.submitOtp('123456'),
    'otp_expired',
    'Code expired. Request a new code to continue.',
  ],
  [
    { flow, phase: 'otp', otp: { ...otp, resendAvailableAt: later } },
    (s) => s.resendOtp(),
    'rate_limited',
    'Please wait before requesting another code.',
  ],
  [
    { configuration },
    (s) => s.beginOAuth('google', 'app://'),
    'policy_required',
    'Please accept the agreement and privacy policy to continue.',
  ],
  [consenting, (s) => s.beginOAuth('apple', 'app://'), 'oauth_failed', 'This sign-in provider is unavailable.'],
  ...[{ oauth: null }, { oauth: { ...oauth, state: 'another' } }, { oauth: { ...oauth, expiresAt: earlier } }].map(
    (state): [Partial<AuthFlowState>, Act, string, string] => [
      state,
      (s) => s.finishOAuth('ticket', 's'),
      'oauth_failed',
      'This authorization could not be verified. Please start again.',
    ],
  ),
  [{ phase: 'invitation' }, (s) => s.submitInvitation('abc-12'), 'invitation_invalid', 'Enter a 6-character invitation code.'],
])('refuses without asking the backend (%#)', async (before, act, errorCode, error) => {
  const { state, asked } = open(before);
  await act(state());
  // A refused step leaves the customer on the same page; a row without a phase starts at `entry`.
  expect(state()).toMatchObject({ errorCode, error, busy: false, phase: before.phase ?? 'entry' });
  expect(asked).toEqual([]);
});

/**
 * `as const` keeps the phase as the literal 'captcha'. As a plain string it wouldn't fit the state
 * type.
 */
const solving = { flow, captcha, phase: 'captcha' } as const;

// Unlike the refusals above, these steps don't even show a message. NaN needs its own case because
// comparisons with it are false, so a test for "below 0 or above 250" would let it through.
test.each<[string, Partial<AuthFlowState>, Act]>([
  ['a second press', { ...consenting, busy: true }, (s) => s.submitIdentity()],
  ['a password on another page', { flow }, (s) => s.submitPassword('password1')],
  ['a piece beyond the puzzle', solving, (s) => s.solveCaptcha(251, 1)],
  ['a piece that is nowhere', solving, (s) => s.solveCaptcha(Number.NaN, 1)],
  ['a code of five digits', { flow, otp, phase: 'otp' }, (s) => s.submitOtp('12345')],
  ['a code with letters', { flow, otp, phase: 'otp' }, (s) => s.submitOtp('12345a')],
  ['a report that is too long', solving, (s) => s.reportCaptcha('other', 'a'.repeat(401))],
  ['a report about no puzzle', { ...solving, captcha: null }, (s) => s.reportCaptcha('other', '')],
  ['a session that nobody waits for', { phase: 'session_error' }, (s) => s.retrySession()],
  ['a late return from the provider', {}, (s) => s.resumeOAuth({ ...oauth, expiresAt: earlier })],
  ['a return during another step', { busy: true }, (s) => s.resumeOAuth(oauth)],
])('ignores %s', async (_, before, act) => {
  const { state, asked } = open(before);
  const unchanged = state();
  await act(unchanged);
  // `toBe` compares identity, so even replacing the state with an equal copy would fail.
  expect(state()).toBe(unchanged);
  expect(asked).toEqual([]);
});

/** The step, the call that it waits for, and what the customer does in the meantime. */
test.each<[string, Partial<AuthFlowState>, Act, string, unknown, Act]>([
  ['another address is typed', consenting, (s) => s.submitIdentity(), 'start', flow, (s) => s.setIdentifier('b')],
  ['the other channel is chosen', consenting, (s) => s.submitIdentity(), 'start', flow, (s) => s.setChannel('phone')],
  ['consent is withdrawn', consenting, (s) => s.beginOAuth('google', ''), 'startOAuth', oauth, (s) => s.setConsent(false)],
  ['the puzzle is closed', { flow, phase: 'captcha' }, (s) => s.refreshCaptcha(), 'createCaptcha', captcha, (s) => s.back()],
  [
    'the puzzle is reported',
    { flow, phase: 'captcha' },
    (s) => s.reportCaptcha('load_failed', ''),
    'reportCaptcha',
    { accepted: false },
    (s) => s.back(),
  ],
  [
    'the provider is left',
    { oauth, phase: 'oauth' },
    (s) => s.finishOAuth('t', 's'),
    'completeOAuth',
    session,
    (s) => s.cancel(),
  ],
  [
    'the invitation is skipped',
    { phase: 'invitation' },
    (s) => s.submitInvitation('abc123'),
    'bindInvitation',
    {},
    (s) => s.skipInvitation(),
  ],
])('when %s, ignores the late answer', async (_, before, act, question, value, interrupt) => {
  // Each case runs twice with a new controller, because a late failure must be ignored just like a
  // late success. For `fail`, the same value serves as the reason.
  for (const late of ['answer', 'fail'] as const) {
    const opened = open(before);
    const result = act(opened.state());
    interrupt(opened.state());
    const left = opened.state();
    // The interruption itself ends the waiting, so the customer can act before the old call
    // returns.
    expect(left).toMatchObject({ busy: false, captchaReportBusy: false });
    await opened[late](question, value);
    expect(opened.state()).toBe(left);
    expect(await result).toBeFalsy();
    // A late success must not start the next call either, such as `acceptSession` after
    // `completeOAuth`.
    expect(opened.asked).toEqual([question]);
  }
});

test('doesn’t need the session of a discarded attempt', async () => {
  const { state, answer } = open({ oauth, phase: 'oauth' });
  void state().finishOAuth('t', 's');
  await answer('completeOAuth', session);
  // The customer leaves after the provider has confirmed but before the session is stored.
  // `isCurrent` is called afterwards and must see that change.
  state().back();
  const [, isCurrent] = await answer('acceptSession');
  expect((isCurrent as () => boolean)()).toBe(false);
  expect(state().phase).toBe('entry');
});

test('tries again to store a session that could not be stored', async () => {
  const { state, answer, fail } = open({ oauth, phase: 'oauth' });
  void state().finishOAuth('t', 's');
  await answer('completeOAuth', { ...session, invitationEligible: false });
  // An error without a `code` gets `request_failed`, and its message is shown as it is.
  await fail('acceptSession', new Error('INVALID_AUTH_SESSION'));
  expect(state()).toMatchObject({
    phase: 'session_error',
    error: 'INVALID_AUTH_SESSION',
    errorCode: 'request_failed',
    busy: false,
  });

  void state().retrySession();
  // The retry hands over the session received before, without another `completeOAuth`. It ends at
  // `complete` because this session isn't eligible for an invitation.
  expect((await answer('acceptSession'))[0]).toMatchObject({ customerId: '1' });
  expect(state()).toMatchObject({ phase: 'complete', error: null });
});

test('a failed step shows the reason, and when the customer can try again', async () => {
  const { state, fail } = open({ flow, otp, phase: 'otp' });
  void state().submitOtp('123456');
  await fail('verifyOtp', Object.assign(new Error('The code is incorrect.'), { code: 'otp_invalid', retryAt: later }));
  expect(state()).toMatchObject({
    phase: 'otp',
    error: 'The code is incorrect.',
    errorCode: 'otp_invalid',
    retryAt: later,
    busy: false,
  });
});

test('every new code needs a new puzzle, and closing the puzzle leads back to the old code', async () => {
  const { state, answer } = open({ flow, otp, otpDeliveryCount: 1, phase: 'otp' });
  void state().resendOtp();
  await answer('createCaptcha', captcha);
  // The first code remains usable: `otp` and `flow` survive, and only the puzzle is removed.
  state().back();
  expect(state()).toMatchObject({ phase: 'otp', otp, captcha: null, flow });

  void state().resendOtp();
  await answer('createCaptcha', captcha);
  void state().solveCaptcha(1, 1);
  await answer('verifyCaptcha', { captchaProof: 'proof' });
  await answer('sendOtp', { ...otp, challengeId: 'second' });
  await answer('delay');
  // Only a code that was sent raises the count, here from 1 to 2; the closed puzzle added nothing.
  expect(state()).toMatchObject({ phase: 'otp', otp: { challengeId: 'second' }, otpDeliveryCount: 2 });
});

test('closing a puzzle never leads back to an earlier attempt', async () => {
  const { state, answer } = open({ ...consenting, flow, otp, phase: 'otp' });
  void state().resendOtp();
  // Typing an address abandons the resend, whose puzzle is still pending. Closing the next puzzle
  // must therefore not return to the old code's page.
  state().setIdentifier('ann@example.com');
  void state().submitIdentity();
  await answer('start', { ...flow, nextStep: 'captcha' });
  state().back();
  expect(state().phase).toBe('password_login');
});

test('reports a puzzle that could not be loaded', async () => {
  const { state, answer, fail } = open({ flow, phase: 'captcha' });
  const accepted = state().reportCaptcha('load_failed', '');
  // A report with `load_failed` is accepted without a puzzle and sends `null` as its id, while the
  // reason `other` is ignored in that state.
  expect(await answer('reportCaptcha', { accepted: true })).toEqual([
    'f',
    { challengeId: null, reason: 'load_failed', details: '' },
  ]);
  expect(await accepted).toBe(true);

  const failed = state().reportCaptcha('load_failed', '');
  await fail('reportCaptcha', new Error());
  expect(await failed).toBe(false);
  // A failed report has its own error field, so it doesn't replace the error of the sign-in step.
  expect(state()).toMatchObject({ captchaReportError: 'Report couldn’t be sent', captchaReportBusy: false, error: null });
});

test('every visit starts again, and only the last one uses the configuration', async () => {
  const { state, answer, fail } = open();
  void state().initialize('/orders', 'abc123');
  expect(state()).toMatchObject({
    invalidationRevision: 0,
    configurationLoading: true,
    nextPath: '/orders',
    invitationCode: 'ABC123',
  });
  state().setIdentifier('ann');
  void state().initialize('//evil.example', 'no code');
  // A path that starts with two slashes would name another host, so it becomes '/'. An unusable
  // invitation code becomes empty.
  expect(state()).toMatchObject({ invalidationRevision: 2, identifier: '', nextPath: '/', invitationCode: '' });

  // This answers the first visit's request, the oldest one pending. The second visit still waits
  // for its own, so loading goes on.
  await answer('configuration', configuration);
  expect(state()).toMatchObject({ configuration: null, configurationLoading: true });
  await fail('configuration', new Error('offline'));
  expect(state()).toMatchObject({ errorCode: 'configuration_unavailable', configurationLoading: false });
});

test('continues after a restart of the app during a sign-in with another service', async () => {
  const { state, answer } = open();
  expect(state().resumeOAuth(oauth, '/cart', 'abc123')).toBe(true);
  expect(state()).toMatchObject({ phase: 'oauth', oauth, nextPath: '/cart', invitationCode: 'ABC123', invalidationRevision: 0 });
  void state().finishOAuth('ticket', 's');
  // The new controller never called `startOAuth`: the flow id comes from the record passed to
  // `resumeOAuth`.
  expect(await answer('completeOAuth', session)).toEqual([{ flowId: 'o', ticket: 'ticket', state: 's' }]);
});
