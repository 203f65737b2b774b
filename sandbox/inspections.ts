// What the warehouse finds in a parcel, and what the customer decides about it.
import type { QcTaskStatus } from '@/core/contracts/warehouse';

import { both } from './languages';
import type { Content, Parcel } from './parcels';
import { warehousePhoto } from './pictures';
import { inDays, now, onDate } from './calendar';
import { refuseOrder } from './retail';
import { warehouseReply } from './staff';
import { nextId } from './state';

export interface Flaw {
  reasonCode: string;
  note: string;
  /** The seller takes the goods back. */
  isReturnable?: boolean;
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

const newRound = (number: number, content: Content, { isReturnable, ...flaw }: Flaw, photos: string[]) => ({
  id: nextId(),
  number,
  state: 'WAITING',
  deadline: inDays(6),
  item: { parcelItemId: content.id, actualQuantity: content.quantity, ...flaw },
  photos,
  choices: ['ACCEPT', ...(isReturnable ? ['FULL_REFUND'] : []), 'MORE_EVIDENCE', 'CONTACT_SUPPORT'],
  choice: null as string | null,
});

const flawIn = ({ item: { reasonCode, note }, choices }: Round): Flaw => ({
  reasonCode,
  note,
  isReturnable: choices.includes('FULL_REFUND'),
});

/**
 * The customer can decide once in each round. Only accepting the goods ends the inspection. Asking for more photographs
 * starts the next round, and with every other choice the goods wait for the staff.
 */
export function decide(inspection: Inspection, roundId: unknown, choice: string, contents: Content[]): void {
  const round = inspection.rounds.find(({ id }) => id === roundId);
  if (round?.state !== 'WAITING' || !round.choices.includes(choice)) return refuseOrder('QC_CHOICE_UNAVAILABLE');
  const content = contents.find(({ id }) => id === round.item.parcelItemId);
  Object.assign(round, { choice, state: choice === 'ACCEPT' ? 'ACCEPTED' : 'INTENT_RECORDED' });
  if (choice === 'ACCEPT') setStatus(inspection, 'RESOLVED');
  else if (choice === 'MORE_EVIDENCE' && content)
    openRound(inspection, content, flawIn(round), [DENT, warehousePhoto(content.imageUrl)]);
  else setStatus(inspection, 'MANUAL_REVIEW');
}

/** Runs when the customer hasn't decided in time. They have more time while the staff check it, and after a new question. */
export function whenOverdue(customerId: string, inspection: Inspection, run: () => void): void {
  const waitUntil = (date = now()) =>
    onDate(customerId, date, () => {
      if (isDecided(inspection)) return;
      if (inspection.task.status === 'MANUAL_REVIEW') return waitUntil(inDays(1));
      const deadline = inspection.rounds.at(-1)?.deadline;
      if (deadline && deadline > now()) waitUntil(deadline);
      else run();
    });
  if (inspection.rounds.length > 0) waitUntil(inspection.rounds.at(-1)?.deadline);
}

/** Nobody has to decide about the goods any more, because they go back to the seller. */
export function endInspection(inspection: Inspection, reason = GOES_BACK): void {
  const latest = inspection.rounds.at(-1);
  if (!latest || isDecided(inspection)) return;
  if (latest.state === 'WAITING') latest.state = now() < latest.deadline ? 'WITHDRAWN' : 'AFTER_SALES_FOLLOWUP';
  write(inspection, latest.id, 'STAFF', reason);
  setStatus(inspection, 'RESOLVED');
}

const GOES_BACK = both('We send it back to the seller. The refund goes to your wallet.', '商品将退回卖家，退款会到钱包。');

const ADVICE = both(
  'We checked it again and asked the seller. You can keep it as it is, or we return it for a full refund.',
  '我们已重新检查并联系卖家：可以按现状接受，也可以退货并全额退款。',
);
const ADVICE_ON_OWN = both(
  'We checked it again. We can store it as it is. For a refund, please ask the seller from whom you bought it.',
  '我们已重新检查，可以按现状入库。如需退款，请联系原卖家。',
);

/** The staff explain what is possible, and the customer chooses again. */
export function explain(inspection: Inspection, contents: Content[]): void {
  const asked = inspection.rounds.at(-1);
  const content = contents.find(({ id }) => id === asked?.item.parcelItemId);
  if (!asked || !content) return;
  const flaw = flawIn(asked);
  openRound(inspection, content, flaw);
  write(inspection, inspection.rounds.at(-1)!.id, 'STAFF', flaw.isReturnable ? ADVICE : ADVICE_ON_OWN);
}

/** The staff answer at once, with another photograph. */
export function askStaff(parcel: Parcel, roundId: string, body: string, images: string[]): void {
  const { inspection } = parcel;
  write(inspection, roundId, 'CUSTOMER', body, images);
  write(inspection, roundId, 'STAFF', warehouseReply(body, parcel), inspection.photos.slice(0, 1));
  setStatus(inspection, inspection.task.status);
}

const write = (inspection: Inspection, roundId: string, kind: 'CUSTOMER' | 'STAFF', body: string, images: string[] = []) =>
  void inspection.messages.push({ id: nextId(), roundId, kind, createdAt: now(), body, images });

export const isDecided = ({ task }: Inspection) => task.status === 'RESOLVED';

export function setStatus({ task }: Inspection, status: QcTaskStatus): void {
  Object.assign(task, { status, version: task.version + 1 });
}
