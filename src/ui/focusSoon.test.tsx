/*
 * Checks when `focusSoon` asks for the focus a second time, with fake timers and with the field's
 * and the keyboard's answers replaced.
 */
import { act, render } from '@testing-library/react-native';
import { createRef } from 'react';
import { Keyboard, TextInput, type TextInputInstance } from 'react-native';
import { focusSoon } from './focusSoon';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['asks again when a slow phone has not opened the keyboard', { isOpen: false, stays: true }, ['focus', 'blur', 'focus']],
  ['leaves an open keyboard alone', { isOpen: true, stays: true }, ['focus']],
  ['leaves a customer alone who went on to another field', { isOpen: false, stays: false }, ['focus']],
])('%s', async (_, { isOpen, stays }, expected) => {
  const field = createRef<TextInputInstance>();
  await render(<TextInput ref={field} />);
  const asked: string[] = [];
  // Records the calls in order without moving the focus, so `isFocused` answers only what the row
  // says.
  jest.spyOn(field.current!, 'focus').mockImplementation(() => void asked.push('focus'));
  jest.spyOn(field.current!, 'blur').mockImplementation(() => void asked.push('blur'));
  jest.spyOn(field.current!, 'isFocused').mockReturnValue(stays);
  jest.spyOn(Keyboard, 'isVisible').mockReturnValue(isOpen);

  focusSoon(field);
  // Goes past both timers, at 150 and 700 ms. The first gives "focus"; the second adds "blur" and
  // "focus" only if the keyboard is missing and the field still has the focus.
  await act(() => jest.advanceTimersByTime(2000));
  expect(asked).toEqual(expected);
});
