/*
 * Answers the review calls of the demo product from a list in memory. The list starts with two
 * seeded reviews; publishing, follow-ups and votes replace it with a new array, which later reads
 * then filter and sort. Scenario words make single calls hang or fail before they change the list.
 */
import type { ProductCommerceRepository, ProductReview, ReviewAddition } from '@/core/contracts/productCommerce';

/**
 * Later than both seeded reviews, so a new review also comes first when sorted by date.
 */
const NOW = '2026-10-03T12:00:00Z';
const UPLOAD_MS = 100;

/**
 * Leaves out the cart and store calls, which `createCommerceFixture` adds to complete the
 * repository.
 */
type Reviews = Omit<ProductCommerceRepository, 'cart' | 'changeCart' | 'storeFollow' | 'followStore'>;

/** The reviews of the demo product. New reviews, follow-ups and votes are kept in memory. */
export function demoReviews(scenario: string, photo: string): Reviews {
  const has = (word: string) => scenario.includes(word);
  const seeded = seededReviews(photo);
  let reviews = seeded;
  let hasNew = false;
  let uploads = 0;

  // Uploaded files are not kept, so each media id stands for the same photo and only their number
  // shows.
  const photosOf = ({ mediaIds }: ReviewAddition) => mediaIds.map(() => photo);
  // Swaps in the review with the same id and keeps its place in the list. Arrays handed out
  // earlier stay unchanged.
  function change(review: ProductReview): ProductReview {
    reviews = reviews.map((old) => (old.id === review.id ? review : old));
    return review;
  }

  return {
    async reviews(_productId, filter = 'all', page = 1) {
      // The filter copies the list, so the sort below cannot disturb the stored order.
      // "filter-empty" affects only the photo filter.
      const items = reviews.filter(
        ({ imageUrls, verifiedPurchase }) =>
          (filter !== 'photos' || (imageUrls.length > 0 && !has('filter-empty'))) && (filter !== 'purchase' || verifiedPurchase),
      );
      // All dates are UTC texts of the same form, so comparing them as text sorts them by time.
      if (filter === 'recent') items.sort((a, b) => b.createdAt.localeCompare(a.createdAt));
      const distribution = { 5: hasNew ? 13 : 12, 4: 1, 3: 2, 2: 0, 1: 0 };
      // Fixed figures for a larger set than the two reviews held here: 12 + 1 + 2 makes 15.
      const summary = { average: 4.7, total: hasNew ? 16 : 15, photos: 1, purchased: 15, distribution };
      return { items, total: items.length, page, size: 20, summary };
    },

    review: async () => ({ ...reviews[0]!, ...(has('followup') && { mine: true }) }),

    async publish(_productId, review) {
      if (has('submitting')) return never();
      if (has('submit-failed')) throw new Error('Could not publish your review. Your draft has been kept. Try again.');
      // Borrows the product, variant, country and avatar from the first seeded review. The
      // original text is cleared, since it belongs to that review's content.
      const published = {
        ...seeded[0]!,
        id: 'new-review',
        author: 'You',
        rating: review.rating,
        content: review.content,
        originalContent: undefined,
        imageUrls: photosOf(review),
        mine: true,
        verifiedPurchase: false,
        likes: 0,
        dislikes: 0,
        createdAt: NOW,
      };
      reviews = [published, ...reviews];
      hasNew = true;
      return published;
    },

    async followup(_reviewId, addition) {
      const followup = { id: 'followup-1', content: addition.content, imageUrls: photosOf(addition), createdAt: NOW };
      // Goes to the first review, the same one that `review` returns, and replaces its earlier
      // follow-ups.
      return change({ ...reviews[0]!, mine: true, followups: [followup] });
    },

    async vote(reviewId, myVote) {
      const review = reviews.find(({ id }) => id === reviewId);
      if (!review) throw new Error('Review is unavailable');
      // Counts from the seeded 6 likes and 2 dislikes and not from the current numbers, so
      // repeated or changed votes do not add up: 1 gives 7 and 2, -1 gives 6 and 3, 0 gives 6 and
      // 2.
      return change({ ...review, myVote, likes: myVote === 1 ? 7 : 6, dislikes: myVote === -1 ? 3 : 2 });
    },

    async upload() {
      if (has('uploading')) return never();
      // Counted before the failure, so the first upload fails and the retry succeeds as "photo-2".
      uploads += 1;
      if (has('upload-failed') && uploads === 1) throw new Error('Upload failed');
      // Fixed before the wait, so uploads that overlap keep different ids.
      const id = `photo-${uploads}`;
      await new Promise((resolve) => setTimeout(resolve, UPLOAD_MS));
      return { id };
    },

    attachment: async () => ({ mime: 'image/png', base64: '' }),
  };
}

/** The result of a call that never gets an answer. */
export const never = () => new Promise<never>(() => {});

function seededReviews(photo: string): ProductReview[] {
  const first: ProductReview = {
    id: 'review-1',
    productId: '700',
    author: 'quiet_commuter',
    avatarUrl: photo,
    country: 'US',
    rating: 5,
    content: 'The train is gone the moment I put them on. Light enough to forget, and they arrived with every cable.',
    originalContent: '一戴上，火车的声音就消失了。轻得让人忘记它的存在，配件也都齐全。',
    verifiedPurchase: true,
    variant: 'Black | Standard package',
    imageUrls: [photo],
    createdAt: '2024-12-21T08:00:00Z',
    likes: 6,
    dislikes: 2,
    myVote: 0,
    mine: false,
    followups: [],
  };
  const second = {
    id: 'review-2',
    author: 'desk_by_the_window',
    createdAt: '2026-02-14T08:00:00Z',
    content: 'Calls are clear, even outside.',
  };
  // The second review takes over what it does not override, such as rating and votes. It has no
  // pictures, so the photo filter finds one review, as the summary says.
  return [first, { ...first, ...second, imageUrls: [] }];
}
