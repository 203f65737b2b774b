/*
 * Holds the cart in a store and keeps a copy on the phone. Each change runs through `keep`, which
 * reads a cart that couldn't be read before, calculates the new entries, shows them and then
 * writes the snapshot. `clear` goes its own way, since it needs nothing of the old cart. `hydrate`
 * brings the stored text back through `restoreCartSnapshot`, which accepts a cart as a whole or
 * not at all. The rules for single entries come from `cartEntries`, and what they throw reaches
 * the caller.
 */
import { createStore } from 'zustand/vanilla';
import type {
  CartEntry,
  CartLine,
  CartPriceUpdate,
  CartSnapshot,
  LegacyCartItem,
  NewCartLine,
  PurchasedLine,
} from '@/core/contracts/cart';
import { singleFlight } from '@/core/async/singleFlight';
import {
  isStorableEntry,
  withItem,
  withLine,
  withoutLine,
  withoutPurchased,
  withPrices,
  withQuantity,
  withToggled,
} from '@/core/rules/cartEntries';
import { createPersistenceCoordinator, migratePersistedState, type PersistenceError } from '@/core/state/persistence';
import { commitChange, hydrateStore, isUnread, retryUnreadStores } from '@/core/state/persistedStore';
import { createMemoryStorage, type KeyValueStorage } from '@/core/state/storage';

/**
 * Carts on phones are found under this key, so another value would leave them behind.
 */
export const CART_STORAGE_KEY = 'velmora.cart';

export type CartState = CartSnapshot & {
  /** `cart` in two parts: the lines that can be bought, and the entries of the older cart. */
  lines: CartLine[];
  /**
   * Entries without a `sku`. They name a product but no option, price or stock.
   */
  legacyItems: LegacyCartItem[];
  hasHydrated: boolean;
  persistenceError: PersistenceError | null;
  hydrate(): Promise<void>;
  add(line: NewCartLine): Promise<void>;
  remove(productId: string, sku: string): Promise<void>;
  setQuantity(productId: string, sku: string, quantity: number): Promise<void>;
  toggleSelected(productId: string, sku: string): Promise<void>;
  applyCoupon(code: string | null): Promise<void>;
  refreshPrices(updates: CartPriceUpdate[]): Promise<void>;
  /** Without a list, removes all selected lines. Only the server's cart uses the order's id. */
  clearPurchased(purchased?: PurchasedLine[], checkoutOrderId?: string): Promise<void>;
  clear(): Promise<void>;
  /**
   * This action and the next two know only a product. `setSelected` and `removeItem` therefore
   * affect all its options, older entries included.
   */
  addItem(productId: string, quantity: number): Promise<void>;
  setSelected(productId: string, selected: boolean): Promise<void>;
  removeItem(productId: string): Promise<void>;
};

export type CartStore = ReturnType<typeof createCartStore>;

/** The customer's cart on the phone. When there is a server cart, `connectCloudCart` replaces the actions for lines. */
export function createCartStore(storage: KeyValueStorage = createMemoryStorage()) {
  return createStore<CartState>()((set, get) => {
    const writes = createPersistenceCoordinator((persistenceError) => set({ persistenceError }));

    // The change is calculated before it is committed: an invalid change must not stop a running restore.
    async function keep(work: () => Partial<CartSnapshot>) {
      // Must come before `work`. A change calculated from the empty cart on screen would otherwise
      // replace the stored one that wasn't read yet.
      if (isUnread(writes)) await retryUnreadStores(writes);
      // May throw, for example for a quantity of 0. Nothing has been shown or written by then.
      const changed = work();
      // A new cart brings its two parts along. A coupon alone leaves the entries as they are.
      const shown = changed.cart ? cartContents(changed.cart) : changed;
      await commitChange(writes, () => {
        set({ ...shown, hasHydrated: true });
        // Made right after `set`, not when the write begins, so each write contains the state of
        // its own change even if others follow while it waits.
        const text = JSON.stringify(snapshotOf(get()));
        return () => storage.setItem(CART_STORAGE_KEY, text);
      });
    }

    return {
      version: 2,
      ...cartContents([]),
      couponCode: null,
      hasHydrated: false,
      persistenceError: null,

      hydrate: singleFlight(() =>
        hydrateStore<CartSnapshot>({
          key: CART_STORAGE_KEY,
          storage,
          writes,
          markRestored: () => set({ hasHydrated: true }),
          show: ({ cart, couponCode } = EMPTY, persistenceError) =>
            set({ ...cartContents(cart), couponCode, persistenceError, hasHydrated: true }),
          restore: restoreCartSnapshot,
        }),
      ),

      // `get()` is called inside the function, so it sees the cart after a repeated read. The
      // other actions do the same.
      add: async (line) => keep(() => ({ cart: withLine(get().cart, line) })),
      remove: async (productId, sku) => keep(() => ({ cart: withoutLine(get().cart, { productId, sku }) })),
      setQuantity: async (productId, sku, quantity) =>
        keep(() => ({ cart: withQuantity(get().cart, { productId, sku }, quantity) })),
      toggleSelected: async (productId, sku) => keep(() => ({ cart: withToggled(get().cart, { productId, sku }) })),
      // " save10 " becomes "SAVE10". Spaces alone leave an empty text, which becomes null.
      applyCoupon: async (code) => keep(() => ({ couponCode: code?.trim().toUpperCase() || null })),
      refreshPrices: async (updates) => keep(() => ({ cart: withPrices(get().cart, updates) })),
      clearPurchased: async (purchased) => keep(() => ({ cart: withoutPurchased(get().cart, purchased) })),

      async clear() {
        const empty = () => {
          set({ ...cartContents([]), couponCode: null, hasHydrated: true });
          // Removes the key instead of storing an empty snapshot, so the next start finds nothing.
          return () => storage.removeItem(CART_STORAGE_KEY);
        };
        await commitChange(writes, empty, { replaces: true });
      },

      addItem: async (productId, quantity) => keep(() => ({ cart: withItem(get().cart, productId, quantity) })),
      setSelected: async (productId, selected) =>
        keep(() => ({ cart: get().cart.map((entry) => (entry.productId === productId ? { ...entry, selected } : entry)) })),
      removeItem: async (productId) => keep(() => ({ cart: get().cart.filter((entry) => entry.productId !== productId) })),
    };
  });
}

