import type { CartLine, CartUpsert, NewCartLine, ServerCart } from '@/core/contracts/cart';
import { hasLineFields } from '@/core/rules/cartEntries';
import { UNKNOWN_STOCK } from '@/core/rules/productCartLine';
import { isAmount, isFlag, isListOf, isOptional, isText } from '@/core/rules/values';

/**
 * Converts the backend's cart for the store. Sold-out lines are allowed; one invalid line makes it throw. A line without
 * any pieces isn't in the cart: the checkout couldn't calculate with it.
 */
export function readServerCart({ version, lines }: ServerCart): { version: number; lines: CartLine[] } {
  const read = Array.isArray(lines) ? lines.map(withoutNulls) : [undefined];
  if (!Number.isSafeInteger(version) || !read.every(isServerLine)) throw new Error('Could not load your cart.');
  return { version, lines: read.filter(({ quantity }) => quantity > 0) };
}

/** These fields are only for display: without them, the customer can still buy or remove the line. */
const SHOWN = { title: '', imageUrl: '', imageKey: '', variantName: '', variantValue: '' };

/** The backend sends null for missing fields. Nobody can buy a line without a price. */
function withoutNulls(line: unknown): unknown {
  const given = Object.fromEntries(Object.entries(Object(line)).filter(([, value]) => value !== null && value !== undefined));
  return {
    ...SHOWN,
    ...(!('available' in given) && { available: UNKNOWN_STOCK, stockKnown: false }),
    ...given,
    ...(!('unitPriceMinor' in given) && { unitPriceMinor: 0, unavailable: true }),
  };
}

function isServerLine(value: unknown): value is CartLine {
  if (!hasLineFields(value)) return false;
  const { unitPriceMinor, stockKnown, unavailable, shopName, sourcePlatform, note, mediaIds } = value;
  return (
    isAmount(unitPriceMinor) &&
    [stockKnown, unavailable].every((flag) => isOptional(flag, isFlag)) &&
    [shopName, sourcePlatform, note].every((text) => isOptional(text, isText)) &&
    isOptional(mediaIds, (ids) => isListOf(ids, isText))
  );
}

/** The backend identifies a line by the catalogue id of its option. */
export function requireOption({ catalogSkuId }: Pick<CartLine, 'catalogSkuId'>): string {
  if (!catalogSkuId) throw new Error('Choose a current product option.');
  return catalogSkuId;
}

export const toUpsert = (line: NewCartLine): CartUpsert => ({
  productId: line.productId,
  catalogSkuId: requireOption(line),
  quantity: line.quantity,
  selected: line.selected ?? true,
  note: line.note ?? '',
  mediaIds: line.mediaIds ?? [],
  expectedPriceMinor: line.unitPriceMinor,
});
