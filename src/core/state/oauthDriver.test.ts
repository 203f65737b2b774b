/*
 * Runs the provider sign-in from start to finish with a real controller, driver and continuation;
 * only the backend, the browser and the phone's storage are replaced. An answer can reach the
 * driver in two ways, as the result of the browser or through `handleCallback`, and the tests
 * cover both, also together, late and after a restart.
 */
import type { AuthFlowRepository } from '@/core/contracts/authFlow';
import { MOBILE_OAUTH_REDIRECT } from '@/core/state/appLinks';
import { createAuthFlowController } from '@/core/state/authFlow';
import { createOAuthDriver } from '@/core/state/oauthDriver';
import { createOAuthContinuation } from '@/core/state/oauthPending';
import { createMemoryStorage, OAUTH_PENDING_KEY } from '@/core/state/storage';

const RETURN = `${MOBILE_OAUTH_REDIRECT}?ticket=t1&state=s1`;
/**
 * The same answer with its parameters in another order, so comparing the two as text would not
 * show that they are equal.
 */
const SAME_RETURN = `${MOBILE_OAUTH_REDIRECT}?state=s1&ticket=t1`;
const expiresAt = '2099-01-01T00:00:00Z';

/** A phone. Its storage survives a `restart`, and `browser` decides how the provider's page ends. */
function createPhone() {
  const storage = createMemoryStorage();
  const remove = jest.spyOn(storage, 'removeItem');
  const kept = () => storage.getItem(OAUTH_PENDING_KEY);
  const completeOAuth = jest.fn(async () => ({ isNewCustomer: false }));
  const browser = jest.fn(async (): Promise<{ type: string; url?: string }> => ({ type: 'success', url: RETURN }));

  // The state s1 is the one that `RETURN` carries, which makes that answer belong to this sign-in.
  const startOAuth = jest.fn(async () => ({ flowId: 'f1', state: 's1', authorizeUrl: 'https://provider.example', expiresAt }));

  // Builds a new controller and driver on the old storage, so whatever they still know must come
  // from there. The mocks are shared, so their call counts span restarts.
  async function restart() {
    const repository = {
      configuration: async () => ({ channels: ['email'], providers: [{ id: 'google' }], policyVersion: '1' }),
      startOAuth,
      completeOAuth,
    } as unknown as AuthFlowRepository;
    const controller = createAuthFlowController({ repository, acceptSession: async () => {} });
    const continuation = createOAuthContinuation(storage);
    const driver = createOAuthDriver({ controller, continuation, openBrowser: browser });
    return { controller, driver };
  }

  async function open() {
    const app = await restart();
    await app.controller.getState().initialize('/orders', 'ABC123');
    app.controller.getState().setConsent(true);
    return app;
  }
  return { kept, remove, startOAuth, completeOAuth, browser, restart, open };
}

test('uses an answer once, even if the browser and a link both deliver it', async () => {
  const phone = createPhone();
  const { driver } = await phone.open();
  phone.browser.mockImplementation(async () => {
    // The link arrives while the browser is still open, so both deliveries overlap.
    void driver.handleCallback(SAME_RETURN);
    return { type: 'success', url: RETURN };
  });
  expect(await driver.start('google')).toEqual({ status: 'complete' });
  // A later repeat gets the same result, without a second call to the backend.
  expect(await driver.handleCallback(SAME_RETURN)).toEqual({ status: 'complete' });
  expect(phone.completeOAuth).toHaveBeenCalledTimes(1);
  expect(await phone.kept()).toBeNull();
});

test('after a restart of the app, the customer reaches the page that they wanted', async () => {
  const phone = createPhone();
  // The browser never answers, as when the app ends while the provider's page is open. So `start`
  // can't be awaited here.
  phone.browser.mockReturnValue(new Promise(() => {}));
  void (await phone.open()).driver.start('google');
  // Lets the started sign-in get as far as the browser before the app restarts.
  await new Promise(process.nextTick);
  // Calls `restart`, not `open`: without `initialize`, the path and the invitation code can only
  // come from storage.
  const { controller, driver } = await phone.restart();
  expect(await driver.handleCallback(RETURN)).toEqual({ status: 'complete' });
  expect(controller.getState()).toMatchObject({ nextPath: '/orders', invitationCode: 'ABC123' });
});

// The three endings differ in what comes back: no address at all, an error in place of the ticket,
// and a state of s2 where s1 was expected. None may reach `completeOAuth`.
test.each([
  ['closes the page', { type: 'dismiss' }, { status: 'cancelled' }],
  ['declines there', { type: 'success', url: RETURN.replace('ticket=t1', 'error=oauth_cancelled') }, { status: 'cancelled' }],
  ['comes back by a foreign link', { type: 'success', url: RETURN.replace('s1', 's2') }, { status: 'invalid' }],
])('a customer who %s is not signed in', async (_, outcome, result) => {
  const phone = createPhone();
  phone.browser.mockResolvedValue(outcome);
  const { driver } = await phone.open();
  expect(await driver.start('google')).toEqual(result);
  expect(phone.completeOAuth).not.toHaveBeenCalled();
});

test('a customer who cancels while the backend is slow can try again at once', async () => {
  const phone = createPhone();
  const { driver } = await phone.open();
  // Only the first request hangs; later ones get the normal answer, so the last start can
  // complete.
  phone.startOAuth.mockReturnValueOnce(new Promise(() => {}));
  void driver.start('google');
  // Until `cancel`, the hanging sign-in blocks another one.
  expect(await driver.start('google')).toEqual({ status: 'busy' });
  await driver.cancel();
  expect(await driver.start('google')).toEqual({ status: 'complete' });
});

test('ignores an answer that arrives after the customer has entered an e-mail address', async () => {
  const phone = createPhone();
  const { controller, driver } = await phone.open();
  phone.browser.mockImplementation(async () => {
    // The customer chooses another way to sign in while the provider's page is open. The answer
    // must then change neither the phase nor what they typed, even when a link delivers it again.
    controller.getState().setIdentifier('ann@example.com');
    return { type: 'success', url: RETURN };
  });
  expect(await driver.start('google')).toEqual({ status: 'cancelled' });
  expect(await driver.handleCallback(RETURN)).toEqual({ status: 'cancelled' });
  expect(controller.getState()).toMatchObject({ phase: 'entry', identifier: 'ann@example.com' });
});

test('when the stored sign-in can’t be deleted, the next delivery of the answer deletes it', async () => {
  const phone = createPhone();
  const { driver } = await phone.open();
  phone.browser.mockImplementation(async () => {
    // Set only once the browser is open, so an earlier removal can't use up this single failure.
    phone.remove.mockRejectedValueOnce(new Error('full'));
    return { type: 'success', url: RETURN };
  });
  expect(await driver.start('google')).toEqual({ status: 'error', code: 'storage_unavailable' });
  expect(await driver.handleCallback(RETURN)).toEqual({ status: 'complete' });
  // One call over both deliveries: the second one must not use the ticket again.
  expect(phone.completeOAuth).toHaveBeenCalledTimes(1);
  expect(await phone.kept()).toBeNull();
});
