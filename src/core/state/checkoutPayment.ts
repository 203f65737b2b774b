/*
 * Pays for a reviewed draft in one run and records the outcome on the phone. A draft that already
 * holds a payment is only tidied up; otherwise the order is placed, paid, stored and then taken
 * out of the cart. Each step needs what the one before it returned, so they can't run side by
 * side. The attempt guards the steps: `whileCurrent` wraps the draft changes and the payment here,
 * while `place` and `removeGoods` are handed the attempt itself.
 */
import type { PaidOrder } from '@/core/contracts/checkout';
import type { PaymentNextAction } from '@/core/contracts/payments';
import type { RetailOrder, RetailOrderRepository } from '@/core/contracts/retail';
import type { ReadyDraft } from '@/core/rules/checkoutOrder';
import { localOrderIdentity } from '@/core/rules/localOrders';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';
import type { CheckoutAttempt } from '@/core/state/checkoutAttempt';
import type { CheckoutDraft } from '@/core/state/checkoutDraft';

/** Of the checkout service. */
type Tools = {
  retail: Pick<RetailOrderRepository, 'pay'>;
  place(
    attempt: CheckoutAttempt,
    draft: ReadyDraft,
    step: 'paying',
  ): Promise<{ order: RetailOrder; ordered: ReadyDraft; priceChanged: boolean }>;
  removeGoods(attempt: CheckoutAttempt, orderId: string): Promise<void>;
  change(changes: Partial<CheckoutDraft>): Promise<void>;
  now(): string;
};

type StartedPayment = { orderId: string; paymentId: string; nextAction?: PaymentNextAction };

/**
 * Places an order and pays it in one go, and stores it on the phone. No page does this: the customer pays on the page of the
 * order.
 */
export async function payAtOnce(
  { retail, place, removeGoods, change, now }: Tools,
  attempt: CheckoutAttempt,
  draft: ReadyDraft,
  paymentMethod?: string,
): Promise<StartedPayment> {
  const { whileCurrent } = attempt;
  // Both ids together mean that a payment was started before, so no second one is made. The draft
  // doesn't keep the next action, which is why the caller is told to poll.
  if (draft.orderId && draft.paymentId) {
    await removeGoods(attempt, draft.repositoryOrderId ?? '');
    return { orderId: draft.orderId, paymentId: draft.paymentId, nextAction: { kind: 'poll' } };
  }

  await whileCurrent(change({ step: 'paying', error: null }));
  const { order, ordered, priceChanged } = await place(attempt, draft, 'paying');
  // This has to stay between placing and paying: the order exists by now, but nothing may be
  // charged at a price the customer hasn't seen.
  if (priceChanged) throw new Error('CHECKOUT_PRICE_CHANGED');

  const { ownerCustomerId: customerId, idempotencyKey, orders } = ordered;
  const request = { orderId: order.id, idempotencyKey, paymentMethod };
  const { paymentId, status, nextAction } = await whileCurrent(payWithNewAttempt(() => retail.pay(request)));

  // not every order has a number, and the payment must be stored anyway
  const names = { repositoryOrderId: order.id, repositoryOrderNo: order.orderNo || order.id };
  const { id, orderNo, replaced } = localOrderIdentity(orders, { customerId, idempotencyKey, ...names });
  const paid: PaidOrder = {
    id,
    idempotencyKey,
    repositoryOrderId: order.id,
    customerId,
    orderNo,
    status: 'paid',
    paymentId,
    paymentStatus: status,
    createdAt: now(),
    address: ordered.address,
    lines: ordered.lines,
    couponCode: ordered.couponCode,
    subtotalMinor: ordered.subtotalMinor,
    discountMinor: ordered.discountMinor,
    inspectionFeeMinor: ordered.inspectionFeeMinor,
    serviceFeeMinor: ordered.serviceFeeMinor,
    payableMinor: ordered.payableMinor,
    currency: order.currency,
  };
  // The filter compares references, so `replaced` must be the very object from `orders`; otherwise
  // the old record would stay next to the paid one.
  const others = orders.filter((other) => other !== replaced);
  // Stored before the goods leave the cart. If the removal is cut short, the next call finds both
  // ids and repeats just the removal, not the payment.
  await whileCurrent(change({ step: 'succeeded', orderId: id, paymentId, error: null, orders: [paid, ...others] }));
  await removeGoods(attempt, order.id);
  return { orderId: id, paymentId, nextAction };
}
