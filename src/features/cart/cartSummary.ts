import type { CartLine } from '@/core/contracts/cart';
import type { Checked } from '@/ui/commerce/controls';

/** The totals of the selected lines, for the footer. */
type CartSummary = {
  selected: CartLine[];
  currency: string;
  /** In `currency`. Lines in another currency can't be added. */
  subtotalMinor: number;
  /** Set only if the price in China is known for every selected line. */
  totalCnyMinor?: number;
  pieces: number;
  /** True if a selected line can't be ordered. */
  isBlocked: boolean;
};

export function summarizeCart(lines: readonly CartLine[]): CartSummary {
  const selected = lines.filter((line) => line.selected);
  const currency = selected[0]?.currency ?? lines[0]?.currency ?? 'USD';
  const isForeign = (line: CartLine) => (line.currency ?? currency) !== currency;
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

/** Fewer pieces are left than the customer wants. */
export const isShort = ({ unavailable, quantity, available }: CartLine): boolean =>
  unavailable === true || available === 0 || quantity > available;

/**
 * A text that changes when a selected line, its price or its stock changes. Quantities are left out, because the
 * checkout shows them.
 */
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
