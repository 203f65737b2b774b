import { requireDurableId } from '@/backend/client/durableId';
import {
  flag,
  isoDateTime,
  knownInAnyCase,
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

/** Leaves out actions that this app doesn't know, because it has no button for them. */
export const knownActions = <T extends string>(value: unknown, words: readonly T[]): T[] =>
  list(value, (action) => knownInAnyCase(action, words)).filter((action) => action !== undefined);

export const idOrNull = (value: unknown, label: string): string | null => (value == null ? null : requireDurableId(value, label));

const STATUSES = ['created', 'unpaid', 'paid', 'fulfilling', 'shipped', 'completed', 'cancelled', 'refunding', 'closed'] as const;
const ACTIONS = ['pay', 'start_fulfill', 'ship', 'complete', 'cancel', 'refund', 'close'] as const;
const PRICING_MODES: readonly RetailPricingMode[] = ['per_unit', 'per_package', 'fixed'];

const PAYMENT_STATUSES: Readonly<Record<string, RetailPaymentStatus>> = {
  success: 'succeeded',
  succeeded: 'succeeded',
  failed: 'failed',
};

const orderStatus = (value: unknown): RetailOrderStatus => knownInAnyCase(value, STATUSES) ?? 'unpaid';
const serviceType = (value: unknown): RetailServiceType => knownInAnyCase(value, ['packaging']) ?? 'inspection';
const pricingMode = (value: unknown): RetailPricingMode => knownInAnyCase(value, PRICING_MODES) ?? 'per_line';
const paymentStatus = (value: unknown) => pick(text(value).toLowerCase(), PAYMENT_STATUSES, 'pending');

export const serviceDefinition = (value: unknown): RetailServiceDefinition => {
  const r = record(value);
  return {
    id: requireDurableId(r.id, 'retail.service.id'),
    code: text(r.code),
    type: serviceType(r.type),
    name: text(r.name),
    description: text(r.description),
    pricingMode: pricingMode(r.pricingMode),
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

/** The price of a service, for an item or for a whole parcel. */
export const serviceCharge = (r: Wire) => ({
  serviceCode: text(r.serviceCode),
  serviceName: text(r.serviceName),
  pricingMode: pricingMode(r.pricingMode),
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
    // the only total that may be missing (but not null)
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
