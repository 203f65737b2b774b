/*
 * Asks for the password of an existing account, or for a new one during registration. The parent
 * holds the password and a message of its own, while the flow holds the phase, the error and the
 * requests. The message hides the flow's error, so it is cleared before a password is sent or a
 * code is requested. Results aren't awaited: they arrive as new flow state and render the page
 * again.
 */
import type { ReactNode } from 'react';
import { Keyboard, StyleSheet, Text } from 'react-native';
import { validRegistrationPassword } from '@/core/rules/authInput';
import type { AuthFlowController } from '@/core/state/authFlowState';
import { AuthField } from '@/features/auth/kit/AuthField';
import { AuthShell } from '@/features/auth/kit/AuthShell';
import { AuthButton, AuthNotice } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { Identity } from '@/features/auth/pages/Identity';
import { PasswordRules } from '@/features/auth/pages/PasswordRules';
import { mustStartAgain } from '@/features/auth/pages/startAgain';
import { Pressable } from '@/ui/Pressable';

type Props = {
  flow: AuthFlowController;
  /** True when a new customer chooses a password. */
  registration: boolean;
  password: string;
  onPassword: (password: string) => void;
  /**
   * Null lets the flow's error show. An empty text would not, because the notice picks between
   * them with ??.
   */
  message: string | null;
  onMessage: (message: string | null) => void;
  onForgotPassword: () => void;
  onBack: () => void;
  otherWays: ReactNode;
};

export function PasswordPage({ flow, registration, password, message, otherWays, ...on }: Props) {
  const { busy, errorCode } = flow;
  // In this phase the notice and "Forgot password?" are left out, but the buttons stay.
  const isCovered = flow.phase === 'captcha';
  // When true, the main button reads "Start again", works without a password and calls
  // flow.back().
  const startAgain = mustStartAgain(flow);
  // A login needs only some text, because the rules for new passwords don't apply to an existing
  // one: "abc" enables "Next" here, while a registration has to pass validRegistrationPassword.
  const isAcceptable = registration ? validRegistrationPassword(password) : password !== '';

  // Clears both sources of the notice. With only the message cleared, an older error of the flow
  // would appear in its place.
  const enter = (text: string) => {
    on.onPassword(text);
    flow.clearError();
    on.onMessage(null);
  };

  // the answer can be a refusal without a request, and an older message would hide it
  const submitPassword = () => {
    on.onMessage(null);
    void flow.submitPassword(password);
  };

  // For the button only. The "done" key of the keyboard calls submitPassword directly, so it
  // doesn't start again.
  const submit = () => {
    Keyboard.dismiss();
    if (startAgain) flow.back();
    else submitPassword();
  };

  // Offered at login only. It leaves the typed password unused, and clears the message first for
  // the same reason as submitPassword.
  const askForCode = () => {
    on.onMessage(null);
    void flow.useOneTimeCode();
  };

  return (
    <AuthShell
      onBack={on.onBack}
      footer={
        <>
          {!isCovered && <AuthNotice text={message ?? flow.error} />}
          {!isCovered && !registration && (
            <Pressable role="link" disabled={busy} hitSlop={8} onPress={on.onForgotPassword} style={styles.forgot}>
              <Text style={authStyles.link}>Forgot password?</Text>
            </Pressable>
          )}
          <AuthButton
            label={startAgain ? 'Start again' : 'Next'}
            onPress={submit}
            disabled={!startAgain && !isAcceptable}
            disabledTone="subtle"
            busy={busy}
            busyLabel={registration ? 'Creating account…' : 'Signing in…'}
          />
          {!registration && (
            <AuthButton
              secondary
              label="Sign In with a One Time Code"
              onPress={askForCode}
              busy={busy}
              busyLabel="Please wait…"
            />
          )}
        </>
      }
    >
      <Text role="heading" style={authStyles.title}>
        {registration ? 'Register' : 'Login'}
      </Text>
      <Identity state={flow} />
      <AuthField
        label="Password"
        password
        value={password}
        onChangeText={enter}
        invalid={errorCode === 'invalid_credentials' || errorCode === 'password_policy_failed'}
        autoComplete={registration ? 'new-password' : 'current-password'}
        textContentType={registration ? 'newPassword' : 'password'}
        enterKeyHint="done"
        onSubmitEditing={submitPassword}
      />
      {registration && <PasswordRules password={password} />}
      {otherWays}
    </AuthShell>
  );
}

const styles = StyleSheet.create({ forgot: { alignSelf: 'flex-end' } });
