import { loadAsync } from 'expo-font';
import { mobileCartStore } from '@/backend/app/cart';
import { mobileCheckoutStore } from '@/backend/app/checkout';
import { mobileSessionStore } from '@/backend/app/session';
import { mobileWishlistStore } from '@/core/state/commerceStores';
import { restoreOnce } from '@/core/state/useStore';
import { mobileOnboarding } from '@/features/auth/onboarding/mobileOnboarding';
import { askForFirstProducts } from '@/features/home/homeCatalog';
import { drawInLongSteps } from '@/platform/drawingSteps';
import { appFonts } from '@/shell/fonts';
import { startsAtHome } from '@/shell/startingPath';

const RESTORED_STORES = [mobileSessionStore, mobileOnboarding, mobileCartStore, mobileWishlistStore, mobileCheckoutStore];

/** Loads what every first page needs. Called before anything is drawn, so that the splash screen is short. */
export function prepareStart(): void {
  drawInLongSteps(true);
  for (const store of RESTORED_STORES) void restoreOnce(store);
  if (startsAtHome()) void askForFirstProducts();
  // `IconFontGate` tries again and shows the failure
  loadAsync(appFonts).catch(() => {});
}
