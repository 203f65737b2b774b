/*
 * Checks which option `syncPurchaseOption` finds in a reloaded product, or which conflict it
 * throws. Each row changes a few fields of one base product and asks for a quantity of the red
 * option.
 */
import type { ProductDetail, ProductVariant } from '@/core/contracts/catalog';
import { syncPurchaseOption } from '@/features/purchase/syncPurchaseOption';

/**
 * Has no price or stock of its own, so the price comes from the product, here 500, and the stock
 * counts as unknown.
 */
const red: ProductVariant = { sku: 'r1', catalogSkuId: '7', name: 'Color', value: 'Red', attributes: { Color: 'Red' } };
const product = {
  id: '1',
  currency: 'USD',
  priceMinor: 500,
  variants: [red, { ...red, sku: 'b1', catalogSkuId: '8', attributes: { Color: 'Blue' } }],
} as ProductDetail;

/**
 * Both ids are new while the attributes are the same, so this option can only be found by its
 * values.
 */
const renumbered = { ...red, sku: 'r2', catalogSkuId: '9' };

// The first and the last row fix the limit for unknown stock: 999 pieces pass and 1000 are
// refused. A lower price is a conflict too, as 400 against 500 shows.
test.each<[string, Partial<ProductDetail>, number, string]>([
  ['nothing changed', {}, 999, 'r1'],
  ['the option has another number', { variants: [renumbered] }, 1, 'r2'],
  ['the option is there twice, once under its number', { variants: [renumbered, red] }, 1, 'r1'],
  ['the option is there twice under new numbers', { variants: [renumbered, { ...renumbered, sku: 'r3' }] }, 1, 'sku_changed'],
  ['the option is gone', { variants: product.variants.slice(1) }, 1, 'sku_changed'],
  ['the option has become more precise', { variants: [{ ...red, attributes: { Color: 'Red', Size: 'M' } }] }, 1, 'sku_changed'],
  ['it is another product', { id: '2' }, 1, 'sku_changed'],
  ['the product costs more', { priceMinor: 501 }, 1, 'price_changed'],
  ['the option has a price of its own now', { variants: [{ ...red, priceMinor: 400 }] }, 1, 'price_changed'],
  ['the same amount is in another currency', { currency: 'EUR' }, 1, 'price_changed'],
  ['all of the stock is wanted', { variants: [{ ...red, stockQuantity: 3 }] }, 3, 'r1'],
  ['more than the stock is wanted', { variants: [{ ...red, stockQuantity: 3 }] }, 4, 'stock_changed'],
  ['more than the stock of the product is wanted', { stockQuantity: 3 }, 4, 'stock_changed'],
  ['nobody knows the stock', {}, 1000, 'stock_changed'],
])('%s', (_, changes, quantity, expected) => {
  // Turns a returned option and a thrown conflict into one string, so a single column can expect
  // either.
  const outcome = () => {
    try {
      return syncPurchaseOption(product, red, { ...product, ...changes }, quantity).sku;
    } catch (failure) {
      return (failure as { code: string }).code;
    }
  };
  expect(outcome()).toBe(expected);
});
