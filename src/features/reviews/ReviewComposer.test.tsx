/*
 * Tests the review form from the outside: each test renders ReviewComposer, types and presses as a
 * customer would, and checks what was sent, stored or shown. The helper `open` supplies a fake
 * backend that records each publication, and a queue of answers with which a test can make an
 * attempt fail. Storage lives in memory and can be handed to a second `open`, which is how drafts
 * are followed across visits. Together the tests pin down validation, the reuse of the mutation
 * id, and the life of a draft.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogRepository } from '@/core/contracts/catalog';
import type { ProductCommerceRepository, ReviewAddition } from '@/core/contracts/productCommerce';
import { ownerStore } from '@/core/state/owner';
import { createMemoryStorage, type KeyValueStorage } from '@/core/state/storage';
import { ReviewComposer } from '@/features/reviews/ReviewComposer';
import { reviewDraftKey } from '@/features/reviews/reviewDraft';

// The queries below look for English labels, so the language has to be fixed before each render.
beforeEach(() => mobileSessionStore.setState({ locale: 'en-US' }));

/**
 * Matches the customer and product that `open` uses; with other ids the draft tests would look at
 * the wrong entry.
 */
const KEY = reviewDraftKey('1', '7');
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const write = (text: string) => fireEvent.changeText(screen.getByLabelText('Review text'), text);
const rate = (stars: number) => fireEvent.press(screen.getByRole('radio', { name: `${stars} stars` }));

/**
 * Renders the form and returns once it can be used. With a `reviewId` it opens as a follow-up.
 */
async function open(storage: KeyValueStorage = createMemoryStorage(), reviewId?: string) {
  const sent: ReviewAddition[] = [];
  // Each attempt takes the first entry. When the queue is empty, the attempt succeeds and returns
  // what was sent, so a test only queues the answers that differ.
  const answers: (() => Promise<unknown>)[] = [];
  const publish = async (_: string, review: ReviewAddition) => {
    sent.push(review);
    return (answers.shift() ?? (async () => ({ ...review, imageUrls: review.mediaIds, followups: [] })))();
  };
  const attachment = async () => ({ mime: 'image/png', base64: 'AA==' });
  // Both methods share one recorder, so `sent` holds reviews and follow-ups alike.
  const repository = { publish, followup: publish, attachment } as unknown as ProductCommerceRepository;
  // The product never loads in these tests, which also shows that the form works without it.
  const catalog = { getBySlug: () => Promise.reject(new Error('offline')) } as unknown as CatalogRepository;
  const [onClose, onSaved] = [jest.fn(), jest.fn()];
  const target = { customerId: '1', productId: '7', reviewId };
  const view = await render(<ReviewComposer {...target} {...{ repository, catalog, storage, onClose, onSaved }} />);
  // The submit button is disabled until the form is ready, so this waits for the draft to be
  // restored. The pattern fits both "Submit Review" and "Submit Follow-up".
  await waitFor(() => expect(screen.getByRole('button', { name: /^Submit/ })).toBeEnabled());
  return { sent, answers, onClose, onSaved, storage, close: view.unmount };
}

test('reports missing stars and a missing text', async () => {
  const { sent, onSaved } = await open();
  // Spaces alone don't count as a text.
  await write('  ');
  await press('Submit Review');
  expect(screen.getByText('Please select a rating.')).toBeOnTheScreen();
  expect(screen.getByText('Please write your review.')).toBeOnTheScreen();
  await rate(4);
  expect(screen.getByText('4 stars · Good')).toBeOnTheScreen();
  await write(' Light shoes. ');
  // The first press must have sent nothing, and filling in the form must not send anything by
  // itself.
  expect(sent).toEqual([]);

  await press('Submit Review');
  expect(sent).toEqual([{ content: 'Light shoes.', rating: 4, mediaIds: [], mutationId: expect.any(String) }]);
  expect(onSaved).toHaveBeenCalledTimes(1);
});

test('a follow-up has no stars', async () => {
  const { sent } = await open(undefined, '8');
  expect(screen.queryAllByRole('radio')).toEqual([]);
  await write('Still light.');
  await press('Submit Follow-up');
  // `toEqual` would fail on a defined `rating`, so this also proves that none is sent.
  expect(sent).toEqual([{ content: 'Still light.', mediaIds: [], mutationId: expect.any(String) }]);
});

test('all attempts to send a review have the same id, and a second tap is ignored', async () => {
  const { sent, answers, onSaved } = await open();
  answers.push(() => Promise.reject(new Error('Too many reviews today.')));
  await rate(5);
  await write('Light shoes.');
  await press('Submit Review');
  expect(screen.getByText('Too many reviews today.')).toBeOnTheScreen();

  // The handler is taken once and called twice within one `act`, so the second tap can arrive
  // before the button is rendered as busy. Disabling the button alone wouldn't be enough to pass.
  const { onClick: tap } = screen.getByRole('button', { name: 'Submit Review' }).props;
  await act(async () => {
    tap({ nativeEvent: {} });
    tap({ nativeEvent: {} });
  });
  // One failed attempt and one successful one; the third tap left no trace. The equal entries
  // include the mutation id.
  expect(sent).toHaveLength(2);
  expect(sent[1]).toEqual(sent[0]);
  expect(onSaved).toHaveBeenCalledTimes(1);
});

