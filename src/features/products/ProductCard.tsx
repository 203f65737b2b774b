import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { moneyText } from '@/core/rules/moneyText';
import { discountPercent, isOnSale, shopDisplayName } from '@/features/products/productLabels';
import { Image } from '@/platform/image';
import { homeAssets } from '@/ui/assets/home';
import type { Picture } from '@/ui/assets/picture';
import { platformIcon } from '@/ui/commerce/homeTables';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { resolveProductImageSource } from '@/ui/productImages';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type Icons = { taobao: Picture; star: Picture; cart: Picture };

type CardProps = {
  product: Product;
  width: number;
  /** A lower card for horizontal lists. */
  compact?: boolean;
  /** Shows the customer's currency large and the price in China below it. Otherwise the other way round. */
  currencyFirst?: boolean;
  /** The look for products on the page of their own shop. */
  merchant?: boolean;
  icons?: Icons;
  onOpen(product: Product): void;
  onAdd(product: Product): void;
};

/** The card of a product in every grid. Each text has a fixed height, so that all cards of a list have the same height. */
export function HomeProductCard({ product, width, onOpen, onAdd, ...look }: CardProps) {
  const { compact = false, merchant = false, icons = homeAssets } = look;
  return (
    <View style={{ width }}>
      <Pressable role="button" aria-label={product.title} onPress={() => onOpen(product)}>
        <ProductPhoto product={product} size={width} />
        <Badges product={product} compact={compact} merchant={merchant} />
        <View style={[styles.info, compact && styles.compactInfo]}>
          <Brand product={product} compact={compact} merchant={merchant} taobao={icons.taobao} />
          <Text
            maxFontSizeMultiplier={1}
            numberOfLines={compact ? 2 : 3}
            style={[styles.title, merchant && styles.merchantTitle, compact && styles.compactTitle]}
          >
            {product.title}
          </Text>
          {!compact && <Rating value={product.rating} star={icons.star} />}
          <Prices product={product} compact={compact} merchant={merchant} currencyFirst={look.currencyFirst} />
        </View>
      </Pressable>
      <Pressable
        role="button"
        aria-label={`Choose options for ${product.title}`}
        onPress={() => onAdd(product)}
        style={[styles.add, compact && styles.compactAdd]}
      >
        <View style={[styles.disc, compact && styles.compactDisc]}>
          <Image source={icons.cart} style={styles.cart} />
        </View>
      </Pressable>
    </View>
  );
}

export function ProductPhoto({ product, size }: { product: Product; size: number }) {
  const { id, imageUrl, imageKey, title } = product;
  return (
    <Image
      source={resolveProductImageSource(imageUrl, imageKey)}
      recyclingKey={id}
      cachePolicy="memory-disk"
      contentFit="cover"
      accessibilityLabel={`${title} product image`}
      style={[styles.photo, { width: size, height: size }]}
    />
  );
}

type RailProps = { products: Product[]; onOpen(product: Product): void; onAdd?(product: Product): void };

export function HomeProductRail({ products, onOpen, onAdd = onOpen }: RailProps) {
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.rail}>
      {products.map((product) => (
        <HomeProductCard key={product.id} product={product} width={154} compact onOpen={onOpen} onAdd={onAdd} />
      ))}
    </ScrollView>
  );
}

export function HomeSectionTitle({ children }: { children: string }) {
  return (
    <Text role="heading" style={styles.sectionTitle}>
      {children}
    </Text>
  );
}

type PartProps = { product: Product; compact: boolean; merchant: boolean };

function Badges({ product, compact, merchant }: PartProps) {
  const isNew = merchant && product.tags.some((tag) => tag.toLowerCase() === 'new');
  const discount = compact ? undefined : discountOf(product);
  return (
    <>
      {isNew && (
        <View style={[styles.badge, styles.merchantBadge, styles.newBadge]}>
          <Text style={styles.badgeText}>New</Text>
        </View>
      )}
      {discount !== undefined && (
        <View style={[styles.badge, merchant && styles.merchantBadge, isNew && styles.secondBadge]}>
          <Text style={styles.badgeText}>{`-${discount}% Sale`}</Text>
        </View>
      )}
    </>
  );
}

function Brand({ product, compact, merchant, taobao }: PartProps & { taobao: Picture }) {
  const icon = platformIcon(product.sourcePlatform, taobao);
  return (
    <View style={[styles.brand, compact && styles.compactBrand]}>
      {icon && <RecoverableAssetImage source={icon} contentFit="contain" style={styles.icon} />}
      <Text
        maxFontSizeMultiplier={1}
        numberOfLines={1}
        style={[styles.shop, merchant && styles.regular, compact && styles.compactShop]}
      >
        {shopDisplayName(product)}
      </Text>
    </View>
  );
}

