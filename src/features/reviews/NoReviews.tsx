/*
 * Shows a heading, a hint and one button in place of an empty review list. The filter decides all
 * three: 'photos' has its own wording, and any filter other than 'all' leads back to the full list
 * instead of to writing.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { ReviewFilter } from '@/features/reviews/ReviewFilters';
import { Action } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = { filter: ReviewFilter; onAll(): void; onWrite(): void };

/** Replaces an empty list. It offers all reviews, or to write the first one. */
export function NoReviews({ filter, onAll, onWrite }: Props) {
  const text = useTexts(TEXTS);
  // Only the wording depends on this. A filter that is neither 'photos' nor 'all' gets the general
  // heading and hint, but still the button that calls `onAll`.
  const ofPhotos = filter === 'photos';
  return (
    <View style={[styles.block, filter !== 'all' && styles.filtered]}>
      <Text role="heading" style={ui.heading}>
        {ofPhotos ? text.noPhotos : text.none}
      </Text>
      <Text style={[ui.muted, styles.hint]}>{ofPhotos ? text.photosHint : text.hint}</Text>
      {filter === 'all' ? (
        <Action label={text.write} onPress={onWrite} />
      ) : (
        <Action label={text.all} onPress={onAll} style={styles.all} />
      )}
    </View>
  );
}

const TEXTS = texts({
  none: ['No reviews yet', '暂无评价'],
  hint: ['Try another filter or share your experience.', '试试其他筛选，或分享你的体验。'],
  noPhotos: ['No photo reviews yet', '暂无带图评价'],
  photosHint: ['Try All reviews or be the first to add a photo.', '查看全部评价，或成为第一个上传图片的人。'],
  all: ['View All Reviews', '查看全部评价'],
  write: ['Write a Review', '撰写评价'],
});

/**
 * `filtered` is laid over `block`: it halves the padding and stretches the content, so the button
 * takes the full width.
 */
const styles = StyleSheet.create({
  block: { padding: 32, gap: 16, alignItems: 'center' },
  filtered: { padding: 16, alignItems: 'stretch', backgroundColor: commerceColors.surface },
  hint: { textAlign: 'center' },
  all: { backgroundColor: commerceColors.divider },
});
