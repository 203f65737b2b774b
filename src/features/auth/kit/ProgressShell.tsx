import type { ComponentProps } from 'react';
import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import { AuthShell } from '@/features/auth/kit/AuthShell';
import { AuthButton, AuthNotice } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors } from '@/features/auth/tokens';

type Props = Pick<ComponentProps<typeof AuthShell>, 'footer' | 'onBack' | 'onClose'> & {
  title: string;
  /** What screen readers say for the spinner. Without it, there is no spinner. */
  waitingFor?: string;
  text?: string;
  message?: string | null;
};

/** Shown while the app waits for another service, the backend or the phone's storage. */
export const ProgressShell = ({ title, waitingFor, text, message, ...shell }: Props) => (
  <AuthShell {...shell} contentStyle={styles.content}>
    <Text role="heading" style={authStyles.title}>
      {title}
    </Text>
    {waitingFor && <ActivityIndicator accessibilityLabel={waitingFor} color={authColors.ink} style={styles.spinner} />}
    {text && <Text style={[authStyles.body, styles.text]}>{text}</Text>}
    <AuthNotice text={message} />
  </AuthShell>
);

type ReturnProps = { text: string; message: string | null; onClose(): void };

/** The page of a sign-in link: it shows that the link is being checked, or why it is invalid. */
export const ReturnShell = ({ text, message, onClose }: ReturnProps) =>
  message ? (
    <ProgressShell
      title="Couldn’t sign in"
      message={message}
      onClose={onClose}
      footer={<AuthButton label="Back to sign in" onPress={onClose} />}
    />
  ) : (
    <ProgressShell title="Signing you in…" waitingFor="Completing Velmora sign-in" text={text} onClose={onClose} />
  );

const styles = StyleSheet.create({
  content: { paddingTop: 48, gap: 24 },
  spinner: { alignSelf: 'flex-start' },
  text: { color: '#808080' },
});
