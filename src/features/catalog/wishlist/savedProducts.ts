import { useEffect } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { CatalogRepository, ProductDetail } from '@/core/contracts/catalog';
import { isNotFound } from '@/core/rules/failure';
import type { Language } from '@/core/rules/texts';
import { inLanguage } from '@/features/products/productTitle';
import { useFastScroll } from '@/ui/hooks/useFastScroll';
import { useSettled } from '@/ui/hooks/useSettled';

/** How many products are loaded at the same time. With too many, other requests would have to wait. */
const AT_ONCE = 6;

type Known = {
  products: ReadonlyMap<string, ProductDetail>;
  /** The ids of products that could not be loaded. They stay saved. */
  failed: ReadonlySet<string>;
  /** Those of them that don't exist any more, so the list hides them. */
  gone: ReadonlySet<string>;
};

export type SavedProducts = ReturnType<typeof createSavedProducts>;

/**
 * Loads the products of a long list of ids, each once. Those that were asked for last come first.
 */
export function createSavedProducts(catalog: Pick<CatalogRepository, 'getBySlug'>, language: Language) {
  const store = createStore<Known>(() => ({ products: new Map(), failed: new Set(), gone: new Set() }));
  const reading = new Set<string>();
  let wanted: string[] = [];
  let waiting: string[] = [];

  async function read(id: string): Promise<void> {
    reading.add(id);
    try {
      const product = await catalog.getBySlug(id);
      store.setState(({ products }) => ({ products: new Map(products).set(id, inLanguage(product, language)) }));
    } catch (error) {
      store.setState(({ failed, gone }) => ({
        failed: new Set(failed).add(id),
        gone: isNotFound(error) ? new Set(gone).add(id) : gone,
      }));
    }
    reading.delete(id);
    readNext();
  }

  function readNext(): void {
    while (reading.size < AT_ONCE && waiting.length > 0) void read(waiting.shift()!);
  }

  /** All rows that appear together ask before the first request, so that the upper ones come first. */
  function want(ids: readonly string[]): void {
    if (wanted.length === 0) queueMicrotask(begin);
    wanted.push(...ids);
  }

  function begin(): void {
    const { products, failed } = store.getState();
    const isNew = (id: string) => !products.has(id) && !failed.has(id) && !reading.has(id);
    waiting = [...new Set([...wanted.filter(isNew), ...waiting])];
    wanted = [];
    readNext();
  }

  return {
    store,
    want,
    /** Asks again for those that could not be loaded. */
    retry(): void {
      const { failed } = store.getState();
      store.setState({ failed: new Set(), gone: new Set() });
      want([...failed]);
    },
  };
}

/** The product of a row, which is loaded when the customer can see the row. */
export function useSavedProduct(saved: SavedProducts, id: string): ProductDetail | undefined {
  const isSettled = useSettled(id, { startsSettled: true, waits: useFastScroll() });
  useEffect(() => {
    if (isSettled) saved.want([id]);
  }, [isSettled, saved, id]);
  return useStore(saved.store, ({ products }) => products.get(id));
}