/** Has the same height with and without a rating. */
function Rating({ value, star }: { value?: number; star: Picture }) {
  return (
    <View style={styles.rating}>
      {value !== undefined && (
        <>
          <Image source={star} style={styles.icon} />
          <Text maxFontSizeMultiplier={1} style={styles.ratingText}>
            {value.toFixed(1)}
          </Text>
        </>
      )}
    </View>
  );
}

function Prices({ product, compact, merchant, currencyFirst = false }: PartProps & { currencyFirst?: boolean }) {
  const { priceMinor, currency, referencePriceCnyMinor } = product;
  const own = moneyText(priceMinor, currency);
  const chinese =
    referencePriceCnyMinor === undefined || currency === 'CNY' ? '' : moneyText(referencePriceCnyMinor, 'CNY');
  const ownFirst = currencyFirst || !chinese;
  const struck = isOnSale(product) && !merchant ? moneyText(product.originalPriceMinor, currency) : '';
  return (
    <View style={[styles.prices, compact && styles.compactPrices]}>
      <Text {...ONE_LINE} style={[styles.struck, compact && styles.compactStruck]}>
        {struck}
      </Text>
      <Text {...ONE_LINE} style={[styles.price, compact && styles.compactPrice]}>
        {ownFirst ? own : chinese}
      </Text>
      <Text {...ONE_LINE} style={[styles.second, (currencyFirst || merchant) && styles.strongSecond]}>
        {ownFirst ? chinese : own}
      </Text>
    </View>
  );
}

const ONE_LINE = { numberOfLines: 1, maxFontSizeMultiplier: 1 };

const discountOf = (product: Product) =>
  isOnSale(product) ? discountPercent(product.originalPriceMinor, product.priceMinor) : undefined;

const INFO_GAP = 8;
const INFO_HEIGHT = 166;

/** The height of a card in a list, for a given width. */
export const productCardHeight = (width: number) => width + INFO_GAP + INFO_HEIGHT;

const { ink, muted, price, surface, accent, placeholder } = homeColors;
const { regular, medium, semibold } = homeFonts;

const styles = StyleSheet.create({
  photo: { borderRadius: 4, backgroundColor: placeholder },
  rail: { gap: 8 },
  sectionTitle: { ...medium, fontSize: 20, lineHeight: 28, color: ink },

  badge: {
    position: 'absolute',
    top: 2,
    left: 2,
    height: 20,
    paddingHorizontal: 8,
    justifyContent: 'center',
    borderWidth: 0.5,
    borderColor: surface,
    borderRadius: 4,
    backgroundColor: price,
  },
  merchantBadge: { paddingHorizontal: 4 },
  newBadge: { backgroundColor: '#FF6600' },
  secondBadge: { left: 43 },
  badgeText: { ...medium, fontSize: 12, lineHeight: 14, color: surface },

  info: { height: INFO_HEIGHT, marginTop: INFO_GAP, paddingBottom: 7 },
  compactInfo: { height: 118, paddingBottom: 6 },
  brand: { height: 26, paddingBottom: 8, flexDirection: 'row', alignItems: 'center', gap: 4 },
  compactBrand: { height: 20, paddingBottom: 2 },
  icon: { width: 16, height: 16 },
  shop: { flex: 1, ...medium, fontSize: 14, lineHeight: 18, color: ink },
  compactShop: { fontSize: 12 },
  regular: { ...regular },
  title: { height: 57, marginBottom: 4, ...medium, fontSize: 15, lineHeight: 19, color: ink },
  merchantTitle: { height: 60, marginBottom: 1, ...regular, fontSize: 14, lineHeight: 20 },
  compactTitle: { height: 36, ...regular, fontSize: 14, lineHeight: 18 },
  rating: { height: 16, flexDirection: 'row', alignItems: 'center', gap: 4 },
  ratingText: { ...regular, fontSize: 12, lineHeight: 15, color: muted },

  // leaves space for the add button
  prices: { paddingTop: 4, paddingRight: 36 },
  compactPrices: { paddingTop: 0 },
  struck: {
    height: 13,
    ...regular,
    fontSize: 10,
    lineHeight: 13,
    color: muted,
    textDecorationLine: 'line-through',
  },
  compactStruck: { height: 14, fontSize: 12, lineHeight: 14 },
  price: { height: 21, ...semibold, fontSize: 17, lineHeight: 21, color: price },
  compactPrice: { height: 20, fontSize: 16, lineHeight: 20 },
  second: { height: 18, ...regular, fontSize: 14, lineHeight: 18, color: ink },
  strongSecond: { ...semibold },

  add: {
    position: 'absolute',
    right: -4,
    bottom: -4,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  compactAdd: { right: 0, bottom: 0, width: 36, height: 36 },
  disc: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: accent,
  },
  compactDisc: { width: 32, height: 32, borderRadius: 16 },
  cart: { width: 18, height: 18 },
});
