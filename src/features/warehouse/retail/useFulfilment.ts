/*
 * Keeps one fulfilment object for a mounted component, subscribes to its store and returns both,
 * so that the page can render the state and call the object.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { mobileSessionStore } from '@/backend/app/session';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { RETAIL_FULFILLMENT_POLL_INTERVAL_MS } from '@/core/rules/fulfilment';
import { createUnsettled } from '@/features/payments/unsettled';
import { createFulfilment, isMoving } from '@/features/warehouse/retail/fulfilment';
import { useOnReturn } from '@/ui/hooks/useOnFocus';
import { usePoll } from '@/ui/hooks/usePoll';

/** The bought items and shipments, kept up to date while the page is visible. */
export function useFulfilment(retail: RetailOrderRepository) {
  // State keeps the same object across renders, and with it the customer id that is read here.
  const [fulfilment] = useState(() => {
    const { customerId } = mobileSessionStore.getState();
    return createFulfilment(retail, (itemId) => createUnsettled(`storage ${itemId}`, customerId));
  });
  const state = useStore(fulfilment.store);
  useEffect(() => {
    fulfilment.open();
    void fulfilment.load();
    // React calls this without a receiver, so `close` must work without `this`.
    return fulfilment.close;
  }, [fulfilment]);
  useOnReturn(() => void fulfilment.load());
  // Polling stops as soon as a render sees a state for which `isMoving` is false.
  usePoll(() => fulfilment.load(true), { every: RETAIL_FULFILLMENT_POLL_INTERVAL_MS, enabled: isMoving(state) });
  return { fulfilment, state };
}
