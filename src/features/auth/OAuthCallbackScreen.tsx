import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { mobileAuthFlow } from '@/backend/app/authFlow';
import { mobileOAuth } from '@/backend/app/oauth';
import { MOBILE_OAUTH_REDIRECT } from '@/core/state/appLinks';
import type { AuthFlowPhase, AuthFlowState } from '@/core/state/authFlowState';
import { AuthScreen } from '@/features/auth/AuthScreen';
import { ReturnShell } from '@/features/auth/kit/ProgressShell';
import { useBackLayers } from '@/ui/hooks/useBackLayers';

type Props = {
  controller?: typeof mobileAuthFlow;
  driver?: Pick<typeof mobileOAuth, 'start' | 'handleCallback' | 'cancel'>;
};

/** Where another service sends its customers back to, perhaps into an app that was started anew for it. */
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

  // A session that can't be kept leads back to the beginning, which is on another page.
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
  return (
    <ReturnShell
      text="Finishing your secure sign-in. This usually takes a moment."
      message={message}
      onClose={close}
    />
  );
}

/** Another try still ends where the customer was going. */
const toSignIn = ({ nextPath }: AuthFlowState) =>
  router.dismissTo({ pathname: '/login', params: { next: nextPath } });

const RETURNED: AuthFlowPhase[] = ['complete', 'invitation', 'session_error'];

/** A parameter that is given twice proves nothing and is left out. */
function returnedQuery(params: Record<string, string | string[] | undefined>): string {
  const given = ['ticket', 'state', 'error'].flatMap((name) => {
    const value = params[name];
    return typeof value === 'string' ? [[name, value]] : [];
  });
  return new URLSearchParams(given).toString();
}

const UNVERIFIED = 'This sign-in link could not be verified. Please start again.';

/** With any other outcome the flow moves on, and this screen with it. */
const MESSAGES = new Map<string, string>([
  ['cancelled', 'Sign-in was cancelled.'],
  ['invalid', UNVERIFIED],
  ['error', UNVERIFIED],
]);
