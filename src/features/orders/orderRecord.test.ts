/*
 * Checks that an order record keeps a customer's change and the highest version it has seen, by
 * letting reads answer late or with older data.
 */
import type { RetailOrder, RetailOrderDetail } from '@/core/contracts/retail';
import { createOrderRecord } from '@/features/orders/orderRecord';

const order = (status: RetailOrder['status'], version: number) => ({ status, version }) as RetailOrder;
const detail = (...of: Parameters<typeof order>) =>
  ({ order: order(...of), allowedActions: ['cancel'] }) as Partial<RetailOrderDetail> as RetailOrderDetail;

test('a late answer does not undo what the customer has changed', async () => {
  const record = createOrderRecord();
  const status = () => record.store.getState().detail?.order.status;
  await record.read(async () => detail('unpaid', 1));

  // This read starts before the change, so its answer is dropped even though its version 1 equals
  // the known one.
  const slow = record.read(async () => detail('unpaid', 1));
  record.change(order('cancelled', 1));
  expect(record.store.getState().detail?.allowedActions).toEqual([]);
  await slow;
  expect(status()).toBe('cancelled');

  await record.read(async () => detail('closed', 2));
  // Version 1 is below the known 2, so the order stays closed.
  await record.read(async () => detail('cancelled', 1));
  expect(status()).toBe('closed');
});
