/*
 * Draws one place in the wishlist in three forms: a loaded product, one still loading and one that
 * failed. They share the same frame, text and button styles, so a card can take the place of
 * another with little movement. The heart reads and toggles the wishlist store directly, while the
 * cart button adds to the cart store and reports through `say`. A guest whose add fails is sent to
 * the login page instead of getting a message.
 */
import { StyleSheet, Text, View } from 'react-native';
import { mobileCartStore } from '@/backend/app/cart';
import { mobileSessionStore } from '@/backend/app/session';
import type { Product } from '@/core/contracts/catalog';
import { priceText } from '@/core/rules/moneyText';
import { productCartLine } from '@/core/rules/productCartLine';
import { mobileWishlistStore, useCommerceStore } from '@/core/state/commerceStores';
import { whenRestored } from '@/core/state/useStore';
import { averageText } from '@/features/reviews/ratings';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { velmoraColors, velmoraRadius, velmoraShadow } from '@/ui/brand/tokens';
import { failureText } from '@/ui/failureText';
import { usePictureLimit } from '@/ui/hooks/usePictureLimit';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

/**
 * `FailedCard`, `Heart` and `AddToCart` derive their own props from this type or from `Product`,
 * so a change here reaches them too.
 */
type Props = {
  product: Product;
  cartStore?: typeof mobileCartStore;
  wishlistStore?: typeof mobileWishlistStore;
  /** Shows what has become of "ADD TO CART". */
  say(message: string): void;
};

/** A product in the wishlist. */
export function ProductCard({ product, cartStore = mobileCartStore, wishlistStore = mobileWishlistStore, say }: Props) {
  const { slug, title, imageUrl, imageKey, primaryCategory, rating, priceMinor, currency } = product;
  // The frame is square through its aspect ratio until `maxHeight` cuts it lower. `contentFit`
  // comes from the same hook, so that the picture suits the limited frame.
  const { maxHeight, contentFit } = usePictureLimit();
  return (
    <View style={styles.card}>
      <Pressable
        role="button"
        aria-label={`Open ${title}`}
        aria-valuetext={priceText(priceMinor, currency)}
        onPress={() => openPage({ pathname: '/product/[slug]', params: { slug } })}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <View style={[styles.photoFrame, { maxHeight }]}>
          <Image
            source={resolveProductImageSource(imageUrl, imageKey)}
            contentFit={contentFit}
            accessibilityLabel={`${title} product image`}
            accessibilityIgnoresInvertColors
            style={styles.photo}
          />
          {primaryCategory && (
            <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.category}>
              {primaryCategory.name}
            </Text>
          )}
        </View>
        <View style={styles.text}>
          <Text numberOfLines={2} style={styles.title}>
            {title}
          </Text>
          <View style={styles.rating}>
            <MaterialIcon name="star" size={14} color={velmoraColors.accentPressed} />
            <Text style={styles.ratingText}>{averageText(rating)}</Text>
          </View>
          <FittedText style={styles.price}>{priceText(priceMinor, currency)}</FittedText>
        </View>
      </Pressable>
      <Heart product={product} wishlistStore={wishlistStore} />
      <AddToCart product={product} cartStore={cartStore} say={say} />
    </View>
  );
}

/** As high as a card, so that the list doesn't move when the product arrives. */
export const LoadingCard = () => (
  <View aria-hidden style={styles.card}>
    <View style={styles.photoFrame} />
    <View style={styles.text} />
    <View style={[styles.add, styles.loading]} />
  </View>
);

/**
 * Only the id is known here, since the product itself never arrived. That is enough to remove it
 * from the wishlist.
 */
type FailedProps = Pick<Props, 'wishlistStore'> & { id: string; onRetry(): void };

/** In place of a product that could not be loaded. */
export const FailedCard = ({ id, wishlistStore = mobileWishlistStore, onRetry }: FailedProps) => (
  <View style={styles.card}>
    <View style={styles.photoFrame} />
    <View style={styles.text}>
      <Text style={styles.title}>Could not load this product.</Text>
    </View>
    <Heart product={{ id, title: 'this product' }} wishlistStore={wishlistStore} />
    <Pressable role="button" onPress={onRetry} style={({ pressed }) => [styles.add, pressed && styles.pressed]}>
      <Text style={styles.addText}>TRY AGAIN</Text>
    </Pressable>
  </View>
);

/**
 * Asks for no more than an id and a title, so that `FailedCard` can use the heart without a
 * product. Its title 'this product' makes the label "Remove this product from wishlist".
 */
type HeartProps = { product: Pick<Product, 'id' | 'title'>; wishlistStore: typeof mobileWishlistStore };

/**
 * Stands beside the pressable that opens the product, not inside it, so a press on the heart
 * doesn't open the page as well.
 */
