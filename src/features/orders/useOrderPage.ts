import { useState } from 'react';
import { useStore } from 'zustand';
import type { RetailOrderRepository, RetailOrderStatus } from '@/core/contracts/retail';
import { createOrderRecord } from '@/features/orders/orderRecord';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';
import { usePoll } from '@/ui/hooks/usePoll';

const MOVING: readonly RetailOrderStatus[] = ['unpaid', 'paid', 'fulfilling', 'shipped', 'refunding'];

/** An order, read again while something happens to it, and what its customer can take back. */
export function useOrderPage(orderId: string, repository: RetailOrderRepository) {
  const [record] = useState(createOrderRecord);
  const detail = useStore(record.store, (state) => state.detail);
  const reading = useLoad(['order', orderId], () => record.read(() => repository.get(orderId)), { on: 'focus' });
  const isMoving = detail !== undefined && MOVING.includes(detail.order.status);
  usePoll(reading.reload, { every: 5000, enabled: isMoving });

  const extras = useLoad(['order notes', orderId], async () => {
    const [notes, context] = await Promise.all([
      repository.listInstructions?.(orderId) ?? [],
      repository.getCheckoutContext?.(orderId),
    ]);
    return { notes, context };
  });

  const change = useCommand(async (step: 'cancel' | 'refund') => {
    if (!detail) return;
    const { id, version } = detail.order;
    try {
      const order = await repository[step]?.({ orderId: id, expectedVersion: version });
      if (order) record.change(order);
    } finally {
      // also after a failure: the order may have moved on, or the step was taken and its answer was lost
      void reading.reload();
    }
  });

  return { detail, reading, extras, change };
}
