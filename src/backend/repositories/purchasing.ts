/*
 * Purchase orders and their quotes are created, read and changed here over the HTTP client. Each
 * answer goes through `purchaseOrder` or `purchaseQuote`, which insist on ids and decimal amounts
 * and turn the amounts into minor units. Paying is handed to the checkout repository, and the
 * order is read again afterwards. Customers can cancel and pay through `applyAction`, and other
 * actions are refused without a request.
 */
import { requireDurableId, segment } from '@/backend/client/durableId';
import { createNotAvailableError } from '@/backend/client/errors';
import { guarded } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { shownPage } from '@/backend/client/pages';
import {
  dateOrNull,
  isoDateTime,
  list,
  majorToMinor,
  minorToMajor,
  pick,
  record,
  text,
  toCurrency,
  toWhole,
  type Wire,
} from '@/backend/client/wire';
import { createCheckoutRepository } from '@/backend/repositories/checkout';
import {
  decodeSpecification,
  firstItem,
  mapPurchaseOrderStatus,
  mapPurchasePlatform,
  orderItems,
  pickOrder,
  purchaseAllowedActions,
} from '@/backend/repositories/purchaseOrderWire';
import type {
  PurchaseOrder,
  PurchaseOrderItem,
  PurchaseQuote,
  PurchaseQuoteLine,
  PurchaseQuoteStatus,
  PurchasingRepository,
} from '@/core/contracts/purchasing';

const ORDERS = '/client/purchase-orders';

/** Orders for products that the operator buys from a link. */
export function createPurchasingRepository(client: HttpClient): PurchasingRepository {
  const checkout = createCheckoutRepository(client);
  // The id is checked while the path is built, so an id such as ".." fails before anything is
  // sent.
  const orderPath = (orderId: string) => `${ORDERS}/${segment(orderId, 'purchaseOrder.id')}`;
  // This is the public `get` and also the second step of paying.
  const get = async (orderId: string) => purchaseOrder(await client.requestDetail(orderPath(orderId)));

  return {
    async create({ idempotencyKey, productUrl, specification, unitPriceCnyMinor, note, title, quantity, imageUrl }) {
      // The price goes out as a decimal text, 1234 as "12.34". The specification is wrapped as
      // JSON with a `text` field, which `decodeSpecification` looks for first. A blank one is
      // undefined, so JSON leaves the field out.
      const item = {
        sourceUrl: productUrl,
        title,
        quantity,
        unitPrice: minorToMajor(unitPriceCnyMinor),
        imageUrl,
        specificationJson: specification.trim() ? JSON.stringify({ text: specification }) : undefined,
      };
      const body = { currency: 'CNY', remark: note, items: [item] };
      // The key is an option of the request and not a part of the body.
      return purchaseOrder(await client.requestDetail(ORDERS, { method: 'POST', idempotencyKey, body }));
    },

    list: (page = 1) => shownPage(client, ORDERS, purchaseOrder, page),
    get,

    async getLatestQuote(orderId) {
      const answer = await client.requestDetail(`${orderPath(orderId)}/quotes/latest`);
      // Null and undefined both mean that there is no quote yet. Anything else must be a complete
      // quote, or reading it throws.
      return answer == null ? null : purchaseQuote(answer);
    },

    async acceptQuote({ orderId, quoteId, expectedOrderVersion, expectedQuoteVersion }) {
      const path = `${orderPath(orderId)}/quotes/${segment(quoteId, 'purchaseQuote.id')}/accept`;
      const body = { expectedOrderVersion, expectedQuoteVersion };
      // The order is taken out of the answer before it is read, so its allowed actions come from
      // the order itself or, without a list there, from its status.
      const { order, quote } = record(await client.requestDetail(path, { method: 'POST', body }));
      return { order: purchaseOrder(order), quote: purchaseQuote(quote) };
    },

    // The options may be missing, as they are when cancelling. The key is split off because it
    // needs a default, and the other choices go to the checkout as they are.
    async applyAction(orderId, action, expectedVersion, { idempotencyKey, ...choice } = {}) {
      if (action === 'cancel') {
        const body = { expectedVersion, reason: 'Cancelled by customer' };
        return purchaseOrder(await client.requestDetail(`${orderPath(orderId)}/cancel`, { method: 'POST', body }));
      }
      if (action === 'pay') {
        // One guard is made before the payment starts and covers both steps.
        const step = guarded(client);
        // The same order at the same version gives the same key, such as pay-o1-v4, so a repeated
        // attempt is recognisable as the same payment. A new version gives a new key.
        const key = idempotencyKey ?? `pay-${orderId}-v${expectedVersion}`;
        const payment = await step(checkout.pay({ ...choice, orderId, idempotencyKey: key }));
        // The order is read after the payment was started, not before, so it doesn't show an
        // outdated version.
        return { ...(await step(get(orderId))), payment };
      }
      // A new action needs its own branch above, otherwise it ends here.
      throw createNotAvailableError({ method: 'purchasing.applyAction', action });
    },
  };
}

