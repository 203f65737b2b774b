import type {
  RetailItemService,
  RetailOrder,
  RetailOrderDetail,
  RetailOrderItem,
  RetailOrderOperation,
  RetailOrderPayment,
  RetailPaymentStatus,
  RetailPricingMode,
  RetailServiceDefinition,
  RetailServiceType,
} from '@/core/contracts/retail';
import { requireDurableId } from '@/backend/client/durableId';
import {
  flag,
  isoDateTime,
  knownWord,
  list,
  majorToMinor,
  optionalText,
  record,
  text,
  textOrNull,
  toCurrency,
  toWhole,
  type Wire,
} from '@/backend/client/wire';
import { decodeSpecification, pickOrder } from '@/backend/repositories/purchaseOrderWire';

/** A word of the backend, in any case; it is known by the same word in lower case. */
export const known = <T extends string, F = undefined>(value: unknown, words: readonly T[], fallback?: F): T | F =>
  knownWord(text(value).toLowerCase(), words) ?? (fallback as F);

/** Actions that this app doesn't know are none that it could offer. */
export const knownActions = <T extends string>(value: unknown, words: readonly T[]): T[] =>
  list(value, (action) => known(action, words)).filter((action) => action !== undefined);

export const dateOrNull = (value: unknown): string | null => isoDateTime(value) || null;
export const idOrNull = (value: unknown, label: string): string | null =>
  value == null ? null : requireDurableId(value, label);

const STATUSES = [
  'created',
  'unpaid',
  'paid',
  'fulfilling',
  'shipped',
  'completed',
  'cancelled',
  'refunding',
  'closed',
] as const;
const ACTIONS = ['pay', 'start_fulfill', 'ship', 'complete', 'cancel', 'refund', 'close'] as const;
const PRICING_MODES: readonly RetailPricingMode[] = ['per_unit', 'per_package', 'fixed'];

const orderStatus = (value: unknown) => known(value, STATUSES, 'unpaid');
const serviceType = (value: unknown): RetailServiceType => known(value, ['packaging'], 'inspection');
const paymentStatus = (value: unknown): RetailPaymentStatus =>
  known(value, ['success'] as const) ? 'succeeded' : known(value, ['succeeded', 'failed'], 'pending');

export const serviceDefinition = (value: unknown): RetailServiceDefinition => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.service.id'),
    code: text(r.code),
    type: serviceType(r.type),
    name: text(r.name),
    description: text(r.description),
    pricingMode: known(r.pricingMode, PRICING_MODES, 'per_line'),
    unitPriceMinor: majorToMinor(r.unitPrice),
    currency: toCurrency(r.currency),
    requiresQuote: flag(r.requiresQuote),
    refundable: flag(r.refundable),
    metadataJson: textOrNull(r.metadataJson),
  };
};

export const orderItem = (value: unknown): RetailOrderItem => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.item.id'),
    catalogSnapshotId: requireDurableId(r.catalogSnapshotId, 'retail.item.catalogSnapshotId'),
    catalogSkuId: requireDurableId(r.catalogSkuId, 'retail.item.catalogSkuId'),
    title: text(r.title),
    spec: decodeSpecification(r.specJson),
    unitPriceMinor: majorToMinor(r.unitPrice),
    quantity: toWhole(r.quantity),
    totalPriceMinor: majorToMinor(r.totalPrice),
    imageUrl: text(r.imageUrl),
    currency: toCurrency(r.currency),
  };
};

export const itemService = (value: unknown): RetailItemService => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.itemService.id'),
    orderItemId: requireDurableId(r.orderItemId, 'retail.itemService.orderItemId'),
    serviceDefinitionId: requireDurableId(r.serviceDefinitionId, 'retail.itemService.serviceDefinitionId'),
    serviceType: serviceType(r.serviceType),
    ...serviceCharge(r),
  };
};

/** What a service costs, whether it was bought for an item or for a whole parcel. */
export const serviceCharge = (r: Wire) => ({
  serviceCode: text(r.serviceCode),
  serviceName: text(r.serviceName),
  pricingMode: known(r.pricingMode, PRICING_MODES, 'per_line' as const),
  unitPriceMinor: majorToMinor(r.unitPrice),
  chargedQuantity: toWhole(r.chargedQuantity),
  totalPriceMinor: majorToMinor(r.totalPrice),
  currency: toCurrency(r.currency),
  refundable: flag(r.refundable),
  metadataJson: textOrNull(r.metadataJson),
});

export const retailOrder = (value: unknown): RetailOrder => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.order.id'),
    orderNo: text(r.orderNo),
    status: orderStatus(r.status),
    currency: toCurrency(r.currency),
    merchandiseTotalMinor: majorToMinor(r.merchandiseTotal),
    serviceFeeTotalMinor: majorToMinor(r.serviceFeeTotal ?? '0'),
    discountTotalMinor: majorToMinor(r.discountTotal),
    // the one total that may be absent but not null
    inspectionFeeTotalMinor: r.inspectionFeeTotal === undefined ? 0 : majorToMinor(r.inspectionFeeTotal),
    shippingFeeTotalMinor: majorToMinor(r.shippingFeeTotal),
    payableTotalMinor: majorToMinor(r.payableTotal),
    paidTotalMinor: majorToMinor(r.paidTotal),
    refundedTotalMinor: majorToMinor(r.refundedTotal),
    shippingAddressJson: text(r.shippingAddressJson),
    couponCode: optionalText(r.couponCode) ?? null,
    items: list(r.items, orderItem),
    itemServices: list(r.itemServices, itemService),
    createdAt: isoDateTime(r.createdAt),
    updatedAt: isoDateTime(r.updatedAt),
    version: toWhole(r.version),
  };
};

export const orderDetail = (answer: unknown): RetailOrderDetail => {
  const r = record(answer);
  return {
    order: retailOrder(pickOrder(answer)),
    allowedActions: knownActions(r.allowedActions, ACTIONS),
    payments: list(r.payments, orderPayment),
    operations: list(r.operations, orderOperation),
  };
};

const orderPayment = (value: unknown): RetailOrderPayment => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.payment.id'),
    paymentReference: text(r.paymentReference),
    financePaymentId: requireDurableId(r.financePaymentId, 'retail.payment.financePaymentId'),
    status: paymentStatus(r.status),
    allocatedAmountMinor: majorToMinor(r.allocatedAmount),
    currency: toCurrency(r.currency),
    createdAt: isoDateTime(r.createdAt),
  };
};

const orderOperation = (value: unknown): RetailOrderOperation => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.operation.id'),
    action: text(r.command),
    priorStatus: orderStatus(r.priorStatus),
    nextStatus: orderStatus(r.nextStatus),
    reason: text(r.reason),
    createdAt: isoDateTime(r.createdAt),
  };
};
