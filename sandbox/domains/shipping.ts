// International shipments: the prices of the routes, and the orders from the quote to the delivery.
import { FREIGHT_ATTRIBUTES } from '@/backend/mock/seeds/freight';

import { allRates, minor, quote } from '../freight';
import { moveParcel } from '../parcels';
import { diagnose } from '../packing';
import { now } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer } from '../rules';
import {
  chargesOf,
  requestSupplement,
  enterStatus,
  isUnderpaid,
  openFreightPayment,
  createShipment,
  setStatus,
  settle,
  type Shipment,
  shipmentsOf,
  toWire,
} from '../shipments';
import { chooseCoupon, couponPreview } from '../shippingCoupons';
import { scenario } from '../state';
import { page, refuse } from '../wire';
import { closePayment, isOpen } from './payments';

const COUNTRIES = [
  ['US', 'United States', '美国'],
  ['GB', 'United Kingdom', '英国'],
  ['CA', 'Canada', '加拿大'],
  ['AU', 'Australia', '澳大利亚'],
  ['DE', 'Germany', '德国'],
].map(([code, name, nameZh]) => ({ code, name, nameZh }));

export const shippingRoutes = routes({
  'GET /public/shipping/countries': () => COUNTRIES,
  'GET /public/shipping/attributes': () => FREIGHT_ATTRIBUTES,
  'POST /public/shipping/routes/estimate': ({ body }) => allRates(body),
  'POST /public/shipping/routes/preview': ({ body }) => allRates({ destinationCountry: 'US', ...body }),
  'POST /public/shipping/routes/live-estimate': ({ body }) => ({
    rates: allRates(body).map((rate) => ({ ...rate, live: true, quoteSource: 'LIVE' })),
    liveRateOutcome: 'SUCCESS',
    queriedAt: now(),
  }),

  'POST /client/shipping/routes/diagnostics': (request) => diagnose(requireCustomer(request).id, request.body),

  'GET /client/shipping/orders': (request) => {
    const status = request.query.get('status');
    const orders = shipmentsOf(requireCustomer(request).id).map(({ order }) => order);
    return page(
      orders.filter((order) => !status || order.status === status),
      request.query,
    );
  },
  'GET /client/shipping/orders/pending-supplements': (request) =>
    shipmentsOf(requireCustomer(request).id)
      .filter(isUnderpaid)
      .map(({ order }) => order.id),
  'GET /client/shipping/orders/:id': (request) => toWire(requireShipment(request)),

  'POST /client/shipping/consolidations': (request) => {
    const { id } = requireCustomer(request);
    return idempotent(request, () => toWire(createShipment(id, request.body)), request.body.idempotencyKey);
  },

  'POST /client/shipping/orders/:id/request-payment': (request) => {
    const shipment = requireStatus(request, 'QUOTED');
    return toWire(setStatus(shipment, 'UNPAID'));
  },
  'POST /client/shipping/orders/:id/cancel': (request) => {
    const shipment = requireStatus(request, 'QUOTED', 'UNPAID');
    if (shipment.payment) closePayment(shipment.payment);
    for (const parcel of shipment.parcels) moveParcel(parcel, 'READY_FOR_CONSOLIDATION');
    return toWire(setStatus(shipment, 'CANCELLED'));
  },

  'GET /client/shipping/orders/:id/coupons': (request) => {
    const shipment = requireShipment(request);
    return couponPreview(chargesOf(shipment), shipment.order.routeCode, shipment.couponId);
  },
  'POST /client/shipping/orders/:id/quote-coupon': (request) => {
    const shipment = requireStatus(request, 'QUOTED', 'UNPAID');
    if (shipment.payment) closePayment(shipment.payment);
    const { id, discountMinor } = chooseCoupon(request.body.couponId, chargesOf(shipment));
    shipment.couponId = id;
    shipment.latestQuote = quote(shipment.rate, shipment.chosen, shipment.storageMinor, discountMinor);
    return toWire(setStatus(shipment, shipment.order.status));
  },

  'POST /client/shipping/orders/:id/payments': (request) => {
    const shipment = requireShipment(request);
    checkVersion(shipment.order, request.body.expectedVersion);
    if (shipment.order.status !== 'UNPAID') return toWire(shipment);
    if (!shipment.payment || !isOpen(shipment.payment)) {
      shipment.payment = openFreightPayment(shipment, shipment.latestQuote.payableTotal, () => enterStatus(shipment, 'PAID'));
    }
    return { ...toWire(shipment), financePaymentId: shipment.payment.id };
  },

  'POST /client/shipping/orders/:id/supplement-payment': (request) => {
    const shipment = requireShipment(request);
    checkVersion(shipment.order, request.body.expectedVersion);
    const settlement = shipment.freightSettlement;
    if (settlement?.status !== 'SUPPLEMENT_REQUIRED') return refuse(409, 409, 'Nothing is due');
    if (!shipment.supplement || !isOpen(shipment.supplement)) {
      shipment.supplement = openFreightPayment(shipment, settlement.amountDue, () => settle(shipment), ':payment:2');
    }
    return { paymentId: shipment.supplement.id };
  },
});

/**
 * The packed parcel is heavier than estimated, so the customer has
 * to pay more: `{"customerId", "orderId", "amountDue": "4.20"}`.
 */
scenario('freight-supplement', ({ customerId, orderId, amountDue }) => {
  const shipment = shipmentsOf(String(customerId)).find(({ order }) => order.id === orderId);
  requestSupplement(shipment ?? refuse(404, 404, 'No such order'), minor(String(amountDue)));
});

function requireShipment(request: SandboxRequest<'/:id'>): Shipment {
  const shipments = shipmentsOf(requireCustomer(request).id);
  return shipments.find(({ order }) => order.id === request.params.id) ?? refuse(404, 404, 'No such shipment');
}

function requireStatus(request: SandboxRequest<'/:id'>, ...statuses: string[]): Shipment {
  const shipment = requireShipment(request);
  checkVersion(shipment.order, request.body.expectedVersion);
  return statuses.includes(shipment.order.status) ? shipment : refuse(409, 409, 'The shipment has moved on');
}
