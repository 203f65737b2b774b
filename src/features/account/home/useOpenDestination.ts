import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { openPage, type Path } from '@/ui/navigation/openPage';

/** Returns a function that opens a page. A guest signs in first, except for pages that everyone can use. */
export function useOpenDestination() {
  const isRestored = useAccountStore(mobileSessionStore, (state) => state.hasHydrated);
  const isSignedIn = useAccountStore(mobileSessionStore, (state) => !!state.customerId);
  return (path: Path, { forGuests = false } = {}): void => {
    if (!isRestored) return;
    openPage(isSignedIn || forGuests ? path : { pathname: '/login', params: { next: path } });
  };
}
