import { mobileWishlistStore } from '@/core/state/commerceStores';
import { whenRestored } from '@/core/state/useStore';

/** Saves a product or removes it. Returns whether it is saved now. */
export async function toggleSaved(productId: string, wishlist = mobileWishlistStore): Promise<boolean> {
  // otherwise this product could replace the saved ones
  await whenRestored(wishlist);
  await wishlist.getState().toggle(productId);
  return wishlist.getState().has(productId);
}
