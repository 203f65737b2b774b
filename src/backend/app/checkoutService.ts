/*
 * Creates the app's one checkout service from the shared stores, repositories and storage. A
 * restored draft with sent entries also loads it, through a dynamic import in checkout.ts.
 */
import { mobileCartStore } from '@/backend/app/cart';
import { mobileCheckoutStore } from '@/backend/app/checkout';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import { createCheckoutService } from '@/core/state/checkoutService';
import { mobileStorage } from '@/core/state/privacy';

export const mobileCheckoutService = createCheckoutService({
  repositories: mobileRepositories,
  cart: mobileCartStore,
  checkoutStore: mobileCheckoutStore,
  sessionStore: mobileSessionStore,
  storage: mobileStorage,
});
