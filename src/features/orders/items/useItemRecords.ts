import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { useLoad } from '@/ui/hooks/useLoad';
import { usePoll } from '@/ui/hooks/usePoll';

const RENEWED_EVERY = 15_000;

type Sources = {
  orderId: string;
  /** When it changes, the records are read again at once. */
  orderVersion?: number;
  /** Then nobody works on the items any more, and the records aren't read again and again. */
  isOver: boolean;
  repository: RetailOrderRepository;
  warehouse?: WarehouseRepository;
};

/**
 * What the shop and the warehouse have recorded about the items of an order. When a
 * later answer fails, the last one stays, so that no photo disappears while the customer looks at it.
 */
export function useItemRecords({ orderId, orderVersion, isOver, repository, warehouse }: Sources) {
  const [turn, setTurn] = useState(0);
  const key = [orderId, turn];
  const executions = useLoad(['item executions', ...key], async () => repository.listItemExecutions?.(orderId) ?? []);
  const evidence = useLoad(['item evidence', ...key], async () => warehouse?.getOrderEvidence?.(orderId) ?? []);
  const deliveries = useLoad(['service results', ...key], async () => repository.listServiceDeliveries?.(orderId) ?? []);
  const records = [executions, evidence, deliveries];
  const renew = () => Promise.all(records.map(({ reload }) => reload()));
  usePoll(renew, { every: RENEWED_EVERY, enabled: !isOver });
  const readVersion = useRef(orderVersion);
  const renewFor = useEffectEvent((version?: number) => {
    if (readVersion.current !== version) void renew();
    readVersion.current = version;
  });
  useEffect(() => renewFor(orderVersion), [orderVersion]);

  return {
    executions,
    evidence: evidence.data ?? [],
    deliveries: deliveries.data ?? [],
    isPartial: Boolean(evidence.error || deliveries.error),
    /** Removes everything and loads it again. */
    refresh: () => setTurn((last) => last + 1),
  };
}
