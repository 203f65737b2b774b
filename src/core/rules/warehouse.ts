import type { WarehouseItem } from '@/core/contracts/warehouse';
import { readDate } from '@/core/rules/dates';

const DAY_MS = 86_400_000;

/** A begun day counts whole. NaN when either text is no date: an unknown end is not the same as none left. */
export const freeStorageDaysRemaining = (now: string, freeUntil: string): number =>
  Math.max(0, Math.ceil((readDate(freeUntil) - readDate(now)) / DAY_MS));

/** Fails unless these items can be packed into one shipment. */
export function validateWarehouseSelection(items: readonly Pick<WarehouseItem, 'customerId' | 'status'>[]): void {
  if (items.length === 0) throw new Error('EMPTY_WAREHOUSE_SELECTION');
  if (new Set(items.map(({ customerId }) => customerId)).size > 1) throw new Error('MIXED_CUSTOMER_SELECTION');
  if (items.some(({ status }) => status !== 'ready_to_pack')) throw new Error('WAREHOUSE_ITEM_NOT_READY');
}
