// International shipments: the prices of the routes, and the orders from the quote to the delivery.
import { allRates, minor } from '../freight';
import { FREIGHT_ATTRIBUTES } from '../freightAttributes';
import { INSURANCES } from '../freightOffers';
import { both } from '../languages';
import { html, page, refuse, withBadRecord } from '../wire';
import { diagnose } from '../packing';
import { escape, layout } from '../webPages';
import { withHost } from '../pictures';
import { now } from '../calendar';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer } from '../rules';
import {
  applyCoupon,
  chargesOf,
  isUnderpaid,
  markPaid,
  openFreightPayment,
  openShipmentPayment,
  requirePayable,
  renewStorage,
  createShipment,
  findShipment,
  setStatus,
  settle,
  settleFreight,
  type Shipment,
  shipmentsOf,
  toWire,
} from '../shipments';
import { couponPreview } from '../shippingCoupons';
import { scenario } from '../state';
import { closePayment, isOpen, type Payment } from './payments';

/**
 * The map below takes the three texts by position, so a new row must keep the order of code,
 * English name, Chinese name.
 */
const COUNTRIES = [
  ['US', 'United States', '美国'],
  ['GB', 'United Kingdom', '英国'],
  ['CA', 'Canada', '加拿大'],
  ['AU', 'Australia', '澳大利亚'],
  ['DE', 'Germany', '德国'],
  ['FR', 'France', '法国'],
  ['JP', 'Japan', '日本'],
].map(([code, name, nameZh]) => ({ code, name, nameZh }));

/**
 * A path with an order's `:id` leads to `requireShipment`, directly or through `requireStatus`
 * when the action is allowed in certain statuses only. A QUOTED shipment becomes UNPAID by
 * request-payment, and only then does the payments route open a payment for it. The helpers below
 * are constants set after this table, which works because the handlers call them on a request and
 * not while the module loads.
 */
export const shippingRoutes = routes({
  'GET /public/shipping/countries': () => COUNTRIES,
  'GET /public/shipping/attributes': () => FREIGHT_ATTRIBUTES,
  'POST /public/shipping/routes/estimate': (request) => withHost(request, withUnpriced(allRates(request.body))),
  /** Without a destination: what the routes offer. */
  'POST /public/shipping/routes/preview': (request) =>
    withHost(request, withUnpriced(allRates(request.body).filter(({ eligible }) => eligible))),
  'POST /public/shipping/routes/live-estimate': (request) =>
    withHost(request, {
      rates: withUnpriced(allRates(request.body).map((rate) => ({ ...rate, live: true, quoteSource: 'LIVE' }))),
      liveRateOutcome: 'SUCCESS',
      queriedAt: now(),
    }),

  'GET /public/shipping/insurance/:code': ({ params }) => {
    const { name, coverage, exclusions } =
      INSURANCES.find(({ code }) => code === params.code) ?? refuse(404, 404, 'No such terms');
    // The heading "Not covered" depends on `exclusions`, so terms without exclusions don't show
    // it. Entries that are missing still become empty paragraphs, because the next line turns them
    // into empty text instead of dropping them.
    const paragraphs = [coverage, exclusions && both('Not covered:', '不包含：'), exclusions];
    const content = paragraphs.map((text) => `<p>${escape(text ?? '')}</p>`).join('');
    return html(layout(name, `<h1>${escape(name)}</h1>${content}`));
  },

  'POST /client/shipping/routes/diagnostics': (request) => diagnose(requireCustomer(request).id, request.body),

  'GET /client/shipping/orders': (request) => {
    const status = request.query.get('status');
    const orders = shipmentsOf(requireCustomer(request).id).map(({ order }) => order);
    // The id is that of the first order with a zero appended, so 1011 gives 10110. The status
    // filter below applies to this record too: it can only show up without a filter or with
    // CANCELLED.
    const withoutCustomer = { id: `${orders[0]?.id}0`, customerId: null, status: 'CANCELLED' };
    return page(
      withBadRecord(orders, withoutCustomer).filter((order) => !status || order.status === status),
      request.query,
    );
  },
  'GET /client/shipping/orders/pending-supplements': (request) =>
    shipmentsOf(requireCustomer(request).id)
      .filter(isUnderpaid)
      .map(({ order }) => order.id),
  'GET /client/shipping/orders/:id': (request) => withHost(request, toWire(requireShipment(request))),

  'POST /client/shipping/consolidations': (request) => {
    // The customer is checked on every request, repeated ones included. Creation is handed over as
    // a function, so no shipment exists before `idempotent` decides to run it for this key.
    const { id } = requireCustomer(request);
    const create = () => withHost(request, toWire(createShipment(id, request.body)));
    return idempotent(request, create, request.body.idempotencyKey);
  },

  'POST /client/shipping/orders/:id/request-payment': (request) => {
    const shipment = requireStatus(request, 'QUOTED');
    // Must come before the change of status: if it refuses, the shipment stays QUOTED.
    requirePayable(shipment);
    return toWire(setStatus(shipment, 'UNPAID'));
  },
  'POST /client/shipping/orders/:id/cancel': (request) => {
    const shipment = requireStatus(request, 'QUOTED', 'UNPAID');
    // A payment is opened below only for an UNPAID shipment, so one that is cancelled while QUOTED
    // may have none to close.
    if (shipment.payment) closePayment(shipment.payment);
    return toWire(setStatus(shipment, 'CANCELLED'));
  },

  'GET /client/shipping/orders/:id/coupons': (request) => {
    const shipment = requireShipment(request);
    return couponPreview(chargesOf(shipment), shipment.order.routeCode, shipment.couponId);
  },
  'POST /client/shipping/orders/:id/quote-coupon': (request) => {
    // The coupon can still change after payment was requested, but no longer once the shipment has
    // left UNPAID.
    const shipment = requireStatus(request, 'QUOTED', 'UNPAID');
    return toWire(applyCoupon(shipment, request.body.couponId));
  },

  'POST /client/shipping/orders/:id/payments': (request) => {
    const shipment = requireShipment(request);
    checkVersion(shipment.order, request.body.expectedVersion);
    // Any other status isn't an error here: the client gets the shipment as it stands, without a
    // `financePaymentId`, and no payment is opened.
    if (shipment.order.status !== 'UNPAID') return toWire(shipment);
    requirePayable(shipment);
    // Nothing is left to collect, for example when a coupon covers the whole price. The shipment
    // is then marked as paid directly, and the answer has no payment to open.
    if (minor(shipment.latestQuote.payableTotal) === 0) {
      markPaid(shipment);
      return toWire(shipment);
    }
    // An open or succeeded payment is used again, so asking twice gives the same id. Only a
    // missing or failed one is replaced, which keeps the customer from paying twice.
    if (!shipment.payment || hasFailed(shipment.payment)) shipment.payment = openShipmentPayment(shipment);
    return { ...toWire(shipment), financePaymentId: shipment.payment.id };
  },

  'POST /client/shipping/orders/:id/supplement-payment': (request) => {
    const shipment = requireShipment(request);
    checkVersion(shipment.order, request.body.expectedVersion);
    const settlement = shipment.freightSettlement;
    // A shipment without any settlement is refused here as well, because its status is then
    // undefined. Afterwards `settlement` is known to exist, which the lines below rely on.
    if (settlement?.status !== 'SUPPLEMENT_REQUIRED') return refuse(409, 409, 'Nothing is due');
    if (!shipment.supplement || hasFailed(shipment.supplement)) {
      // `settle` is passed as a function, so opening the payment doesn't settle the supplement
      // yet. As with the first payment, a second request returns the one that is open or has
      // succeeded.
      shipment.supplement = openFreightPayment(shipment, settlement.amountDue, () => settle(shipment), ':payment:2');
    }
    return { paymentId: shipment.supplement.id };
  },
});

