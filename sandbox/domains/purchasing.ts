// Products that the operator buys for a customer, from a link or from the catalogue.
import { calculateRetailServiceFeeMinor } from '@/core/rules/cartTotals';
import { moneyText } from '@/core/rules/moneyText';
import { classifyPurchaseUrl } from '@/core/rules/purchaseLinks';

import { goods, inDollars, pictureLike } from '../goods';
import { startLifeCycle } from '../lifeCycle';
import { tell } from '../news';
import { change, inspectParcel, expectParcel, type Parcel, receive, store } from '../parcels';
import { inDays, now } from '../calendar';
import { updateRecord, records } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer, requireText, requireWhole } from '../rules';
import { beginService, isUnfinished, totalMinor } from '../serviceResults';
import type { BoughtService } from '../services';
import { keepForEach, nextId, scenario } from '../state';
import { book } from '../wallet';
import { decimal, page, refuse, withBadRecord } from '../wire';
import { closePayment, exceptCardFee, noteRefund, openPayment, type Payment } from './payments';

/**
 * Lets a customer order products, accept a quote, pay and cancel, and plays the part of the seller
 * and the warehouse after that. A new purchase goes to the front of the customer's list and waits
 * as UNPAID. When its payment succeeds, a life cycle starts and moves the order on, which
 * announces a parcel, takes it into the warehouse or refunds the order. Moves of the parcel are
 * written back to the order's status, and unfinished services keep the parcel out of stock.
 * Amounts are kept twice, as whole minor units for sums and as text in the order for the app, so
 * both must change together.
 */
export type Purchase = ReturnType<typeof newPurchase>;

/**
 * The newest purchase comes first, because `place` adds to the front. The scenario below relies on
 * that when it takes the first one.
 */
const purchasesOf = keepForEach(() => ({ purchases: [] as Purchase[] }));

export const purchasingRoutes = routes({
  'GET /client/purchase-orders': (request) => {
    const orders = purchasesOf(requireCustomer(request).id).purchases.map(toWire);
    return page(withBadRecord(orders, { order: { id: `${orders[0]?.order.id}0`, status: 'CANCELLED' } }), request.query);
  },
  'GET /client/purchase-orders/:id': (request) => toWire(requirePurchase(request)),

  'POST /client/purchase-orders': (request) =>
    idempotent(request, () => {
      // The platform comes after the spread, so the one read from the link replaces any platform
      // that the request names.
      const items = records(request.body.items).map((item) => ({ ...item, platform: platformOf(item.sourceUrl) }));
      return place(requireCustomer(request).id, request.body, items);
    }),

  /** The same for products from the catalogue, for the older way to order them. */
  'POST /client/purchase-orders/retail': (request) =>
    idempotent(request, () => place(requireCustomer(request).id, request.body, records(request.body.items))),
  'GET /client/catalog/items/:id': ({ params }) => {
    const good = goods().find(({ id }) => id === params.id) ?? refuse(404, 404, 'No such product');
    const { title, imageUrl: primaryImageUrl, variants } = good;
    return {
      snapshot: { id: good.id, title, primaryImageUrl, minPrice: decimal(good.priceMinor), sourceUrl: '' },
      skus: variants.map(({ catalogSkuId: id, sku: externalSkuId }) => ({ id, externalSkuId })),
    };
  },

  'GET /client/purchase-orders/:id/quotes/latest': (request) => quoteOf(requirePurchase(request)),

  'POST /client/purchase-orders/:id/quotes/:quoteId/accept': (request) => {
    const purchase = requirePurchase(request);
    // A quote isn't stored. It is built from the purchase on demand, so its id can be checked
    // against the one in the path without a lookup.
    const { id, quoteVersion } = quoteOf(purchase);
    if (id !== request.params.quoteId) refuse(404, 404, 'No such quote');
    checkVersion(purchase.order, request.body.expectedOrderVersion);
    checkVersion({ version: quoteVersion }, request.body.expectedQuoteVersion);
    // Accepting again keeps the first time. `acceptedAt` lies outside the order record, so the
    // order is updated separately with no new fields.
    purchase.acceptedAt ??= now();
    updateRecord(purchase.order, {});
    // The quote is built a second time here, because the one above was made before `acceptedAt`
    // was set and may still say WAITING_CUSTOMER.
    return { ...toWire(purchase), quote: quoteOf(purchase) };
  },

  'POST /client/purchase-orders/:id/payments': (request) => {
    const purchase = requirePurchase(request);
    return idempotent(request, () => {
      checkVersion(purchase.order, request.body.expectedOrderVersion);
      if (purchase.order.status !== 'UNPAID') refuse(409, 409, 'Nothing is owed for this order');
      // This is a strict comparison with the order's text, so a number is refused even if it has
      // the same value. After `seller-shipping` has raised the total, a request with the old
      // amount stops here.
      if (request.body.amount !== purchase.order.payableTotal) refuse(409, 409, 'The amount has changed');
      // the order is marked as paid later than its payment
      if (purchase.payment?.status === 'SUCCEEDED') refuse(409, 409, 'The payment was received');
      // an order has one open payment, so the customer can't pay on the page of an earlier one
      if (purchase.payment) closePayment(purchase.payment);
      // The purchase must remember the new payment: the checks above, a cancellation and a refund
      // all look for it here.
      purchase.payment = openPurchasePayment(purchase);
      return { financePaymentId: purchase.payment.id };
    });
  },

  'POST /client/purchase-orders/:id/cancel': (request) => {
    const purchase = requirePurchase(request);
    // The version is checked here because `cancelPurchase` doesn't do it for its callers.
    checkVersion(purchase.order, request.body.expectedVersion);
    return cancelPurchase(purchase.customerId, purchase.order.id);
  },
});

