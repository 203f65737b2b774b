// Orders of products: creating, paying and cancelling them.
import { retailAllowedActions } from '@/backend/mock/retailState';
import type { RetailOrderAction, RetailOrderStatus } from '@/core/contracts/retail';

import { spentCoupons } from '../coupons';
import { now } from '../calendar';
import { updateRecord, refuseOrder } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer } from '../rules';
import { keepForEach, nextId } from '../state';
import { book } from '../wallet';
import { decimal, page, refuse } from '../wire';
import { agreementOf } from './agreements';
import { rememberOrder, restoreLines } from './cart';
import { closePayment, isOpen, noteRefund, openPayment, type Payment } from './payments';
import { priceOrder } from './retailCheckout';
import { buyItems, itemsOf, type PurchasedItem, sendBack, wasNeverReceived } from './retailItems';

type Body = Record<string, unknown>;

export const retailOrderRoutes = routes({
  'POST /client/retail-orders': (request) => {
    const { id } = requireCustomer(request);
    return idempotent(request, () => place(id, request.body).order);
  },

  'GET /client/retail-orders': (request) => {
    // Without a status in the query the whole list is returned. Otherwise the match is exact, so
    // the value must be in the upper case that orders use.
    const wanted = request.query.get('status');
    const orders = ordersOf(requireCustomer(request).id).map(({ order }) => order);
    return page(
      orders.filter(({ status }) => !wanted || status === wanted),
      request.query,
    );
  },

  'GET /client/retail-orders/:id': (request) => {
    const placed = requireOrder(request);
    const { order, payment, partPayments, operations } = placed;
    const allowedActions = actionsOf(placed).map((action) => action.toUpperCase());
    // Part payments come first and the latest payment last, so the list runs in the order in which
    // the payments were opened.
    const payments = payment ? [...partPayments, payment] : partPayments;
    return { order, allowedActions, payments: payments.map((paid) => paymentToWire(placed, paid)), operations };
  },

  'GET /client/retail-orders/:id/instructions': (request) => requireOrder(request).notes,

  'GET /client/retail-orders/:id/checkout-context': (request) => {
    const { order, agreement, sources: lines } = requireOrder(request);
    // The agreement is fixed when the order is created and has no time of its own here, so
    // createdAt serves as the time of acceptance.
    return { lines, agreement, acceptedAt: agreement ? order.createdAt : null };
  },

  /** An order has only one open payment, even if the customer opens it several times. */
  'POST /client/retail-orders/:id/pay': (request) => {
    const placed = requireOrder(request);
    return idempotent(request, () => {
      requireAction(placed, 'pay');
      // a payment that has succeeded belongs to the order, even while it isn't booked yet
      const isUsable = (payment: Payment) => isOpen(payment) || payment.status === 'SUCCEEDED';
      // A new payment is opened the first time, after a part payment (whose onPaid sets payment
      // back to null), and when the previous payment can no longer be used. In all other cases the
      // customer gets the same payment again.
      if (!placed.payment || !isUsable(placed.payment)) placed.payment = openOrderPayment(placed);
      return { payment: paymentToWire(placed, placed.payment) };
    });
  },

  'POST /client/retail-orders/:id/cancel': (request) => {
    const placed = requireOrder(request);
    // The version is checked here because cancel itself takes none and checks just the order's
    // state.
    checkVersion(placed.order, request.body.expectedVersion);
    return cancel(placed, request.body.reason);
  },

  'POST /client/retail-orders/:id/refund': (request) => {
    const placed = requireOrder(request);
    checkVersion(placed.order, request.body.expectedVersion);
    return refund(placed, request.body.reason);
  },
});

export type PlacedOrder = ReturnType<typeof newOrder>;

/**
 * One list per customer. ordersOf hands out the list itself and not a copy, and place relies on
 * that when it adds to it.
 */
const kept = keepForEach(() => ({ orders: [] as PlacedOrder[] }));

/** Newest first. */
export const ordersOf = (customerId: string) => kept(customerId).orders;

/**
 * Pricing and the amount check come before anything is stored, so a refused checkout leaves no
 * order, no spent coupon and no change to the cart.
 */
export function place(customerId: string, body: Body): PlacedOrder {
  const priced = priceOrder(customerId, body);
  // A body without expectedPayableTotal takes the total just calculated and passes the check. The
  // comparison is strict, so a client that does send it must use the same text form as the totals.
  const { expectedPayableTotal = priced.totals.payableTotal } = body;
  if (expectedPayableTotal !== priced.totals.payableTotal) refuseOrder('CHECKOUT_AMOUNT_CHANGED');
  const placed = newOrder(customerId, body, priced);
  const { id, couponCode, items } = placed.order;
  ordersOf(customerId).unshift(placed);
  // The code is taken from the new order, where it is already in upper case. cancel deletes that
  // same spelling, so both must keep reading it from the order.
  if (couponCode) spentCoupons(customerId).codes.add(couponCode);
  rememberOrder(customerId, id, items);
  return placed;
}

