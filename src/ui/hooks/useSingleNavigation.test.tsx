/*
 * Checks that useSingleNavigation lets one push through for each visit, by rendering the hook
 * under a focus value that the tests switch by hand. The router's push is replaced by a spy, whose
 * calls are counted.
 */
import { act, renderHook } from '@testing-library/react-native';
import { router } from 'expo-router';
import { IsFocusedContext } from 'expo-router/build/react-navigation/core/useIsFocused';
import type { ReactNode } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { useSingleNavigation } from './useSingleNavigation';

/**
 * Shared by the tests, so one that covers the screen must uncover it again before it ends.
 */
const focus = createStore(() => true);
const setFocused = (focused: boolean) => act(async () => focus.setState(focused, true));

function Page({ children }: { children: ReactNode }) {
  return <IsFocusedContext value={useStore(focus)}>{children}</IsFocusedContext>;
}

const open = async () => {
  const push = jest.spyOn(router, 'push').mockReturnValue();
  const { result, unmount } = await renderHook(useSingleNavigation, { wrapper: Page });
  // When push is already a spy, spyOn returns that same spy, so the calls from earlier tests must
  // be cleared here.
  return { push: push.mockClear(), result, unmount };
};

test('a double tap opens one page, and the next visit can open another', async () => {
  const { push, result } = await open();
  await act(async () => {
    result.current.push('/cart');
    result.current.push('/cart');
  });
  expect(push).toHaveBeenCalledTimes(1);
  expect(result.current.pending).toBe(true);

  await setFocused(false);
  // This needs no act: a refused push returns before it changes any state.
  result.current.push('/search');
  expect(push).toHaveBeenCalledTimes(1);

  await setFocused(true);
  expect(result.current.pending).toBe(false);
  await act(async () => result.current.push('/search'));
  expect(push).toHaveBeenCalledTimes(2);
});

test('a closed screen opens nothing', async () => {
  const { push, result, unmount } = await open();
  await unmount();
  result.current.push('/cart');
  expect(push).not.toHaveBeenCalled();
});

test('after a failure, the next tap works', async () => {
  const { push, result } = await open();
  push.mockImplementationOnce(() => {
    throw new Error('NO_ROUTER');
  });
  // The error is caught inside act, so that both changes of pending are applied before the next
  // check.
  await act(async () => expect(() => result.current.push('/cart')).toThrow('NO_ROUTER'));
  expect(result.current.pending).toBe(false);
  await act(async () => result.current.push('/cart'));
  expect(push).toHaveBeenCalledTimes(2);
});
