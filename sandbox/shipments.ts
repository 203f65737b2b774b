// International shipments, from the quote to the delivery.
import { openPayment, type Payment } from './domains/payments';
import { allRates, minor, quote, type Rate, requireRate } from './freight';
import { startLifeCycle } from './lifeCycle';
import { findParcel, type Parcel, moveParcel } from './parcels';
import { packed } from './packing';
import { now } from './retail';
import type { Charges } from './shippingCoupons';
import { keepForEach, nextId } from './state';
import { storageFeeMinor } from './storage';
import { decimal, refuseInWords } from './wire';

type Body = Record<string, unknown>;

export type Shipment = ReturnType<typeof newShipment>;

const kept = keepForEach(() => ({ shipments: [] as Shipment[] }));

export const shipmentsOf = (customerId: string) => kept(customerId).shipments;

/** Creates a shipment. Its parcels leave the stock, so that they can't be shipped twice. */
export function createShipment(customerId: string, body: Body): Shipment {
  const parcelIds = Array.isArray(body.parcels) ? body.parcels : [];
  const parcels = [...new Set(parcelIds)].map((parcelId) => findParcel(customerId, parcelId));
  const isReady = parcels.every(({ status, attributeCodesResolved }) => status === 'IN_STOCK' && attributeCodesResolved);
  if (parcels.length === 0 || !isReady)
    refuseInWords('WAREHOUSE_SELECTION_CONFLICT', 'Some of these parcels can’t be shipped any more');
  const shipment = newShipment(customerId, parcels, body);
  for (const parcel of parcels) moveParcel(parcel, 'INTERNATIONAL_SHIPPING');
  shipmentsOf(customerId).unshift(shipment);
  startLifeCycle({
    kind: 'shipment',
    id: shipment.order.id,
    customerId,
    state: () => shipment.order.status,
    enter: (status) => enterStatus(shipment, status),
    isHeld: () => isUnderpaid(shipment),
  });
  return shipment;
}

function newShipment(customerId: string, parcels: Parcel[], body: Body) {
  const address = Object(body.address) as Body;
  const measured = {
    ...packed(parcels),
    category: body.category,
    destinationCountry: address.country,
    routeCode: body.routeCode,
  };
  const rate = requireRate({ ...measured, expectedQuoteVersion: body.expectedQuoteVersion });
  const storageMinor = parcels.reduce((sum, parcel) => sum + storageOf(parcel), 0);
  const id = nextId();
  return {
    order: {
      id,
      customerId,
      shippingNo: `SH${id}`,
      status: 'QUOTED',
      routeCode: rate.routeCode,
      currency: rate.currency,
      actualWeight: measured.actualWeightKg,
      addressSnapshot: JSON.stringify(address),
      routeSnapshot: JSON.stringify({ customerDeclaration: declaration(parcels, rate.currency) }),
      remark: body.remark ?? null,
      createdAt: now(),
      version: 1,
    },
    parcels,
    measured,
    rate,
    storageMinor,
    /** The requested services and insurance. */
    chosen: body,
    latestQuote: quote(rate, body, storageMinor),
    couponId: null as string | null,
    packages: [] as object[],
    freightSettlement: null as Settlement | null,
    trackingEvents: [] as { unifiedStatus: string; occurredAt: string }[],
    payment: null as Payment | null,
    supplement: null as Payment | null,
  };
}

const storageOf = ({ contents, receivedAt }: Parcel) =>
  contents.reduce((sum, { paidMinor = 1000 }) => sum + storageFeeMinor(paidMinor, receivedAt ?? now()), 0);

/** The operator's customs declaration, if it bought all of the items itself. */
function declaration(parcels: Parcel[], currency: string) {
  const items = parcels.flatMap(({ id: parcelId, contents, measurement }) =>
    contents.flatMap(({ title: name, quantity, paidMinor }) =>
      paidMinor
        ? [
            {
              parcelId,
              name,
              quantity,
              unitValue: decimal(Math.round(paidMinor / quantity)),
              weightGrams: Math.round(Number(measurement.weightKg) * 1000),
            },
          ]
        : [],
    ),
  );
  if (items.length < parcels.length) return undefined;
  return { mode: 'SYSTEM', source: 'WAREHOUSE_RETAIL_PURCHASE_V1', capturedAt: now(), currency, items };
}

export function enterStatus(shipment: Shipment, status: string): void {
  setStatus(shipment, status);
  shipment.trackingEvents.push({ unifiedStatus: status, occurredAt: now() });
  if (status === 'PACKING') weighPackage(shipment);
  if (status === 'DELIVERED') for (const parcel of shipment.parcels) moveParcel(parcel, 'DELIVERED');
}

export function setStatus(shipment: Shipment, status: string): Shipment {
  Object.assign(shipment.order, { status, version: shipment.order.version + 1 });
  return shipment;
}

/** Weighs the packed parcel with its box. If it costs more than estimated, the customer has to pay the difference. */
function weighPackage(shipment: Shipment): void {
  const { measured, parcels, rate } = shipment;
  const final = packed(parcels, 120 + 80 * parcels.length);
  shipment.packages = [{ ...final, weightKg: final.actualWeightKg }];
  const found = allRates({ ...measured, ...final }).find(({ routeCode }) => routeCode === rate.routeCode);
  const freight = (of: Pick<Rate, 'payableTotal'>) => minor(of.payableTotal);
  if (found?.eligible && freight(found) > freight(rate)) requestSupplement(shipment, freight(found) - freight(rate));
}

type Settlement = ReturnType<typeof supplement>;

const supplement = ({ currency, payableTotal }: ReturnType<typeof quote>, dueMinor: number) => ({
  status: 'SUPPLEMENT_REQUIRED',
  currency,
  payable: decimal(minor(payableTotal) + dueMinor),
  netCollected: payableTotal,
  amountDue: decimal(dueMinor),
  refundDue: '0.00',
  refunded: '0.00',
  entries: [] as object[],
});

export function requestSupplement(shipment: Shipment, dueMinor: number): void {
  shipment.freightSettlement = supplement(shipment.latestQuote, dueMinor);
}

export const isUnderpaid = ({ freightSettlement }: Shipment) => freightSettlement?.status === 'SUPPLEMENT_REQUIRED';

export function settle({ freightSettlement, supplement: payment }: Shipment): void {
  if (!freightSettlement) return;
  const { payable, amountDue: amount, entries } = freightSettlement;
  entries.push({ id: payment?.id, type: 'SUPPLEMENT', reference: payment?.paymentNo, amount, status: 'SUCCEEDED' });
  Object.assign(freightSettlement, { status: 'SETTLED', netCollected: payable, amountDue: '0.00' });
}

/** The app finds the shipment of a payment by `businessReference`. */
export function openFreightPayment({ order }: Shipment, amount: string, onPaid: () => void, part = ''): Payment {
  const payment = { businessType: 'SHIPPING_ORDER', businessReference: `shipping:${order.id}${part}`, currency: order.currency };
  return openPayment({ ...payment, customerId: order.customerId, amountMinor: minor(amount), onPaid });
}

export const chargesOf = ({ rate, storageMinor }: Shipment): Charges => ({
  currency: rate.currency,
  freightMinor: minor(rate.payableTotal),
  storageMinor,
});

export const toWire = ({ order, parcels, packages, latestQuote, freightSettlement, trackingEvents }: Shipment) => ({
  order,
  parcels: parcels.map(({ id }) => ({ parcelId: id })),
  packages,
  latestQuote,
  freightSettlement,
  trackingEvents,
  allowedActions: order.status === 'PAID' ? ['PACK'] : [],
});
