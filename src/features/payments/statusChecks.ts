import { createStore } from 'zustand/vanilla';
import { createLatest, type Ticket } from '@/core/async/latest';
import { paymentNeedsStatusCheck } from '@/core/rules/money';
import type { CheckedPayment } from '@/features/payments/paymentStatus';

const MOST_OPEN_RESULTS = 30;

type StatusChecks = {
  /** The result of the last successful check. */
  result?: CheckedPayment;
  failed: boolean;
  /** The payment was still open after the last check, so the checks have stopped. The customer can start them again. */
  paused: boolean;
  /** True until the first check of a series has ended. */
  loading: boolean;
};

/** Reads a payment every two seconds, until it is no longer open or the number of checks is reached. */
export function createStatusChecks(read: () => Promise<CheckedPayment>, pause = 2000) {
  const store = createStore<StatusChecks>()(() => ({ failed: false, paused: false, loading: false }));
  const latest = createLatest();
  let series: Ticket | undefined;
  let isChecking = false;
  let isInFront = true;
  let openResults = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function check(): Promise<void> {
    const mine = series;
    if (!mine?.isCurrent() || isChecking) return;
    isChecking = true;
    clearTimeout(timer);
    const result = await read().catch(() => undefined);
    if (!mine.isCurrent()) return;
    isChecking = false;
    if (!result) return store.setState({ failed: true, loading: false });
    const isOpen = paymentNeedsStatusCheck(result.payment);
    if (isOpen) openResults += 1;
    const paused = isOpen && openResults >= MOST_OPEN_RESULTS;
    store.setState({ result, paused, failed: false, loading: false });
    if (isOpen && !paused && isInFront) timer = setTimeout(() => void check(), pause);
  }

  function stop(): void {
    latest.close();
    clearTimeout(timer);
  }

  return {
    store,
    /** Starts a new series of checks. */
    start(): void {
      stop();
      series = latest.begin();
      isChecking = false;
      openResults = 0;
      store.setState({ loading: true });
      void check();
    },
    stop,
    /** Pauses in the background, and checks at once when the customer returns, because they have probably just paid. */
    setInFront(inFront: boolean): void {
      isInFront = inFront;
      if (!inFront) return clearTimeout(timer);
      openResults = 0;
      void check();
    },
    fail: () => store.setState({ failed: true }),
  };
}
