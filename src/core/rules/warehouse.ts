import type { WarehouseItem } from '@/core/contracts/warehouse';
import { readDate } from '@/core/rules/dates';

const DAY_MS = 86_400_000;

/** A started day counts as a full day. NaN when a date can't be read: that is not the same as 0 days. */
export const freeStorageDaysRemaining = (now: string, freeUntil: string): number =>
  Math.max(0, Math.ceil((readDate(freeUntil) - readDate(now)) / DAY_MS));

/** Throws when these items can't be packed into one shipment. */
export function validateWarehouseSelection(items: readonly Pick<WarehouseItem, 'customerId' | 'status'>[]): void {
  if (items.length === 0) throw new Error('EMPTY_WAREHOUSE_SELECTION');
  if (new Set(items.map(({ customerId }) => customerId)).size > 1) throw new Error('MIXED_CUSTOMER_SELECTION');
  if (items.some(({ status }) => status !== 'ready_to_pack')) throw new Error('WAREHOUSE_ITEM_NOT_READY');
}
