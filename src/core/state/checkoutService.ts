import { singleFlight } from '@/core/async/singleFlight';
import type { CheckoutSnapshot } from '@/core/contracts/checkout';
import type { PaymentNextAction } from '@/core/contracts/payments';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { checkoutLines } from '@/core/rules/checkoutLines';
import {
  hasEnded,
  hasGoodsInCart,
  isReady,
  isSameIntent,
  isUnseen,
  mayExist,
  orderRequest,
  paidDraft,
  type ReadyDraft,
} from '@/core/rules/checkoutOrder';
import { hasOtherPrices, orderedPrices } from '@/core/rules/checkoutPrices';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';
import { isRefused } from '@/core/rules/failure';
import { settlementCurrency } from '@/core/rules/settlementCurrency';
import { isFilled } from '@/core/rules/values';
import type { CartStore } from '@/core/state/cart';
import { beginAttempt, type CheckoutAttempt } from '@/core/state/checkoutAttempt';
import type { CheckoutDraft, CheckoutStore } from '@/core/state/checkoutDraft';
import { createGoodsRemoval } from '@/core/state/checkoutGoods';
import { quoteCheckout, requireValidOptions, type CheckoutPricing, type CheckoutStartOptions } from '@/core/state/checkoutQuote';
import { retryUnreadStores } from '@/core/state/persistedStore';
import { withdrawUnseenOrder } from '@/core/state/checkoutUnseenOrder';
import type { SessionStore } from '@/core/state/session';
import { safeUuid } from '@/core/state/uuid';

