import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { createRowMedia, loadNote } from '@/features/warehouse/media';
import { warehouseRecords } from '@/features/warehouse/records';
import { boughtItem, parcelWith } from '@/features/warehouse/samples';

test('a destroyed parcel has the note of the item that was in it', async () => {
  const listInstructions = async () => [{ itemId: '1', note: 'In one box', mediaIds: [] }];
  const media = createRowMedia({
    warehouse: {} as WarehouseRepository,
    retail: { listInstructions } as Partial<RetailOrderRepository>,
  });
  const destroyed = parcelWith({
    sourceType: 'purchase',
    retailItemReferences: [{ orderId: '7', orderItemId: '1' }],
    status: 'removed',
    disposition: { kind: 'destroyed', occurredAt: '2026-01-01', reason: 'Mould' },
  });
  const [row] = warehouseRecords([destroyed], [boughtItem({ status: 'returned' })], []);
  expect([row?.id, await media.noteOf(row!)]).toEqual(['9', 'In one box']);
  expect(await loadNote(row!, { listInstructions })).toBe('In one box');
});
