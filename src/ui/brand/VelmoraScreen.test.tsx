import { act, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, StyleSheet, TextInput } from 'react-native';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';

test.each([true, false])('a page ends above the keyboard, so that its last field can be seen (scroll: %s)', async (scroll) => {
  await render(
    <VelmoraScreen scroll={scroll}>
      <TextInput />
    </VelmoraScreen>,
  );
  const freeBelow = () => StyleSheet.flatten(screen.root!.props.style).marginBottom;
  await act(() => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { height: 300 } }));
  expect(freeBelow()).toBe(300);
  await act(() => DeviceEventEmitter.emit('keyboardDidHide', { endCoordinates: { height: 0 } }));
  expect(freeBelow()).toBe(0);
});
