import { createStore } from 'zustand/vanilla';
import { singleFlight } from '@/core/async/singleFlight';
import type { CheckoutSnapshot, PaidOrder, UnsettledDraft } from '@/core/contracts/checkout';
import { mayExist } from '@/core/rules/checkoutOrder';
import { defaultSnapshot, restoreSnapshot, toSnapshot } from '@/core/rules/checkoutSnapshot';
import { commitChange, hydrateStore } from '@/core/state/persistedStore';
import { createPersistenceCoordinator, type PersistenceError } from '@/core/state/persistence';
import { createMemoryStorage, type KeyValueStorage } from '@/core/state/storage';

export const CHECKOUT_STORAGE_KEY = 'velmora.checkout';

/** More lost answers would be a broken backend, and the phone must not fill up with them. */
const MAX_UNSETTLED = 20;

export type CheckoutDraft = Omit<CheckoutSnapshot, 'version'>;

type CheckoutState = CheckoutSnapshot & {
  hasHydrated: boolean;
  persistenceError: PersistenceError | null;
  hydrate(): Promise<void>;
  /** Only the checkout service calls this. */
  replace(draft: CheckoutDraft): Promise<void>;
  /**
   * Starts a new draft, or goes on with another one. The paid orders stay, also those of other customers. So does the last
   * draft if its order may exist: without its key, the same wish could become a second order.
   */
  resetDraft(next?: Partial<UnsettledDraft>): Promise<void>;
  /** Ends a draft whose order was placed and has left the cart. Without an id, there is no such order, or not any more. */
  settle(sent: UnsettledDraft, orderId: string | null): Promise<void>;
  /**
   * Deletes the addresses of everybody else. A draft whose order may exist stays whole: without it, its customer would
   * order and pay a second time.
   */
  keepOnlyAddressesOf(customerId: string | null): Promise<void>;
  findOrder(id: string, customerId: string): PaidOrder | undefined;
};

export type CheckoutStore = ReturnType<typeof createCheckoutStore>;

/**
 * The current checkout of this phone, for whichever customer. A draft whose parts contradict each other is refused when
 * it is written and when it is read.
 */
export function createCheckoutStore(storage: KeyValueStorage = createMemoryStorage()) {
  return createStore<CheckoutState>()((set, get) => {
    const writes = createPersistenceCoordinator((persistenceError) => set({ persistenceError }));

    async function keep(draft: CheckoutDraft) {
      const snapshot = restoreSnapshot({ ...draft, version: 1 });
      if (!snapshot) throw new Error('INVALID_CHECKOUT_SNAPSHOT');
      await commitChange(writes, () => {
        set({ ...ABSENT, ...snapshot, hasHydrated: true });
        const text = JSON.stringify(snapshot);
        return () => storage.setItem(CHECKOUT_STORAGE_KEY, text);
      });
    }

    return {
      ...defaultSnapshot(),
      hasHydrated: false,
      persistenceError: null,

      hydrate: singleFlight(() =>
        hydrateStore<CheckoutSnapshot>({
          key: CHECKOUT_STORAGE_KEY,
          storage,
          writes,
          markRestored: () => set({ hasHydrated: true }),
          show: (snapshot = defaultSnapshot(), persistenceError) =>
            set({ ...ABSENT, ...snapshot, persistenceError, hasHydrated: true }),
          restore: restoreDraft,
        }),
      ),

      replace: keep,
      resetDraft(next) {
        const { version: _version, orders, unsettled: others = [], ...last } = toSnapshot(get());
        const step = last.step === 'paying' ? 'review' : last.step;
        const unsettled = [{ ...last, step }, ...others].filter(
          (draft) => mayExist(draft) && draft.idempotencyKey !== next?.idempotencyKey,
        );
        return keep({ ...defaultSnapshot(), ...next, orders, unsettled: unsettled.slice(0, MAX_UNSETTLED) });
      },
      settle({ idempotencyKey }, orderId) {
        const { version: _version, unsettled = [], ...draft } = toSnapshot(get());
        const others = unsettled.filter((sent) => sent.idempotencyKey !== idempotencyKey);
        if (draft.idempotencyKey !== idempotencyKey) return keep({ ...draft, unsettled: others });
        if (!orderId) return keep({ ...defaultSnapshot(), orders: draft.orders, unsettled: others });
        const step = draft.step === 'succeeded' ? draft.step : 'confirmed';
        const placed = { step, repositoryOrderId: orderId, cartConsumedOrderId: orderId, isUnconfirmed: undefined } as const;
        return keep({ ...draft, ...placed, unsettled: others });
      },
      async keepOnlyAddressesOf(customerId) {
        const now = get();
        const isKept = now.ownerCustomerId === customerId || mayExist(now);
        const draft = isKept ? now : { ...defaultSnapshot(), unsettled: now.unsettled };
        const orders = now.orders.map((order) =>
          order.customerId === customerId || order.id === draft.orderId ? order : { ...order, address: undefined },
        );
        await keep({ ...draft, orders });
      },
      findOrder: (id, customerId) => get().orders.find((order) => order.id === id && order.customerId === customerId),
    };
  });
}

/** These fields can be missing in a snapshot. Then the old values must go. */
const ABSENT = {
  cartConsumedOrderId: undefined,
  isUnconfirmed: undefined,
  sentAt: undefined,
  agreementAcceptance: undefined,
  unsettled: undefined,
};

/** The app ended during a payment: the customer reviews the same order again, with the same key. */
function restoreDraft(value: unknown) {
  const snapshot = restoreSnapshot(value);
  if (snapshot?.step !== 'paying') return snapshot && { fields: snapshot };
  const fields: CheckoutSnapshot = { ...snapshot, step: 'review', error: 'PAYMENT_INTERRUPTED' };
  return { fields, rewrite: fields };
}
