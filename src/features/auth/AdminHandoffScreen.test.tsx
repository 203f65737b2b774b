/*
 * Opens a staff sign-in link in a small app and checks which customer the session store holds
 * afterwards. Each test gives openLink its own redeem function, lets the work settle and then
 * reads the path, the screen or the store. Two session stores share one memory storage: the first
 * saves Ann, and the second is created from the same storage, as after a restart of the app.
 */
import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import type { AdminHandoffSession } from '@/core/contracts/auth';
import { createSessionStore } from '@/core/state/session';
import { createMemoryStorage } from '@/core/state/storage';
import { AdminHandoffScreen } from '@/features/auth/AdminHandoffScreen';
import { settle } from '@/ui/testing';

const ann = { customerId: '1', displayName: 'Ann', accessToken: 'a', expiresAt: '2099-01-01T00:00:00Z' };
const bob = { ...ann, customerId: '2', displayName: 'Bob' };

/** Ann is signed in, in Chinese, and a link for Bob starts the app. */
async function openLink(redeem: () => Promise<AdminHandoffSession>) {
  const storage = createMemoryStorage();
  const before = createSessionStore(storage);
  await before.getState().setPreferences({ locale: 'zh-CN', currency: 'USD' });
  await before.getState().acceptSession(ann);
  const sessionStore = createSessionStore(storage);
  const app = await renderRouter(
    {
      index: () => <Text>Shop</Text>,
      login: () => <Text>Welcome</Text>,
      'auth/admin-handoff': () => <AdminHandoffScreen handoff={{ redeem }} sessionStore={sessionStore} />,
    },
    { initialUrl: '/auth/admin-handoff?token=t1' },
  );
  return { app, sessionStore };
}

test('signs in the link’s customer, with the language and currency of the phone', async () => {
  const { app, sessionStore } = await openLink(async () => bob);
  await settle(50);
  expect(app.getPathname()).toBe('/');
  expect(sessionStore.getState()).toMatchObject({ customerId: '2', displayName: 'Bob', locale: 'zh-CN', currency: 'USD' });
});

test('a refused link shows a message and signs nobody out', async () => {
  const { sessionStore } = await openLink(() => Promise.reject(new Error('gone')));
  await settle(50);
  expect(screen.getByText('This sign-in link has expired or has already been used.')).toBeOnTheScreen();
  // The refusal comes before the screen waits for the stored session, so the test restores it here
  // to see that Ann is still in it.
  await sessionStore.getState().hydrate();
  expect(sessionStore.getState().customerId).toBe('1');
});

test('closing the page before the answer keeps the current customer', async () => {
  // The promise stays open until the test calls answer, so the page can close first.
  let answer = (_session: AdminHandoffSession) => {};
  const { app, sessionStore } = await openLink(() => new Promise((resolve) => (answer = resolve)));
  await act(async () => router.replace('/login' as never));
  // Bob's session arrives after the screen has closed its attempt, so it must not reach the store.
  answer(bob);
  await settle(50);
  await sessionStore.getState().hydrate();
  expect(sessionStore.getState().customerId).toBe('1');
  expect(app.getPathname()).toBe('/login');
});
