import { createCheckoutStore } from '@/core/state/checkoutDraft';
import { mobileStorage } from '@/core/state/privacy';

export const mobileCheckoutStore = createCheckoutStore(mobileStorage);

// If the app ended while an order was being placed, its goods can still be in the cart. The checkout service removes them.
const stopWaiting = mobileCheckoutStore.subscribe((draft) => {
  if (!draft.hasHydrated) return;
  stopWaiting();
  if (draft.sent?.length) void import('@/backend/app/checkoutService');
});
