/*
 * Draws the pieces of a product card: badges, shop line, rating and prices. The parts hold no
 * state and work everything out from `product` and the display flags on every render. Sizes that
 * grow with the card come from `sizesFor(growth)`, while `styles` holds the fixed ones. In the
 * style lists, merchant and compact entries stand after the base entry, because a later entry
 * wins. Missing values become `undefined` or an empty string, and the parts then either leave an
 * element out or keep its space.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { moneyText, priceText } from '@/core/rules/moneyText';
import { platformIcon } from '@/features/products/marketplaces';
import { discountPercent, isOnSale, shopDisplayName } from '@/features/products/productLabels';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import type { Picture } from '@/ui/assets/picture';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { growingStyles } from '@/ui/growingStyles';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

/**
 * `growth` is a factor, where 1 leaves sizes as written. A style computed inline has to multiply
 * by it too, as the badge offset does.
 */
type PartProps = { product: Product; compact: boolean; merchant: boolean; growth: number };

/**
 * Both badges are positioned absolutely at the same top left corner. When both show, the sale
 * badge moves to `43 * growth` so that it doesn't cover "New"; with a growth of 2 that is 86. A
 * longer "New" text would need a larger offset.
 */
export function Badges({ product, compact, merchant, growth }: PartProps) {
  const sizes = sizesFor(growth);
  // Tags are compared in lower case, so "NEW" and "New" count too, but a tag such as "new in"
  // doesn't.
  const isNew = merchant && product.tags.some((tag) => tag.toLowerCase() === 'new');
  // `undefined` stands for no badge. An original price of 10000 and a price of 8000 give 20, shown
  // as "-20% Sale".
  const discount = compact ? undefined : discountOf(product);
  return (
    <>
      {isNew && (
        <View style={[sizes.badge, styles.merchantBadge, styles.newBadge]}>
          <Text allowFontScaling={false} style={sizes.badgeText}>
            New
          </Text>
        </View>
      )}
      {discount !== undefined && (
        <View style={[sizes.badge, merchant && styles.merchantBadge, isNew && { left: 43 * growth }]}>
          <Text allowFontScaling={false} style={sizes.badgeText}>{`-${discount}% Sale`}</Text>
        </View>
      )}
    </>
  );
}

/**
 * An unknown marketplace has no icon, and the shop name then takes the whole row. `taobao` is
 * passed in because the caller decides which Taobao logo fits its page.
 */
export function Brand({ product, compact, merchant, growth, taobao }: PartProps & { taobao: Picture }) {
  const sizes = sizesFor(growth);
  const icon = platformIcon(product.sourcePlatform, taobao);
  return (
    <View style={[sizes.brand, compact && sizes.compactBrand]}>
      {icon && <RecoverableAssetImage source={icon} contentFit="contain" style={styles.icon} />}
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        style={[sizes.shop, merchant && styles.regular, compact && sizes.compactShop]}
      >
        {shopDisplayName(product)}
      </Text>
    </View>
  );
}

/** Has the same height with and without a rating. */
export function Rating({ value, growth, star }: { value?: number; growth: number; star: Picture }) {
  // The outer row is drawn even without a value, and its set height keeps neighbouring cards
  // aligned. Only `undefined` leaves it blank: 0 is shown as "0.0" and 4 as "4.0".
  const sizes = sizesFor(growth);
  return (
    <View style={sizes.rating}>
      {value !== undefined && (
        <>
          <Image source={star} style={styles.icon} />
          <Text allowFontScaling={false} style={sizes.ratingText}>
            {value.toFixed(1)}
          </Text>
        </>
      )}
    </View>
  );
}

/**
 * `currencyFirst` puts the price in the product's own currency on the large line, ahead of the
 * yuan price.
 */
type PricesProps = PartProps & { currencyFirst?: boolean };

export function Prices({ product, compact, merchant, growth, currencyFirst = false }: PricesProps) {
  const sizes = sizesFor(growth);
  const { priceMinor, currency, referencePriceCnyMinor } = product;
  const own = priceText(priceMinor, currency);
  // Stays empty for a product priced in yuan, as the second line would only repeat the same
  // currency.
  const chinese = referencePriceCnyMinor === undefined || currency === 'CNY' ? '' : moneyText(referencePriceCnyMinor, 'CNY');
  // Without a yuan price the own price moves up, so that the large line is never the empty one.
  // With a yuan price and no `currencyFirst`, yuan is large and the own price stands below.
  const ownFirst = currencyFirst || !chinese;
  // `isOnSale` also narrows `originalPriceMinor` to a number, so it must be checked before that
  // price is formatted. An empty text still takes up its line, because the style sets a height.
  const struck = isOnSale(product) && !merchant ? moneyText(product.originalPriceMinor, currency) : '';
  return (
    <View style={[styles.prices, compact && styles.compactPrices]}>
      <Amount text={struck} style={[sizes.struck, compact && sizes.compactStruck]} />
      <Amount text={ownFirst ? own : chinese} style={[sizes.price, compact && sizes.compactPrice]} />
      <Amount text={ownFirst ? chinese : own} style={[sizes.second, (currencyFirst || merchant) && styles.strongSecond]} />
    </View>
  );
}

/** Short amounts always fit. Measuring them all would make long lists slow. */
function Amount({ text, style }: { text: string; style: StyleProp<TextStyle> }) {
  // Exactly 10 characters still use the plain `Text`; from 11 on the text goes to `FittedText`.
  // The name needs its capital letter, or JSX would take it for a built-in element.
  const OneLine = text.length > 10 ? FittedText : Text;
  return (
    <OneLine allowFontScaling={false} style={style}>
      {text}
    </OneLine>
  );
}

const discountOf = (product: Product) =>
  isOnSale(product) ? discountPercent(product.originalPriceMinor, product.priceMinor) : undefined;

/**
 * These constants must stand above `sizesFor` and `styles`, which read them while the module
 * loads. The components above read them only when they render.
 */
const { ink, muted, price, surface } = homeColors;
const { regular, medium, semibold } = homeFonts;

/**
 * The three price lines add up to the same height in both layouts: 13 + 21 + 18 = 52 normally and
 * 14 + 20 + 18 = 52 when compact. Change a height together with its `lineHeight` and its compact
 * counterpart.
 */
const sizesFor = growingStyles({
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
  badgeText: { ...medium, fontSize: 12, lineHeight: 14, color: surface },
  brand: { height: 26, paddingBottom: 8, flexDirection: 'row', alignItems: 'center', gap: 4 },
  compactBrand: { height: 20, paddingBottom: 2 },
  shop: { flex: 1, ...medium, fontSize: 14, lineHeight: 18, color: ink },
  compactShop: { fontSize: 12 },
  rating: { height: 16, flexDirection: 'row', alignItems: 'center', gap: 4 },
  ratingText: { ...regular, fontSize: 12, lineHeight: 15, color: muted },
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
});

/**
 * These sizes ignore `growth`, so icons stay 16 wide on a card of any size.
 */
const styles = StyleSheet.create({
  merchantBadge: { paddingHorizontal: 4 },
  newBadge: { backgroundColor: '#FF6600' },
  icon: { width: 16, height: 16 },
  regular: { ...regular },
  // leaves space for the add button
  prices: { paddingTop: 4, paddingRight: 36 },
  compactPrices: { paddingTop: 0 },
  strongSecond: { ...semibold },
});
