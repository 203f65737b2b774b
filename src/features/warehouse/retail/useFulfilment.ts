import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { RETAIL_FULFILLMENT_POLL_INTERVAL_MS } from '@/core/rules/fulfilment';
import { createFulfilment, isMoving } from '@/features/warehouse/retail/fulfilment';
import { useOnReturn } from '@/ui/hooks/useOnFocus';
import { usePoll } from '@/ui/hooks/usePoll';

/** The bought items and shipments, kept up to date while the page is visible. */
export function useFulfilment(retail: RetailOrderRepository) {
  const [fulfilment] = useState(() => createFulfilment(retail));
  const state = useStore(fulfilment.store);
  useEffect(() => void fulfilment.load(), [fulfilment]);
  useOnReturn(() => void fulfilment.load());
  usePoll(fulfilment.load, { every: RETAIL_FULFILLMENT_POLL_INTERVAL_MS, enabled: isMoving(state) });
  return { fulfilment, state };
}
