/*
 * Lays out products as a wrapping grid with two cards to a row. The grid measures its own width
 * and passes it to each MerchantProduct, which derives the card width from it, so the cards follow
 * when the layout changes.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { HomeProductCard } from '@/features/products/ProductCard';
import { commerceAssets } from '@/ui/assets/commerce';

/**
 * Used for the side padding and for the gap between cards; the width formula in MerchantProduct
 * counts on both being equal.
 */
const GAP = 8;

const icons = { taobao: commerceAssets.taobao, star: commerceAssets.summaryStar, cart: commerceAssets.cartPlus };

type Props = { products: Product[]; onOpen: (product: Product) => void; onAdd: (product: Product) => void };

/** The products of a shop, in two columns. */
export function MerchantProducts({ products, onOpen, onAdd }: Props) {
  // The window width is only a first guess, so that cards have a size before `onLayout` reports
  // the real width.
  const [width, setWidth] = useState(useWindowDimensions().width);
  return (
    <View testID="merchant-products" onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={styles.grid}>
      {products.map((product) => (
        <MerchantProduct key={product.id} product={product} rowWidth={width} onOpen={onOpen} onAdd={onAdd} />
      ))}
    </View>
  );
}

type ProductProps = Omit<Props, 'products'> & { product: Product; rowWidth: number };

/** One of the two products in a row. */
export const MerchantProduct = ({ rowWidth, ...card }: ProductProps) => (
  <HomeProductCard {...card} merchant width={Math.max(0, (rowWidth - 3 * GAP) / 2)} icons={icons} />
);

const styles = StyleSheet.create({
  grid: { paddingHorizontal: GAP, flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
});
