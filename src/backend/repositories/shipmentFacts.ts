import { segment } from '@/backend/client/durableId';
import { createUnavailableError } from '@/backend/client/errors';
import type { HttpClient } from '@/backend/client/http';
import { mapInBatches } from '@/backend/client/pages';
import { list, pictureUrl, readNumber, record, type Wire } from '@/backend/client/wire';
import { consolidationFromDetail, packageDimensions } from '@/backend/repositories/shipmentOrder';
import { attributesOf } from '@/backend/repositories/warehouseWire';
import type { Consolidation } from '@/core/contracts/shipping';
import { isUnpaidShipment } from '@/core/rules/orderPayments';
import { isAmount } from '@/core/rules/values';

const AT_ONCE = 6;

/**
 * Adds pictures, counts and sizes from the warehouse to a shipment.
 * If they can't be loaded, the shipment is shown without them.
 */
export function createShipmentFacts(client: HttpClient) {
  async function readParcel({ activeParcelId, parcelId }: Wire): Promise<Wire> {
    try {
      const asked = activeParcelId ?? parcelId;
      const path = `/client/warehouse/parcels/${segment(asked, 'shipping.parcel.parcelId')}`;
      const parcel = record(record(await client.requestDetail(path)).parcel);
      return parcel.id === asked ? parcel : {};
    } catch {
      return {};
    }
  }

  async function withWarehouseFacts(shipment: Consolidation, value: unknown): Promise<Consolidation> {
    const detail = record(value);
    const entries = list(detail.parcels, record);
    if (entries.length === 0) return shipment;
    const parcels = await mapInBatches(entries, AT_ONCE, readParcel);
    const packages = list(detail.packages, record);
    const { length, width, height } = packageDimensions(packages.length > 0 ? packages : parcels);
    const lines = parcels.flatMap(({ items }) => list(items, record));
    return {
      ...shipment,
      lengthCm: length,
      widthCm: width,
      heightCm: height,
      isShippedElsewhere: isUnpaidShipment(shipment) && parcels.some(({ status }) => status === 'OUTBOUND'),
      itemQuantity: totalQuantity(parcels),
      productImages: lines.slice(0, 3).map(pictureOf),
      productLineCount: parcels.every(({ items }) => Array.isArray(items)) ? lines.length : undefined,
    };
  }

  async function withDetails(shipment: Consolidation, onPrice?: (priced: Consolidation) => void): Promise<Consolidation> {
    const answer = await client.requestDetail(`/client/shipping/orders/${segment(shipment.id, 'shipping.orderId')}`);
    const found = consolidationFromDetail(answer);
    if (found.id !== shipment.id) throw createUnavailableError({ method: 'shipping.withDetails' });
    const { freightSettlement, warehouseStage, itemIds, routes, selectedRouteId = shipment.selectedRouteId } = found;
    const detailed = { ...shipment, freightSettlement, warehouseStage, itemIds, routes, selectedRouteId };
    onPrice?.(detailed);
    return withWarehouseFacts(detailed, answer);
  }

  return { withWarehouseFacts, withDetails };
}

/** Undefined when the quantity of any parcel is unknown. */
function totalQuantity(parcels: Wire[]): number | undefined {
  const quantities = parcels.map(({ itemQuantity }) => (itemQuantity === '' ? undefined : readNumber(itemQuantity)));
  const total = quantities.filter(isAmount).reduce((sum, quantity) => sum + quantity, 0);
  return quantities.every(isAmount) && isAmount(total) ? total : undefined;
}

const pictureOf = (item: Wire): string | null => pictureUrl(attributesOf(item).imageUrl) ?? null;
