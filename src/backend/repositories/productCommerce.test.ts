/*
 * Checks the product commerce repository from the outside: which request an operation sends, what
 * record it returns and how its failures are explained. `run` builds a client and a repository for
 * one operation and returns the requests sent together with the pending result. Tables of cases
 * then compare both. Failures must arrive as a ProductCommerceError with a code and words for the
 * customer, whatever caused them. The last tests cover a change of session during a request and an
 * id that can't go into a path.
 */
import type { HttpClientOptions } from '@/backend/client/http';
import { envelope, lineOf, refusal, scriptedClient } from '@/backend/client/scripted';
import { createProductCommerceRepository } from '@/backend/repositories/productCommerce';
import type { CartChange } from '@/core/contracts/cart';
import type { ProductCommerceRepository } from '@/core/contracts/productCommerce';

/**
 * The three pictures are of different kinds: a media path of the backend, a complete address and
 * another relative path.
 */
const review = {
  id: '9',
  productId: '5001',
  author: 'Ann',
  avatarUrl: '',
  country: 'US',
  createdAt: '2026-07-01T12:00:00Z',
  rating: 5,
  variant: 'US 8',
  content: 'They fit.',
  imageUrls: ['/public/commerce/media/1', 'https://pictures.example.com/2.jpg', '/images/3.jpg'],
  verifiedPurchase: true,
  mine: false,
  myVote: -1,
  likes: 3,
  dislikes: 1,
  followups: [{ id: '1', createdAt: '2026-07-02T12:00:00Z', content: 'Still.', imageUrls: ['/public/commerce/media/4'] }],
};
/**
 * Only the /public/commerce/media paths get the base URL, in the follow-ups as well. The base URL
 * in `run` ends with a slash, which must not be doubled.
 */
const shown = {
  ...review,
  imageUrls: ['https://api.example.com/public/commerce/media/1', 'https://pictures.example.com/2.jpg', '/images/3.jpg'],
  followups: [{ ...review.followups[0], imageUrls: ['https://api.example.com/public/commerce/media/4'] }],
};
const page = { summary: { average: 4.5, total: 7, distribution: { 5: 6, 4: 1 } }, items: [review], total: 7, page: 2 };

type Ask = (repository: ProductCommerceRepository) => Promise<unknown>;

/** Runs one operation of a signed-in customer, with a backend that gives this answer to every request. */
function run(ask: Ask, answer: unknown, { token = 'token', ...options }: Partial<HttpClientOptions> & { token?: string } = {}) {
  // The options come last, so a test can replace the token function or add a session epoch.
  const { client, sent } = scriptedClient({ '*': answer }, { getToken: () => token, ...options });
  const repository = createProductCommerceRepository(client, {
    baseUrl: 'https://api.example.com/',
    tenantId: '000000',
    // This follows the same token as the client, so an empty token means signed out for both.
    isSignedIn: () => token !== '',
    currency: () => 'EUR',
  });
  return { sent, result: ask(repository) };
}

const change: CartChange = { action: 'selectAll', selected: true, expectedVersion: 1, mutationId: 'm' };
const addition = { content: 'They fit.', mediaIds: ['1'], mutationId: 'm' };
const picture = { mime: 'image/png', base64: 'iVBORw0KGgo' };
const vote: Ask = (r) => r.vote('9', 1);

// The columns are the request, the operation, the backend's answer, the expected body and the
// expected record. The last is given only where picture addresses change; otherwise the answer
// itself is expected.
test.each<[string, Ask, unknown, unknown, unknown?]>([
  ['GET /stores/a%2Fb/follow', (r) => r.storeFollow('a/b'), { following: false }, undefined],
  ['PUT /stores/5001/follow', (r) => r.followStore('5001', true), { following: true }, { following: true }],
  ['GET /cart?currency=EUR', (r) => r.cart(), { version: 1, lines: [] }, undefined],
  ['POST /cart/changes?currency=EUR', (r) => r.changeCart(change), { version: 2, lines: [] }, change],
  [
    'GET /products/5001/reviews?tenantId=000000&filter=all&page=1',
    (r) => r.reviews('5001'),
    page,
    undefined,
    { ...page, items: [shown] },
  ],
  ['GET /reviews/9?tenantId=000000', (r) => r.review('9'), review, undefined, shown],
  [
    'POST /products/5001/reviews',
    (r) => r.publish('5001', { ...addition, rating: 5 }),
    review,
    { ...addition, rating: 5 },
    shown,
  ],
  ['POST /reviews/9/followups', (r) => r.followup('9', addition), review, addition, shown],
  ['PUT /reviews/9/vote', vote, review, { value: 1 }, shown],
  ['POST /media', (r) => r.upload(picture), { id: '4' }, picture],
  ['GET /media/4', (r) => r.attachment('4'), picture, undefined],
])('%s sends its request and returns its record', async (name, ask, answer, body, record = answer) => {
  const { sent, result } = run(ask, envelope(answer));
  expect(await result).toEqual(record);
  // Only the first space is replaced, so 'GET /cart' becomes 'GET /client/commerce/cart'.
  // Comparing the whole list also shows that exactly one request was sent.
  expect(sent.map(lineOf)).toEqual([name.replace(' ', ' /client/commerce')]);
  expect(sent[0]).toMatchObject({ body, headers: { Authorization: 'Bearer token' } });
});

