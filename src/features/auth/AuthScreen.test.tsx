/*
 * Runs the sign-in screens in a real router with a faked backend and OAuth driver, and follows a
 * customer by pressing, typing and navigating. openShop builds the app for each test and gives
 * back the fakes, the session store and the flow controller, so a test can check calls and state
 * or move the flow by hand. The login and callback routes share one controller, which is how a
 * sign-in carries on from one page to the other. Work behind a press is often delayed, so most
 * steps are followed by settle before the result is read.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import type { AuthFlow, AuthFlowConfiguration, AuthFlowRepository, AuthFlowSession } from '@/core/contracts/authFlow';
import { createAuthFlowController } from '@/core/state/authFlow';
import { createSessionStore } from '@/core/state/session';
import { createMemoryStorage } from '@/core/state/storage';
import { AccountGate } from '@/features/auth/AccountGate';
import { AuthScreen } from '@/features/auth/AuthScreen';
import { AuthSuccessMessage } from '@/features/auth/AuthSuccessMessage';
import { OAuthCallbackScreen } from '@/features/auth/OAuthCallbackScreen';
import { PasswordResetScreen } from '@/features/auth/reset/PasswordResetScreen';

/**
 * So far ahead that neither the flow nor the session runs out during a test.
 */
const later = '2099-01-01T00:00:00Z';
const session: AuthFlowSession = {
  customerId: '7',
  displayName: 'Ann',
  accessToken: 'token',
  expiresAt: later,
  isNewCustomer: false,
  invitationEligible: false,
};
const flow = { flowId: 'f1', channel: 'email', maskedTarget: 'a***@example.com', expiresAt: later } as const;
/**
 * Google is the one configured service, so the Amazon button serves in several tests to produce an
 * "unavailable" message without a request.
 */
const options: AuthFlowConfiguration = {
  channels: ['email', 'phone'],
  otpChannels: ['email'],
  providers: [{ id: 'Google', name: 'Google' }],
  passwordPolicy: { minLength: 8, maxLength: 128 },
  policyVersion: '2',
};
/**
 * The default answer to start: the address is known and the next page asks for the password.
 */
const askPassword: AuthFlow = { ...flow, nextStep: 'password_login' };

/** The app with a shop, a product and the sign-in. It opens at the shop, and `answers` are the backend's. */
async function openShop(answers: Partial<AuthFlowRepository> = {}) {
  // Holds just the calls that the tests reach. An answer given by the test comes last in the
  // spread and replaces the default of the same name.
  const repository = {
    configuration: async () => options,
    start: jest.fn(async () => askPassword),
    signInWithPassword: jest.fn(async () => ({ ...flow, nextStep: 'complete', session })),
    ...answers,
  } as unknown as jest.Mocked<AuthFlowRepository>;
  // Each app gets its own empty storage, so no customer stays signed in from one test to the next.
  const sessionStore = createSessionStore(createMemoryStorage());
  const driver = {
    start: jest.fn(async () => ({ status: 'cancelled' }) as const),
    handleCallback: jest.fn(async () => ({ status: 'busy' }) as const),
    cancel: jest.fn(async () => {}),
  };
  const controller = createAuthFlowController({
    repository,
    // Passes isCurrent on to the store, so that the store can still refuse a session whose sign-in
    // was given up in the meantime.
    acceptSession: (accepted, isCurrent) => sessionStore.getState().acceptSession(accepted, { isCurrent }),
  });
  const Login = () => <AuthScreen controller={controller} sessionStore={sessionStore} oauthDriver={driver} />;
  const app = await renderRouter({
    // A real stack is needed because many tests press "back" and check which pages are left
    // beneath.
    _layout: () => <Stack />,
    index: () => <Text>Shop</Text>,
    orders: () => <Text>Orders</Text>,
    wallet: () => (
      <AccountGate nextPath="/wallet" sessionStore={sessionStore}>
        <Text>Wallet</Text>
      </AccountGate>
    ),
    'product/[slug]': () => (
      <>
        <Text>Product</Text>
        <AuthSuccessMessage />
      </>
    ),
    login: Login,
    'forgot-password': () => <PasswordResetScreen />,
    'auth/callback': () => <OAuthCallbackScreen controller={controller} driver={driver} />,
  });
  return { repository, sessionStore, controller, driver, app };
}

