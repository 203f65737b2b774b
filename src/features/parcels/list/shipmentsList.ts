import type { Consolidation } from '@/core/contracts/shipping';
import { needsSupplement, selectedQuote } from '@/features/parcels/parcelFacts';

export const SHIPMENT_TABS = [
  'all',
  'consolidation',
  'toPay',
  'packing',
  'shipping',
  'completed',
  'exception',
  'cancelled',
] as const;
export type ShipmentTab = (typeof SHIPMENT_TABS)[number];

/** The tab "consolidation" exists only while it is chosen. Other pages lead to it. */
export const tabsFor = (chosen: ShipmentTab): ShipmentTab[] =>
  SHIPMENT_TABS.filter((tab) => tab !== 'consolidation' || tab === chosen);

export const tabOf = (status: string | undefined): ShipmentTab => SHIPMENT_TABS.find((tab) => tab === status) ?? 'all';

export function matchesStatus(shipment: Consolidation, tab: ShipmentTab): boolean {
  const { status } = shipment;
  switch (tab) {
    case 'all':
      return true;
    case 'toPay':
      return status === 'awaiting_payment' || needsSupplement(shipment);
    case 'shipping':
      return status === 'in_transit';
    case 'completed':
      return status === 'delivered';
    case 'consolidation':
      return status === 'quoted' || status === 'awaiting_payment' || status === 'packing';
    default:
      return status === tab;
  }
}

/** Finds shipments by their number, route or destination. */
export function searchShipments(
  shipments: readonly Consolidation[],
  typed: string,
  countryOf: (shipment: Consolidation) => string,
): Consolidation[] {
  const words = typed.trim().toLowerCase();
  return shipments.filter((shipment) =>
    [shipment.consolidationNo, selectedQuote(shipment)?.routeName, shipment.destinationCountry, countryOf(shipment)]
      .join('\n')
      .toLowerCase()
      .includes(words),
  );
}
