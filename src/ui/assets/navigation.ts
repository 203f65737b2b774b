import { type Picture, pictures } from './picture';

/** The icon of each tab in two layers: its lines, and the colour below them while the tab is selected. */
export const tabAssets = {
  home: pictures({
    outline: require('@assets/icons/house-24.webp'),
    filled: require('@assets/icons/house-fill.webp'),
  }),
  cart: pictures({
    outline: require('@assets/icons/shopping-cart-24.webp'),
    filled: require('@assets/icons/shopping-cart-fill.webp'),
  }),
  warehouse: pictures({
    outline: require('@assets/icons/warehouse-24.webp'),
    filled: require('@assets/icons/warehouse-fill.webp'),
  }),
  profile: pictures({
    outline: require('@assets/icons/user-24.webp'),
    filled: require('@assets/icons/user-fill.webp'),
  }),
};

/** The assistant's orb in the bottom bar. It moves three times, and then it rests: a moving picture costs battery. */
export const FLOATING_ORB_SOURCE: Picture = require('@assets/navigation/orb.webp');
export const LARGE_ORB_SOURCE: Picture = require('@assets/navigation/orb-large.webp');
/** For customers who have asked for less motion. */
export const STILL_ORB_SOURCE: Picture = require('@assets/navigation/orb-still.webp');
