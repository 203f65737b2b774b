import { useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { ownerStore } from '@/core/state/owner';
import { createPaymentGuard, type PaymentGuard } from '@/features/payments/paymentGuard';

/**
 * The guard of a payment screen. `values` are what the screen works with, such as the order's id and the repository.
 * Pass the same objects at every redraw, because answers for an old object are ignored.
 */
export function usePaymentGuard(...values: unknown[]): PaymentGuard {
  // it stays the same when the backend has ended the session and the same customer signs in again
  const owner = useStore(ownerStore, (state) => state.owner);
  const [screen] = useState(createPaymentGuard);
  // in a layout effect, because it must run before the customer can press anything
  useLayoutEffect(() => screen.watch([...values, owner]));
  useLayoutEffect(() => {
    screen.open();
    return () => screen.close();
  }, [screen]);
  return screen.guard;
}
