/*
 * Draws product cards, alone or in a horizontal rail, and tells lists how high a card will be. A
 * card stacks the photo over an info block whose heights are fixed and grow only with the
 * customer's text size. The add button is laid over the corner as a sibling of the pressable card,
 * so a press on it doesn't open the product. The card and useProductCardHeight share the same
 * constants and picture limit, and must change together.
 */
import { useDeferredValue } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { priceText } from '@/core/rules/moneyText';
import { Badges, Brand, Prices, Rating } from '@/features/products/ProductCardParts';
import { Image } from '@/platform/image';
import { homeAssets } from '@/ui/assets/home';
import type { Picture } from '@/ui/assets/picture';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { growingStyles, useTextGrowth } from '@/ui/growingStyles';
import { usePictureLimit } from '@/ui/hooks/usePictureLimit';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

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
  /**
   * Replaces the whole set of pictures. Without it, those of homeAssets are used.
   */
  icons?: Icons;
  onOpen(product: Product): void;
  onAdd(product: Product): void;
};

/** The card of a product in every grid. Each text has a fixed height, so that all cards of a list have the same height. */
export function HomeProductCard({ product, width, onOpen, onAdd, ...look }: CardProps) {
  const { compact = false, merchant = false, icons = homeAssets } = look;
  const growth = useTextGrowth();
  // The title turns off the system's font scaling because its size already comes from here. With
  // both, the text would grow twice and no longer fit its fixed height.
  const sizes = sizesFor(growth);
  return (
    <View style={{ width }}>
      <Pressable
        role="button"
        aria-label={product.title}
        aria-valuetext={priceText(product.priceMinor, product.currency)}
        onPress={() => onOpen(product)}
      >
        <ProductPhoto product={product} size={width} />
        <Badges product={product} compact={compact} merchant={merchant} growth={growth} />
        <View style={[sizes.info, compact && sizes.compactInfo]}>
          <Brand product={product} compact={compact} merchant={merchant} growth={growth} taobao={icons.taobao} />
          <Text
            allowFontScaling={false}
            numberOfLines={compact ? 2 : 3}
            style={[sizes.title, merchant && sizes.merchantTitle, compact && sizes.compactTitle]}
          >
            {product.title}
          </Text>
          {!compact && <Rating value={product.rating} growth={growth} star={icons.star} />}
          <Prices product={product} compact={compact} merchant={merchant} growth={growth} currencyFirst={look.currencyFirst} />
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

/**
 * The photo is square until the picture limit cuts its height: at a size of 180 and a limit of 150
 * it is 180 wide and 150 high.
 */
export function ProductPhoto({ product, size }: { product: Product; size: number }) {
  const { id, imageUrl, imageKey, title } = product;
  const { maxHeight, contentFit } = usePictureLimit();
  return (
    <Image
      source={resolveProductImageSource(imageUrl, imageKey)}
      recyclingKey={id}
      cachePolicy="memory-disk"
      contentFit={contentFit}
      accessibilityLabel={`${title} product image`}
      style={[styles.photo, { width: size, height: Math.min(size, maxHeight) }]}
    />
  );
}

type RailProps = { products: Product[]; onOpen(product: Product): void; onAdd?(product: Product): void };

/**
 * Without onAdd, the button of a card opens the product just as the card does.
 */
export function HomeProductRail({ products, onOpen, onAdd = onOpen }: RailProps) {
  // The first cards appear at once. Those beyond the edge of the screen are drawn afterwards.
  const shown = useDeferredValue(products, products.slice(0, 4));
  // With ten products, the first render draws four cards and the deferred one all ten. When the
  // list changes later, the old cards stay until the new ones are ready.
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.rail}>
      {shown.map((product) => (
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

const INFO_GAP = 8;
/**
 * The gap above the info block is not part of this height, so the two are added separately.
 */
const INFO_HEIGHT = 166;

/** The height of a card in a list, for a given width. */
export function useProductCardHeight(width: number) {
  // At a width of 180, with no cut by the limit and normal text, this is 180 + 8 + 166 = 354. With
  // a growth of 1.5, only the last part grows, to 249. It doesn't hold for compact cards, whose
  // info block is 118 high.
  const { maxHeight } = usePictureLimit();
  return Math.min(width, maxHeight) + INFO_GAP + INFO_HEIGHT * useTextGrowth();
}

const { ink, accent, placeholder } = homeColors;
const { regular, medium } = homeFonts;

/**
 * Each title height is its number of lines times the line height: 3 × 19 = 57, 3 × 20 = 60 and 2 ×
 * 18 = 36. With their margins, the normal and the merchant title both take 61, so the info block
 * fits either. The compact styles are applied last and replace only what they name.
 */
const sizesFor = growingStyles({
  info: { height: INFO_HEIGHT, marginTop: INFO_GAP, paddingBottom: 7 },
  compactInfo: { height: 118, paddingBottom: 6 },
  title: { height: 57, marginBottom: 4, ...medium, fontSize: 15, lineHeight: 19, color: ink },
  merchantTitle: { height: 60, marginBottom: 1, ...regular, fontSize: 14, lineHeight: 20 },
  compactTitle: { height: 36, ...regular, fontSize: 14, lineHeight: 18 },
});

/**
 * The press area is larger than the disc it shows. A disc of 36 centered in 44 leaves 4 on each
 * side, and the offset of -4 puts its edge exactly at the corner of the card. The compact button
 * stays inside the card, with 2 around its disc of 32.
 */
const styles = StyleSheet.create({
  photo: { borderRadius: 4, backgroundColor: placeholder },
  rail: { gap: 8 },
  sectionTitle: { ...medium, fontSize: 20, lineHeight: 28, color: ink },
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
