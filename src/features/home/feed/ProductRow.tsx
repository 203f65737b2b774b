import { memo } from 'react';
import { Animated, type GestureResponderHandlers, StyleSheet, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { HomeProductCard, useProductCardHeight } from '@/features/products/ProductCard';
import { inLanguage } from '@/features/products/productTitle';
import { panStyle } from '@/ui/hooks/usePan';
import { useLanguage } from '@/ui/hooks/useTexts';

export type CardActions = { onOpen(product: Product): void; onAdd(product: Product): void };

type Props = CardActions & {
  first: Product;
  second?: Product;
  cardWidth: number;
  swipe: GestureResponderHandlers;
  /** The horizontal position during a swipe. */
  x: Animated.Value;
  sliding: boolean;
};

// `memo`, because we measured it: the list draws all its rows
// again for every new page, and only the new ones have changed.
export const FeedRow = memo(function FeedRow({ swipe, x, sliding, ...row }: Props) {
  const id = `products:${row.first.id}`;
  return (
    <View {...swipe} testID={`home-recommendation-${id}`} style={panStyle}>
      <Animated.View
        testID={`home-recommendation-motion-${id}`}
        style={[{ transform: [{ translateX: x }] }, sliding && styles.untouchable]}
      >
        <ProductRow {...row} />
      </Animated.View>
    </View>
  );
});

type RowProps = Pick<Props, 'first' | 'second' | 'cardWidth'> & CardActions;

export function ProductRow({ first, second, cardWidth, onOpen, onAdd }: RowProps) {
  const language = useLanguage();
  const card = { width: cardWidth, onOpen, onAdd };
  return (
    <View style={styles.row}>
      <HomeProductCard {...card} product={inLanguage(first, language)} />
      {second && <HomeProductCard {...card} product={inLanguage(second, language)} />}
    </View>
  );
}

export const ROW_GAP = 8;

/** The distance from the top of one row to the top of the next. */
export const useRowPitch = (cardWidth: number) => useProductCardHeight(cardWidth) + ROW_GAP;

const styles = StyleSheet.create({
  row: { paddingHorizontal: 8, paddingBottom: ROW_GAP, flexDirection: 'row', gap: ROW_GAP },
  untouchable: { pointerEvents: 'none' },
});
