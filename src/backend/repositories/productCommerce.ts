/*
 * Each operation of the repository goes through one helper, which chooses the public or the
 * signed-in root, builds the path, sends the request and hands the answer to a reader. The readers
 * turn untyped answers into contract types and throw when a required part is missing. Once the
 * request has begun, a failure of the client or of a reader leaves as a ProductCommerceError. A
 * session that changed in the meantime outranks both the answer and the failure.
 */
import type { AppError } from '@/core/contracts/errors';
import { segment } from '@/backend/client/durableId';
import { isAppError } from '@/backend/client/errors';
import { type HttpClient, type RequestOptions, UPLOAD_TIMEOUT_MS } from '@/backend/client/http';
import { readablePage } from '@/backend/client/pages';
import {
  flag,
  id,
  optionalText,
  readNumber,
  record,
  requiredList,
  requiredRows,
  requiredText,
  text,
  toNumber,
} from '@/backend/client/wire';
import type { ServerCart } from '@/core/contracts/cart';
import type {
  CommerceMedia,
  ProductCommerceRepository,
  ProductReview,
  ProductReviewPage,
  ReviewFollowup,
} from '@/core/contracts/productCommerce';

/**
 * The address and the tenant are fixed when the repository is created. The sign-in state and the
 * currency are functions, asked again for each request that needs them, so a change of either
 * applies without a new repository.
 */
type Options = {
  baseUrl: string;
  tenantId: string;
  isSignedIn: () => boolean;
  currency: () => string;
};

/** Reviews, followed stores, the customer's cart, and photo uploads for all of them. */
export function createProductCommerceRepository(
  client: Pick<HttpClient, 'requestDetail' | 'captureSession'>,
  { baseUrl, tenantId, isSignedIn, currency }: Options,
): ProductCommerceRepository {
  /** Without `auth`, this requests the public version of the path, which is the same for everybody. */
  async function ask<T>(path: string[], read: (answer: unknown) => T, request: RequestOptions = {}): Promise<T> {
    // Leaving `auth` out counts as signed in. Only an explicit false selects the public root.
    const isPublic = request.auth === false;
    // The session is captured before the first await, so the check at the end compares with the
    // customer who started the request. A public request gets a check that does nothing, so
    // signing in or out meanwhile doesn't discard its answer.
    const checkSession = isPublic ? () => {} : client.captureSession();
    try {
      const root = isPublic ? '/public/commerce' : '/client/commerce';
      // Each part is passed to `segment` on its own, before the joining, so a slash inside an id
      // isn't mistaken for a separator of the path that this code builds.
      const segments = path.map((part) => segment(part, 'commerce.path'));
      // The await must stay inside the `try`. If the promise were returned unawaited, a rejection
      // would bypass the catch, and the session would be checked before the answer arrived.
      return read(await client.requestDetail([root, ...segments].join('/'), request));
    } catch (failure) {
      // A throwing reader also ends up here, so callers have one error type to handle.
      throw toProductCommerceError(failure);
    } finally {
      // check this first: after a change of customer, neither the answer nor the error may be shown
      requireSameSession(checkSession);
    }
  }

  // One trailing slash is removed because the photo paths begin with one. Otherwise the joined
  // address would have two in a row.
  const review = reviewReader(baseUrl.replace(/\/$/, ''));

  return {
    storeFollow: (storeId) => ask(['stores', storeId, 'follow'], followState),
    // PUT sends the wanted state, not a toggle, so repeating the call asks for the same result.
    // The state returned is the one in the backend's answer.
    followStore: (storeId, following) => ask(['stores', storeId, 'follow'], followState, { method: 'PUT', body: { following } }),

    cart: () => ask(['cart'], serverCart, { query: { currency: currency() } }),
    // A change is answered with a cart, read like that of `cart`, and both requests name the
    // currency.
    changeCart: (change) =>
      ask(['cart', 'changes'], serverCart, { method: 'POST', query: { currency: currency() }, body: change }),

    // The sign-in state also decides the root. For product p1 a signed-in customer asks
    // /client/commerce/products/p1/reviews, anybody else /public/commerce/products/p1/reviews.
    reviews: (productId, filter = 'all', page = 1) =>
      ask(['products', productId, 'reviews'], (answer) => reviewPage(answer, review), {
        auth: isSignedIn(),
        query: { tenantId, filter, page },
      }),
    review: (reviewId) => ask(['reviews', reviewId], review, { auth: isSignedIn(), query: { tenantId } }),
    // Publishing, adding a follow-up and voting leave `auth` out, so they use the client root and
    // are tied to the session. Each is answered with the review, which goes through the same
    // reader as a review that was fetched.
    publish: (productId, body) => ask(['products', productId, 'reviews'], review, { method: 'POST', body }),
    followup: (reviewId, body) => ask(['reviews', reviewId, 'followups'], review, { method: 'POST', body }),
    vote: (reviewId, value) => ask(['reviews', reviewId, 'vote'], review, { method: 'PUT', body: { value } }),

    // The answer is reduced to the id of the medium, which is required. It is the kind of id that
    // `attachment` takes to read the content back.
    upload: (body) =>
      ask(['media'], (answer) => ({ id: id(record(answer).id, 'media.id') }), {
        method: 'POST',
        body,
        timeoutMs: UPLOAD_TIMEOUT_MS,
      }),
    // The content arrives as base64 text inside the answer, and the request gets 60 seconds for
    // it.
    attachment: (mediaId) => ask(['media', mediaId], media, { timeoutMs: 60_000 }),
  };
}

