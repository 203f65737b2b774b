import { singleFlight } from '@/core/async/singleFlight';
import type { CheckoutSnapshot } from '@/core/contracts/checkout';
import type { RetailOrder, RetailOrderRepository } from '@/core/contracts/retail';
import { checkoutLines } from '@/core/rules/checkoutLines';
import { isOver, isReady, isSameIntent, isSameWish, orderRequest, type ReadyDraft } from '@/core/rules/checkoutOrder';
import { hasOtherPrices, orderedPrices } from '@/core/rules/checkoutPrices';
import { isRefused, isUnsent } from '@/core/rules/failure';
import { settlementCurrency } from '@/core/rules/settlementCurrency';
import { isFilled } from '@/core/rules/values';
import { beginAttempt, type CheckoutAttempt, whileSignedIn } from '@/core/state/checkoutAttempt';
import { payAtOnce } from '@/core/state/checkoutPayment';
import { quoteCheckout, requireValidOptions, type CheckoutPricing, type CheckoutStartOptions } from '@/core/state/checkoutQuote';
import { failureAfter } from '@/core/state/lostAnswers';
import { retryUnreadStores } from '@/core/state/persistedStore';
import { type CheckoutStores, createSentCheckouts } from '@/core/state/sentCheckouts';
import { safeUuid } from '@/core/state/uuid';

type Dependencies = CheckoutStores & {
  repositories: { retail: CheckoutPricing & Pick<RetailOrderRepository, 'createOrder' | 'get' | 'orderPage' | 'pay'> };
  createIdempotencyKey?: () => string;
  now?: () => string;
};

export type CheckoutService = ReturnType<typeof createCheckoutService>;

/**
 * Turns the selected lines of the cart into an order. The draft is what the customer wants now; an order that was sent is
 * in the list of sent orders until its fate is known. Both are stored at once, so that nothing is ordered twice.
 */
