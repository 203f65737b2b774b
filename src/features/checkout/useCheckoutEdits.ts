import type { SessionStore } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';
import { type CheckoutEdits, loadCheckoutEdits, saveCheckoutEdits } from '@/core/state/checkoutEdits';
import { useLoad } from '@/ui/hooks/useLoad';

type Choices = Omit<CheckoutEdits, 'ownerCustomerId'>;

const NONE: Choices = { services: {}, notes: {} };

/** The customer's services and notes at checkout, stored on the phone. */
export function useCheckoutEdits(storage: KeyValueStorage, sessionStore: SessionStore, customerId: string) {
  const kept = useLoad(['checkout-edits'], () => loadCheckoutEdits(storage, customerId), { on: 'open' });
  const { services, notes, endedBy } = kept.data ?? NONE;
  const show = (choices: Choices) => kept.replace({ ownerCustomerId: customerId, ...choices });

  function requireOwner() {
    if (sessionStore.getState().customerId !== customerId) throw new Error('CHECKOUT_OWNER_CHANGED');
  }

  return {
    services,
    notes,
    loading: kept.loading,
    failed: kept.failed,

    /** Invalid data stays invalid, so the customer starts without choices. A failed read is tried again. */
    retry() {
      const isDamaged = kept.error instanceof Error && kept.error.message === 'INVALID_CHECKOUT_EDITS';
      if (isDamaged) show(NONE);
      else kept.retry();
    },

    /** Shows the change only after it was stored. */
    async change(change: Partial<Choices>): Promise<void> {
      const next = { services, notes, endedBy, ...change };
      requireOwner();
      await saveCheckoutEdits(storage, customerId, next);
      requireOwner();
      show(next);
    },
  };
}
