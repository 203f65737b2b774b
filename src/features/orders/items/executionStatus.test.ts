/*
 * Checks how progressLabel reduces the states of several items to one English label, or to null.
 */
import type { RetailItemExecution } from '@/core/contracts/retail';
import { progressLabel } from '@/features/orders/items/executionStatus';

// PROCURED and PURCHASED share a label but still count as mixed.
test.each([
  ['', null],
  ['STORAGE_ACTIVE STORAGE_ACTIVE', 'In storage'],
  ['INSPECTING AWAITING_USER_DECISION', 'Confirm warehouse intake'],
  ['PROCURED PURCHASED', 'Items progressing separately'],
  ['TELEPORTING', null],
])('an order with items in the states "%s" has the label %s', (states, label) => {
  const executions = states.split(' ').map((status, index) => ({ orderItemId: `${index}`, status }) as RetailItemExecution);
  // Splitting an empty string still gives one execution, so the items must be empty.
  const items = states ? executions.map(({ orderItemId }) => ({ id: orderItemId })) : [];
  expect(progressLabel(executions, items, 'en')).toBe(label);
});
