import { singleFlight } from '@/core/async/singleFlight';
import type { CheckoutLine, CheckoutSnapshot } from '@/core/contracts/checkout';
import type { PaymentNextAction } from '@/core/contracts/payments';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { checkoutLines } from '@/core/rules/checkoutLines';
import {
  hasGoodsInCart,
  isOver,
  isReady,
  isSameIntent,
  isSameWish,
  lastUnclearOrder,
  orderRequest,
  outcomeOf,
  paidDraft,
  type ReadyDraft,
  unclearOrders,
} from '@/core/rules/checkoutOrder';
import { hasOtherPrices, orderedPrices } from '@/core/rules/checkoutPrices';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';
import { isRefused } from '@/core/rules/failure';
import { settlementCurrency } from '@/core/rules/settlementCurrency';
import { isFilled } from '@/core/rules/values';
import { backendNow } from '@/core/state/backendTime';
import type { CartStore } from '@/core/state/cart';
import { beginAttempt, type CheckoutAttempt } from '@/core/state/checkoutAttempt';
import type { CheckoutDraft, CheckoutStore } from '@/core/state/checkoutDraft';
import { createGoodsRemoval } from '@/core/state/checkoutGoods';
import { quoteCheckout, requireValidOptions, type CheckoutPricing, type CheckoutStartOptions } from '@/core/state/checkoutQuote';
import { retryUnreadStores } from '@/core/state/persistedStore';
import type { SessionStore } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';
import { whenRestored } from '@/core/state/useStore';
import { safeUuid } from '@/core/state/uuid';

type Dependencies = {
  repositories: { retail: CheckoutPricing & Pick<RetailOrderRepository, 'createOrder' | 'get' | 'listOrders' | 'pay'> };
  cart: CartStore;
  checkoutStore: CheckoutStore;
  sessionStore: SessionStore;
  /** Has the services and notes that were chosen at checkout. */
  storage: KeyValueStorage;
  createIdempotencyKey?: () => string;
  now?: () => string;
};

type StartedPayment = { orderId: string; paymentId: string; nextAction?: PaymentNextAction };

export type CheckoutService = ReturnType<typeof createCheckoutService>;

/**
 * Turns the selected lines of the cart into an order. Every step is stored in the draft at once, so that a checkout
 * that was interrupted continues with the same order.
 */
