import { Fragment, type ReactNode, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileCheckoutStore } from '@/backend/app/checkout';
import { mobileSessionStore } from '@/backend/app/session';
import { mobileCartStore } from '@/core/state/commerceStores';
import { ownerStore } from '@/core/state/owner';
import { useAccountStore } from '@/core/state/useStore';
import { signInAgain, useIsWaiting } from '@/features/auth/signInAgain';
import { colors, nativeSpacing } from '@/ui/brand/tokens';
import { useFocused } from '@/ui/hooks/useFocused';
import { leaveTo } from '@/ui/navigation/openPage';

type Props = {
  children: ReactNode;
  nextPath: string;
  waitForCart?: boolean;
  waitForCheckout?: boolean;
  /** Shown while the stores are restored from the phone. */
  loadingFallback?: ReactNode;
  sessionStore?: typeof mobileSessionStore;
  cartStore?: typeof mobileCartStore;
  checkoutStore?: typeof mobileCheckoutStore;
};

/**
 * Shows its children to signed-in customers. Sends everyone else to the sign-in page. When the backend has ended the
 * session, the page waits below the sign-in with all that the customer has typed.
 */
export function AccountGate({
  children,
  nextPath,
  waitForCart = false,
  waitForCheckout = false,
  loadingFallback,
  sessionStore = mobileSessionStore,
  cartStore = mobileCartStore,
  checkoutStore = mobileCheckoutStore,
}: Props) {
  const customerId = useAccountStore(sessionStore, (state) => state.customerId);
  const isSessionReady = useAccountStore(sessionStore, (state) => state.hasHydrated);
  const isCartReady = useAccountStore(cartStore, (state) => state.hasHydrated, waitForCart);
  const isCheckoutReady = useAccountStore(checkoutStore, (state) => state.hasHydrated);
  const ready = isSessionReady && (!waitForCart || isCartReady) && (!waitForCheckout || isCheckoutReady);

  const isWaiting = useIsWaiting(sessionStore);

  // A page that isn't visible asks for the sign-in only when the customer returns to it.
  const isAsking = useFocused() && ready && customerId === null;
  useEffect(() => {
    if (isAsking && isWaiting) signInAgain();
    else if (isAsking) leaveTo({ pathname: '/login', params: { next: nextPath } });
  }, [isAsking, isWaiting, nextPath]);

  const isShown = ready && customerId !== null;
  return (
    <>
      {!isShown && ((customerId !== null && loadingFallback) || <Restoring />)}
      {(isShown || isWaiting) && <View style={isShown ? styles.shown : styles.waiting}>{children}</View>}
    </>
  );
}

/** A gate that creates its page again when another customer or session takes over. */
export function GatedPage({ children, ...gate }: Props) {
  const owner = useStore(ownerStore, (state) => state.owner);
  return (
    <AccountGate {...gate}>
      <Fragment key={owner}>{children}</Fragment>
    </AccountGate>
  );
}

const Restoring = () => (
  <View style={styles.page}>
    <Text accessibilityLiveRegion="polite" style={styles.text}>
      RESTORING ACCOUNT…
    </Text>
  </View>
);

const styles = StyleSheet.create({
  shown: { flex: 1 },
  waiting: { display: 'none' },
  page: {
    flex: 1,
    padding: nativeSpacing[6],
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.surface.canvas,
  },
  text: { fontSize: 10, fontWeight: '900', letterSpacing: 1, color: colors.text.secondary },
});
