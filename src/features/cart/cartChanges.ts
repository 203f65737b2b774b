import type { CartLine, NewCartLine } from '@/core/contracts/cart';
import type { CatalogRepository, Product } from '@/core/contracts/catalog';
import type { CartStore } from '@/core/state/cart';
import type { CloudCartConnection } from '@/core/state/cloudCart';
import { ownerStore } from '@/core/state/owner';
import { whenRestored } from '@/core/state/useStore';
import type { WishlistStore } from '@/core/state/wishlist';
import { checkoutFingerprint } from '@/features/cart/cartSummary';

/** The connection to the server's cart. */
export type CartConnection = Pick<CloudCartConnection, 'refresh' | 'selectAll' | 'replace'>;

/**
 * The changes that the cart screen makes. Each one describes the wanted result, so that a second attempt does nothing
 * twice. A change with several steps stops when another customer signs in.
 */
export function createCartChanges(cart: CartStore, link: CartConnection | null) {
  const find = ({ productId, sku }: CartLine) =>
    cart.getState().lines.find((line) => line.productId === productId && line.sku === sku);

  async function select(lines: readonly CartLine[], selected: boolean): Promise<void> {
    const isWhole = cart.getState().lines.every((line) => line.selected === selected || lines.includes(line));
    // one request instead of one for each line
    if (link && isWhole && lines.length > 1) return link.selectAll(selected);
    const requireOwner = rememberOwner();
    for (const line of lines) {
      requireOwner();
      const current = find(line);
      if (current && current.selected !== selected) await cart.getState().toggleSelected(line.productId, line.sku);
    }
  }

  return {
    select,

    selectAll: (selected: boolean) => select(cart.getState().lines, selected),

    /** Replaces a line with another option, note or quantity. */
    async replace(old: CartLine, line: NewCartLine): Promise<void> {
      if (link) return link.replace(old, line);
      await cart.getState().remove(old.productId, old.sku);
      try {
        await cart.getState().add(line);
      } catch (failure) {
        await cart.getState().add(old);
        throw failure;
      }
    },

    /** Loads the server's cart again, and returns whether the selected lines are still as the customer saw them. */
    async isUnchanged(): Promise<boolean> {
      const seen = checkoutFingerprint(cart.getState().lines);
      await link?.refresh();
      return checkoutFingerprint(cart.getState().lines) === seen;
    },
  };
}

/** Does nothing if the product is already on the wishlist. */
export async function saveToWishlist(wishlist: WishlistStore, productId: string): Promise<void> {
  await whenRestored(wishlist);
  if (!wishlist.getState().has(productId)) await wishlist.getState().toggle(productId);
}

export async function findSimilar(catalog: Pick<CatalogRepository, 'getBySlug' | 'list'>, productId: string): Promise<Product[]> {
  const { primaryCategory, title } = await catalog.getBySlug(productId);
  const kind = primaryCategory ? { categoryId: primaryCategory.id } : { search: title.trim().split(/\s+/).slice(0, 2).join(' ') };
  return (await catalog.list({ ...kind, page: 1, size: 20 })).items;
}

function rememberOwner(): () => void {
  const { owner } = ownerStore.getState();
  return () => {
    if (ownerStore.getState().owner !== owner) throw new Error('CUSTOMER_CHANGED');
  };
}
