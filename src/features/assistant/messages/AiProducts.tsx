/*
 * Draws suggested products as cards, each with a photo, its facts and a cart button, below a line
 * that counts them. It holds no state: a press hands the whole product to the caller, and the
 * photo and the title both open it. The count is written for one or more products, and the reply
 * that uses this leaves it out when there are none.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { AiSuggestedProduct } from '@/core/contracts/assistant';
import { AiIcon } from '@/features/assistant/AiIcon';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { Image } from '@/platform/image';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

/**
 * The price is read with Number before it is shown, so 12.5 appears as 12.50 after the currency.
 * Zero, a negative number or something that is no number appears as a dash.
 */
type Props = {
  /**
   * Drawn in the given order. The ids serve as React keys, so they must be unique within one
   * reply.
   */
  products: AiSuggestedProduct[];
  onOpen(product: AiSuggestedProduct): void;
  onAdd(product: AiSuggestedProduct): void;
};

/** The products that a reply proposes. */
export const AiProducts = ({ products, onOpen, onAdd }: Props) => (
  <View style={styles.list}>
    <Text style={styles.count}>{`${products.length} ${products.length === 1 ? 'product' : 'products'} to compare`}</Text>
    {products.map((product) => (
      <View key={product.id} style={styles.card}>
        <Pressable role="button" aria-label={`View ${product.title}`} onPress={() => onOpen(product)}>
          <Image source={resolveProductImageSource(product.imageUrl ?? '', '')} contentFit="cover" style={styles.photo} />
        </Pressable>
        <View style={styles.facts}>
          {product.shopName && (
            <Text numberOfLines={1} style={styles.shop}>
              {product.shopName}
            </Text>
          )}
          <Pressable role="button" aria-label={product.title} onPress={() => onOpen(product)}>
            <Text numberOfLines={2} style={styles.title}>
              {product.title}
            </Text>
          </Pressable>
          <Text style={styles.price}>
            {Number(product.price) > 0 ? `${product.currency} ${Number(product.price).toFixed(2)}` : '—'}
          </Text>
        </View>
        <Pressable
          role="button"
          aria-label={`Add ${product.title} to cart`}
          hitSlop={6}
          onPress={() => onAdd(product)}
          style={styles.add}
        >
          <AiIcon name="cart" size={18} />
        </Pressable>
      </View>
    ))}
  </View>
);

const { accent, border, ink, muted, soft } = aiColors;

/**
 * The facts take all the width that is left, which keeps the cart button at the right edge. The
 * button is 34 wide with a radius of 17, so it is round, and its hitSlop of 6 makes the touch area
 * 46 wide while staying inside the gap of 12 beside the facts.
 */
const styles = StyleSheet.create({
  list: { width: '100%', gap: 8 },
  count: { ...aiFonts.medium, fontSize: 13, lineHeight: 18, color: muted },
  card: { padding: 8, gap: 12, flexDirection: 'row', borderWidth: 1, borderColor: border, borderRadius: 12 },
  photo: { width: 84, height: 84, borderRadius: 8, backgroundColor: soft },
  facts: { flex: 1, gap: 2 },
  shop: { ...aiFonts.regular, fontSize: 12, lineHeight: 16, color: muted },
  title: { ...aiFonts.medium, fontSize: 14, lineHeight: 19, color: ink },
  price: { ...aiFonts.semibold, fontSize: 15, lineHeight: 20, color: ink },
  add: {
    width: 34,
    height: 34,
    alignSelf: 'flex-end',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: accent,
  },
});
