/*
 * Renders the password reset, from asking for a link to the confirmation, with one page for each
 * phase of the controller. The route's parameters go into `initialize` when the screen opens, and
 * the phase that results picks the page. The pages keep only the typed text; they call `request`,
 * `submit` or `cancel` and show the controller's `busy` and `error`. Leaving the screen cancels
 * the reset, which also drops an answer that is still on its way.
 */
import { useLocalSearchParams } from 'expo-router';
import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, Text, type TextInputInstance, View } from 'react-native';
import { useStore } from 'zustand';
import { validAuthIdentifier } from '@/core/rules/authInput';
import { AuthField } from '@/features/auth/kit/AuthField';
import { AuthShell } from '@/features/auth/kit/AuthShell';
import { AuthButton, AuthIcon, AuthNotice } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { PasswordRules } from '@/features/auth/pages/PasswordRules';
import { isLongEnough, mobilePasswordReset, type PasswordResetController } from '@/features/auth/reset/passwordReset';
import { authColors } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';
import { leaveTo } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = {
  /** True when the link of a reset e-mail opened this page. */
  resetLink?: boolean;
  /**
   * Takes the store itself, not its state, because the screen both subscribes to it and calls it
   * from an effect.
   */
  controller?: typeof mobilePasswordReset;
};

export function PasswordResetScreen({ resetLink = false, controller = mobilePasswordReset }: Props) {
  const route = useLocalSearchParams();
  const next = textOf(route.next);
  // A link without a usable token gives null, which leads to the "Link unavailable" page. Without
  // a link the value is undefined, which leads to the request page.
  const token = resetLink ? (textOf(route.token) ?? null) : undefined;
  const reset = useStore(controller);
  // Kept here and not in RequestPage, so that the "requested" page can show the address and it is
  // still filled in when the customer goes back. The route's value is cut to the length that the
  // field allows.
  const [email, setEmail] = useState(() => (textOf(route.email) ?? '').slice(0, MAX_EMAIL));

  // A layout effect, because an earlier reset may still be in the controller and would be visible for a moment.
  useLayoutEffect(() => {
    controller.getState().initialize(token, next);
    // The controller outlives this screen, so its token and any running call have to be dropped
    // here. This also runs before a changed token or path is set up.
    return () => controller.getState().cancel();
  }, [controller, token, next]);

  // Uses the controller's path, which has been through `safeAuthNext`, and not the raw parameter
  // of the route.
  const toSignIn = () => leaveTo({ pathname: '/login', params: { next: reset.nextPath } });
  const toRequest = () => leaveTo({ pathname: '/forgot-password', params: { next: reset.nextPath } });
  const shared = { reset, onLeave: toSignIn };
  const backToSignIn = <AuthButton label="Back to sign in" onPress={toSignIn} />;

  // There is a case for every phase and no default, so a new phase needs its own page here.
  switch (reset.phase) {
    case 'request':
      return <RequestPage {...shared} email={email} onEmail={setEmail} />;
    case 'requested':
      return (
        <Page {...shared} title="Check your email" footer={backToSignIn}>
          <Text style={authStyles.body}>
            If an account uses this email, you’ll receive a reset link. Check your spam folder if needed.
          </Text>
          <Text selectable style={authStyles.body}>
            {email.trim()}
          </Text>
          <Pressable role="link" hitSlop={8} onPress={reset.cancel} style={styles.link}>
            <Text style={authStyles.link}>Try again or use another email</Text>
          </Pressable>
        </Page>
      );
    // A failed save that doesn't end the link stays in this phase, so the page stays mounted and
    // keeps what was typed.
    case 'reset':
      return <NewPasswordPage {...shared} />;
    case 'invalid_link':
      return (
        <Page {...shared} title="Link unavailable" footer={<AuthButton label="Request a new link" onPress={toRequest} />}>
          <Text style={authStyles.body}>
            This link is invalid, expired, or has already been used. Request a new password reset link.
          </Text>
        </Page>
      );
    case 'done':
      return (
        <Page {...shared} title="Password updated" footer={backToSignIn}>
          <Text style={authStyles.body}>Sign in with your new password to continue.</Text>
        </Page>
      );
  }
}

