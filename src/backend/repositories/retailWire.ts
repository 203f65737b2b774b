import { requireDurableId } from '@/backend/client/durableId';
import {
  flag,
  isoDateTime,
  knownInAnyCase,
  knownKey,
  list,
  majorToMinor,
  optionalText,
  pick,
  record,
  text,
  textOrNull,
  toCurrency,
  toWhole,
  type Wire,
} from '@/backend/client/wire';
import { decodeSpecification, pickOrder } from '@/backend/repositories/purchaseOrderWire';
import type {
  RetailItemService,
  RetailOrder,
  RetailOrderDetail,
  RetailOrderItem,
  RetailOrderOperation,
  RetailOrderPayment,
  RetailOrderStatus,
  RetailPaymentStatus,
  RetailPricingMode,
  RetailServiceDefinition,
  RetailServiceType,
} from '@/core/contracts/retail';
import { ORDER_ACTIONS, ORDER_STATES } from '@/core/rules/retailStates';

/** Leaves out actions that this app doesn't know, because it has no button for them. */
export const knownActions = <T extends string>(value: unknown, words: readonly T[]): T[] =>
  list(value, (action) => knownInAnyCase(action, words)).filter((action) => action !== undefined);

export const idOrNull = (value: unknown, label: string): string | null => (value == null ? null : requireDurableId(value, label));

const PRICING_MODES: readonly RetailPricingMode[] = ['per_unit', 'per_package', 'fixed'];

const PAYMENT_STATUSES: Readonly<Record<string, RetailPaymentStatus>> = {
  success: 'succeeded',
  succeeded: 'succeeded',
  failed: 'failed',
};

const mapRetailStatus = (value: unknown): RetailOrderStatus => knownKey(value, ORDER_STATES) ?? 'unpaid';
const mapServiceType = (value: unknown): RetailServiceType => knownInAnyCase(value, ['packaging']) ?? 'inspection';
const mapPricingMode = (value: unknown): RetailPricingMode => knownInAnyCase(value, PRICING_MODES) ?? 'per_line';
const mapPaymentStatus = (value: unknown) => pick(text(value).toLowerCase(), PAYMENT_STATUSES, 'pending');

export const mapServiceDefinition = (value: unknown): RetailServiceDefinition => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.service.id'),
    code: text(r.code),
    type: mapServiceType(r.type),
    name: text(r.name),
    description: text(r.description),
    pricingMode: mapPricingMode(r.pricingMode),
    unitPriceMinor: majorToMinor(r.unitPrice),
    currency: toCurrency(r.currency),
    requiresQuote: flag(r.requiresQuote),
    refundable: flag(r.refundable),
    metadataJson: textOrNull(r.metadataJson),
  };
};

export const mapItem = (value: unknown): RetailOrderItem => {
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

export const mapItemService = (value: unknown): RetailItemService => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.itemService.id'),
    orderItemId: requireDurableId(r.orderItemId, 'retail.itemService.orderItemId'),
    serviceDefinitionId: requireDurableId(r.serviceDefinitionId, 'retail.itemService.serviceDefinitionId'),
    serviceType: mapServiceType(r.serviceType),
    ...serviceCharge(r),
  };
};

/** The price of a service, for an item or for a whole parcel. */
export const serviceCharge = (r: Wire) => ({
  serviceCode: text(r.serviceCode),
  serviceName: text(r.serviceName),
  pricingMode: mapPricingMode(r.pricingMode),
  unitPriceMinor: majorToMinor(r.unitPrice),
  chargedQuantity: toWhole(r.chargedQuantity),
  totalPriceMinor: majorToMinor(r.totalPrice),
  currency: toCurrency(r.currency),
  refundable: flag(r.refundable),
  metadataJson: textOrNull(r.metadataJson),
});

export const mapOrder = (value: unknown): RetailOrder => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.order.id'),
    orderNo: text(r.orderNo),
    status: mapRetailStatus(r.status),
    ...(knownKey(r.status, ORDER_STATES) === undefined && { isStatusUnknown: true }),
    currency: toCurrency(r.currency),
    merchandiseTotalMinor: majorToMinor(r.merchandiseTotal),
    serviceFeeTotalMinor: majorToMinor(r.serviceFeeTotal ?? '0'),
    discountTotalMinor: majorToMinor(r.discountTotal),
    // the only total that may be missing (but not null)
    inspectionFeeTotalMinor: r.inspectionFeeTotal === undefined ? 0 : majorToMinor(r.inspectionFeeTotal),
    shippingFeeTotalMinor: majorToMinor(r.shippingFeeTotal),
    payableTotalMinor: majorToMinor(r.payableTotal),
    paidTotalMinor: majorToMinor(r.paidTotal),
    refundedTotalMinor: majorToMinor(r.refundedTotal),
    shippingAddressJson: text(r.shippingAddressJson),
    couponCode: optionalText(r.couponCode) ?? null,
    items: list(r.items, mapItem),
    itemServices: list(r.itemServices, mapItemService),
    createdAt: isoDateTime(r.createdAt),
    updatedAt: isoDateTime(r.updatedAt),
    version: toWhole(r.version),
  };
};

export const mapOrderDetail = (answer: unknown): RetailOrderDetail => {
  const r = record(answer);
  return {
    order: mapOrder(pickOrder(answer)),
    allowedActions: knownActions(r.allowedActions, ORDER_ACTIONS),
    payments: list(r.payments, mapPayment),
    operations: list(r.operations, mapOperation),
  };
};

const mapPayment = (value: unknown): RetailOrderPayment => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.payment.id'),
    paymentReference: text(r.paymentReference),
    financePaymentId: requireDurableId(r.financePaymentId, 'retail.payment.financePaymentId'),
    status: mapPaymentStatus(r.status),
    allocatedAmountMinor: majorToMinor(r.allocatedAmount),
    currency: toCurrency(r.currency),
    createdAt: isoDateTime(r.createdAt),
  };
};

const mapOperation = (value: unknown): RetailOrderOperation => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.operation.id'),
    action: text(r.command),
    priorStatus: mapRetailStatus(r.priorStatus),
    nextStatus: mapRetailStatus(r.nextStatus),
    reason: text(r.reason),
    createdAt: isoDateTime(r.createdAt),
  };
};
