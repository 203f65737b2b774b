/*
 * Loads an order, keeps it up to date and lets the customer cancel or refund it. Reads and changes
 * both go through one order record, and the page shows what that record holds, not what the
 * request returned. While the status can change by itself, the order is read again every five
 * seconds.
 */
import { useState } from 'react';
import { useStore } from 'zustand';
import { mobileCloudCart } from '@/backend/app/cart';
import type { RetailOrderRepository, RetailOrderStatus } from '@/core/contracts/retail';
import { ORDER_STATES } from '@/core/rules/retailStates';
import { createOrderRecord } from '@/features/orders/orderRecord';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';
import { usePoll } from '@/ui/hooks/usePoll';

export function useOrderPage(orderId: string, repository: RetailOrderRepository) {
  // Passing the function itself lets React create the record once, at the first render.
  const [record] = useState(createOrderRecord);
  const detail = useStore(record.store, (state) => state.detail);
  const reading = useLoad(['order', orderId], () => record.read(() => repository.get(orderId)));
  const isChanging = detail !== undefined && ORDER_STATES[detail.order.status].changesByItself;
  usePoll(reading.reload, { every: 5000, enabled: isChanging });

  // Notes and checkout context load apart from the order, so polling doesn't request them again. A
  // repository without these methods gives no notes and an undefined context.
  const extras = useLoad(['order notes', orderId], async () => {
    const [notes, context] = await Promise.all([
      repository.listInstructions?.(orderId) ?? [],
      repository.getCheckoutContext?.(orderId),
    ]);
    return { notes, context };
  });

  const [wanted, setWanted] = useState<Change>();
  const change = useCommand(
    async (action: Change) => {
      // Remembered before the request, because `hasFailed` needs to know which action went wrong.
      setWanted(action);
      if (!detail) return;
      const { id, version } = detail.order;
      const order = await repository[action]?.({ orderId: id, expectedVersion: version });
      // Shows the new status at once and makes the record ignore reads that were already under
      // way.
      if (order) record.change(order);
      // the items of a cancelled order are in the cart again
      if (action === 'cancel') void mobileCloudCart?.refresh().catch(() => {});
      // The change has emptied the allowed actions, so this read has to bring them back.
      void reading.reload();
    },
    { changes: { data: detail, reload: reading.reload }, worked: ({ order }, action) => RESULTS[action].includes(order.status) },
  );
  // who has paid in the meantime no longer wants to cancel
  const isWanted = wanted === 'refund' || detail?.allowedActions.includes('cancel');

  // A failed cancellation stops being reported once the order no longer allows cancelling. A
  // failed refund is still reported.
  return { detail, reading, extras, change, hasFailed: change.failure !== undefined && isWanted === true };
}

type Change = 'cancel' | 'refund';

const RESULTS: Record<Change, RetailOrderStatus[]> = { cancel: ['cancelled', 'closed'], refund: ['refunding', 'closed'] };