const go = (path: string) => act(async () => router.push(path as never));
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const type = (label: string, text: string) => fireEvent.changeText(screen.getByPlaceholderText(label), text);
/**
 * Moves the fake clock by 300 ms and lets waiting promises run in between, so faked answers and
 * short delays are done afterwards. Without act, React would not have applied their state changes
 * yet.
 */
const settle = () => act(async () => jest.advanceTimersByTimeAsync(300));

async function agree() {
  // The policy sheet has to be open before its button can be pressed, and the second settle lets
  // it close again.
  await settle();
  await press('I Fully Agree & Accept');
  await settle();
}

/** Enters an email address and agrees to the terms. */
async function startWithEmail() {
  await type('Email', 'ann@example.com');
  // This first press sends nothing, because consent is missing; it opens the policy. The press
  // after agree() is the one that starts the flow.
  await press('Next');
  await agree();
  await press('Next');
}

test('after signing in, a guest returns to the same product', async () => {
  const { app, repository, sessionStore } = await openShop();
  await go('/product/cup');
  await go('/login?next=/product/cup');
  await settle();

  await type('Email', 'Ann@example.com');
  await press('Next');
  expect(repository.start).not.toHaveBeenCalled();
  await agree();
  // Accepting the policy resumes a chosen service but not the email form, so the customer still
  // has to press "Next" again.
  expect(repository.start).not.toHaveBeenCalled();
  await press('Next');
  await settle();

  await type('Password', 'velmora2026');
  await press('Next');
  await settle();
  expect(sessionStore.getState().customerId).toBe('7');
  expect(app.getPathname()).toBe('/product/cup');
  // The last settle took 300 ms, well within the 5000 ms for which the announcement is shown.
  expect(screen.getByText('Signed in successfully')).toBeOnTheScreen();
  // an invitation closes only itself
  await go('/login?invitationCode=DEMO02');
  await settle();
  expect(app.getPathname()).toBe('/product/cup');
  // One step back reaches the shop, which shows that signing in did not put a second copy of the
  // product on the stack.
  await act(async () => router.back());
  expect(app.getPathname()).toBe('/');
});

test('after an invitation, a guest goes on where they were', async () => {
  const { app } = await openShop();
  await go('/product/cup');
  await go('/login?invitationCode=DEMO02');
  await settle();
  await startWithEmail();
  await settle();
  await type('Password', 'velmora2026');
  await press('Next');
  await settle();
  expect(app.getPathname()).toBe('/product/cup');
  expect(screen.getByText('Signed in successfully')).toBeOnTheScreen();
});

test('a product that needs the sign-in opens above the one that the guest was looking at', async () => {
  const { app } = await openShop();
  await go('/product/cup');
  await go('/login?next=/product/hat');
  await settle();
  await press('Close sign-in');
  expect(app.getPathname()).toBe('/product/hat');
  // this product is open already, so it must not open twice
  await go('/login?next=/product/hat');
  await settle();
  await press('Close sign-in');
  // The stack is now shop, cup, hat. With a second hat on top, this step back would land on the
  // hat again instead of the cup.
  await act(async () => router.back());
  expect(app.getPathname()).toBe('/product/cup');
});

test('after signing in, a guest reaches the requested page, and "back" skips the sign-in', async () => {
  const { app } = await openShop();
  // No test step opens the sign-in here: the gate around the wallet does it for a guest and passes
  // its own nextPath.
  await go('/wallet');
  await settle();
  await startWithEmail();
  await settle();
  await type('Password', 'velmora2026');
  await press('Next');
  await settle();
  expect(screen.getByText('Wallet')).toBeOnTheScreen();
  await act(async () => router.back());
  expect(app.getPathname()).toBe('/');
});

