import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { moneyText } from '@/core/rules/moneyText';
import { discountPercent, isOnSale, shopDisplayName } from '@/features/products/productLabels';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import type { Picture } from '@/ui/assets/picture';
import { platformIcon } from '@/ui/commerce/homeTables';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type PartProps = { product: Product; compact: boolean; merchant: boolean };

export function Badges({ product, compact, merchant }: PartProps) {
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

export function Brand({ product, compact, merchant, taobao }: PartProps & { taobao: Picture }) {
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
export function Rating({ value, star }: { value?: number; star: Picture }) {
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

export function Prices({ product, compact, merchant, currencyFirst = false }: PartProps & { currencyFirst?: boolean }) {
  const { priceMinor, currency, referencePriceCnyMinor } = product;
  const own = moneyText(priceMinor, currency);
  const chinese = referencePriceCnyMinor === undefined || currency === 'CNY' ? '' : moneyText(referencePriceCnyMinor, 'CNY');
  const ownFirst = currencyFirst || !chinese;
  const struck = isOnSale(product) && !merchant ? moneyText(product.originalPriceMinor, currency) : '';
  return (
    <View style={[styles.prices, compact && styles.compactPrices]}>
      <Amount text={struck} style={[styles.struck, compact && styles.compactStruck]} />
      <Amount text={ownFirst ? own : chinese} style={[styles.price, compact && styles.compactPrice]} />
      <Amount text={ownFirst ? chinese : own} style={[styles.second, (currencyFirst || merchant) && styles.strongSecond]} />
    </View>
  );
}

/** Short amounts always fit. Measuring them all would make long lists slow. */
function Amount({ text, style }: { text: string; style: StyleProp<TextStyle> }) {
  const OneLine = text.length > 10 ? FittedText : Text;
  return (
    <OneLine maxFontSizeMultiplier={1} style={style}>
      {text}
    </OneLine>
  );
}

const discountOf = (product: Product) =>
  isOnSale(product) ? discountPercent(product.originalPriceMinor, product.priceMinor) : undefined;

const { ink, muted, price, surface } = homeColors;
const { regular, medium, semibold } = homeFonts;

const styles = StyleSheet.create({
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
  brand: { height: 26, paddingBottom: 8, flexDirection: 'row', alignItems: 'center', gap: 4 },
  compactBrand: { height: 20, paddingBottom: 2 },
  icon: { width: 16, height: 16 },
  shop: { flex: 1, ...medium, fontSize: 14, lineHeight: 18, color: ink },
  compactShop: { fontSize: 12 },
  regular: { ...regular },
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
});