/** `message` is a sentence for the customer, from the backend if it sent one. */
export class ProductCommerceError extends Error {
  override readonly name = 'ProductCommerceError';

  constructor(
    readonly code: string,
    message: string,
    /** The backend's answer, if there was one. */
    readonly details?: AppError['details'],
  ) {
    super(message);
  }
}

/**
 * The order of the cases matters. A code and a message from the backend win over the status, so a
 * 401 that carries both keeps them, and a 401 without them becomes login_required. The remaining
 * failures are told apart by their message key.
 */
function toProductCommerceError(failure: unknown): ProductCommerceError {
  const offline = 'Could not connect. Please try again.';
  // Here there is no answer to quote, so `details` stays undefined. The plain errors that readers
  // throw take this way too.
  if (!isAppError(failure)) return new ProductCommerceError('network_error', offline);
  const { messageKey, details } = failure;
  const { code, message } = record(details.body);
  // Both must be strings. A code without a message is ignored, and the general sentences below
  // apply.
  if (typeof code === 'string' && typeof message === 'string') return new ProductCommerceError(code, message, details);
  if (details.status === 401 || messageKey === 'errors.http.unauthorized') {
    return new ProductCommerceError('login_required', 'Sign in to continue.', details);
  }
  if (messageKey.startsWith('errors.network.')) return new ProductCommerceError('network_error', offline, details);
  return new ProductCommerceError('request_failed', 'Could not complete this request. Please try again.', details);
}

/**
 * This is called from a `finally` block, where a throw replaces the value being returned or the
 * error on its way. Whatever the check throws becomes the same session_changed error.
 */
function requireSameSession(check: () => void) {
  try {
    check();
  } catch {
    throw new ProductCommerceError('session_changed', 'Your account changed. Try again.');
  }
}

function followState(answer: unknown): { following: boolean } {
  const { following } = record(answer);
  // A missing or textual value is refused, because reading it as false would show a followed store
  // as not followed.
  if (typeof following !== 'boolean') throw new Error('INVALID_FOLLOW_STATE');
  return { following };
}

/** Not checked here: the cart store checks each line. */
const serverCart = (answer: unknown) => record(answer) as ServerCart;

const media = (answer: unknown): CommerceMedia => {
  const r = record(answer);
  return { mime: requiredText(r.mime, 'INVALID_MEDIA'), base64: requiredText(r.base64, 'INVALID_MEDIA') };
};

/**
 * The rows stay untyped in `page`, and `readablePage` receives them together with the reader. The
 * reader is a parameter because it holds the origin for photos. The distribution keeps its keys as
 * they come and converts just the counts.
 */
const reviewPage = (answer: unknown, review: (value: unknown) => ProductReview): ProductReviewPage => {
  const r = record(answer);
  const summary = record(r.summary);
  const page = {
    summary: {
      average: readNumber(summary.average),
      total: toNumber(summary.total),
      distribution: Object.fromEntries(
        Object.entries(record(summary.distribution)).map(([stars, count]) => [stars, toNumber(count)]),
      ),
      photos: readNumber(summary.photos),
      purchased: readNumber(summary.purchased),
    },
    items: requiredRows(r.items, 'INVALID_REVIEWS'),
    total: toNumber(r.total),
    page: toNumber(r.page),
    size: readNumber(r.size),
  };
  return readablePage(page, review);
};

/** The shop's own photos have paths without a host, so this adds the backend's address. */
function reviewReader(origin: string) {
  // A path such as /public/commerce/media/7 gets the origin in front. Other addresses stay as they
  // are.
  const photos = (value: unknown) =>
    requiredList(value, text, 'INVALID_REVIEW').map((url) => (url.startsWith('/public/commerce/media/') ? origin + url : url));

  const followup = (value: unknown): ReviewFollowup => {
    const r = record(value);
    return { id: text(r.id), createdAt: text(r.createdAt), content: text(r.content), imageUrls: photos(r.imageUrls) };
  };

  // The returned function keeps the origin, so it can be passed around as a plain reader. `myVote`
  // accepts the numbers 1 and -1, and anything else, such as the text "1" or null, counts as no
  // vote, 0.
  return (value: unknown): ProductReview => {
    const r = record(value);
    return {
      id: id(r.id, 'review.id'),
      productId: text(r.productId),
      author: text(r.author),
      avatarUrl: text(r.avatarUrl),
      country: text(r.country),
      createdAt: text(r.createdAt),
      rating: toNumber(r.rating),
      variant: text(r.variant),
      content: text(r.content),
      originalContent: optionalText(r.originalContent),
      imageUrls: photos(r.imageUrls),
      verifiedPurchase: flag(r.verifiedPurchase),
      mine: flag(r.mine),
      myVote: r.myVote === 1 || r.myVote === -1 ? r.myVote : 0,
      likes: toNumber(r.likes),
      dislikes: toNumber(r.dislikes),
      followups: requiredList(r.followups, followup, 'INVALID_REVIEW'),
    };
  };
}
