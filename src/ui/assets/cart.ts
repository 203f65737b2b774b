import { pictures } from './picture';

export const cartAssets = pictures({
  search: require('@assets/icons/search-24.svg'),
  notifications: require('@assets/icons/bell-24.svg'),
  more: require('@assets/icons/more-16.svg'),
  favorite: require('@assets/icons/heart-24.svg'),
  similar: require('@assets/icons/copy-24.svg'),
  share: require('@assets/icons/share-24.svg'),
  remove: require('@assets/icons/trash-24.svg'),
});

/** The empty cart, in two layers: the colour is drawn below the lines. */
export const emptyCartAssets = pictures({
  fill: require('@assets/icons/shopping-cart-fill.svg'),
  line: require('@assets/icons/shopping-cart-24.svg'),
});

export const cartShortcutAssets = pictures({
  warehouse: require('@assets/icons/warehouse-24.svg'),
  search: require('@assets/icons/search-24.svg'),
  wishlist: require('@assets/icons/heart-24.svg'),
  orders: require('@assets/icons/package-24.svg'),
});