/** The seller of the newest order asks for shipping, while the customer sees the old price: `{"shippingMinor": 800}` */
scenario('seller-shipping', ({ customerId = '1', shippingMinor }) => {
  const [purchase] = purchasesOf(String(customerId)).purchases;
  // A customer without purchases is refused here too, since an undefined status isn't UNPAID.
  if (purchase?.order.status !== 'UNPAID') return refuse(409, 409, 'No order waits for its payment');
  purchase.shippingMinor = Number(shippingMinor);
  // The sum is made anew from its parts, so running the scenario twice replaces the shipping
  // instead of adding to it. With goods of 5000 and a fee of 300, shipping of 800 gives 6100, and
  // a later 200 gives 5500.
  purchase.payableMinor = purchase.merchandiseMinor + purchase.feeMinor + purchase.shippingMinor;
  return updateRecord(purchase.order, { payableTotal: decimal(purchase.payableMinor) });
});

/** What was paid goes back to the wallet, also for services that nobody has done. */
export function cancelPurchase(customerId: string, id: string) {
  const purchase = findPurchase(customerId, id) ?? refuse(404, 404, 'No such order');
  const { order, payment } = purchase;
  if (!actionsOf(order).includes('CANCEL')) refuse(409, 409, 'The order can’t be cancelled any more');
  if (payment) closePayment(payment);
  // The status still tells whether money was taken, so the refund must come before the change to
  // CANCELLED. In the other order, an unpaid purchase would be refunded as well.
  if (order.status !== 'UNPAID') refundPurchase(purchase);
  updateRecord(order, { status: 'CANCELLED' });
  return toWire(purchase);
}

/** Returns how much went to the wallet. */
function refundPurchase({ customerId, order, payment, payableMinor, services }: Purchase): number {
  const refund = { businessType: 'PURCHASE_REFUND', businessReference: order.orderNo, currency: order.currency };
  const undone = services.filter(isUnfinished);
  // With 5300 paid for the order and an unfinished service of 400, 5700 goes to the wallet.
  // Finished services aren't given back. The list is taken before the services are cancelled, so
  // the sum and the loop below cover the same ones.
  const amountMinor = payableMinor + totalMinor(undone);
  book(customerId, { ...refund, amountMinor });
  for (const service of undone) service.enter('CANCELLED');
  // The order's payment was opened for `payableMinor` alone, so the services aren't counted as a
  // refund of it.
  if (payment) noteRefund(payment, payableMinor);
  return amountMinor;
}

export function place(customerId: string, body: Record<string, unknown>, items: Record<string, unknown>[]) {
  if (items.length === 0) refuse(400, 400, 'An order needs an item');
  const purchase = newPurchase(customerId, body, items);
  purchasesOf(customerId).purchases.unshift(purchase);
  return toWire(purchase);
}

/**
 * Builds the whole record without storing it. In the items, the order of the fields matters:
 * TAOBAO is a default that the line may replace, while the checked title, quantity, price and
 * picture come after the line and win.
 */
