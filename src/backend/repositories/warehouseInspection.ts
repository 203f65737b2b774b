/*
 * Turns the raw answers about inspections and order evidence into contract types. `qcReview` and
 * `evidenceEntry` are the ways in; the smaller readers each handle one nested record and hold no
 * state. The outer frame is strict: a wrong task, a missing list or a bad id refuses the answer.
 * Inside it, absent details mostly become defaults, so screens don't have to check each field.
 */
import { requireDurableId } from '@/backend/client/durableId';
import { createUnavailableError } from '@/backend/client/errors';
import {
  idText,
  list,
  record,
  records,
  requiredList,
  sentNumber,
  text,
  textOrNull,
  texts,
  toNumber,
  type Wire,
} from '@/backend/client/wire';
import type { OrderEvidenceEntry, QcInspectionReport, QcMessage, QcReview, QcRound } from '@/core/contracts/warehouse';

/** The inspection of a parcel, with its decisions and messages. */
export function qcReview(value: unknown, taskId: string): QcReview {
  const { task, items, workflow, photos } = record(value);
  const { id, version, status } = record(task);
  const { reports, rounds, messages } = record(workflow);
  // The lists may be empty but must be there, since a missing list would look like an inspection
  // without rounds or messages. `photos` is left out of this check, so an answer without them is
  // still accepted. An answer for task 8 is refused when 9 was asked for.
  const isComplete = idText(id) === taskId && [items, reports, rounds, messages].every(Array.isArray);
  // The version is sent back with later decisions, so it must be exact. The text "3" is refused
  // here, because `isSafeInteger` does not convert.
  if (!isComplete || !Number.isSafeInteger(version)) throw createUnavailableError({ method: 'warehouse.getQcReview' });
  return {
    task: { id: taskId, version: Number(version), status: text(status) },
    items: records(items).map((item) => ({ id: idText(item.id), title: text(item.title) })),
    workflow: {
      reports: list(reports, inspectionReport),
      rounds: list(rounds, qcRound),
      messages: list(messages, qcMessage),
    },
    photos: previews(photos),
  };
}

const previews = (photos: unknown) => records(photos).map(({ previewUrl }) => ({ previewUrl: text(previewUrl) }));

/**
 * Shared by the items of a report, which add an outcome, and the item of a round, which adds a
 * note. A quantity that was not sent becomes 0 and can't be told from a real 0 afterwards.
 */
const inspectedItem = (r: Wire) => ({
  parcelItemId: idText(r.parcelItemId),
  reasonCode: text(r.reasonCode),
  actualQuantity: sentNumber(r.actualQuantity) ?? 0,
});

const inspectionReport = (value: unknown): QcInspectionReport => {
  const { items, measurement } = record(record(value).inspection);
  const { weightKg, lengthCm, widthCm, heightCm } = record(measurement);
  return {
    inspection: {
      items: records(items).map((item) => ({ ...inspectedItem(item), outcome: text(item.outcome) })),
      measurement: {
        weightKg: sentNumber(weightKg) ?? 0,
        lengthCm: sentNumber(lengthCm) ?? 0,
        widthCm: sentNumber(widthCm) ?? 0,
        heightCm: sentNumber(heightCm) ?? 0,
      },
    },
  };
};

const qcRound = (value: unknown): QcRound => {
  const r = record(value);
  // A round without an item still gets an `item` object with defaults, so readers can use its
  // fields directly. Entries of `choices` that are not text are dropped: ["ACCEPT", null] becomes
  // ["ACCEPT"].
  const item = record(r.item);
  return {
    id: idText(r.id),
    number: toNumber(r.number),
    state: text(r.state),
    deadline: text(r.deadline),
    item: { ...inspectedItem(item), note: textOrNull(item.note) },
    photos: previews(r.photos),
    choices: texts(r.choices),
    choice: textOrNull(r.choice),
  };
};

const qcMessage = (value: unknown): QcMessage => {
  const r = record(value);
  return {
    id: idText(r.id),
    roundId: idText(r.roundId),
    kind: text(r.kind),
    createdAt: text(r.createdAt),
    body: text(r.body),
    previewUrls: texts(r.previewUrls),
  };
};

/**
 * `getOrderEvidence` passes the same word for the outer list. Change both together, or a broken
 * outer list and a broken nested one will be reported differently.
 */
const INVALID_EVIDENCE = 'INVALID_ORDER_EVIDENCE';

/** The warehouse's record of one item of an order. */
export const evidenceEntry = (value: unknown): OrderEvidenceEntry => {
  // The order item, the parcel and the parcel item tie the evidence to its order, so their ids
  // must pass `requireDurableId`. The inspection is optional: an empty id becomes null, not an
  // empty string that could end up in a path.
  const r = record(value);
  return {
    photos: requiredList(r.photos, record, INVALID_EVIDENCE).map(({ id, url }) => ({ id: idText(id), url: textOrNull(url) })),
    reviews: requiredList(r.reviews, itemReview, INVALID_EVIDENCE),
    receivingIssues: requiredList(r.receivingIssues, receivingIssue, INVALID_EVIDENCE),
    orderItemId: requireDurableId(r.orderItemId, 'evidence.orderItemId'),
    parcelId: requireDurableId(r.parcelId, 'evidence.parcelId'),
    parcelItemId: requireDurableId(r.parcelItemId, 'evidence.parcelItemId'),
    parcelNo: text(r.parcelNo),
    binCode: textOrNull(r.binCode),
    receivedAt: textOrNull(r.receivedAt),
    qcTaskId: idText(r.qcTaskId) || null,
  };
};

const itemReview = (value: unknown): OrderEvidenceEntry['reviews'][number] => {
  const r = record(value);
  // `choice` and `deadline` can be null, unlike the other fields, so a review without a decision
  // or a time limit stays recognizable. In `qcRound` the deadline is plain text instead.
  return {
    id: idText(r.id),
    reasonCode: text(r.reasonCode),
    note: text(r.note),
    state: text(r.state),
    choice: textOrNull(r.choice),
    deadline: textOrNull(r.deadline),
  };
};

const receivingIssue = (value: unknown): OrderEvidenceEntry['receivingIssues'][number] => {
  const { id, status, description } = record(value);
  return { id: idText(id), status: text(status), description: text(description) };
};
