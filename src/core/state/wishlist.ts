/*
 * Keeps a list of product ids in memory and stores it after each change. The restore and the
 * writes share one coordinator, which reports its errors into `persistenceError`. A change is
 * shown before it is stored, and a toggle first reads a list again that couldn't be read before.
 */
import { createStore } from 'zustand/vanilla';
import { singleFlight } from '@/core/async/singleFlight';
import { createPersistenceCoordinator, type PersistenceError } from '@/core/state/persistence';
import { commitChange, hydrateStore, isUnread, retryUnreadStores } from '@/core/state/persistedStore';
import { createMemoryStorage, type KeyValueStorage } from '@/core/state/storage';

export const WISHLIST_STORAGE_KEY = 'velmora.wishlist';

type WishlistState = {
  version: 1;
  /** In the order in which they were added. */
  productIds: string[];
  persistenceError: PersistenceError | null;
  hydrate(): Promise<void>;
  toggle(productId: string): Promise<void>;
  has(productId: string): boolean;
  clear(): Promise<void>;
};

export type WishlistStore = ReturnType<typeof createWishlistStore>;

/** The products on the wishlist of this phone. All customers of the phone share it. */
export function createWishlistStore(storage: KeyValueStorage = createMemoryStorage()) {
  return createStore<WishlistState>()((set, get) => {
    const writes = createPersistenceCoordinator((persistenceError) => set({ persistenceError }));

    return {
      version: 1,
      productIds: [],
      persistenceError: null,

      hydrate: singleFlight(() =>
        hydrateStore<string[]>({
          key: WISHLIST_STORAGE_KEY,
          storage,
          writes,
          // This state has no `hasHydrated`: whoever needs the restored list waits for the promise
          // of `hydrate`.
          markRestored: () => {},
          show: (productIds = [], persistenceError) => set({ productIds, persistenceError }),
          restore: restoreProductIds,
        }),
      ),

      async toggle(productId) {
        if (!productId) throw new Error('INVALID_PRODUCT_ID');
        // Otherwise 'b' would be added to an empty list, and writing [b] would destroy a stored
        // [a].
        if (isUnread(writes)) await retryUnreadStores(writes);
        // Read after the wait, to include what it has restored. From [a, b], toggling 'a' gives
        // [b], and toggling it again gives [b, a], because a new id goes to the end.
        const others = get().productIds.filter((id) => id !== productId);
        const productIds = get().has(productId) ? others : [...others, productId];
        await commitChange(writes, () => {
          set({ productIds });
          return () => storage.setItem(WISHLIST_STORAGE_KEY, JSON.stringify({ version: 1, productIds }));
        });
      },

      // Looks at the list at the time of the call, so a `has` taken from an older state still
      // answers correctly.
      has: (productId) => get().productIds.includes(productId),

      // Doesn't need the old list, so unlike `toggle` it doesn't try to read it again.
      async clear() {
        const empty = () => {
          set({ productIds: [] });
          return () => storage.removeItem(WISHLIST_STORAGE_KEY);
        };
        await commitChange(writes, empty, { replaces: true });
      },
    };
  });
}

/**
 * `Object` turns null into an empty object, which then fails the version check instead of
 * throwing. The set keeps the first place of each id.
 */
function restoreProductIds(value: unknown) {
  const { version, productIds } = Object(value) as Record<string, unknown>;
  const isList = Array.isArray(productIds) && productIds.every((id) => typeof id === 'string');
  return version === 1 && isList ? { fields: [...new Set<string>(productIds)] } : undefined;
}
