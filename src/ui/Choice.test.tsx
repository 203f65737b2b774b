/*
 * Draws one `Choice` per role, first enabled and then disabled, and looks it up by role, name and
 * state, as a screen reader would meet it.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Choice } from './Choice';

test.each([
  { role: 'radio', chosen: true, state: { checked: true } },
  { role: 'checkbox', chosen: 'mixed', state: { checked: 'mixed' } },
  { role: 'switch', chosen: false, state: { checked: false } },
  { role: 'tab', chosen: true, state: { selected: true } },
] as const)('a $role announces its state, and a disabled one can’t be changed', async ({ role, chosen, state }) => {
  // Shared by both drawings, so the single call expected at the end proves that the press on the
  // disabled one was dropped.
  const onPress = jest.fn();
  const draw = (disabled: boolean) => (
    <Choice role={role} label="Express" chosen={chosen} disabled={disabled} onPress={onPress}>
      {(drawn) => <Text>{JSON.stringify(drawn)}</Text>}
    </Choice>
  );
  await render(draw(false));
  await fireEvent.press(screen.getByRole(role, { name: 'Express', ...state, disabled: false }));
  await screen.rerender(draw(true));
  await fireEvent.press(screen.getByRole(role, { name: 'Express', ...state, disabled: true }));
  expect(onPress).toHaveBeenCalledTimes(1);
  // The children print the state they were given, which shows that `mixed` reaches them unchanged.
  screen.getByText(JSON.stringify({ chosen, pressed: false, disabled: true }));
});
