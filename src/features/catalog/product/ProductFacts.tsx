/*
 * Shows what a customer reads first below the pictures. It all comes from the product and an
 * optional review summary, and the only state kept here is whether the title is unfolded. Presses
 * on the shop and on the rating go to the owner, which decides where they lead. The earlier price
 * and the percentage hang on one check, so they appear together or not at all.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ProductDetail } from '@/core/contracts/catalog';
import type { ProductReviewPage } from '@/core/contracts/productCommerce';
import { texts } from '@/core/rules/texts';
import { discountPercent, isOnSale } from '@/features/products/productLabels';
import { averageText } from '@/features/reviews/ratings';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { Price } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  product: ProductDetail;
  /** Undefined until the reviews are loaded. */
  rating?: ProductReviewPage['summary'];
  /**
   * Runs on a press on the shop's name, which is drawn only if the product has one.
   */
  onShop(): void;
  onReviews(): void;
};

/** The shop, title, rating and price of a product. */
export function ProductFacts({ product, rating, onShop, onReviews }: Props) {
  const text = useTexts(TEXTS);
  const { shopName, sourcePlatform = '', priceMinor, referencePriceCnyMinor, currency } = product;
  // A platform that isn't in the map gives undefined, and the shop's name then stands without an
  // icon. The match is exact, so 'jd' in lower case would find nothing.
  const mark = MARKS.get(sourcePlatform);
  // isOnSale guards the percentage as well: 10000 before and 8000 now reads -20%, while 8000
  // before and now shows neither label instead of -0%.
  return (
    <View style={styles.facts}>
      {shopName && (
        <Pressable role="button" hitSlop={8} onPress={onShop} style={styles.shop}>
          {mark && <Image source={mark} contentFit="contain" style={styles.icon} />}
          <Text numberOfLines={1} style={[ui.body, styles.shopName]}>
            {shopName}
          </Text>
        </Pressable>
      )}
      <Title>{product.title}</Title>
      <Pressable role="button" hitSlop={8} onPress={onReviews} style={styles.rating}>
        <Image source={commerceAssets.star} style={styles.icon} />
        <Text style={ui.body}>
          {rating ? `${averageText(rating.average)} (${rating.total} ${text.reviews})` : text.viewReviews}
        </Text>
      </Pressable>
      <View style={styles.prices}>
        <Price minor={priceMinor} reference={referencePriceCnyMinor} currency={currency} />
        {isOnSale(product) && (
          <>
            <Text style={styles.earlier}>{commerceMoney(product.originalPriceMinor, currency)}</Text>
            <Text style={styles.sale}>{`-${discountPercent(product.originalPriceMinor, priceMinor)}% ${text.sale}`}</Text>
          </>
        )}
      </View>
    </View>
  );
}

/**
 * Cuts the title to three lines until it is pressed. The whole title is also given as the
 * accessible value, because the fixed label would otherwise take its place for screen readers.
 */
function Title({ children }: { children: string }) {
  // The choice lasts as long as the component is mounted. ProductScreen keys the page by slug and
  // language, so another product starts with a folded title.
  const [expanded, setExpanded] = useState(false);
  return (
    <Pressable
      role="button"
      aria-label="Expand product title"
      aria-valuetext={children}
      aria-expanded={expanded}
      onPress={() => setExpanded(!expanded)}
      style={styles.titleRow}
    >
      <Text numberOfLines={expanded ? undefined : 3} style={styles.title}>
        {children}
      </Text>
      <Image source={commerceAssets.chevron} style={[styles.chevron, expanded && styles.turned]} />
    </Pressable>
  );
}

/**
 * Two platforms share one picture.
 */
const MARKS = new Map([
  ['JD', commerceAssets.jd],
  ['TAOBAO', commerceAssets.taobao],
  ['TMALL', commerceAssets.taobao],
]);

const TEXTS = texts({
  reviews: ['Reviews', '条评价'],
  viewReviews: ['View reviews', '查看评价'],
  sale: ['Sale', '优惠'],
});

const { ink, muted, price, surface } = commerceColors;

/**
 * The first line of the title is 26 high and the chevron 16, so a top margin of 5 centers it on
 * that line: 5 + 16 + 5 = 26. On the sale label, overflow is hidden because iOS doesn't round the
 * background of a text without it.
 */
const styles = StyleSheet.create({
  facts: { padding: 16, gap: 10 },
  shop: { gap: 6, flexDirection: 'row', alignItems: 'center' },
  icon: { width: 16, height: 16 },
  shopName: { flexShrink: 1 },
  titleRow: { gap: 8, flexDirection: 'row', alignItems: 'flex-start' },
  title: { flex: 1, ...commerceFonts.medium, fontSize: 18, lineHeight: 26, color: ink },
  chevron: { width: 16, height: 16, marginTop: 5 },
  turned: { transform: [{ rotate: '180deg' }] },
  rating: { alignSelf: 'flex-start', gap: 4, flexDirection: 'row', alignItems: 'center' },
  prices: { columnGap: 10, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  earlier: { ...commerceFonts.regular, fontSize: 14, lineHeight: 20, color: muted, textDecorationLine: 'line-through' },
  sale: {
    paddingHorizontal: 8,
    paddingVertical: 2,
    overflow: 'hidden',
    borderRadius: 4,
    ...commerceFonts.medium,
    fontSize: 12,
    lineHeight: 16,
    color: surface,
    backgroundColor: price,
  },
});
