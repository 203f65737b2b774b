/*
 * Summarizes the ratings of a product: on the left the average, its stars and the total, on the
 * right one bar for each entry of `ratingShares`, and below them a button to write a review. All
 * figures come from the summary passed in, so the block holds no state and changes only with its
 * props or the language.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ProductReviewPage } from '@/core/contracts/productCommerce';
import { texts } from '@/core/rules/texts';
import { averageText, ratingShares } from '@/features/reviews/ratings';
import { Stars } from '@/features/reviews/Stars';
import { Action } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = { value: ProductReviewPage['summary']; onWrite: () => void };

/** The average rating, and the share of each number of stars. */
export function RatingSummary({ value, onWrite }: Props) {
  // The average may be missing: the stars then show 0, while `averageText` gets the raw value and
  // decides on the text itself. Each `percent` is used twice, as the width of the bar and as its
  // label, so the two can't disagree: 40 fills 40% of the track and reads "40%".
  const text = useTexts(TEXTS);
  return (
    <View style={styles.block}>
      <View style={styles.columns}>
        <View style={styles.score}>
          <Text style={styles.average}>{averageText(value.average)}</Text>
          <Stars rating={value.average ?? 0} />
          <Text style={ui.muted}>{`${value.total} ${text.reviews}`}</Text>
        </View>
        <View style={styles.shares}>
          {ratingShares(value).map(({ stars, percent }) => (
            <View key={stars} style={styles.share}>
              <Text style={[ui.muted, styles.stars]}>{`${stars} ${text.stars}`}</Text>
              <View style={styles.track}>
                <View style={[styles.bar, { width: `${percent}%` }]} />
              </View>
              <Text style={[ui.muted, styles.percent]}>{`${percent}%`}</Text>
            </View>
          ))}
        </View>
      </View>
      <Action secondary label={text.write} onPress={onWrite} style={styles.write} />
    </View>
  );
}

const TEXTS = texts({
  reviews: ['Reviews', '条评价'],
  stars: ['stars', '星'],
  write: ['Write a Review', '撰写评价'],
});

/**
 * The minimum widths of `stars` and `percent` keep the tracks aligned between rows, as "5%" and
 * "100%" differ in length. `track` takes the room between them and is what the bar's percentage
 * refers to.
 */
const styles = StyleSheet.create({
  block: { padding: 16, gap: 16, backgroundColor: commerceColors.surface },
  columns: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  score: { width: 104, alignItems: 'center', gap: 4 },
  average: { ...commerceFonts.semibold, fontSize: 32, lineHeight: 40, color: commerceColors.ink },
  shares: { flex: 1 },
  share: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  stars: { minWidth: 40 },
  track: { flex: 1, height: 6, overflow: 'hidden', borderRadius: 3, backgroundColor: commerceColors.placeholder },
  bar: { height: 6, borderRadius: 3, backgroundColor: commerceColors.ink },
  percent: { minWidth: 32, textAlign: 'right' },
  write: { minHeight: 48 },
});
