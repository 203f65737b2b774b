import { parseJsonBody } from '@/backend/client/json';
import { record, text } from '@/backend/client/wire';
import type { RetailConsolidation, RetailConsolidationStatus } from '@/core/contracts/retail';
import type { Consolidation, ConsolidationStatus } from '@/core/contracts/shipping';

const ROUTE_ID = 'retail-international-delivery';

const STATUSES: Record<RetailConsolidationStatus, ConsolidationStatus> = {
  awaiting_freight_payment: 'awaiting_payment',
  packing: 'packing',
  in_transit: 'in_transit',
  delivered: 'delivered',
  completed: 'delivered',
  cancelled: 'cancelled',
};

/**
 * Whether a shipment belongs to the retail service. Such a
 * shipment has no weight, and its currency is in `retailParcel`.
 */
export const isRetailBackedConsolidation = (shipment: Consolidation): boolean => shipment.retailParcel !== undefined;

/** Converts a shipment of the retail service, so that it can be shown with the customer's other shipments. */
export function retailConsolidationAsParcel(consolidation: RetailConsolidation): Consolidation {
  const { id, currency, items, services, createdAt, updatedAt, version } = consolidation;
  const { packagingFeeTotalMinor, freightFeeTotalMinor, payableTotalMinor, couponDiscountTotalMinor = 0 } = consolidation;
  const includes = (...codes: string[]) => services.some(({ serviceCode }) => codes.includes(serviceCode));

  return {
    id,
    consolidationNo: consolidation.consolidationNo,
    customerId: 'retail-customer',
    itemIds: items.map(({ orderItemId }) => orderItemId),
    productLineCount: items.length,
    packaging: {
      removeOuterPackaging: false,
      waterproofBag: includes('PACKAGING_PROTECTIVE_FILM'),
      cornerProtection: includes('PACKAGING_FOAM', 'PACKAGING_CORNER'),
      reinforcedBox: includes('PACKAGING_NEW_BOX'),
    },
    packagingMinor: packagingFeeTotalMinor,
    actualWeightGrams: 0,
    lengthCm: 0,
    widthCm: 0,
    heightCm: 0,
    category: 'general',
    destinationCountry: countryOf(consolidation.shippingAddressJson),
    remoteArea: false,
    status: STATUSES[consolidation.status],
    selectedRouteId: ROUTE_ID,
    routes: [
      {
        routeId: ROUTE_ID,
        eligible: true,
        quote: {
          routeId: ROUTE_ID,
          routeName: 'International delivery',
          currency,
          chargeableWeightGrams: 0,
          baseFreightMinor: freightFeeTotalMinor,
          fuelSurchargeMinor: 0,
          remoteFeeMinor: 0,
          packagingMinor: packagingFeeTotalMinor,
          discountMinor: couponDiscountTotalMinor,
          payableMinor: payableTotalMinor,
          etaDays: { minimum: 0, maximum: 0 },
          estimated: true,
        },
      },
    ],
    createdAt,
    version,
    retailParcel: {
      source: 'retail',
      currency,
      trackingNo: consolidation.trackingNo,
      deliveredAt: consolidation.deliveredAt,
      updatedAt,
      serviceNames: services.map(({ serviceName }) => serviceName),
      freightFeeMinor: freightFeeTotalMinor,
      payableTotalMinor,
    },
  };
}

/** Returns a dash when the address has no country. */
function countryOf(addressJson: string): string {
  const { countryCode, country, destinationCountry } = record(parseJsonBody(addressJson));
  const named = [countryCode, country, destinationCountry].map((value) => text(value).trim()).find(Boolean) ?? '—';
  return named.length === 2 ? named.toUpperCase() : named;
}
