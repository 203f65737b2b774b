/*
 * Turns the phase of the flow into one of three views: connecting to a provider, signing in, or
 * stuck with a button to try again. It keeps no state, and both ways out call onBack.
 */
import type { AuthFlowController } from '@/core/state/authFlowState';
import { AuthButton } from '@/features/auth/kit/controls';
import { ProgressShell } from '@/features/auth/kit/ProgressShell';

type Props = {
  flow: AuthFlowController;
  /** The other service that the customer signs in with. */
  provider: string | null;
  message: string | null;
  onBack: () => void;
};

/** Shown while the customer is at another service, and while the session is stored. */
export function ProgressPage({ flow, provider, message, onBack }: Props) {
  const { phase, busy, configuration, error } = flow;
  const isStuck = phase === 'session_error';
  // Every phase outside these three counts as connecting, so a new phase would show that view too.
  const isConnecting = !['completing', 'complete', 'session_error'].includes(phase);
  // In "complete" the page can be closed only while a provider is set.
  const isCancellable = provider !== null || phase === 'oauth' || phase === 'completing';
  // Undefined without a configuration or a matching provider, and then the title says "your
  // provider".
  const name = configuration?.providers.find(({ id }) => id === provider)?.name;
  const title = isStuck ? 'Finish signing in' : isConnecting ? `Connecting to ${name ?? 'your provider'}…` : 'Signing you in…';
  return (
    <ProgressShell
      title={title}
      waitingFor={isStuck ? undefined : title}
      text={
        isConnecting
          ? `Continue in the secure browser window${name ? ` to sign in with ${name}` : ''}.`
          : 'Finishing your secure sign-in. This usually takes a moment.'
      }
      message={message ?? error}
      onBack={isStuck ? onBack : undefined}
      onClose={isCancellable ? onBack : undefined}
      footer={isStuck && <AuthButton label="Try again" busy={busy} onPress={flow.retrySession} />}
    />
  );
}
