import { createCheckoutStore } from '@/core/state/checkoutDraft';
import { mobileStorage } from '@/core/state/privacy';

export const mobileCheckoutStore = createCheckoutStore(mobileStorage);

// If the app ended before the ordered goods were removed from the cart, load the checkout service: it removes them.
const stopWaiting = mobileCheckoutStore.subscribe((draft) => {
  if (!draft.hasHydrated) return;
  stopWaiting();
  if (draft.sent?.some(({ request }) => request.repositoryOrderId)) void import('@/backend/app/checkoutService');
});
