// What the warehouse finds in a parcel, and what the customer decides about it.
import type { QcTaskStatus } from '@/core/contracts/warehouse';

import type { Content, Parcel } from './parcels';
import { warehousePhoto } from './pictures';
import { inDays, now, refuseOrder } from './retail';
import { warehouseReply } from './staff';
import { nextId } from './state';

export interface Flaw {
  reasonCode: string;
  note: string;
}

const [CARTON, DENT] = [warehousePhoto('carton'), warehousePhoto('dent')];

type Round = ReturnType<typeof newRound>;

export interface Inspection {
  task: { id: string; version: number; status: QcTaskStatus };
  reports: object[];
  /** Oldest first, as the backend sends them. */
  rounds: Round[];
  messages: { id: string; roundId: string; kind: 'CUSTOMER' | 'STAFF'; createdAt: string; body: string; images: string[] }[];
  photos: string[];
}

export const newInspection = (): Inspection => ({
  task: { id: nextId(), version: 1, status: 'PENDING' },
  reports: [],
  rounds: [],
  messages: [],
  photos: [],
});

/** Adds the report about a parcel. With a flaw, the parcel waits for the customer's decision. */
export function inspect(inspection: Inspection, contents: Content[], measurement: object, flaw?: Flaw): void {
  const [first] = contents;
  const outcomeOf = (content: Content) =>
    flaw && content === first ? { outcome: 'ISSUE', reasonCode: flaw.reasonCode } : { outcome: 'NORMAL' };
  const items = contents.map((content) => ({
    parcelItemId: content.id,
    actualQuantity: content.quantity,
    ...outcomeOf(content),
  }));
  inspection.reports.push({ inspection: { items, measurement } });
  inspection.photos = [...contents.map(({ imageUrl }) => warehousePhoto(imageUrl)), CARTON];
  if (flaw && first) openRound(inspection, first, flaw);
  else setStatus(inspection, 'RESOLVED');
}

function openRound(inspection: Inspection, content: Content, flaw: Flaw, photos = [DENT]): void {
  const { rounds } = inspection;
  const earlier = rounds.at(-1);
  if (earlier) earlier.state = 'SUPERSEDED';
  rounds.push(newRound(rounds.length + 1, content, flaw, photos));
  setStatus(inspection, 'AWAITING_DECISION');
}

const newRound = (number: number, content: Content, flaw: Flaw, photos: string[]) => ({
  id: nextId(),
  number,
  state: 'WAITING',
  deadline: inDays(6),
  item: { parcelItemId: content.id, actualQuantity: content.quantity, ...flaw },
  photos,
  choices: ['ACCEPT', 'MORE_EVIDENCE', 'CONTACT_SUPPORT'],
  choice: null as string | null,
});

/**
 * The customer can decide once in each round. Asking for more photographs starts the next round. Every other choice
 * ends the inspection.
 */
export function decide(inspection: Inspection, roundId: unknown, choice: string, contents: Content[]): void {
  const round = inspection.rounds.find(({ id }) => id === roundId);
  if (round?.state !== 'WAITING' || !round.choices.includes(choice)) return refuseOrder('QC_CHOICE_UNAVAILABLE');
  const content = contents.find(({ id }) => id === round.item.parcelItemId);
  const { reasonCode, note } = round.item;
  Object.assign(round, { choice, state: choice === 'ACCEPT' ? 'ACCEPTED' : 'INTENT_RECORDED' });
  if (choice === 'MORE_EVIDENCE' && content)
    openRound(inspection, content, { reasonCode, note }, [DENT, warehousePhoto(content.imageUrl)]);
  else setStatus(inspection, 'RESOLVED');
}

/** The staff answer at once, with another photograph. */
export function askStaff(parcel: Parcel, roundId: string, body: string, images: string[]): void {
  const { inspection } = parcel;
  const write = (kind: 'CUSTOMER' | 'STAFF', text: string, attached: string[]) =>
    inspection.messages.push({ id: nextId(), roundId, kind, createdAt: now(), body: text, images: attached });
  write('CUSTOMER', body, images);
  write('STAFF', warehouseReply(body, parcel), inspection.photos.slice(0, 1));
  setStatus(inspection, inspection.task.status);
}

export const isDecided = ({ task }: Inspection) => task.status === 'RESOLVED';

export function setStatus({ task }: Inspection, status: QcTaskStatus): void {
  Object.assign(task, { status, version: task.version + 1 });
}
