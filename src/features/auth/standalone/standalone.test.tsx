/*
 * Runs both pages against fake repositories, working the fields and buttons by their visible or
 * spoken names. Each test first tries input that must not be sent, then corrects it and checks
 * what reaches the repository.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ForgotPasswordScreen } from '@/features/auth/standalone/ForgotPasswordScreen';
import { RegisterScreen } from '@/features/auth/standalone/RegisterScreen';

/**
 * Sets the whole text of the field, so a second call replaces the first one.
 */
const type = (field: string, text: string) => fireEvent.changeText(screen.getByLabelText(field), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test('registers with name, address, password and consent; the advice about passwords is optional', async () => {
  // The first attempt fails and later ones succeed, which covers the error and the repeat in one
  // go.
  const register = jest.fn().mockRejectedValueOnce(new Error('taken')).mockResolvedValue({});
  await render(<RegisterScreen repository={{ register }} />);
  await type('Display name', ' A ');
  await type('Email', ' ann@example.com ');
  await type('Password', 'abcdefgh');
  await fireEvent.press(screen.getByRole('checkbox'));
  expect(screen.getByText('Passwords do not match.')).toBeOnTheScreen();
  await type('Confirm password', 'abcdefgh');
  // Only the name still blocks the button: " A " is one character once trimmed.
  expect(screen.getByRole('button', { name: 'Create account' })).toBeDisabled();

  await type('Display name', ' Al ');
  await press('Create account');
  expect(screen.getByText('Registration could not be completed. Check your details.')).toBeOnTheScreen();
  await press('Create account');
  // The spaces around name and address are gone.
  expect(register).toHaveBeenLastCalledWith({ displayName: 'Al', email: 'ann@example.com', password: 'abcdefgh' });
  expect(screen.getByText('Sign in with ann@example.com to continue.')).toBeOnTheScreen();
});

test('requests a reset e-mail only with an address', async () => {
  const requestPasswordReset = jest.fn(async () => ({ status: 'sent' as const }));
  await render(<ForgotPasswordScreen repository={{ requestPasswordReset }} />);
  await type('Email', 'ann');
  await press('Send reset link');
  expect(requestPasswordReset).not.toHaveBeenCalled();
  await type('Email', ' ann@example.com');
  await press('Send reset link');
  // Comparing all calls also proves that "ann" caused none.
  expect(requestPasswordReset.mock.calls).toEqual([[{ email: 'ann@example.com' }]]);
  expect(screen.getByText('Reset instructions were requested for ann@example.com.')).toBeOnTheScreen();
});
