/*
 * Drives the gate with fake timers and a replaced `useFonts`, so that font failures and waiting
 * times are exact. `App` plays the caller that counts attempts, and the second test holds back the
 * session store instead of the fonts.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useFonts } from 'expo-font';
import { useState } from 'react';
import { Text } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { IconFontGate } from '@/shell/IconFontGate';

jest.mock('expo-font', () => ({ useFonts: jest.fn() }));
jest.useFakeTimers();

const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

/**
 * The changing key mounts a new gate for each attempt. `onLoad` gets the number of the attempt
 * about to start, so the first load, number 0, is not recorded.
 */
function App({ onLoad }: { onLoad: (attempt: number) => void }) {
  const [attempt, setAttempt] = useState(0);
  const retry = () => {
    onLoad(attempt + 1);
    setAttempt(attempt + 1);
  };
  return (
    <IconFontGate key={attempt} attempt={attempt} onRetry={retry}>
      <Text>The shop</Text>
    </IconFontGate>
  );
}

test('tries twice more by itself, then shows a button', async () => {
  const loads: number[] = [];
  jest.mocked(useFonts).mockReturnValue([false, new Error('no connection')]);
  await render(<App onLoad={(attempt) => loads.push(attempt)} />);
  // The first wait is 300 × 1 ms, so nothing may happen at 299.
  await pass(299);
  expect(loads).toEqual([]);
  await pass(1);
  // The second wait is 300 × 2 ms and starts only after the first retry.
  await pass(599);
  expect(loads).toEqual([1]);
  await pass(1);
  expect(screen.getByText('Velmora assets did not finish loading')).toBeOnTheScreen();

  await fireEvent.press(screen.getByText('Try again'));
  // Attempt 3 is past the automatic ones, so even a minute adds no further load.
  await pass(60_000);
  expect(loads).toEqual([1, 2, 3]);

  jest.mocked(useFonts).mockReturnValue([true, null]);
  await fireEvent.press(screen.getByText('Try again'));
  expect(screen.getByText('The shop')).toBeOnTheScreen();
});

test('waits for the language of the customer', async () => {
  jest.mocked(useFonts).mockReturnValue([true, null]);
  // A `hydrate` that never resolves leaves the change of `hasHydrated` to the test.
  mobileSessionStore.setState({ hasHydrated: false, hydrate: () => new Promise(() => {}) });
  await render(<App onLoad={() => {}} />);
  expect(screen.queryByText('The shop')).toBeNull();
  await act(async () => mobileSessionStore.setState({ hasHydrated: true }));
  expect(screen.getByText('The shop')).toBeOnTheScreen();
});
