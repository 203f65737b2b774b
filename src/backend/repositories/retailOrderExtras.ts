/*
 * Checks and converts answers about an order's purchase progress, service results, notes, checkout
 * context and later service purchases. Each exported function takes one unknown value, and smaller
 * readers handle the lists inside it. Fields that the app can't do without throw an error, while
 * optional ones become null, an empty text or an empty list. An error in a nested entry of a
 * service result or a purchase offer refuses the whole answer.
 */
import { requireDurableId } from '@/backend/client/durableId';
import { createUnavailableError } from '@/backend/client/errors';
import {
  flag,
  id,
  listOrNone,
  oneOf,
  readNumber,
  record,
  requiredList,
  requiredText,
  text,
  textOrNull,
  toCurrency,
  toNumber,
} from '@/backend/client/wire';
import type {
  RetailCheckoutContext,
  RetailExecutionShipment,
  RetailItemExecution,
  RetailItemNote,
  ServiceDelivery,
  ServiceDeliveryMedia,
  ServicePurchaseOptions,
} from '@/core/contracts/retail';
import { isAmount } from '@/core/rules/values';

const INVALID_EXECUTION = 'INVALID_ITEM_EXECUTION_RESPONSE';
const INVALID_MEDIA = 'INVALID_SERVICE_MEDIA_RESPONSE';

// Data about an order that has its own requests. `retailWire` reads the order itself.

/** The progress of buying an item, in the backend's words. */
export const itemExecution = (value: unknown): RetailItemExecution => {
  // The progress texts are passed on without a list of known values. An empty list of shipments is
  // valid, but a missing one is an error, so "nothing sent yet" can't be confused with a damaged
  // answer.
  const r = record(value);
  return {
    lineNo: requiredText(r.lineNo, INVALID_EXECUTION),
    status: requiredText(r.status, INVALID_EXECUTION),
    procurementStatus: requiredText(r.procurementStatus, INVALID_EXECUTION),
    shipments: requiredList(r.shipments, domesticShipment, INVALID_EXECUTION),
    orderItemId: requireDurableId(r.orderItemId, 'execution.orderItemId'),
    shopName: textOrNull(r.shopName),
    externalOrderNo: textOrNull(r.externalOrderNo),
  };
};

const domesticShipment = (value: unknown): RetailExecutionShipment => {
  const r = record(value);
  return {
    carrierCode: requiredText(r.carrierCode, INVALID_EXECUTION),
    trackingNo: requiredText(r.trackingNo, INVALID_EXECUTION),
    status: requiredText(r.status, INVALID_EXECUTION),
    shipmentId: requireDurableId(r.shipmentId, 'execution.shipmentId'),
  };
};

/**
 * A status or media type outside these lists is refused and not replaced by a default: 'DONE' or
 * 'image/gif' makes the delivery unreadable.
 */
const DELIVERY_STATUSES = ['WAITING_PAYMENT', 'PENDING', 'PROCESSING', 'COMPLETED', 'ABNORMAL', 'CANCELLED', 'PAUSED'] as const;
const MEDIA_TYPES = ['image/jpeg', 'image/png', 'video/mp4'] as const;

export const serviceDelivery = (value: unknown): ServiceDelivery => {
  const r = record(value);
  return {
    status: oneOf(r.status, DELIVERY_STATUSES, 'INVALID_SERVICE_DELIVERY_RESPONSE'),
    media: requiredList(r.media, serviceMedia, 'INVALID_SERVICE_DELIVERY_RESPONSE'),
    serviceId: requireDurableId(r.serviceId, 'serviceId'),
    orderItemId: requireDurableId(r.orderItemId, 'orderItemId'),
    serviceName: textOrNull(r.serviceName) ?? undefined,
    resultNote: text(r.resultNote),
    version: toNumber(r.version),
    updatedAt: textOrNull(r.updatedAt),
  };
};

const serviceMedia = (value: unknown): ServiceDeliveryMedia => {
  const r = record(value);
  return {
    id: requiredText(r.id, INVALID_MEDIA),
    mime: oneOf(r.mime, MEDIA_TYPES, INVALID_MEDIA),
    url: /^https?:\/\//i.test(text(r.url)) ? text(r.url) : null,
  };
};

/**
 * Without a note the text is empty. Null instead of the media list gives an empty list, and empty
 * ids in it are dropped.
 */
export const itemNote = (value: unknown): RetailItemNote => {
  const r = record(value);
  return { itemId: id(r.itemId, 'itemId'), note: text(r.note), mediaIds: listOrNone(r.mediaIds, text).filter(Boolean) };
};

export const checkoutContext = (value: unknown): RetailCheckoutContext => {
  const r = record(value);
  // Read before the check for null below, which also covers a missing agreement. Its fields are
  // used only if there is one.
  const agreement = record(r.agreement);
  return {
    lines: listOrNone(r.lines, contextLine),
    agreement: r.agreement == null ? null : { versionNo: toNumber(agreement.versionNo), body: text(agreement.body) },
  };
};

const contextLine = (value: unknown): RetailCheckoutContext['lines'][number] => {
  const r = record(value);
  return {
    itemId: id(r.itemId, 'itemId'),
    shopName: text(r.shopName),
    sourcePlatform: text(r.sourcePlatform),
    referencePriceCnyMinor: readNumber(r.referencePriceCnyMinor),
  };
};

/** These numbers decide what the wallet pays, so none may be missing or guessed. */
export const servicePurchaseOptions = (value: unknown): ServicePurchaseOptions => {
  const r = record(value);
  return {
    eligible: flag(r.eligible),
    currency: toCurrency(r.currency),
    version: whole(r.version),
    offers: listOrNone(r.offers, purchaseOffer),
    // after a lost answer, this list shows whether the customer has paid already
    purchases: requiredList(r.purchases, earlierPurchase, 'INVALID_SERVICE_PURCHASES'),
  };
};

/**
 * One offer with an invalid version, price or maximum quantity makes all the options unavailable,
 * because the error isn't caught here. The maximum length of the instructions is read less
 * strictly, as it has no part in the price.
 */
const purchaseOffer = (value: unknown): ServicePurchaseOptions['offers'][number] => {
  const r = record(value);
  return {
    id: id(r.id, 'serviceId'),
    version: whole(r.version),
    name: text(r.name),
    description: text(r.description),
    unitPriceMinor: whole(r.unitPriceMinor),
    maximumQuantity: whole(r.maximumQuantity),
    instructionsEnabled: flag(r.instructionsEnabled),
    // without a field for them, nobody could buy the service
    instructionsRequired: flag(r.instructionsRequired) && flag(r.instructionsEnabled),
    instructionsMaxLength: toNumber(r.instructionsMaxLength),
  };
};

/**
 * The quantity and total must be valid here too. A purchase that can't be read must not vanish, or
 * the customer could pay for it twice.
 */
const earlierPurchase = (value: unknown): ServicePurchaseOptions['purchases'][number] => {
  const r = record(value);
  return {
    id: id(r.id, 'purchaseId'),
    serviceName: text(r.serviceName),
    quantity: whole(r.quantity),
    totalMinor: whole(r.totalMinor),
    status: text(r.status),
  };
};

/**
 * Refuses instead of rounding: 150 is returned as it is, but 1.5 throws the error for an
 * unavailable service. A missing value is no amount either and doesn't become 0.
 */
function whole(value: unknown): number {
  if (!isAmount(value)) throw createUnavailableError();
  return value;
}
