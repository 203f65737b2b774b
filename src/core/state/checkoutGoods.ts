import { createQueue } from '@/core/async/queue';
import type { UnsettledDraft } from '@/core/contracts/checkout';
import { hasGoodsInCart } from '@/core/rules/checkoutOrder';
import { isSameCoupon } from '@/core/rules/couponCodes';
import type { CartStore } from '@/core/state/cart';
import type { CheckoutAttempt } from '@/core/state/checkoutAttempt';
import type { CheckoutStore } from '@/core/state/checkoutDraft';
import { endCheckoutEdits } from '@/core/state/checkoutEdits';
import type { KeyValueStorage } from '@/core/state/storage';

/** Waits for an answer, and throws when another customer has signed in. */
type WhileCurrent = CheckoutAttempt['whileCurrent'];

/**
 * Removes the goods of an order from the cart, once for each order, with all that was chosen for them: the next order of
 * the same goods is a new wish.
 */
export function createGoodsRemoval(cart: CartStore, checkoutStore: CheckoutStore, storage: KeyValueStorage) {
  const inOrder = createQueue();

  /** Without an id, the order doesn't exist or was cancelled, and its goods stay. */
  const settle = (sent: UnsettledDraft, orderId: string | null, whileCurrent: WhileCurrent) =>
    inOrder(async () => {
      if (orderId) await remove(sent, orderId, whileCurrent);
      await whileCurrent(checkoutStore.getState().settle(sent, orderId));
    });

  async function remove({ ownerCustomerId, lines, couponCode }: UnsettledDraft, orderId: string, whileCurrent: WhileCurrent) {
    // The choices first, because the cart may not answer before the customer wants the same goods again. The order is valid
    // even if the phone can't change what it has stored, and the next checkout shows what is left.
    await whileCurrent(endCheckoutEdits(storage, ownerCustomerId ?? '', lines, orderId).catch(() => {}));
    const { couponCode: applied, applyCoupon, clearPurchased } = cart.getState();
    if (couponCode && isSameCoupon(couponCode, applied)) await whileCurrent(applyCoupon(null));
    await whileCurrent(clearPurchased(lines, orderId));
  }

  return {
    settle,

    /** The order is valid even if the cart can't be emptied. */
    async removeIfPossible({ whileCurrent, requireCurrent }: CheckoutAttempt): Promise<void> {
      const placed = checkoutStore.getState();
      const settleOnce = () => settle(placed, placed.repositoryOrderId, whileCurrent);
      if (hasGoodsInCart(placed))
        await settleOnce()
          .catch(settleOnce)
          .catch(() => {});
      requireCurrent();
    },

    /** Until then, the goods of the last order would be ordered again. */
    hasEnded: () => inOrder(async () => {}),
  };
}
