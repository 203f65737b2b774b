import type { CartLine, CartUpsert, NewCartLine, ServerCart } from '@/core/contracts/cart';
import { hasLineFields } from '@/core/rules/cartEntries';
import { isFlag, isListOf, isOptional, isText } from '@/core/rules/values';

/** The backend's cart as the store keeps it. A line may be sold out; a malformed one refuses the whole cart. */
export function readServerCart({ version, lines }: ServerCart): { version: number; lines: CartLine[] } {
  const read = Array.isArray(lines) ? lines.map(withoutNulls) : [undefined];
  if (!Number.isSafeInteger(version) || !read.every(isServerLine)) throw new Error('Could not load your cart.');
  return { version, lines: read };
}

/** What is only shown: without it, the customer can still buy the line or remove it. */
const SHOWN = { title: '', imageUrl: '', imageKey: '', variantName: '', variantValue: '' };

/** The backend writes null for what a line doesn't have. */
function withoutNulls(line: unknown): unknown {
  const given = Object.entries(Object(line)).filter(([, value]) => value !== null && value !== undefined);
  return { ...SHOWN, ...Object.fromEntries(given) };
}

function isServerLine(value: unknown): value is CartLine {
  if (!hasLineFields(value)) return false;
  const { stockKnown, unavailable, shopName, sourcePlatform, note, mediaIds } = value;
  return (
    [stockKnown, unavailable].every((flag) => isOptional(flag, isFlag)) &&
    [shopName, sourcePlatform, note].every((text) => isOptional(text, isText)) &&
    isOptional(mediaIds, (ids) => isListOf(ids, isText))
  );
}

/** The backend knows a line by its option in the catalogue. */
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
