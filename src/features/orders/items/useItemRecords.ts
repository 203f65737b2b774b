import { useState } from 'react';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { useLoad } from '@/ui/hooks/useLoad';
import { usePoll } from '@/ui/hooks/usePoll';

const EVERY = { every: 15_000 };

export function useItemRecords(orderId: string, repository: RetailOrderRepository, warehouse?: WarehouseRepository) {
  const [turn, setTurn] = useState(0);
  const executions = useLoad(['item executions', orderId, turn], async () => repository.listItemExecutions?.(orderId) ?? []);
  usePoll(executions.reload, EVERY);

  const results = useLoad(['item results', orderId, turn], async () => {
    const [evidence, deliveries] = await Promise.allSettled([
      warehouse?.getOrderEvidence?.(orderId) ?? [],
      repository.listServiceDeliveries?.(orderId) ?? [],
    ]);
    return {
      evidence: evidence.status === 'fulfilled' ? evidence.value : [],
      deliveries: deliveries.status === 'fulfilled' ? deliveries.value : [],
      isPartial: evidence.status === 'rejected' || deliveries.status === 'rejected',
    };
  });
  usePoll(results.reload, EVERY);

  /** Removes everything and loads it again. */
  const refresh = () => setTurn((last) => last + 1);
  return { executions, results: results.data ?? NONE, refresh };
}

const NONE = { evidence: [], deliveries: [], isPartial: false };
