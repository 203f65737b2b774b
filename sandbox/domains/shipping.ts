// Shipments abroad: what the routes cost, and the customer's orders from the quote to the parcel on its way.
import { FREIGHT_ATTRIBUTES, FREIGHT_ROUTES } from '@/backend/mock/seeds/freight';
import { type FreightRoute, quoteFreightRoute } from '@/core/rules/freight';

import { now } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer, requireText } from '../rules';
import { keepForEach, nextId, scenario } from '../state';
import { decimal, page, refuse, refuseInWords } from '../wire';
import { openPayment } from './payments';
import { type Parcel, requireParcel } from './warehouse';

const COUNTRIES = [
  ['US', 'United States', '美国'],
  ['GB', 'United Kingdom', '英国'],
  ['CA', 'Canada', '加拿大'],
  ['AU', 'Australia', '澳大利亚'],
  ['DE', 'Germany', '德国'],
].map(([code, name, nameZh]) => ({ code, name, nameZh }));

const ordersOf = keepForEach(() => ({ orders: [] as Order[] }));

type Order = ReturnType<typeof newOrder>;

export const shippingRoutes = routes({
  'GET /public/shipping/countries': () => COUNTRIES,
  'GET /public/shipping/attributes': () => FREIGHT_ATTRIBUTES,
  'POST /public/shipping/routes/estimate': ({ body }) => FREIGHT_ROUTES.map((route) => rate(route, body)),
  'POST /public/shipping/routes/preview': ({ body }) =>
    FREIGHT_ROUTES.map((route) => rate(route, { destinationCountry: 'US', ...body })),
  'POST /public/shipping/routes/live-estimate': ({ body }) => ({
    rates: FREIGHT_ROUTES.map((route) => ({ ...rate(route, body), live: true, quoteSource: 'LIVE' })),
    liveRateOutcome: 'SUCCESS',
    queriedAt: now(),
  }),

  'POST /client/shipping/routes/diagnostics': (request) => {
    const { country } = Object(request.body.address) as Record<string, unknown>;
    const isServed = FREIGHT_ROUTES.some(({ countries }) => countries.includes(String(country)));
    const facts = { parcelFactsVerified: true, parcelIssues: [], checkedAt: now() };
    const routeCode = requireText(request.body, 'routeCode');
    return { routeCode, eligible: isServed, ...facts, reason: isServed ? null : 'DESTINATION_UNSUPPORTED' };
  },

  'GET /client/shipping/orders': (request) => {
    const status = request.query.get('status');
    const { orders } = ordersOf(requireCustomer(request).id);
    return page(orders.filter(({ order }) => !status || order.status === status).map(({ order }) => order), request.query);
  },
  'GET /client/shipping/orders/pending-supplements': (request) =>
    ordersOf(requireCustomer(request).id).orders.flatMap(({ order, freightSettlement }) =>
      freightSettlement?.status === 'SUPPLEMENT_REQUIRED' ? [order.id] : [],
    ),
  'GET /client/shipping/orders/:id': (request) => requireOrder(request),

  'POST /client/shipping/consolidations': (request) => {
    const { id } = requireCustomer(request);
    const make = () => {
      const parcelIds = Array.isArray(request.body.parcels) ? request.body.parcels : [];
      const made = newOrder(id, parcelIds.map((parcelId) => requireParcel(request, parcelId)), request.body);
      ordersOf(id).orders.unshift(made);
      return made;
    };
    return idempotent(request, make, request.body.idempotencyKey);
  },

  'POST /client/shipping/orders/:id/request-payment': (request) => advance(request, 'UNPAID', 'QUOTED'),
  'POST /client/shipping/orders/:id/cancel': (request) => advance(request, 'CANCELLED', 'QUOTED', 'UNPAID'),

  'GET /client/shipping/orders/:id/coupons': (request) => {
    const { latestQuote } = requireOrder(request);
    const { routeCode, currency, baseFreight } = latestQuote;
    const chosen = { selectedCouponId: null, selectedCouponCode: null, discount: '0.00' };
    return { routeCode, currency, eligibleAmount: baseFreight, ...chosen, options: [] };
  },

  'POST /client/shipping/orders/:id/payments': (request) => {
    const made = requireOrder(request);
    checkVersion(made.order, request.body.expectedVersion);
    if (made.order.status !== 'UNPAID') return made;
    made.paymentId ??= pay(made, Number(made.latestQuote.payableTotal), () => set(made, 'PAID'));
    return { ...made, financePaymentId: made.paymentId };
  },

  'POST /client/shipping/orders/:id/supplement-payment': (request) => {
    const made = requireOrder(request);
    checkVersion(made.order, request.body.expectedVersion);
    const settlement = made.freightSettlement ?? refuse(409, 409, 'Nothing is due');
    return { paymentId: pay(made, Number(settlement.amountDue), () => (settlement.status = 'SETTLED')) };
  },
});

