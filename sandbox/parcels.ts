// The customer's parcels in the warehouse, and those that it expects.
import { WAREHOUSE_SEED } from '@/backend/mock/seeds/warehouse';

import { endInspection, type Flaw, inspect, isDecided, newInspection, whenOverdue } from './inspections';
import { both } from './languages';
import { moveOn, startLifeCycle } from './lifeCycle';
import { measure } from './measures';
import { tell } from './news';
import { daysAgo, now } from './calendar';
import { keepForEach, nextId } from './state';
import { goodsIn, type Stored, warnAboutStorage } from './storage';
import { refuse } from './wire';

export interface Content {
  id: string;
  title: string;
  quantity: number;
  imageUrl: string;
  /** For purchases from the app, the id of the order's item. */
  sourceItemReference: string;
  purchaseOrderId?: string;
  /** What the customer paid, if known, in the currency of the freight. */
  paidMinor?: number;
}

interface Source {
  customerId: string;
  sourceType: 'PURCHASE' | 'SELF_MAILED';
  sourceReference: string;
  trackingNo: string;
  contents: Omit<Content, 'id'>[];
  /** The id of the record that continues after the inspection. If it is missing, the parcel itself continues. */
  recordId?: string;
  /** Called when the parcel leaves the warehouse, arrives or comes back, so that the purchased item changes too. */
  onMove?: (to: Destination) => void;
  /** True while the staff work on a paid service. The parcel leaves only after that. */
  isBusy?: () => boolean;
}

type Destination = 'INTERNATIONAL_SHIPPING' | 'DELIVERED' | 'READY_FOR_CONSOLIDATION' | 'DESTROYED';

const UNKNOWN = { weightKg: '0.000', lengthCm: '0', widthCm: '0', heightCm: '0' };

export type Parcel = ReturnType<typeof newParcel>;

const newParcel = ({ contents, ...source }: Source) => {
  const id = nextId();
  return {
    ...source,
    id,
    parcelNo: `WH${id}`,
    status: 'EXPECTED',
    version: 1,
    receivedAt: null as string | null,
    /** Since when it is stored, and how many days after the free ones are paid already. */
    storage: null as Stored | null,
    binCode: null as string | null,
    measurement: UNKNOWN,
    /** False until the staff know which routes can carry the parcel. */
    attributeCodesResolved: true,
    disposition: null as object | null,
    contents: contents.map((content): Content => ({ id: nextId(), ...content })),
    inspection: newInspection(),
  };
};

const kept = keepForEach((customerId) => ({
  parcels: customerId === '1' ? WAREHOUSE_SEED.map((seed, index) => daysAgo(2 + index * 5, () => seeded(seed))) : [],
}));

export const parcelsOf = (customerId: string): Parcel[] => kept(customerId).parcels;

export const findParcel = (customerId: string, parcelId: unknown): Parcel =>
  parcelsOf(customerId).find(({ id }) => id === parcelId) ?? refuse(404, 404, 'No such parcel');

/** Whether it can be shipped now. */
export const isReady = ({ status, attributeCodesResolved }: Parcel) => status === 'IN_STOCK' && attributeCodesResolved;

export function expectParcel(source: Source): Parcel {
  const parcel = newParcel(source);
  parcelsOf(source.customerId).unshift(parcel);
  return parcel;
}

export function receive(parcel: Parcel): void {
  const measurement = measure(parcel.contents);
  change(parcel, { status: 'RECEIVED', receivedAt: now(), binCode: `B${parcel.id.slice(-2)}-04`, measurement });
}

export function inspectParcel(parcel: Parcel, flaw?: Flaw): void {
  const measured = Object.entries(parcel.measurement).map(([side, value]) => [side, Number(value)]);
  inspect(parcel.inspection, parcel.contents, Object.fromEntries(measured), flaw);
  change(parcel, {});
  // nobody can send it back to a seller
  if (!parcel.recordId) whenOverdue(parcel.customerId, parcel.inspection, () => storeAsItIs(parcel));
}

function storeAsItIs({ customerId, id, inspection, trackingNo: name }: Parcel): void {
  endInspection(inspection, both('You didn’t choose in time, so we store it as it is.', '逾期未选择，已按现状入库。'));
  moveOn(customerId, id);
  tell(customerId, 'question overdue', { name });
}