/** The number on the badges: the quantities of all lines, selected or not. */
export const cartCount = ({ lines, legacyItems }: Pick<CartState, 'lines' | 'legacyItems'>): number =>
  [...lines, ...legacyItems].reduce((count, { quantity }) => count + quantity, 0);

/** The cart with its two parts. They always change together. */
export const cartContents = (cart: CartEntry[]) => ({
  cart,
  lines: cart.filter((entry) => 'sku' in entry),
  legacyItems: cart.filter((entry) => !('sku' in entry)),
});

/**
 * Shown when there are no stored fields to show.
 */
const EMPTY: CartSnapshot = { version: 2, cart: [], couponCode: null };

/**
 * Undefined means that the stored value is no valid cart.
 */
function restoreCartSnapshot(value: unknown) {
  // `Object` makes null readable like an empty object, which then fails the version check. A cart
  // without a coupon field gets null.
  const { version, cart, couponCode = null } = Object(migratePersistedState(value)) as Record<string, unknown>;
  const isCoupon = couponCode === null || typeof couponCode === 'string';
  if (version !== 2 || !isCoupon || !Array.isArray(cart) || !cart.every(isStorableEntry)) return undefined;

  // lines in yuan have the marketplace's prices, not ours
  const kept = cart.filter((entry) => !('sku' in entry && entry.currency === 'CNY'));
  const fields = snapshotOf({ cart: kept, couponCode });
  // A cart of the first layout is written back in the new one. If only lines in yuan were dropped,
  // the stored text stays until the next change.
  return { fields, rewrite: Object(value).version === 1 ? fields : undefined };
}

/**
 * Used for writing and for restoring, so unknown fields get into neither the storage nor the
 * restored cart.
 */
const snapshotOf = ({ cart, couponCode }: Pick<CartSnapshot, 'cart' | 'couponCode'>): CartSnapshot => ({
  version: 2,
  cart: cart.map(storedEntry),
  couponCode,
});

/** Copies the known fields, always in the same order. */
function storedEntry(entry: CartEntry): CartEntry {
  const { productId, quantity, selected } = entry;
  // An older entry keeps its three fields. Adding a `sku` key, even an undefined one, would make
  // `cartContents` count it as a line.
  if (!('sku' in entry)) return { productId, quantity, selected };
  return {
    productId,
    catalogSkuId: entry.catalogSkuId,
    sku: entry.sku,
    title: entry.title,
    imageUrl: entry.imageUrl,
    imageKey: entry.imageKey,
    variantName: entry.variantName,
    variantValue: entry.variantValue,
    unitPriceMinor: entry.unitPriceMinor,
    referencePriceCnyMinor: entry.referencePriceCnyMinor,
    currency: entry.currency || undefined,
    quantity,
    available: entry.available,
    stockKnown: entry.stockKnown,
    unavailable: entry.unavailable,
    shopName: entry.shopName,
    sourcePlatform: entry.sourcePlatform,
    note: entry.note,
    mediaIds: entry.mediaIds,
    selected,
  };
}
