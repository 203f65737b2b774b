import type { CartLine } from '@/core/contracts/cart';

/** The lines that one shop sells on one marketplace. */
export type CartShop = { key: string; name: string; platform: string; lines: CartLine[] };

export type CartListRow =
  | { kind: 'shop'; key: string; shop: CartShop; isFirst: boolean }
  | { kind: 'line'; key: string; line: CartLine };

/** The list of the cart: each shop where it first occurs, and its lines in the order of the cart. */
export const cartRows = (lines: readonly CartLine[]): CartListRow[] =>
  cartShops(lines).flatMap((shop, index) => [
    { kind: 'shop', key: shop.key, shop, isFirst: index === 0 } as const,
    ...shop.lines.map((line) => ({ kind: 'line', key: `${line.productId}:${line.sku}`, line }) as const),
  ]);

function cartShops(lines: readonly CartLine[]): CartShop[] {
  const shops = new Map<string, CartShop>();
  for (const line of lines) {
    const { sourcePlatform: platform = '', shopName: name = '' } = line;
    const key = `${platform}:${name}`;
    const shop = shops.get(key) ?? { key, name, platform, lines: [] };
    shop.lines.push(line);
    shops.set(key, shop);
  }
  return [...shops.values()];
}
