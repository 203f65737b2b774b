import type { ProductDetail, ProductVariant } from '@/core/contracts/catalog';
import { UNKNOWN_STOCK } from '@/core/rules/productCartLine';
import { productVariantAttributes } from '@/core/rules/variants';

/** The product has changed since the customer saw it. Nothing was bought. */
class PurchaseConflict extends Error {
  override readonly name = 'PurchaseConflict';

  constructor(
    readonly code: 'sku_changed' | 'price_changed' | 'stock_changed',
    message: string,
  ) {
    super(message);
  }
}

/** Finds the chosen option in the newly loaded product. Throws if its price or stock has changed. */
export function syncPurchaseOption(
  shown: ProductDetail,
  option: ProductVariant,
  fresh: ProductDetail,
  quantity: number,
): ProductVariant {
  const [found, ...others] = shown.id === fresh.id ? counterparts(option, fresh.variants) : [];
  if (!found || others.length > 0) {
    throw new PurchaseConflict('sku_changed', 'Product options changed. Please choose an available option.');
  }
  const before = option.priceMinor ?? shown.priceMinor;
  const now = found.priceMinor ?? fresh.priceMinor;
  if (shown.currency !== fresh.currency || before !== now) {
    throw new PurchaseConflict('price_changed', 'The price changed. Review the latest price before adding this item.');
  }
  if (quantity > (found.stockQuantity ?? fresh.stockQuantity ?? UNKNOWN_STOCK)) {
    throw new PurchaseConflict('stock_changed', 'The available quantity changed. Review this option and try again.');
  }
  return found;
}

/** The option with the same id and values, or otherwise all with the same values, because sellers change their ids. */
function counterparts(option: ProductVariant, variants: ProductVariant[]): ProductVariant[] {
  const wanted = productVariantAttributes(option);
  const alike = variants.filter((variant) => {
    const offered = productVariantAttributes(variant);
    return offered.size === wanted.size && [...wanted].every(([name, value]) => offered.get(name) === value);
  });
  const { sku, catalogSkuId } = option;
  const known = alike.filter((variant) => variant.sku === sku || (catalogSkuId && variant.catalogSkuId === catalogSkuId));
  return known.length > 0 ? known : alike;
}
