/*
 * Quotes freight and keeps shipments in the in-memory database. Selected warehouse items are
 * packed into one parcel, which is quoted on the routes of its warehouse and stored with those
 * quotes. The shipment then moves from quoted through awaiting_payment, packing and in_transit to
 * delivered. Each move names the version it expects, so a caller with an old copy is refused.
 * Estimates use the same quoting but store nothing.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { updateRecord, change, command, type Wait, wholeList } from '@/backend/mock/frame';
import { numbered } from '@/backend/mock/numbering';
import { FREIGHT_ATTRIBUTES, FREIGHT_ROUTES } from '@/backend/mock/seeds/freight';
import { selectWarehouseItems } from '@/backend/mock/warehouse';
import type {
  Consolidation,
  ConsolidationRequest,
  ConsolidationStatus,
  DestinedEstimateRequest,
  ShipmentPackaging,
  ShipmentRoute,
  ShippingRepository,
} from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { type FreightParcel, quoteFreightRoute } from '@/core/rules/freight';

/** Paying the freight only changes the status. It doesn't change the wallet and creates no payment. */
export function createShippingRepository(database: MockDatabase, wait: Wait): ShippingRepository {
  const options = { wait, failsAtOnce: true };

  // Runs once for a new idempotency key, through createConsolidation. The routes are quoted here
  // and stored, and selectRoute later checks against these stored quotes instead of quoting again.
  function pack(request: ConsolidationRequest): Consolidation {
    const { packaging, destinationCountry, remoteArea } = request;
    const items = selectWarehouseItems(database, request.items);
    const parcel = { ...packageItems(items, packaging), category: categoryFor(items), destinationCountry, remoteArea };
    // The counter rises after the items have been selected, so a refused selection uses up no
    // number.
    const counter = ++database.consolidationCounter;
    const consolidation: Consolidation = {
      id: numbered('consolidation_', counter),
      consolidationNo: numbered('CN-', counter, 6),
      customerId: items[0]?.customerId ?? 'customer_demo',
      itemIds: items.map(({ id }) => id),
      packaging: { ...packaging },
      ...parcel,
      status: 'quoted',
      routes: compareRoutes({ ...parcel, originWarehouse: 'shenzhen' }),
      createdAt: '2026-07-16T00:00:00.000Z',
      version: 1,
    };
    database.consolidations.push(consolidation);
    return consolidation;
  }

  function requireConsolidation(id: string): Consolidation {
    const consolidation = database.consolidations.find((known) => known.id === id);
    if (!consolidation) throw new Error('CONSOLIDATION_NOT_FOUND');
    return consolidation;
  }

  // Maps a current status to the one that follows it. A status without an entry can't take the
  // step.
  type Steps = Partial<Record<ConsolidationStatus, ConsolidationStatus>>;

  /** Returns the shipment and its next status. Throws when its version has changed, or when it can't take these steps. */
  function requireStep(id: string, expectedVersion: number, steps: Steps) {
    const consolidation = requireConsolidation(id);
    const status = steps[consolidation.status];
    // Both causes give the same error. After a delivery, for example, the right version is still
    // refused, because delivered has no entry in any of the steps used here.
    if (consolidation.version !== expectedVersion || !status) throw new Error('CONSOLIDATION_STATE_CONFLICT');
    return { consolidation, status };
  }

  function advance(id: string, expectedVersion: number, steps: Steps): Consolidation {
    const { consolidation, status } = requireStep(id, expectedVersion, steps);
    return updateRecord(consolidation, { status });
  }

  function selectRoute(id: string, routeId: string, expectedVersion: number): Consolidation {
    // Version and status are checked before the route, so an old version is reported as a conflict
    // even if the route is unknown too.
    const { consolidation, status } = requireStep(id, expectedVersion, { quoted: 'awaiting_payment' });
    if (!consolidation.routes.some((route) => route.eligible && route.routeId === routeId)) {
      throw new Error('FREIGHT_ROUTE_UNAVAILABLE');
    }
    return updateRecord(consolidation, { status, selectedRouteId: routeId });
  }

  async function estimate(request: DestinedEstimateRequest): Promise<ShipmentRoute[]> {
    await wait();
    // The order of the spread matters: remoteArea is a default that the request can replace, while
    // packagingMinor comes last and stays 0, because an estimate has no packaging services.
    return compareRoutes({ remoteArea: false, ...request, packagingMinor: 0 });
  }

  async function listAwaitingPayment(): Promise<Consolidation[]> {
    await wait();
    // The filter runs after the wait, so it sees changes made in the meantime. The copy keeps
    // callers from changing the stored shipments.
    return structuredClone(database.consolidations.filter(({ status }) => status === 'awaiting_payment'));
  }

  return {
    listFreightAttributes: async () => structuredClone(FREIGHT_ATTRIBUTES),
    estimate,
    // The prices are those of estimate, so both methods agree for the same parcel. The queriedAt
    // field follows the real clock, unlike the fixed createdAt of a shipment.
    estimateLive: async (request) => ({
      routes: await estimate(request),
      liveRateOutcome: 'NOT_CONFIGURED',
      liveRateFailureCode: 'LIVE_RATE_MOCK_NOT_CONFIGURED',
      queriedAt: new Date().toISOString(),
    }),

    getAwaitingPaymentCount: async () => (await listAwaitingPayment()).length,
    listAwaitingPayment,
    async listConsolidations() {
      await wait();
      return wholeList(database.consolidations);
    },
    withDetails: async (shipment) => shipment,
    async getConsolidation(id) {
      await wait();
      return structuredClone(requireConsolidation(id));
    },

    async createConsolidation(request) {
      const { consolidationReservations: known } = database;
      const consolidation = await command(known, request.idempotencyKey, () => pack(request), options);
      // The routes are copied so that the two parts of the answer don't share objects.
      return { consolidation, routes: structuredClone(consolidation.routes) };
    },
    selectRoute: (id, routeId, expectedVersion) => change(() => selectRoute(id, routeId, expectedVersion), options),
    payFreight: (id, expectedVersion) => change(() => advance(id, expectedVersion, { awaiting_payment: 'packing' }), options),
    // One call moves one step: packing becomes in_transit, and a second call with the new version
    // makes it delivered.
    advanceShipment: (id, expectedVersion) =>
      change(() => advance(id, expectedVersion, { packing: 'in_transit', in_transit: 'delivered' }), options),
  };
}

