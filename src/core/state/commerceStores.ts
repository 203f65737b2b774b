/*
 * Creates the phone's single cart store and wishlist store, both kept in the same storage, for all
 * importers to share.
 */
import { createCartStore } from '@/core/state/cart';
import { mobileStorage } from '@/core/state/privacy';
import { createWishlistStore } from '@/core/state/wishlist';

export { useAccountStore as useCommerceStore } from '@/core/state/useStore';

export const mobileCartStore = createCartStore(mobileStorage);
export const mobileWishlistStore = createWishlistStore(mobileStorage);
