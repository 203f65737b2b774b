/*
 * Decides what lies over the home page at startup: the splash, an error with a retry button, or
 * nothing. It waits for two stores, the session and the onboarding preferences, and once both are
 * restored it sends newcomers to the first onboarding page. On other paths it draws nothing, so
 * the onboarding pages themselves are never covered.
 */
import { usePathname, useRootNavigationState } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { AuthShell } from '@/features/auth/kit/AuthShell';
import { AuthButton, AuthNotice } from '@/features/auth/kit/controls';
import { BrandSplash } from '@/features/auth/onboarding/BrandSplash';
import { mobileOnboarding } from '@/features/auth/onboarding/mobileOnboarding';
import { ONBOARDING_VERSION } from '@/features/auth/onboarding/preferences';
import { authColors } from '@/features/auth/tokens';
import { startWith } from '@/ui/navigation/openPage';

/** Covers the home page until the preferences are restored, and opens the onboarding for new customers. */
export function OnboardingGate() {
  const isHome = usePathname() === '/';
  // The root navigator must exist before a page can be opened; expo-router raises an error
  // otherwise.
  const isNavigatorReady = Boolean(useRootNavigationState()?.key);
  const isSessionReady = useAccountStore(mobileSessionStore, (state) => state.hasHydrated);
  // The hook stands first on purpose. Behind `&&` it would be skipped while the session is
  // loading, and React needs the same hooks in every render.
  const isRestored = useAccountStore(mobileOnboarding, (state) => state.hasHydrated) && isSessionReady;
  // Raising `ONBOARDING_VERSION` therefore shows the onboarding again to customers who finished an
  // older one.
  const isNewcomer = useAccountStore(mobileOnboarding, (state) => state.onboardingVersion < ONBOARDING_VERSION);
  const error = useAccountStore(mobileOnboarding, (state) => state.error);

  useEffect(() => {
    if (isNavigatorReady && isHome && isRestored && isNewcomer) startWith('/onboarding/illustration');
  }, [isNavigatorReady, isHome, isRestored, isNewcomer]);

  // Newcomers stay covered even after everything is restored, until the path changes. Otherwise
  // the home page would flash up before the onboarding opens.
  if (!isHome || (isRestored && !isNewcomer)) return null;
  return <View style={styles.cover}>{error ? <LoadFailed error={error} /> : <BrandSplash />}</View>;
}

/**
 * Reading again is the only way on from here, because the cover hides the home page.
 */
const LoadFailed = ({ error }: { error: string }) => (
  <AuthShell footer={<AuthButton label="Try again" onPress={() => void mobileOnboarding.getState().hydrate()} />}>
    <AuthNotice text={error} />
  </AuthShell>
);

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill, backgroundColor: authColors.surface } });
