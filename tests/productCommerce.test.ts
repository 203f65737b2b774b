/*
 * Checks reviews, votes, followed stores and account figures through the app's own repositories
 * against a test backend. Every test calls open, which signs in and builds the repositories on a
 * single client, so what one of them writes can be read back through another. Several tests use
 * this: a review is published with the commerce repository and counted with the home one.
 */
import { createAccountHomeRepository } from '@/backend/repositories/accountHome';
import { createProductCommerceRepository } from '@/backend/repositories/productCommerce';
import { createScreenshotSharingRepository } from '@/backend/repositories/screenshotSharing';
import { createBackend } from './support/backend';

const signIn = createBackend();
const PRODUCT = '5001';

async function open(customerId?: string) {
  const { client, steering, url } = await signIn(customerId);
  // Both commerce repositories share this client and differ only in what isSignedIn answers, so
  // the visitor takes the path of a guest.
  const connect = (isSignedIn: boolean) =>
    createProductCommerceRepository(client, {
      baseUrl: url,
      tenantId: '000000',
      isSignedIn: () => isSignedIn,
      currency: () => 'USD',
    });
  return {
    steering,
    commerce: connect(true),
    visitor: connect(false),
    home: createAccountHomeRepository(client),
    sharing: createScreenshotSharingRepository(client),
  };
}

test('everybody can read reviews, page by page, with pictures', async () => {
  const { visitor } = await open();
  const first = await visitor.reviews(PRODUCT);
  expect(first).toMatchObject({ page: 1, total: 12, summary: { total: 12, distribution: { 5: 6 } } });
  // Twelve reviews in total and two on the second page mean that a page holds ten.
  expect((await visitor.reviews(PRODUCT, 'all', 2)).items).toHaveLength(2);

  const [shown] = (await visitor.reviews(PRODUCT, 'photos')).items;
  // The address is fetched as well, because a review could name a picture that the backend doesn't
  // serve.
  const picture = await fetch(shown!.imageUrls[0]!);
  expect([picture.status, picture.headers.get('content-type')]).toEqual([200, 'image/jpeg']);
  // A single review has to be read in the same shape as in the list.
  expect(await visitor.review(shown!.id)).toEqual(shown);
});

test('a review is published once, with its photo, and only its author can add to it', async () => {
  const { commerce, home } = await open();
  const photo = { mime: 'image/png', base64: 'iVBORw0KGgo=' };
  // The photo is uploaded first, since the review refers to it only by its id.
  const { id } = await commerce.upload(photo);
  expect(await commerce.attachment(id)).toEqual(photo);

  const request = { content: 'They fit.', mediaIds: [id], mutationId: 'm1', rating: 4 };
  const review = await commerce.publish(PRODUCT, request);
  // The same mutationId makes this a repeat, as after a lost answer: it returns the first review,
  // and the count below stays at 1.
  expect(await commerce.publish(PRODUCT, request)).toEqual(review);
  expect((await fetch(review.imageUrls[0]!)).status).toBe(200);
  expect(await home.activityCounts()).toEqual({ stores: 0, reviews: 1 });
  expect(await home.reviews()).toMatchObject({ items: [{ id: review.id, rating: 4, content: 'They fit.' }] });

  // A followup is a change of its own, so it has its own mutationId.
  const added = await commerce.followup(review.id, { content: 'Still.', mediaIds: [], mutationId: 'm2' });
  expect(added).toMatchObject({ mine: true, followups: [{ content: 'Still.' }] });
  await expect(commerce.vote(review.id, 1)).rejects.toMatchObject({ message: 'You cannot rate your own review.' });
});

test('a vote can be removed', async () => {
  const { commerce } = await open();
  const [review] = (await commerce.reviews(PRODUCT)).items;
  // The counts before the vote are kept, so that the expectations don't depend on the numbers in
  // the catalogue.
  const { id, likes, dislikes } = review!;
  expect(await commerce.vote(id, 1)).toMatchObject({ myVote: 1, likes: likes + 1, dislikes });
  // A new vote replaces the old one: likes fall back to where they began, and dislikes rise by
  // one.
  expect(await commerce.vote(id, -1)).toMatchObject({ myVote: -1, likes, dislikes: dislikes + 1 });
  // Zero takes the vote back, and both counts are as at the start.
  expect(await commerce.vote(id, 0)).toMatchObject({ myVote: 0, likes, dislikes });
});

test('a store can be followed from any of its products', async () => {
  const { commerce, home } = await open();
  expect(await commerce.storeFollow(PRODUCT)).toEqual({ following: false });
  await commerce.followStore(PRODUCT, true);
  // Another product of the same store reports the follow too, while the list below names the
  // product from which the store was followed.
  expect(await commerce.storeFollow('5017')).toEqual({ following: true });
  expect(await home.stores()).toMatchObject({ items: [{ productId: PRODUCT, platform: 'TAOBAO' }], total: 1 });
});

test('a customer has a level and an invitation to share', async () => {
  const { home, sharing } = await open();
  expect(await home.membership()).toEqual({ name: 'Gold', points: 1280 });
  expect(await home.affiliate()).toEqual({ amountMinor: 1200, currency: 'CNY' });
  expect(await home.domestic()).toEqual({ toPay: 0, domestic: 0, quality: 2, returns: 0 });
  // Only the kind of these two values is checked, not the amounts.
  expect(await home.international()).toMatchObject({ warehouse: expect.any(Number), delivered: expect.any(Number) });
  expect(await home.unread()).toBeGreaterThan(0);
  expect(await sharing.profile()).toMatchObject({ code: 'DEMO01', displayName: 'Demo Customer' });
});