function newPurchase(customerId: string, { currency, remark }: Record<string, unknown>, lines: Record<string, unknown>[]) {
  const id = nextId();
  const items = lines.map((line) => ({
    id: nextId(),
    platform: 'TAOBAO',
    ...line,
    title: requireText(line, 'title'),
    quantity: requireWhole(line, 'quantity'),
    unitPrice: Number(line.unitPrice).toFixed(2),
    imageUrl: String(line.imageUrl || pictureLike(requireText(line, 'title'))),
  }));
  // Prices are rounded to whole minor units before they are multiplied, because 19.99 * 100 is
  // slightly below 1999 in floating point. Three pieces at 19.99 give 5997.
  const merchandiseMinor = items.reduce(
    (sum, { unitPrice, quantity }) => sum + Math.round(Number(unitPrice) * 100) * quantity,
    0,
  );
  // sellers send for free: the app doesn't tell which shipping the customer expects, and nobody should pay more than that
  const feeMinor = calculateRetailServiceFeeMinor(merchandiseMinor);
  const payableMinor = merchandiseMinor + feeMinor;
  const order = {
    id,
    orderNo: `PO${id}`,
    status: 'UNPAID',
    currency: String(currency),
    payableTotal: decimal(payableMinor),
    paidTotal: '0.00',
    remark,
    items,
    createdAt: now(),
    updatedAt: now(),
    version: 1,
  };
  // The casts matter because `Purchase` is inferred from this function. Without them, the type
  // would not accept a payment, a date or a parcel later.
  const start = {
    shippingMinor: 0,
    payment: null as Payment | null,
    acceptedAt: null as string | null,
    parcel: null as Parcel | null,
    services: [] as ReturnType<typeof beginService>[],
  };
  return { customerId, order, payableMinor, merchandiseMinor, feeMinor, ...start };
}

export function openPurchasePayment(purchase: Purchase): Payment {
  const { customerId, order, payableMinor } = purchase;
  return openPayment({
    customerId,
    businessType: 'PURCHASE_ORDER',
    businessReference: `purchase:${order.id}:payment:1`,
    number: order.orderNo,
    amountMinor: payableMinor,
    currency: order.currency,
    // The life cycle starts only when the money has arrived. The status is set first, so `state`
    // answers PURCHASING from its first call.
    onPaid: () => {
      updateRecord(order, { status: 'PURCHASING', paidTotal: order.payableTotal });
      startLifeCycle({
        kind: 'purchase',
        id: order.id,
        customerId,
        state: () => order.status,
        enter: (status) => enterStatus(purchase, status),
      });
    },
  });
}

/**
 * Called by the life cycle for each state that it enters. The status is written first, because
 * `keepBack` reads it at the end. `parcel` is the one from before this call: it is announced in
 * PENDING_INBOUND and found here when INBOUND follows.
 */
function enterStatus(purchase: Purchase, status: string): void {
  const { order, parcel } = purchase;
  updateRecord(order, { status });
  if (status === 'PENDING_INBOUND') purchase.parcel = announce(purchase);
  if (status === 'ABNORMAL') {
    // The refund happens inside this argument, and its result, services included, is the amount in
    // the message.
    const amount = moneyText(refundPurchase(purchase), order.currency);
    const except = exceptCardFee(purchase.customerId, order.id);
    tell(purchase.customerId, 'purchase soldOut', { id: order.id, name: order.orderNo, amount, except });
  }
  if (status !== 'INBOUND' || !parcel) return;
  receive(parcel);
  inspectParcel(parcel);
  change(parcel, { status: 'IN_STOCK' });
  store(parcel);
  // The parcel has just been put in stock. If a service is still unfinished, this takes it back to
  // RECEIVED.
  keepBack(purchase);
}

export function addPurchaseService(purchase: Purchase, service: BoughtService, imageUrl: string): void {
  const { customerId, order, services } = purchase;
  // A function rather than a value, since a service can be bought before the parcel arrives and
  // has to ask again later.
  const isHere = () => order.status === 'INBOUND';
  services.push(
    beginService(service, { customerId, orderNo: order.orderNo, imageUrl, isHere, onStep: () => keepBack(purchase) }),
  );
  // The service is in the list only after `beginService` has returned, so the parcel is checked
  // once more here.
  keepBack(purchase);
}

/** The parcel can't be shipped while the staff still work on a service. */
function keepBack({ order, parcel, services }: Purchase): void {
  // The pair is a move in one of two directions. An unfinished service takes a parcel from
  // IN_STOCK to RECEIVED, and the end of the last one brings it back. A parcel in another state,
  // such as FROZEN or OUTBOUND, stays as it is.
  const [from, to] = services.some(isUnfinished) ? ['IN_STOCK', 'RECEIVED'] : ['RECEIVED', 'IN_STOCK'];
  if (order.status === 'INBOUND' && parcel?.status === from) change(parcel, { status: to });
}