/**
 * Builds the record without storing it. Only the order part has the shape that clients see.
 * payableMinor stays beside it, because openOrderPayment calculates with minor units and not with
 * the decimal texts in totals.
 */
function newOrder(customerId: string, body: Body, { lines, totals, currency, payableMinor }: ReturnType<typeof priceOrder>) {
  const id = nextId();
  const order = {
    id,
    orderNo: `RO${id}`,
    status: 'UNPAID',
    currency,
    ...totals,
    shippingFeeTotal: '0.00',
    paidTotal: '0.00',
    refundedTotal: '0.00',
    shippingAddressJson: String(body.shippingAddressJson),
    couponCode: typeof body.couponCode === 'string' ? body.couponCode.toUpperCase() : null,
    items: lines.map(({ item }) => item),
    itemServices: lines.flatMap(({ services }) => services.map(({ wire }) => wire)),
    createdAt: now(),
    updatedAt: now(),
    version: 0,
  };
  // notes and sources have one entry per checkout line, in the same sequence as order.items.
  // Object() turns a missing agreementAcceptance into an empty object, so reading its id gives
  // undefined instead of throwing.
  return {
    customerId,
    order,
    payableMinor,
    notes: lines.map(({ note }) => note),
    sources: lines.map(({ source }) => source),
    agreement: agreementOf(Object(body.agreementAcceptance).id),
    /** The last one. */
    payment: null as Payment | null,
    /** Earlier ones, when the customer has paid the order in several parts. */
    partPayments: [] as Payment[],
    operations: [] as object[],
  };
}

/**
 * Undoes what place did: the coupon can be used again and the cart lines return. Parts already
 * paid go back to the wallet one by one, so parts of 3000 and 2000 minor units make two bookings,
 * each noted on its own payment. The state check must stay first, because the steps after it have
 * effects that a later refusal would not undo.
 */
export function cancel(placed: PlacedOrder, reason: unknown) {
  const { order, payment, customerId } = placed;
  requireAction(placed, 'cancel');
  if (payment) closePayment(payment);
  for (const paid of placed.partPayments) {
    const what = { businessType: 'RETAIL_REFUND', businessReference: order.orderNo, currency: order.currency };
    book(customerId, { ...what, amountMinor: paid.amountMinor });
    noteRefund(paid, paid.amountMinor);
  }
  if (order.couponCode) spentCoupons(customerId).codes.delete(order.couponCode);
  restoreLines(customerId, order.id);
  return move(placed, 'CANCEL', 'CANCELLED', reason);
}

/**
 * The order becomes REFUNDING before the items are sent back, because followItems uses that status
 * to hold the order until each item has ended. Items that have ended or already have a return are
 * left alone.
 */
export function refund(placed: PlacedOrder, reason: unknown) {
  requireAction(placed, 'refund');
  move(placed, 'REFUND', 'REFUNDING', reason);
  for (const item of itemsIn(placed)) if (!hasEnded(item) && !item.itemReturn) sendBack(item, reason);
  return placed.order;
}

/** The office can take an order as paid in part, and then the customer owes the rest. */
export function openOrderPayment(placed: PlacedOrder, partMinor?: number): Payment {
  // These values are read when the payment is opened, and onPaid uses them later. With 10000
  // payable and one earlier part of 3000, owedMinor is 7000.
  const { customerId, order, payableMinor, partPayments } = placed;
  const owedMinor = payableMinor - partPayments.reduce((sum, paid) => sum + paid.amountMinor, 0);
  const payment: Payment = openPayment({
    customerId,
    businessType: 'RETAIL_ORDER',
    businessReference: order.id,
    number: order.orderNo,
    amountMinor: partMinor ?? owedMinor,
    currency: order.currency,
    onPaid: () => {
      // A part of 2000 against 7000 owed ends here: paidTotal becomes 10000 - 7000 + 2000 = 5000
      // minor units, and the order stays unpaid. Clearing payment lets the pay route open a new
      // one for the remaining 5000. onPaid reads the payment constant, so it must not run before
      // openPayment has returned.
      if (payment.amountMinor < owedMinor) {
        Object.assign(placed, { payment: null, partPayments: [...partPayments, payment] });
        return void updateRecord(order, { paidTotal: decimal(payableMinor - owedMinor + payment.amountMinor) });
      }
      order.paidTotal = order.payableTotal;
      // The order must be PAID before its items exist, because followItems derives the later
      // statuses from them and logs the current one as the prior status.
      move(placed, 'PAY', 'PAID');
      buyItems(customerId, order, () => followItems(placed));
    },
  });
  return payment;
}

