import type { CartEntry, CartLine, CartPriceUpdate, NewCartLine, PurchasedLine } from '@/core/contracts/cart';
import { fieldsOf, isAmount, isCount, isCurrency, isFlag, isOptional, isText } from '@/core/rules/values';

// Each function returns a new cart, or throws and leaves the old one unchanged.

type LineName = Pick<CartLine, 'productId' | 'sku'>;

/** Adds to the existing line, or appends a new one. Throws when the result could not be read back from the phone. */
export function withLine(cart: readonly CartEntry[], line: NewCartLine): CartEntry[] {
  const added = { ...line, quantity: Math.min(line.quantity, line.available), selected: line.selected ?? true };
  if (!line.productId || !isCount(line.quantity) || !isStorableLine(added)) throw new Error('INVALID_CART_LINE');
  if (!cart.some((entry) => isLineOf(line, entry))) return [...cart, added];
  return changeLine(cart, line, (old) => ({
    ...old,
    ...line,
    ...keptNote(old, line),
    quantity: Math.min(old.quantity + line.quantity, line.available),
    selected: old.selected,
  }));
}

/** Adding more of a line without a note or photos doesn't delete those that it has. */
export const keptNote = (old: Noted | undefined, added: Noted): Noted => ({
  note: added.note || old?.note,
  mediaIds: added.mediaIds?.length ? added.mediaIds : old?.mediaIds,
});

type Noted = Pick<CartLine, 'note' | 'mediaIds'>;

export function withQuantity(cart: readonly CartEntry[], name: LineName, quantity: number): CartEntry[] {
  if (!isCount(quantity)) throw new Error('INVALID_QUANTITY');
  return changeLine(cart, name, (line) => ({ ...line, quantity: Math.min(quantity, line.available) }));
}

export const withToggled = (cart: readonly CartEntry[], name: LineName): CartEntry[] =>
  changeLine(cart, name, (line) => ({ ...line, selected: !line.selected }));

export const withoutLine = (cart: readonly CartEntry[], name: LineName): CartEntry[] =>
  cart.filter((entry) => !isLineOf(name, entry));

/** Changes all prices or none: throws when any line has another price than the update expects. */
export function withPrices(cart: readonly CartEntry[], updates: readonly CartPriceUpdate[]): CartEntry[] {
  const isFirst = (update: CartPriceUpdate, index: number) => updates.findIndex((other) => isLineOf(update, other)) === index;
  const isOneCurrency = new Set(updates.map(({ currency }) => currency)).size <= 1;
  if (!isOneCurrency || !updates.every(isPriceUpdate) || !updates.every(isFirst)) throw new Error('INVALID_CART_PRICES');

  return updates.reduce<CartEntry[]>(
    (repriced, update) =>
      changeLine(repriced, update, (line) => {
        const { currency, unitPriceMinor, referencePriceCnyMinor = line.referencePriceCnyMinor } = update;
        const isExpected =
          (line.currency ?? 'USD') === update.expectedCurrency && line.unitPriceMinor === update.expectedUnitPriceMinor;
        if (!isExpected) throw new Error('CART_PRICE_CHANGED');
        return { ...line, currency, unitPriceMinor, referencePriceCnyMinor };
      }),
    [...cart],
  );
}

/** Removes what was bought: the given quantities, or without a list every selected line. */
export function withoutPurchased(cart: readonly CartEntry[], purchased?: readonly PurchasedLine[]): CartEntry[] {
  if (!purchased) return cart.filter((entry) => !('sku' in entry && entry.selected));
  if (!purchased.every((line) => line.productId && line.sku && isCount(line.quantity))) {
    throw new Error('INVALID_PURCHASED_LINE');
  }
  return purchased.reduce<CartEntry[]>(
    (left, bought) =>
      changeLine(left, bought, (line) => ({ ...line, quantity: line.quantity - bought.quantity })).filter(
        ({ quantity }) => quantity > 0,
      ),
    [...cart],
  );
}

/** Adds to an entry of the older cart, which has no options. */
export function withItem(cart: readonly CartEntry[], productId: string, quantity: number): CartEntry[] {
  const isItem = (entry: CartEntry) => !('sku' in entry) && entry.productId === productId;
  const total = (cart.find(isItem)?.quantity ?? 0) + quantity;
  if (!isCount(quantity) || !isCount(total)) throw new Error('INVALID_QUANTITY');
  if (!cart.some(isItem)) return [...cart, { productId, quantity, selected: true }];
  return cart.map((entry) => (isItem(entry) ? { ...entry, quantity: total } : entry));
}

const isLineOf = ({ productId, sku }: LineName, entry: CartEntry | LineName): boolean =>
  'sku' in entry && entry.productId === productId && entry.sku === sku;

const changeLine = (cart: readonly CartEntry[], name: LineName, change: (line: CartLine) => CartLine): CartEntry[] =>
  cart.map((entry) => ('sku' in entry && isLineOf(name, entry) ? change(entry) : entry));

const isPriceUpdate = ({ productId, sku, currency, unitPriceMinor, referencePriceCnyMinor = 0 }: CartPriceUpdate) =>
  productId !== '' && sku !== '' && isCurrency(currency) && isAmount(unitPriceMinor) && isAmount(referencePriceCnyMinor);

/** Checks one entry that was read from the phone. One invalid entry makes the whole stored cart invalid. */
export function isStorableEntry(value: unknown): value is CartEntry {
  const { productId, quantity, selected, sku } = fieldsOf(value);
  if (sku !== undefined) return isStorableLine(value);
  return isText(productId) && isCount(quantity) && isFlag(selected);
}

function isStorableLine(value: unknown): value is CartLine {
  if (!hasLineFields(value)) return false;
  const { sku, catalogSkuId, unitPriceMinor, referencePriceCnyMinor = 0, currency = 'USD', quantity, available } = value;
  return (
    sku !== '' &&
    catalogSkuId !== '' &&
    isAmount(unitPriceMinor) &&
    isAmount(referencePriceCnyMinor) &&
    isCurrency(currency) &&
    isCount(quantity) &&
    quantity <= available
  );
}

const TEXTS = ['productId', 'sku', 'title', 'imageUrl', 'imageKey', 'variantName', 'variantValue'];
const NUMBERS = ['unitPriceMinor', 'quantity', 'available'];

/** Checks that all fields of a line exist and have the right type. A sold-out line passes too. */
export function hasLineFields(value: unknown): value is CartLine {
  const line = fieldsOf(value);
  return (
    TEXTS.every((field) => isText(line[field])) &&
    NUMBERS.every((field) => Number.isSafeInteger(line[field])) &&
    isFlag(line.selected) &&
    isOptional(line.catalogSkuId, isText) &&
    isOptional(line.currency, isText) &&
    isOptional(line.referencePriceCnyMinor, Number.isSafeInteger)
  );
}
