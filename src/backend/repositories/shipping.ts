/*
 * Turns shipping requests into backend calls and maps the raw answers to shipments, routes and
 * payments. Questions about countries, attributes and prices go to public paths, while actions on
 * an existing order go to its own path under ORDERS and send the caller's expectedVersion along.
 * Paying takes two stages: the order's endpoint first names a finance payment, then startPayment
 * starts it. Nothing is kept between calls except the client and the helpers built on it.
 */
import { requireDurableId, segment } from '@/backend/client/durableId';
import { createNotAvailableError } from '@/backend/client/errors';
import { guarded, type Step } from '@/backend/client/guarded';
import { type HttpClient, TENANT } from '@/backend/client/http';
import { shownPage } from '@/backend/client/pages';
import { flag, list, optionalText, readable, record, requiredList, requiredRows, text, toNumber } from '@/backend/client/wire';
import { startFinancePayment } from '@/backend/repositories/paymentStart';
import { routeDiagnosis } from '@/backend/repositories/routeDiagnosis';
import { requireCouponId, shipmentCoupons } from '@/backend/repositories/shipmentCoupons';
import { createShipmentFacts } from '@/backend/repositories/shipmentFacts';
import { consolidationFromDetail, mapOrder } from '@/backend/repositories/shipmentOrder';
import { estimateBody, newShipmentBody, previewBody } from '@/backend/repositories/shipmentRequests';
import { offerFromPreview, routeFromEstimate, routeFromLiveEstimate } from '@/backend/repositories/shipmentRoutes';
import { countAwaitingPayment, listAwaitingPayment } from '@/backend/repositories/shipmentsAwaitingPayment';
import type { PaymentStartOptions } from '@/core/contracts/payments';
import type { FreightAttributeGroup, FreightCountry, ShippingRepository } from '@/core/contracts/shipping';

const ORDERS = '/client/shipping/orders';
const INVALID_RESPONSE = 'INVALID_SHIPPING_RESPONSE';