/** The packed parcel turned out heavier: `{"customerId", "orderId", "amountDue": "4.20"}`. */
scenario('freight-supplement', ({ customerId, orderId, amountDue }) => {
  const made = ordersOf(String(customerId)).orders.find(({ order }) => order.id === orderId) ?? refuse(404, 404, 'No such order');
  const { currency, payableTotal } = made.latestQuote;
  const account = { payable: payableTotal, netCollected: payableTotal, refundDue: '0.00', refunded: '0.00', entries: [] };
  made.freightSettlement = { status: 'SUPPLEMENT_REQUIRED', currency, amountDue: String(amountDue), ...account };
});

/** Moves a shipment on: `{"customerId", "orderId", "status": "IN_TRANSIT"}`. */
scenario('shipment-status', ({ customerId, orderId, status }) => {
  const made = ordersOf(String(customerId)).orders.find(({ order }) => order.id === orderId) ?? refuse(404, 404, 'No such order');
  made.trackingEvents.push({ unifiedStatus: String(status), occurredAt: now() });
  return set(made, String(status));
});

function rate(route: FreightRoute, body: SandboxRequest['body']) {
  const length = (value: unknown) => (value === undefined ? undefined : Number(value));
  const quoted = quoteFreightRoute(route, {
    destinationCountry: String(body.destinationCountry),
    category: String(body.category ?? 'general'),
    actualWeightGrams: Math.round(Number(body.actualWeightKg) * 1000),
    lengthCm: length(body.lengthCm),
    widthCm: length(body.widthCm),
    heightCm: length(body.heightCm),
    remoteArea: false,
    packagingMinor: 0,
  });
  const named = { routeCode: route.id, routeName: route.name, currency: 'USD' };
  const days = { transitDaysMin: route.etaDays.minimum, transitDaysMax: route.etaDays.maximum };
  if (!quoted.eligible) return { ...named, ...days, eligible: false, reason: quoted.reason };
  const { quote } = quoted;
  return {
    ...named,
    ...days,
    eligible: true,
    chargeableWeight: (quote.chargeableWeightGrams / 1000).toFixed(3),
    baseFreight: decimal(quote.baseFreightMinor),
    surchargeTotal: decimal(quote.fuelSurchargeMinor),
    payableTotal: decimal(quote.payableMinor),
    quoteVersion: 'RATES-1',
  };
}

function newOrder(customerId: string, parcels: Parcel[], body: SandboxRequest['body']) {
  const weight = parcels.reduce((sum, { weightKg }) => sum + Number(weightKg), 0).toFixed(3);
  const address = Object(body.address) as Record<string, unknown>;
  const route = FREIGHT_ROUTES.find(({ id }) => id === body.routeCode) ?? refuse(404, 404, 'No such route');
  const found = rate(route, { actualWeightKg: weight, destinationCountry: address.country });
  if (!found.eligible || parcels.length === 0) refuseInWords('SHIPPING_ROUTE_NOT_ELIGIBLE', 'This route does not take the parcel');
  const id = nextId();
  const none = { serviceTotal: '0.00', insuranceTotal: '0.00', dutyTotal: '0.00', discountTotal: '0.00' };
  const snapshot = { name: route.name, transitDaysMin: route.etaDays.minimum, transitDaysMax: route.etaDays.maximum };
  return {
    order: {
      id,
      customerId,
      shippingNo: `SH${id}`,
      status: 'QUOTED',
      routeCode: route.id,
      currency: 'USD',
      actualWeight: weight,
      addressSnapshot: JSON.stringify(address),
      remark: body.remark ?? null,
      createdAt: now(),
      version: 1,
    },
    parcels: parcels.map((parcel) => ({ parcelId: parcel.id })),
    packages: [] as object[],
    latestQuote: { ...found, ...none, breakdown: JSON.stringify({ routeSnapshot: snapshot }) } as unknown as Record<string, string>,
    freightSettlement: null as null | Record<string, unknown>,
    allowedActions: [] as string[],
    trackingEvents: [] as { unifiedStatus: string; occurredAt: string }[],
    paymentId: null as string | null,
  };
}

const requireOrder = (request: SandboxRequest<'/:id'>): Order =>
  ordersOf(requireCustomer(request).id).orders.find(({ order }) => order.id === request.params.id) ??
  refuse(404, 404, 'No such shipment');

function advance(request: SandboxRequest<'/:id'>, status: string, ...from: string[]): Order {
  const made = requireOrder(request);
  checkVersion(made.order, request.body.expectedVersion);
  if (!from.includes(made.order.status)) refuse(409, 409, 'The shipment has moved on');
  return set(made, status);
}

function set(made: Order, status: string): Order {
  Object.assign(made.order, { status, version: made.order.version + 1 });
  return made;
}

function pay({ order }: Order, amount: number, onPaid: () => void): string {
  const payment = { businessType: 'SHIPPING_ORDER', businessReference: order.shippingNo, currency: order.currency };
  return openPayment({ ...payment, customerId: order.customerId, amountMinor: Math.round(amount * 100), onPaid }).id;
}
