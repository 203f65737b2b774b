/*
 * Checks which taps Pressable lets through, with a clock that the tests move by hand. `open` draws
 * a page and lets reading time pass, `tap` sends a touch at a place, and `pressed` collects the
 * names of the buttons that reacted. Between two taps a test draws another page or moves `now`, so
 * the result depends only on place, time and text.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Text, View } from 'react-native';
import { ModalSurface } from './ModalSurface';
import { Pressable } from './Pressable';

/**
 * Runs on from test to test, because Pressable keeps the last tap in a module variable. If the
 * clock started again, that old tap would lie in the future and still block taps at its place.
 */
let now = 1_000_000;

/** Shows this, and lets the customer read it. */
async function open(page: ReactElement) {
  jest.spyOn(performance, 'now').mockImplementation(() => now);
  pressed.mockClear();
  await render(page);
  // More than the 500 ms of reading time, so the first tap of a test counts.
  now += 1000;
}

const pressed = jest.fn();
/**
 * With the name as key, another name creates a new button. A fixed key keeps the button and
 * changes only its text.
 */
const button = (name: string, key = name, repeats = false) => (
  <Pressable key={key} repeats={repeats} role="button" onPress={() => pressed(name)}>
    <Text>{name}</Text>
  </Pressable>
);

/** A finger touches this place, where the button with this name is. `meanwhile` happens before it leaves. */
async function tap(name: string, pageX = 100, pageY = 700, meanwhile?: () => Promise<void>) {
  const touch = { identifier: 0, pageX, pageY, timestamp: now };
  const target = screen.getByRole('button', { name });
  const event = {
    persist() {},
    currentTarget: { measure() {} },
    nativeEvent: { ...touch, touches: [touch], changedTouches: [touch] },
  };
  await fireEvent(target, 'responderGrant', event);
  // The press-in is delayed by 100 ms, so in a quick tap it runs only at the release, after
  // `meanwhile`.
  await meanwhile?.();
  await fireEvent(target, 'responderRelease', event);
}

type Case = [title: string, before: ReactElement, after: ReactElement, second: string, expected: string[]];

test.each<Case>([
  ['a new button', button('Review'), button('Pay'), 'Pay', ['Review']],
  ['the same button with a new text', button('Review', 'same'), button('Pay', 'same'), 'Pay', ['Review']],
  ['the same button', button('Next'), button('Next'), 'Next', ['Next']],
  ['the same button, which repeats', button('+', '+', true), button('+', '+', true), '+', ['+', '+']],
])('the second tap of a double tap hits %s', async (_title, before, after, second, expected) => {
  await open(before);
  await tap(expected[0]!);
  now += 40;
  await screen.rerender(after);
  now += 160;
  // 6 and 5 points away is about 8, within the 24 that count as the same place. A new button is
  // 160 ms old here and the first tap 200 ms, both under 500.
  await tap(second, 106, 695);
  expect(pressed.mock.calls.flat()).toEqual(expected);

  // An ignored tap isn't stored, so the time still counts from the first one and this tap gets
  // through.
  now += 500;
  await tap(second);
  expect(pressed).toHaveBeenLastCalledWith(second);
});

test('an impatient tap is ignored too when the new button comes late', async () => {
  await open(button('Review'));
  await tap('Review');
  now += 4000;
  await screen.rerender(button('Pay'));
  // The first tap was 4300 ms ago, but the new text is only 300 ms old, and the later of the two
  // counts.
  now += 300;
  await tap('Pay');
  expect(pressed.mock.calls).toEqual([['Review']]);
});

test('a text that changes while the finger is down is not pressed', async () => {
  await open(button('Review', 'same'));
  await tap('Review', 300, 300, async () => {
    now += 40;
    await screen.rerender(button('Pay', 'same'));
    now += 40;
  });
  expect(pressed).not.toHaveBeenCalled();
});

test('a row that moved under the finger ignores the second tap, another place and a screen reader work at once', async () => {
  const rows = (...names: string[]) => <View>{names.map((name) => button(name))}</View>;
  await open(rows('Delete cup', 'Delete lamp', 'Undo'));
  await tap('Delete cup');
  now += 200;
  await screen.rerender(rows('Delete lamp', 'Undo'));
  await tap('Delete lamp');
  // 40 points below the first tap, so it counts as another place.
  await tap('Undo', 100, 740);
  expect(pressed.mock.calls.flat()).toEqual(['Delete cup', 'Undo']);

  await screen.rerender(rows('Review'));
  // without a finger there is no place
  await fireEvent(screen.getByRole('button'), 'click', { nativeEvent: {} });
  expect(pressed).toHaveBeenLastCalledWith('Review');
});

test('a dialog that opens by itself ignores a finger that was on its way to something else', async () => {
  await open(button('Search'));
  const dialog = (
    <ModalSurface label="Price" visible onClose={jest.fn()} enter="fade" place="center" backdrop="black">
      {button('Accept')}
    </ModalSurface>
  );
  await screen.rerender(dialog);
  now += 300;
  // Far from any earlier tap, so only the age of the dialog, 300 ms, can stop it.
  await tap('Accept', 300, 300);
  expect(pressed).not.toHaveBeenCalled();
  now += 300;
  await tap('Accept', 300, 300);
  expect(pressed).toHaveBeenCalledTimes(1);
});
