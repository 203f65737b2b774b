import { useEffect, useState } from 'react';
import { mobileAdminHandoff } from '@/backend/app/adminHandoff';
import { mobileSessionStore } from '@/backend/app/session';
import { createLatest } from '@/core/async/latest';
import { whenRestored } from '@/core/state/useStore';
import { ReturnShell } from '@/features/auth/kit/ProgressShell';
import { useParams } from '@/ui/hooks/useParams';
import { leaveTo } from '@/ui/navigation/openPage';

type Props = { handoff?: typeof mobileAdminHandoff; sessionStore?: typeof mobileSessionStore };

/** Signs a customer in with a link from the staff, even if another customer is signed in. */
export function AdminHandoffScreen({ handoff = mobileAdminHandoff, sessionStore = mobileSessionStore }: Props) {
  const { token } = useParams('token');
  const [refused, setRefused] = useState<string>();
  const message = token ? (token === refused ? INVALID_LINK : null) : 'This sign-in link is missing its one-time token.';

  useEffect(() => {
    if (!token) return undefined;
    const attempts = createLatest();
    const { isCurrent, whileCurrent } = attempts.begin();
    const signIn = async () => {
      const session = await whileCurrent(handoff.redeem(token));
      // the link may have started the app: wait until the session is restored, or its language would be lost
      await whileCurrent(whenRestored(sessionStore));
      await whileCurrent(sessionStore.getState().acceptSession(session, { isCurrent }));
    };
    signIn().then(
      () => leaveTo('/'),
      () => isCurrent() && setRefused(token),
    );
    return attempts.close;
  }, [token, handoff, sessionStore]);

  const giveUp = () => leaveTo('/login');

  return (
    <ReturnShell text="Finishing your secure sign-in. This link can only be used once." message={message} onClose={giveUp} />
  );
}

const INVALID_LINK = 'This sign-in link has expired or has already been used.';
