import { type Picture, pictures } from './picture';

/** The icon of each tab in two layers: its lines, and the colour below them while the tab is selected. */
export const tabAssets = {
  home: pictures({
    outline: require('@assets/icons/house-24.svg'),
    filled: require('@assets/icons/house-fill.svg'),
  }),
  cart: pictures({
    outline: require('@assets/icons/shopping-cart-24.svg'),
    filled: require('@assets/icons/shopping-cart-fill.svg'),
  }),
  warehouse: pictures({
    outline: require('@assets/icons/warehouse-24.svg'),
    filled: require('@assets/icons/warehouse-fill.svg'),
  }),
  profile: pictures({
    outline: require('@assets/icons/user-24.svg'),
    filled: require('@assets/icons/user-fill.svg'),
  }),
};

export const FLOATING_ORB_SOURCE: Picture = require('@assets/navigation/orb.webp');
