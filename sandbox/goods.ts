// What the shop sells, with the backend's numbers for ids. Prices are the sources': the shop adds its markup.
import { CATALOG_SEED } from '@/backend/mock/seeds/catalog';
import { DEFAULT_RETAIL_PRICING } from '@/core/rules/retailPricing';

import { keep, scenario } from './state';
import { refuse } from './wire';

const shop = keep(() => ({
  products: CATALOG_SEED.map((product, index) => ({
    ...product,
    id: String(5001 + index),
    variants: product.variants.map((variant, place) => ({
      ...variant,
      catalogSkuId: String(6001 + index * 10 + place),
      priceMinor: product.priceMinor,
      stockQuantity: product.stockQuantity,
    })),
  })),
}));

export type Good = (typeof shop.products)[number];

export const goods = (): Good[] => shop.products;

export const pricing = DEFAULT_RETAIL_PRICING;

export function findOption(catalogSkuId: unknown) {
  for (const product of shop.products) {
    const option = product.variants.find((variant) => variant.catalogSkuId === catalogSkuId);
    if (option) return { product, option };
  }
  return null;
}

/** Another price or stock while the customer looks at the old one: `{"catalogSkuId", "priceMinor", "stockQuantity"}`. */
scenario('changed-option', ({ catalogSkuId, ...changes }) => {
  const { option } = findOption(catalogSkuId) ?? refuse(404, 404, 'No such option');
  Object.assign(option, changes);
});
