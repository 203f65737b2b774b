import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { mobileRepositories } from '@/backend/app/repositories';
import { createLatest } from '@/core/async/latest';
import type { CatalogRepository, Product, ProductDetail } from '@/core/contracts/catalog';

type Catalog = Pick<CatalogRepository, 'getBySlug'>;

/** The product as its card knows it. The options have to be loaded. */
type Item = Pick<Product, 'slug' | 'title'>;

type State = {
  /** The product that is being bought, from the press until the sheet closes. */
  item: Item | null;
  /** The same product with its options, when they are loaded. It stays while the sheet closes. */
  product: ProductDetail | null;
  isOpen: boolean;
  failed: boolean;
  /** After the product was added, the next sheet for it begins afresh. */
  turn: number;
};

export type ProductPurchase = ReturnType<typeof useProductPurchase>;

/** Loads a product when its button is pressed. `ProductPurchaseSheet` then opens. */
export function useProductPurchase(catalog: Catalog = mobileRepositories.catalog) {
  const [purchase] = useState(() => createProductPurchase(catalog));
  useEffect(() => purchase.close, [purchase]);
  return { ...useStore(purchase.store), ...purchase };
}

/** Only the last press counts, and a late answer never changes an open sheet. */
export function createProductPurchase(catalog: Catalog) {
  const store = createStore<State>()(() => ({ item: null, product: null, isOpen: false, failed: false, turn: 0 }));
  const latest = createLatest();
  let press = latest.begin();
  let turn = 0;

  async function choose(item: Item, onFailure = () => {}): Promise<void> {
    const mine = latest.begin();
    press = mine;
    store.setState({ item, product: null, isOpen: false, failed: false });
    try {
      const product = await mine.whileCurrent(catalog.getBySlug(item.slug));
      store.setState({ product, isOpen: true });
    } catch {
      if (!mine.isCurrent()) return;
      store.setState({ failed: true });
      onFailure();
    }
  }

  function close(): void {
    latest.close();
    store.setState({ item: null, isOpen: false });
  }

  return {
    store,
    choose,

    async retry(): Promise<void> {
      const { item } = store.getState();
      if (item) await choose(item);
    },

    /** Opens the sheet for a product that is already loaded. Choices that were not added to the cart are still there. */
    show(product: ProductDetail): void {
      press = latest.begin();
      store.setState({ item: product, product, isOpen: true, failed: false, turn });
    },

    /** Loads the product again, and updates the open sheet. */
    async refresh(): Promise<ProductDetail> {
      const { product } = store.getState();
      if (!product) throw new Error('NO_PRODUCT');
      const mine = press;
      const fresh = await catalog.getBySlug(product.slug);
      if (mine.isCurrent()) store.setState({ product: fresh });
      return fresh;
    },

    close,

    closeAfterAdding(): void {
      turn += 1;
      close();
    },
  };
}
