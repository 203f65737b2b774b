/*
 * Renders the review section of a product page: the average with stars and the total, a button to
 * write a review, a horizontal rail of previews, and a button to see all reviews. PdpReviews draws
 * the frame in every state and leaves the middle part to Previews, which chooses between cards, an
 * error, a spinner and an empty text. Both work from the same optional page of reviews, and
 * presses are passed up to the caller.
 */
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import type { ProductReview, ProductReviewPage } from '@/core/contracts/productCommerce';
import { texts } from '@/core/rules/texts';
import { averageText } from '@/features/reviews/ratings';
import { PREVIEW_HEIGHT, ReviewPreviewCard } from '@/features/reviews/ReviewPreviewCard';
import { Stars } from '@/features/reviews/Stars';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * Limits the rail, not the total in the header: of 25 loaded reviews the first 10 get a card,
 * while the header shows `summary.total`.
 */
const MAX_CARDS = 10;

type Props = {
  /** Missing while the first page loads, and after a failure. */
  value?: ProductReviewPage;
  /**
   * Has an effect only while there are no reviews to show, because Previews checks the items
   * first.
   */
  failed: boolean;
  onAll: () => void;
  onWrite: () => void;
  onDetail: (review: ProductReview) => void;
  onImage: (images: string[], index: number) => void;
};

/**
 * The header has to work without `value`: the stars then fall back to 0, the total stays blank,
 * and `averageText` receives undefined. A missing average in a loaded summary also gives 0 stars.
 */
export function PdpReviews({ value, failed, onAll, onWrite, onDetail, onImage }: Props) {
  const text = useTexts(TEXTS);
  return (
    <View testID="pdp-reviews" style={styles.section}>
      <View style={styles.heading}>
        <View style={styles.score}>
          <Text role="heading" style={ui.heading}>
            {text.title}
          </Text>
          <View style={styles.rating}>
            <Text style={styles.average}>{averageText(value?.summary.average)}</Text>
            <Stars size={16} rating={value?.summary.average ?? 0} />
          </View>
          <Text style={[ui.muted, styles.count]}>{value && `${value.summary.total} ${text.reviews}`}</Text>
        </View>
        <Pressable role="button" hitSlop={8} onPress={onWrite} style={styles.write}>
          <Text style={styles.writeText}>{text.write}</Text>
        </Pressable>
      </View>
      <Previews value={value} failed={failed} onDetail={onDetail} onImage={onImage} />
      <Pressable role="button" onPress={onAll} style={styles.all}>
        <Text style={styles.allText}>{text.all}</Text>
      </Pressable>
    </View>
  );
}

type PreviewsProps = Pick<Props, 'value' | 'failed' | 'onDetail' | 'onImage'>;

/**
 * The order of the checks matters, since `value` and `failed` can be set in any combination.
 */
function Previews({ value, failed, onDetail, onImage }: PreviewsProps) {
  const text = useTexts(TEXTS);
  // Loaded reviews come first, so they stay visible even when `failed` is true.
  if (value && value.items.length > 0) {
    return (
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.rail}>
        {value.items.slice(0, MAX_CARDS).map((review) => (
          <ReviewPreviewCard key={review.id} review={review} onDetail={() => onDetail(review)} onImage={onImage} />
        ))}
      </ScrollView>
    );
  }
  // Has to come before the check for a missing `value`: after a failed first load `value` is
  // missing too, and the spinner would never give way to the message.
  if (failed) {
    return <Text style={[ui.muted, styles.line]}>{text.failed}</Text>;
  }
  if (!value) {
    return <ActivityIndicator accessibilityLabel="Loading customer reviews" color={commerceColors.ink} style={styles.waiting} />;
  }
  // Reached only with a loaded page that has no items.
  return <Text style={[ui.muted, styles.line]}>{text.none}</Text>;
}

const TEXTS = texts({
  title: ['Customer Reviews', '顾客评价'],
  reviews: ['Reviews', '条评价'],
  write: ['Write a Review', '撰写评价'],
  all: ['View All Reviews', '查看全部评价'],
  failed: ['Reviews could not be loaded.', '暂时无法加载评价。'],
  none: ['No reviews yet. Share your experience.', '暂无评价，分享你的使用体验吧。'],
});

const { ink, surface, divider } = commerceColors;

/**
 * `score` grows but keeps at least 45% of the row; when the button no longer fits beside it, the
 * row wraps, and `marginLeft: 'auto'` keeps the button on the right.
 */
const styles = StyleSheet.create({
  section: { paddingVertical: 24, gap: 16, backgroundColor: surface },
  // in large text, the button moves below the score
  heading: { paddingHorizontal: 16, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: 16 },
  score: { flex: 1, minWidth: '45%', gap: 4 },
  rating: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  average: { ...commerceFonts.semibold, fontSize: 24, lineHeight: 32, color: ink },
  // the same height before the number is loaded
  count: { minHeight: 18 },
  write: {
    minHeight: 32,
    marginLeft: 'auto',
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: ink,
  },
  writeText: { ...commerceFonts.medium, fontSize: 13, lineHeight: 18, color: surface },
  rail: { paddingHorizontal: 16, gap: 8 },
  line: { paddingHorizontal: 16, paddingVertical: 16 },
  // as high as the cards, so that the page doesn't move when they appear
  waiting: { minHeight: PREVIEW_HEIGHT },
  all: {
    height: 48,
    marginHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: divider,
  },
  allText: { ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
});
