import { hasGoodsInCart } from '@/core/rules/checkoutOrder';
import { createCheckoutStore } from '@/core/state/checkoutDraft';
import { mobileStorage } from '@/core/state/privacy';

export const mobileCheckoutStore = createCheckoutStore(mobileStorage);

// The app ended before the ordered goods had left the cart: the service takes them out, long before anybody checks out.
const stopWaiting = mobileCheckoutStore.subscribe((draft) => {
  if (!draft.hasHydrated) return;
  stopWaiting();
  if (hasGoodsInCart(draft)) void import('@/backend/app/checkoutService');
});
