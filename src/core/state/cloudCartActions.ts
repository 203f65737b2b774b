/*
 * Turns the customer's cart actions into the changes that the backend understands. An action sends
 * nothing itself: it hands a build function to `change`, which calls it later with the cart lines
 * known at that moment and sends the result. So quantities and selections are worked out from
 * those lines, not from the ones on screen at the press. A build that returns undefined sends
 * nothing, and one that throws makes the action fail.
 */
import type { CartChangeFields, CartLine, NewCartLine } from '@/core/contracts/cart';
import { keptNote } from '@/core/rules/cartEntries';
import { requireOption, toUpsert } from '@/core/rules/serverCart';
import type { CartState, CartStore } from '@/core/state/cart';

/** Calculates the change that the backend needs, from the current lines. Nothing when the lines are already right. */
export type BuildChange = (lines: CartLine[]) => CartChangeFields | undefined;

/** The line actions of the cart store. Each gives its change to `change`, which sends it in turn. */
export function cloudCartActions(cart: CartStore, change: (build: BuildChange, isAddition?: boolean) => Promise<void>) {
  return {
    add: (line) =>
      change((lines) => {
        // An upsert carries the total, not the increase: with 2 held and 1 added, it sends 3. This
        // is why the build must run again on fresh lines after another phone changed the cart,
        // which the `true` below allows.
        const held = find(lines, line.productId, line.sku);
        const quantity = line.quantity + (held?.quantity ?? 0);
        // A line already in the cart keeps its own selection; only a new one takes it from the
        // caller.
        const selected = held?.selected ?? line.selected;
        return { action: 'upsert', ...toUpsert({ ...line, ...keptNote(held, line), quantity, selected }) };
      }, true),

    remove: (productId, sku) =>
      change((lines) => {
        const catalogSkuId = requireOption(present(lines, productId, sku));
        return { action: 'remove', productId, catalogSkuId };
      }),

    setQuantity: (productId, sku, quantity) =>
      change((lines) => ({ action: 'upsert', ...toUpsert({ ...present(lines, productId, sku), quantity }) })),

    toggleSelected: (productId, sku) =>
      change((lines) => {
        const line = present(lines, productId, sku);
        // Sends the wanted value, not "toggle", so repeating the same request can't flip it back.
        return { action: 'select', productId, catalogSkuId: requireOption(line), selected: !line.selected };
      }),

    async clearPurchased(purchased = cart.getState().lines.filter(({ selected }) => selected), checkoutOrderId) {
      // An order id covers the whole purchase in one change, and `purchased` is then ignored.
      if (checkoutOrderId) return change(() => ({ action: 'consumeOrder', checkoutOrderId }));
      for (const { productId, sku, quantity } of purchased) {
        // One change per line, each awaited, so a failure leaves the later lines unsent.
        await change((lines) => {
          // Uses `find`, not `present`: a line that has already gone needs no change and must not
          // stop the loop.
          const line = find(lines, productId, sku);
          return line && { action: 'consume', productId, catalogSkuId: requireOption(line), quantity };
        });
      }
    },

    selectAll: (selected: boolean) => change(() => ({ action: 'selectAll', selected })),

    /** Replaces the line with another option of the same product. */
    replace: (old: CartLine, line: NewCartLine) =>
      change(() => ({ action: 'replace', ...toUpsert(line), previousSkuId: requireOption(old) })),

    // Unlike `add`, sends the line's quantity as given, without adding what the cart holds.
    update: (line: NewCartLine) => change(() => ({ action: 'upsert', ...toUpsert(line) })),
  } satisfies Partial<CartState> & Record<string, unknown>;
}

/**
 * Both must match, because options of one product are separate lines.
 */
const find = (lines: CartLine[], productId: string, sku: string) =>
  lines.find((line) => line.productId === productId && line.sku === sku);

function present(lines: CartLine[], productId: string, sku: string): CartLine {
  // The throw happens inside a build, so `connectCloudCart` shows this message as the cart's error
  // and loads the cart before the next change.
  const line = find(lines, productId, sku);
  if (!line) throw new Error('This item changed. Refresh your cart.');
  return line;
}
