import { pictures } from './picture';

export const homeAssets = pictures({
  mark: require('@assets/marks/velmora/mark.svg'),
  wordmark: require('@assets/marks/velmora/wordmark.svg'),
  share: require('@assets/home/share.webp'),
  dropdown: require('@assets/icons/chevron-down-16.svg'),
  camera: require('@assets/icons/camera-20.svg'),
  search: require('@assets/icons/search-20.svg'),
  cart: require('@assets/icons/shopping-cart-plus-18.svg'),
  star: require('@assets/icons/star-16.svg'),
  chevron: require('@assets/icons/chevron-right-12.svg'),
  menuChevron: require('@assets/icons/chevron-right-12.svg'),
  curationChevron: require('@assets/icons/chevron-right-14.svg'),
  plus: require('@assets/icons/plus-disc-20.svg'),
  taobao: require('@assets/marks/marketplaces/taobao.svg'),
});

/** For each slide at the top of Home: the mascot's animation, its still picture and the background. */
export const heroAssets = {
  shopping: pictures({
    image: require('@assets/home/hero-shopping-background.webp'),
    motion: require('@assets/home/hero-shopping.webp'),
    poster: require('@assets/home/hero-shopping-poster.webp'),
  }),
  checking: pictures({
    image: require('@assets/home/hero-checking-background.webp'),
    motion: require('@assets/home/hero-checking.webp'),
    poster: require('@assets/home/hero-checking-poster.webp'),
  }),
  packing: pictures({
    image: require('@assets/home/hero-packing-background.webp'),
    motion: require('@assets/home/hero-packing.webp'),
    poster: require('@assets/home/hero-packing-poster.webp'),
  }),
  shipping: pictures({
    image: require('@assets/home/hero-shipping-background.webp'),
    motion: require('@assets/home/hero-shipping.webp'),
    poster: require('@assets/home/hero-shipping-poster.webp'),
  }),
};
