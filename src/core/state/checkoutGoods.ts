import { createQueue } from '@/core/async/queue';
import { isSameCoupon } from '@/core/rules/couponCodes';
import type { CartStore } from '@/core/state/cart';
import type { CheckoutAttempt } from '@/core/state/checkoutAttempt';
import type { CheckoutStore } from '@/core/state/checkoutDraft';
import { forgetCheckoutEdits } from '@/core/state/checkoutEdits';
import type { KeyValueStorage } from '@/core/state/storage';

/**
 * Removes the goods of an order from the cart, once for each order, with all that was chosen for them: the next order of
 * the same goods is a new wish.
 */
export function createGoodsRemoval(cart: CartStore, checkoutStore: CheckoutStore, storage: KeyValueStorage) {
  const inOrder = createQueue();

  const remove = (attempt: CheckoutAttempt) =>
    inOrder(async () => {
      attempt.requireCurrent();
      const { ownerCustomerId, lines, couponCode, repositoryOrderId, cartConsumedOrderId } = checkoutStore.getState();
      if (!ownerCustomerId || !repositoryOrderId || cartConsumedOrderId === repositoryOrderId) return;
      await attempt.whileCurrent(cart.getState().clearPurchased(lines, repositoryOrderId));
      // choices that can't be read are refused at the next checkout, and those on a full phone are shown there
      await attempt.whileCurrent(forgetCheckoutEdits(storage, ownerCustomerId, lines).catch(() => {}));
      if (couponCode && isSameCoupon(couponCode, cart.getState().couponCode)) {
        await attempt.whileCurrent(cart.getState().applyCoupon(null));
      }
      const draft = checkoutStore.getState();
      await attempt.whileCurrent(draft.replace({ ...draft, cartConsumedOrderId: repositoryOrderId }));
    });

  return {
    remove,

    /** The order is valid even if the cart can't be emptied. */
    async removeIfPossible(attempt: CheckoutAttempt): Promise<void> {
      await remove(attempt)
        .catch(() => remove(attempt))
        .catch(() => {});
      attempt.requireCurrent();
    },

    /** Until then, the goods of the last order would be ordered again. */
    hasEnded: () => inOrder(async () => {}),
  };
}
