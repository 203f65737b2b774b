/*
 * Shows the reviews of a product, or a single one in detail mode, and lets the customer filter,
 * vote and write. ReviewsScreen reads the session and passes the customer to Reviews, which does
 * the rest. A paged list loads through the repository, and a saved review is put into it with
 * replace, which the votes receive too. Voting and writing first pass through signedIn, which
 * sends a guest to the login page along with the path to return to.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { mobileProductCommerce } from '@/backend/app/productCommerce';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogRepository } from '@/core/contracts/catalog';
import type { ProductCommerceRepository, ProductReview, ProductReviewPage, ReviewVote } from '@/core/contracts/productCommerce';
import { texts } from '@/core/rules/texts';
import { customerOfPage } from '@/core/state/session';
import { useAccountStore } from '@/core/state/useStore';
import { useIsWaiting, useSignInAgain } from '@/features/auth/signInAgain';
import { NoReviews } from '@/features/reviews/NoReviews';
import { RatingSummary } from '@/features/reviews/RatingSummary';
import { ReviewCard } from '@/features/reviews/ReviewCard';
import { ReviewComposer } from '@/features/reviews/ReviewComposer';
import { type ReviewFilter, ReviewFilters } from '@/features/reviews/ReviewFilters';
import { useVotes } from '@/features/reviews/useVotes';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useMessageBar } from '@/ui/commerce/useMessageBar';
import { failureText } from '@/ui/failureText';
import { useFocused } from '@/ui/hooks/useFocused';
import { usePagedList } from '@/ui/hooks/usePagedList';
import { useParams, useSetParams } from '@/ui/hooks/useParams';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { useMediaViewer } from '@/ui/media/useMediaViewer';
import { openPage } from '@/ui/navigation/openPage';

type Props = {
  /** Shows a single review. */
  detail?: boolean;
  repository?: ProductCommerceRepository;
  catalog?: CatalogRepository;
  sessionStore?: typeof mobileSessionStore;
};

/** The reviews of a product. The page starts again when another customer signs in. */
export function ReviewsScreen({ sessionStore = mobileSessionStore, ...props }: Props) {
  const customer = useAccountStore(sessionStore, customerOfPage);
  useSignInAgain(useIsWaiting(sessionStore));
  const isRestored = useAccountStore(sessionStore, (state) => state.hasHydrated);
  // The key is what makes the page start again: a new one discards the filter, the open form and
  // the kept summary of the previous customer.
  return <Reviews {...props} key={customer ?? 'guest'} customer={customer} isRestored={isRestored} />;
}

export const ReviewDetail = () => <ReviewsScreen detail />;

/**
 * A single review comes without a summary and a page number, so only the items and the total are
 * certain.
 */
type ReviewsAnswer = Pick<ProductReviewPage, 'items' | 'total'> & Partial<ProductReviewPage>;

type ReviewsProps = Omit<Props, 'sessionStore'> & { customer: string | null; isRestored: boolean };