test('marks a wrong password, and removes the message when it changes', async () => {
  const refusal = Object.assign(new Error('The password is incorrect.'), { code: 'invalid_credentials' });
  await openShop({ signInWithPassword: async () => Promise.reject(refusal) });
  await go('/login');
  await settle();
  await startWithEmail();
  await settle();
  await type('Password', 'guess');
  // Leaves an older message on the page. It has to go when the password is sent, or it would hide
  // the refusal.
  await press('Continue with Amazon');
  await press('Next');
  await settle();
  expect(screen.getByText('The password is incorrect.')).toBeOnTheScreen();
  await type('Password', 'guess2');
  expect(screen.queryByText('The password is incorrect.')).toBeNull();
});

test('starts another service as soon as consent is given, with the backend’s name for it', async () => {
  const { driver } = await openShop();
  await go('/login');
  await settle();
  await press('Continue with Amazon');
  expect(screen.getByText(/^Amazon sign-in is currently unavailable/)).toBeOnTheScreen();
  await press('Continue with Google');
  // The choice is remembered while the policy is open, and agree() then starts it without another
  // press on the button.
  expect(driver.start).not.toHaveBeenCalled();
  await agree();
  // Comparing the whole list of calls also proves that the service was started once and not twice.
  expect(driver.start.mock.calls).toEqual([['Google']]);
  expect(screen.getByText('Sign-in was cancelled.')).toBeOnTheScreen();
});

test('sends an international number, and reads it again for another country', async () => {
  const { repository } = await openShop();
  await go('/login');
  await settle();
  await fireEvent.press(screen.getByRole('tab', { name: 'Phone' }));
  await type('Phone number', '13800138000');
  expect(screen.getByRole('button', { name: 'Next' })).toBeDisabled();
  await fireEvent(screen.getByPlaceholderText('Phone number'), 'blur');
  await press('Select phone country');
  await settle();
  // A new country checks the same digits again: 13800138000 is no valid number for +93, so the
  // message shows, while with +86 it is accepted further down.
  await fireEvent.press(screen.getByRole('radio', { name: 'Afghanistan +93' }));
  await settle();
  expect(screen.getByText('Invalid phone number')).toBeOnTheScreen();
  await press('Select phone country');
  await settle();
  await type('Search', '+86');
  await fireEvent.press(screen.getByRole('radio', { name: 'China +86' }));
  await settle();
  // Pressing the phone tab once more must not empty the field.
  await fireEvent.press(screen.getByRole('tab', { name: 'Phone' }));
  expect(screen.getByPlaceholderText('Phone number')).toHaveDisplayValue('13800138000');
  await press('Next');
  await agree();
  await press('Next');
  // The country code and the digits as typed are joined: +86 and 13800138000 give +8613800138000.
  expect(repository.start).toHaveBeenCalledWith(expect.objectContaining({ identifier: '+8613800138000' }));
});

test.each(['captcha', 'otp'] as const)(
  'when the backend asks for "%s", the puzzle is loaded at once, and after a failure only by a press',
  async (nextStep) => {
    const createCaptcha = jest.fn().mockRejectedValue(new Error('offline'));
    await openShop({ start: async () => ({ ...flow, nextStep }), createCaptcha });
    await go('/login');
    await settle();
    await startWithEmail();
    await settle();
    // One call, for flow f1 and the purpose "login", although it failed: a failure must not lead
    // to a new attempt by itself, or an offline phone would ask again and again.
    expect(createCaptcha.mock.calls).toEqual([['f1', 'login']]);
    await press('Refresh security puzzle');
    await settle();
    expect(createCaptcha).toHaveBeenCalledTimes(2);
  },
);

test('a refusal that needs no request replaces an older message', async () => {
  await openShop({ configuration: async () => ({ ...options, otpChannels: [] }) });
  await go('/login');
  await settle();
  await startWithEmail();
  await settle();
  await press('Continue with Amazon');
  // With no channel for codes this is refused before any request. The flow never becomes busy, so
  // the clearing of old messages in AuthScreen that depends on busy does not help here.
  await press('Sign In with a One Time Code');
  expect(screen.getByText('One-time code delivery is currently unavailable.')).toBeOnTheScreen();
  await press('Continue with Amazon');
  // The password is still empty, so this is refused on the phone too. It is sent from the keyboard
  // and not by the button, which covers the second way to submit.
  await fireEvent(screen.getByPlaceholderText('Password'), 'submitEditing');
  expect(screen.getByText('Enter your password.')).toBeOnTheScreen();
});

