import { router, useLocalSearchParams, useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { useStore } from 'zustand';
import type { mobileAuthFlow } from '@/backend/app/authFlow';
import type { mobileSessionStore } from '@/backend/app/session';
import { invitationCodeFromLink } from '@/core/rules/authInput';
import { useAccountStore } from '@/core/state/useStore';
import { announceAuthSuccess } from '@/features/auth/authSuccess';
import { useFocused } from '@/ui/hooks/useFocused';
import { pathOfRoute } from '@/ui/navigation/paths';

type Options = {
  controller: typeof mobileAuthFlow;
  sessionStore: typeof mobileSessionStore;
  resume: boolean;
  successPath?: string;
};

/** Starts the flow when the sign-in screen opens, and opens the next page when it has ended. */
export function useAuthFlow({ controller, sessionStore, resume, successPath }: Options) {
  const route = useLocalSearchParams();
  const next = successPath ?? (typeof route.next === 'string' ? route.next : undefined);
  const invitationCode = invitationCodeFromLink(route.invitationCode);
  const flow = useStore(controller);
  const isSignedIn = useAccountStore(sessionStore, (state) => state.hasHydrated && state.customerId !== null);
  const isFocused = useFocused();
  const leave = useLeaveSignIn();

  // A layout effect, because an earlier sign-in may still be in the controller and would be visible for a moment.
  useLayoutEffect(() => {
    if (!resume) void controller.getState().initialize(next, invitationCode);
  }, [controller, resume, next, invitationCode]);

  const follow = useEffectEvent(() => {
    const { phase, nextPath } = controller.getState();
    if (phase === 'complete') {
      announceAuthSuccess(nextPath);
      leave(nextPath);
    } else if (phase === 'entry' && isSignedIn && !resume) {
      leave(nextPath);
    }
  });
  useEffect(() => {
    // another sign-in screen can be open below the visible one
    if (isFocused) follow();
  }, [isFocused, isSignedIn, flow.phase]);

  return flow;
}

const SIGN_IN = /^(login|register|forgot-password|forgotPassword|auth\/.+)$/;

/** Closes all sign-in pages at once and opens a path. That page is often already open below them. */
export function useLeaveSignIn(): (path: string) => void {
  const navigation = useNavigation();
  return (path) => {
    const { routes } = navigation.getState() ?? { routes: [] };
    const kept = routes.filter(({ name }) => !SIGN_IN.test(name));
    if (routes.length - kept.length > 1) router.dismiss(routes.length - kept.length - 1);
    // `dismissTo` would go back to the page of another product, and turn it into this one
    if (nearestShowsAnother(kept, path)) router.replace(path);
    else router.dismissTo(path);
  };
}

type Route = { name: string; params?: object };

/** Whether the uppermost page of this kind, such as `product/[slug]`, is open for something else. */
function nearestShowsAnother(routes: Route[], path: string): boolean {
  const [place = ''] = path.split('?');
  const isAlike = ({ name }: Route) => new RegExp(`^/${name.replace(/\[\w+\]/g, '[^/]+')}$`).test(place);
  const nearest = routes.filter(isAlike).at(-1);
  return nearest !== undefined && pathOfRoute(nearest) !== place;
}