test('whoever has to sign in again finds the review without an error', async () => {
  const { answers } = await open();
  answers.push(async () => {
    // The session ends before the request fails, so the failure belongs to the lost session and
    // must not appear as an alert after signing in again.
    ownerStore.setState({ hasEnded: true });
    throw new Error('Your account changed. Try again.');
  });
  await rate(5);
  await write('Light shoes.');
  await press('Submit Review');
  await act(async () => ownerStore.setState({ hasEnded: false }));
  expect(screen.getByDisplayValue('Light shoes.')).toBeOnTheScreen();
  expect(screen.queryByRole('alert')).toBeNull();
});

test('tells when an earlier version was published, and keeps the changes for a follow-up', async () => {
  const { answers, onSaved, storage } = await open();
  const first = { id: '8', rating: 5, content: 'Light shoes.', imageUrls: [], followups: [] };
  // The first attempt seems to fail, but the second is answered with the first text: the backend
  // had already published it. The form has to notice that "Light shoes." isn't what was just
  // submitted.
  answers.push(
    () => Promise.reject(new Error('The connection broke.')),
    () => Promise.resolve(first),
  );
  await rate(5);
  await write('Light shoes.');
  await press('Submit Review');
  await write('Light shoes, but the sole came off.');
  await press('Submit Review');
  expect(onSaved).toHaveBeenCalledWith(first, true);

  // The newer text was stored as a draft for a follow-up to review 8, so it isn't lost.
  await open(storage, '8');
  expect(screen.getByDisplayValue('Light shoes, but the sole came off.')).toBeOnTheScreen();
});

test('saves a draft only on request, and publishes it with the same id', async () => {
  const first = await open();
  await rate(3);
  await write('Light ');
  await press('Back');
  // Pressing Back only asks; nothing is stored until the customer chooses.
  expect(await first.storage.getItem(KEY)).toBeNull();
  await press('Save draft & leave');
  expect(first.onClose).toHaveBeenCalledTimes(1);
  const draft = JSON.parse((await first.storage.getItem(KEY)) ?? '');
  expect(draft).toEqual({ rating: 3, content: 'Light ', mediaIds: [], mutationId: expect.any(String) });
  await first.close();

  const second = await open(first.storage);
  expect(screen.getByDisplayValue('Light ')).toBeOnTheScreen();
  await press('Submit Review');
  // The draft keeps the trailing space as typed, and only the published text is trimmed. The
  // mutation id is the one from the draft.
  expect(second.sent).toEqual([{ ...draft, content: 'Light' }]);
  expect(await first.storage.getItem(KEY)).toBeNull();
});

test('closing an empty form asks nothing and keeps an older draft', async () => {
  const storage = createMemoryStorage();
  // The stored draft has no text or photos, so the form opens empty, and leaving it must not
  // rewrite or delete the entry.
  await storage.setItem(KEY, '{"rating":0}');
  const { onClose } = await open(storage);
  await write('  ');
  await press('Back');
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(await storage.getItem(KEY)).toBe('{"rating":0}');
});

test('a missing photo blocks the draft and the review, but not closing', async () => {
  const storage = createMemoryStorage();
  await storage.setItem(KEY, '{"rating":5,"content":"Light shoes.","mediaIds":["m1"]}');
  // `open` can't be used here: it waits for an enabled submit button, which a missing photo
  // prevents.
  const repository = { attachment: () => Promise.reject(new Error('gone')) } as unknown as ProductCommerceRepository;
  const onClose = jest.fn();
  await render(
    <ReviewComposer
      customerId="1"
      productId="7"
      repository={repository}
      storage={storage}
      onClose={onClose}
      onSaved={() => {}}
    />,
  );
  await waitFor(() => expect(screen.getByText('Retry upload')).toBeOnTheScreen());
  expect(screen.getByRole('button', { name: 'Submit Review' })).toBeDisabled();
  await press('Back');
  expect(screen.getByRole('button', { name: 'Save draft & leave' })).toBeDisabled();
  await press('Discard draft');
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(await storage.getItem(KEY)).toBeNull();
});

test('a damaged draft gives an empty form', async () => {
  const storage = createMemoryStorage();
  // The JSON is cut off, so parsing fails. The customer gets a message and a form that still
  // works.
  await storage.setItem(KEY, '{"rating":');
  const { sent } = await open(storage);
  expect(screen.getByText('Could not restore your saved draft.')).toBeOnTheScreen();
  await rate(1);
  await write('Heavy shoes.');
  await press('Submit Review');
  expect(sent).toHaveLength(1);
});

test('a published draft that could not be deleted doesn’t block the next review', async () => {
  const kept = createMemoryStorage();
  const refuse = () => Promise.reject(new Error('disk full'));
  const first = await open(kept);
  await rate(5);
  await write('First.');
  await press('Back');
  await press('Save draft & leave');
  await first.close();

  // Reading still works, but the draft can be neither deleted nor overwritten, so it is still in
  // storage after publishing.
  const stuck = { ...kept, removeItem: refuse, setItem: refuse };
  const second = await open(stuck);
  await press('Submit Review');
  await second.close();

  const third = await open(stuck);
  expect(screen.queryByDisplayValue('First.')).toBeNull();
  await rate(4);
  await write('Second.');
  await press('Submit Review');
  // With the old id, the second review could pass for a repeated attempt at the first.
  expect(third.sent[0]?.mutationId).not.toBe(second.sent[0]?.mutationId);
});
