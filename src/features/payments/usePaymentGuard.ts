import { useLayoutEffect, useState } from 'react';
import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { createPaymentGuard, type PaymentGuard } from '@/features/payments/paymentGuard';

/**
 * The guard of a payment screen. `values` are what the screen works with, such as the order's id and the repository.
 * Pass the same objects at every redraw, because answers for an old object are ignored.
 */
export function usePaymentGuard(...values: unknown[]): PaymentGuard {
  const customerId = useAccountStore(mobileSessionStore, (state) => state.customerId);
  const sessionId = useAccountStore(mobileSessionStore, (state) => state.sessionId);
  const [screen] = useState(createPaymentGuard);
  // in a layout effect, because it must run before the customer can press anything
  useLayoutEffect(() => screen.watch([...values, customerId, sessionId]));
  useLayoutEffect(() => {
    screen.open();
    return () => screen.close();
  }, [screen]);
  return screen.guard;
}