/**
 * Routes from other warehouses are left out, so an unknown warehouse gives an empty list. A route
 * that can't carry the parcel stays in the list with its reason. An eligible quote gets the
 * currency of its route.
 */
function compareRoutes(parcel: FreightParcel & { originWarehouse: string }): ShipmentRoute[] {
  return FREIGHT_ROUTES.filter(({ originWarehouse }) => originWarehouse === parcel.originWarehouse).map((route) => {
    const { id: routeId, currency } = route;
    const result = quoteFreightRoute(route, parcel);
    return result.eligible ? { routeId, eligible: true, quote: { ...result.quote, currency } } : { routeId, ...result };
  });
}

/** The items are stacked in a box that is as long and as wide as the largest item. */
function packageItems(items: WarehouseItem[], packaging: ShipmentPackaging) {
  const { removeOuterPackaging, waterproofBag, cornerProtection, reinforcedBox } = packaging;
  const unwrapped = removeOuterPackaging ? items.length : 0;
  const box = reinforcedBox ? 4 : 0;
  // Without outer packaging an item loses 150 g and 2 cm of height. Two items of 3040 g and 34 cm
  // together become 2740 g and 30 cm. Length and width stay the same.
  const weightGrams = sum(items.map((item) => item.weightGrams)) - 150 * unwrapped;
  const heightCm = sum(items.map((item) => item.heightCm)) - 2 * unwrapped;
  // The lower limits apply at different points. The weight is raised to 100 g after the extras are
  // added, but the height is raised to 1 cm before the box adds its 4, so a boxed parcel is at
  // least 5 cm high. The list must not be empty, because Math.max without arguments gives
  // -Infinity.
  return {
    packagingMinor: (waterproofBag ? 200 : 0) + (cornerProtection ? 350 : 0) + (reinforcedBox ? 800 : 0),
    actualWeightGrams: Math.max(
      100,
      weightGrams + (waterproofBag ? 100 : 0) + (cornerProtection ? 150 : 0) + (reinforcedBox ? 600 : 0),
    ),
    lengthCm: Math.max(...items.map((item) => item.lengthCm)) + box,
    widthCm: Math.max(...items.map((item) => item.widthCm)) + box,
    heightCm: Math.max(1, heightCm) + box,
  };
}

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

/** The item with the most restrictions decides which routes can carry the parcel. */
function categoryFor(items: WarehouseItem[]): string {
  // The order of this list is the ranking: restricted wins over electronics, even if the
  // electronics come first in the parcel. Without either, one item that isn't fashion makes the
  // parcel general.
  const strictest = ['restricted', 'electronics'].find((strict) => items.some(({ category }) => category === strict));
  return strictest ?? (items.every(({ category }) => category === 'fashion') ? 'fashion' : 'general');
}
