/*
 * Renders the sign-in controls and checks what a customer would notice: texts, accessible names,
 * and which callbacks run. The code cases pass the complete new text of the input, as React Native
 * does on each edit, so they test how `CodeInput` compares it with the code it already holds.
 * Controls with a fixed `value` are checked through their callback; the password field gets a
 * small stateful page, because its value has to change during the test.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { AuthField } from '@/features/auth/kit/AuthField';
import { CodeInput } from '@/features/auth/kit/CodeInput';
import { AuthButton } from '@/features/auth/kit/controls';
import { ProviderGrid } from '@/features/auth/kit/ProviderGrid';

// Other characters are removed first and the rest is cut to six, so the space in "123 456" costs
// no digit. When letters are allowed, they are turned into capitals.
test.each([
  [true, '12a3', '123'],
  [true, '123 456', '123456'],
  [true, '1234567', '123456'],
  [false, 'ab-12c', 'AB12C'],
])('code cells (digits only: %s) make "%s" "%s"', async (numeric, typed, code) => {
  const onChange = jest.fn();
  await render(<CodeInput value="" onChange={onChange} numeric={numeric} />);
  await fireEvent.changeText(screen.getByLabelText('Verification code'), typed);
  expect(onChange).toHaveBeenCalledWith(code);
});

// The same six characters are held both times; only `invalid` differs. Once the code is refused,
// the old "123456" is taken off the front of the new text, and "654 321" without its space becomes
// the new code.
test('ignores a character after a complete code, and starts a new code after a refused one', async () => {
  const onChange = jest.fn();
  await render(<CodeInput value="123456" onChange={onChange} />);
  await fireEvent.changeText(screen.getByLabelText('Verification code'), '1234567');
  expect(onChange).not.toHaveBeenCalled();
  await screen.rerender(<CodeInput invalid value="123456" onChange={onChange} />);
  await fireEvent.changeText(screen.getByLabelText('Verification code'), '123456654 321');
  expect(onChange).toHaveBeenCalledWith('654321');
});

// The cursor may be anywhere, so the new character is looked for and moved to the end: "12"
// changed to "912" gives "129". After a refused code only the new character stays. A shorter text
// counts as a deletion and is kept as it is, refused or not. The cases with repeated digits check
// that equal neighbours, where the position of the edit can't be told, don't confuse this.
test.each([
  ['12', false, '912', '129'],
  ['12', false, '1', '1'],
  ['11', false, '1', '1'],
  ['11', false, '111', '111'],
  ['123456', true, '9123456', '9'],
  ['123456', true, '1293456', '9'],
  ['123456', true, '12345', '12345'],
  ['123455', true, '12345', '12345'],
])('new characters are added at the end: "%s" (refused: %s) changed to "%s" gives "%s"', async (value, invalid, typed, code) => {
  const onChange = jest.fn();
  await render(<CodeInput value={value} invalid={invalid} onChange={onChange} />);
  await fireEvent.changeText(screen.getByLabelText('Verification code'), typed);
  expect(onChange).toHaveBeenCalledWith(code);
});

test('a password is hidden until the customer asks to see it, and can be cleared', async () => {
  // Holds the value like a real form. With a constant `value`, neither typing nor clearing would
  // show up in the field.
  function Page() {
    const [password, setPassword] = useState('');
    return <AuthField label="Password" password clearable value={password} onChangeText={setPassword} />;
  }
  await render(<Page />);
  // An empty field offers nothing to show or clear, so it has no buttons yet.
  expect(screen.queryByRole('button')).toBeNull();
  await fireEvent.changeText(screen.getByLabelText('Password'), 'secret12');
  expect(screen.getByLabelText('Password')).toHaveProp('secureTextEntry', true);
  await fireEvent.press(screen.getByRole('button', { name: 'Show password' }));
  expect(screen.getByLabelText('Password')).toHaveProp('secureTextEntry', false);
  // The name of this button is built from the field's label, hence the capital P.
  await fireEvent.press(screen.getByRole('button', { name: 'Clear Password' }));
  expect(screen.getByLabelText('Password')).toHaveProp('value', '');
});

test('a busy button shows its text and can’t be pressed', async () => {
  const onPress = jest.fn();
  await render(<AuthButton label="Next" busy busyLabel="Checking…" onPress={onPress} />);
  expect(screen.getByText('Checking…')).toBeOnTheScreen();
  // The button is found as "Next" although "Checking…" is what it displays, which also proves that
  // its accessible name doesn't change.
  await fireEvent.press(screen.getByRole('button', { name: 'Next', busy: true, disabled: true }));
  expect(onPress).not.toHaveBeenCalled();
});

test('shows eight services, or all of them', async () => {
  const onPress = jest.fn();
  const grid = <ProviderGrid busy={false} onPress={onPress} onMore={() => {}} />;
  const { rerender } = await render(grid);
  // The name pattern leaves out the button for more options, which has the same role.
  expect(screen.getAllByRole('button', { name: /^Continue with/ })).toHaveLength(8);
  expect(screen.getByRole('button', { name: 'More sign-in options' })).toBeOnTheScreen();
  await rerender(<ProviderGrid expanded busy={false} onPress={onPress} onMore={() => {}} />);
  // Counts every button, without a name pattern. The result is therefore also proof that the
  // button for more options is gone, although `onMore` is still passed.
  expect(screen.getAllByRole('button')).toHaveLength(24);
  // WeChat is not among the first eight, so this press can only come from the longer list.
  await fireEvent.press(screen.getByRole('button', { name: 'Continue with WeChat' }));
  expect(onPress).toHaveBeenCalledWith('wechat');
});
