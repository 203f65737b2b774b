/*
 * Lists the reviews that the customer has written, a page at a time, as cards that open the single
 * review. The path of the data is usePagedList, then VelmoraList, then one ActivityCard for a
 * review, with stars, content and date. The stars are drawn as characters, so they carry a spoken
 * label with the count.
 */
import { Text } from 'react-native';
import { mobileAccountHome } from '@/backend/app/accountHome';
import type { AccountHomeRepository, OwnReviewRow } from '@/core/contracts/accountHome';
import { writeDate } from '@/core/rules/dates';
import { texts } from '@/core/rules/texts';
import { ActivityCard, activityText } from '@/features/account/entry/ActivityCard';
import { EntryHeader } from '@/features/account/entry/EntryHeader';
import { accountColors } from '@/features/account/tokens';
import { VelmoraEmpty } from '@/ui/brand/status';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { usePagedList } from '@/ui/hooks/usePagedList';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

type Props = { repository?: Pick<AccountHomeRepository, 'reviews'> };

/**
 * The stars count on a whole rating from 0 to 5: 3 gives "★★★☆☆", while a 6 would make the second
 * repeat count negative, which throws.
 */
export function OwnReviewsScreen({ repository = mobileAccountHome }: Props) {
  const text = useTexts(TEXTS);
  // Needed besides the texts, because writeDate takes the language as an argument.
  const language = useLanguage();
  const reviews = usePagedList(['own reviews'], (page) => repository.reviews(page), { keyOf });
  return (
    <VelmoraList
      isWholePage
      of={reviews}
      keyOf={keyOf}
      header={<EntryHeader title={text.title} />}
      loading={text.loading}
      failure={text.failed}
      retryLabel={text.retry}
      empty={<VelmoraEmpty icon="rate-review" title={text.empty} />}
      renderItem={({ id, rating, content, createdAt }) => (
        <ActivityCard path={`/review/${encodeURIComponent(id)}`}>
          <Text aria-label={text.stars(rating)} style={[activityText.title, { color: accountColors.accentPressed }]}>
            {'★'.repeat(rating) + '☆'.repeat(5 - rating)}
          </Text>
          <Text style={activityText.body}>{content}</Text>
          <Text style={activityText.muted}>{writeDate(createdAt, '7/6/2026', language)}</Text>
        </ActivityCard>
      )}
    />
  );
}

const keyOf = ({ id }: OwnReviewRow) => id;

/**
 * stars holds functions, not fixed texts, because the rating goes into the sentence: 3 gives "3
 * out of 5 stars".
 */
const TEXTS = texts({
  title: ['My Reviews', '我的评价'],
  loading: ['Loading…', '加载中…'],
  failed: ['Could not load. Please try again.', '加载失败，请重试。'],
  retry: ['Retry', '重试'],
  empty: ['You have not posted any reviews yet.', '还没有发表评价。'],
  stars: [(count: number) => `${count} out of 5 stars`, (count) => `${count} 星（共 5 星）`],
});
