/*
 * Collects the pictures of Home: one flat table of marks and icons, and a group of three pictures
 * for each slide. `homeAssets` also feeds other tables: the marketplaces take `mark` from it, and
 * search takes `taobao`, `cart`, `star`, `camera` and `search`. A picture changed here therefore
 * changes there too.
 */
import { pictures } from './picture';

/**
 * Two keys may load one file: `chevron` and `menuChevron` do. Each place has its own key, so one
 * of them can get another picture while the other stays as it is.
 */
export const homeAssets = pictures({
  mark: require('@assets/marks/velmora/mark.webp'),
  wordmark: require('@assets/marks/velmora/wordmark.webp'),
  share: require('@assets/home/share.webp'),
  shareStill: require('@assets/home/share-still.webp'),
  dropdown: require('@assets/icons/chevron-down-16.webp'),
  camera: require('@assets/icons/camera-20.webp'),
  search: require('@assets/icons/search-20.webp'),
  cart: require('@assets/icons/shopping-cart-plus-18.webp'),
  star: require('@assets/icons/star-16.webp'),
  chevron: require('@assets/icons/chevron-right-12.webp'),
  menuChevron: require('@assets/icons/chevron-right-12.webp'),
  curationChevron: require('@assets/icons/chevron-right-14.webp'),
  plus: require('@assets/icons/plus-disc-20.webp'),
  taobao: require('@assets/marks/marketplaces/taobao.webp'),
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
