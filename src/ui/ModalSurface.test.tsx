/*
 * Draws ModalSurface as a bottom sheet and checks what its caller can notice: the close callbacks,
 * hiding behind another page, the space for the keyboard and the order of nested dialogs. The
 * tests change `visible`, the focus or the lift by drawing again, because the surface takes them
 * from outside and only reports that it wants to close.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { IsFocusedContext } from 'expo-router/build/react-navigation/core/useIsFocused';
import { useEffect } from 'react';
import { DeviceEventEmitter, StyleSheet, Text } from 'react-native';
import { ModalSurface } from './ModalSurface';

const sheet = { enter: 'slide', place: 'bottom', backdrop: 'black', backdropLabel: 'Close overlay' } as const;

test('a press beside the panel and the back button close it, and it disappears', async () => {
  const onClose = jest.fn();
  const onClosed = jest.fn();
  const draw = (visible: boolean) => (
    <ModalSurface label="Sizes" {...sheet} visible={visible} onClose={onClose} onClosed={onClosed}>
      <Text>Panel</Text>
    </ModalSurface>
  );
  await render(draw(true));
  await fireEvent.press(screen.getByRole('button', { name: 'Close overlay' }));
  // The mock leaves `visible` true, so the sheet is still open for this second way of closing, and
  // the count reaches 2.
  await fireEvent(screen.root!, 'requestClose');
  expect(onClose).toHaveBeenCalledTimes(2);
  expect(onClosed).not.toHaveBeenCalled();

  await screen.rerender(draw(false));
  expect(screen.queryByText('Panel')).toBeNull();
  expect(onClosed).toHaveBeenCalledTimes(1);
});

test('an open sheet is hidden while another page covers its own', async () => {
  const draw = (isPageInView: boolean) => (
    <IsFocusedContext value={isPageInView}>
      <ModalSurface label="Sizes" {...sheet} visible onClose={jest.fn()}>
        <Text>Panel</Text>
      </ModalSurface>
    </IsFocusedContext>
  );
  await render(draw(true));
  await screen.rerender(draw(false));
  expect(screen.queryByText('Panel')).toBeNull();
  await screen.rerender(draw(true));
  expect(screen.getByText('Panel')).toBeTruthy();
});

test('the panel moves above the keyboard only with `liftWithKeyboard`', async () => {
  const draw = (lift: boolean) => (
    <ModalSurface label="Sizes" {...sheet} visible onClose={jest.fn()} liftWithKeyboard={lift}>
      <Text>Panel</Text>
    </ModalSurface>
  );
  // The parent of the text is the animated panel, and the parent of that is the window with the
  // padding. An extra View around the panel's content would make this read the wrong style.
  const space = () => StyleSheet.flatten(screen.getByText('Panel').parent?.parent?.props.style).paddingBottom;
  await render(draw(true));
  await act(() => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { height: 300 } }));
  expect(space()).toBe(300);
  await screen.rerender(draw(false));
  expect(space()).toBe(0);
});

test('dialogs inside each other that open together are created from the outside in, because Android shows the newest on top', async () => {
  const order: string[] = [];
  const Panel = ({ name }: { name: string }) => {
    // `push` returns a number, and `void` drops it, because React takes what an effect returns as
    // its cleanup function.
    useEffect(() => void order.push(name), [name]);
    return <Text>{name}</Text>;
  };
  await render(
    <ModalSurface label="Services" {...sheet} visible onClose={jest.fn()}>
      <ModalSurface label="Details" {...sheet} visible onClose={jest.fn()}>
        <ModalSurface label="Photo" {...sheet} visible onClose={jest.fn()}>
          <Panel name="photo" />
        </ModalSurface>
        <Panel name="details" />
      </ModalSurface>
      <Panel name="services" />
    </ModalSurface>,
  );
  // React runs the effects of inner components first, so without the waiting "photo" would lead.
  // Here each level mounts only after the effects of the level around it.
  expect(order).toEqual(['services', 'details', 'photo']);
});