type SharedProps = { reset: PasswordResetController; onLeave: () => void };

/**
 * The address belongs to the parent; this page only edits it and sends it.
 */
function RequestPage({ email, onEmail, ...shared }: SharedProps & { email: string; onEmail: (email: string) => void }) {
  const { busy, request } = shared.reset;
  // The keyboard's send key comes here too and doesn't look at the disabled button. The controller
  // checks the address and `busy` again, so an incomplete address ends in an error message and not
  // in a request.
  const send = () => void request(email);
  return (
    <Page
      {...shared}
      title="Forgot password?"
      footer={<AuthButton label="Send reset link" disabled={!validAuthIdentifier('email', email)} busy={busy} onPress={send} />}
    >
      <Text style={authStyles.body}>Enter your account email and we’ll send you a password reset link.</Text>
      <AuthField
        label="Email"
        value={email}
        onChangeText={onEmail}
        editable={!busy}
        maxLength={MAX_EMAIL}
        keyboardType="email-address"
        autoComplete="email"
        textContentType="emailAddress"
        enterKeyHint="send"
        onSubmitEditing={send}
      />
    </Page>
  );
}

/**
 * Both passwords live only in this component and are gone once another phase replaces the page.
 */
function NewPasswordPage(shared: SharedProps) {
  const { busy, submit } = shared.reset;
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const confirmationField = useRef<TextInputInstance>(null);
  // Reached from the button and from the keyboard. The button asks just for a good length and some
  // confirmation; whether the two match is checked in `submit`, which then sets the error.
  const save = () => void submit(password, confirmation);
  // Shared by both fields so that they can't drift apart. `as const` keeps the literal types that
  // the field's props need, since a plain object would widen them to string.
  const field = {
    password: true,
    editable: !busy,
    maxLength: 128,
    autoComplete: 'new-password',
    textContentType: 'newPassword',
  } as const;
  return (
    <Page
      {...shared}
      title="Reset password"
      footer={
        <AuthButton label="Reset password" disabled={!isLongEnough(password) || !confirmation} busy={busy} onPress={save} />
      }
    >
      <Text style={authStyles.body}>Choose a new password for your account.</Text>
      <AuthField
        {...field}
        label="New password"
        value={password}
        onChangeText={setPassword}
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => confirmationField.current?.focus()}
      />
      <PasswordRules password={password} registration={false} />
      <AuthField
        {...field}
        ref={confirmationField}
        label="Confirm password"
        value={confirmation}
        onChangeText={setConfirmation}
        enterKeyHint="done"
        onSubmitEditing={save}
      />
    </Page>
  );
}

type PageProps = SharedProps & { title: string; footer: ReactNode; children: ReactNode };

/**
 * The frame around every phase. Back and close do the same thing, which is to go to sign-in, and
 * the controller's error stands below the page's own content.
 */
const Page = ({ reset: { phase, error }, onLeave, title, footer, children }: PageProps) => (
  <AuthShell onBack={onLeave} onClose={onLeave} footer={footer}>
    <View style={styles.badge}>
      <AuthIcon source={phase === 'done' ? authAssets.success : authAssets.email} />
    </View>
    <Text role="heading" style={authStyles.title}>
      {title}
    </Text>
    {children}
    <AuthNotice text={error} />
  </AuthShell>
);

/**
 * Limits both the typed address and the one from the route, so a prefilled value is never longer
 * than one that can be typed.
 */
const MAX_EMAIL = 320;

/** A parameter that appears twice counts as missing. */
const textOf = (param: string | string[] | undefined) => (typeof param === 'string' ? param : undefined);

/**
 * The badge is a circle because its radius of 28 is half of its width and height.
 */
const styles = StyleSheet.create({
  badge: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
    backgroundColor: authColors.tab,
  },
  link: { alignSelf: 'flex-start' },
});
