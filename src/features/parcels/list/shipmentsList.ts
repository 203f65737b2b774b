import type { Consolidation } from '@/core/contracts/shipping';
import { newestFirst } from '@/core/rules/newestFirst';
import { isUnpaidShipment } from '@/core/rules/orderPayments';
import { needsSupplement } from '@/features/parcels/parcelFacts';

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
      return isUnpaidShipment(shipment) || status === 'packing';
    default:
      return status === tab;
  }
}

/**
 * Newest first. The shipments of purchased items come all at once with the first page. Those that are older than the loaded
 * pages have to wait for the others, or the list would change above the place where the customer reads.
 */
export function inOrder(shipments: readonly Consolidation[], isComplete: boolean): Consolidation[] {
  const sorted = newestFirst([...shipments]);
  const waiting = [...sorted].reverse().findIndex((shipment) => !shipment.retailParcel);
  return isComplete || waiting < 0 ? sorted : sorted.slice(0, sorted.length - waiting);
}

/** Finds shipments by their number, route or destination. */
export function searchShipments(
  shipments: readonly Consolidation[],
  typed: string,
  nameOf: { country(shipment: Consolidation): string; route(shipment: Consolidation): string | undefined },
): Consolidation[] {
  const words = typed.trim().toLowerCase();
  return shipments.filter((shipment) =>
    [shipment.consolidationNo, nameOf.route(shipment), shipment.destinationCountry, nameOf.country(shipment)]
      .join('\n')
      .toLowerCase()
      .includes(words),
  );
}
