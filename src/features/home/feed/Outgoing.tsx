import { StyleSheet, View } from 'react-native';
import { FeedStatus, statusPlace } from '@/features/home/feed/FeedStatus';
import { type CardActions, ProductRow, rowPitch } from '@/features/home/feed/ProductRow';
import type { RecommendationFeed } from '@/features/home/feed/recommendationFeed';

type Props = CardActions & {
  feed: RecommendationFeed;
  cardWidth: number;
  /** Where the first row of the feed lies; above the window once the list has been scrolled. */
  firstRow: number;
  windowHeight: number;
};

/** The products that leave during a slide, as they stood: only those in view. */
export function Outgoing({ feed, cardWidth, firstRow, windowHeight, ...card }: Props) {
  const { products } = feed;
  const pitch = rowPitch(cardWidth);
  const { skip, count } = rowsInView(firstRow, windowHeight, pitch);
  const rows = Array.from({ length: count }, (_, row) => products.slice(2 * (skip + row), 2 * (skip + row + 1)));
  return (
    <View style={[styles.rows, { top: firstRow + skip * pitch }]}>
      {rows.map(
        ([first, second]) =>
          first && <ProductRow {...card} key={first.id} first={first} second={second} cardWidth={cardWidth} />,
      )}
      {products.length <= 2 * (skip + count) && (
        <View style={statusPlace(feed, windowHeight)}>
          <FeedStatus {...feed} />
        </View>
      )}
    </View>
  );
}

/** Rows above the window are left out, and so is what lies more than a row below it. */
export const rowsInView = (firstRow: number, windowHeight: number, pitch: number) => ({
  skip: Math.max(0, Math.floor(-firstRow / pitch)),
  count: Math.ceil(windowHeight / pitch) + 1,
});

const styles = StyleSheet.create({ rows: { position: 'absolute', right: 0, left: 0 } });
