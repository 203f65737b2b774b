import type { CheckoutStore } from '@/core/state/checkoutDraft';
import type { SessionStore } from '@/core/state/session';

export type CheckoutAttempt = ReturnType<typeof beginAttempt>;

/** One run of confirm or submit. It counts until the session changes, or whose draft it is, or the draft's key. */
export function beginAttempt(checkoutStore: CheckoutStore, sessionStore: SessionStore) {
  const { customerId, sessionId } = sessionStore.getState();
  const { ownerCustomerId, ...draft } = checkoutStore.getState();
  let { idempotencyKey } = draft;

  let isSameSession = true;
  const end = sessionStore.subscribe((now) => {
    // a customer who left and came back is in another session, even under the same name
    if (now.customerId !== customerId || now.sessionId !== sessionId) isSameSession = false;
  });

  function isCurrent() {
    const now = checkoutStore.getState();
    return isSameSession && now.ownerCustomerId === ownerCustomerId && now.idempotencyKey === idempotencyKey;
  }

  function requireCurrent() {
    if (!isCurrent()) throw new Error('CHECKOUT_OWNER_CHANGED');
  }

  return {
    isCurrent,
    requireCurrent,
    /** Every wait goes through here, so that nothing goes on for a customer who has left. */
    async whileCurrent<T>(answer: Promise<T>): Promise<T> {
      const value = await answer;
      requireCurrent();
      return value;
    },
    /** The draft is about to get this key from the attempt itself. */
    goOnUnder(newKey: string) {
      idempotencyKey = newKey;
    },
    end,
  };
}