type Dependencies = {
  repositories: { retail: CheckoutPricing & Pick<RetailOrderRepository, 'createOrder' | 'get' | 'pay' | 'cancel'> };
  cart: CartStore;
  checkoutStore: CheckoutStore;
  sessionStore: SessionStore;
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
  createIdempotencyKey = () => `checkout_${safeUuid()}`,
  now = () => new Date().toISOString(),
}: Dependencies) {
  let isOrdering = false;
  /** The amount that the customer saw when they pressed. */
  let shownMinor: number | undefined;
  const goods = createGoodsRemoval(cart, checkoutStore);
  /** A limit, because some orders can never be removed from the cart, and this runs at every change of it. */
  let attemptsLeft = 3;
  /** Keys that were not sent yet. For any other key, the backend returns the order as it was when it was created. */
  const unusedKeys = new Set<string>();

  function newKey(): string {
    const key = createIdempotencyKey();
    unusedKeys.add(key);
    return key;
  }

  /** Calculates the prices of the selected lines and stores them in the draft for review, with the key for the order. */
  async function start(options: CheckoutStartOptions): Promise<void> {
    requireNoOrderUnderWay();
    requireValidOptions(options);
    const { address, currency: asked, agreementAcceptance, expectedPayableMinor } = options;
    const ownerCustomerId = requireCustomer();
    // the stored draft may belong to the same order
    await retryUnreadStores();
    const { unsettled = [] } = checkoutStore.getState();
    if (unsettled.some((draft) => draft.ownerCustomerId === ownerCustomerId)) {
      await checkoutStore.getState().resetDraft(ownerCustomerId);
    }
    await goods.hasEnded();

    const currency = settlementCurrency(asked, sessionStore.getState(), address.country);
    const { lines, couponCode } = cart.getState();
    const wanted = checkoutLines(
      lines.filter(({ selected }) => selected),
      currency,
      options,
    );
    const isAskedAgain = mayExist(checkoutStore.getState(), { address, lines: wanted, couponCode: couponCode || null });
    shownMinor = expectedPayableMinor;
    if (isAskedAgain) return;
    const last: CheckoutSnapshot = checkoutStore.getState();
    if (last.ownerCustomerId === ownerCustomerId) {
      if (isUnseen(last)) await withdraw();
      else if (hasGoodsInCart(last)) await removeGoods();
    }

    const { isPreviewed, ...quote } = await quoteCheckout({
      retail,
      cart: cart.getState(),
      currency,
      options,
      async whileCurrent(answer) {
        const value = await answer;
        if (sessionStore.getState().customerId !== ownerCustomerId) throw new Error('CHECKOUT_OWNER_CHANGED');
        requireNoOrderUnderWay();
        return value;
      },
    });

    const reviewed = { ownerCustomerId, address, agreementAcceptance, settlementCurrency: asked ?? null, ...quote };
    const intent = isSameIntent(checkoutStore.getState(), reviewed) ? {} : { idempotencyKey: newKey(), ...NO_ORDER };
    await change({ ...reviewed, ...intent, step: 'review', orderId: null, paymentId: null, error: null });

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

  /** The last order is valid, but its goods are still in the cart. With another note, they would be ordered twice. */
  async function removeGoods() {
    const attempt = beginAttempt(checkoutStore, sessionStore);
    try {
      await goods.remove(attempt);
    } catch (error) {
      // a refusal would be repeated for ever, and must not stop the customer
      if (!isRefused(error)) throw error;
    } finally {
      attempt.end();
    }
  }

  /** The customer now wants something else than in their last order, which may exist although they have never seen it. */
  const withdraw = () =>
    ordering(async (attempt, draft) => {
      const { whileCurrent } = attempt;
      const currency = currencyOf(draft);
      const isWithdrawn = await withdrawUnseenOrder(draft, { retail, currency, whileCurrent, change });
      if (!isWithdrawn) await goods.remove(attempt);
      const idempotencyKey = newKey();
      attempt.changeKey(idempotencyKey);
      await change({ ...NO_ORDER, idempotencyKey });
      // its goods have left the cart, so the customer must look at the rest first
      if (!isWithdrawn) throw new Error('CHECKOUT_ITEMS_CHANGED');
    });

  /** Creates the order, or reads it if it exists, and copies its prices to the draft. */
  async function place(attempt: CheckoutAttempt, reviewed: ReadyDraft, step: 'confirmed' | 'paying') {
    const currency = currencyOf(reviewed);
    const read = async (id: string) => (await attempt.whileCurrent(retail.get(id))).order;
    const create = async (ready: ReadyDraft) => {
      const isFirst = unusedKeys.delete(ready.idempotencyKey);
      // store this first, because the app may end before the answer arrives
      const { isUnconfirmed } = checkoutStore.getState();
      await attempt.whileCurrent(change({ isUnconfirmed: true }));
      if (checkoutStore.getState().persistenceError) {
        await attempt.whileCurrent(change({ isUnconfirmed }));
        throw new Error('NOT_STORED');
      }
      const placed = await attempt.whileCurrent(retail.createOrder(orderRequest(ready, currency)));
      return isFirst ? placed : { ...placed, status: (await read(placed.id)).status };
    };
    let draft = reviewed;
    let order = await (draft.repositoryOrderId ? read(draft.repositoryOrderId) : create(draft));
    if (hasEnded(order)) {
      // the order was cancelled, and the old key would return it again: a new order needs a new key
      const idempotencyKey = newKey();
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

  /** If the lines could not be removed at once, tries again whenever the cart changes. */
  const emptyCartLater = singleFlight(async () => {
    const draft = checkoutStore.getState();
    const isOwner = draft.ownerCustomerId === sessionStore.getState().customerId;
    if (isOrdering || !isOwner || !hasGoodsInCart(draft) || attemptsLeft === 0) return;
    attemptsLeft--;
    const attempt = beginAttempt(checkoutStore, sessionStore);
    await goods.remove(attempt).catch(() => {});
    attempt.end();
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

  /** Also called after waiting for prices: the draft must not change while an order is created from it. */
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

const NO_ORDER = { repositoryOrderId: null, cartConsumedOrderId: undefined, isUnconfirmed: undefined };

/** Errors from the backend are plain records and have no code for the customer. */
const codeOf = (error: unknown) => (error instanceof Error && isFilled(error.message) ? error.message : 'PAYMENT_FAILED');
