import { createQueue } from '@/core/async/queue';
import { singleFlight } from '@/core/async/singleFlight';
import type { CheckoutLine, SentCheckout } from '@/core/contracts/checkout';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { outcomeOf, sentBy } from '@/core/rules/checkoutOrder';
import { toSnapshot } from '@/core/rules/checkoutSnapshot';
import { isSameCoupon } from '@/core/rules/couponCodes';
import { newOrder, withOrder, withoutOrder } from '@/core/rules/sentOrders';
import { backendNow } from '@/core/state/backendTime';
import type { CartStore } from '@/core/state/cart';
import { whileSignedIn } from '@/core/state/checkoutAttempt';
import type { CheckoutDraft, CheckoutStore } from '@/core/state/checkoutDraft';
import { endCheckoutEdits } from '@/core/state/checkoutEdits';
import { mayRun } from '@/core/state/lostAnswers';
import type { SessionStore } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';
import { whenRestored } from '@/core/state/useStore';

export type CheckoutStores = {
  cart: CartStore;
  checkoutStore: CheckoutStore;
  sessionStore: SessionStore;
  /** Has the services and notes that were chosen at checkout. */
  storage: KeyValueStorage;
};

type Sources = CheckoutStores & {
  retail: Pick<RetailOrderRepository, 'orderPage'>;
  /** An order is being sent. */
  isOrdering(): boolean;
};

/**
 * While the cart stays the same, its refreshes ask at most this often what became of the last order. Paying takes longer, so
 * the first refresh after it asks again, and the checkout no longer says that the order may exist.
 */
const LOOK_EVERY_MS = 10_000;

/**
 * The sent orders of the customer who is signed in. When an order exists, its goods leave the cart, and then it leaves the
 * list. When no answer came, the customer's list of orders shows what has become of it.
 */
export function createSentCheckouts({ retail, cart, checkoutStore, sessionStore, storage, isOrdering }: Sources) {
  const inOrder = createQueue();
  /** A limit, because some orders can never be removed from the cart. */
  let attemptsLeft = 3;
  /** When the customer's orders were read last. That is a large answer. */
  let readAt = Number.NEGATIVE_INFINITY;

  const list = () => sentBy(sessionStore.getState().customerId, checkoutStore.getState());

  const put = (order: SentCheckout, changes?: Partial<CheckoutDraft>) =>
    checkoutStore.getState().change({ ...changes, sent: withOrder(checkoutStore.getState().sent ?? [], order) });

  /** For an order that is done, or doesn't exist. */
  const forget = (key: string, changes?: Partial<CheckoutDraft>) =>
    checkoutStore.getState().change({ ...changes, sent: withoutOrder(checkoutStore.getState().sent ?? [], key) });

  /** Adds the current draft to the list. Its order has an id as soon as it exists. */
  function remember(orderId: string | null = null): Promise<void> {
    const { version: _version, orders: _orders, sent = [], ...draft } = toSnapshot(checkoutStore.getState());
    const key = draft.idempotencyKey ?? '';
    const order =
      sent.find((earlier) => earlier.key === key) ?? newOrder(key, { ...draft, step: 'review', isSent: true }, backendNow());
    return put(withId(order, orderId), { isSent: true, repositoryOrderId: orderId });
  }

  /** Removes the goods of an order from the cart, once, with all that was chosen for them: the same again is a new wish. */
  const removeGoods = (orderId: string, whileCurrent = whileSignedIn(sessionStore)) =>
    inOrder(async () => {
      const order = list().find(({ request }) => request.repositoryOrderId === orderId);
      if (!order) return;
      const { ownerCustomerId, lines, couponCode } = order.request;
      if (checkoutStore.getState().cartConsumedOrderId !== orderId) {
        // The choices first, because the cart may not answer before the customer wants the same goods again. The order is
        // valid even if the phone can't change what it has stored, and the next checkout shows what is left.
        await whileCurrent(endCheckoutEdits(storage, ownerCustomerId ?? '', lines, orderId).catch(() => {}));
        await whileCurrent(cart.getState().clearPurchased(lines, orderId));
        // only now, because a cart that was still loading gets its coupon back when it arrives
        const { couponCode: applied, applyCoupon } = cart.getState();
        if (couponCode && isSameCoupon(couponCode, applied)) await whileCurrent(applyCoupon(null));
      }
      await whileCurrent(forget(order.key, { cartConsumedOrderId: orderId }));
    });

  const settle = singleFlight(async () => {
    if (attemptsLeft === 0) return;
    const unanswered = list().filter(({ request }) => !request.repositoryOrderId);
    if (unanswered.length > 0) readAt = performance.now();
    const { items: orders, leftOut = 0 } = unanswered.length > 0 ? await retail.orderPage(1) : { items: [] };
    // an order that is sent at this moment, or while the phone writes, can be newer than this list
    if (isOrdering()) return;
    for (const order of unanswered) {
      if (isOrdering()) return;
      const orderId = outcomeOf(order, orders, backendNow());
      if (orderId) await put(withId(order, orderId));
      // The list can show an equal order, while this one is still on its way. And one that can't be read may be this one.
      if (orderId === null && leftOut === 0 && !mayRun()) await forget(order.key);
    }
    for (const { request } of list()) {
      if (request.repositoryOrderId) await removeGoods(request.repositoryOrderId).catch(() => (attemptsLeft -= 1));
    }
  });

  /** The cart forgets its coupon when the app is closed. Without it, the last order would count as another one. */
  function takeCouponBack() {
    const { lines, couponCode, applyCoupon } = cart.getState();
    const last = list().at(-1)?.request;
    const isInCart = ({ productId, sku, currency }: CheckoutLine) =>
      lines.some((line) => line.productId === productId && line.sku === sku && line.currency === currency);
    if (!couponCode && last?.lines.every(isInCart)) void applyCoupon(last.couponCode);
  }

  const lookAgain = () => void settle().catch(() => {});
  cart.subscribe(({ lines }, { lines: before }) => {
    if (lines === before) return;
    if (before.length === 0) takeCouponBack();
    // each refresh replaces the lines, mostly with equal ones
    const hasChanged = JSON.stringify(lines) !== JSON.stringify(before);
    if (hasChanged || performance.now() - readAt > LOOK_EVERY_MS) lookAgain();
  });
  void whenRestored(checkoutStore).then(() => {
    takeCouponBack();
    lookAgain();
  });

  return {
    list,
    remember,
    forget,
    removeGoods,
    /** Until then, the goods of the last order would be ordered again. */
    goodsHaveLeft: () => inOrder(async () => {}),
  };
}

const withId = (order: SentCheckout, repositoryOrderId: string | null): SentCheckout => ({
  ...order,
  request: { ...order.request, repositoryOrderId },
});
