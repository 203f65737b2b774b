// Tells customers what has happened to their orders, parcels and shipments.
import { moneyText } from '@/core/rules/moneyText';

import { findItem } from './domains/retailItems';
import { onStep, type TrackedRecord } from './lifeCycle';
import { type Facts, isNews, onDay, tell } from './news';
import { findParcel, type Parcel } from './parcels';
import { nameOf } from './storage';

onStep((record, state) => {
  const event = state === 'WALLET_REFUNDED' && !wasReturned(record) ? 'item soldOut' : `${record.kind} ${state}`;
  const told = record.isHeld?.() && isNews(`${event} held`) ? `${event} held` : event;
  if (isNews(told)) tell(record.customerId, told, factsAbout(record));
});

const wasReturned = ({ customerId, id }: TrackedRecord) => findItem(customerId, id).itemReturn !== null;

/** What the texts about this record need. */
function factsAbout({ kind, customerId, id }: TrackedRecord): Facts {
  if (kind === 'item') {
    const { item, fulfillment, parcel, refundedMinor } = findItem(customerId, id);
    const date = fulfillment.decisionDeadlineAt ? onDay(fulfillment.decisionDeadlineAt) : deadlineIn(parcel);
    return { id, name: nameOf(item.title), parcel: parcel.id, date, amount: moneyText(refundedMinor, item.currency) };
  }
  if (kind === 'forwarded') {
    const parcel = findParcel(customerId, id);
    return { id, name: parcel.parcelNo, parcel: id, date: deadlineIn(parcel) };
  }
  return { id, name: `${NUMBERS.get(kind) ?? ''}${id}` };
}

const NUMBERS = new Map([
  ['purchase', 'PO'],
  ['shipment', 'SH'],
  ['retailShipment', 'RC'],
  ['refund', 'AS'],
  ['itemReturn', 'RR'],
]);

const deadlineIn = ({ inspection }: Parcel) => onDay(inspection.rounds.at(-1)?.deadline ?? '');