test.each<[string, Ask]>([
  ['/public/commerce/products/5001/reviews', (r) => r.reviews('5001', 'photos', 2)],
  ['/public/commerce/reviews/9', (r) => r.review('9')],
])('everybody can read %s', async (path, ask) => {
  // Every look at the epoch gives a new number, as if the customer kept changing. Public reads
  // must succeed anyway, because their answer belongs to no account.
  let epoch = 0;
  // The answer has the fields of a page and of a review, so one answer serves both rows.
  const { sent, result } = run(ask, envelope({ ...page, ...review }), { token: '', getSessionEpoch: () => epoch++ });
  await result;
  expect(sent).toMatchObject([{ path }]);
  expect(sent[0]?.headers).not.toHaveProperty('Authorization');
});

// The columns are the cause, the answer, the expected code and the expected message. A backend
// code is kept only together with a message: price_changed alone becomes request_failed. A review
// without a list of photos or follow-ups is a failure too, and isn't shown as one that has none.
test.each<[string, unknown, string, string]>([
  [
    'the words of the backend',
    refusal(409, { code: 'price_changed', message: 'The price has changed.' }),
    'price_changed',
    'The price has changed.',
  ],
  [
    'its code alone',
    refusal(409, { code: 'price_changed' }),
    'request_failed',
    'Could not complete this request. Please try again.',
  ],
  ['a refusing envelope', { code: 500, msg: 'Broken' }, 'request_failed', 'Could not complete this request. Please try again.'],
  ['no session', refusal(401), 'login_required', 'Sign in to continue.'],
  ['no network', () => Promise.reject(new TypeError('no network')), 'network_error', 'Could not connect. Please try again.'],
  [
    'a review without its photos',
    envelope({ ...review, imageUrls: null }),
    'network_error',
    'Could not connect. Please try again.',
  ],
  [
    'a review without its follow-ups',
    envelope({ ...review, followups: undefined }),
    'network_error',
    'Could not connect. Please try again.',
  ],
])('explains a failure with %s', async (_, answer, code, message) => {
  // The empty token doesn't keep `vote` from being sent: the backend's own refusal reaches the
  // caller in the first row.
  await expect(run(vote, answer, { token: '' }).result).rejects.toMatchObject({ name: 'ProductCommerceError', code, message });
});

test('after a server error, the command may have run', async () => {
  const broken = refusal(500, { code: 'internal_error', message: 'Something went wrong.' });
  // The status is kept in the details, so a caller can tell a server error, after which the
  // outcome is open, from a plain refusal.
  await expect(run(vote, broken).result).rejects.toMatchObject({ code: 'internal_error', details: { status: 500 } });
});

test.each([envelope(review), refusal(409, { code: 'closed', message: 'Closed.' })])(
  'an answer to the customer before reaches nobody (%#)',
  async (answer) => {
    let epoch = 1;
    // The epoch rises while the request is being answered. The success and the refusal must both
    // give way to session_changed, so that neither the review nor the message 'Closed.' reaches
    // the next customer.
    const late = () => {
      epoch++;
      return answer;
    };
    await expect(run(vote, late, { getSessionEpoch: () => epoch }).result).rejects.toMatchObject({
      code: 'session_changed',
      message: 'Your account changed. Try again.',
    });
  },
);

test('an unsafe id is never part of a path', async () => {
  // In a path, '..' would mean the level above and lead to another address. The empty list of
  // requests shows that the id is refused before anything is sent.
  const { sent, result } = run((r) => r.review('..'), review);
  await expect(result).rejects.toMatchObject({ name: 'ProductCommerceError' });
  expect(sent).toEqual([]);
});
