// What the shop sells, with the backend's numbers for ids. Prices are the sources': the shop adds its markup.
import { DEFAULT_RETAIL_PRICING } from '@/core/rules/retailPricing';

import { CATEGORIES } from './categories';
import { type Listing, LISTINGS } from './listings';
import { optionsOf } from './options';
import { pictureOf } from './drawings';
import { inDays } from './retail';
import { shopOf } from './shopfronts';
import { keep, scenario } from './state';
import { refuse } from './wire';

/** Its shop took it from the shelf: product 5025. */
const REMOVED = 24;

const shop = keep(() => ({ products: LISTINGS.map(putOnSale) }));

export type Good = ReturnType<typeof putOnSale>;

/** Also what is no longer for sale: people still find it in their wishlists and orders. */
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

function putOnSale({ kinds, ...listing }: Listing, index: number) {
  const { subject, priceMinor, stockQuantity } = listing;
  const isRemoved = index === REMOVED;
  return {
    ...listing,
    ...shopOf(index),
    id: String(5001 + index),
    status: isRemoved ? 'REMOVED' : 'ACTIVE',
    category: CATEGORIES.find(({ nameEn, path }) => nameEn === listing.category && path.length === 3)!,
    imageUrl: pictureOf(subject),
    listedAt: inDays(-((index * 7) % 97)),
    variants: optionsOf(kinds, priceMinor, isRemoved ? 0 : stockQuantity).map(({ color, ...option }, place) => ({
      ...option,
      catalogSkuId: String(6001 + index * 10 + place),
      sku: `SKU-${String(index + 1).padStart(3, '0')}-${place + 1}`,
      imageUrl: pictureOf(subject, color?.toLowerCase()),
    })),
  };
}
