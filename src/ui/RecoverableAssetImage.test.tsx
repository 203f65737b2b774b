/*
 * Lets a picture fail again and again under fake timers and checks when it is mounted anew, which
 * shows as a different element.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

jest.useFakeTimers();

test('tries twice after a short wait, then when the app returns to the foreground', async () => {
  const appState = jest.spyOn(AppState, 'addEventListener');
  await render(<RecoverableAssetImage testID="picture" source={1} />);
  const element = () => screen.queryByTestId('picture');
  const fail = () => fireEvent(screen.getByTestId('picture'), 'error', { nativeEvent: {} });
  const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

  const loads = new Set([element()]);
  // The waits double from 1000 to 2000. The third failure starts no timer, so even a minute adds
  // nothing to the first three elements.
  for (const wait of [1000, 2000, 60_000]) {
    await fail();
    await pass(wait - 1);
    loads.add(element());
    await pass(1);
    loads.add(element());
  }
  expect(loads.size).toBe(3);

  const afterLastTry = element();
  await act(async () => appState.mock.calls.forEach(([, listener]) => listener('active')));
  expect(element()).not.toBe(afterLastTry);
});
