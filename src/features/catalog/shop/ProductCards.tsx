/*
 * Draws product cards in two variants that share one frame. Each variant picks the title in the
 * customer's language and passes its own facts, such as price and rating, to `Card`, which adds
 * the picture, the title, the press area and the heart. Whether a product is saved is read from
 * the wishlist store and not from the product, so two cards of the same product show the same
 * heart.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { moneyText, priceText } from '@/core/rules/moneyText';
import { mobileWishlistStore, useCommerceStore } from '@/core/state/commerceStores';
import { SHOP_COPY } from '@/features/catalog/shop/copy';
import { discountPercent, isOnSale } from '@/features/products/productLabels';
import { inLanguage } from '@/features/products/productTitle';
import { toggleSaved } from '@/features/products/toggleSaved';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { velmoraColors, velmoraFonts, velmoraRadius, velmoraShadow } from '@/ui/brand/tokens';
import { usePictureLimit } from '@/ui/hooks/usePictureLimit';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

type Props = { product: Product; onOpen(product: Product): void };

/**
 * The card with price, rating and a cart button. The button does not add anything to the cart: it
 * calls `onOpen`, just like a press on the card.
 */
export function CommerceProductCard({ product, onOpen }: Props) {
  const text = useTexts(SHOP_COPY);
  const language = useLanguage();
  const { title } = inLanguage(product, language);
  // The cart button is passed as `action` because the children lie inside the pressable area, and
  // a button should not contain another. The rating row is drawn even without a rating, so that
  // its height stays. Only undefined hides the rating: 0 would appear as 0.0, and 4 appears as
  // 4.0.
  return (
    <Card
      product={product}
      title={title}
      onOpen={onOpen}
      action={
        <Pressable role="button" aria-label={text.choose(title)} hitSlop={6} onPress={() => onOpen(product)} style={styles.cart}>
          <MaterialIcon name="add-shopping-cart" size={17} color={velmoraColors.ink} />
        </Pressable>
      }
    >
      <FittedText style={[styles.price, styles.besideCart]}>{priceText(product.priceMinor, product.currency)}</FittedText>
      <View style={styles.rating}>
        {product.rating !== undefined && (
          <>
            <MaterialIcon name="star" size={14} color="#F5B301" />
            <Text style={styles.small}>{product.rating.toFixed(1)}</Text>
          </>
        )}
      </View>
    </Card>
  );
}

/** The card on category pages. It also shows the discount, stock and category. */
export function CategoryProductCard({ product, onOpen }: Props) {
  const text = useTexts(SHOP_COPY);
  const language = useLanguage();
  const { title } = inLanguage(product, language);
  const { priceMinor, currency, stockQuantity, primaryCategory } = product;
  // Undefined is checked first, because `undefined > 0` is false and an unknown stock would look
  // like an empty one. So undefined gives a dash, 5 gives "in stock" and 0 gives "restocking".
  const stock = stockQuantity === undefined ? '—' : stockQuantity > 0 ? text.inStock : text.restocking;
  // Both uses of the original price are behind `isOnSale`; otherwise the card shows the current
  // price alone. The category is cut to one line and may shrink, while the stock tag keeps its
  // width.
  return (
    <Card product={product} title={title} onOpen={onOpen}>
      <View style={styles.prices}>
        <FittedText style={styles.price}>{priceText(priceMinor, currency)}</FittedText>
        {isOnSale(product) && (
          <Text style={styles.discount}>{text.discount(discountPercent(product.originalPriceMinor, priceMinor, 1))}</Text>
        )}
      </View>
      {isOnSale(product) && <Text style={[styles.small, styles.struck]}>{moneyText(product.originalPriceMinor, currency)}</Text>}
      <View style={styles.tags}>
        <Text style={[styles.tag, styles.stock]}>{stock}</Text>
        <Text numberOfLines={1} style={[styles.tag, styles.category]}>
          {primaryCategory?.name ?? ''}
        </Text>
      </View>
    </Card>
  );
}

/**
 * `children` become part of the large press area; `action` is placed beside it and handles its own
 * presses.
 */
type CardProps = Props & { title: string; children: ReactNode; action?: ReactNode };

