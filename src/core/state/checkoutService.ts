import type { CheckoutSnapshot } from '@/core/contracts/checkout';
import type { PaymentNextAction } from '@/core/contracts/payments';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { createQueue } from '@/core/async/queue';
import { singleFlight } from '@/core/async/singleFlight';
import {
  hasEnded,
  hasGoodsInCart,
  isReady,
  isSameIntent,
  orderRequest,
  paidDraft,
  type ReadyDraft,
} from '@/core/rules/checkoutOrder';
import { hasOtherPrices, orderedPrices } from '@/core/rules/checkoutPrices';
import { payAnew } from '@/core/rules/paymentFailure';
import { settlementCurrency } from '@/core/rules/settlementCurrency';
import { isFilled } from '@/core/rules/values';
import type { CartStore } from '@/core/state/cart';
import { beginAttempt, type CheckoutAttempt } from '@/core/state/checkoutAttempt';
import type { CheckoutDraft, CheckoutStore } from '@/core/state/checkoutDraft';
import {
  quoteCheckout,
  requireValidOptions,
  type CheckoutPricing,
  type CheckoutStartOptions,
} from '@/core/state/checkoutQuote';
import { readAgain } from '@/core/state/persistedStore';
import type { SessionStore } from '@/core/state/session';
import { safeUuid } from '@/core/state/uuid';

type Dependencies = {
  repositories: { retail: CheckoutPricing & Pick<RetailOrderRepository, 'createOrder' | 'get' | 'pay'> };
  cart: CartStore;
  checkoutStore: CheckoutStore;
  sessionStore: SessionStore;
  createIdempotencyKey?: () => string;
  now?: () => string;
};

export type StartedPayment = { orderId: string; paymentId: string; nextAction?: PaymentNextAction };

export type CheckoutService = ReturnType<typeof createCheckoutService>;

/**
 * Turns the selected lines of the cart into an order of the backend. Whatever it learns goes into the draft at once, so
 * that a checkout cut short at any moment goes on with the same order.
 */
