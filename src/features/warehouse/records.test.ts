/*
 * Checks which rows warehouseRecords makes from parcels, bought items and shipments, and which of
 * them can be selected. In the table, the parcel and the shipment refer to the same item 1 of
 * order 7, so a case can show which of them hides the other. The key tells what is shown: retail:1
 * is the item and parcel:9 its parcel.
 */
import type { RetailConsolidation, RetailFulfillmentDetail } from '@/core/contracts/retail';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { type WarehouseRecord, warehouseRecords } from '@/features/warehouse/records';
import { boughtItem, parcelWith } from '@/features/warehouse/samples';

const containing = (changes: Partial<WarehouseItem> = {}) =>
  parcelWith({ sourceType: 'purchase', retailItemReferences: [{ orderId: '7', orderItemId: '1' }], ...changes });

/**
 * An empty shipment status means that there is no shipment. The rows name only the fields that
 * matter to the case.
 */
type Case = [
  name: string,
  shipment: RetailConsolidation['status'] | '',
  parcels: WarehouseItem[],
  items: RetailFulfillmentDetail[],
  rows: Partial<WarehouseRecord>[],
];

// Some results take several steps. Two days paid in advance move the deadline from July 1 to July
// 3. A refunded item hides its parcel only because that has not arrived: it is qc_pending without
// a receivedAt. A destroyed parcel has a disposition, so its row takes title and price from the
// item, "Cap" instead of "Box".
test.each<Case>([
  ['is hidden until its parcel is on the way', '', [], [boughtItem({ status: 'procured' })], []],
  [
    'is shown while its parcel is on the way',
    '',
    [containing({ status: 'qc_pending' })],
    [boughtItem({ status: 'to_warehouse' })],
    [{ key: 'retail:1', selectable: false }],
  ],
  [
    'has the measurements of its own parcel',
    '',
    [containing()],
    [boughtItem()],
    [{ key: 'retail:1', selectable: true, weight: 1360, dimensions: '40×30×12.5cm' }],
  ],
  [
    'has no measurements if the parcel contains another quantity',
    '',
    [containing({ qc: { ...parcelWith().qc, receivedQuantity: 1 } })],
    [boughtItem()],
    [{ key: 'retail:1', selectable: true, weight: undefined, dimensions: undefined }],
  ],
  [
    'cannot be shipped before the warehouse knows how',
    '',
    [containing({ attributeCodesResolved: false })],
    [boughtItem()],
    [{ key: 'retail:1', selectable: false, logisticsReviewPending: true }],
  ],
  [
    'cannot be shipped after the storage limit',
    '',
    [],
    [boughtItem({}, { limitReached: true })],
    [{ key: 'retail:1', selectable: false }],
  ],
  [
    'is stored until the days that were paid in advance have ended',
    '',
    [],
    [boughtItem({}, { freeUntil: '2026-07-01T00:00:00.000Z', paidThroughDay: 2 })],
    [{ deadline: '2026-07-03T00:00:00.000Z', group: 'retail:USD' }],
  ],
  ['disappears together with its parcel when it is in a shipment', 'packing', [containing()], [boughtItem()], []],
  [
    'appears again when the shipment is cancelled',
    'cancelled',
    [containing()],
    [boughtItem()],
    [{ key: 'retail:1', selectable: true }],
  ],
  [
    'disappears after a return, and its parcel cannot be shipped',
    '',
    [containing()],
    [boughtItem({ status: 'returned' })],
    [{ key: 'parcel:9', selectable: false, title: 'Box' }],
  ],
  [
    'disappears with its parcel when it was sold out and refunded',
    '',
    [containing({ status: 'qc_pending', receivedAt: '' })],
    [boughtItem({ status: 'wallet_refunded' })],
    [],
  ],
  ['is shown as a normal parcel if it is from a link', '', [containing()], [], [{ key: 'parcel:9', selectable: true }]],
  [
    'keeps its name and price after it was destroyed',
    '',
    [containing({ status: 'removed', disposition: { kind: 'destroyed', occurredAt: '2026-01-01', reason: 'Mould' } })],
    [boughtItem({ status: 'returned' })],
    [{ key: 'parcel:9', selectable: false, title: 'Cap', price: 1200, orderId: '7' }],
  ],
])('a bought item %s', (_, status, parcels, items, rows) => {
  const consolidations = status ? [{ status, items: [{ orderId: '7', orderItemId: '1' }] } as RetailConsolidation] : [];
  const found = warehouseRecords(parcels, items, consolidations);
  expect(found).toHaveLength(rows.length);
  // Fields that a case leaves out are ignored, but one listed as undefined must really be
  // undefined.
  expect(found).toMatchObject(rows);
});

test('shows a parcel without label or measurements, and hides a removed one', () => {
  // One side of 0 is enough to drop all dimensions. The image path is that of a general category
  // picture, which ownPicture turns into an empty text.
  const bare = parcelWith({ label: '', weightGrams: 0, heightCm: 0, imageUrl: '/images/products/home.svg' });
  const [row, another] = warehouseRecords([bare, parcelWith({ status: 'removed' })], [], []);
  expect(row).toMatchObject({ title: 'WH9', spec: 'WH9', image: '', group: 'parcel:c:w' });
  // The removed parcel has no disposition, so it gets no row and another is undefined.
  expect([row?.weight, row?.dimensions, another]).toEqual([undefined, undefined, undefined]);
});