function Card({ product, title, onOpen, children, action }: CardProps) {
  const text = useTexts(SHOP_COPY);
  const { maxHeight, contentFit } = usePictureLimit();
  // The heart and the action are siblings of the large button, not children. They come after it,
  // so they lie on top of it and a press on them does not open the product. The price is given as
  // the value of the button, next to the title as its name.
  return (
    <View style={styles.card}>
      <Pressable
        role="button"
        aria-label={title}
        aria-valuetext={priceText(product.priceMinor, product.currency)}
        onPress={() => onOpen(product)}
        style={styles.open}
      >
        <Image
          source={resolveProductImageSource(product.imageUrl, product.imageKey)}
          recyclingKey={product.id}
          cachePolicy="memory-disk"
          contentFit={contentFit}
          accessibilityLabel={`${title} product image`}
          style={[styles.photo, { maxHeight }]}
        />
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        <View style={styles.facts}>{children}</View>
      </Pressable>
      {action}
      <Heart id={product.id} label={text.save(title)} />
    </View>
  );
}

function Heart({ id, label }: { id: string; label: string }) {
  // Reduces the wishlist to one boolean for this product. The icon follows the store and not the
  // press, so it also changes if the product is saved or removed elsewhere.
  const isSaved = useCommerceStore(mobileWishlistStore, ({ productIds }) => productIds.includes(id));
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-selected={isSaved}
      hitSlop={6}
      onPress={() => void toggleSaved(id)}
      style={styles.heart}
    >
      <MaterialIcon
        name={isSaved ? 'favorite' : 'favorite-border'}
        size={17}
        color={isSaved ? velmoraColors.price : velmoraColors.secondary}
      />
    </Pressable>
  );
}

/**
 * A radius of half the width makes a circle. With the `hitSlop` of 6 on each side, the 32 become
 * 44 for the finger. `as const` keeps "absolute" and "center" as literal types, which the style
 * sheet needs.
 */
const disc = {
  position: 'absolute',
  width: 32,
  height: 32,
  alignItems: 'center',
  justifyContent: 'center',
  borderRadius: 16,
} as const;

/**
 * The photo's corners are 1 smaller than the card's, to fit inside its border of 1. A title always
 * takes the height of two lines (2 × 18 = 36), so the prices of neighbouring cards line up. The
 * cart button covers the last 40 on the right (8 + 32), and the price ends 44 before the edge (10
 * + 34), which leaves a gap of 4.
 */
const styles = StyleSheet.create({
  card: {
    ...velmoraShadow,
    flexGrow: 1,
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: velmoraColors.surface,
  },
  open: { flexGrow: 1 },
  photo: {
    width: '100%',
    aspectRatio: 1,
    borderTopLeftRadius: velmoraRadius.card - 1,
    borderTopRightRadius: velmoraRadius.card - 1,
    backgroundColor: velmoraColors.surfaceMuted,
  },
  title: {
    minHeight: 36,
    marginTop: 8,
    marginHorizontal: 10,
    ...velmoraFonts.medium,
    fontSize: 13,
    lineHeight: 18,
    color: velmoraColors.ink,
  },
  facts: { padding: 10, paddingTop: 4, gap: 4 },
  price: { ...velmoraFonts.bold, fontSize: 15, lineHeight: 20, color: velmoraColors.price },
  // otherwise the cart button would hide the last digits of a long price
  besideCart: { marginRight: 34 },
  small: { ...velmoraFonts.regular, fontSize: 12, lineHeight: 16, color: velmoraColors.secondary },
  struck: { textDecorationLine: 'line-through', color: velmoraColors.muted },
  rating: { minHeight: 16, gap: 3, flexDirection: 'row', alignItems: 'center' },

  prices: { gap: 6, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  discount: {
    paddingHorizontal: 5,
    borderRadius: velmoraRadius.sm,
    ...velmoraFonts.bold,
    fontSize: 10,
    lineHeight: 16,
    color: velmoraColors.ink,
    backgroundColor: velmoraColors.accent,
  },
  tags: { gap: 4, flexDirection: 'row' },
  tag: { paddingHorizontal: 6, borderRadius: velmoraRadius.sm, ...velmoraFonts.medium, fontSize: 10, lineHeight: 18 },
  stock: { color: '#08734F', backgroundColor: velmoraColors.successSoft },
  category: { flexShrink: 1, color: '#6B5200', backgroundColor: velmoraColors.accentSoft },

  heart: { ...disc, top: 8, right: 8, backgroundColor: 'rgba(255,255,255,0.9)' },
  cart: { ...disc, right: 8, bottom: 8, backgroundColor: velmoraColors.accent },
});