function Heart({ product: { id, title }, wishlistStore }: HeartProps) {
  // Whether the heart is filled comes from the store, not from the product, so it follows each
  // toggle. The selector reduces the saved ids to a boolean for this card.
  const isSaved = useCommerceStore(wishlistStore, ({ productIds }) => productIds.includes(id));
  return (
    <Pressable
      role="button"
      aria-label={isSaved ? `Remove ${title} from wishlist` : `Add ${title} to wishlist`}
      hitSlop={8}
      onPress={() => void wishlistStore.getState().toggle(id)}
      style={({ pressed }) => [styles.heart, pressed && styles.pressed]}
    >
      <MaterialIcon
        name={isSaved ? 'favorite' : 'favorite-border'}
        size={18}
        color={isSaved ? velmoraColors.price : velmoraColors.ink}
      />
    </Pressable>
  );
}

/** Adds the product with its first option. */
function AddToCart({ product, cartStore, say }: Required<Omit<Props, 'wishlistStore'>>) {
  // Undefined when the product has no variants. The button is then disabled. With the variants red
  // and blue, red is added.
  const sku = product.variants[0]?.sku;
  const add = async () => {
    // Repeats the button's `disabled` rule and also tells the type checker that `sku` is a string
    // from here on.
    if (!sku) return;
    // until then, every customer seems to be a guest
    await whenRestored(mobileSessionStore);
    // The session must be restored before this, or the check in the catch could take a signed-in
    // customer for a guest and open the login page.
    try {
      // The store's state is read at the moment of the press, so an `add` replaced after rendering
      // is the one that runs.
      await cartStore.getState().add(productCartLine(product, sku));
      // Reached only once the add has resolved, so a refused item is never reported as added.
      say('Added to cart');
    } catch (error) {
      // Being a guest is checked only after a failure. An add that succeeds needs no customer
      // here, and a guest's failure leads to the login page whatever the error was.
      const isGuest = !mobileSessionStore.getState().customerId;
      // `next` names the wishlist as the page to continue with after login. The add itself is not
      // repeated here.
      if (isGuest) openPage({ pathname: '/login', params: { next: '/wishlist' } });
      else say(failureText(error, 'Could not add this item to your cart. Try again.', 'en'));
    }
  };
  return (
    <Pressable
      role="button"
      aria-label={`Add ${product.title} to cart`}
      disabled={!sku}
      onPress={() => void add()}
      style={({ pressed }) => [styles.add, pressed && styles.pressed]}
    >
      <MaterialIcon name="add-shopping-cart" size={15} color={velmoraColors.ink} />
      <Text style={styles.addText}>ADD TO CART</Text>
    </Pressable>
  );
}

const { accent, border, ink, price, secondary, surface, surfaceMuted } = velmoraColors;

/**
 * The distance from the card's edges for both overlays: the category at the bottom left of the
 * photo and the heart at the top right.
 */
const EDGE = 8;

/**
 * Some sizes depend on each other. A title's `minHeight` of 38 is two lines of 19, so short and
 * long titles take equal room. The heart's radius of 17 is half its width of 34, which makes it
 * round. `marginTop: 'auto'` keeps the button at the bottom of a card that is stretched to match a
 * taller neighbour. `loading` must come after `add` in the style array, or the accent colour would
 * show.
 */
const styles = StyleSheet.create({
  card: {
    ...velmoraShadow,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: border,
    borderRadius: velmoraRadius.card,
    backgroundColor: surface,
  },
  pressed: { opacity: 0.72 },
  photoFrame: { aspectRatio: 1, backgroundColor: surfaceMuted },
  photo: { width: '100%', height: '100%' },
  category: {
    position: 'absolute',
    left: EDGE,
    bottom: EDGE,
    maxWidth: '85%',
    paddingHorizontal: 6,
    paddingVertical: 3,
    overflow: 'hidden',
    borderRadius: velmoraRadius.sm,
    fontSize: 8,
    fontWeight: '900',
    letterSpacing: 0.8,
    color: ink,
    backgroundColor: accent,
  },
  text: { minHeight: 112, padding: 12, gap: 5 },
  title: { minHeight: 38, paddingRight: 16, fontSize: 14, lineHeight: 19, fontWeight: '800', color: ink },
  rating: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  ratingText: { fontSize: 11, fontWeight: '700', color: secondary },
  price: { fontSize: 16, fontWeight: '900', color: price },
  heart: {
    position: 'absolute',
    top: EDGE,
    right: EDGE,
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: border,
    borderRadius: 17,
    backgroundColor: surface,
  },
  add: {
    minHeight: 48,
    marginTop: 'auto',
    gap: 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: accent,
  },
  loading: { backgroundColor: surface },
  addText: { fontSize: 9, fontWeight: '900', letterSpacing: 0.7, color: ink },
});