export function createCheckoutService({
  repositories: { retail },
  cart,
  checkoutStore,
  sessionStore,
  storage,
  createIdempotencyKey = () => `checkout_${safeUuid()}`,
  now = () => new Date().toISOString(),
}: Dependencies) {
  const { resetDraft } = checkoutStore.getState();
  let isOrdering = false;
  /** From `start` until the order is placed, the draft is what the customer wants now. */
  let isPressed = false;
  /** The amount that the customer saw when they pressed. */
  let shownMinor: number | undefined;
  const goods = createGoodsRemoval(cart, checkoutStore, storage);
  /** A limit, because some orders can never be removed from the cart, and this runs at every change of it. */
  let attemptsLeft = 3;

  /** Calculates the prices of the selected lines and stores them in the draft for review, with the key for the order. */
  async function start(options: CheckoutStartOptions): Promise<void> {
    isPressed = true;
    try {
      await review(options);
    } catch (error) {
      isPressed = isOrdering;
      throw error;
    }
  }

  async function review(options: CheckoutStartOptions): Promise<void> {
    requireNoOrderUnderWay();
    requireValidOptions(options);
    const { address, currency: asked, agreementAcceptance, expectedPayableMinor } = options;
    const ownerCustomerId = requireCustomer();
    // the stored drafts may belong to the same order
    await retryUnreadStores();
    await goods.hasEnded();

    const currency = settlementCurrency(asked, sessionStore.getState(), address.country);
    const { lines: inCart, couponCode } = cart.getState();
    const selected = inCart.filter((line) => line.selected).map((line) => ({ ...line, currency }));
    const lines = checkoutLines(selected, currency, options);
    const wish = { address, agreementAcceptance, couponCode: couponCode || null, lines };
    shownMinor = expectedPayableMinor;
    const unclear = unclearOrders(checkoutStore.getState(), ownerCustomerId);
    const same = unclear.find((draft) => isSameWish(draft, wish));
    if (same) return resetDraft(same);
    const ordered = unclear.find(hasGoodsInCart);
    if (ordered) {
      // with another note, these goods would be ordered twice
      await goods.settle(ordered, ordered.repositoryOrderId, whileOwner(ownerCustomerId)).catch((error: unknown) => {
        // a refusal would be repeated for ever, and must not stop the customer
        if (!isRefused(error)) throw error;
      });
    }

    const { isPreviewed, ...quote } = await quoteCheckout({
      retail,
      cart: cart.getState(),
      currency,
      options,
      async whileCurrent(answer) {
        const value = await whileOwner(ownerCustomerId)(answer);
        requireNoOrderUnderWay();
        return value;
      },
    });

    const reviewed = { ownerCustomerId, address, agreementAcceptance, settlementCurrency: asked ?? null, ...quote };
    if (isSameIntent(checkoutStore.getState(), reviewed)) await change({ ...reviewed, error: null });
    else await resetDraft({ ...reviewed, idempotencyKey: createIdempotencyKey(), step: 'review' });

    // throw after the draft has changed, so that the customer sees the new amount
    const isExpected = expectedPayableMinor === undefined || expectedPayableMinor === quote.payableMinor;
    if (isPreviewed && !isExpected) throw new Error('CHECKOUT_AMOUNT_CHANGED');
  }

  /** Places the reviewed order and removes its lines from the cart. The customer pays on the page of the order. */
  const confirm = singleFlight(() =>
    ordering(async (attempt, draft) => {
      const { order, priceChanged } = await place(attempt, draft, 'confirmed');
      await goods.removeIfPossible(attempt);
      const isShown = shownMinor === undefined || shownMinor === order.payableTotalMinor;
      return { orderId: order.id, priceChanged: priceChanged || !isShown };
    }),
  );

  /** Places the reviewed order and pays it. */
  const submit = singleFlight((paymentMethod?: string) =>
    ordering(async (attempt, draft): Promise<StartedPayment> => {
      if (draft.orderId && draft.paymentId) {
        await goods.removeIfPossible(attempt);
        return { orderId: draft.orderId, paymentId: draft.paymentId, nextAction: { kind: 'poll' } };
      }

      await attempt.whileCurrent(change({ step: 'paying', error: null }));
      const { order, ordered, priceChanged } = await place(attempt, draft, 'paying');
      if (priceChanged) throw new Error('CHECKOUT_PRICE_CHANGED');

      const { idempotencyKey } = ordered;
      const request = { orderId: order.id, idempotencyKey, paymentMethod };
      const payment = await attempt.whileCurrent(payWithNewAttempt(() => retail.pay(request)));
      const paid = paidDraft(ordered, order, payment, now());
      await attempt.whileCurrent(change(paid));

      await goods.removeIfPossible(attempt);
      return { orderId: paid.orderId, paymentId: payment.paymentId, nextAction: payment.nextAction };
    }),
  );

  /** Creates the order, or reads it if it exists, and copies its prices to the draft. */
  async function place(attempt: CheckoutAttempt, reviewed: ReadyDraft, step: 'confirmed' | 'paying') {
    const currency = currencyOf(reviewed);
    const read = async (id: string) => (await attempt.whileCurrent(retail.get(id))).order;
    const create = async (ready: ReadyDraft) => {
      // store this first, because the app may end before the answer arrives
      const { isUnconfirmed, sentAt = new Date(backendNow()).toISOString() } = checkoutStore.getState();
      await attempt.whileCurrent(change({ isUnconfirmed: true, sentAt }));
      if (checkoutStore.getState().persistenceError) {
        await attempt.whileCurrent(change({ isUnconfirmed }));
        throw new Error('NOT_STORED');
      }
      const placed = await attempt.whileCurrent(retail.createOrder(orderRequest(ready, currency)));
      // a repeated key gets the first answer, and the order may have changed since
      return isUnconfirmed ? { ...placed, status: (await read(placed.id)).status } : placed;
    };
    let draft = reviewed;
    let order = await (draft.repositoryOrderId ? read(draft.repositoryOrderId) : create(draft));
    if (isOver(order, step)) {
      // the old key would return the same order again: a new order needs a new key
      const idempotencyKey = createIdempotencyKey();
      draft = { ...draft, idempotencyKey };
      attempt.changeKey(idempotencyKey);
      await attempt.whileCurrent(change({ idempotencyKey, ...NO_ORDER, step: 'review' }));
      order = await create(draft);
    }
    // store the id first, so that the order is never created twice
    await attempt.whileCurrent(change({ repositoryOrderId: order.id, isUnconfirmed: undefined }));

    const prices = orderedPrices(draft.lines, order);
    await attempt.whileCurrent(change({ ...prices, step, error: null }));
    return { order, ordered: { ...draft, ...prices }, priceChanged: hasOtherPrices(draft, prices) };
  }

  /**
   * Whenever the cart changes, removes the goods that could not leave it with their order, and those of an order without an
   * answer that the customer has found and paid.
   */
  const settleOrders = singleFlight(async () => {
    const customerId = sessionStore.getState().customerId ?? '';
    const unclear = () => unclearOrders(checkoutStore.getState(), customerId);
    if (isPressed || attemptsLeft === 0 || unclear().length === 0) return;
    const orders = unclear().every(hasGoodsInCart) ? [] : await retail.listOrders();
    for (const sent of unclear()) {
      const outcome = outcomeOf(sent, orders, backendNow());
      if (isPressed) return;
      if (outcome) await goods.settle(sent, outcome.orderId, whileOwner(customerId)).catch(() => (attemptsLeft -= 1));
    }
  });

  /**
   * Runs one confirm or submit at a time. After a failure, the
   * draft is in review again and keeps its key and its order.
   */
  async function ordering<T>(run: (attempt: CheckoutAttempt, draft: ReadyDraft) => Promise<T>): Promise<T> {
    if (isOrdering) throw new Error('CHECKOUT_IN_PROGRESS');
    const draft = requireDraft();
    const attempt = beginAttempt(checkoutStore, sessionStore);
    isOrdering = true;
    isPressed = true;
    try {
      return await run(attempt, draft);
    } catch (error) {
      const isPaid = checkoutStore.getState().paymentId !== null;
      const answered = isRefused(error) && { isUnconfirmed: undefined };
      if (attempt.isCurrent() && !isPaid) await change({ ...answered, step: 'review', error: codeOf(error) });
      throw error;
    } finally {
      attempt.end();
      isOrdering = false;
      isPressed = false;
    }
  }

  const currencyOf = ({ settlementCurrency: asked, address }: ReadyDraft) =>
    settlementCurrency(asked, sessionStore.getState(), address.country);

  const change = (changes: Partial<CheckoutDraft>) =>
    checkoutStore.getState().replace({ ...checkoutStore.getState(), ...changes });

  function requireDraft(): ReadyDraft {
    const customerId = requireCustomer();
    const draft: CheckoutSnapshot = checkoutStore.getState();
    if (draft.ownerCustomerId && draft.ownerCustomerId !== customerId) throw new Error('CHECKOUT_OWNER_CHANGED');
    if (!isReady(draft)) throw new Error('CHECKOUT_NOT_READY');
    return draft;
  }

  function requireCustomer(): string {
    const { customerId } = sessionStore.getState();
    if (!customerId) throw new Error('AUTHENTICATION_REQUIRED');
    return customerId;
  }

  /** Waits for an answer, and throws when another customer has signed in. */
  const whileOwner =
    (customerId: string) =>
    async <T>(answer: Promise<T>): Promise<T> => {
      const value = await answer;
      if (sessionStore.getState().customerId !== customerId) throw new Error('CHECKOUT_OWNER_CHANGED');
      return value;
    };

  /** Also called after waiting for prices: the draft must not change while an order is created from it. */
  function requireNoOrderUnderWay() {
    const isOwner = checkoutStore.getState().ownerCustomerId === sessionStore.getState().customerId;
    if (isOrdering && isOwner) throw new Error('CHECKOUT_IN_PROGRESS');
  }

  /** The cart forgets its coupon when the app is closed. Without it, the last order would count as another one. */
  function takeCouponBack() {
    const { lines, couponCode, applyCoupon } = cart.getState();
    const last = lastUnclearOrder(checkoutStore.getState(), sessionStore.getState().customerId ?? '');
    const isInCart = ({ productId, sku, currency }: CheckoutLine) =>
      lines.some((line) => line.productId === productId && line.sku === sku && line.currency === currency);
    if (!couponCode && last?.lines.every(isInCart)) void applyCoupon(last.couponCode);
  }

  cart.subscribe((now, before) => {
    if (now.lines === before.lines) return;
    if (before.lines.length === 0) takeCouponBack();
    void settleOrders().catch(() => {});
  });
  void whenRestored(checkoutStore).then(() => {
    takeCouponBack();
    void settleOrders().catch(() => {});
  });

  return { start, confirm, submit };
}

const NO_ORDER = { repositoryOrderId: null, cartConsumedOrderId: undefined, isUnconfirmed: undefined, sentAt: undefined };

/** Errors from the backend are plain records and have no code for the customer. */
const codeOf = (error: unknown) => (error instanceof Error && isFilled(error.message) ? error.message : 'PAYMENT_FAILED');
