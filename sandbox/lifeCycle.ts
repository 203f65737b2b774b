// Moves orders, parcels and shipments from state to state, until they have arrived or the customer has to act.
import { isToday } from './retail';
import { keep, scenario } from './state';
import { refuse } from './wire';

const ROADS = {
  /** An item of an order, on its way to the customer or back to the seller. */
  item: [
    'PROCUREMENT_PENDING > PROCURED > TO_WAREHOUSE > WAREHOUSE_RECEIVED > INSPECTING > AWAITING_USER_DECISION' +
      ' > READY_FOR_CONSOLIDATION > INTERNATIONAL_SHIPPING > DELIVERED > COMPLETED',
    'RETURNING > RETURNED > WALLET_REFUNDED',
  ],
  /** An order from a link. */
  purchase: ['PURCHASING > PURCHASED > PENDING_INBOUND > INBOUND'],
  /** A parcel that the customer ordered elsewhere. */
  forwarded: ['EXPECTED > RECEIVED > IN_STOCK'],
  /** A paid service of the warehouse. */
  service: ['PENDING > PROCESSING > COMPLETED'],
  shipment: ['PAID > PACKING > DECLARED > HANDED_OVER > IN_TRANSIT > ARRIVED > DELIVERING > DELIVERED'],
  retailShipment: ['PACKING > IN_TRANSIT > DELIVERED'],
  /** A refund for an order from a link. */
  refund: ['PENDING_REVIEW > PROCESSING > COMPLETED'],
};

/** In these states, an item waits for the customer or for its shipment. */
const STOPS = new Set(['AWAITING_USER_DECISION', 'READY_FOR_CONSOLIDATION', 'INTERNATIONAL_SHIPPING', 'DELIVERED']);

export interface Thing {
  kind: keyof typeof ROADS;
  id: string;
  customerId: string;
  state: () => string;
  /** Changes the state, and does everything that belongs to it. */
  enter: (state: string) => void;
  /** True while the customer has to decide or pay first. */
  isHeld?: () => boolean;
}

type Listener = (thing: Thing, state: string) => void;

/** Records with a date in the past stay in their state (`restsIn`) until the customer or a scenario changes it. */
type Kept = Thing & { isPast: boolean; restsIn?: string };

const world = keep(() => ({ things: [] as Kept[] }));
const listeners: Listener[] = [];

/** Adds a record, which then moves from state to state. */
export function live(thing: Thing): void {
  world.things.push({ ...thing, isPast: !isToday() });
}

/** Calls the listener for every change of state. */
export const onStep = (listener: Listener) => void listeners.push(listener);

/**
 * Moves a record to this state, through all states before it. If it can't be reached that way, the record jumps to it.
 * Without a state, it moves one step.
 */
export function moveOn(customerId: string, id: string, state?: string): string {
  const thing = world.things.find((known) => known.customerId === customerId && known.id === id);
  return advance(thing ?? refuse(404, 404, 'No such thing'), state);
}

function advance(thing: Thing, wanted?: string): string {
  const ahead = roadAhead(thing);
  const isLeap = wanted !== undefined && !ahead.includes(wanted);
  const steps = ahead.slice(0, wanted === undefined ? Number(!STOPS.has(thing.state())) : ahead.indexOf(wanted) + 1);
  for (const state of isLeap ? [wanted] : steps) {
    if (thing.isHeld?.() && !isLeap) break;
    thing.enter(state);
    for (const hear of listeners) hear(thing, state);
  }
  return thing.state();
}

function roadAhead({ kind, state }: Thing): string[] {
  const road = ROADS[kind].map((states) => states.split(' > ')).find((states) => states.includes(state())) ?? [];
  return road.slice(road.indexOf(state()) + 1);
}

/** Everything moves one step each time this many seconds have passed. 0 stops it. */
export function setPace(seconds: number): void {
  clearInterval(clock);
  if (seconds > 0) clock = setInterval(takeSteps, seconds * 1000).unref();
}

let clock: NodeJS.Timeout | undefined;

function takeSteps(): void {
  for (const thing of world.things) {
    if (thing.isPast) thing.restsIn ??= thing.state();
    if (thing.state() !== thing.restsIn) advance(thing);
  }
}

/** `{"customerId": "1", "id": "1011", "state": "INSPECTING"}`. Without an id, everything of the customer moves one step. */
scenario('move-on', ({ customerId, id, state }) => {
  if (id !== undefined) return moveOn(String(customerId), String(id), state === undefined ? undefined : String(state));
  return world.things.filter((thing) => thing.customerId === String(customerId)).map((thing) => advance(thing));
});

/** The seconds between two steps, or 0 to stop them: `{"seconds": 5}` */
scenario('pace', ({ seconds }) => setPace(Number(seconds)));
