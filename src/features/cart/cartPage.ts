import { createStore } from 'zustand/vanilla';
import type { CartLine } from '@/core/contracts/cart';
import type { CatalogRepository, Product, ProductDetail } from '@/core/contracts/catalog';
import { isRefused } from '@/core/rules/failure';
import type { CartStore } from '@/core/state/cart';
import { mobileWishlistStore } from '@/core/state/commerceStores';
import { type CartConnection, createCartChanges, findSimilar, saveToWishlist } from '@/features/cart/cartChanges';
import { productUrl } from '@/features/products/productUrl';
import { writeClipboard } from '@/platform/clipboard';

/** The result of the last change of quantity. */
type QuantityResult = 'updated' | 'failed' | 'minimum' | 'maximum';

type CartMessage = 'added' | 'copied' | 'saved';

/**
 * The lines that the customer has just selected or deselected.
 * The page shows this at once, before the cart has changed.
 */
export type CartChoice = { includes(line: CartLine): boolean; selected: boolean };

export type CartPageState = {
  busy: boolean;
  /** The error of the last action, with a function to try it again. */
  failure?: { error: unknown; retry(): void };
  choice?: CartChoice;
  /** A new quantity is late, and a page says so in place of the cart. */
  isUpdating: boolean;
  quantityResult?: QuantityResult;
  /** A price or a stock has changed since the customer saw it. */
  needsReview: boolean;
  message?: { name: CartMessage; turn: number };
  removed?: CartLine;
  /** The customer has just removed the last line. */
  isEmptied: boolean;
  shared?: CartLine;
  similar?: Product[];
  /** The line whose option is being changed. `turn` increases each time the sheet opens. */
  sheet: { turn: number; line?: CartLine };
};

type Sources = {
  cartStore: CartStore;
  link: CartConnection | null;
  catalog: Pick<CatalogRepository, 'getBySlug' | 'list'>;
  openSheet(product: ProductDetail): void;
  openCheckout(): void;
};

export type CartPage = ReturnType<typeof createCartPage>;

/** A change of quantity that takes longer covers the cart, and then for at least as long. A shorter cover would flicker. */
const LATE_MS = 500;

/** The state and the actions of the cart page. It is created again for every customer. */
export function createCartPage({ cartStore, link, catalog, openSheet, openCheckout }: Sources) {
  const changes = createCartChanges(cartStore, link);
  const store = createStore<CartPageState>()(() => ({
    busy: false,
    isUpdating: false,
    needsReview: false,
    isEmptied: false,
    sheet: { turn: 0 },
  }));
  const show = (state: Partial<CartPageState>) => store.setState(state);
  let isInView = true;

  /** Runs one action at a time. Presses during an action are ignored. */
  async function perform(action: () => Promise<unknown>): Promise<void> {
    const { busy, quantityResult } = store.getState();
    if (busy) return;
    // the message about a failed quantity retries the last action, so remove it when another action starts
    show({ busy: true, failure: undefined, quantityResult: quantityResult === 'failed' ? undefined : quantityResult });
    try {
      await action();
    } catch (error) {
      show({ failure: { error, retry: () => void perform(action) } });
    }
    show({ busy: false, choice: undefined });
  }

  const choose = (choice: CartChoice, tellCart: () => Promise<void>) =>
    perform(() => {
      show({ choice });
      return tellCart();
    });

  const say = (name: CartMessage) => show({ message: { name, turn: (store.getState().message?.turn ?? 0) + 1 } });

  /** Returns a function that ends the cover. */
  function coverWhenLate() {
    let cover: Promise<void> | undefined;
    const timer = setTimeout(() => {
      show({ isUpdating: true });
      cover = new Promise((resolve) => setTimeout(resolve, LATE_MS));
    }, LATE_MS);
    return async () => {
      clearTimeout(timer);
      await cover;
      show({ isUpdating: false });
    };
  }

  async function openOptions(slug: string, line?: CartLine) {
    const product = await catalog.getBySlug(slug);
    if (!isInView) return;
    show({ sheet: { turn: store.getState().sheet.turn + 1, line } });
    openSheet(product);
  }

  return {
    store,
    say,
    show,

    /** The cart has been loaded again, so an older failure is no longer true. */
    markLoaded() {
      const { busy, quantityResult } = store.getState();
      if (!busy) show({ failure: undefined, quantityResult: quantityResult === 'failed' ? undefined : quantityResult });
    },

    /** While another page is open, a late answer must not open anything. */
    setInView(inView: boolean) {
      isInView = inView;
    },

    select: (includes: CartChoice['includes'], selected: boolean) =>
      choose({ includes, selected }, () => changes.select(cartStore.getState().lines.filter(includes), selected)),

    selectAll: (selected: boolean) => choose({ includes: () => true, selected }, () => changes.selectAll(selected)),

    setQuantity: ({ productId, sku }: CartLine, quantity: number) =>
      perform(async () => {
        show({ quantityResult: undefined });
        const uncover = coverWhenLate();
        try {
          await cartStore.getState().setQuantity(productId, sku, quantity).finally(uncover);
          show({ quantityResult: 'updated' });
        } catch (error) {
          // the message can tell the customer to look at the new price
          if (isRefused(error)) await link?.refresh().catch(() => {});
          show({ quantityResult: 'failed' });
          throw error;
        }
      }),

    remove: (line: CartLine) =>
      perform(async () => {
        await cartStore.getState().remove(line.productId, line.sku);
        show({ removed: line, isEmptied: cartStore.getState().lines.length === 0 });
      }),

    async undo() {
      // read at the press, because "Try again" can follow when the offer to undo has ended
      const { removed } = store.getState();
      if (!removed) return;
      await perform(async () => {
        await cartStore.getState().add(removed);
        show({ removed: undefined, isEmptied: false });
      });
    },

    changeOption: (line: CartLine) => perform(() => openOptions(line.productId, line)),
    replace: changes.replace,

    save: ({ productId }: CartLine) =>
      perform(async () => {
        await saveToWishlist(mobileWishlistStore, productId);
        say('saved');
      }),

    copyLink: ({ productId }: CartLine) =>
      perform(async () => {
        await writeClipboard(productUrl(productId));
        show({ shared: undefined });
        say('copied');
      }),

    findSimilar: ({ productId }: CartLine) =>
      perform(async () => {
        const similar = await findSimilar(catalog, productId);
        if (isInView) show({ similar });
      }),
    chooseSimilar: ({ slug }: Product) => perform(() => openOptions(slug)),

    checkout: () =>
      perform(async () => {
        if (!(await changes.isUnchanged())) show({ needsReview: true });
        else if (isInView) openCheckout();
      }),
  };
}
