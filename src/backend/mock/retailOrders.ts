/*
 * Creates, pays, cancels and lists retail orders, and offers the services and coupons for
 * checkout. Creation and payment each run under an idempotency key, while cancelling relies on the
 * expected version. Payment marks the order as paid, opens a fulfillment record for its items and
 * stores one payment allocation. Orders and payments are kept in the database, but the notes on
 * order lines live in a map of their own. Reads wait first and then mostly return clones, so
 * callers can't change the stored records.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { updateRecord, command, placeOrder, type Wait, wholeList } from '@/backend/mock/frame';
import { buildRetailOrder, checkoutCoupons, checkoutServicesIn } from '@/backend/mock/retailCheckout';
import { openFulfillments } from '@/backend/mock/retailItems';
import { retailAllowedActions, retailTimestamp } from '@/backend/mock/retailState';
import { MOCK_INSPECTION_SERVICES, MOCK_PACKAGING_SERVICES } from '@/backend/mock/seeds/retailServices';
import type { PaymentStart } from '@/core/contracts/payments';
import type { RetailItemNote, RetailOrder, RetailOrderRepository, RetailOrderRequest } from '@/core/contracts/retail';

export function createRetailOrders(database: MockDatabase, wait: Wait) {
  /** By order id. A reset keeps them until a new order gets the same id. */
  const notes = new Map<string, RetailItemNote[]>();

  function build(request: RetailOrderRequest): RetailOrder {
    const order = buildRetailOrder(database, request);
    // The item id is built as product:SKU, like the ids of the order's items, so a note can be
    // matched to its item. The media ids are copied, so later changes to the request don't reach
    // the notes.
    const lineNotes = request.lines.map(({ productId, sku, note = '', mediaIds = [] }) => ({
      itemId: `${productId}:${sku}`,
      note,
      mediaIds: [...mediaIds],
    }));
    // Reached only if the order could be built, so a refused request leaves older notes as they
    // are.
    notes.set(order.id, lineNotes);
    return order;
  }

  function requireOrder(orderId: string): RetailOrder {
    const order = database.retailOrders.find(({ id }) => id === orderId);
    if (!order) throw new Error('RETAIL_ORDER_NOT_FOUND');
    return order;
  }

  // Runs only for a new key. The same order with a different key fails here once it is paid.
  function pay(orderId: string, paymentReference: string): PaymentStart {
    const order = requireOrder(orderId);
    if (order.status !== 'unpaid') throw new Error('RETAIL_INVALID_STATE');
    const paymentId = `retail_payment_${orderId}`;
    const { payableTotalMinor, currency } = order;
    const createdAt = retailTimestamp(database.orderCounter);
    // Has to come before openFulfillments, which counts the decision deadline from the order's
    // updatedAt.
    updateRecord(order, { status: 'paid', paidTotalMinor: payableTotalMinor, updatedAt: createdAt });
    openFulfillments(database, order);
    // A single allocation covers the whole payable amount, since an order can't be paid in parts.
    database.retailOrderPayments.set(orderId, [
      {
        id: `retail_allocation_${orderId}`,
        paymentReference,
        financePaymentId: paymentId,
        status: 'succeeded',
        allocatedAmountMinor: payableTotalMinor,
        currency,
        createdAt,
      },
    ]);
    return { paymentId, status: 'succeeded' };
  }

  return {
    async listCheckoutServices({ currency }) {
      await wait();
      return checkoutServicesIn(currency);
    },
    async listCheckoutCoupons({ currency, amount }) {
      await wait();
      return checkoutCoupons(currency, amount);
    },
    async listServices({ type, currency: wanted }) {
      await wait();
      // Any type other than packaging gives the inspection services.
      const services = type === 'packaging' ? MOCK_PACKAGING_SERVICES : MOCK_INSPECTION_SERVICES;
      // The currency is accepted in lower case too, and without one all services are returned. The
      // clone protects the shared seed lists.
      return structuredClone(services.filter(({ currency }) => !wanted || currency === wanted.toUpperCase()));
    },

    // Checks and pricing happen in build, and the order is stored only in add.
    createOrder: (request) =>
      placeOrder(database, database.retailOrderReservations, request.idempotencyKey, {
        build: () => build(request),
        add: (order) => database.retailOrders.push(order),
        wait,
      }),
    // Without an argument, or without a status, this lists all orders.
    async listOrders({ status: wanted } = {}) {
      await wait();
      return structuredClone(database.retailOrders.filter(({ status }) => !wanted || status === wanted));
    },
    async orderPage() {
      await wait();
      return wholeList(database.retailOrders);
    },
    async get(orderId) {
      await wait();
      const order = requireOrder(orderId);
      const allowedActions = retailAllowedActions(order.status);
      // An order has no entry before it is paid, and then shows an empty list.
      const payments = database.retailOrderPayments.get(orderId) ?? [];
      return structuredClone({ order, allowedActions, payments, operations: [] });
    },
    async listInstructions(orderId) {
      await wait();
      return structuredClone(notes.get(orderId) ?? []);
    },
    async listServiceDeliveries() {
      await wait();
      return [];
    },

    pay: ({ orderId, idempotencyKey }) =>
      command(database.retailPaymentResults, idempotencyKey, () => pay(orderId, idempotencyKey), { wait }),
    async cancel({ orderId, expectedVersion }) {
      await wait();
      const order = requireOrder(orderId);
      // As with items, a stale version is reported before a status that doesn't allow the action.
      if (order.version !== expectedVersion) throw new Error('STATE_CONFLICT');
      if (!retailAllowedActions(order.status).includes('cancel')) throw new Error('RETAIL_INVALID_STATE');
      const updatedAt = retailTimestamp(database.orderCounter);
      return structuredClone(updateRecord(order, { status: 'cancelled', updatedAt }));
    },
  } satisfies Partial<RetailOrderRepository>;
}
