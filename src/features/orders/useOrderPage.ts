import { useState } from 'react';
import { useStore } from 'zustand';
import type { RetailOrderRepository, RetailOrderStatus } from '@/core/contracts/retail';
import { createOrderRecord } from '@/features/orders/orderRecord';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';
import { usePoll } from '@/ui/hooks/usePoll';

const CHANGING_STATUSES: readonly RetailOrderStatus[] = ['unpaid', 'paid', 'fulfilling', 'shipped', 'refunding'];

export function useOrderPage(orderId: string, repository: RetailOrderRepository) {
  const [record] = useState(createOrderRecord);
  const detail = useStore(record.store, (state) => state.detail);
  const reading = useLoad(['order', orderId], () => record.read(() => repository.get(orderId)), { on: 'focus' });
  const isChanging = detail !== undefined && CHANGING_STATUSES.includes(detail.order.status);
  usePoll(reading.reload, { every: 5000, enabled: isChanging });

  const extras = useLoad(['order notes', orderId], async () => {
    const [notes, context] = await Promise.all([
      repository.listInstructions?.(orderId) ?? [],
      repository.getCheckoutContext?.(orderId),
    ]);
    return { notes, context };
  });

  const change = useCommand(async (action: 'cancel' | 'refund') => {
    if (!detail) return;
    const { id, version } = detail.order;
    try {
      const order = await repository[action]?.({ orderId: id, expectedVersion: version });
      if (order) record.change(order);
    } finally {
      // also after an error: perhaps only the answer was lost, or the order has changed
      void reading.reload();
    }
  });

  return { detail, reading, extras, change };
}
