/*
 * Runs the row loaders of the warehouse against small hand-made repositories that answer just the
 * calls a case needs. One case follows the note of a destroyed parcel, the other asks one row's
 * question twice, with a failing and then a working review.
 */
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
  // The row's id is '9' but the note is filed under item '1', so the note is found through the
  // retail item joined to the row, not through the row's own id.
  const [row] = warehouseRecords([destroyed], [boughtItem({ status: 'returned' })], []);
  expect([row?.id, await media.noteOf(row!)]).toEqual(['9', 'In one box']);
  expect(await loadNote(row!, { listInstructions })).toBe('In one box');
});

test('a row knows until when the customer must decide, and asks also when the date can’t be read', async () => {
  // The superseded round stands first and has no deadline, so taking the first round instead of
  // the waiting one would fail the last check.
  const rounds = [{ state: 'SUPERSEDED' }, { state: 'WAITING', deadline: '2026-12-29T08:00:00Z' }];
  const getQcReview = jest.fn(async () => ({ workflow: { rounds } })).mockRejectedValueOnce(new Error('offline'));
  const get = async () => parcelWith({ qc: { ...parcelWith().qc, taskStatus: 'AWAITING_DECISION' } });
  const warehouse = { get, getQcReview } as unknown as WarehouseRepository;
  const media = createRowMedia({ warehouse, retail: {} as RetailOrderRepository });
  const [row] = warehouseRecords([parcelWith()], [], []);
  expect(await media.questionOf(row!)).toEqual({ isOpen: true, deadline: undefined });
  // The failed review was caught inside the loader, so the answer without a deadline counts as a
  // success and is remembered. Without this call the second question would return it again.
  media.forget();
  expect(await media.questionOf(row!)).toEqual({ isOpen: true, deadline: '2026-12-29T08:00:00Z' });
});
