/*
 * Keeps product reviews in one list shared by all customers, starting with prepared opinions and
 * growing as customers write their own. Reading goes through show, which turns a stored review
 * into what one reader sees: the language, the picture addresses, the vote counts and whether it
 * is the reader's own. Reviews and later additions are built by the same function, so the same
 * limits hold for both. Product pages take their summary from all reviews of the product, while
 * the filter affects just the items and their total.
 */
import type { ProductReview, ProductReviewPage, ReviewFollowup } from '@/core/contracts/productCommerce';

import { goodOf } from '../goods';
import { both, isChinese, readsChinese } from '../languages';
import { opinions } from '../opinions';
import { address, warehousePhoto } from '../pictures';
import { inDays, now } from '../calendar';
import { routes, type SandboxRequest } from '../router';
import { type Customer, idempotent, requireCustomer, requireText } from '../rules';
import { keep, nextId, onForget } from '../state';
import { page, refuse, refuseInWords } from '../wire';
import { mediaPath } from './media';
import { itemsOf } from './retailItems';

type Kept = Omit<ProductReview, 'mine' | 'myVote' | 'originalContent'> & {
  /** The text in the other language. */
  translation?: string;
  /** Missing for the first reviews, because their authors have no account here. */
  customerId?: string;
  /**
   * One vote per customer id, so voting again replaces the earlier vote. show adds these to the
   * stored likes and dislikes, which stay unchanged.
   */
  votes: Map<string, 1 | -1>;
};

const PAGE_SIZE = 10;
const FOLLOWUPS = [
  both('Still happy with it a month later.', '用了一个月，还是很满意。'),
  both('My sister has asked me for the link.', '妹妹也来问我要链接了。'),
  both('In use every day, and it still looks new.', '每天都在用，看起来还是新的。'),
  both('I would buy it again.', '下次还会买。'),
];

const board = keep(() => ({ reviews: opinions.map(fromOpinion) }));

// The prepared reviews have no customerId, so they never match and remain on the board.
onForget((forgotten) => {
  board.reviews = board.reviews.filter(({ customerId }) => customerId !== forgotten);
});

/**
 * The public routes pass no reader to show, so mine is false and myVote is 0 there. The client
 * routes pass the customer's id.
 */
export const reviewRoutes = routes({
  'GET /public/commerce/products/:id/reviews': (request) => reviewPage(request),
  'GET /client/commerce/products/:id/reviews': (request) => reviewPage(request, requireCustomer(request).id),
  'GET /public/commerce/reviews/:id': (request) => show(request, requireReview(request.params.id)),
  'GET /client/commerce/reviews/:id': (request) => show(request, requireReview(request.params.id), requireCustomer(request).id),

  'POST /client/commerce/products/:id/reviews': (request) => {
    const customer = requireCustomer(request);
    return idempotent(
      request,
      () => show(request, writeReview(customer, request.params.id, request.body), customer.id),
      request.body.mutationId,
    );
  },

  'POST /client/commerce/reviews/:id/followups': (request) => {
    const customerId = requireCustomer(request).id;
    const review = requireReview(request.params.id);
    // Prepared reviews have no customerId, so this refuses additions to them from every customer.
    if (review.customerId !== customerId)
      refuseInWords('not_your_review', both('Only its author can add to a review.', '只能追加自己的评价。'));
    return idempotent(
      request,
      () => {
        review.followups.push(addition(request.body));
        return show(request, review, customerId);
      },
      request.body.mutationId,
    );
  },

  'PUT /client/commerce/reviews/:id/vote': (request) => {
    const customerId = requireCustomer(request).id;
    const review = requireReview(request.params.id);
    if (review.customerId === customerId)
      refuseInWords('own_review', both('You cannot rate your own review.', '不能给自己的评价投票。'));
    const { value } = request.body;
    // Any value other than 1 or -1, such as 0, withdraws the customer's vote. Sending the same
    // vote twice doesn't count it twice.
    if (value === 1 || value === -1) review.votes.set(customerId, value);
    else review.votes.delete(customerId);
    return show(request, review, customerId);
  },

  'GET /client/commerce/account/reviews': (request) => {
    const { id } = requireCustomer(request);
    return page(
      board.reviews.filter(({ customerId }) => customerId === id),
      request.query,
    );
  },
});

/**
 * A purchase isn't required: without one the review is still stored, with an empty variant and
 * verifiedPurchase false. The rating and the text are checked before the review joins the board.
 */
export function writeReview(customer: Customer, productId: string, body: SandboxRequest['body']): Kept {
  const rating = Number(body.rating);
  // Number() lets the text "4" through as 4. A missing rating becomes NaN and 3.5 isn't in the
  // list, so both are refused.
  if (![1, 2, 3, 4, 5].includes(rating)) refuse(400, 400, 'rating must be 1 to 5');
  const purchase = itemsOf(customer.id).find(({ item }) => item.catalogSnapshotId === productId);
  // addition supplies the id, the time, the text and the pictures. The likes start at 0 because
  // votes are counted separately.
  const review: Kept = {
    ...addition(body),
    productId,
    customerId: customer.id,
    author: customer.displayName,
    avatarUrl: '',
    country: 'US',
    rating,
    variant: purchase?.item.specJson ? optionOf(purchase.item.specJson) : '',
    verifiedPurchase: Boolean(purchase),
    likes: 0,
    dislikes: 0,
    followups: [],
    votes: new Map(),
  };
  board.reviews.unshift(review);
  return review;
}

const requireReview = (id: string) =>
  board.reviews.find((review) => review.id === id) ??
  refuseInWords('review_missing', both('This review is no longer available.', '此评价已不存在。'), 404);

