/*
 * Builds a ready onboarding store on import, whose own record and session bridge share
 * mobileStorage; nothing is read before hydrate().
 */
import { mobileSessionStore } from '@/backend/app/session';
import { mobileStorage } from '@/core/state/privacy';
import { createOnboardingPreferences } from '@/features/auth/onboarding/preferences';
import { createPreferenceSessionBridge } from '@/features/auth/onboarding/sessionBridge';

export const mobileOnboarding = createOnboardingPreferences({
  storage: mobileStorage,
  ...createPreferenceSessionBridge(mobileStorage, mobileSessionStore),
});
