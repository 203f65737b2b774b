/*
 * Checks how a product and a chosen variant become a cart line, and which placeholder picture an
 * image key gets.
 */
import type { Product } from '@/core/contracts/catalog';
import { productCartLine, toProductImageKey } from '@/core/rules/productCartLine';

/**
 * Red has its own price, stock and picture, while blue has none and shows what falls back to the
 * product.
 */
const mug: Product = {
  id: '7',
  slug: 'mug-7',
  title: 'Mug',
  imageUrl: '/mug.jpg',
  imageKey: 'home',
  priceMinor: 500,
  referencePriceCnyMinor: 3500,
  currency: 'USD',
  primaryCategory: null,
  category: null,
  tags: [],
  variants: [
    { sku: 'blue', name: 'Color', value: 'Blue' },
    { sku: 'red', name: 'Color', value: 'Red', catalogSkuId: '72', priceMinor: 600, stockQuantity: 0, imageUrl: '/red.jpg' },
  ],
};

test('uses the variant’s data before the product’s, and distinguishes sold out from unknown', () => {
  // Stock 0 is a known value, so `available` is 0 and not the default. The reference price comes
  // from the product, because red has none.
  expect(productCartLine(mug, 'red', 2)).toEqual({
    productId: '7',
    catalogSkuId: '72',
    sku: 'red',
    title: 'Mug',
    shopName: '',
    sourcePlatform: '',
    stockKnown: true,
    imageUrl: '/red.jpg',
    imageKey: 'home',
    variantName: 'Color',
    variantValue: 'Red',
    unitPriceMinor: 600,
    referencePriceCnyMinor: 3500,
    currency: 'USD',
    quantity: 2,
    available: 0,
  });
  // The unknown `green` falls back to the first variant, blue. Neither blue nor the product has a
  // stock here, which gives 999 and `stockKnown: false`.
  const first = { sku: 'blue', imageUrl: '/mug.jpg', unitPriceMinor: 500, quantity: 1 };
  expect(productCartLine(mug, 'green')).toMatchObject({ ...first, available: 999, stockKnown: false });
  expect(productCartLine({ ...mug, stockQuantity: 4 }, 'blue')).toMatchObject({ ...first, available: 4, stockKnown: true });
  expect(() => productCartLine({ ...mug, variants: [] }, 'blue')).toThrow('PRODUCT_VARIANT_REQUIRED');
});

// `constructor` is a name that plain objects inherit, so a lookup in an object would find
// something. The search in a list doesn't.
test.each([
  ['outdoor', 'outdoor'],
  ['generic', 'electronics'],
  ['constructor', 'electronics'],
  [undefined, 'electronics'],
])('the image key %s becomes %s', (key, placeholder) => expect(toProductImageKey(key)).toBe(placeholder));
