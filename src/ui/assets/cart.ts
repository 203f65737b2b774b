/*
 * Names the pictures of the cart: icons for its actions, two layers for its empty state and icons
 * for its shortcuts. `pictures` returns each table unchanged but keeps its exact keys, so a
 * misspelt key fails to compile.
 */
import { pictures } from './picture';

export const cartAssets = pictures({
  search: require('@assets/icons/search-24.webp'),
  notifications: require('@assets/icons/bell-24.webp'),
  more: require('@assets/icons/more-16.webp'),
  favorite: require('@assets/icons/heart-24.webp'),
  similar: require('@assets/icons/copy-24.webp'),
  share: require('@assets/icons/share-24.webp'),
  remove: require('@assets/icons/trash-24.webp'),
});

/** The empty cart, in two layers: the colour is drawn below the lines. */
export const emptyCartAssets = pictures({
  fill: require('@assets/icons/shopping-cart-fill.webp'),
  line: require('@assets/icons/shopping-cart-24.webp'),
});

/**
 * `search` and `wishlist` load the same files as `search` and `favorite` in `cartAssets`, so a
 * replaced file changes both tables.
 */
export const cartShortcutAssets = pictures({
  warehouse: require('@assets/icons/warehouse-24.webp'),
  search: require('@assets/icons/search-24.webp'),
  wishlist: require('@assets/icons/heart-24.webp'),
  orders: require('@assets/icons/package-24.webp'),
});
