import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { mobileAuthFlow } from '@/backend/app/authFlow';
import { mobileOAuth } from '@/backend/app/oauth';
import { MOBILE_OAUTH_REDIRECT } from '@/core/state/appLinks';
import type { AuthFlowPhase, AuthFlowState } from '@/core/state/authFlowState';
import { AuthScreen } from '@/features/auth/AuthScreen';
import { ReturnShell } from '@/features/auth/kit/ProgressShell';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { leaveTo } from '@/ui/navigation/openPage';

type Props = {
  controller?: typeof mobileAuthFlow;
  driver?: Pick<typeof mobileOAuth, 'start' | 'handleCallback' | 'cancel'>;
};

/** The page to which another service sends the customer back. The app may have been restarted in the meantime. */
export function OAuthCallbackScreen({ controller = mobileAuthFlow, driver = mobileOAuth }: Props) {
  const hasReturned = useStore(controller, ({ phase }) => RETURNED.includes(phase));
  const query = returnedQuery(useLocalSearchParams());
  const [message, setMessage] = useState<string | null>(null);

  useEffect(() => {
    let isCurrent = true;
    void driver.handleCallback(`${MOBILE_OAUTH_REDIRECT}?${query}`).then(({ status }) => {
      if (isCurrent) setMessage(MESSAGES.get(status) ?? null);
    });
    return () => {
      isCurrent = false;
    };
  }, [driver, query]);

  // If the session can't be stored, the flow returns to its first step, which is on another page.
  useEffect(
    () =>
      controller.subscribe((now, before) => {
        if (before.phase === 'session_error' && now.phase === 'entry') toSignIn(now);
      }),
    [controller],
  );

  useBackLayers([{ open: !hasReturned, close }]);

  async function close() {
    try {
      await driver.cancel();
      toSignIn(controller.getState());
    } catch {
      setMessage('Sign-in could not be cancelled. Please try again.');
    }
  }

  if (hasReturned) return <AuthScreen resume controller={controller} oauthDriver={driver} />;
  return <ReturnShell text="Finishing your secure sign-in. This usually takes a moment." message={message} onClose={close} />;
}

/** A new attempt still leads to the page that the customer wanted. */
const toSignIn = ({ nextPath }: AuthFlowState) => leaveTo({ pathname: '/login', params: { next: nextPath } });

const RETURNED: AuthFlowPhase[] = ['complete', 'invitation', 'session_error'];

/** Leaves out parameters that appear twice, because they can't be trusted. */
function returnedQuery(params: Record<string, string | string[] | undefined>): string {
  const given = ['ticket', 'state', 'error'].flatMap((name) => {
    const value = params[name];
    return typeof value === 'string' ? [[name, value]] : [];
  });
  return new URLSearchParams(given).toString();
}

const UNVERIFIED = 'This sign-in link could not be verified. Please start again.';

/** After any other result, the flow opens its next page. */
const MESSAGES = new Map<string, string>([
  ['cancelled', 'Sign-in was cancelled.'],
  ['invalid', UNVERIFIED],
  ['error', UNVERIFIED],
]);
