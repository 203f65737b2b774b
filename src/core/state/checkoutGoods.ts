import { createQueue } from '@/core/async/queue';
import type { CartStore } from '@/core/state/cart';
import type { CheckoutAttempt } from '@/core/state/checkoutAttempt';
import type { CheckoutStore } from '@/core/state/checkoutDraft';

/** Removes the goods of an order from the cart, once for each order. */
export function createGoodsRemoval(cart: CartStore, checkoutStore: CheckoutStore) {
  const inOrder = createQueue();

  const remove = (attempt: CheckoutAttempt) =>
    inOrder(async () => {
      attempt.requireCurrent();
      const { lines, repositoryOrderId, cartConsumedOrderId } = checkoutStore.getState();
      if (!repositoryOrderId || cartConsumedOrderId === repositoryOrderId) return;
      await attempt.whileCurrent(cart.getState().clearPurchased(lines, repositoryOrderId));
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