/**
 * Callers filter or extend the real rates before they pass them in. The added record therefore
 * skips the filter of the preview, and has no `live` or `quoteSource` in the live estimate.
 */
const withUnpriced = (rates: object[]) =>
  withBadRecord(rates, { routeCode: 'unpriced', eligible: true, baseFreight: null, estimateTotal: 0, payableTotal: 0 });

/** A payment that has succeeded is never replaced by another one, even if it isn't booked yet. */
const hasFailed = (payment: Payment) => !isOpen(payment) && payment.status !== 'SUCCEEDED';

/** The packed parcel is heavier than estimated, so the customer has to pay more: `{"orderId": "1011", "amountDue": "4.20"}` */
scenario('freight-supplement', ({ customerId, orderId, amountDue }) =>
  settleFreight(findShipment(customerId, orderId), minor(String(amountDue))),
);

/** It is lighter, so the customer gets money back: `{"orderId": "1011", "refundDue": "4.20"}` */
scenario('freight-refund', ({ customerId, orderId, refundDue }) =>
  settleFreight(findShipment(customerId, orderId), -minor(String(refundDue))),
);

/**
 * Storage is renewed at every access by id, before a handler reads the status, version or charges.
 * A handler that called `findShipment` itself would miss this step.
 */
const requireShipment = (request: SandboxRequest<'/:id'>) =>
  renewStorage(findShipment(requireCustomer(request).id, request.params.id));

/**
 * Compares the version before the status, so a client with old data is told so first, even if the
 * status has changed too. It returns the stored shipment when its status is one of those given,
 * and the caller can then change it directly.
 */
function requireStatus(request: SandboxRequest<'/:id'>, ...statuses: string[]): Shipment {
  const shipment = requireShipment(request);
  checkVersion(shipment.order, request.body.expectedVersion);
  return statuses.includes(shipment.order.status) ? shipment : refuse(409, 409, 'The shipment has moved on');
}
