import { useLayoutEffect, useState } from 'react';
import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { createPaymentGuard, type PaymentGuard } from '@/features/payments/paymentGuard';

/**
 * The guard of a screen on which money moves. The values name what it works with, such as the order's id and its
 * repository: they must be the same ones at every redraw, for with any new one all that is under way is dropped.
 */
export function usePaymentGuard(...values: unknown[]): PaymentGuard {
  const customerId = useAccountStore(mobileSessionStore, (state) => state.customerId);
  const sessionId = useAccountStore(mobileSessionStore, (state) => state.sessionId);
  const [screen] = useState(createPaymentGuard);
  // after every redraw, and before anything of it can be pressed
  useLayoutEffect(() => screen.watch([...values, customerId, sessionId]));
  useLayoutEffect(() => {
    screen.open();
    return () => screen.close();
  }, [screen]);
  return screen.guard;
}
