/*
 * Turns the inspection data of an item into rows of label, value and verdict, in the order in
 * which they are displayed.
 */
import type { WarehouseItem } from '@/core/contracts/warehouse';
import type { CheckRowProps } from '@/features/warehouse/inspection/inspectionParts';
import type { WarehouseItemCopy } from '@/features/warehouse/parcel/warehouseItemCopy';

/** Writes "fashion" as "Fashion". */
export const categoryTitle = (category: string): string => category.charAt(0).toUpperCase() + category.slice(1);

/** The results of the inspection, and whether each is fine. `days` are the remaining days of free storage. */
export function checklistOf({ category, qc }: WarehouseItem, days: number, text: WarehouseItemCopy): CheckRowProps[] {
  const { expectedQuantity: expected, receivedQuantity: received, exteriorResult, issueNote } = qc;
  // Any result other than `passed` is written as pending and marked as doubtful.
  const isIntact = exteriorResult === 'passed';
  const hasNoNote = issueNote === undefined;
  // The labels must differ from each other, because `ReviewContent` uses them as keys. Free
  // storage is fine from 3 days on; 2 days give a warning, and so does NaN, since `NaN > 2` is
  // false.
  return [
    { label: text.exterior, value: isIntact ? text.intact : text.pending, isFine: isIntact },
    { label: text.quantity, value: `Expected ${expected} / Received ${received}`, isFine: expected === received },
    { label: text.category, value: categoryTitle(category), isFine: true },
    { label: text.freeStorage, value: text.daysLeft(days), isFine: days > 2 },
    { label: text.condition, value: hasNoNote ? text.noIssue : text.issueFound, isFine: hasNoNote },
  ];
}
