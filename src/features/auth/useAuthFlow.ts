import { useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { useStore } from 'zustand';
import type { mobileAuthFlow } from '@/backend/app/authFlow';
import { mobileSessionStore } from '@/backend/app/session';
import { invitationCodeFromLink } from '@/core/rules/authInput';
import { safeAuthDismiss } from '@/core/rules/returnPaths';
import { useAccountStore } from '@/core/state/useStore';
import { announceAuthSuccess } from '@/features/auth/authSuccess';
import { useFocused } from '@/ui/hooks/useFocused';
import { closePages, leaveTo, openPaths, type Path, redirect } from '@/ui/navigation/openPage';

type Options = {
  controller: typeof mobileAuthFlow;
  sessionStore: typeof mobileSessionStore;
  resume: boolean;
  successPath?: string;
};

/** Starts the flow when the sign-in screen opens, and opens the next page when it has ended. */
export function useAuthFlow({ controller, sessionStore, resume, successPath }: Options) {
  const route = useLocalSearchParams();
  // Home is named, because a change would start the flow again, without what the customer has typed
  const next = successPath ?? (typeof route.next === 'string' ? route.next : '/');
  const invitationCode = invitationCodeFromLink(route.invitationCode);
  const flow = useStore(controller);
  const isSignedIn = useAccountStore(sessionStore, (state) => state.hasHydrated && state.customerId !== null);
  const isFocused = useFocused();

  // A layout effect, because an earlier sign-in may still be in the controller and would be visible for a moment.
  useLayoutEffect(() => {
    if (!resume) void controller.getState().initialize(next, invitationCode);
  }, [controller, resume, next, invitationCode]);

  const follow = useEffectEvent(() => {
    const { phase, nextPath } = controller.getState();
    if (phase === 'complete') {
      // after an invitation or a new password, the customer goes on where they were
      const path = nextPath === '/' ? pageBelow() : nextPath;
      announceAuthSuccess(path);
      leaveSignIn(path);
    } else if (phase === 'entry' && isSignedIn && !resume) {
      redirect(nextPath as Path);
    }
  });
  useEffect(() => {
    // another sign-in screen can be open below the visible one
    if (isFocused) follow();
  }, [isFocused, isSignedIn, flow.phase]);

  return flow;
}

const SIGN_IN = /^\/(login|register|forgot-password|forgotPassword|auth\/)/;

const pageBelow = (): string =>
  openPaths()
    .filter((path) => !SIGN_IN.test(path))
    .at(-1) ?? '/';

/** Closes all sign-in pages at once and opens a path. That page is often already open below them. */
function leaveSignIn(path: string): void {
  const open = openPaths();
  const last = open.map((each) => SIGN_IN.test(each)).lastIndexOf(false);
  const signIns = open.length - 1 - last;
  const below = open[last];
  // opening it again would take away its parameters
  if (signIns > 0 && (below === path || below?.split('?')[0] === path)) closePages(signIns);
  else leaveTo(path as Path, signIns);
}

/** Without a sign-in, the customer can't see the cart, for example, but the product from which they wanted to open it. */
export function closeSignIn(nextPath: string): void {
  mobileSessionStore.getState().forgetEnded();
  const next = safeAuthDismiss(nextPath);
  const [nearest = '/'] = openPaths()
    .map(safeAuthDismiss)
    .filter((path) => path !== '/')
    .reverse();
  leaveSignIn(next === '/' ? nearest : next);
}
