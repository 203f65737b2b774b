import { StyleSheet, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import type { ContentLocale } from '@/core/contracts/content';
import { HomeProductCard, productCardHeight } from '@/features/home/ProductCard';
import { inLanguage } from '@/features/home/productTitle';

export type CardActions = { locale: ContentLocale; onOpen(product: Product): void; onAdd(product: Product): void };

type Props = CardActions & { products: (Product | undefined)[]; cardWidth: number };

export function ProductRow({ products, cardWidth, locale, onOpen, onAdd }: Props) {
  return (
    <View style={styles.row}>
      {products.map(
        (product, place) =>
          // The place is the key: a row that is used again for other products keeps its tiles.
          product && (
            <HomeProductCard
              key={place}
              product={inLanguage(product, locale)}
              width={cardWidth}
              onOpen={onOpen}
              onAdd={onAdd}
            />
          ),
      )}
    </View>
  );
}

export const ROW_GAP = 8;

/** From the top of one row to that of the next. */
export const rowPitch = (cardWidth: number) => productCardHeight(cardWidth) + ROW_GAP;

const styles = StyleSheet.create({ row: { paddingHorizontal: 8, paddingBottom: ROW_GAP, flexDirection: 'row', gap: ROW_GAP } });
