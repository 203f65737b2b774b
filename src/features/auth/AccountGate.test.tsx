/*
 * Opens gated pages in a test router with a bare sign-in page, and checks where the customer ends
 * up and what stays on the screen. Most tests give the gate stores of their own and call `clear`
 * for a sign-out. The last one uses the app's shared session store and `end`, after which the page
 * waits below the sign-in instead of being thrown away.
 */
import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Stack } from 'expo-router/stack';
import { renderRouter } from 'expo-router/testing-library';
import { Text, TextInput } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { createCartStore } from '@/core/state/cart';
import { createSessionStore } from '@/core/state/session';
import { AccountGate, GatedPage } from '@/features/auth/AccountGate';

async function openCart(customerId: string | null) {
  const sessionStore = createSessionStore();
  const cartStore = createCartStore();
  // Counts the renders of the page itself, to prove that a guest's visit never runs it, not even
  // hidden.
  const drawn = jest.fn();
  const Cart = () => {
    drawn();
    return <Text>Your cart</Text>;
  };
  const page = () => (
    <AccountGate nextPath="/cart" waitForCart loadingFallback={<Text>Loading cart</Text>} {...{ sessionStore, cartStore }}>
      <Cart />
    </AccountGate>
  );
  // Signs in before the first render, so the gate doesn't send the customer away at the start.
  if (customerId) await sessionStore.getState().setSession(customerId);
  const pages = { _layout: () => <Stack />, cart: page, about: () => <Text>About</Text>, login: () => <Text>Sign in</Text> };
  await renderRouter(pages, { initialUrl: '/cart' });
  return { sessionStore, drawn };
}

test('a guest signs in first, and then returns', async () => {
  const { drawn } = await openCart(null);
  expect(await screen.findByText('Sign in')).toBeOnTheScreen();
  expect(screen).toHavePathnameWithParams('/login?next=%2Fcart');
  expect(drawn).not.toHaveBeenCalled();
});

test('hides the page as soon as the customer is signed out', async () => {
  const { sessionStore } = await openCart('ann');
  expect(await screen.findByText('Your cart')).toBeOnTheScreen();
  await act(() => sessionStore.getState().clear());
  expect(screen.queryByText('Your cart')).toBeNull();
  expect(screen).toHavePathname('/login');
});

test('a covered page asks for the sign-in only when the customer returns to it', async () => {
  const { sessionStore } = await openCart('ann');
  // The cart stays in the stack below this page but loses the focus, so its gate must not ask for
  // a sign-in yet.
  await act(() => router.push('/about' as never));
  await act(() => sessionStore.getState().clear());
  expect(screen).toHavePathname('/about');
  await act(() => router.back());
  expect(screen).toHavePathnameWithParams('/login?next=%2Fcart');
});

test.each([
  ['ann', true],
  ['bob', false],
])('after the end of Ann’s session, %s signs in. The page is as she has left it: %s', async (next, isKept) => {
  // `GatedPage` takes its key from a shared owner store, so this test signs in through the shared
  // session store instead of one of its own.
  const signIn = (customerId: string) =>
    mobileSessionStore
      .getState()
      .acceptSession({ customerId, displayName: customerId, accessToken: 'token', expiresAt: '2100-01-01T00:00:00Z' });
  await signIn('ann');
  const Page = () => (
    <GatedPage nextPath="/note">
      <TextInput aria-label="Note" />
    </GatedPage>
  );
  await renderRouter({ _layout: () => <Stack />, note: Page, login: () => <Text>Sign in</Text> }, { initialUrl: '/note?id=7' });
  const field = () => screen.getByLabelText('Note');
  // Kept to compare later: the same element means that the field was never removed, so typed text
  // would still be there.
  const first = field();

  await act(() => mobileSessionStore.getState().end());
  // The address includes ?id=7 although `nextPath` is only /note. A waiting page goes through
  // `signInAgain`, not through the gate's own redirect.
  expect(screen).toHavePathnameWithParams('/login?next=%2Fnote%3Fid%3D7');
  await act(() => signIn(next));
  await act(() => router.back());
  expect(screen).toHavePathnameWithParams('/note?id=7');
  // For Ann the owner is the same again and the field survives. Bob is another owner, so the key
  // changes and he gets a new, empty field.
  expect(field() === first).toBe(isKept);
});
