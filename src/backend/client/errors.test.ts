/*
 * Checks which failures `isRefused` takes for a clear no, using errors built by the same functions
 * that the HTTP client uses. A conflict or a business rule counts as a no, while a time-out, a
 * server error or an ended session does not.
 */
import { createUnavailableError, mapHttpFailure } from '@/backend/client/errors';
import { isRefused } from '@/core/rules/refusal';

const http = (status: number) => mapHttpFailure({ kind: 'http', status, body: null, requestId: '' });
/**
 * The code of an envelope ends up in `details.businessCode`, an HTTP status in `details.status`.
 * So 401 needs a case in both forms.
 */
const envelope = (code: number) => mapHttpFailure({ kind: 'business', code, message: '', body: null, requestId: '' });

// Whoever takes an unclear answer for a "no" offers the command again, and the customer pays twice.
test.each<[string, unknown, boolean]>([
  ...[400, 402, 403, 404, 409, 422].map((status): [string, unknown, boolean] => [`${status}`, http(status), true]),
  ...[401, 408, 429, 500, 502, 503].map((status): [string, unknown, boolean] => [`${status}`, http(status), false]),
  ['a business rule', envelope(601), true],
  ['the end of the session, in an envelope', envelope(401), false],
  ['another amount for the order', new Error('CHECKOUT_AMOUNT_CHANGED'), true],
  ['a time-out', mapHttpFailure({ kind: 'timeout' }), false],
  ['a lost connection', mapHttpFailure({ kind: 'network' }), false],
  ['a damaged answer', createUnavailableError(), false],
  ['nothing', undefined, false],
])('%s: did the backend say no?', (_, error, expected) => expect(isRefused(error)).toBe(expected));
