/*
 * Runs the app's sign-in controller and repositories against a sandbox server over HTTP, without a
 * screen. One server serves the whole file and is reset before each test. Opening the app clears
 * the shared session, and the controller fills it again when a sign-in succeeds, so tests read the
 * outcome from there. The helpers steer the sandbox, enter an identity and solve the puzzle.
 */
import { startSandbox } from '../sandbox/server';
import type { AuthFlowSession } from '@/core/contracts/authFlow';
import { createAuthFlowController } from '@/core/state/authFlow';
import { createHttpClient } from '@/backend/client/http';
import { createAdminHandoffRepository } from '@/backend/repositories/adminHandoff';
import { createAuthFlowRepository } from '@/backend/repositories/authFlow';

let sandbox: Awaited<ReturnType<typeof startSandbox>>;
/**
 * Written when the controller accepts a session and read for the token of each request.
 */
let session: AuthFlowSession | undefined;

beforeAll(async () => {
  jest.spyOn(console, 'log').mockReturnValue();
  sandbox = await startSandbox();
});
afterAll(() => sandbox.close());
// Codes, accounts and changed passwords would otherwise leak from one test into the next.
beforeEach(() => steer('POST reset'));

/**
 * Takes method and path in one string: "GET codes" asks for /__sandbox/codes with GET.
 */
async function steer(request: string, body?: object) {
  const [method, path] = request.split(' ');
  const answer = await fetch(`${sandbox.url}/__sandbox/${path}`, { method, body: body && JSON.stringify(body) });
  // An answer without a body becomes null, since JSON.parse would throw on it.
  return JSON.parse((await answer.text()) || 'null');
}

const lastCode = async () => (await steer('GET codes')).at(-1).code;

/** The app's real controller and repository, with nobody signed in. */
async function open() {
  // A second opening within a test therefore starts signed out, with a new controller but the same
  // backend.
  session = undefined;
  // The token is looked up when it is needed, so the client notices a session that is accepted
  // later.
  const client = createHttpClient({ baseUrl: sandbox.url, tenantId: '000000', getToken: () => session?.accessToken });
  const repository = createAuthFlowRepository(client, { passwordResetRedirectUri: 'velmora-native://auth/reset-password' });
  const acceptSession = async (accepted: AuthFlowSession) => void (session = accepted);
  // The delay for feedback is skipped to keep the tests fast.
  const controller = createAuthFlowController({ repository, acceptSession, feedbackDelay: async () => {} });
  await controller.getState().initialize();
  controller.getState().setConsent(true);
  return { state: controller.getState, repository, client };
}

type Opened = Awaited<ReturnType<typeof open>>;

async function identify({ state }: Opened, identifier: string) {
  // The channel has to fit before the identifier is set and submitted.
  if (identifier.startsWith('+')) state().setChannel('phone');
  state().setIdentifier(identifier);
  await state().submitIdentity();
}

/**
 * The second parameter misses the right position on purpose, so -30 gives a wrong answer.
 */
async function solvePuzzle({ state }: Opened, besideBy = 0) {
  const { positionX } = await steer('GET puzzle');
  await state().solveCaptcha(positionX + besideBy, 900);
}

test('a new customer registers with a code, enters an invitation code, and signs in with the password', async () => {
  const first = await open();
  await identify(first, 'Ann@velmora.example');
  await first.state().submitPassword('password1');
  await solvePuzzle(first);
  expect(first.state()).toMatchObject({ phase: 'otp', otp: { maskedTarget: 'a***@velmora.example' } });
  await first.state().submitOtp(await lastCode());
  expect(session).toMatchObject({ displayName: 'ann', isNewCustomer: true });

  await first.state().submitInvitation('vm9999');
  // A wrong invitation code keeps the customer in this phase, where another one can be entered.
  expect(first.state()).toMatchObject({ phase: 'invitation', errorCode: 'invitation_invalid' });
  await first.state().submitInvitation('demo01');
  expect(first.state().phase).toBe('complete');

  // Kept here because the next opening clears the session.
  const { customerId } = session!;
  const second = await open();
  // A space in front and a small letter instead of a capital still have to lead to the same
  // account.
  await identify(second, ' ann@velmora.example');
  await second.state().submitPassword('password2');
  expect(second.state()).toMatchObject({ phase: 'password_login', errorCode: 'invalid_credentials' });
  await second.state().submitPassword('password1');
  expect(second.state().phase).toBe('complete');
  expect(session).toMatchObject({ customerId, isNewCustomer: false });
});