export function createCheckoutService({
  repositories: { retail },
  cart,
  checkoutStore,
  sessionStore,
  createIdempotencyKey = () => `checkout_${safeUuid()}`,
  now = () => new Date().toISOString(),
}: Dependencies) {
  let isOrdering = false;
  const emptyingInTurn = createQueue();
  /** A backend that never lets go of the goods must not be asked at every change of the cart. */
  let chancesLeft = 3;
  /** No order was asked for under these. The backend answers to any other key with the order as it once was. */
  const unusedKeys = new Set<string>();

  function newKey(): string {
    const key = createIdempotencyKey();
    unusedKeys.add(key);
    return key;
  }

  /** Prices the selected lines and keeps them for review, under the key that their order will have. */
  async function start(options: CheckoutStartOptions): Promise<void> {
    requireNoOrderUnderWay();
    requireValidOptions(options);
    const { address, currency: asked, agreementAcceptance, expectedPayableMinor } = options;
    const ownerCustomerId = requireCustomer();
    // an earlier draft may hold the order that is being placed again
    await readAgain();
    // goods of the last order that are just leaving the cart must not be ordered again
    await emptyingInTurn(async () => {});

    const { isPreviewed, ...quote } = await quoteCheckout({
      retail,
      cart: cart.getState(),
      currency: settlementCurrency(asked, sessionStore.getState(), address.country),
      options,
      async whileCurrent(answer) {
        const value = await answer;
        if (sessionStore.getState().customerId !== ownerCustomerId) throw new Error('CHECKOUT_OWNER_CHANGED');
        requireNoOrderUnderWay();
        return value;
      },
    });

    const reviewed = { ownerCustomerId, address, agreementAcceptance, settlementCurrency: asked ?? null, ...quote };
    const intent = isSameIntent(checkoutStore.getState(), reviewed)
      ? {}
      : { idempotencyKey: newKey(), ...NO_ORDER };
    await change({ ...reviewed, ...intent, step: 'review', orderId: null, paymentId: null, error: null });

    // only now, so that the customer sees the new amount
    const isExpected = expectedPayableMinor === undefined || expectedPayableMinor === quote.payableMinor;
    if (isPreviewed && !isExpected) throw new Error('CHECKOUT_AMOUNT_CHANGED');
  }

  /** Places the reviewed order and takes its lines out of the cart. The customer pays on the order's own page. */
  const confirm = singleFlight(() =>
    ordering(async (attempt, draft) => {
      const { order, priceChanged } = await place(attempt, draft, 'confirmed');
      await emptyCartIfPossible(attempt);
      return { orderId: order.id, priceChanged };
    }),
  );

  /** Places the reviewed order and pays it in one go. */
  const submit = singleFlight((paymentMethod?: string) =>
    ordering(async (attempt, draft): Promise<StartedPayment> => {
      if (draft.orderId && draft.paymentId) {
        await emptyCartIfPossible(attempt);
        return { orderId: draft.orderId, paymentId: draft.paymentId, nextAction: { kind: 'poll' } };
      }

      await attempt.whileCurrent(change({ step: 'paying', error: null }));
      const { order, ordered, priceChanged } = await place(attempt, draft, 'paying');
      if (priceChanged) throw new Error('CHECKOUT_PRICE_CHANGED');

      const { idempotencyKey } = ordered;
      const request = { orderId: order.id, idempotencyKey, paymentMethod };
      const payment = await attempt.whileCurrent(payAnew(() => retail.pay(request)));
      const paid = paidDraft(ordered, order, payment, now());
      await attempt.whileCurrent(change(paid));

      await emptyCartIfPossible(attempt);
      return { orderId: paid.orderId, paymentId: payment.paymentId, nextAction: payment.nextAction };
    }),
  );

  /** Creates the order, or reads it when it exists, and takes over the prices that it has there. */
  async function place(attempt: CheckoutAttempt, reviewed: ReadyDraft, step: 'confirmed' | 'paying') {
    const currency = settlementCurrency(reviewed.settlementCurrency, sessionStore.getState(), reviewed.address.country);
    const read = async (id: string) => (await attempt.whileCurrent(retail.get(id))).order;
    const create = async (ready: ReadyDraft) => {
      const isFirst = unusedKeys.delete(ready.idempotencyKey);
      const placed = await attempt.whileCurrent(retail.createOrder(orderRequest(ready, currency)));
      return isFirst ? placed : { ...placed, status: (await read(placed.id)).status };
    };
    let draft = reviewed;
    let order = await (draft.repositoryOrderId ? read(draft.repositoryOrderId) : create(draft));
    if (hasEnded(order)) {
      // cancelled since: whoever orders the same goods again wants them, and the old key would only bring it back
      const idempotencyKey = newKey();
      draft = { ...draft, idempotencyKey };
      attempt.goOnUnder(idempotencyKey);
      await attempt.whileCurrent(change({ idempotencyKey, ...NO_ORDER, step: 'review' }));
      order = await create(draft);
    }
    // before anything else is done with it: from here on, nobody creates it again
    await attempt.whileCurrent(change({ repositoryOrderId: order.id }));

    const prices = orderedPrices(draft.lines, order);
    await attempt.whileCurrent(change({ ...prices, step, error: null }));
    return { order, ordered: { ...draft, ...prices }, priceChanged: hasOtherPrices(draft, prices) };
  }

  /** Each order takes its lines out of the cart once. */
  const emptyCart = (attempt: CheckoutAttempt) =>
    emptyingInTurn(async () => {
      attempt.requireCurrent();
      const { lines, repositoryOrderId, cartConsumedOrderId } = checkoutStore.getState();
      if (!repositoryOrderId || cartConsumedOrderId === repositoryOrderId) return;
      await attempt.whileCurrent(cart.getState().clearPurchased(lines, repositoryOrderId));
      await attempt.whileCurrent(change({ cartConsumedOrderId: repositoryOrderId }));
    });

  /** What is ordered stays ordered, whatever becomes of the cart. */
  async function emptyCartIfPossible(attempt: CheckoutAttempt) {
    await emptyCart(attempt)
      .catch(() => emptyCart(attempt))
      .catch(() => {});
    attempt.requireCurrent();
  }

  /** Each newer cart is another chance to take out what could not leave it at once. */
  const emptyCartLater = singleFlight(async () => {
    const draft = checkoutStore.getState();
    const isOwner = draft.ownerCustomerId === sessionStore.getState().customerId;
    if (isOrdering || !isOwner || !hasGoodsInCart(draft) || chancesLeft === 0) return;
    chancesLeft--;
    const attempt = beginAttempt(checkoutStore, sessionStore);
    await emptyCart(attempt).catch(() => {});
    attempt.end();
  });

  /** Runs one confirm or submit at a time. One that fails leaves its draft in review, with its key and its order. */
  async function ordering<T>(run: (attempt: CheckoutAttempt, draft: ReadyDraft) => Promise<T>): Promise<T> {
    if (isOrdering) throw new Error('CHECKOUT_IN_PROGRESS');
    const draft = requireDraft();
    const attempt = beginAttempt(checkoutStore, sessionStore);
    isOrdering = true;
    try {
      return await run(attempt, draft);
    } catch (error) {
      const isPaid = checkoutStore.getState().paymentId !== null;
      if (attempt.isCurrent() && !isPaid) await change({ step: 'review', error: codeOf(error) });
      throw error;
    } finally {
      attempt.end();
      isOrdering = false;
    }
  }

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

  /** Also while prices are awaited: a draft must not change under the order that is being placed from it. */
  function requireNoOrderUnderWay() {
    const isOwner = checkoutStore.getState().ownerCustomerId === sessionStore.getState().customerId;
    if (isOrdering && isOwner) throw new Error('CHECKOUT_IN_PROGRESS');
  }

  cart.subscribe((now, before) => {
    if (now.lines !== before.lines) void emptyCartLater();
  });
  void emptyCartLater();

  return { start, confirm, submit };
}

const NO_ORDER = { repositoryOrderId: null, cartConsumedOrderId: undefined };

/** The backend's own errors are plain records, without a code for the customer. */
const codeOf = (error: unknown) =>
  error instanceof Error && isFilled(error.message) ? error.message : 'PAYMENT_FAILED';
