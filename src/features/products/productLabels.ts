import type { Product } from '@/core/contracts/catalog';

/** The name of the shop, as all product cards show it. */
export function shopDisplayName({ shopName, sourcePlatform }: Pick<Product, 'shopName' | 'sourcePlatform'>): string {
  const platform = platformDisplayName(sourcePlatform);
  return shopName?.trim() || (platform ? `${platform} seller` : 'Velmora Verified');
}

/** A single character, for marketplaces without a picture. */
export const platformMark = ({ sourcePlatform, title }: Pick<Product, 'sourcePlatform' | 'title'>): string =>
  MARKS.get(normalizePlatform(sourcePlatform)) ?? title.trim().slice(0, 1).toUpperCase();

export const isOnSale = <P extends Product>(product: P): product is P & { originalPriceMinor: number } =>
  (product.originalPriceMinor ?? 0) > product.priceMinor;

export function productBadgeLabel(product: Product): string {
  const { originalPriceMinor = 0, priceMinor } = product;
  if (originalPriceMinor > 0 && originalPriceMinor > priceMinor) {
    // never 0 % or 100 %
    return `${discountPercent(originalPriceMinor, priceMinor, 1, 99)}% OFF`;
  }
  return platformDisplayName(product.sourcePlatform) || 'VERIFIED';
}

export function productStatusLabel({ fetchedAt, stockQuantity, primaryCategory }: Product): string {
  const updated = sourceTime(fetchedAt);
  if (updated) return `Updated ${updated}`;
  return stockQuantity === undefined ? (primaryCategory?.name ?? '') : `${stockQuantity} in stock`;
}

/**
 * The time left in the current flash sale. A new one starts
 * every four hours from midnight, in the customer's time zone.
 */
export function flashSaleCountdownAt(now: number) {
  const end = new Date(now);
  end.setHours((Math.floor(end.getHours() / 4) + 1) * 4, 0, 0, 0);
  const seconds = Math.max(0, Math.floor((end.getTime() - now) / 1000));
  return {
    hours: padTime(seconds / 3600),
    minutes: padTime((seconds % 3600) / 60),
    seconds: padTime(seconds % 60),
  };
}

function platformDisplayName(code = ''): string {
  const name = normalizePlatform(code);
  if (name === 'JDCOM') return 'JD';
  return DISPLAY_NAMES.has(name) ? name : code.trim().toUpperCase();
}

const normalizePlatform = (code = '') =>
  code
    .trim()
    .toUpperCase()
    .replace(/[\s_-]+/g, '');

/** The discount in whole percent, between `least` and `most`. */
export const discountPercent = (original: number, price: number, least = 0, most = 100): number =>
  Math.min(most, Math.max(least, Math.round((1 - price / original) * 100)));

const sourceTime = (fetchedAt = '') => /[T ](\d{2}:\d{2})/.exec(fetchedAt)?.[1];
const padTime = (value: number) => String(Math.floor(value)).padStart(2, '0');

const DISPLAY_NAMES = new Set(['TAOBAO', 'TMALL', 'JD', 'PINDUODUO', '1688', 'VELMORA']);
const MARKS = new Map([
  ['TAOBAO', '淘'],
  ['TMALL', '天'],
  ['JD', '京'],
  ['PINDUODUO', '拼'],
  ['1688', '8'],
]);
