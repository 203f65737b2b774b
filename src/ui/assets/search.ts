/*
 * Collects the pictures of search and of its camera. Many entries come from the tables of other
 * modules instead of a second `require`, so a picture changed there changes here too. Those tables
 * are read while this module loads. They mustn't import this one in turn, or an entry could be
 * read before it is set.
 */
import { commerceAssets } from './commerce';
import { homeAssets } from './home';
import { FLOATING_ORB_SOURCE } from './navigation';
import { pictures } from './picture';

/** Small pictures for product tiles in search results. */
export const searchProductAssets = pictures({
  taobao: homeAssets.taobao,
  cart: homeAssets.cart,
  star: homeAssets.star,
});

/**
 * Some keys share one picture, such as `back`, `resultBack` and `darkBack`, or `clear` and
 * `darkClose`. Changing one key leaves the others as they are.
 */
export const searchAssets = pictures({
  back: commerceAssets.back,
  resultBack: commerceAssets.back,
  camera: homeAssets.camera,
  submit: homeAssets.search,
  popular: require('@assets/icons/trending-up-20.webp'),
  deals: require('@assets/icons/badge-percent-20.webp'),
  trash: require('@assets/icons/trash-24.webp'),
  orb: FLOATING_ORB_SOURCE,
  clear: require('@assets/icons/x-24.webp'),
  search: homeAssets.search,
  cart: commerceAssets.cart,
  filter: commerceAssets.storeFilter,
  list: commerceAssets.storeLayout,
  grid: require('@assets/icons/layout-grid-24.webp'),
  smallStar: commerceAssets.smallStar,
  priceDash: require('@assets/icons/dash-12x1.webp'),
  library: require('@assets/icons/image-24.webp'),
  shutter: require('@assets/icons/shutter-64.webp'),
  switchCamera: require('@assets/icons/switch-camera-24.webp'),
  darkBack: commerceAssets.back,
  flash: require('@assets/icons/zap-24.webp'),
  darkClose: require('@assets/icons/x-24.webp'),
  scanPoint: require('@assets/icons/scan-point-16.webp'),
  scanPointLarge: require('@assets/icons/scan-point-24.webp'),
  recognitionSpinner: require('@assets/icons/loader-circle-32.webp'),
});