test('refuses wrong, early, expired and repeated answers', async () => {
  const opened = await open();
  const { state, repository } = opened;
  await identify(opened, '+12025550101');
  await state().useOneTimeCode();
  await solvePuzzle(opened, -30);
  expect(state().errorCode).toBe('captcha_invalid');
  await solvePuzzle(opened);
  // The right position comes too late: the wrong answer has used this puzzle up, and a fresh one
  // is needed.
  expect(state().errorCode).toBe('captcha_expired');

  await state().refreshCaptcha();
  await solvePuzzle(opened);
  await state().submitOtp('000000');
  expect(state().errorCode).toBe('otp_invalid');
  // Asking for another code right after the first is refused, and the first code stays valid.
  await state().resendOtp();
  expect(state().errorCode).toBe('rate_limited');

  // Kept before the sign-in, so that exactly the same answer can be sent a second time.
  const { flow, otp } = state();
  const answer = { challengeId: otp!.challengeId, code: await lastCode() };
  await state().submitOtp(answer.code);
  expect(session?.customerId).toBe('1');
  await expect(repository.verifyOtp(flow!.flowId, answer)).rejects.toMatchObject({ code: 'invalid_step' });

  // Gives new sign-in flows no time at all, so the flow has expired when the password arrives.
  await steer('POST seed', { scenario: 'sign-in-times', flow: 0 });
  await identify(opened, '+12025550101');
  await state().submitPassword('velmora2026');
  expect(state().errorCode).toBe('flow_expired');
});

test('another service signs its customer in once for each return', async () => {
  const { state } = await open();
  const started = await state().beginOAuth('google', 'velmora-native://auth/callback');
  // The sandbox is reached over plain HTTP, so the address is changed before it is fetched.
  const page = started!.authorizeUrl.replace('https:', 'http:');
  expect(await (await fetch(page)).text()).toContain('Continue as Robin Vale');
  const returned = await (await fetch(`${page}/allow`, { method: 'POST' })).text();
  // The page that would return to the app carries the ticket, which is read from its text.
  const ticket = /ticket=([\w-]+)/.exec(returned)![1]!;

  await state().finishOAuth(ticket, started!.state);
  expect(session).toMatchObject({ displayName: 'Robin Vale', isNewCustomer: true });
  const again = await open();
  // Gives the second controller the same started sign-in, so the state fits and what is refused is
  // the used ticket.
  again.state().resumeOAuth({ ...started!, nextPath: '/' });
  await again.state().finishOAuth(ticket, started!.state);
  expect(again.state().errorCode).toBe('oauth_invalid');
});

test('a link replaces a forgotten password, and works once', async () => {
  const opened = await open();
  // The capital letter is part of the case: the account is found all the same.
  await opened.repository.requestPasswordReset('Demo@velmora.example');
  const token = await lastCode();
  await opened.repository.resetPassword(token, 'remembered');
  // The first reset has used the token up, so this one fails and the password stays "remembered".
  await expect(opened.repository.resetPassword(token, 'again-and-again')).rejects.toMatchObject({
    code: 'CUSTOMER_PASSWORD_RESET_INVALID',
  });
  await identify(opened, 'demo@velmora.example');
  await opened.state().submitPassword('remembered');
  expect(session?.customerId).toBe('1');
});

test('a link from the staff signs its customer in once', async () => {
  const { client } = await open();
  const { token } = await steer('POST seed', { scenario: 'staff-link', customerId: '2' });
  const handoff = createAdminHandoffRepository(client);
  // Redeeming gives the session of customer 2 once; the same token is then refused.
  await expect(handoff.redeem(token)).resolves.toMatchObject({ customerId: '2', displayName: 'Lin Demo' });
  await expect(handoff.redeem(token)).rejects.toMatchObject({ messageKey: 'errors.http.badRequest' });
});
