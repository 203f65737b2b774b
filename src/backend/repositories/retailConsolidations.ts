/*
 * Lists, creates, changes and pays shipments that combine purchased items. Apart from the coupon
 * and parcel queries, every call returns the shipment through the same mapper, so callers receive
 * the full new state after a change and needn't read it again. Changes to an existing shipment
 * send the version the caller expects, and the mapped answer carries the version to use next. Ids
 * pass through a check before they become part of a path or body.
 */
import { requireDurableId, segment } from '@/backend/client/durableId';
import type { HttpClient } from '@/backend/client/http';
import { allRows } from '@/backend/client/pages';
import {
  dateOrNull,
  id,
  isoDateTime,
  knownKey,
  list,
  readable,
  listOrNone,
  majorToMinor,
  record,
  requiredList,
  text,
  textOrNull,
  toCurrency,
  toWhole,
} from '@/backend/client/wire';
import { idOrNull, serviceCharge } from '@/backend/repositories/retailWire';
import { requireCouponId, shipmentCoupons } from '@/backend/repositories/shipmentCoupons';
import type {
  RetailConsolidation,
  RetailConsolidationItem,
  RetailConsolidationService,
  RetailOrderRepository,
} from '@/core/contracts/retail';
import { CONSOLIDATION_STATES } from '@/core/rules/retailStates';

const CONSOLIDATIONS = '/client/retail-consolidations';

/** International shipments of purchased items. The freight is paid from the wallet, in one request. */
export function createRetailConsolidations(client: HttpClient) {
  const pathOf = (consolidationId: string) => `${CONSOLIDATIONS}/${segment(consolidationId, 'retail.consolidation.id')}`;
  // The key is optional because only the payment passes one.
  const post = (path: string, body: unknown, idempotencyKey?: string) =>
    client.requestDetail(path, { method: 'POST', idempotencyKey, body });
  // Checks the ids while the body is being built, so a refused id stops the call before a request
  // is made.
  const requireItemIds = (ids: string[]) => ids.map((item) => requireDurableId(item, 'retail.consolidation.orderItemId'));

  return {
    // Reads all pages before mapping. A shipment that can't be read is left out of the list,
    // whereas getRetailConsolidation passes the same error on to its caller.
    listRetailConsolidations: async () => readable(await allRows(client, CONSOLIDATIONS), mapConsolidation),

    getRetailConsolidation: async (consolidationId) => mapConsolidation(await client.requestDetail(pathOf(consolidationId))),

    getRetailConsolidationCoupons: async (consolidationId) =>
      shipmentCoupons(await client.requestDetail(`${pathOf(consolidationId)}/coupons`)),

    // The coupon is chosen for the quote of an existing shipment, so the answer can have other
    // totals. Use the returned shipment, with its version, for the payment that follows.
    async selectRetailConsolidationCoupon(consolidationId, expectedVersion, couponId) {
      const path = `${pathOf(consolidationId)}/quote-coupon`;
      return mapConsolidation(await post(path, { expectedVersion, couponId: requireCouponId(couponId) }));
    },

    cancelRetailConsolidation: async (consolidationId, expectedVersion) =>
      mapConsolidation(await post(`${pathOf(consolidationId)}/cancel`, { expectedVersion })),

    // Asks which warehouse parcels hold the given order items. The result is a list of parcel ids
    // and isn't matched by position with the items that were passed in.
    async resolveShippingParcels(orderItemIds) {
      const answer = await post(`${CONSOLIDATIONS}/shipping-parcels`, { orderItemIds: requireItemIds(orderItemIds) });
      return listOrNone(answer, (parcel) => id(parcel, 'warehouse.parcelId'));
    },

    // There is no expected version, as the shipment doesn't exist yet. The mapped answer supplies
    // the id and version that the later calls need.
    async createRetailConsolidation({ orderItemIds, packagingServiceIds, shippingAddressJson }) {
      const body = {
        orderItemIds: requireItemIds(orderItemIds),
        packagingServiceIds: packagingServiceIds.map((service) =>
          requireDurableId(service, 'retail.consolidation.packagingServiceId'),
        ),
        shippingAddressJson,
      };
      return mapConsolidation(await post(CONSOLIDATIONS, body));
    },

    // The caller owns the idempotency key. Repeating an attempt with the same key lets the backend
    // recognise it as the same payment; a new key makes it a separate request.
    async payRetailConsolidation({ consolidationId, expectedVersion, idempotencyKey }) {
      return mapConsolidation(await post(`${pathOf(consolidationId)}/pay`, { expectedVersion }, idempotencyKey));
    },
  } satisfies Partial<RetailOrderRepository>;
}

/**
 * The one place where a shipment is read, shared by the list, the single read and every change. An
 * error thrown here after a change means that the answer couldn't be read, not that the backend
 * refused the change.
 */
const mapConsolidation = (value: unknown): RetailConsolidation => {
  const r = record(value);
  // Only the coupon discount has a default amount: without a coupon total it is 0, while the other
  // amounts are converted as they come. A status outside the known states is shown as
  // awaiting_freight_payment. Items are required and have their own error code; services are read
  // with the plain list. Delivery and confirmation dates may be null, but the payment deadline may
  // not.
  return {
    couponId: idOrNull(r.couponId, 'retail.consolidation.couponId'),
    couponCode: textOrNull(r.couponCode),
    couponDiscountTotalMinor: majorToMinor(r.couponDiscountTotal ?? '0'),
    id: requireDurableId(r.id, 'retail.consolidation.id'),
    consolidationNo: text(r.consolidationNo),
    status: knownKey(r.status, CONSOLIDATION_STATES) ?? 'awaiting_freight_payment',
    shippingAddressJson: text(r.shippingAddressJson),
    packagingFeeTotalMinor: majorToMinor(r.packagingFeeTotal),
    freightFeeTotalMinor: majorToMinor(r.freightFeeTotal),
    payableTotalMinor: majorToMinor(r.payableTotal),
    paidTotalMinor: majorToMinor(r.paidTotal),
    currency: toCurrency(r.currency),
    paymentReference: textOrNull(r.paymentReference),
    paymentTransactionId: idOrNull(r.paymentTransactionId, 'retail.consolidation.paymentTransactionId'),
    trackingNo: textOrNull(r.trackingNo),
    paymentDeadlineAt: isoDateTime(r.paymentDeadlineAt),
    deliveredAt: dateOrNull(r.deliveredAt),
    confirmDeadlineAt: dateOrNull(r.confirmDeadlineAt),
    items: requiredList(r.items, mapConsolidationItem, 'INVALID_SHIPMENT'),
    services: list(r.services, mapConsolidationService),
    createdAt: isoDateTime(r.createdAt),
    updatedAt: isoDateTime(r.updatedAt),
    version: toWhole(r.version),
  };
};

/**
 * Keeps both ids, because an item is addressed through its order, and one shipment can hold items
 * of several orders.
 */
const mapConsolidationItem = (value: unknown): RetailConsolidationItem => {
  const r = record(value);
  return {
    orderId: requireDurableId(r.orderId, 'retail.consolidation.item.orderId'),
    orderItemId: requireDurableId(r.orderItemId, 'retail.consolidation.item.orderItemId'),
  };
};

/**
 * Has two ids: its own as a charge on this shipment, and that of the service definition it was
 * made from. The charge fields come from the mapper shared with the other retail services.
 */
const mapConsolidationService = (value: unknown): RetailConsolidationService => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.consolidation.service.id'),
    serviceDefinitionId: requireDurableId(r.serviceDefinitionId, 'retail.consolidation.serviceDefinitionId'),
    ...serviceCharge(r),
  };
};
