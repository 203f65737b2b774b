/*
 * Draws a compact card for one review, with its author, rating, at most four lines of text and its
 * first photo. A tap on the author or the text calls onDetail, and a tap on the photo hands all
 * the image URLs to onImage, starting at the first. The card's only state is which of the two
 * texts it shows.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ProductReview } from '@/core/contracts/productCommerce';
import { ReviewAuthor, ReviewRating, TranslationToggle } from '@/features/reviews/reviewParts';
import { Image } from '@/platform/image';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { Pressable } from '@/ui/Pressable';

/**
 * The card uses this as its minimum height and not as a fixed one, so it can still grow when its
 * content needs more room.
 */
export const PREVIEW_HEIGHT = 200;

type Props = {
  review: ProductReview;
  onDetail: () => void;
  onImage: (images: string[], index: number) => void;
};

/** A short version of a review. All have the same size, unless the text is large. It shows either the original or the translation. */
export function ReviewPreviewCard({ review, onDetail, onImage }: Props) {
  // Starts with content. The flag matters only if the review has an originalContent: without one,
  // content is shown and there is no toggle to press.
  const [original, setOriginal] = useState(false);
  const { author, content, originalContent, imageUrls } = review;
  // Undefined if the review has no images. The photo button is then left out and the words take
  // the full width.
  const [photo] = imageUrls;
  return (
    <View testID="pdp-review-card" style={styles.card}>
      <ReviewAuthor review={review} onPress={onDetail} />
      <ReviewRating {...review} />
      <View style={styles.body}>
        <View style={styles.words}>
          <Text allowFontScaling={false} numberOfLines={4} onPress={onDetail} style={ui.body}>
            {(original && originalContent) || content}
          </Text>
          {originalContent && <TranslationToggle original={original} onPress={() => setOriginal(!original)} />}
        </View>
        {photo && (
          <Pressable role="button" aria-label={`View photo from ${author}`} onPress={() => onImage(imageUrls, 0)}>
            <Image source={photo} contentFit="cover" style={styles.photo} />
          </Pressable>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: 320,
    minHeight: PREVIEW_HEIGHT,
    padding: 12,
    justifyContent: 'space-between',
    borderWidth: 1,
    borderColor: commerceColors.border,
    borderRadius: 8,
    backgroundColor: commerceColors.surface,
  },
  body: { minHeight: 100, flexDirection: 'row', gap: 8 },
  words: { flex: 1 },
  photo: { width: 100, height: 100, borderRadius: 4, backgroundColor: commerceColors.placeholder },
});
