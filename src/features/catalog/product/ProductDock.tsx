/*
 * Draws the bar of buttons for one product. The cart's count and the favorite mark are read
 * straight from the two stores, so they follow changes made elsewhere, while a press is only
 * handed to a callback and changes nothing here. The owner places the same bar below the page and
 * inside the full-screen gallery, so its callbacks also decide what has to be closed first.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { mobileCartStore } from '@/backend/app/cart';
import type { Product } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { cartCount } from '@/core/state/cart';
import { type mobileWishlistStore, useCommerceStore } from '@/core/state/commerceStores';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { Action, CountBadge } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

export type DockProps = {
  product: Product;
  cartStore: typeof mobileCartStore;
  wishlistStore: typeof mobileWishlistStore;
  onStore(): void;
  onFavorite(): void;
  onCart(): void;
  onAdd(): void;
};

/** The buttons at the bottom of the product page and of its gallery. */
export function ProductDock({ product, cartStore, wishlistStore, onStore, onFavorite, onCart, onAdd }: DockProps) {
  const text = useTexts(TEXTS);
  const { bottom } = useSafeAreaInsets();
  // The selector turns the list of ids into a boolean, so the heart depends on this product alone:
  // with ['1', '5'] and product '5' it is true.
  const isFavorite = useCommerceStore(wishlistStore, ({ productIds }) => productIds.includes(product.id));
  const count = useCommerceStore(cartStore, cartCount);
  // Only 'REMOVED' blocks adding; a missing status leaves the button enabled. One flag picks both
  // the label and the disabled state, so they can't disagree.
  const isRemoved = product.catalogStatus === 'REMOVED';
  // The padding is the larger of the two values, not their sum: an inset of 34 gives 34, and an
  // inset of 0 still gives 12.
  return (
    <View style={[styles.dock, { paddingBottom: Math.max(bottom, 12) }]}>
      <Pressable role="button" aria-label="View store" onPress={onStore} style={ui.iconButton}>
        <Image source={commerceAssets.store} style={styles.icon} />
      </Pressable>
      <Pressable
        role="button"
        aria-label={isFavorite ? 'Remove from favorites' : 'Add to favorites'}
        aria-selected={isFavorite}
        onPress={onFavorite}
        style={[ui.iconButton, isFavorite && styles.favorite]}
      >
        <Image source={commerceAssets.heart} style={styles.icon} />
      </Pressable>
      <Pressable role="button" aria-label={`Cart, ${count} items`} onPress={onCart} style={ui.iconButton}>
        <Image source={commerceAssets.cart} style={styles.icon} />
        <CountBadge count={count} />
      </Pressable>
      <View style={styles.spacer} />
      <Action label={isRemoved ? text.removed : text.add} disabled={isRemoved} onPress={onAdd} style={styles.add} />
    </View>
  );
}

const TEXTS = texts({
  add: ['Add to Cart', '加入购物车'],
  removed: ['Unavailable', '暂不可售'],
});

const { surface, divider, accent } = commerceColors;

/**
 * The spacer takes the width left over by the icon buttons and the 49% action, which pushes the
 * action to the right edge.
 */
const styles = StyleSheet.create({
  dock: {
    paddingTop: 8,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: 1,
    borderColor: divider,
    backgroundColor: surface,
  },
  icon: { width: 24, height: 24 },
  favorite: { borderRadius: 22, backgroundColor: accent },

  spacer: { flex: 1 },
  add: { width: '49%' },
});
