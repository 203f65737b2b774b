// Tells customers what has happened to their orders, parcels and shipments.
import { moneyText } from '@/core/rules/moneyText';

import { exceptCardFee } from './domains/payments';
import { findItem, itemsOf } from './domains/retailItems';
import { minor } from './freight';
import { onStep, type TrackedRecord } from './lifeCycle';
import { type Facts, isNews, exactTime, tell } from './news';
import { findParcel, type Parcel } from './parcels';
import { findShipment } from './shipments';
import { nameOf } from './storage';

// Turns each step of a record into a message for its customer, if there is a text for it. eventOf
// names the event by kind and state, with special names where the usual text would not fit. For a
// record that is held, the “held” variant is used if it exists, otherwise the plain event. The
// facts are collected only after isNews has agreed, so steps without news need no lookup.
onStep((record, state) => {
  const event = eventOf(record, state);
  const told = record.isHeld?.() && isNews(`${event} held`) ? `${event} held` : event;
  if (isNews(told)) tell(record.customerId, told, factsAbout(record));
});

function eventOf({ kind, customerId, id }: TrackedRecord, state: string): string {
  // A refund without a return has its own event, since the customer sent nothing back.
  if (state === 'WALLET_REFUNDED' && !findItem(customerId, id).itemReturn) return 'item soldOut';
  if (kind === 'itemReturn' && state === 'ACCEPTED' && isMissing(customerId, id)) return 'itemReturn nothingLeft';
  // only items that were bought in the app can be returned there
  const isElsewhere = () => findShipment(customerId, id).parcels.every(({ recordId }) => !recordId);
  // One item with a recordId is enough to keep the usual event. The lookup runs only for delivered
  // shipments, because other ids would not belong to a shipment.
  return kind === 'shipment' && state === 'DELIVERED' && isElsewhere() ? 'shipment deliveredOther' : `${kind} ${state}`;
}

/** The customer has received an empty box. */
const isMissing = (customerId: string, returnId: string) =>
  itemsOf(customerId).some(({ itemReturn }) => itemReturn?.id === returnId && /missing/i.test(itemReturn.reason));

/** What the texts about this record need. */
function factsAbout({ kind, customerId, id }: TrackedRecord): Facts {
  if (kind === 'item') {
    const { item, fulfillment, parcel, refundedMinor } = findItem(customerId, id);
    // The deadline for the customer's decision comes first; the one from the inspection is used
    // only without it.
    const date = fulfillment.decisionDeadlineAt ? exactTime(fulfillment.decisionDeadlineAt) : deadlineIn(parcel);
    const amount = moneyText(refundedMinor, item.currency);
    const except = exceptCardFee(customerId, fulfillment.orderId);
    return { id, name: nameOf(item.title), parcel: parcel.id, date, amount, except };
  }
  if (kind === 'forwarded') {
    const parcel = findParcel(customerId, id);
    // the number that its owner knows
    return { id, name: parcel.trackingNo, parcel: id, date: deadlineIn(parcel) };
  }
  if (kind === 'shipment') {
    const { order, freightSettlement } = findShipment(customerId, id);
    return { id, name: order.shippingNo, amount: moneyText(minor(freightSettlement?.amountDue ?? '0'), order.currency) };
  }
  // A purchase with id 1001 becomes PO1001; a kind without a prefix shows the bare id.
  return { id, name: `${NUMBERS.get(kind) ?? ''}${id}` };
}

const NUMBERS = new Map([
  ['purchase', 'PO'],
  ['retailShipment', 'RC'],
  ['refund', 'AS'],
  ['itemReturn', 'RR'],
  ['withdrawal', 'WD'],
]);

function deadlineIn({ inspection }: Parcel) {
  // Only the latest round counts. Without rounds, the empty object leads to an empty date.
  const { deadline } = inspection.rounds.at(-1) ?? {};
  return deadline ? exactTime(deadline) : '';
}
