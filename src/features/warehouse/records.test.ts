import type { RetailConsolidation, RetailFulfillmentDetail } from '@/core/contracts/retail';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { type WarehouseRecord, warehouseRecords } from '@/features/warehouse/records';
import { boughtItem, parcelWith } from '@/features/warehouse/samples';

const containing = (changes: Partial<WarehouseItem> = {}) =>
  parcelWith({ sourceType: 'purchase', retailItemReferences: [{ orderId: '7', orderItemId: '1' }], ...changes });

type Case = [
  name: string,
  shipment: RetailConsolidation['status'] | '',
  parcels: WarehouseItem[],
  items: RetailFulfillmentDetail[],
  rows: Partial<WarehouseRecord>[],
];

test.each<Case>([
  ['is unseen until its parcel is expected', '', [], [boughtItem({ status: 'procured' })], []],
  ['shows while its parcel is on the way', '', [containing({ status: 'qc_pending' })], [boughtItem({ status: 'to_warehouse' })], [{ key: 'retail:1', selectable: false }]],
  ['has the measures of a parcel of its own', '', [containing()], [boughtItem()], [{ key: 'retail:1', selectable: true, weight: 1360, dimensions: '40×30×12.5cm' }]],
  ['has none when the parcel holds another quantity', '', [containing({ qc: { ...parcelWith().qc, receivedQuantity: 1 } })], [boughtItem()], [{ key: 'retail:1', selectable: true, weight: undefined, dimensions: undefined }]],
  ['waits for the review of what may carry it', '', [containing({ attributeCodesResolved: false })], [boughtItem()], [{ key: 'retail:1', selectable: false, logisticsReviewPending: true }]],
  ['stays when its storage has reached the limit', '', [], [boughtItem({}, { limitReached: true })], [{ key: 'retail:1', selectable: false }]],
  ['leaves with its shipment, and so does its parcel', 'packing', [containing()], [boughtItem()], []],
  ['comes back when the shipment is cancelled', 'cancelled', [containing()], [boughtItem()], [{ key: 'retail:1', selectable: true }]],
  ['leaves its parcel behind, which ships by no other way', '', [containing()], [boughtItem({ status: 'returned' })], [{ key: 'parcel:9', selectable: false, title: 'Box' }]],
  ['is a parcel like any other where nothing is known of its order', '', [containing()], [], [{ key: 'parcel:9', selectable: true }]],
  [
    'is named as it was bought after it was destroyed',
    '',
    [containing({ status: 'removed', disposition: { kind: 'destroyed', occurredAt: '2026-01-01', reason: 'Mould' } })],
    [boughtItem({ status: 'returned' })],
    [{ key: 'parcel:9', selectable: false, title: 'Cap', price: 1200, orderId: '7' }],
  ],
])('what was bought %s', (_, status, parcels, items, rows) => {
  const consolidations = status ? [{ status, items: [{ orderId: '7', orderItemId: '1' }] } as RetailConsolidation] : [];
  const found = warehouseRecords(parcels, items, consolidations);
  expect(found).toHaveLength(rows.length);
  expect(found).toMatchObject(rows);
});

test('a parcel shows what is known of it, and goes when it was removed', () => {
  const bare = parcelWith({ label: '', weightGrams: 0, heightCm: 0, imageUrl: '/images/products/home.svg' });
  const [row, another] = warehouseRecords([bare, parcelWith({ status: 'removed' })], [], []);
  expect(row).toMatchObject({ title: 'WH9', spec: 'WH9', image: '', group: 'parcel:c:w' });
  expect([row?.weight, row?.dimensions, another]).toEqual([undefined, undefined, undefined]);
});
