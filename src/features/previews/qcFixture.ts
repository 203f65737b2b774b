/*
 * Supplies one damaged warehouse item and the inspection that belongs to it, for showing a
 * decision that is still open. The item is a constant with fixed dates, while the inspection is
 * built on each call, because its deadline has to lie ahead of the real clock. The two agree by
 * hand: the title is read from the item, but weight and size are written twice, in grams there and
 * in kilograms here.
 */
import type { WarehouseItem } from '@/core/contracts/warehouse';

/**
 * 6 × 86,400,000 ms, the length of one day.
 */
const SIX_DAYS_MS = 518_400_000;

/** An item with a scratch, which the inspection has found. */
export const qcFixtureItem: Readonly<WarehouseItem> = {
  id: '10',
  itemNo: 'PCL-QA-10',
  customerId: '88',
  sourceType: 'purchase',
  sourceNo: 'RO2115096670809022465',
  label: 'Sony WH-1000XM5 · Platinum Silver',
  imageUrl: '',
  imageKey: 'home',
  weightGrams: 1250,
  lengthCm: 30,
  widthCm: 24,
  heightCm: 12,
  category: 'electronics',
  status: 'qc_issue',
  qc: { photoPaths: [], expectedQuantity: 1, receivedQuantity: 1, exteriorResult: 'pending', issueAccepted: false },
  receivedAt: '2026-10-28',
  storageFreeUntil: '',
  version: 1,
};

/** Its inspection, which waits for the customer's decision. */
export function qcFixtureReview() {
  // Read once, so that the report's creation time and the deadline are exactly six days apart.
  const now = Date.now();
  // The same object goes into the report and into the round, so the two can't disagree. Its
  // parcelItemId has to match the id in the task's item list, '101'.
  const item = {
    parcelItemId: '101',
    actualQuantity: 1,
    outcome: 'ABNORMAL',
    reasonCode: 'A01',
    note: 'A small scratch is visible on the left ear cup. The controls respond normally. Please review the photos and choose how you would like us to proceed.',
  };
  // Has to agree with qcFixtureItem: 1.25 kg is its 1250 g, and the sides are the same in
  // centimetres.
  const measurement = { weightKg: 1.25, lengthCm: 30, widthCm: 24, heightCm: 12 };
  const round = {
    id: 'round-one',
    number: 1,
    item,
    state: 'WAITING',
    deadline: new Date(now + SIX_DAYS_MS).toISOString(),
    choices: ['ACCEPT', 'PARTIAL_REFUND', 'FULL_REFUND', 'MORE_EVIDENCE'],
    photos: [],
  };
  return {
    task: { id: '20', version: 6, status: 'AWAITING_DECISION' },
    items: [{ id: '101', title: qcFixtureItem.label, quantity: 1 }],
    workflow: {
      reports: [{ createdAt: new Date(now).toISOString(), inspection: { items: [item], measurement } }],
      rounds: [round],
      messages: [],
    },
  };
}
