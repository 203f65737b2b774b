import type { CartLine } from '@/core/contracts/cart';

/** For tests: two mugs, selected. */
export const mug: CartLine = {
  productId: 'mug',
  sku: 'blue',
  title: 'Mug',
  imageUrl: '/mug.jpg',
  imageKey: 'home',
  variantName: 'Color',
  variantValue: 'Blue',
  unitPriceMinor: 500,
  currency: 'USD',
  quantity: 2,
  available: 5,
  selected: true,
};