function Reviews({
  customer,
  isRestored,
  detail = false,
  repository = mobileProductCommerce,
  catalog = mobileRepositories.catalog,
}: ReviewsProps) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  const { productId = '', id = '', write } = useParams('productId', 'id', 'write');

  const votes = useVotes(repository);
  const [filter, setFilter] = useState<ReviewFilter>('all');
  // In detail mode the one review is wrapped as a complete list with a total of 1, so the rest of
  // the page needs no second way to load. Page 1 means that the list starts over, which also
  // clears an old vote error. Later pages leave the error on the screen.
  const load = async (page: number): Promise<ReviewsAnswer> => {
    if (page === 1) votes.clearFailure();
    return detail ? { items: [await repository.review(id)], total: 1 } : repository.reviews(productId, filter, page);
  };
  // The filter is part of the key, so each filter has a list of its own. Nothing loads until the
  // session is restored.
  const reviews = usePagedList(['reviews', id, productId, filter], load, { keyOf, enabled: isRestored });

  // the summary is about all reviews, so it stays while a filtered list loads
  const newestSummary = reviews.pages.at(-1)?.summary;
  const [summary, setSummary] = useState(newestSummary);
  // Setting state while rendering is fine here because the condition ends it: in the next pass
  // both values are the same object. While a list has no pages yet, newestSummary is undefined and
  // the old summary is kept.
  if (newestSummary && newestSummary !== summary) setSummary(newestSummary);

  const message = useMessageBar(4000);
  const photos = useMediaViewer();
  /** The id of the review that gets a follow-up. An empty text means a new review. */
  const [target, setTarget] = useState<string>();

  // The path that the login page gets as the place to return to, so it has to match the routes of
  // this screen.
  const here = detail ? `/review/${id}` : `/reviews/${productId}`;
  // Answers whether there is a customer, and opens the login page if there is none. Callers go on
  // only if it returns true.
  const signedIn = (next: string) => {
    if (!customer) openPage({ pathname: '/login', params: { next } });
    return Boolean(customer);
  };
  // Without an argument the target is the empty text, which opens the form for a new review. A
  // guest on product 5 is sent to the login page with /reviews/5?write=1 as the next path, so the
  // form opens after the sign-in. The detail page doesn't react to write, so it passes its plain
  // path.
  const startWriting = (reviewId = '') => {
    if (signedIn(detail ? here : `${here}?write=1`)) setTarget(reviewId);
  };
  // Before the session is restored, the customer may still look like a guest. Without the wait, a
  // link with write=1 could send a signed-in customer to the login page.
  useWriteRequest(!detail && isRestored && write === '1', startWriting);

  // The list's replace goes along with the vote, so that the review with the new counts can take
  // the place of the old one.
  const vote = (review: ProductReview, value: ReviewVote) => {
    if (signedIn(here)) void votes.vote(review.id, value, reviews.replace);
  };

  // An earlier version is reported first, whatever the form was for. Otherwise a target with an id
  // means a follow-up, and the empty one a new review. Replacing the review updates the list
  // without waiting, and the reload then fetches the list again, with its summary.
  const saved = (review: ProductReview, isEarlier: boolean) => {
    message.say(isEarlier ? text.earlierSaved : target ? text.followUpSaved : text.saved);
    setTarget(undefined);
    reviews.replace(review);
    void reviews.reload();
  };

  const notLoaded = failureText(reviews.error, text.notLoaded, language);
  // Empty in detail mode, where no summary arrives and the filters are ruled out. If the first
  // load of a product fails, the filters still appear once loading has ended, though there is no
  // summary.
  const header = (
    <>
      {summary && <RatingSummary value={summary} onWrite={() => startWriting()} />}
      {/* not before the summary, which would push them away under the finger */}
      {!detail && (summary || !reviews.loading) && <ReviewFilters chosen={filter} onChoose={setFilter} />}
    </>
  );
  // The form is mounted only while there is a target and a customer. Its key holds the product and
  // the target, so a draft typed for one review can't show up in the form of another. In detail
  // mode the product id is taken from the loaded review, and is empty until then.
  return (
    <View style={ui.page}>
      <CommerceHeader title={detail ? text.detail : text.title} />
      {message.bar}
      {votes.failure && (
        <Notice message={failureText(votes.failure.error, text.notVoted, language)} onRetry={votes.failure.retry} />
      )}
      <VelmoraList
        of={reviews}
        keyOf={keyOf}
        look={{ background: commerceColors.divider, padding: 8, gap: 8 }}
        header={header}
        renderItem={(review) => (
          <ReviewCard
            // the list reuses its rows, and an expanded text must not be expanded in the next review
            key={review.id}
            review={review}
            onImage={photos.view}
            onDetail={detail ? undefined : () => openPage({ pathname: '/review/[id]', params: { id: review.id } })}
            onVote={(value) => vote(review, value)}
            onFollowup={() => startWriting(review.id)}
          />
        )}
        loading={<ActivityIndicator accessibilityLabel="Loading reviews" color={commerceColors.ink} style={styles.spinner} />}
        sentence={notLoaded}
        failure={<Notice message={notLoaded} onRetry={() => void reviews.reload()} />}
        empty={<NoReviews filter={filter} onAll={() => setFilter('all')} onWrite={() => startWriting()} />}
      />
      {target !== undefined && customer && (
        <ReviewComposer
          key={`${productId}:${target}`}
          customerId={customer}
          productId={detail ? (reviews.data?.[0]?.productId ?? '') : productId}
          reviewId={target || undefined}
          repository={repository}
          catalog={catalog}
          onClose={() => setTarget(undefined)}
          onSaved={saved}
        />
      )}
      {photos.viewer}
    </View>
  );
}

const keyOf = ({ id }: ProductReview) => id;

/** A link can open the review form. It does so once, so that the customer sees the reviews when they return. */
function useWriteRequest(isAsked: boolean, startWriting: () => void) {
  // A page that lies under another one isn't focused, so it doesn't act on the request until the
  // customer is back on it.
  const isDue = useFocused() && isAsked;
  const setParams = useSetParams();
  // An effect event sees the newest startWriting without being a dependency. The effect therefore
  // runs when isDue changes, and not after every render.
  const answer = useEffectEvent(() => {
    // Removed first, because startWriting may open the login page. If write=1 stayed, coming back
    // would make the request due again and send a guest straight to the login page once more.
    setParams({ write: undefined });
    startWriting();
  });
  useEffect(() => {
    if (isDue) answer();
  }, [isDue]);
}

const TEXTS = texts({
  title: ['Reviews', '评价'],
  detail: ['Review', '评价详情'],
  saved: ['Your review is published.', '评价已发布。'],
  followUpSaved: ['Your follow-up is published.', '追评已发布。'],
  earlierSaved: [
    'Your review is already published, without your latest changes. Tap “Add a follow-up” to add them.',
    '评价已发布，但不含最新修改。如需补充，请点击“追加评价”。',
  ],
  notVoted: ['Could not save your reaction.', '操作失败，请重试。'],
  notLoaded: ['Could not load reviews.', '暂时无法加载评价。'],
});

const styles = StyleSheet.create({ spinner: { margin: 32 } });
