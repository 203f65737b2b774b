import { createStore } from 'zustand/vanilla';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { selectedQuote } from '@/features/parcels/parcelFacts';

export type ShipmentDetails = ReturnType<typeof createShipmentDetails>;

/**
 * The price, the route, the pictures and the sizes of the shipments in the list. Each needs requests of its own, so only
 * rows in sight ask for them.
 */
export function createShipmentDetails(repository: Pick<ShippingRepository, 'withDetails'>) {
  const store = createStore<ReadonlyMap<string, Consolidation>>(() => new Map());
  const asked = new WeakSet<Consolidation>();

  /** Each row is asked for once. After a refresh, the list consists of new rows. */
  async function read(row: Consolidation): Promise<void> {
    if (asked.has(row)) return;
    asked.add(row);
    try {
      const detailed = await repository.withDetails(row);
      store.setState((known) => new Map(known).set(row.id, detailed), true);
    } catch {
      // the row says "…", and asks again when it comes back into sight
      asked.delete(row);
    }
  }

  return {
    store,
    read,
    /** For a search by route: one shipment of each route tells its name. */
    readRoutes(rows: readonly Consolidation[]): void {
      const known = routeNames([...store.getState().values()]);
      const unknown = rows.filter(({ selectedRouteId: id }) => id !== undefined && !known.has(id));
      for (const row of new Map(unknown.map((one) => [one.selectedRouteId, one])).values()) void read(row);
    },
  };
}

/** By the id of the route. */
export const routeNames = (shipments: readonly Consolidation[]) =>
  new Map(shipments.map((shipment) => [shipment.selectedRouteId, selectedQuote(shipment)?.routeName]));