const itemsIn = ({ customerId, order }: PlacedOrder) =>
  itemsOf(customerId).filter(({ fulfillment }) => fulfillment.orderId === order.id);

/** Also when it comes back from there. */
const isAbroad = ({ fulfillment, deliveredAt }: PurchasedItem) =>
  deliveredAt !== null || ['INTERNATIONAL_SHIPPING', 'DELIVERED', 'COMPLETED'].includes(fulfillment.status);
const isRefunded = ({ fulfillment }: PurchasedItem) => fulfillment.status === 'WALLET_REFUNDED';
/**
 * Covers both ways an item can finish: kept by the customer or refunded to the wallet.
 */
const hasEnded = (item: PurchasedItem) => isRefunded(item) || item.fulfillment.status === 'COMPLETED';

/** The state of an order follows from its items. */
function followItems(placed: PlacedOrder): void {
  const { order } = placed;
  const items = itemsIn(placed);
  // Recalculated from all items each time and not added up, so running this twice for the same
  // change gives the same total.
  const refundedMinor = items.reduce((sum, item) => sum + item.refundedMinor + item.refundedServicesMinor, 0);
  order.refundedTotal = decimal(refundedMinor);
  // services that were bought later were not paid with the order
  if (placed.payment) noteRefund(placed.payment, Math.min(refundedMinor, placed.payment.amountMinor));
  // Refunded items don't hold the others back. With one COMPLETED and one WALLET_REFUNDED item,
  // the second list holds just the first, and the order becomes COMPLETED.
  const [command, status] = stageOf(
    items.every((item) => isRefunded(item) || wasNeverReceived(item)),
    items.filter((item) => !isRefunded(item)),
  );
  // While a refund of the whole order is running, items that are still moving would otherwise pull
  // it back to FULFILLING or SHIPPED. The comparison with the current status keeps unchanged
  // stages out of the operations.
  const isWaiting = order.status === 'REFUNDING' && !items.every(hasEnded);
  if (!isWaiting && status !== order.status) move(placed, command, status);
}

/**
 * The order of the checks matters. An order with refunded items alone is closed by the first one,
 * so kept isn't empty at the next, where every() would be true for an empty list.
 */
function stageOf(isClosed: boolean, kept: PurchasedItem[]): [command: string, status: string] {
  if (isClosed) return ['CLOSE', 'CLOSED'];
  if (kept.every(hasEnded)) return ['COMPLETE', 'COMPLETED'];
  return kept.every(isAbroad) ? ['SHIP', 'SHIPPED'] : ['START_FULFILL', 'FULFILLING'];
}

/**
 * The operation is logged first, because priorStatus has to be read before updateRecord replaces
 * the status.
 */
function move({ order, operations }: PlacedOrder, command: string, nextStatus: string, reason: unknown = '') {
  operations.push({ id: nextId(), command, priorStatus: order.status, nextStatus, reason, createdAt: now() });
  return updateRecord(order, { status: nextStatus });
}

/** After the items have left the warehouse, the order can't be refunded as a whole. */
function actionsOf(placed: PlacedOrder): RetailOrderAction[] {
  const actions = retailAllowedActions(placed.order.status.toLowerCase() as RetailOrderStatus);
  // One item that is abroad, or whose parcel is FROZEN, is enough to block the refund of the whole
  // order. The other actions depend on the status alone.
  const hasLeft = itemsIn(placed).some((item) => isAbroad(item) || item.parcel.status === 'FROZEN');
  return actions.filter((action) => action !== 'refund' || !hasLeft);
}

/**
 * Uses the same list that the order's page shows as allowedActions, so an action is accepted
 * exactly when it would be offered at that moment.
 */
function requireAction(placed: PlacedOrder, action: RetailOrderAction): void {
  if (!actionsOf(placed).includes(action)) refuseOrder('RETAIL_INVALID_STATE');
}

/**
 * Searches only the customer's own orders, so the id of another customer's order gives the same
 * 404 as an unknown one.
 */
export function requireOrder(request: SandboxRequest<':id'>): PlacedOrder {
  const orders = ordersOf(requireCustomer(request).id);
  return orders.find(({ order }) => order.id === request.params.id) ?? refuse(404, 404, 'No such order');
}

/** Translates the payment's status, because an order doesn't know expired and refunded payments. */
const paymentStatus = ({ status }: Payment) =>
  status === 'EXPIRED' ? 'FAILED' : status.endsWith('REFUNDED') ? 'SUCCEEDED' : status;

const paymentToWire = ({ order }: PlacedOrder, payment: Payment) => ({
  id: payment.id,
  paymentReference: payment.paymentNo,
  financePaymentId: payment.id,
  status: paymentStatus(payment),
  allocatedAmount: decimal(payment.amountMinor),
  currency: payment.currency,
  createdAt: order.createdAt,
});
