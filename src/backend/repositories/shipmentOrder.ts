import { requireDurableId } from '@/backend/client/durableId';
import { isRecord } from '@/backend/client/json';
import { idText, list, optionalText, pick, record, records, text, toGrams, toNumber, type Wire } from '@/backend/client/wire';
import { capturedCustomerSnapshot, destinationCountry } from '@/backend/repositories/customsDeclaration';
import { routeFromQuote } from '@/backend/repositories/shipmentRoutes';
import type { Consolidation, ConsolidationStatus, FreightSettlement } from '@/core/contracts/shipping';
import { isDateTime, readDate } from '@/core/rules/dates';

const STATUSES: Readonly<Record<string, ConsolidationStatus>> = {
  DRAFT: 'quoted',
  QUOTED: 'quoted',
  UNPAID: 'awaiting_payment',
  PAID: 'packing',
  PACKING: 'packing',
  DECLARED: 'packing',
  HANDED_OVER: 'packing',
  IN_TRANSIT: 'in_transit',
  ARRIVED: 'in_transit',
  DELIVERING: 'in_transit',
  DELIVERED: 'delivered',
  CANCELLED: 'cancelled',
  EXCEPTION: 'exception',
};

/** Reads an order, or an order inside its detail record. */
export function consolidationFromDetail(value: unknown): Consolidation {
  const answer = record(value);
  return isRecord(answer.order) ? mapOrder(answer.order, answer) : mapOrder(answer);
}

export function mapOrder(value: unknown, detail: Wire = {}): Consolidation {
  const order = record(value);
  const { length, width, height } = packageDimensions(list(detail.packages, record));
  const quote = isRecord(detail.latestQuote) ? detail.latestQuote : undefined;
  const routeCodes = [text(order.routeCode), text(quote?.routeCode)].filter(Boolean);
  if (quote && new Set(routeCodes).size > 1) throw new TypeError('Shipping order and quote routes do not match');
  return {
    customerSnapshot: capturedCustomerSnapshot(order),
    freightSettlement: isRecord(detail.freightSettlement) ? settlement(detail.freightSettlement) : undefined,
    warehouseStage: warehouseStage(order, detail),
    id: requireDurableId(order.id, 'shipping.order.id'),
    consolidationNo: text(order.shippingNo),
    trackingEvents: trackingEvents(detail),
    customerId: requireDurableId(order.customerId, 'shipping.order.customerId'),
    itemIds: list(detail.parcels, (parcel) => requireDurableId(record(parcel).parcelId, 'shipping.parcel.parcelId')),
    packaging: { removeOuterPackaging: false, waterproofBag: false, cornerProtection: false, reinforcedBox: false },
    packagingMinor: 0,
    actualWeightGrams: toGrams(order.actualWeight),
    lengthCm: length,
    widthCm: width,
    heightCm: height,
    category: 'general',
    destinationCountry: destinationCountry(order),
    remoteArea: false,
    status: pick(order.status, STATUSES, 'quoted'),
    routes: quote ? [routeFromQuote(quote, optionalText(order.currency))] : [],
    createdAt: text(order.createdAt),
    version: toNumber(order.version),
    selectedRouteId: routeCodes[0],
  };
}

/** All amounts stay decimal texts. */
const settlement = (r: Wire): FreightSettlement => ({
  status: text(r.status),
  currency: text(r.currency),
  payable: text(r.payable),
  netCollected: text(r.netCollected),
  amountDue: text(r.amountDue),
  refundDue: text(r.refundDue),
  refunded: text(r.refunded),
  entries: records(r.entries).map((entry) => ({
    id: idText(entry.id),
    type: text(entry.type),
    reference: text(entry.reference),
    amount: text(entry.amount),
    status: text(entry.status),
  })),
});

function warehouseStage({ status }: Wire, { allowedActions }: Wire): string | undefined {
  if (status !== 'PAID') return optionalText(status);
  return list(allowedActions, text).includes('PACK') ? 'READY_TO_PACK' : 'PICKING';
}

function trackingEvents(detail: Wire) {
  const events = list(detail.trackingEvents, record)
    .map(({ unifiedStatus, occurredAt }) => ({ status: text(unifiedStatus) || 'UNKNOWN', occurredAt: text(occurredAt) }))
    .filter(({ occurredAt }) => isDateTime(occurredAt));
  return events.sort((a, b) => readDate(b.occurredAt) - readDate(a.occurredAt));
}

/** The size of the stacked packages. If one was not measured, the whole size is unknown. */
export function packageDimensions(packages: unknown[]) {
  const measures = packages.map(record).map((r) => [toNumber(r.lengthCm), toNumber(r.widthCm), toNumber(r.heightCm)] as const);
  if (measures.length === 0 || measures.flat().some((length) => length <= 0)) return { length: 0, width: 0, height: 0 };
  return {
    length: Math.max(...measures.map(([length]) => length)),
    width: Math.max(...measures.map(([, width]) => width)),
    height: measures.reduce((sum, [, , height]) => sum + height, 0),
  };
}
