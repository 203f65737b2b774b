import type { CheckoutStore } from '@/core/state/checkoutDraft';
import type { SessionStore } from '@/core/state/session';

export type CheckoutAttempt = ReturnType<typeof beginAttempt>;

/** One run of confirm or submit. It stops being current when the session, the draft's owner or the draft's key changes. */
export function beginAttempt(checkoutStore: CheckoutStore, sessionStore: SessionStore) {
  const { customerId, sessionId } = sessionStore.getState();
  const { ownerCustomerId, ...draft } = checkoutStore.getState();
  let { idempotencyKey } = draft;

  let isSameSession = true;
  const end = sessionStore.subscribe((now) => {
    // a customer who signs out and in again has a new session, even with the same id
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
    /** Use this for every wait, so that nothing continues for a customer who has signed out. */
    async whileCurrent<T>(answer: Promise<T>): Promise<T> {
      const value = await answer;
      requireCurrent();
      return value;
    },
    /** Call this before the attempt itself gives the draft a new key. */
    changeKey(newKey: string) {
      idempotencyKey = newKey;
    },
    end,
  };
}

/** Waits for an answer, and throws when another customer has signed in. */
export function whileSignedIn(sessionStore: SessionStore): CheckoutAttempt['whileCurrent'] {
  const { customerId } = sessionStore.getState();
  return async (answer) => {
    const value = await answer;
    if (sessionStore.getState().customerId !== customerId) throw new Error('CHECKOUT_OWNER_CHANGED');
    return value;
  };
}
