import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { mobileRepositories } from '@/backend/app/repositories';
import { createLatest } from '@/core/async/latest';
import type { CatalogRepository, Product, ProductDetail } from '@/core/contracts/catalog';

type Catalog = Pick<CatalogRepository, 'getBySlug'>;

/** A tile names a product; what it can be ordered in has to be fetched first. */
type Item = Pick<Product, 'slug' | 'title'>;

type State = {
  /** What is being bought, from the press until its sheet closes. */
  item: Item | null;
  /** With its options, once they are there. A sheet that closes leaves with what it showed. */
  product: ProductDetail | null;
  isOpen: boolean;
  failed: boolean;
};

export type ProductPurchase = ReturnType<typeof useProductPurchase>;

/** Loads the product whose button was pressed, for `ProductPurchaseSheet` to open. */
export function useProductPurchase(catalog: Catalog = mobileRepositories.catalog) {
  const [purchase] = useState(() => createProductPurchase(catalog));
  useEffect(() => purchase.close, [purchase]);
  return { ...useStore(purchase.store), ...purchase };
}

/** The last press wins, and an answer that comes late never changes an open sheet. */
export function createProductPurchase(catalog: Catalog) {
  const store = createStore<State>()(() => ({ item: null, product: null, isOpen: false, failed: false }));
  const latest = createLatest();
  let press = latest.begin();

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

  return {
    store,
    choose,

    async retry(): Promise<void> {
      const { item } = store.getState();
      if (item) await choose(item);
    },

    /** Opens the sheet for a product that the screen has already. What was chosen for it before is still there. */
    show(product: ProductDetail): void {
      press = latest.begin();
      store.setState({ item: product, product, isOpen: true, failed: false });
    },

    /** The product as it is now, for its open sheet too. */
    async refresh(): Promise<ProductDetail> {
      const { product } = store.getState();
      if (!product) throw new Error('NO_PRODUCT');
      const mine = press;
      const fresh = await catalog.getBySlug(product.slug);
      if (mine.isCurrent()) store.setState({ product: fresh });
      return fresh;
    },

    close(): void {
      latest.close();
      store.setState({ item: null, isOpen: false });
    },
  };
}
