import type { NewCartLine } from '@/core/contracts/cart';
import type { Product } from '@/core/contracts/catalog';

/** How many pieces a customer can buy when the stock is unknown. */
export const UNKNOWN_STOCK = 999;

/** Makes a cart line from a product and the chosen variant. All screens use this. */
export function productCartLine(product: Product, sku: string, quantity = 1): NewCartLine {
  const variant = product.variants.find((option) => option.sku === sku) ?? product.variants[0];
  if (!variant) throw new Error('PRODUCT_VARIANT_REQUIRED');
  const stock = variant.stockQuantity ?? product.stockQuantity;
  return {
    productId: product.id,
    ...(variant.catalogSkuId && { catalogSkuId: variant.catalogSkuId }),
    sku: variant.sku,
    title: product.title,
    shopName: product.shopName ?? '',
    sourcePlatform: product.sourcePlatform ?? '',
    stockKnown: stock !== undefined,
    imageUrl: variant.imageUrl ?? product.imageUrl,
    imageKey: product.imageKey,
    variantName: variant.name,
    variantValue: variant.value,
    unitPriceMinor: variant.priceMinor ?? product.priceMinor,
    referencePriceCnyMinor: variant.referencePriceCnyMinor ?? product.referencePriceCnyMinor,
    currency: product.currency,
    quantity,
    available: stock ?? UNKNOWN_STOCK,
  };
}

const PICTURED = ['home', 'fashion', 'outdoor'] as const;

/** The placeholder picture for a line without a picture. */
export const toProductImageKey = (key: string | undefined): (typeof PICTURED)[number] | 'electronics' =>
  PICTURED.find((pictured) => pictured === key) ?? 'electronics';
