import { StyleSheet, View } from 'react-native';
import { FeedStatus, statusPlace } from '@/features/home/feed/FeedStatus';
import { type CardActions, ProductRow, useRowPitch } from '@/features/home/feed/ProductRow';
import type { RecommendationFeed } from '@/features/home/feed/recommendationFeed';

type Props = CardActions & {
  feed: RecommendationFeed;
  cardWidth: number;
  /** The position of the feed's first row in the window. Negative after scrolling. */
  firstRow: number;
  windowHeight: number;
};

/** The products of the old tab while they slide out. Draws only the visible rows. */
export function OutgoingProducts({ feed, cardWidth, firstRow, windowHeight, ...card }: Props) {
  const { products } = feed;
  const pitch = useRowPitch(cardWidth);
  const { skip, count } = rowsInView(firstRow, windowHeight, pitch);
  const rows = Array.from({ length: count }, (_, row) => products.slice(2 * (skip + row), 2 * (skip + row + 1)));
  return (
    <View style={[styles.rows, { top: firstRow + skip * pitch }]}>
      {rows.map(
        ([first, second]) => first && <ProductRow {...card} key={first.id} first={first} second={second} cardWidth={cardWidth} />,
      )}
      {products.length <= 2 * (skip + count) && (
        <View style={statusPlace(feed, windowHeight)}>
          <FeedStatus {...feed} />
        </View>
      )}
    </View>
  );
}

/** Skips the rows above the window, and stops one row below it. */
export const rowsInView = (firstRow: number, windowHeight: number, pitch: number) => ({
  skip: Math.max(0, Math.floor(-firstRow / pitch)),
  count: Math.ceil(windowHeight / pitch) + 1,
});

const styles = StyleSheet.create({ rows: { position: 'absolute', right: 0, left: 0 } });
