import { useEffect, useState } from 'react';
import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { useFocused } from '@/ui/hooks/useFocused';
import { openPage, openPaths } from '@/ui/navigation/openPage';

/**
 * Whether the backend has ended the session of the customer who was using this page. Then the page waits for them. It is
 * false when they have signed out.
 */
export function useIsWaiting(sessionStore = mobileSessionStore): boolean {
  const customer = useAccountStore(sessionStore, (state) => state.customerId);
  const ended = useAccountStore(sessionStore, (state) => state.ended?.customerId);
  const [shownTo, setShownTo] = useState<string>();
  if (customer !== null && customer !== shownTo) setShownTo(customer);
  return ended !== undefined && ended === shownTo;
}

/** Opens the sign-in above the page in front, which stays as it is and is visible again afterwards. */
export function signInAgain(): void {
  openPage({ pathname: '/login', params: { next: openPaths().at(-1) ?? '/' } });
}

/** For a page that guests may open too. `isNeeded`: the session has ended, and a customer has typed or chosen something. */
export function useSignInAgain(isNeeded: boolean): void {
  const isAsking = useFocused() && isNeeded;
  useEffect(() => {
    if (isAsking) signInAgain();
  }, [isAsking]);
}
