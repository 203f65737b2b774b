/*
 * Connects a loaded product and the current session to `PurchaseSheet`. Without a product it shows
 * nothing. A session that waits for a new sign-in is acted on only while the sheet is open.
 */
import { mobileSessionStore } from '@/backend/app/session';
import { customerOfPage } from '@/core/state/session';
import { useAccountStore } from '@/core/state/useStore';
import { useIsWaiting, useSignInAgain } from '@/features/auth/signInAgain';
import { PurchaseSheet } from '@/features/purchase/PurchaseSheet';
import type { ProductPurchase } from '@/features/purchase/useProductPurchase';
import type { PurchaseProps } from '@/features/purchase/usePurchase';

type Props = Omit<PurchaseProps, 'visible' | 'product' | 'onClose' | 'onRefresh'> & { purchase: ProductPurchase };

/**
 * The purchase sheet for the product that `useProductPurchase`
 * has loaded. It starts again for another product or customer.
 */
export function ProductPurchaseSheet({ purchase, onAdded, sessionStore = mobileSessionStore, ...sheet }: Props) {
  const customer = useAccountStore(sessionStore, customerOfPage);
  const { product, isOpen, turn, close, closeAfterAdding, refresh } = purchase;
  useSignInAgain(useIsWaiting(sessionStore) && isOpen);
  // Must come after the hooks above, which have to run on every render, also before a product has
  // loaded.
  if (!product) return null;
  // Closes the sheet first and then tells the parent, so that `onAdded` can navigate or show a
  // message.
  const addedAndClosed = () => {
    closeAfterAdding();
    onAdded();
  };
  // A new key makes React discard the sheet with all its state. `turn` does this even for the same
  // product and customer. The named props come after `sheet`, so they win.
  return (
    <PurchaseSheet
      {...sheet}
      key={`${product.id}:${customer ?? 'guest'}:${turn}`}
      visible={isOpen}
      product={product}
      sessionStore={sessionStore}
      onClose={close}
      onRefresh={refresh}
      onAdded={addedAndClosed}
    />
  );
}
