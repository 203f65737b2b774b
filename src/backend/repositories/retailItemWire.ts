/*
 * Maps the detail of one purchased item: its fulfillment state, services, storage and return. The
 * exported mapper splits the answer into parts and hands each to a mapper of its own, so an absent
 * optional part never reaches a mapper that requires ids. Unknown states mostly fall back to a
 * default, whereas an unknown reminder day is an error.
 */
import { requireDurableId } from '@/backend/client/durableId';
import {
  dateOrNull,
  isoDateTime,
  knownInAnyCase,
  knownKey,
  list,
  majorToMinor,
  record,
  text,
  textOrNull,
  toCurrency,
  toWhole,
} from '@/backend/client/wire';
import { mapDailyStorage, storageAmountMinor } from '@/backend/repositories/retailStorage';
import { idOrNull, mapItemService, knownActions, mapItem } from '@/backend/repositories/retailWire';
import type {
  RetailFulfillmentDetail,
  RetailItemFulfillment,
  RetailItemReturn,
  RetailStorageCycle,
  RetailStorageReminder,
} from '@/core/contracts/retail';
import { ITEM_ACTIONS, ITEM_STATES } from '@/core/rules/retailStates';

/**
 * The loose comparisons with null cover both a missing field and an explicit null. Storage then
 * becomes undefined, while the inspection service and the return become null, so callers must test
 * for the right one.
 */
export const mapFulfillmentDetail = (value: unknown): RetailFulfillmentDetail => {
  const r = record(value);
  // Stands in for the service list when the answer has no services array: one inspection service
  // gives a list of one, none gives an empty list. An empty services array is still an array and
  // is used as it is.
  const inspections = r.inspectionService == null ? [] : [r.inspectionService];
  // The inspection service can appear twice in the result, in its own field and within services,
  // so adding up both would count its charge double.
  return {
    storage: r.storage == null ? undefined : mapDailyStorage(r.storage),
    services: list(Array.isArray(r.services) ? r.services : inspections, mapItemService),
    fulfillment: mapFulfillment(r.fulfillment),
    item: mapItem(r.item),
    inspectionService: r.inspectionService == null ? null : mapItemService(r.inspectionService),
    allowedActions: knownActions(r.allowedActions, ITEM_ACTIONS),
    storageCycles: list(r.storageCycles, mapStorageCycle),
    storageReminders: list(r.storageReminders, mapStorageReminder),
    itemReturn: r.itemReturn == null ? null : mapItemReturn(r.itemReturn),
  };
};

const mapFulfillment = (value: unknown): RetailItemFulfillment => {
  const r = record(value);
  // A status outside the known item states is read as payment_pending. The three deadlines may be
  // null; the creation and update times are read as required dates.
  return {
    orderItemId: requireDurableId(r.orderItemId, 'retail.fulfillment.orderItemId'),
    orderId: requireDurableId(r.orderId, 'retail.fulfillment.orderId'),
    status: knownKey(r.status, ITEM_STATES) ?? 'payment_pending',
    decisionDeadlineAt: dateOrNull(r.decisionDeadlineAt),
    storageExpiresAt: dateOrNull(r.storageExpiresAt),
    deliveryConfirmDeadlineAt: dateOrNull(r.deliveryConfirmDeadlineAt),
    createdAt: isoDateTime(r.createdAt),
    updatedAt: isoDateTime(r.updatedAt),
    version: toWhole(r.version),
  };
};

const mapStorageCycle = (value: unknown): RetailStorageCycle => {
  const r = record(value);
  // The monthly rate stays text, so its decimals are kept, and is 0.0000 when absent. The fee has
  // its own converter, which also receives the field name, unlike the item value. Only active and
  // consumed are looked up; any other status is read as paid.
  return {
    id: requireDurableId(r.id, 'retail.storage.id'),
    orderId: requireDurableId(r.orderId, 'retail.storage.orderId'),
    orderItemId: requireDurableId(r.orderItemId, 'retail.storage.orderItemId'),
    cycleNo: toWhole(r.cycleNo),
    itemValueMinor: majorToMinor(r.itemValue),
    monthlyRate: textOrNull(r.monthlyRate) ?? '0.0000',
    feeAmountMinor: storageAmountMinor(r.feeAmount, 'feeAmount'),
    currency: toCurrency(r.currency),
    status: knownInAnyCase(r.status, ['active', 'consumed']) ?? 'paid',
    paymentReference: text(r.paymentReference),
    paymentTransactionId: idOrNull(r.paymentTransactionId, 'retail.storage.paymentTransactionId'),
    startsAt: isoDateTime(r.startsAt),
    expiresAt: isoDateTime(r.expiresAt),
    createdAt: isoDateTime(r.createdAt),
    updatedAt: isoDateTime(r.updatedAt),
    version: toWhole(r.version),
  };
};

const mapStorageReminder = (value: unknown): RetailStorageReminder => {
  const r = record(value);
  // Searching the literal list narrows the number to the type 7, 3 or 1 without a cast. A value of
  // 5 finds nothing and gives undefined.
  const reminderDays = ([7, 3, 1] as const).find((days) => days === toWhole(r.reminderDays));
  // Testing for a falsy value is enough because 0 isn't one of the allowed days. Add a day to the
  // list above before the backend starts to send it, or its reminders will fail here.
  if (!reminderDays) throw new Error('retail.storageReminder.reminderDays is invalid');
  return {
    id: requireDurableId(r.id, 'retail.storageReminder.id'),
    orderItemId: requireDurableId(r.orderItemId, 'retail.storageReminder.orderItemId'),
    cycleNo: toWhole(r.cycleNo),
    reminderDays,
    storageExpiresAt: isoDateTime(r.storageExpiresAt),
    createdAt: isoDateTime(r.createdAt),
  };
};

const mapItemReturn = (value: unknown): RetailItemReturn => {
  const r = record(value);
  // An unlisted source is read as user and an unlisted status as requested, so a new backend value
  // would look like a fresh return made by the customer. The refund for the goods and the
  // inspection fee that isn't refunded are separate amounts; neither is calculated from the other
  // here.
  return {
    id: requireDurableId(r.id, 'retail.return.id'),
    returnNo: text(r.returnNo),
    orderId: requireDurableId(r.orderId, 'retail.return.orderId'),
    orderItemId: requireDurableId(r.orderItemId, 'retail.return.orderItemId'),
    source: knownInAnyCase(r.source, ['decision_timeout', 'storage_expired', 'admin']) ?? 'user',
    status: knownInAnyCase(r.status, ['returned', 'wallet_refunded']) ?? 'requested',
    reason: text(r.reason),
    goodsRefundAmountMinor: majorToMinor(r.goodsRefundAmount),
    nonrefundableInspectionFeeMinor: majorToMinor(r.nonrefundableInspectionFee),
    currency: toCurrency(r.currency),
    walletReference: text(r.walletReference),
    walletTransactionId: idOrNull(r.walletTransactionId, 'retail.return.walletTransactionId'),
    createdAt: isoDateTime(r.createdAt),
    updatedAt: isoDateTime(r.updatedAt),
    version: toWhole(r.version),
  };
};
