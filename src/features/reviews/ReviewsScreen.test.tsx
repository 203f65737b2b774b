/*
 * Runs the reviews screen inside a test router with a fake repository, and checks voting, the way
 * through the sign-in, and the filters. Each test starts with open, which prepares the session,
 * mounts the routes and goes to a path. It then presses buttons and compares the screen, the path
 * or the recorded calls. The session store is shared by the tests, so open sets the customer every
 * time.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Stack } from 'expo-router/stack';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { ProductCommerceRepository, ProductReview, ReviewVote } from '@/core/contracts/productCommerce';
import { ReviewsScreen } from '@/features/reviews/ReviewsScreen';
import { press, settle } from '@/ui/testing';

/**
 * The facts are spread last, so they replace the defaults. The vote test counts from the 3 likes
 * and the missing vote given here.
 */
const review = (id: string, facts: Partial<ProductReview> = {}): ProductReview => ({
  id,
  productId: '5',
  author: 'Maya',
  avatarUrl: '',
  country: 'US',
  createdAt: '',
  rating: 5,
  variant: '',
  content: 'Light shoes.',
  imageUrls: [],
  verifiedPurchase: true,
  mine: false,
  myVote: 0,
  likes: 3,
  dislikes: 0,
  followups: [],
  ...facts,
});

async function open(path: string, customerId: string | null, items = [review('1')]) {
  // The tests find buttons and messages by their English words, so the language has to be set
  // before the screen is rendered.
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US' });
  mobileSessionStore.setState({ customerId });
  const summary = { average: 5, total: items.length, distribution: { 5: items.length } };
  // The fake gives the same items for every filter and page. What was asked for shows only in the
  // recorded calls.
  const repository = {
    reviews: jest.fn(async () => ({ items, page: 1, total: items.length, summary })),
    vote: jest.fn<Promise<ProductReview>, [string, ReviewVote]>(),
  };
  const Reviews = () => <ReviewsScreen repository={repository as unknown as ProductCommerceRepository} />;
  await renderRouter({ _layout: () => <Stack />, index: () => null, 'reviews/[productId]': Reviews, login: () => null });
  // The page is pushed on top of the index page instead of being the first one. The cast is for
  // the type of the route only.
  await act(() => router.push(path as '/'));
  await settle();
  return repository;
}

test('shows a vote when it is counted, and sends it once', async () => {
  const { vote } = await open('/reviews/5', '1');
  // The promise stays open until count is called, so the test can look at the screen while the
  // vote is still on its way.
  let count = (_counted: ProductReview) => {};
  vote.mockReturnValueOnce(new Promise((resolve) => (count = resolve)));
  await press('Helpful');
  // This press comes while the first vote is unanswered. It must not send anything, which the
  // single ['1', 1] in the calls below confirms.
  await press('Helpful');
  screen.getByText('3');
  count(review('1', { myVote: 1, likes: 4 }));
  await settle();
  screen.getByText('4');

  // The customer's vote is now 1, so pressing the same button again sends 0 to take it back. The
  // retry after the failure must send that 0 again, which makes the two equal calls at the end.
  vote.mockRejectedValueOnce(new Error('INVALID_REVIEW'));
  await press('Helpful');
  screen.getByText('Could not save your reaction.');
  vote.mockResolvedValueOnce(review('1', { myVote: 0, likes: 3 }));
  await press('Try again');
  screen.getByText('3');
  expect(screen.queryByText('Could not save your reaction.')).toBeNull();
  expect(vote.mock.calls).toEqual([
    ['1', 1],
    ['1', 0],
    ['1', 0],
  ]);
});

test('a guest signs in to vote, and returns to the reviews', async () => {
  const { vote } = await open('/reviews/5', null);
  await press('Helpful');
  expect(screen).toHavePathnameWithParams('/login?next=%2Freviews%2F5');
  expect(vote).not.toHaveBeenCalled();
});

test('going back from the sign-in shows the reviews, without the form for a new one', async () => {
  await open('/reviews/5?write=1', null);
  expect(screen).toHavePathnameWithParams('/login?next=%2Freviews%2F5%3Fwrite%3D1');
  // Signing in changes the key of the reviews under the login page, so they start afresh. The form
  // must stay closed even then, because write=1 has already been removed from their path.
  await act(() => mobileSessionStore.setState({ customerId: '1' }));
  await act(() => router.back());
  await settle();
  expect(screen).toHavePathnameWithParams('/reviews/5');
  expect(screen.queryByLabelText('Review text')).toBeNull();
});

test('a filter without results offers all reviews', async () => {
  const { reviews } = await open('/reviews/5', '1', []);
  await fireEvent.press(screen.getByRole('tab', { name: 'Photos' }));
  await settle();
  screen.getByText('No photo reviews yet');
  await press('View All Reviews');
  screen.getByText('No reviews yet');
  // Going back to all reviews asks the repository again, starting at page 1.
  expect(reviews.mock.calls).toEqual([
    ['5', 'all', 1],
    ['5', 'photos', 1],
    ['5', 'all', 1],
  ]);
});
