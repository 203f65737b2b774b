import { router } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import type { CartLine } from '@/core/contracts/cart';
import type { CatalogRepository, Product, ProductDetail } from '@/core/contracts/catalog';
import type { CartStore } from '@/core/state/cart';
import { mobileWishlistStore } from '@/core/state/commerceStores';
import { type CartLink, createCartChanges, findSimilar, saveToWishlist } from '@/features/cart/cartChanges';
import type { CartRowActions } from '@/features/cart/CartRow';
import { productUrl } from '@/features/products/productUrl';
import { useProductPurchase } from '@/features/purchase/useProductPurchase';
import { writeClipboard } from '@/platform/clipboard';
import { useCommand } from '@/ui/hooks/useCommand';
import { useFocused } from '@/ui/hooks/useFocused';

const UNDO_TIME_MS = 8000;

/** What the last press on a stepper came to. */
export type QuantityNews = 'updated' | 'failed' | 'minimum' | 'maximum';

export type CartMessage = 'added' | 'copied' | 'saved';

type Sources = {
  cartStore: CartStore;
  link: CartLink | null;
  catalog: Pick<CatalogRepository, 'getBySlug' | 'list'>;
};

export type CartPage = ReturnType<typeof useCartPage>;

/** Everything that happens on the cart page. It is drawn anew for every customer, so nothing here outlives one. */
export function useCartPage({ cartStore, link, catalog }: Sources) {
  const [changes] = useState(() => createCartChanges(cartStore, link));
  const isInView = useIsInView();

  const [quantityNews, setQuantityNews] = useState<QuantityNews>();
  const [isUpdating, setUpdating] = useState(false);
  const [needsReview, setNeedsReview] = useState(false);
  const [message, setMessage] = useState<{ name: CartMessage; turn: number }>();
  const [removed, setRemoved] = useState<CartLine>();
  const [isEmptied, setEmptied] = useState(false);
  const [shared, setShared] = useState<CartLine>();
  const [similar, setSimilar] = useState<Product[]>();
  const [sheet, setSheet] = useState<{ turn: number; line?: CartLine }>({ turn: 0 });
  const purchase = useProductPurchase(catalog);

  /** One action at a time. The last that failed stays ready for another try. */
  const command = useCommand(async (action: () => Promise<unknown>) => {
    // the toast of a failed quantity offers its own second try, and no other's
    setQuantityNews((news) => (news === 'failed' ? undefined : news));
    await action();
  });
  const { run: perform, busy, failure } = command;

  useEffect(() => {
    if (!removed || busy) return undefined;
    const timer = setTimeout(() => setRemoved(undefined), UNDO_TIME_MS);
    return () => clearTimeout(timer);
  }, [removed, busy]);

  const say = (name: CartMessage) => setMessage((last) => ({ name, turn: (last?.turn ?? 0) + 1 }));

  function openSheet(product: ProductDetail, line?: CartLine) {
    if (!isInView()) return;
    setSheet(({ turn }) => ({ turn: turn + 1, line }));
    purchase.show(product);
  }

  async function changeQuantity({ productId, sku }: CartLine, quantity: number) {
    setUpdating(true);
    setQuantityNews(undefined);
    try {
      await cartStore.getState().setQuantity(productId, sku, quantity);
      setQuantityNews('updated');
    } catch (error) {
      setQuantityNews('failed');
      throw error;
    } finally {
      setUpdating(false);
    }
  }

  async function remove(line: CartLine) {
    await cartStore.getState().remove(line.productId, line.sku);
    setRemoved(line);
    if (cartStore.getState().lines.length === 0) setEmptied(true);
  }

  async function restore(line: CartLine) {
    await cartStore.getState().add(line);
    setRemoved(undefined);
    setEmptied(false);
  }

  const rowActions = (line: CartLine): CartRowActions => ({
    onSelect: () => void perform(() => changes.select([line], !line.selected)),
    onQuantity: (quantity) => void perform(() => changeQuantity(line, quantity)),
    onBoundary: setQuantityNews,
    onRemove: () => void perform(() => remove(line)),
    onEdit: () => void perform(async () => openSheet(await catalog.getBySlug(line.productId), line)),
    onFavorite: () =>
      void perform(async () => {
        await saveToWishlist(mobileWishlistStore, line.productId);
        say('saved');
      }),
    onShare: () => setShared(line),
    onSimilar: () =>
      void perform(async () => {
        const found = await findSimilar(catalog, line.productId);
        if (isInView()) setSimilar(found);
      }),
  });

  return {
    changes,
    rowActions,
    busy,
    failure,
    purchase,
    sheet,
    quantityNews,
    isUpdating,
    needsReview,
    message,
    isEmptied,
    shared,
    similar,
    say,
    forgetQuantityNews: () => setQuantityNews(undefined),
    forgetMessage: () => setMessage(undefined),
    endReview: () => setNeedsReview(false),
    closeShortcuts: () => setEmptied(false),
    closeShare: () => setShared(undefined),
    closeSimilar: () => setSimilar(undefined),

    select: (lines: CartLine[], selected: boolean) => void perform(() => changes.select(lines, selected)),
    selectAll: (selected: boolean) => void perform(() => changes.selectAll(selected)),

    /** Only while there is something to bring back. */
    undo: removed && (() => void perform(() => restore(removed))),

    addSimilar: ({ slug }: Product) => void perform(async () => openSheet(await catalog.getBySlug(slug))),

    copyLink: ({ productId }: CartLine) =>
      void perform(async () => {
        await writeClipboard(productUrl(productId));
        setShared(undefined);
        say('copied');
      }),

    checkout: () =>
      void perform(async () => {
        if (!(await changes.isUnchanged())) setNeedsReview(true);
        else if (isInView()) router.navigate('/checkout');
      }),
  };
}

/** For answers that come late: nothing opens over another page. */
function useIsInView(): () => boolean {
  const focused = useFocused();
  const inView = useRef(focused);
  useEffect(() => {
    inView.current = focused;
    return () => {
      inView.current = false;
    };
  }, [focused]);
  return () => inView.current;
}
