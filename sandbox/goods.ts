// The products of the shop. Prices are those of the marketplaces: the shop adds its markup.
import { DEFAULT_RETAIL_PRICING, type RetailPricing } from '@/core/rules/retailPricing';

import { CATEGORIES, namesOf } from './categories';
import { type Listing, LISTINGS } from './listings';
import { optionsOf } from './options';
import { pictureOf } from './drawings';
import { isChinese } from './languages';
import { daysPassed, inDays } from './calendar';
import { shopOf } from './shopfronts';
import { keep, scenario } from './state';
import { refuse } from './wire';

/** This product (5025) is no longer for sale. */
const REMOVED = 24;

/** Nobody has translated the title of every eighth product. */
const isUntranslated = (index: number) => index % 8 === 7;

/** Many sellers describe their last option carelessly: so many details are missing. */
const MISSING_DETAILS = [0, 1, 0, 2, 0];

const shop = keep(() => ({ products: LISTINGS.map(putOnSale) }));

export type Good = ReturnType<typeof putOnSale>;

/** Includes products that are no longer for sale, because wishlists and orders still contain them. */
export const goods = (): Good[] => shop.products;

/** Without it, nobody knows a price any more. */
export const isForSale = ({ status }: Good) => status === 'ACTIVE';

/** The product with this slug, which must exist. */
export const goodOf = (slug: string): Good => goods().find((one) => one.slug === slug)!;

/** The short name of the product with this title, or the title itself. */
export function shortName(title: string, inChinese = false): string {
  const good = goods().find((one) => one.title === title);
  return (good && (inChinese ? good.nameZh : good.name)) ?? title;
}

const BOX = '/public/warehouse/media/carton.jpg';

/** A picture for something that a customer has named: of a product with these words in its name, or of a box. */
export function pictureLike(title: string): string {
  // the last two characters of a Chinese name say what it is
  const words = title.toLowerCase().match(/[a-z]+|[\u4E00-\u9FFF]{2}(?![\u4E00-\u9FFF])/g) ?? [];
  const isNamed = ({ name, nameZh }: Good) =>
    words.every((word) => (isChinese(word) ? nameZh.includes(word) : ` ${name}`.toLowerCase().includes(` ${word}`)));
  return (words.length > 0 && goods().find(isNamed)?.imageUrl) || BOX;
}

/** What one dollar is worth in yuan. It changes every day, but the first day is always the same. */
const YUAN = [7, 7.06, 6.98, 7.11];

export const pricing = (): RetailPricing => ({
  ...DEFAULT_RETAIL_PRICING,
  unitsPerEur: new Map([...DEFAULT_RETAIL_PRICING.unitsPerEur, ['CNY', YUAN[daysPassed() % YUAN.length]!]]),
});

/** The value of an amount in US dollars, in which freight is paid. */
export function inDollars(minor: number, currency: string): number {
  const rateOf = (code: string) => pricing().unitsPerEur.get(code) ?? 1;
  return Math.round((minor / rateOf(currency)) * rateOf('USD'));
}

export function findOption(catalogSkuId: unknown) {
  for (const product of shop.products) {
    const option = product.variants.find((variant) => variant.catalogSkuId === catalogSkuId);
    if (option) return { product, option };
  }
  return null;
}

/** Changes a price or a stock while the customer sees the old one: `{"catalogSkuId", "priceMinor", "stockQuantity"}`. */
scenario('changed-option', ({ catalogSkuId, ...changes }) => {
  const { option } = findOption(catalogSkuId) ?? refuse(404, 404, 'No such option');
  Object.assign(option, changes);
});

function putOnSale({ kinds, ...listing }: Listing, index: number) {
  const { subject, priceMinor, stockQuantity } = listing;
  const isRemoved = index === REMOVED;
  const options = optionsOf(kinds, priceMinor, isRemoved ? 0 : stockQuantity, MISSING_DETAILS[index % 5]);
  const category = CATEGORIES.find(({ nameEn, path }) => nameEn === listing.category && path.length === 3)!;
  return {
    ...listing,
    ...shopOf(index),
    title: isUntranslated(index) ? listing.titleZh : listing.title,
    /** What a search looks at. */
    words: [listing.title, listing.titleZh, listing.name, listing.nameZh, ...listing.tags, ...namesOf(category)]
      .join(' ')
      .toLowerCase(),
    id: String(5001 + index),
    status: isRemoved ? 'REMOVED' : 'ACTIVE',
    category,
    imageUrl: pictureOf(subject),
    listedAt: inDays(-((index * 7) % 97)),
    variants: options.map((option, place) => ({
      ...option,
      catalogSkuId: String(6001 + index * 10 + place),
      sku: `SKU-${String(index + 1).padStart(3, '0')}-${place + 1}`,
      imageUrl: pictureOf(subject, Object.values(option.attributes)),
    })),
  };
}
