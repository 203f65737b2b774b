/*
 * Checks how errors from different sources are sorted into refused, not found and conflict. A row
 * of the table pairs an error with the complete list of its kinds, so an empty list stands for an
 * outcome that is unclear. The last test sends errors thrown by the in-memory shop through the
 * same `kindsOf`, so that both sources are held to one meaning.
 */
import { createUnavailableError, mapHttpFailure } from '@/backend/client/errors';
import { createMockRepositories } from '@/backend/mock/repositories';
import { ProductCommerceError } from '@/backend/repositories/productCommerce';
import { isConflict, isNotFound, isRefused } from '@/core/rules/failure';

const http = (status: number) => mapHttpFailure({ kind: 'http', status, body: null, requestId: '' });
/**
 * The code comes from inside the answer here, not from the HTTP status. For 401 and 404, both ways
 * must lead to the same kinds.
 */
const envelope = (code: number) => mapHttpFailure({ kind: 'business', code, message: '', body: null, requestId: '' });
const shop = createMockRepositories({ seed: 'test', latencyMs: 0 });
/**
 * Turns a rejection into a value that can be compared.
 */
const failureOf = (answer: Promise<unknown>) => answer.catch((error: unknown) => error);

// Whoever takes an unclear answer for a "no" offers the command again, and the customer pays twice.
test.each<[string, unknown, string[]]>([
  ...[400, 402, 403, 422].map((status): [string, unknown, string[]] => [`${status}`, http(status), ['refused']]),
  ...[401, 408, 425, 429, 500, 502, 503].map((status): [string, unknown, string[]] => [`${status}`, http(status), []]),
  ['404', http(404), ['refused', 'not found']],
  ['409', http(409), ['refused', 'conflict']],
  ['a business rule', envelope(601), ['refused']],
  ['"not found" in an envelope', envelope(404), ['refused', 'not found']],
  ['the end of the session, in an envelope', envelope(401), []],
  ['another amount for the order', new Error('CHECKOUT_AMOUNT_CHANGED'), ['refused']],
  ['a cart that has changed', new ProductCommerceError('CART_CHANGED', 'It changed.', { status: 409 }), ['refused', 'conflict']],
  ['a lost answer of the cart', new ProductCommerceError('network_error', 'Could not connect.'), []],
  ['"not found" without a status', { messageKey: 'errors.http.notFound' }, ['not found']],
  ['an item that a repository looked for', new Error('PRODUCT_NOT_FOUND'), ['not found']],
  ['a time-out', mapHttpFailure({ kind: 'timeout' }), []],
  ['a lost connection', mapHttpFailure({ kind: 'network' }), []],
  ['a damaged answer', createUnavailableError(), []],
  ['nothing', undefined, []],
])('%s', (_, error, expected) => expect(kindsOf(error)).toEqual(expected));

test('the shop in memory refuses as the backend does', async () => {
  const unknown = await failureOf(shop.catalog.getBySlug('x'));
  // `withdraw` checks the version before the balance, so the version has to be current for this
  // request to fail on its amount.
  const tooMuch = await failureOf(
    shop.affiliate.requestWithdrawal({ amountMinor: 1e12, expectedVersion: 1, idempotencyKey: 'a' }),
  );
  expect([unknown, tooMuch].map(kindsOf)).toEqual([['refused', 'not found'], ['refused']]);
});

/**
 * The kinds come out in the order of this object, so the expected lists must name "refused" first.
 */
function kindsOf(error: unknown): string[] {
  const kinds = { refused: isRefused, 'not found': isNotFound, conflict: isConflict };
  return Object.entries(kinds).flatMap(([name, is]) => (is(error) ? [name] : []));
}