/** International shipments: routes and prices, orders, and paying the freight. */
export function createShippingRepository(client: HttpClient): ShippingRepository {
  const { withWarehouseFacts, withDetails } = createShipmentFacts(client);
  const orderPath = (orderId: string) => `${ORDERS}/${segment(orderId, 'shipping.orderId')}`;
  const post = (path: string, body: unknown) => client.requestDetail(path, { method: 'POST', body });
  const publicTable = (name: string) => client.requestDetail(`/public/shipping/${name}`, { auth: false, query: TENANT });
  const askRoutes = (question: string, body: unknown) =>
    client.requestDetail(`/public/shipping/routes/${question}`, { method: 'POST', query: TENANT, body });

  const startPayment = (paymentId: unknown, usualKey: string, options: Partial<PaymentStartOptions>, step: Step) => {
    // The default also replaces a key that is explicitly undefined. It is put after the spread
    // below, because otherwise that undefined would overwrite it again.
    const { idempotencyKey = usualKey } = options;
    return step(startFinancePayment(client, paymentId, { ...options, idempotencyKey }, step));
  };

  return {
    listFreightCountries: async () => requiredList(await publicTable('countries'), freightCountry, INVALID_RESPONSE),

    // The filter runs after attributeGroup has trimmed the texts and dropped unusable attributes,
    // so a group left with no attributes disappears too.
    listFreightAttributes: async () =>
      requiredList(await publicTable('attributes'), attributeGroup, INVALID_RESPONSE).filter(
        ({ code, name, attributes }) => code && name && attributes.length > 0,
      ),

    estimate: async (request) =>
      readable(requiredRows(await askRoutes('estimate', estimateBody(request)), INVALID_RESPONSE), routeFromEstimate),

    async previewRoutes(request) {
      // One answer is read twice, as routes and as offers, so both describe the same calculation.
      // Rows without an offer are dropped from the second list, so the two mustn't be matched by
      // index.
      const answer = requiredRows(await askRoutes('preview', previewBody(request)), INVALID_RESPONSE);
      return {
        routes: readable(answer, routeFromEstimate),
        offers: readable(answer, offerFromPreview).flatMap((offer) => offer ?? []),
      };
    },

    async estimateLive(request) {
      const answer = record(await askRoutes('live-estimate', estimateBody(request)));
      // An empty outcome becomes 'UNKNOWN' and a missing time becomes the local clock's, so
      // neither field is empty.
      return {
        routes: readable(answer.rates, routeFromLiveEstimate),
        liveRateOutcome: text(answer.liveRateOutcome) || 'UNKNOWN',
        liveRateFailureCode: optionalText(answer.liveRateFailureCode),
        queriedAt: text(answer.queriedAt) || new Date().toISOString(),
      };
    },

    async diagnoseRoute(request) {
      const { routeId, itemIds, destinationCountry: country, postalCode, category } = request;
      const parcels = itemIds.map((itemId) => requireDurableId(itemId, 'shipping.diagnostics.itemIds[]'));
      // Accepts 1 to 100 different parcels. The set drops repeats: three ids with two alike give a
      // size of 2, less than 3, and the selection is refused before anything is sent.
      if (parcels.length === 0 || parcels.length > 100 || new Set(parcels).size < parcels.length) {
        throw new Error('Invalid route diagnostics selection');
      }
      const address = { country, postalCode: postalCode || undefined };
      const body = { routeCode: routeId, parcels, address, category: category || undefined };
      return routeDiagnosis(await post('/client/shipping/routes/diagnostics', body), request);
    },

    getAwaitingPaymentCount: () => countAwaitingPayment(client),
    listAwaitingPayment: () => listAwaitingPayment(client),
    listConsolidations: (page = 1, status) =>
      shownPage(client, ORDERS, (row) => mapOrder(row), page, { status: status?.toUpperCase() }),
    withDetails,

    // Contents are added unless the caller passes withContents: false. The mapped order is then
    // returned after this single request.
    async getConsolidation(orderId, { withContents = true } = {}) {
      const answer = await client.requestDetail(orderPath(orderId));
      const shipment = consolidationFromDetail(answer);
      return withContents ? withWarehouseFacts(shipment, answer) : shipment;
    },

    async createConsolidation(request) {
      const consolidation = consolidationFromDetail(await post('/client/shipping/consolidations', newShipmentBody(request)));
      return { consolidation, routes: consolidation.routes };
    },

    // a shipment already has its route, so this only returns the price
    selectRoute: async (orderId, _routeId, expectedVersion) =>
      consolidationFromDetail(await post(`${orderPath(orderId)}/request-payment`, { expectedVersion })),

    cancelUnpaid: async (orderId, expectedVersion) =>
      consolidationFromDetail(await post(`${orderPath(orderId)}/cancel`, { expectedVersion })),

    // Being async, it rejects its promise instead of throwing directly at the caller.
    advanceShipment: async () => {
      throw createNotAvailableError({ method: 'shipping.advanceShipment' });
    },

    getCouponOptions: async (orderId) => shipmentCoupons(await client.requestDetail(`${orderPath(orderId)}/coupons`)),

    async selectCoupon(orderId, expectedVersion, couponId) {
      // requireCouponId runs while the body is built, so an id that it refuses stops the call
      // before the request.
      const body = { expectedVersion, couponId: requireCouponId(couponId) };
      const answer = await post(`${orderPath(orderId)}/quote-coupon`, body);
      return withWarehouseFacts(consolidationFromDetail(answer), answer);
    },

    async payFreight(orderId, expectedVersion, options = {}) {
      const step = guarded(client);
      const answer = await step(post(`${orderPath(orderId)}/payments`, { expectedVersion }));
      const shipment = consolidationFromDetail(answer);
      const { financePaymentId } = record(answer);
      // A missing payment id is accepted only if the order no longer waits for payment; the
      // shipment then has no payment field. An order still in 'awaiting_payment' would have
      // nothing to check out with, so the caller gets an error instead of an apparent success.
      if (!financePaymentId) {
        if (shipment.status === 'awaiting_payment') throw new Error('PAYMENT_CHECKOUT_UNAVAILABLE');
        return shipment;
      }
      // Order 42 at version 3 gives 'shipping:42:v3'. Trying again with the same version repeats
      // the key, and a new version makes a new one. A key in options takes precedence.
      const key = `shipping:${orderId}:v${expectedVersion}`;
      return { ...shipment, payment: await startPayment(financePaymentId, key, options, step) };
    },

    async paySupplement(orderId, expectedVersion, options = {}) {
      const step = guarded(client);
      const { paymentId } = record(await step(post(`${orderPath(orderId)}/supplement-payment`, { expectedVersion })));
      // The separate prefix keeps this key different from the freight payment's for the same order
      // and version.
      const key = `shipping-supplement:${orderId}:v${expectedVersion}`;
      const payment = await startPayment(requireDurableId(paymentId, 'shipping.supplementPaymentId'), key, options, step);
      // The order is read again once the payment has started, since the first answer was used only
      // for its payment id.
      const answer = await step(client.requestDetail(orderPath(orderId)));
      return { ...consolidationFromDetail(answer), payment };
    },
  };
}

function freightCountry(value: unknown): FreightCountry {
  const r = record(value);
  return { code: text(r.code), name: text(r.name), nameZh: optionalText(r.nameZh) };
}

function attributeGroup(value: unknown): FreightAttributeGroup {
  const r = record(value);
  // Trimming comes first, so a code of nothing but spaces counts as empty and its attribute is
  // filtered out below. A blank description becomes null.
  const attributes = list(r.attributes, record).map((entry) => ({
    code: text(entry.code).trim(),
    name: text(entry.name).trim(),
    description: text(entry.description).trim() || null,
    sensitive: flag(entry.sensitive),
    sortOrder: toNumber(entry.sortOrder),
  }));
  return {
    code: text(r.code).trim(),
    name: text(r.name).trim(),
    attributes: attributes.filter(({ code, name }) => code && name),
  };
}