test('the options can be loaded again after a failure, and the email address stays', async () => {
  const configuration = jest.fn().mockRejectedValue(new Error('offline'));
  await openShop({ configuration });
  await go('/login');
  await settle();
  await type('Email', 'ann@example.com');
  expect(screen.getByText('Sign-in options could not be loaded. Please retry.')).toBeOnTheScreen();
  await press('Reload sign-in options');
  // One call came from opening the page and one from the press. Both failed, and the typed address
  // must survive that.
  expect(configuration).toHaveBeenCalledTimes(2);
  expect(screen.getByPlaceholderText('Email')).toHaveDisplayValue('ann@example.com');
});

// Closing without a session still opens the product, but not the orders: there the guest lands in
// the shop, also when next is given twice.
test.each([
  ['/login?next=/product/cup', '/product/cup'],
  ['/login?next=/orders', '/'],
  ['/login?next=/orders&next=/orders', '/'],
])('closing %s opens %s', async (path, landing) => {
  const { app } = await openShop();
  await go(path);
  await settle();
  await press('Close sign-in');
  expect(app.getPathname()).toBe(landing);
});

test('the email address stays when the customer returns from the forgotten password', async () => {
  const { app } = await openShop();
  await go('/login');
  await settle();
  await type('Email', 'ann@example.com');
  // The screen steps the flow back before it opens this page, even from the first step, and the
  // address must not be lost by that.
  await fireEvent.press(screen.getByRole('link', { name: 'Forgot password?' }));
  await settle();
  expect(app.getPathname()).toBe('/forgot-password');
  await press('Back');
  await settle();
  expect(app.getPathname()).toBe('/login');
  expect(screen.getByPlaceholderText('Email')).toHaveDisplayValue('ann@example.com');
});

test('a customer who is already signed in continues at once', async () => {
  const { app, sessionStore } = await openShop();
  // Puts the session straight into the store, so the flow itself is still at its beginning when
  // the sign-in opens.
  await act(async () => sessionStore.getState().acceptSession(session));
  await go('/login?next=/orders');
  await settle();
  expect(app.getPathname()).toBe('/orders');
  // Without a next path, the sign-in closes and leaves the customer on the page beneath, which is
  // still the orders.
  await go('/login');
  await settle();
  expect(app.getPathname()).toBe('/orders');
});

test('the return from another service closes the sign-in pages', async () => {
  const { app, controller } = await openShop();
  await go('/login?next=/orders');
  // The fake driver answers "busy", for which the callback page has no message, so it goes on
  // waiting until the test changes the phase.
  await go('/auth/callback?ticket=t1&state=s1');
  expect(screen.getByText('Signing you in…')).toBeOnTheScreen();
  // Stands for a finished exchange. The callback page then shows AuthScreen with resume, which
  // opens the path that the controller kept from the first page.
  await act(async () => controller.setState({ phase: 'complete' }));
  await settle();
  expect(app.getPathname()).toBe('/orders');
  // Both the sign-in and the callback page have to be gone, or this step would show one of them.
  await act(async () => router.back());
  expect(app.getPathname()).toBe('/');
});

test('after cancelling at another service, the customer can sign in again and reaches the same page', async () => {
  const { app, controller, driver } = await openShop();
  await go('/login?next=/product/cup');
  await go('/auth/callback?ticket=t1&state=s1');
  // The customer is back from the service but the session could not be kept. "Back" returns the
  // flow to its first step, and the callback page reacts to that change by opening the sign-in.
  await act(async () => controller.setState({ phase: 'session_error' }));
  await press('Back');
  await settle();
  expect(app.getPathname()).toBe('/login');

  // Applies to the next callback alone; later ones would answer "busy" again.
  driver.handleCallback.mockResolvedValueOnce({ status: 'cancelled' } as never);
  await go('/auth/callback?error=oauth_cancelled&state=s1');
  await press('Back to sign in');
  await settle();
  expect(screen.getByText('Welcome')).toBeOnTheScreen();
  // The path has now passed through two returns, each of which handed it on as the next parameter
  // of the sign-in.
  expect(controller.getState().nextPath).toBe('/product/cup');
});
