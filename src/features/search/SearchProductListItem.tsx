/*
 * Lays out a product as a row: the photo with its sale badge, beside it the shop, title, rating
 * and prices, and an add button over the lower right corner. Opening and adding are two pressables
 * next to each other in the tree, not one inside the other, so a tap on the button doesn't open
 * the product as well. The small components below each take what they need from the product and
 * decide what to show. Where a rating or an old price is missing, its line keeps its height, so
 * the rest doesn't move up.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { moneyText, priceText } from '@/core/rules/moneyText';
import { platformIcon } from '@/features/products/marketplaces';
import { ProductPhoto } from '@/features/products/ProductCard';
import { discountPercent, isOnSale, shopDisplayName } from '@/features/products/productLabels';
import { displayProductTitle } from '@/features/products/productTitle';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { Image } from '@/platform/image';
import { searchAssets, searchProductAssets } from '@/ui/assets/search';
import { useLanguage } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  product: Product;
  /** Without it, the title is in the customer's language. */
  title?: string;
  onOpen(): void;
  onAdd(): void;
};

/**
 * Both the limit for the photo's side and the base of the row's least height, so a change here
 * moves both.
 */
const TALLEST_PHOTO = 132;

/** A product as a row. Search results and the store page have this as their list view. */
export function SearchProductListItem({ product, title: givenTitle, onOpen, onAdd }: Props) {
  const language = useLanguage();
  // `??` keeps a given title even if it is empty. The result also names both pressables for screen
  // readers.
  const title = givenTitle ?? displayProductTitle(product, language);
  const { width, fontScale } = useWindowDimensions();
  // 36% of the window less 32 points: a width of 360 gives 328 × 0.36 = 118.08, and from about 399
  // on the limit of 132 holds.
  const photo = Math.min(TALLEST_PHOTO, (width - 32) * 0.36);
  // The row grows with the font size: a scale of 1.5 asks for at least 198. Below a scale of 1 the
  // photo can be the larger value, as 132 is against 132 × 0.8 = 105.6, and then it sets the
  // height.
  const minHeight = Math.max(photo, TALLEST_PHOTO * fontScale);
  return (
    <View style={{ minHeight }}>
      <Pressable
        role="button"
        aria-label={title}
        aria-valuetext={priceText(product.priceMinor, product.currency)}
        onPress={onOpen}
        style={styles.open}
      >
        <View>
          <ProductPhoto product={product} size={photo} />
          <SaleBadge product={product} />
        </View>
        <View style={styles.facts}>
          <Brand product={product} />
          <Text numberOfLines={2} style={styles.title}>
            {title}
          </Text>
          <Rating value={product.rating} />
          <Prices product={product} />
        </View>
      </Pressable>
      <Pressable role="button" aria-label={`Choose options for ${title}`} onPress={onAdd} style={styles.add}>
        <View style={styles.disc}>
          <Image source={searchProductAssets.cart} style={styles.cart} />
        </View>
      </Pressable>
    </View>
  );
}

/**
 * The check comes first, so a percentage is worked out just for products on sale. The text doesn't
 * follow the font scale because the badge has a fixed height of 16.
 */
function SaleBadge({ product }: { product: Product }) {
  if (!isOnSale(product)) return null;
  return (
    <View style={styles.badge}>
      <Text allowFontScaling={false} style={styles.badgeText}>
        {`-${discountPercent(product.originalPriceMinor, product.priceMinor)}% Sale`}
      </Text>
    </View>
  );
}

/**
 * Without an icon for the platform, the shop's name takes the whole line.
 */
function Brand({ product }: { product: Product }) {
  const icon = platformIcon(product.sourcePlatform, searchProductAssets.taobao);
  return (
    <View style={styles.brand}>
      {icon && <Image source={icon} style={styles.platform} />}
      <Text numberOfLines={1} style={styles.shop}>
        {shopDisplayName(product)}
      </Text>
    </View>
  );
}

/**
 * The test is against undefined, so a rating of 0 still shows as 0.0. The outer view is drawn in
 * both cases and holds the line's 14 points.
 */
function Rating({ value }: { value?: number }) {
  return (
    <View style={styles.rating}>
      {value !== undefined && (
        <>
          <Image source={searchAssets.smallStar} style={styles.star} />
          <Text style={styles.small}>{value.toFixed(1)}</Text>
        </>
      )}
    </View>
  );
}

function Prices({ product }: { product: Product }) {
  const { priceMinor, referencePriceCnyMinor, currency } = product;
  // A price already in CNY needs no second amount in CNY. For other currencies the reference is
  // shown if there is one, and 0 counts as one because the test below is against undefined.
  const chinese = currency === 'CNY' ? undefined : referencePriceCnyMinor;
  return (
    <View style={styles.prices}>
      <Text numberOfLines={1} style={[styles.small, styles.struck]}>
        {isOnSale(product) ? moneyText(product.originalPriceMinor, currency) : ''}
      </Text>
      <Text numberOfLines={1} style={styles.price}>
        {priceText(priceMinor, currency)}
      </Text>
      <Text numberOfLines={1} style={styles.reference}>
        {chinese === undefined ? '' : moneyText(chinese, 'CNY')}
      </Text>
    </View>
  );
}

const { ink, muted, price, surface, accent } = searchColors;
const { regular, medium, semibold } = searchFonts;

/**
 * The add button is 44 wide and hangs 6 over the edge, which puts its centred disc of 32 flush
 * with the row's right side. The 36 points beside the prices thus leave 4 between text and disc.
 */
const styles = StyleSheet.create({
  open: { flexDirection: 'row', gap: 16 },
  badge: {
    position: 'absolute',
    top: 2,
    left: 2,
    height: 16,
    paddingHorizontal: 4,
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: surface,
    borderRadius: 4,
    backgroundColor: price,
  },
  badgeText: { ...regular, fontSize: 10, lineHeight: 14, color: surface },

  facts: { flex: 1 },
  brand: { minHeight: 20, gap: 4, flexDirection: 'row', alignItems: 'center' },
  platform: { width: 16, height: 16 },
  shop: { flex: 1, ...medium, fontSize: 12, lineHeight: 18, color: ink },
  title: { minHeight: 36, ...regular, fontSize: 14, lineHeight: 18, color: ink },
  rating: { minHeight: 14, gap: 4, flexDirection: 'row', alignItems: 'center' },
  star: { width: 12, height: 12 },
  small: { ...regular, fontSize: 12, lineHeight: 14, color: muted },

  // leaves space for the add button
  prices: { paddingTop: 6, paddingRight: 36 },
  struck: { minHeight: 14, textDecorationLine: 'line-through' },
  price: { ...semibold, fontSize: 16, lineHeight: 20, color: price },
  reference: { ...regular, fontSize: 14, lineHeight: 18, color: ink },

  add: {
    position: 'absolute',
    right: -6,
    bottom: -6,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disc: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 16, backgroundColor: accent },
  cart: { width: 18, height: 18 },
});
