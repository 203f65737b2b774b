/*
 * Holds icons for categories and a map from a category's code to its photograph. The icons have
 * fixed keys that the compiler checks. The photographs are looked up at run time, and a code that
 * isn't in the map gives `undefined`, so a caller needs something else to show.
 */
import { type Picture, pictures } from './picture';

export const categoryAssets = pictures({
  search: require('@assets/icons/search-24.webp'),
  expand: require('@assets/icons/chevron-down-20.webp'),
  collapse: require('@assets/icons/chevron-up-20.webp'),
});

/** Our own photographs, by category code. Use `get`, because codes come from outside. */
export const CATEGORY_ARTWORK: ReadonlyMap<string, Picture> = new Map([
  ['VL3-CB3422D2C1', require('@assets/categories/casual-shirts.webp')],
  ['VL3-6190AC1C95', require('@assets/categories/compasses.webp')],
  ['VL3-218E518CF7', require('@assets/categories/camping-lights.webp')],
  ['VL3-5319576BE3', require('@assets/categories/outlets.webp')],
  ['VL3-6B3ABE3A61', require('@assets/categories/phone-stands.webp')],
  ['VL3-14FE284A00', require('@assets/categories/storage-baskets.webp')],
  ['VL3-F350EDEFA9', require('@assets/categories/capacitors.webp')],
]);