const reviewsOf = (id: string) => board.reviews.filter(({ productId }) => productId === id);

/** Null without reviews. */
export function averageOf(productId: string): number | null {
  const ratings = reviewsOf(productId).map(({ rating }) => rating);
  return ratings.length > 0 ? ratings.reduce((sum, rating) => sum + rating, 0) / ratings.length : null;
}

function reviewPage(request: SandboxRequest<'/:id'>, customerId?: string): ProductReviewPage {
  const { params, query } = request;
  const all = reviewsOf(params.id);
  // Pages count from 1, so page 2 takes the reviews at indexes 10 to 19. A page past the end has
  // no items but still reports the total.
  const number = Number(query.get('page') ?? 1);
  const found = filtered(all, query.get('filter'));
  return {
    summary: {
      average: averageOf(params.id),
      total: all.length,
      distribution: Object.fromEntries(
        [1, 2, 3, 4, 5].map((stars) => [stars, all.filter(({ rating }) => rating === stars).length]),
      ),
      photos: all.filter(hasPhotos).length,
      purchased: all.filter(({ verifiedPurchase }) => verifiedPurchase).length,
    },
    items: found.slice((number - 1) * PAGE_SIZE, number * PAGE_SIZE).map((review) => show(request, review, customerId)),
    total: found.length,
    page: number,
    size: PAGE_SIZE,
  };
}

function filtered(reviews: Kept[], filter: string | null): Kept[] {
  if (filter === 'purchase') return reviews.filter(({ verifiedPurchase }) => verifiedPurchase);
  if (filter === 'photos') return reviews.filter(hasPhotos);
  // sort changes its array in place, so it works on a copy. Comparing b with a puts the latest
  // first, which needs createdAt texts that sort in time order. An unknown filter falls through
  // and returns the reviews as they are.
  if (filter === 'recent') return [...reviews].sort((a, b) => b.createdAt.localeCompare(a.createdAt));
  return reviews;
}

/**
 * A review also counts when its photos came with a later addition.
 */
const hasPhotos = ({ imageUrls, followups }: Kept) => [imageUrls, ...followups.map((added) => added.imageUrls)].flat().length > 0;

type Headers = Pick<SandboxRequest, 'headers'>;

/**
 * votes, customerId and translation are taken out here, so they don't reach the reader through the
 * spread. Each vote is added to its stored count: 7 likes and two votes of 1 are shown as 9.
 */
function show(request: Headers, { votes, customerId: writer, translation, ...review }: Kept, reader?: string): ProductReview {
  // True when the review and the reader differ in language, whichever of the two is Chinese. The
  // translation replaces the text only then, and the original goes along as originalContent.
  const isForeign = isChinese(review.content) !== readsChinese(request);
  const count = (value: 1 | -1) => [...votes.values()].filter((vote) => vote === value).length;
  return {
    ...review,
    imageUrls: review.imageUrls.map((path) => (path.startsWith(mediaPath('')) ? path : address(request, path))),
    ...(translation && isForeign && { content: translation, originalContent: review.content }),
    mine: reader !== undefined && reader === writer,
    myVote: (reader && votes.get(reader)) || 0,
    likes: review.likes + count(1),
    dislikes: review.dislikes + count(-1),
  };
}

/**
 * A text of exactly 3000 characters is still accepted. mediaIds that aren't an array count as no
 * pictures, not as an error.
 */
function addition(body: SandboxRequest['body']): ReviewFollowup {
  const content = requireText(body, 'content');
  if (content.length > 3000) refuse(400, 400, 'content is too long');
  const mediaIds = Array.isArray(body.mediaIds) ? body.mediaIds.map(String) : [];
  return { id: nextId(), createdAt: now(), content, imageUrls: mediaIds.map(mediaPath) };
}

/**
 * {"Color":"Red","Size":"M"} becomes "Color: Red · Size: M".
 */
const optionOf = (specJson: string) =>
  Object.entries(JSON.parse(specJson))
    .map(([name, value]) => `${name}: ${value}`)
    .join(' · ');

/** Some reviews have photos, and some have a later addition. */
function fromOpinion({ slug, ...opinion }: (typeof opinions)[number], index: number): Kept {
  const good = goodOf(slug);
  // The remainder keeps the index within the variants, so neighbouring reviews of a product with
  // several variants show different ones.
  const option = good.variants[index % good.variants.length]!;
  const photos = [warehousePhoto(option.imageUrl), warehousePhoto(option.imageUrl, 1)];
  const content = FOLLOWUPS[Math.floor(index / 5) % FOLLOWUPS.length]!;
  // Dated so that it follows its review: at index 5 the review is 41 days old and the addition 6
  // days.
  const again = { id: '1', createdAt: inDays(-index - 1), content, imageUrls: [] };
  // Everything varies with the index alone, so each start gives the same mix. Index 0 has both
  // photos, index 3 just the second, and 1 and 2 have none. Every fourth review is unverified, and
  // additions go to every fifth one if its rating is above 3.
  return {
    id: String(8001 + index),
    productId: good.id,
    ...opinion,
    avatarUrl: '',
    createdAt: inDays(-index * 2 - 31),
    variant: option.value,
    imageUrls: index % 3 > 0 ? [] : photos.slice(index % 2),
    verifiedPurchase: index % 4 !== 3,
    likes: (index * 7) % 23,
    dislikes: index % 3,
    followups: index % 5 === 0 && opinion.rating > 3 ? [again] : [],
    votes: new Map(),
  };
}
