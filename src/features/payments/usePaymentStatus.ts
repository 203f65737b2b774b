/*
 * Joins the status checks to the life of a page: they start when the page is enabled or gets the
 * focus, wait in the background and stop when it closes. `resume` sends the customer to the
 * provider under the payment guard, and a new series of checks follows.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { mobileRepositories } from '@/backend/app/repositories';
import { openMobilePayment } from '@/features/payments/hostedCheckout';
import { continueAtProvider, type PaymentNames, readPayment } from '@/features/payments/paymentStatus';
import { createStatusChecks } from '@/features/payments/statusChecks';
import { payOnce } from '@/features/payments/paymentGuard';
import { usePaymentGuard } from '@/features/payments/usePaymentGuard';
import { useForeground } from '@/ui/hooks/useForeground';
import { useOnFocus } from '@/ui/hooks/useOnFocus';

type Sources = {
  paymentsRepository?: typeof mobileRepositories.payments;
  retailRepository?: typeof mobileRepositories.retail;
};

/** Checks a payment while its page is open. `resume` opens the provider's page again. */
export function usePaymentStatus(
  names: PaymentNames,
  enabled: boolean,
  { paymentsRepository: payments = mobileRepositories.payments, retailRepository: retail = mobileRepositories.retail }: Sources,
) {
  const guard = usePaymentGuard(payments, retail);
  // Created once, so the checks keep the names and repositories of the first render.
  const [checks] = useState(() => createStatusChecks(() => readPayment(names, { payments, retail })));
  const payment = useStore(checks.store, ({ result }) => result?.payment);
  const failed = useStore(checks.store, (state) => state.failed);
  const [resuming, setResuming] = useState(false);

  const inFront = useForeground();
  useEffect(() => {
    if (!enabled) return undefined;
    checks.start();
    return () => checks.stop();
  }, [checks, enabled]);
  // On opening, this runs after `start`, whose check is still under way, so it causes no second
  // read.
  useEffect(() => checks.setInFront(inFront), [checks, inFront]);
  useOnFocus(() => {
    if (enabled) checks.start();
  });

  async function resume(): Promise<void> {
    if (!payment || !payments.getCheckout) return;
    await payOnce(guard, {
      show({ busy }) {
        setResuming(busy);
        // The customer may have paid meanwhile, so the checks begin again with a fresh count.
        if (!busy) checks.start();
      },
      run: (step) => continueAtProvider(payment.id, names.orderId, { payments, openCheckout: openMobilePayment, step }),
      explain: async () => checks.fail(),
    });
  }

  // A failure blocks `resume` until a check succeeds, because `start` doesn't reset `failed`.
  return { checks, resume: () => void resume(), resuming, canResume: !resuming && !failed };
}