export function createCheckoutService({
  repositories: { retail },
  createIdempotencyKey = () => `checkout_${safeUuid()}`,
  now = () => new Date().toISOString(),
  ...stores
}: Dependencies) {
  const { cart, checkoutStore, sessionStore } = stores;
  const { change, resetDraft } = checkoutStore.getState();
  let isOrdering = false;
  /** The amount that the customer saw when they pressed. */
  let shownMinor: number | undefined;
  const sent = createSentCheckouts({ ...stores, retail, isOrdering: () => isOrdering });

  /**
   * Calculates the prices of the selected lines and stores them in the draft for review, with the key for the order.
   * Returns true if this order was sent before, so it may exist.
   */
  async function start(options: CheckoutStartOptions): Promise<boolean> {
    requireNoOrderUnderWay();
    requireValidOptions(options);
    const { address, currency: asked, agreementAcceptance, expectedPayableMinor } = options;
    const ownerCustomerId = requireCustomer();
    const whileOwner = whileSignedIn(sessionStore);
    // the stored drafts may belong to the same order
    await retryUnreadStores();
    await whileOwner(sent.goodsHaveLeft());

    const currency = settlementCurrency(asked, sessionStore.getState(), address.country);
    const { lines: inCart, couponCode } = cart.getState();
    const selected = inCart.filter((line) => line.selected).map((line) => ({ ...line, currency }));
    const lines = checkoutLines(selected, currency, options);
    const wish = { address, agreementAcceptance, couponCode: couponCode || null, lines };
    shownMinor = expectedPayableMinor;
    const known = sent.list().find(({ request }) => isSameWish(request, wish));
    if (known) {
      await resetDraft(known.request);
      return true;
    }
    const [placed] = sent.list().flatMap(({ request }) => request.repositoryOrderId ?? []);
    if (placed) {
      // with another note, these goods would be ordered twice
      await sent.removeGoods(placed).catch((error: unknown) => {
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
        const value = await whileOwner(answer);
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
    return false;
  }

  /** Places the reviewed order and removes its lines from the cart. The customer pays on the page of the order. */
  const confirm = singleFlight(() =>
    ordering(async (attempt, draft) => {
      const { order, priceChanged } = await place(attempt, draft, 'confirmed');
      await removeGoods(attempt, order.id);
      const isShown = shownMinor === undefined || shownMinor === order.payableTotalMinor;
      return { orderId: order.id, priceChanged: priceChanged || !isShown };
    }),
  );

  /** Places the reviewed order and pays it. */
  const submit = singleFlight((paymentMethod?: string) =>
    ordering((attempt, draft) => payAtOnce({ retail, place, removeGoods, change, now }, attempt, draft, paymentMethod)),
  );

  /** Creates the order, or reads it if it exists, and copies its prices to the draft. */
  async function place(attempt: CheckoutAttempt, draft: ReadyDraft, step: 'confirmed' | 'paying') {
    const { whileCurrent, changeKey } = attempt;
    const known = draft.repositoryOrderId;
    const order = known ? (await whileCurrent(retail.get(known))).order : await create(attempt, draft);
    // who has received everything wants the same again
    if (isOver(order) || order.status === 'completed') {
      // the old key would return the same order again
      const next = { ...NOT_SENT, idempotencyKey: createIdempotencyKey() };
      changeKey(next.idempotencyKey);
      await whileCurrent(sent.forget(draft.idempotencyKey, { ...next, step: 'review' }));
      return place(attempt, { ...draft, ...next }, step);
    }
    // store the id first, so that the order is never created twice
    await whileCurrent(sent.remember(order.id));

    const prices = orderedPrices(draft.lines, order);
    await whileCurrent(change({ ...prices, step, error: null }));
    return { order, ordered: { ...draft, ...prices }, priceChanged: hasOtherPrices(draft, prices) };
  }

  async function create({ whileCurrent }: CheckoutAttempt, draft: ReadyDraft): Promise<RetailOrder> {
    const before = checkoutStore.getState();
    const earlier = sent.list().find(({ key }) => key === draft.idempotencyKey);
    // since the customer has pressed, the order was found in their list, and its goods have left the cart
    if (draft.isSent && !earlier) throw new Error('CHECKOUT_ITEMS_CHANGED');
    // store this first, because the app may end before the answer arrives
    await whileCurrent(sent.remember());
    if (checkoutStore.getState().persistenceError) {
      await whileCurrent(change({ isSent: before.isSent, sent: before.sent }));
      throw new Error('NOT_STORED');
    }
    const currency = settlementCurrency(draft.settlementCurrency, sessionStore.getState(), draft.address.country);
    const order = await whileCurrent(retail.createOrder(orderRequest(draft, currency))).catch(async (failure) => {
      const error = failureAfter(earlier !== undefined, failure);
      // the backend repeats a refusal for the same key, so the next order gets another one
      if (isUnsent(failure) ? !earlier : isRefused(error)) await sent.forget(draft.idempotencyKey);
      throw error;
    });
    // a repeated key gets the first answer, and the order may have changed since
    return draft.isSent ? (await whileCurrent(retail.get(order.id))).order : order;
  }

  /** The order is valid even if the cart can't be emptied. */
  async function removeGoods({ whileCurrent, requireCurrent }: CheckoutAttempt, orderId: string) {
    const remove = () => sent.removeGoods(orderId, whileCurrent);
    await remove()
      .catch(remove)
      .catch(() => {});
    requireCurrent();
  }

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
      if (attempt.isCurrent() && !isPaid) await change({ step: 'review', error: codeOf(error) });
      throw error;
    } finally {
      attempt.end();
      isOrdering = false;
    }
  }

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

  return { start, confirm, submit };
}

const NOT_SENT = { repositoryOrderId: null, cartConsumedOrderId: undefined, isSent: undefined };

/** Errors from the backend are plain records and have no code for the customer. */
const codeOf = (error: unknown) => (error instanceof Error && isFilled(error.message) ? error.message : 'PAYMENT_FAILED');
