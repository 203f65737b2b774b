/*
 * Plays the server behind a demo cart, as the scenario name dictates. The cart store does the real
 * work, while its `add` and `setQuantity` are wrapped so that they can hang, wait or fail. The
 * connection works on that same store, so `replace` passes through the wrapped `add`, and a
 * `refresh` after a failed load fills the cart and clears the error in the status store. The
 * scenario rejects at most one add or quantity change per cart, so a retry gets through.
 */
import { createStore } from 'zustand/vanilla';
import type { CartLine } from '@/core/contracts/cart';
import { cartContents, createCartStore } from '@/core/state/cart';
import type { cloudCartStatus } from '@/core/state/cloudCart';
import type { KeyValueStorage } from '@/core/state/storage';
import type { CartConnection } from '@/features/cart/cartChanges';
import { never } from '@/features/previews/commerceReviews';

const SLOW_MS = 8000;
const UNREACHABLE = 'Unable to reach the cart service. Please try again.';
const PRICE_NEWS = 'The price has changed. Review the latest price before adding.';
const STOCK_NEWS = 'Stock has changed. Review the available quantity.';

type News = 'price_changed' | 'stock_changed';

/** A cart with these lines, connected to a server that answers as the scenario says. */
export function demoCart(scenario: string, storage: KeyValueStorage, lines: CartLine[], changeProduct: (news: News) => void) {
  const has = (word: string) => scenario.includes(word);
  const isUnreached = scenario === 'cart-loading' || scenario === 'cart-load-error';
  const cart = createCartStore(storage);
  // Taken before the wrappers below replace them. Looked up later through `getState()`, the
  // wrappers would find themselves and recurse without end.
  const { add, setQuantity } = cart.getState();
  cart.setState({ ...cartContents(isUnreached ? [] : lines), hasHydrated: true });

  const status: typeof cloudCartStatus = createStore(() => ({
    loading: scenario === 'cart-loading',
    error: scenario === 'cart-load-error' ? UNREACHABLE : null,
  }));

  let hasFailed = false;
  // True on the first call and false from then on. Both wrappers share the flag, so they test
  // their own condition first; otherwise a call with nothing to report would use up the single
  // failure.
  const failsNow = () => !hasFailed && (hasFailed = true);

  cart.setState({
    async add(line) {
      if (has('submitting')) return never();
      const news = has('price-changed') ? 'price_changed' : has('stock-changed') ? 'stock_changed' : undefined;
      if (news && failsNow()) {
        changeProduct(news);
        throw Object.assign(new Error(news === 'price_changed' ? PRICE_NEWS : STOCK_NEWS), { code: news });
      }
      await add(line);
    },
    async setQuantity(...change) {
      if (scenario === 'cart-updating') await new Promise((resolve) => setTimeout(resolve, SLOW_MS));
      if (has('quantity-error') && failsNow()) throw new Error('Could not update quantity. Please retry.');
      await setQuantity(...change);
    },
  });

  let refreshes = 0;
  const connection: CartConnection = {
    async refresh() {
      refreshes += 1;
      if (scenario === 'cart-loading') return never();
      if (scenario === 'cart-load-error') {
        if (refreshes === 1) throw new Error('QA cart network failure');
        cart.setState(cartContents(lines));
        status.setState({ loading: false, error: null });
      }
      // Only the second refresh brings news: the first line goes from 12,999 to 13,499 with 2
      // pieces available. An empty cart stays as it is.
      if (scenario === 'cart-price-review' && refreshes === 2) {
        const [first, ...others] = cart.getState().lines;
        if (first) cart.setState(cartContents([{ ...first, unitPriceMinor: 13_499, available: 2 }, ...others]));
      }
    },
    async selectAll(selected) {
      for (const line of cart.getState().lines) {
        // A toggle flips a line, so lines that already have the wanted state must be skipped.
        if (line.selected !== selected) await cart.getState().toggleSelected(line.productId, line.sku);
      }
    },
    async replace(old, line) {
      await cart.getState().remove(old.productId, old.sku);
      await cart.getState().add(line);
    },
  };

  return { cart, cartStatus: status, cartConnection: connection };
}
