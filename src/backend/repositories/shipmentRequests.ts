/*
 * Builds the bodies of the price and shipment requests from the app's request objects. It checks a
 * parcel's dimensions, changes units and field names, and turns several empty texts into
 * undefined. An estimate is the preview body plus the destination, so a change to previewBody
 * reaches both requests. A shipment body is built separately, and the id of each item must pass
 * requireDurableId.
 */
import { requireDurableId } from '@/backend/client/durableId';
import type { Complete } from '@/core/contracts/complete';
import type { ConsolidationRequest, DestinedEstimateRequest, ShipmentEstimateRequest } from '@/core/contracts/shipping';

type Destination = Pick<ShipmentEstimateRequest, 'destinationCountry' | 'postalCode' | 'state' | 'city'>;
type NotSent = 'remoteArea' | 'discountMinor';
type Renamed = 'originWarehouse' | 'actualWeightGrams';
/**
 * The two renamed fields come back under the names of the body: originWarehouse as
 * originWarehouseCode, and the weight as text in kilograms.
 */
type ParcelBody = Complete<Omit<ShipmentEstimateRequest, keyof Destination | NotSent | Renamed>> & {
  originWarehouseCode?: string;
  actualWeightKg: string;
};

/** The parcel for a price request. Length, width and height are sent together or not at all. */
export function previewBody(request: ShipmentEstimateRequest): ParcelBody {
  const { warehouseId, originWarehouse, lengthCm, widthCm, heightCm, category } = request;
  const measures = [lengthCm, widthCm, heightCm];
  // Number.isFinite doesn't convert text, so the dimension '10' is refused here, as is 0. Three
  // undefined values pass, but a single null throws.
  const isComplete = measures.every((length) => Number.isFinite(length) && Number(length) > 0);
  if (!isComplete && measures.some((length) => length !== undefined)) {
    throw new TypeError('All dimensions must be absent or positive');
  }
  // The origin code goes along only with a warehouse id. 2500 grams become '2.500'.
  return {
    warehouseId: warehouseId || undefined,
    originWarehouseCode: warehouseId && originWarehouse.trim() ? originWarehouse : undefined,
    actualWeightKg: (request.actualWeightGrams / 1000).toFixed(3),
    lengthCm,
    widthCm,
    heightCm,
    category,
    attributeCodes: [...(request.attributeCodes ?? [])],
    pieces: request.pieces ?? 1,
    packageType: request.packageType ?? 'P',
    recommendationMode: request.recommendationMode ?? 'BALANCED',
  };
}

export const estimateBody = (request: DestinedEstimateRequest): ParcelBody & Complete<Destination> => ({
  ...previewBody(request),
  destinationCountry: request.destinationCountry,
  postalCode: request.postalCode || undefined,
  state: request.state || undefined,
  city: request.city || undefined,
});

type NotInShipment = 'packaging' | 'remoteArea';
type RenamedInShipment = 'items' | 'packingInstructions' | 'destinationAddress' | 'destinationCountry' | 'postalCode';
type ShipmentBody = Complete<Omit<ConsolidationRequest, NotInShipment | RenamedInShipment>> & {
  parcels: string[];
  remark?: string;
  address: object;
};

/**
 * The address keeps recipient and region beside their copies recipientName and state. Without an
 * address, only the country and postal code are sent.
 */
export function newShipmentBody(request: ConsolidationRequest): ShipmentBody {
  const { destinationAddress: address, destinationCountry: country, postalCode } = request;
  return {
    routeCode: request.routeCode,
    expectedQuoteVersion: request.expectedQuoteVersion,
    serviceCodes: request.serviceCodes,
    insuranceCode: request.insuranceCode || undefined,
    insuranceTypes: request.insuranceTypes,
    insuredValue: request.insuredValue || undefined,
    currency: request.currency || undefined,
    // send an empty note too: it deletes an earlier one
    remark: request.packingInstructions,
    address: address
      ? { ...address, recipientName: address.recipient, state: address.region }
      : { country, postalCode: postalCode || undefined },
    category: request.category ?? 'general',
    idempotencyKey: request.idempotencyKey,
    parcels: request.items.map((item) => requireDurableId(item.id, 'shipping.parcels[].id')),
  };
}
