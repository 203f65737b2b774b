/*
 * Pays an order through a command that keeps the result under the idempotency key. The payment id
 * is derived from the order id, so it needs no counter.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { command, type Wait } from '@/backend/mock/frame';
import type { CheckoutRepository } from '@/core/contracts/checkout';

export function createCheckoutRepository(database: MockDatabase, wait: Wait): CheckoutRepository {
  return {
    pay: ({ orderId, idempotencyKey }) =>
      command(
        database.commandResults,
        idempotencyKey,
        () => ({ paymentId: `payment_${orderId}`, status: 'succeeded' as const }),
        { wait },
      ),
  };
}
