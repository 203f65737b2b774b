/*
 * Renders the review components with one shared sample review and checks what a customer sees and
 * what the callbacks receive. The cases cover votes, follow-ups, the switch between translation
 * and original, photos, the reviews on a product page and a shop without products. Cases that need
 * other values spread them over a copy of the sample, so the order of the tests does not matter.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { ProductReview, ProductReviewPage } from '@/core/contracts/productCommerce';
import { MerchantModule } from '@/features/reviews/MerchantModule';
import { PdpReviews } from '@/features/reviews/PdpReviews';
import { ReviewCard } from '@/features/reviews/ReviewCard';
import { ReviewPreviewCard } from '@/features/reviews/ReviewPreviewCard';

// The queries below look for English labels, so the locale is set before every test.
beforeEach(() => mobileSessionStore.setState({ locale: 'en-US' }));

/**
 * The content and the original differ, so the tests can tell from the text on the screen which of
 * the two is shown.
 */
const review: ProductReview = {
  id: '1',
  productId: '7',
  author: 'Maya',
  avatarUrl: '',
  country: 'US',
  createdAt: '2024-12-21T12:00:00Z',
  rating: 4,
  variant: '',
  content: 'Light shoes.',
  originalContent: '鞋子很轻。',
  imageUrls: [],
  verifiedPurchase: true,
  mine: false,
  myVote: 0,
  likes: 3,
  dislikes: 1,
  followups: [],
};

/**
 * For callbacks that a component requires but the test does not check.
 */
const ignore = () => {};
/**
 * Fails if no button has this name, so a press also proves that the button is there.
 */
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

// A press on the vote already given sends 0 and so takes it back. The other button sends its own
// value at once, without a 0 in between. The mock does not change the prop, so both presses start
// from the same `myVote`: with 1, the calls are 0 and then -1.
test.each([
  [0, 1, -1],
  [1, 0, -1],
  [-1, 1, 0],
] as const)('with a vote of %d, the buttons send %d and %d', async (myVote, helpful, notHelpful) => {
  const onVote = jest.fn();
  await render(<ReviewCard review={{ ...review, myVote }} onVote={onVote} onImage={ignore} />);
  await press('Helpful');
  await press('Not helpful');
  expect(onVote.mock.calls).toEqual([[helpful], [notHelpful]]);
});

test('customers can add to their own reviews, but not vote on them', async () => {
  const [onVote, onFollowup] = [jest.fn(), jest.fn()];
  await render(<ReviewCard review={{ ...review, mine: true }} onVote={onVote} onFollowup={onFollowup} onImage={ignore} />);
  // The button is still shown on the customer's own review, but the press must not reach `onVote`.
  await press('Helpful');
  await press('Add a follow-up');
  expect(onVote).not.toHaveBeenCalled();
  expect(onFollowup).toHaveBeenCalledTimes(1);
});

// The last column counts how often the translation is on the screen while the original is shown:
// the full card keeps both texts, the preview shows one at a time.
test.each([
  ['in full adds the original', ReviewCard, 1],
  ['in little swaps it', ReviewPreviewCard, 0],
])('a translated review %s', async (_, Card, translations) => {
  await render(<Card review={review} onDetail={ignore} onVote={ignore} onImage={ignore} />);
  await press('Show Original');
  expect(screen.getByText('鞋子很轻。')).toBeOnTheScreen();
  expect(screen.queryAllByText('Light shoes.')).toHaveLength(translations);
  await press('Show Translation');
  expect(screen.queryByText('鞋子很轻。')).toBeNull();
  expect(screen.getByText('Light shoes.')).toBeOnTheScreen();
});

// The labels count from 1 and the callback from 0, so photo 2 arrives as index 1. The photos of a
// follow-up are numbered on their own and come without those of the review.
test('opens a photo with the others of the same text', async () => {
  const onImage = jest.fn();
  const followup = { id: '2', createdAt: '', content: 'Still good.', imageUrls: ['c.jpg', 'd.jpg'] };
  const whole = { ...review, imageUrls: ['a.jpg', 'b.jpg'], followups: [followup] };
  await render(<ReviewCard review={whole} onVote={ignore} onImage={onImage} />);
  await press('View review photo 2');
  await press('View follow-up photo 1');
  expect(onImage.mock.calls).toEqual([
    [['a.jpg', 'b.jpg'], 1],
    [['c.jpg', 'd.jpg'], 0],
  ]);
});

/**
 * With a count of 0 the average is null, which the product page shows as a dash. The items get
 * their index as the id, so that no two are equal.
 */
const page = (count: number): ProductReviewPage => ({
  summary: { average: count ? 4 : null, total: count, distribution: {} },
  items: Array.from({ length: count }, (_, index) => ({ ...review, id: String(index) })),
  total: count,
  page: 1,
});

// In the last row a failure comes with loaded reviews: the reviews stay and no error line appears.
// Of these 25 reviews, 10 get a card. The loading label is expected only when there is neither a
// value nor a failure.
test.each([
  ['loading', undefined, false, '—', null, 0],
  ['failed', undefined, true, '—', 'Reviews could not be loaded.', 0],
  ['without reviews', page(0), false, '—', 'No reviews yet. Share your experience.', 0],
  ['with many', page(25), true, '4.0', null, 10],
])('the product page %s', async (_, value, failed, average, line, cards) => {
  const others = { onAll: ignore, onWrite: ignore, onDetail: ignore, onImage: ignore };
  await render(<PdpReviews value={value} failed={failed} {...others} />);
  expect(screen.getByText(average)).toBeOnTheScreen();
  expect(screen.queryAllByText(/^(Reviews could|No reviews)/).map((text) => text.props.children)).toEqual(line ? [line] : []);
  expect(screen.queryAllByTestId('pdp-review-card')).toHaveLength(cards);
  expect(screen.queryAllByLabelText('Loading customer reviews')).toHaveLength(value || failed ? 0 : 1);
});

// While loading, neither line is shown, even if `failed` is set too. The product has no shop name,
// so the title falls back to "Store".
test.each([
  [{ loading: true, failed: true }, []],
  [{ loading: false, failed: true }, ['Retry store products']],
  [{ loading: false, failed: false }, ['No more products are currently available.']],
])('a shop without a name or goods, %j', async (state, lines) => {
  const actions = { onEnter: ignore, onOpen: ignore, onAdd: ignore, onRetry: ignore };
  await render(<MerchantModule product={{ sourcePlatform: 'TMALL' }} products={[]} {...state} {...actions} />);
  expect(screen.getByText('Store')).toBeOnTheScreen();
  expect(screen.queryAllByText(/^(Retry|No more)/).map((text) => text.props.children)).toEqual(lines);
});
