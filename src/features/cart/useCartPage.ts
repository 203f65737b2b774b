/*
 * Creates the cart page once per mounted component, subscribes the component to the page's store,
 * and connects the page to screen focus and to the undo time. Opening the sheet and the checkout
 * is supplied from here, so callers pass only the other sources.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createCartPage } from '@/features/cart/cartPage';
import { useProductPurchase } from '@/features/purchase/useProductPurchase';
import { useFocused } from '@/ui/hooks/useFocused';
import { openPage } from '@/ui/navigation/openPage';

const UNDO_TIME_MS = 8000;

type Sources = Omit<Parameters<typeof createCartPage>[0], 'openSheet' | 'openCheckout'>;

/** The cart page for the current screen, with its state and its purchase sheet. */
export function useCartPage(sources: Sources) {
  const purchase = useProductPurchase(sources.catalog);
  // The initializer runs at mount only, so a later change to `sources` doesn't reach the page.
  const [page] = useState(() =>
    createCartPage({ ...sources, openSheet: purchase.show, openCheckout: () => openPage('/checkout') }),
  );
  const state = useStore(page.store);

  const isInView = useFocused();
  useEffect(() => {
    page.setInView(isInView);
    return () => page.setInView(false);
  }, [page, isInView]);

  const { removed, busy } = state;
  useEffect(() => {
    // The cleanup stops the old timer when `removed` or `busy` changes. The full 8 seconds start
    // again once the page is no longer busy.
    if (!removed || busy) return undefined;
    const timer = setTimeout(() => page.show({ removed: undefined }), UNDO_TIME_MS);
    return () => clearTimeout(timer);
  }, [page, removed, busy]);

  return { page, state, purchase };
}
