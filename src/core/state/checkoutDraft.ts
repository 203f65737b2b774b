import { createStore } from 'zustand/vanilla';
import { singleFlight } from '@/core/async/singleFlight';
import type { CheckoutSnapshot, PaidOrder } from '@/core/contracts/checkout';
import { defaultSnapshot, restoreSnapshot, toSnapshot } from '@/core/rules/checkoutSnapshot';
import { commitChange, hydrateStore } from '@/core/state/persistedStore';
import { createPersistenceCoordinator, type PersistenceError } from '@/core/state/persistence';
import { createMemoryStorage, type KeyValueStorage } from '@/core/state/storage';

export const CHECKOUT_STORAGE_KEY = 'velmora.checkout';

export type CheckoutDraft = Omit<CheckoutSnapshot, 'version'>;

type CheckoutState = CheckoutSnapshot & {
  hasHydrated: boolean;
  persistenceError: PersistenceError | null;
  hydrate(): Promise<void>;
  replace(draft: CheckoutDraft): Promise<void>;
  /** Only the checkout service calls this. */
  change(changes: Partial<CheckoutDraft>): Promise<void>;
  /** Starts a new draft. The sent and the paid orders stay, also those of other customers. */
  resetDraft(next?: Partial<CheckoutDraft>): Promise<void>;
  /** Deletes the addresses of everybody else, except those of sent orders: without them, their customers would order twice. */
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
      change: (changes) => keep({ ...get(), ...changes }),
      resetDraft(next) {
        const { orders, sent } = toSnapshot(get());
        return keep({ ...defaultSnapshot(), orders, sent, ...next });
      },
      async keepOnlyAddressesOf(customerId) {
        const { orders: paid, sent, ...now } = get();
        const draft = now.ownerCustomerId === customerId ? now : defaultSnapshot();
        const orders = paid.map((order) => (order.customerId === customerId ? order : { ...order, address: undefined }));
        await keep({ ...draft, orders, sent });
      },
      findOrder: (id, customerId) => get().orders.find((order) => order.id === id && order.customerId === customerId),
    };
  });
}

/** These fields can be missing in a snapshot. Then the old values must go. */
const ABSENT = {
  cartConsumedOrderId: undefined,
  isSent: undefined,
  agreementAcceptance: undefined,
  sent: undefined,
};

/** The app ended during a payment: the customer reviews the same order again, with the same key. */
function restoreDraft(value: unknown) {
  const snapshot = restoreSnapshot(value);
  if (snapshot?.step !== 'paying') return snapshot && { fields: snapshot };
  const fields: CheckoutSnapshot = { ...snapshot, step: 'review', error: 'PAYMENT_INTERRUPTED' };
  return { fields, rewrite: fields };
}
