import type { CartLine } from '@/core/contracts/cart';
import type { Checked } from '@/ui/commerce/controls';

/** What the foot of the cart says about the selected lines. */
export type CartSummary = {
  selected: CartLine[];
  currency: string;
  /** In `currency`; another currency can't be added to it. */
  subtotalMinor: number;
  /** Known only when every selected line has its price in China. */
  totalCnyMinor?: number;
  pieces: number;
  /** Something selected can't be ordered as it is. */
  isBlocked: boolean;
};

export function summarizeCart(lines: readonly CartLine[]): CartSummary {
  const selected = lines.filter((line) => line.selected);
  const currency = selected[0]?.currency ?? lines[0]?.currency ?? 'USD';
  const isForeign = (line: CartLine) => (line.currency ?? currency) !== currency;
  const isShort = ({ unavailable, quantity, available }: CartLine) =>
    unavailable === true || available === 0 || quantity > available;
  return {
    selected,
    currency,
    subtotalMinor: sum(selected, (line) => (isForeign(line) ? 0 : line.unitPriceMinor * line.quantity)),
    totalCnyMinor: selected.every((line) => line.referencePriceCnyMinor !== undefined)
      ? sum(selected, (line) => (line.referencePriceCnyMinor ?? 0) * line.quantity)
      : undefined,
    pieces: sum(selected, ({ quantity }) => quantity),
    isBlocked: selected.some((line) => isShort(line) || isForeign(line)),
  };
}

/** What must not change between the customer's look and the checkout. A quantity may: the checkout shows it. */
export const checkoutFingerprint = (lines: readonly CartLine[]): string =>
  JSON.stringify(
    lines
      .filter((line) => line.selected)
      .map(({ productId, sku, unitPriceMinor, available, unavailable = null }) => [
        productId,
        sku,
        unitPriceMinor,
        available,
        unavailable,
      ]),
  );

export function checkedState(lines: readonly CartLine[]): Checked {
  const count = lines.filter((line) => line.selected).length;
  if (count === 0) return false;
  return count === lines.length || 'mixed';
}

const sum = (lines: readonly CartLine[], valueOf: (line: CartLine) => number) =>
  lines.reduce((total, line) => total + valueOf(line), 0);