/** Storage begins when the customer or the staff have confirmed the inspection, and not with the arrival. */
export function store(parcel: Parcel): Stored {
  if (parcel.storage) return parcel.storage;
  const storage = { since: now(), paidDays: 0 };
  warnAboutStorage(Object.assign(parcel, { storage }), () => destroy(parcel));
  return storage;
}

export const change = (parcel: Parcel, changes: Partial<Parcel>) =>
  void Object.assign(parcel, changes, { version: parcel.version + 1 });

/** Called when a parcel leaves the warehouse, arrives at the customer or goes back into stock. */
export function moveParcel(parcel: Parcel, to: Exclude<Destination, 'DESTROYED'>): void {
  if (parcel.onMove) parcel.onMove(to);
  else change(parcel, { status: to === 'READY_FOR_CONSOLIDATION' ? 'IN_STOCK' : 'OUTBOUND' });
}

/** What nobody has shipped or picked up after half a year is destroyed. */
export function destroy(parcel: Parcel): void {
  const reason = both('It reached the storage limit of 180 days.', '已达到 180 天存放上限。');
  parcel.onMove?.('DESTROYED');
  change(parcel, { status: 'ABANDONED', disposition: { kind: 'DESTROYED', occurredAt: now(), reason } });
  tell(parcel.customerId, 'storage destroyed', { name: goodsIn(parcel) });
}

/** Makes a parcel from elsewhere move from state to state. */
export function startParcel(parcel: Parcel, onStep?: (status: string) => void): Parcel {
  startLifeCycle({
    kind: 'forwarded',
    id: parcel.id,
    customerId: parcel.customerId,
    state: () => parcel.status,
    enter: (status) => {
      change(parcel, { status });
      onStep?.(status);
      if (status === 'ABANDONED') destroy(parcel);
      if (status === 'IN_STOCK') store(parcel);
      if (status !== 'RECEIVED') return;
      receive(parcel);
      inspectParcel(parcel);
    },
    isHeld: () => parcel.status === 'RECEIVED' && !isDecided(parcel.inspection),
  });
  return parcel;
}

both('Retro running shoes', '复古跑鞋');
both('Compact street camera', '小型街拍相机');
both('Arc desk lamp', '弧形台灯');
both('Utility field jacket', '工装夹克');
both('Fast charger set', '快速充电器套装');
both('Folding trail stool', '徒步折叠凳');
both('Modular storage organizer', '模块收纳盒');
both('All-weather dry bag', '全天候防水袋');
both('One of two ordered jackets is missing.', '订购两件夹克，缺少一件。');

/** The pictures of these show something else than their labels say. */
const PICTURED = new Map([
  ['Trail shelter tent', 'Folding trail stool'],
  ['All-weather daypack', 'All-weather dry bag'],
  ['Rechargeable battery set', 'Fast charger set'],
]);

/** The first customer has parcels in every state. */
function seeded({ sourceNo, label, imageUrl, qc, status, ...seed }: (typeof WAREHOUSE_SEED)[number]): Parcel {
  const contents = [
    { title: PICTURED.get(label) ?? label, quantity: qc.receivedQuantity, imageUrl, sourceItemReference: seed.id },
  ];
  const parcel = newParcel({
    customerId: '1',
    sourceType: 'SELF_MAILED',
    sourceReference: sourceNo,
    trackingNo: `YT70${sourceNo.replace(/\D/g, '')}`,
    contents,
  });
  receive(parcel);
  const { weightGrams, lengthCm, widthCm, heightCm } = seed;
  const sides = { lengthCm: String(lengthCm), widthCm: String(widthCm), heightCm: String(heightCm) };
  parcel.measurement = { weightKg: (weightGrams / 1000).toFixed(3), ...sides };
  parcel.attributeCodesResolved = status !== 'restricted_item';
  if (status === 'qc_issue') daysAgo(1, () => inspectParcel(parcel, { reasonCode: 'A01', note: qc.issueNote ?? '' }));
  else if (status !== 'qc_pending') inspectParcel(parcel);
  if (isDecided(parcel.inspection)) {
    parcel.status = 'IN_STOCK';
    store(parcel);
  }
  return startParcel(parcel);
}
