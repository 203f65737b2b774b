/*
 * Sends presses of the back button to `useBackLayers` and to a listener that stands for the
 * screen, and checks which of them answers.
 */
import { renderHook } from '@testing-library/react-native';
import { IsFocusedContext } from 'expo-router/build/react-navigation/core/useIsFocused';
import { DeviceEventEmitter } from 'react-native';
import { onBackButton } from '@/platform/backButton';
import { useBackLayers } from './useBackLayers';

const pressBack = () => DeviceEventEmitter.emit('hardwareBackPress');

test('the back button closes the first open layer, or the screen if there is none', async () => {
  const closed: string[] = [];
  // Added before the hook's listener, which is therefore asked first. `push` returns the new
  // length, so this is true and the press counts as handled.
  const stop = onBackButton(() => closed.push('screen') > 0);
  // The order is that of the fixed list, not of the arguments: "menu" comes before "picker" if
  // both are open.
  const layers = (...open: string[]) =>
    ['menu', 'picker'].map((name) => ({ open: open.includes(name), close: () => void closed.push(name) }));

  const { rerender, unmount } = await renderHook(useBackLayers, { initialProps: layers('menu', 'picker') });
  pressBack();
  await rerender(layers('picker'));
  pressBack();
  await rerender(layers());
  pressBack();
  await rerender(layers('menu'));
  await unmount();
  pressBack();
  stop();

  // The last "screen" comes after the unmount: the menu was still open, but its listener was gone.
  expect(closed).toEqual(['menu', 'picker', 'screen', 'screen']);
});

test('a covered screen ignores the back button', async () => {
  const close = jest.fn();
  const stop = onBackButton(() => true);
  await renderHook(() => useBackLayers([{ open: true, close }]), {
    wrapper: ({ children }) => <IsFocusedContext value={false}>{children}</IsFocusedContext>,
  });
  pressBack();
  stop();
  expect(close).not.toHaveBeenCalled();
});
