import { createQueue } from '@/core/async/queue';
import type { CheckoutLine } from '@/core/contracts/checkout';
import { isSameCoupon } from '@/core/rules/couponCodes';
import type { CartStore } from '@/core/state/cart';
import type { CheckoutAttempt } from '@/core/state/checkoutAttempt';
import type { CheckoutStore } from '@/core/state/checkoutDraft';
import { endCheckoutEdits } from '@/core/state/checkoutEdits';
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
      // first, because the cart may not answer before the customer wants the same goods again
      await attempt.whileCurrent(endChoices(ownerCustomerId, lines, repositoryOrderId, couponCode));
      await attempt.whileCurrent(cart.getState().clearPurchased(lines, repositoryOrderId));
      const draft = checkoutStore.getState();
      await attempt.whileCurrent(draft.replace({ ...draft, cartConsumedOrderId: repositoryOrderId }));
    });

  /** The order is valid even if the phone can't change what it has stored. The next checkout shows what is left. */
  async function endChoices(customerId: string, lines: CheckoutLine[], orderId: string, usedCoupon: string | null) {
    await endCheckoutEdits(storage, customerId, lines, orderId).catch(() => {});
    const { couponCode, applyCoupon } = cart.getState();
    if (usedCoupon && isSameCoupon(usedCoupon, couponCode)) await applyCoupon(null);
  }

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
