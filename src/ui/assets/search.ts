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

export const searchAssets = pictures({
  back: commerceAssets.back,
  resultBack: commerceAssets.back,
  camera: homeAssets.camera,
  submit: homeAssets.search,
  popular: require('@assets/icons/trending-up-20.svg'),
  deals: require('@assets/icons/badge-percent-20.svg'),
  trash: require('@assets/icons/trash-24.svg'),
  orb: FLOATING_ORB_SOURCE,
  clear: require('@assets/icons/x-24.svg'),
  search: homeAssets.search,
  cart: commerceAssets.cart,
  filter: commerceAssets.storeFilter,
  list: commerceAssets.storeLayout,
  grid: require('@assets/icons/layout-grid-24.svg'),
  smallStar: commerceAssets.smallStar,
  priceDash: require('@assets/icons/dash-12x1.svg'),
  library: require('@assets/icons/image-24.svg'),
  shutter: require('@assets/icons/shutter-64.svg'),
  switchCamera: require('@assets/icons/switch-camera-24.svg'),
  darkBack: commerceAssets.back,
  flash: require('@assets/icons/zap-24.svg'),
  darkClose: require('@assets/icons/x-24.svg'),
  scanPoint: require('@assets/icons/scan-point-16.svg'),
  scanPointLarge: require('@assets/icons/scan-point-24.svg'),
  recognitionSpinner: require('@assets/icons/loader-circle-32.svg'),
});
