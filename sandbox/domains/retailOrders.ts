// Orders of goods, until they are paid for or taken back.
import { retailAllowedActions } from '@/backend/mock/retailState';
import type { RetailOrderAction, RetailOrderStatus } from '@/core/contracts/retail';

import { spentCoupons } from '../coupons';
import { amend, now, refuseOrder } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer } from '../rules';
import { keepForEach, nextId } from '../state';
import { page, refuse } from '../wire';
import { agreementOf } from './agreements';
import { rememberOrder } from './cart';
import { closePayment, isOpen, openPayment, type Payment } from './payments';
import { priceOrder } from './retailCheckout';
import { itemsOf, receiveItems } from './retailItems';

type Body = Record<string, unknown>;

export const retailOrderRoutes = routes({
  'POST /client/retail-orders': (request) => {
    const { id } = requireCustomer(request);
    return idempotent(request, () => place(id, request.body).order);
  },

  'GET /client/retail-orders': (request) => {
    const wanted = request.query.get('status');
    const orders = ordersOf(requireCustomer(request).id).orders.map(({ order }) => order);
    return page(
      orders.filter(({ status }) => !wanted || status === wanted),
      request.query,
    );
  },

  'GET /client/retail-orders/:id': (request) => {
    const placed = requireOrder(request);
    const { order, payment, operations } = placed;
    const allowedActions = actionsOf(order).map((action) => action.toUpperCase());
    return { order, allowedActions, payments: payment ? [paymentToWire(placed, payment)] : [], operations };
  },

  'GET /client/retail-orders/:id/instructions': (request) => requireOrder(request).notes,

  'GET /client/retail-orders/:id/checkout-context': (request) => {
    const { order, agreement, sources: lines } = requireOrder(request);
    return { lines, agreement, acceptedAt: agreement ? order.createdAt : null };
  },

  'GET /client/purchase-orders/:id/item-executions': (request) => {
    const { order, customerId } = requireOrder(request);
    return order.items.map((item, index) => {
      const purchased = itemsOf(customerId).find((known) => known.item === item);
      const status = purchased?.fulfillment.status ?? 'PAYMENT_PENDING';
      return { orderItemId: item.id, lineNo: String(index + 1), status, procurementStatus: status, shipments: [] };
    });
  },

  /** One payment for an order, however often the customer comes back to it. */
  'POST /client/retail-orders/:id/pay': (request) => {
    const placed = requireOrder(request);
    return idempotent(request, () => {
      requireAction(placed, 'pay');
      if (!placed.payment || !isOpen(placed.payment)) placed.payment = openOrderPayment(placed);
      return { payment: paymentToWire(placed, placed.payment) };
    });
  },

  'POST /client/retail-orders/:id/cancel': (request) => {
    const placed = requireOrder(request);
    const { order, payment, customerId } = placed;
    checkVersion(order, request.body.expectedVersion);
    requireAction(placed, 'cancel');
    if (payment) closePayment(payment);
    if (order.couponCode) spentCoupons(customerId).codes.delete(order.couponCode);
    return move(placed, 'CANCEL', 'CANCELLED', request.body.reason);
  },

  'POST /client/retail-orders/:id/refund': (request) => {
    const placed = requireOrder(request);
    checkVersion(placed.order, request.body.expectedVersion);
    requireAction(placed, 'refund');
    return move(placed, 'REFUND', 'REFUNDING', request.body.reason);
  },
});

type PlacedOrder = ReturnType<typeof newOrder>;

const ordersOf = keepForEach(() => ({ orders: [] as PlacedOrder[] }));

function place(customerId: string, body: Body): PlacedOrder {
  const priced = priceOrder(customerId, body);
  const { expectedPayableTotal = priced.totals.payableTotal } = body;
  if (expectedPayableTotal !== priced.totals.payableTotal) refuseOrder('CHECKOUT_AMOUNT_CHANGED');
  const placed = newOrder(customerId, body, priced);
  const { id, couponCode, items } = placed.order;
  ordersOf(customerId).orders.unshift(placed);
  if (couponCode) spentCoupons(customerId).codes.add(couponCode);
  rememberOrder(customerId, id, items);
  return placed;
}

function newOrder(
  customerId: string,
  body: Body,
  { lines, totals, currency, payableMinor }: ReturnType<typeof priceOrder>,
) {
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
  return {
    customerId,
    order,
    payableMinor,
    notes: lines.map(({ note }) => note),
    sources: lines.map(({ source }) => source),
    agreement: agreementOf(Object(body.agreementAcceptance).id),
    payment: null as Payment | null,
    operations: [] as object[],
  };
}

function openOrderPayment(placed: PlacedOrder): Payment {
  const { customerId, order, payableMinor } = placed;
  return openPayment({
    customerId,
    businessType: 'RETAIL_ORDER',
    businessReference: order.id,
    amountMinor: payableMinor,
    currency: order.currency,
    onPaid: () => {
      order.paidTotal = order.payableTotal;
      move(placed, 'PAY', 'PAID');
      receiveItems(customerId, order);
    },
  });
}

function move({ order, operations }: PlacedOrder, command: string, nextStatus: string, reason: unknown = '') {
  operations.push({ id: nextId(), command, priorStatus: order.status, nextStatus, reason, createdAt: now() });
  return amend(order, { status: nextStatus });
}

const actionsOf = ({ status }: { status: string }) => retailAllowedActions(status.toLowerCase() as RetailOrderStatus);

function requireAction({ order }: PlacedOrder, action: RetailOrderAction): void {
  if (!actionsOf(order).includes(action)) refuseOrder('RETAIL_INVALID_STATE');
}

export function requireOrder(request: SandboxRequest<':id'>): PlacedOrder {
  const { orders } = ordersOf(requireCustomer(request).id);
  return orders.find(({ order }) => order.id === request.params.id) ?? refuse(404, 404, 'No such order');
}

const paymentToWire = ({ order }: PlacedOrder, { id, paymentNo, status, currency }: Payment) => ({
  id,
  paymentReference: paymentNo,
  financePaymentId: id,
  status: status === 'EXPIRED' ? 'FAILED' : status,
  allocatedAmount: order.payableTotal,
  currency,
  createdAt: order.createdAt,
});
