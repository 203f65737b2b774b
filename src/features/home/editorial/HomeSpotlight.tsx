import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { homeModuleStyles } from '@/features/home/editorial/styles';
import { HomeSpotlightRow } from '@/features/home/hero/HomeSpotlightRow';
import { useHomeMotion } from '@/features/home/hero/useHomeMotion';
import { HomeSectionTitle, ProductPhoto } from '@/features/products/ProductCard';
import { useTranslated } from '@/features/products/productTitle';
import { homeColors } from '@/ui/commerce/tokens';
import { Pressable } from '@/ui/Pressable';

type Props = {
  products: Product[];
  onOpen(product: Product): void;
  visible?: boolean;
  onLayout?(event: LayoutChangeEvent): void;
};

const ROWS = [0, 1, 2];
const ROW_LENGTH = 4;
const PHOTO_SIZE = 116;
/**
 * Android moves the row by itself, and React Native believes that the products are where they started. Without this, it
 * would ignore most presses, because the finger isn't there.
 */
const MOVED_ROW = { left: 10_000, right: 10_000 };

export function HomeSpotlight({ onOpen, visible = true, onLayout, ...props }: Props) {
  const products = useTranslated(props.products);
  const motion = useHomeMotion(visible);
  return (
    <View onLayout={onLayout} style={homeModuleStyles.section}>
      <HomeSectionTitle>Product Spotlight</HomeSectionTitle>
      {ROWS.map((row) => {
        const shown = products.slice(row * ROW_LENGTH, (row + 1) * ROW_LENGTH);
        if (products.length === 0) return <Placeholders key={row} />;
        if (shown.length === 0) return null;
        const items = shown.map((product) => ({
          id: product.id,
          content: (
            <Pressable
              role="button"
              aria-label={`Spotlight: ${product.title}`}
              pressRetentionOffset={MOVED_ROW}
              onPress={() => onOpen(product)}
            >
              <ProductPhoto product={product} size={PHOTO_SIZE} />
            </Pressable>
          ),
        }));
        return <HomeSpotlightRow key={row} row={row} items={items} {...motion} />;
      })}
    </View>
  );
}

const Placeholders = () => (
  <View style={styles.row}>
    {['a', 'b', 'c', 'd'].map((place) => (
      <View key={place} style={styles.placeholder} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { overflow: 'hidden', flexDirection: 'row', gap: 8 },
  placeholder: {
    width: PHOTO_SIZE,
    height: PHOTO_SIZE,
    flexShrink: 0,
    borderRadius: 4,
    backgroundColor: homeColors.placeholder,
  },
});
