/*
 * Ties one fulfillment object to the life of a component: it is opened and loaded on mount, loaded
 * again on return and by polling, and closed on unmount.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { mobileSessionStore } from '@/backend/app/session';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { RETAIL_FULFILLMENT_POLL_INTERVAL_MS } from '@/core/rules/fulfillment';
import { createUnsettled } from '@/features/payments/unsettled';
import { createFulfillment, isMoving } from '@/features/warehouse/retail/fulfillment';
import { useOnReturn } from '@/ui/hooks/useOnFocus';
import { usePoll } from '@/ui/hooks/usePoll';

/** The bought items and shipments, kept up to date while the page is visible. */
export function useFulfillment(retail: RetailOrderRepository) {
  // The object is made once for each mount, so a later `retail` or customer id doesn't reach it.
  const [fulfillment] = useState(() => {
    const { customerId } = mobileSessionStore.getState();
    return createFulfillment(retail, (itemId) => createUnsettled(`storage ${itemId}`, customerId));
  });
  const state = useStore(fulfillment.store);
  useEffect(() => {
    // This comes before `load` and undoes an earlier `close`, because React can run the effect
    // again, as in strict mode.
    fulfillment.open();
    void fulfillment.load();
    return fulfillment.close;
  }, [fulfillment]);
  useOnReturn(() => void fulfillment.load());
  usePoll(() => fulfillment.load(true), { every: RETAIL_FULFILLMENT_POLL_INTERVAL_MS, enabled: isMoving(state) });
  return { fulfillment, state };
}
