import type { CartChangeFields, CartLine, NewCartLine } from '@/core/contracts/cart';
import { requireOption, toUpsert } from '@/core/rules/serverCart';
import type { CartState, CartStore } from '@/core/state/cart';

/**
 * Sends one change when its turn comes. An intent is the operation and what it was asked for; `build` sees the cart as
 * it is by then, and may find that nothing is left to do.
 */
type SendChange = (intent: unknown[], build: () => CartChangeFields | undefined) => Promise<void>;

/** What each line action of the cart store asks of the backend. */
export function cloudCartActions(cart: CartStore, change: SendChange) {
  const find = (productId: string, sku: string) =>
    cart.getState().lines.find((line) => line.productId === productId && line.sku === sku);

  function present(productId: string, sku: string): CartLine {
    const line = find(productId, sku);
    if (!line) throw new Error('This item changed. Refresh your cart.');
    return line;
  }

  return {
    add: (line) =>
      change(['add', line], () => {
        const held = find(line.productId, line.sku);
        const quantity = line.quantity + (held?.quantity ?? 0);
        return { action: 'upsert', ...toUpsert({ ...line, quantity, selected: held?.selected ?? line.selected }) };
      }),

    remove: (productId, sku) =>
      change(['remove', productId, sku], () => {
        const catalogSkuId = requireOption(present(productId, sku));
        return { action: 'remove', productId, catalogSkuId };
      }),

    setQuantity: (productId, sku, quantity) =>
      change(['quantity', productId, sku, quantity], () => {
        return { action: 'upsert', ...toUpsert({ ...present(productId, sku), quantity }) };
      }),

    toggleSelected: (productId, sku) =>
      change(['select', productId, sku], () => {
        const line = present(productId, sku);
        return { action: 'select', productId, catalogSkuId: requireOption(line), selected: !line.selected };
      }),

    async clearPurchased(purchased = cart.getState().lines.filter(({ selected }) => selected), checkoutOrderId) {
      if (checkoutOrderId) {
        return change(['consumeOrder', checkoutOrderId], () => ({ action: 'consumeOrder', checkoutOrderId }));
      }
      for (const { productId, sku, quantity } of purchased) {
        await change(['consume', productId, sku, quantity], () => {
          const line = find(productId, sku);
          return line && { action: 'consume', productId, catalogSkuId: requireOption(line), quantity };
        });
      }
    },

    selectAll: (selected: boolean) => change(['selectAll', selected], () => ({ action: 'selectAll', selected })),

    /** Puts another option of the product in the place of the old one. */
    replace: (old: CartLine, line: NewCartLine) =>
      change(['replace', old.catalogSkuId, line], () => {
        return { action: 'replace', ...toUpsert(line), previousSkuId: requireOption(old) };
      }),

    update: (line: NewCartLine) => change(['update', line], () => ({ action: 'upsert', ...toUpsert(line) })),
  } satisfies Partial<CartState> & Record<string, unknown>;
}