/**
 * Where the order goes when its parcel moves. A destroyed parcel completes the order just as a
 * delivered one does.
 */
const TRAVELS = {
  INTERNATIONAL_SHIPPING: 'INTERNATIONAL_TRANSIT',
  DELIVERED: 'COMPLETED',
  DESTROYED: 'COMPLETED',
  READY_FOR_CONSOLIDATION: 'INBOUND',
};

function announce({ customerId, order, services }: Purchase): Parcel {
  const paid = (unitPrice: string, quantity: number) => Math.round(Number(unitPrice) * 100) * quantity;
  // The callbacks use `parcel` itself, which has no value until `expectParcel` returns, so they
  // must not run before that.
  const parcel: Parcel = expectParcel({
    customerId,
    sourceType: 'PURCHASE',
    sourceReference: order.orderNo,
    trackingNo: `SF${order.id}`,
    contents: order.items.map(({ id, title, quantity, unitPrice, imageUrl }) => {
      const names = { sourceItemReference: id, purchaseOrderId: order.id };
      // The line's total is worked out in the order's currency and then converted: 3 pieces at
      // 12.50 are 3750 before `inDollars`.
      return { title, quantity, imageUrl, paidMinor: inDollars(paid(unitPrice, quantity), order.currency), ...names };
    }),
    onMove: (to) => {
      change(parcel, { status: to === 'READY_FOR_CONSOLIDATION' ? 'IN_STOCK' : 'OUTBOUND' });
      updateRecord(order, { status: TRAVELS[to] });
    },
    // Reads the purchase's own array, so services that are added later count too. That array must
    // be extended, not replaced.
    isBusy: () => services.some(isUnfinished),
  });
  return parcel;
}

/** What the customer can do. Staff do the rest. */
function actionsOf({ status }: Purchase['order']): string[] {
  if (status === 'UNPAID') return ['MARK_PAID', 'CANCEL'];
  // `cancelPurchase` checks this same list, so a state added here changes both what the app offers
  // and what is accepted.
  return status === 'PURCHASING' ? ['CANCEL'] : [];
}

const toWire = ({ order }: Purchase) => ({ order, allowedActions: actionsOf(order) });

/**
 * Derives the quote from the purchase, with ids made by adding a 1: order 42 has quote 421. The
 * expiry counts from the creation of the order, so reading the quote again doesn't extend it.
 */
const quoteOf = ({ order, acceptedAt, merchandiseMinor, shippingMinor, feeMinor }: Purchase) => ({
  id: `${order.id}1`,
  orderId: order.id,
  quoteVersion: 1,
  status: acceptedAt ? 'ACCEPTED' : 'WAITING_CUSTOMER',
  currency: order.currency,
  merchandiseTotal: decimal(merchandiseMinor),
  domesticFreightTotal: decimal(shippingMinor),
  serviceFeeTotal: decimal(feeMinor),
  discountTotal: '0.00',
  payableTotal: order.payableTotal,
  expiresAt: inDays(7, order.createdAt),
  acceptedAt,
  items: order.items.map(({ id, quantity, unitPrice }) => ({
    id: `${id}1`,
    orderItemId: id,
    quantity,
    unitPrice,
    totalPrice: decimal(Math.round(Number(unitPrice) * 100) * quantity),
  })),
  createdAt: order.createdAt,
});

/** The marketplaces' own apps share these in place of the address of a product. */
const SHORT_LINKS = [
  ['https://m.tb.cn/', 'TAOBAO'],
  ['https://qr.1688.com/', '1688'],
] as const;

function platformOf(url: unknown): string {
  const link = String(url);
  // Short links are matched before the general rule, by their full beginning including the
  // protocol.
  const short = SHORT_LINKS.find(([start]) => link.startsWith(start));
  if (short) return short[1];
  try {
    // The rule throws for a link that it can't place, which becomes a refusal with status 400
    // below.
    return classifyPurchaseUrl(link).toUpperCase();
  } catch {
    return refuse(400, 400, 'We can’t buy from this link');
  }
}

/**
 * `Object` turns missing parameters into an empty object, so the id is undefined, no order matches
 * and the answer is 404.
 */
function requirePurchase(request: SandboxRequest<never>, id: unknown = Object(request.params).id): Purchase {
  return findPurchase(requireCustomer(request).id, id) ?? refuse(404, 404, 'No such order');
}

/**
 * Searches the list of this customer alone, so someone else's order looks the same as one that
 * doesn't exist.
 */
export const findPurchase = (customerId: string, id: unknown) =>
  purchasesOf(customerId).purchases.find(({ order }) => order.id === id);
