// How things get on: each state leads to the next, until one waits for the customer or a thing has arrived.
import { isToday } from './retail';
import { keep, scenario } from './state';
import { refuse } from './wire';

const ROADS = {
  /** An item of an order, home or back to its seller. */
  item: [
    'PROCUREMENT_PENDING > PROCURED > TO_WAREHOUSE > WAREHOUSE_RECEIVED > INSPECTING > AWAITING_USER_DECISION' +
      ' > READY_FOR_CONSOLIDATION > INTERNATIONAL_SHIPPING > DELIVERED > COMPLETED',
    'RETURNING > RETURNED > WALLET_REFUNDED',
  ],
  /** What is bought from a link. */
  purchase: ['PURCHASING > PURCHASED > PENDING_INBOUND > INBOUND'],
  /** A parcel that the customer sent to the warehouse. */
  forwarded: ['EXPECTED > RECEIVED > IN_STOCK'],
  /** What the warehouse does for a price. */
  service: ['PENDING > PROCESSING > COMPLETED'],
  shipment: ['PAID > PACKING > DECLARED > HANDED_OVER > IN_TRANSIT > ARRIVED > DELIVERING > DELIVERED'],
  retailShipment: ['PACKING > IN_TRANSIT > DELIVERED'],
  /** Money back for what was bought from a link. */
  refund: ['PENDING_REVIEW > PROCESSING > COMPLETED'],
};

/** Here an item waits for the customer, or for the shipment that carries it. */
const STOPS = new Set(['AWAITING_USER_DECISION', 'READY_FOR_CONSOLIDATION', 'INTERNATIONAL_SHIPPING', 'DELIVERED']);

export interface Thing {
  kind: keyof typeof ROADS;
  id: string;
  customerId: string;
  state: () => string;
  /** Does all that this state brings with it. */
  enter: (state: string) => void;
  /** The customer has to decide or pay before it goes on. */
  isHeld?: () => boolean;
}

type Listener = (thing: Thing, state: string) => void;

/** What belongs to the past rests in the state in which the clock finds it, until something happens to it. */
type Kept = Thing & { isPast: boolean; restsIn?: string };

const world = keep(() => ({ things: [] as Kept[] }));
const listeners: Listener[] = [];

/** From now on it gets on. */
export function live(thing: Thing): void {
  world.things.push({ ...thing, isPast: !isToday() });
}

/** Learns of every step that anything takes. */
export const onStep = (listener: Listener) => void listeners.push(listener);

/** Brings a thing into this state: step by step where its road leads there, else at once. Without a state, one step on. */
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

/** Everything takes one step in each such time; 0 stops the world. */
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

/** `{"customerId": "1", "id": "1011", "state": "INSPECTING"}`; without an id, all that the customer has takes one step. */
scenario('move-on', ({ customerId, id, state }) => {
  if (id !== undefined) return moveOn(String(customerId), String(id), state === undefined ? undefined : String(state));
  return world.things.filter((thing) => thing.customerId === String(customerId)).map((thing) => advance(thing));
});

/** Seconds between two steps of everything, 0 for none: `{"seconds": 5}` */
scenario('pace', ({ seconds }) => setPace(Number(seconds)));
