import { createStore } from 'zustand/vanilla';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { selectedQuote } from '@/features/parcels/parcelFacts';

/** The price and the route arrive before the contents. */
type Detailed = { shipment: Consolidation; isComplete: boolean };

export type ShipmentDetails = ReturnType<typeof createShipmentDetails>;

/**
 * The price, the route, the pictures and the sizes of the shipments in the list. Each needs requests of its own, so only
 * rows in sight ask for them.
 */
export function createShipmentDetails(repository: Pick<ShippingRepository, 'withDetails'>) {
  const store = createStore<ReadonlyMap<string, Detailed>>(() => new Map());
  const show = (id: string, detailed: Detailed) => store.setState((known) => new Map(known).set(id, detailed), true);
  const asked = new WeakSet<Consolidation>();

  /** Each row is asked for once. After a refresh, the list consists of new rows. */
  async function read(row: Consolidation): Promise<void> {
    if (asked.has(row)) return;
    asked.add(row);
    try {
      // on a refresh, the row keeps its pictures until the new ones arrive
      const onPrice = (priced: Consolidation) =>
        store.getState().has(row.id) || show(row.id, { shipment: priced, isComplete: false });
      show(row.id, { shipment: await repository.withDetails(row, onPrice), isComplete: true });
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
      const known = routeNames(store.getState());
      const unknown = rows.filter(({ selectedRouteId: id }) => id !== undefined && !known.has(id));
      for (const row of new Map(unknown.map((one) => [one.selectedRouteId, one])).values()) void read(row);
    },
  };
}

/** By the id of the route. */
export const routeNames = (known: ReadonlyMap<string, Detailed>) =>
  new Map([...known.values()].map(({ shipment }) => [shipment.selectedRouteId, selectedQuote(shipment)?.routeName]));
