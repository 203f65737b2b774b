/*
 * Records a view when a signed-in customer opens a product, and again if the customer or the
 * product changes.
 */
import { useEffect } from 'react';
import { useAccountStore } from '@/core/state/useStore';
import { safeUuid } from '@/core/state/uuid';
import type { ProductTools } from '@/features/catalog/product/ProductScreen';

/** Adds the product to the customer's browsing history. */
export function useRecordedView(productId: string, { activity, sessionStore }: Pick<ProductTools, 'activity' | 'sessionStore'>) {
  const customer = useAccountStore(sessionStore, (state) => state.customerId);
  useEffect(() => {
    if (!customer) return;
    // A new key marks each run as a separate view. A failure is swallowed, so it does not disturb
    // the page.
    activity.recordView({ productId, idempotencyKey: `product_view_${safeUuid()}` }).catch(() => {});
  }, [activity, customer, productId]);
}
