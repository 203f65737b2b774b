/*
 * Creates purchase orders, moves them from status to status and derives their quotes. `create`
 * runs under a key, while `act` and `accept` are guarded by the expected version instead. `accept`
 * leaves the change itself to `act`, so each change of status passes through one place, which also
 * renews the answers kept for repeated keys. The inner functions work on stored orders; copies are
 * made on the way out.
 */
import { type MockDatabase, nextPurchaseOrderId } from '@/backend/mock/database';
import { updateRecord, change, command, type Wait, wholeList } from '@/backend/mock/frame';
import { numbered } from '@/backend/mock/numbering';
import type {
  PurchaseOrder,
  PurchaseOrderAction,
  PurchaseOrderRequest,
  PurchaseQuote,
  PurchaseQuoteAcceptance,
  PurchasingRepository,
} from '@/core/contracts/purchasing';
import { classifyPurchaseUrl } from '@/core/rules/purchaseLinks';
import { purchaseAllowedActionsFor, transitionPurchaseOrder } from '@/core/rules/purchaseOrders';

/** A product with this text in its link can be ordered, but is out of stock at the payment. */
const OUT_OF_STOCK = 'scenario=out_of_stock';

export function createPurchasingRepository(database: MockDatabase, wait: Wait): PurchasingRepository {
  // Returns the stored order itself, so changing it changes the database.
  function requireOrder(orderId: string): PurchaseOrder {
    const order = database.purchaseOrders.find(({ id }) => id === orderId);
    if (!order) throw new Error('PURCHASE_ORDER_NOT_FOUND');
    return order;
  }

  function create(request: PurchaseOrderRequest): PurchaseOrder {
    const { productUrl, quantity, unitPriceCnyMinor } = request;
    const [title, specification, note] = [request.title.trim(), request.specification.trim(), request.note.trim()];
    // Also refuses fractions such as 1.5 and NaN, so the total stays a whole number of minor
    // units.
    if (!Number.isInteger(quantity) || quantity < 1) throw new Error('INVALID_PURCHASE_QUANTITY');
    if (!Number.isInteger(unitPriceCnyMinor) || unitPriceCnyMinor <= 0) throw new Error('INVALID_PURCHASE_PRICE');
    // Title and specification are measured after trimming, the note before it: 501 spaces are too
    // long.
    if (title.length < 2 || specification === '' || request.note.length > 500) {
      throw new Error('INVALID_PURCHASE_DETAILS');
    }
    // A link can be refused here, so this comes before an order number is taken. Otherwise
    // refusals would leave gaps in the numbers.
    const platform = classifyPurchaseUrl(productUrl);
    // Must run before `orderNo` is built, which reads the counter for this order.
    const id = nextPurchaseOrderId(database);
    const order: PurchaseOrder = {
      id,
      orderNo: numbered('PO-', database.purchaseCounter, 6),
      platform,
      productUrl,
      title,
      imageUrl: request.imageUrl.trim(),
      specification,
      quantity,
      unitPriceCnyMinor,
      note,
      status: 'awaiting_payment',
      total: { amountMinor: unitPriceCnyMinor * quantity, currency: 'CNY' },
      version: 1,
      createdAt: '2026-07-16T00:00:00.000Z',
      allowedActions: purchaseAllowedActionsFor('awaiting_payment'),
    };
    database.purchaseOrders.push(order);
    return order;
  }

  function act(orderId: string, action: PurchaseOrderAction, expectedVersion: number): PurchaseOrder {
    const order = requireOrder(orderId);
    if (order.version !== expectedVersion) throw new Error('PURCHASE_VERSION_CONFLICT');
    // Runs for an out-of-stock link too, so paying in the wrong status is still refused. Only the
    // resulting status is replaced.
    const next = transitionPurchaseOrder(order.status, action);
    const status = action === 'pay' && order.productUrl.includes(OUT_OF_STOCK) ? 'out_of_stock' : next;
    // The allowed actions depend on the status, so both change together. The version goes up by
    // one, which makes older expected versions fail.
    updateRecord(order, { status, allowedActions: purchaseAllowedActionsFor(status) });
    // A repeated request returns the order as it is now.
    for (const [key, { id }] of database.purchaseReservations) {
      // Stores a copy, as later actions change the order in place. The key already exists, so the
      // loop gets no new entries.
      if (id === orderId) database.purchaseReservations.set(key, structuredClone(order));
    }
    return order;
  }

  function accept({ orderId, quoteId, expectedOrderVersion, expectedQuoteVersion }: PurchaseQuoteAcceptance) {
    const order = requireOrder(orderId);
    const quote = quoteFor(order);
    // The checks go from identity to version to status, and nothing is changed until all have
    // passed. An outdated request thus reports the version conflict even if the quote is already
    // accepted.
    if (quote.id !== quoteId) throw new Error('PURCHASE_QUOTE_NOT_FOUND');
    if (quote.quoteVersion !== expectedQuoteVersion || order.version !== expectedOrderVersion) {
      throw new Error('PURCHASE_VERSION_CONFLICT');
    }
    if (quote.status !== 'waiting_customer') throw new Error('PURCHASE_QUOTE_STATE_CONFLICT');
    act(orderId, 'submit', expectedOrderVersion);
    // Built again, because `quote` was made from the draft and still says waiting_customer.
    return { order, quote: quoteFor(order) };
  }

  return {
    create: (request) => command(database.purchaseReservations, request.idempotencyKey, () => create(request), { wait }),
    async list() {
      await wait();
      return wholeList(database.purchaseOrders);
    },
    async get(orderId) {
      await wait();
      return structuredClone(requireOrder(orderId));
    },
    async getLatestQuote(orderId) {
      await wait();
      const order = requireOrder(orderId);
      // Needs no clone, since `quoteFor` builds a new object from plain values.
      return order.status === 'cancelled' ? null : quoteFor(order);
    },
    // There is no key, so sending the same acceptance twice fails the second time: the order's
    // version has moved on.
    acceptQuote: (acceptance) => change(() => accept(acceptance), { wait }),
    applyAction: (orderId, action, expectedVersion) => change(() => act(orderId, action, expectedVersion), { wait }),
  };
}

/** Calculated from the order each time, so that it is never outdated. */
function quoteFor(order: PurchaseOrder): PurchaseQuote {
  const { id: orderId, quantity, unitPriceCnyMinor, total, createdAt } = order;
  // The service fee is whatever the order's total has beyond this: 6500 − 3 × 1999 = 503. Goods
  // and fee therefore always add up to the payable total.
  const merchandiseTotalMinor = unitPriceCnyMinor * quantity;
  // Only a draft has an open quote. In any other status it counts as accepted, with the order's
  // creation time as the time of acceptance.
  const waiting = order.status === 'draft';
  return {
    id: `quote_${orderId}`,
    orderId,
    quoteVersion: 1,
    status: waiting ? 'waiting_customer' : 'accepted',
    currency: total.currency,
    merchandiseTotalMinor,
    domesticFreightTotalMinor: 0,
    serviceFeeTotalMinor: total.amountMinor - merchandiseTotalMinor,
    discountTotalMinor: 0,
    payableTotalMinor: total.amountMinor,
    expiresAt: '2026-08-16T00:00:00.000Z',
    acceptedAt: waiting ? null : createdAt,
    lines: [
      {
        id: `quote_line_${orderId}`,
        orderItemId: order.orderItemId ?? `${orderId}_item_1`,
        quantity,
        unitPriceMinor: unitPriceCnyMinor,
        totalPriceMinor: merchandiseTotalMinor,
      },
    ],
    createdAt,
  };
}
