// Moves orders, parcels and shipments from state to state, until they have arrived or the customer has to act.
import { isToday } from './calendar';
import { keep, onForget, scenario } from './state';
import { refuse } from './wire';

const LIFE_CYCLES = {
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
  /** What a customer has asked the staff to do about a fault. */
  question: ['ASKED > ANSWERED'],
  /** A paid service of the warehouse. */
  service: ['PENDING > PROCESSING > COMPLETED'],
  shipment: ['PAID > PACKING > DECLARED > HANDED_OVER > IN_TRANSIT > ARRIVED > DELIVERING > DELIVERED'],
  retailShipment: ['PACKING > IN_TRANSIT > DELIVERED'],
  /** Money that leaves the wallet for a bank. */
  withdrawal: ['REQUESTED > PROCESSING > PAID'],
  /** The customer's request to send a delivered item back. */
  itemReturn: ['REQUESTED > ACCEPTED'],
  /** A refund for an order from a link. */
  refund: ['PENDING_REVIEW > PROCESSING > COMPLETED'],
};

/** In these states, an item waits for the customer or for its shipment. */
const STOPS = new Set(['AWAITING_USER_DECISION', 'READY_FOR_CONSOLIDATION', 'INTERNATIONAL_SHIPPING', 'DELIVERED']);

export interface TrackedRecord {
  kind: keyof typeof LIFE_CYCLES;
  id: string;
  customerId: string;
  state: () => string;
  /** Changes the state, and does everything that belongs to it. */
  enter: (state: string) => void;
  /** True while the customer has to decide or pay first. */
  isHeld?: () => boolean;
}

type Listener = (record: TrackedRecord, state: string) => void;

/** Records with a date in the past stay in their state (`staysIn`) until the customer or a scenario changes it. */
type Kept = TrackedRecord & { isPast: boolean; staysIn?: string };

const tracked = keep(() => ({ records: [] as Kept[] }));
const listeners: Listener[] = [];

onForget((forgotten) => {
  tracked.records = tracked.records.filter(({ customerId }) => customerId !== forgotten);
});

/** Adds a record, which then moves from state to state. */
export function startLifeCycle(record: TrackedRecord): void {
  tracked.records.push({ ...record, isPast: !isToday() });
}

/** Calls the listener for every change of state. */
export const onStep = (listener: Listener) => void listeners.push(listener);

/**
 * Moves a record to this state, through all states before it. If it can't be reached that way, the record jumps to it.
 * Without a state, it moves one step.
 */
export function moveOn(customerId: string, id: string, state?: string): string {
  const record = tracked.records.find((known) => known.customerId === customerId && known.id === id);
  return advance(record ?? refuse(404, 404, 'No such record'), state);
}

function advance(record: TrackedRecord, wanted?: string): string {
  const ahead = statesAhead(record);
  const isJump = wanted !== undefined && !ahead.includes(wanted);
  const steps = ahead.slice(0, wanted === undefined ? Number(!STOPS.has(record.state())) : ahead.indexOf(wanted) + 1);
  for (const state of isJump ? [wanted] : steps) {
    if (record.isHeld?.() && !isJump) break;
    record.enter(state);
    for (const hear of listeners) hear(record, state);
  }
  return record.state();
}

function statesAhead({ kind, state }: TrackedRecord): string[] {
  const cycle = LIFE_CYCLES[kind].map((states) => states.split(' > ')).find((states) => states.includes(state())) ?? [];
  return cycle.slice(cycle.indexOf(state()) + 1);
}

/** Everything moves one step each time this many seconds have passed. 0 stops it. */
export function setPace(seconds: number): void {
  clearInterval(clock);
  if (seconds > 0) clock = setInterval(takeSteps, seconds * 1000).unref();
}

let clock: NodeJS.Timeout | undefined;

function takeSteps(): void {
  for (const record of tracked.records) {
    if (record.isPast) record.staysIn ??= record.state();
    if (record.state() !== record.staysIn) advance(record);
  }
}

/** `{"customerId": "1", "id": "1011", "state": "INSPECTING"}`. Without an id, everything of the customer moves one step. */
scenario('move-on', ({ customerId, id, state }) => {
  if (id !== undefined) return moveOn(String(customerId), String(id), state === undefined ? undefined : String(state));
  return tracked.records.filter((record) => record.customerId === String(customerId)).map((record) => advance(record));
});

/** The seconds between two steps, or 0 to stop them: `{"seconds": 5}` */
scenario('pace', ({ seconds }) => setPace(Number(seconds)));
