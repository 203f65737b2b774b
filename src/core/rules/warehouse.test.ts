/*
 * Pins how started storage days are rounded up from a fixed moment, and which error a bad
 * selection gives.
 */
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { freeStorageDaysRemaining, validateWarehouseSelection } from '@/core/rules/warehouse';

// One millisecond is already a day. 08:00 at +08:00 is midnight UTC, so exactly 1 day is left.
test.each([
  ['2026-07-16T00:00:00.001Z', 1],
  ['2026-07-16T00:00:00.000Z', 0],
  ['2026-07-17T12:00:00.000Z', 2],
  ['2026-07-17T08:00:00+08:00', 1],
  ['2025-01-01', 0],
  ['', NaN],
  ['soon', NaN],
])('free until %j leaves %d days', (freeUntil, days) =>
  expect(freeStorageDaysRemaining('2026-07-16T00:00:00.000Z', freeUntil)).toBe(days),
);

const item = (customerId: string, status: WarehouseItem['status'] = 'ready_to_pack') => ({ customerId, status });

test('accepts only items that are ready and belong to one customer', () => {
  expect(() => validateWarehouseSelection([item('1'), item('1')])).not.toThrow();
  expect(() => validateWarehouseSelection([])).toThrow('EMPTY_WAREHOUSE_SELECTION');
  // The second item isn't ready either, but customers are compared first, so that error wins.
  expect(() => validateWarehouseSelection([item('1'), item('2', 'qc_pending')])).toThrow('MIXED_CUSTOMER_SELECTION');
  expect(() => validateWarehouseSelection([item('1'), item('1', 'qc_pending')])).toThrow('WAREHOUSE_ITEM_NOT_READY');
});