/** Shows the product of the first item, so an order without items is refused. */
export function purchaseOrder(answer: unknown): PurchaseOrder {
  const order = pickOrder(answer);
  const id = requireDurableId(order.id, 'purchaseOrder.id');
  const items = orderItems(order).map((item) => purchaseItem(item, order));
  // The first item's id is renamed, because the order has an id of its own. The remaining fields
  // are spread into the order, so its title, quantity and unit price are those of the first item
  // and not sums.
  const { id: orderItemId, ...product } = purchaseItem(firstItem(order), order);
  // The status is needed before the result is built, since the allowed actions can depend on it.
  const status = mapPurchaseOrderStatus(order.status);
  const payableMinor = majorToMinor(order.payableTotal);
  // A missing paid total counts as zero, but a missing payable total isn't replaced. With "100.00"
  // and "30.5" the open amount is 10000 − 3050 = 6950.
  const paidTotalMinor = majorToMinor(order.paidTotal ?? '0.00');
  return {
    ...product,
    id,
    orderNo: text(order.orderNo),
    orderItemId,
    note: text(order.remark),
    status,
    paidTotalMinor,
    remainingMinor: payableMinor - paidTotalMinor,
    total: { amountMinor: payableMinor, currency: toCurrency(order.currency) },
    version: toWhole(order.version),
    createdAt: isoDateTime(order.createdAt),
    allowedActions: purchaseAllowedActions(answer, status),
    items,
  };
}

/**
 * The platform of the item wins over that of the order. A fractional quantity is cut, 2.9 to 2.
 */
const purchaseItem = (item: Wire, order: Wire): PurchaseOrderItem => ({
  id: requireDurableId(item.id, 'purchaseOrder.item.id'),
  platform: mapPurchasePlatform(item.platform ?? order.platform),
  productUrl: text(item.sourceUrl),
  title: text(item.title),
  imageUrl: text(item.imageUrl),
  specification: decodeSpecification(item.specificationJson),
  quantity: toWhole(item.quantity),
  unitPriceCnyMinor: majorToMinor(item.unitPrice),
});

const QUOTE_STATUSES: Readonly<Record<string, PurchaseQuoteStatus>> = {
  DRAFT: 'draft',
  WAITING_CUSTOMER: 'waiting_customer',
  ACCEPTED: 'accepted',
  SUPERSEDED: 'superseded',
};

/**
 * A quote must name its order and give all five totals as decimal texts. `acceptedAt` is null as
 * long as there is no time of acceptance, and a quote without items has no lines.
 */
const purchaseQuote = (value: unknown): PurchaseQuote => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'purchaseQuote.id'),
    orderId: requireDurableId(r.orderId, 'purchaseQuote.orderId'),
    quoteVersion: toWhole(r.quoteVersion),
    status: pick(r.status, QUOTE_STATUSES, 'draft'),
    currency: toCurrency(r.currency),
    merchandiseTotalMinor: majorToMinor(r.merchandiseTotal),
    domesticFreightTotalMinor: majorToMinor(r.domesticFreightTotal),
    serviceFeeTotalMinor: majorToMinor(r.serviceFeeTotal),
    discountTotalMinor: majorToMinor(r.discountTotal),
    payableTotalMinor: majorToMinor(r.payableTotal),
    expiresAt: isoDateTime(r.expiresAt),
    acceptedAt: dateOrNull(r.acceptedAt),
    lines: list(r.items, quoteLine),
    createdAt: isoDateTime(r.createdAt),
  };
};

/**
 * Each line must name the item of the order that it prices, so one without that id makes the
 * reading of the quote fail.
 */
const quoteLine = (value: unknown): PurchaseQuoteLine => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'purchaseQuote.item.id'),
    orderItemId: requireDurableId(r.orderItemId, 'purchaseQuote.item.orderItemId'),
    quantity: toWhole(r.quantity),
    unitPriceMinor: majorToMinor(r.unitPrice),
    totalPriceMinor: majorToMinor(r.totalPrice),
  };
};
