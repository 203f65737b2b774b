import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import type { AuthFlowController } from '@/core/state/authFlowState';
import { AuthShell } from '@/features/auth/kit/AuthShell';
import { AuthButton, Notice } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors } from '@/features/auth/tokens';

type Props = {
  flow: AuthFlowController;
  /** The outside service that is being signed in with. */
  provider: string | null;
  message: string | null;
  onBack: () => void;
};

/** While another service has the word, and while the session is being stored. */
export function ProgressPage({ flow, provider, message, onBack }: Props) {
  const { phase, busy, configuration, error } = flow;
  const isStuck = phase === 'session_error';
  const isConnecting = !['completing', 'complete', 'session_error'].includes(phase);
  const isCancellable = provider !== null || phase === 'oauth' || phase === 'completing';
  const name = configuration?.providers.find(({ id }) => id === provider)?.name;
  const title = isStuck
    ? 'Finish signing in'
    : isConnecting
      ? `Connecting to ${name ?? 'your provider'}…`
      : 'Signing you in…';
  return (
    <AuthShell
      onBack={isStuck ? onBack : undefined}
      onClose={isCancellable ? onBack : undefined}
      contentStyle={styles.content}
      footer={isStuck && <AuthButton label="Try again" busy={busy} onPress={flow.retrySession} />}
    >
      <Text role="heading" style={authStyles.title}>
        {title}
      </Text>
      {!isStuck && <ActivityIndicator aria-label={title} color={authColors.ink} style={styles.spinner} />}
      <Text style={[authStyles.body, styles.text]}>
        {isConnecting
          ? `Continue in the secure browser window${name ? ` to sign in with ${name}` : ''}.`
          : 'Finishing your secure sign-in. This usually takes a moment.'}
      </Text>
      <Notice text={message ?? error} />
    </AuthShell>
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: 48, gap: 24 },
  spinner: { alignSelf: 'flex-start' },
  text: { color: '#808080' },
});
