/*
 * Mounts the overlays of the cart page side by side, each opened and closed by the shared page
 * state.
 */
import type { NewCartLine } from '@/core/contracts/cart';
import { CartEmptyShortcuts } from '@/features/cart/CartEmptyShortcuts';
import { ShareSheet } from '@/features/cart/ShareSheet';
import { SimilarProducts } from '@/features/cart/SimilarProducts';
import type { CartPage, CartPageState } from '@/features/cart/cartPage';
import { ProductPurchaseSheet } from '@/features/purchase/ProductPurchaseSheet';
import type { PurchaseTools } from '@/features/purchase/PurchaseSheetLoader';
import type { ProductPurchase } from '@/features/purchase/useProductPurchase';

type Props = {
  page: CartPage;
  state: CartPageState;
  purchase: ProductPurchase;
  isEmpty: boolean;
  tools: PurchaseTools;
};

export function CartOverlays({ page, state, purchase, isEmpty, tools }: Props) {
  // `turn` is the key of the purchase sheet, so a new turn mounts a fresh sheet without the
  // previous choices.
  const { turn, line } = state.sheet;
  // With a line the sheet edits it, and saving replaces that line. Without one, spreading
  // undefined adds no props, and `onAdded` announces the new item.
  const change = line && {
    initialLine: line,
    onSave: (changed: NewCartLine) => page.replace(line, changed),
  };
  return (
    <>
      <CartEmptyShortcuts visible={state.isEmptied && isEmpty} page={page} state={state} />
      <SimilarProducts page={page} state={state} />
      <ProductPurchaseSheet key={turn} {...tools} {...change} purchase={purchase} onAdded={() => line ?? page.say('added')} />
      <ShareSheet page={page} {...state} />
    </>
  );
}
