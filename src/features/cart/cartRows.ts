import type { CartLine } from '@/core/contracts/cart';
import type { CartChoice } from '@/features/cart/cartPage';
import { checkedState } from '@/features/cart/cartSummary';
import type { Checked } from '@/ui/commerce/controls';

/** The heading above the lines of one shop on one marketplace. */
export type CartShop = { shop: string; name: string; platform: string; checked: Checked; isFirst: boolean };

export type CartListRow = CartShop | CartLine;

export const isShop = (row: CartListRow): row is CartShop => 'shop' in row;

export const shopKey = ({ sourcePlatform = '', shopName = '' }: CartLine): string => `${sourcePlatform}:${shopName}`;

/** The rows of the list: each shop, followed by its lines. Shops and lines keep the order of the cart. */
export function cartRows(lines: readonly CartLine[]): CartListRow[] {
  const shops = new Map<string, CartLine[]>();
  for (const line of lines) {
    const key = shopKey(line);
    const sold = shops.get(key) ?? [];
    sold.push(line);
    shops.set(key, sold);
  }
  return [...shops].flatMap(([shop, sold], index) => {
    const { shopName: name = '', sourcePlatform: platform = '' } = sold[0] ?? {};
    return [{ shop, name, platform, checked: checkedState(sold), isFirst: index === 0 }, ...sold];
  });
}

/** The lines with the selection that the customer has just made. */
export const withChoice = (lines: CartLine[], choice?: CartChoice): CartLine[] =>
  choice
    ? lines.map((line) =>
        choice.includes(line) && line.selected !== choice.selected ? { ...line, selected: choice.selected } : line,
      )
    : lines;

/**
 * The server returns the whole cart after every change. This keeps the old objects for unchanged lines, so that their
 * rows aren't drawn again. With hundreds of lines, that makes a tap much faster. `isFrozen` keeps all old lines.
 */
export function createStableLines() {
  let given: CartLine[] = [];
  let kept: CartLine[] = [];
  return (lines: CartLine[], isFrozen = false): CartLine[] => {
    if (lines !== given && !isFrozen) {
      const known = new Map(kept.map((line) => [JSON.stringify(line), line]));
      kept = lines.map((line) => known.get(JSON.stringify(line)) ?? line);
      given = lines;
    }
    return kept;
  };
}
