/*
 * Checks how a failed sign-in is explained by its HTTP status: 401, 423 and 403 have their own
 * meaning, while 500 or no status at all gives 'unavailable'.
 */
import { mapHttpFailure } from '@/backend/client/errors';
import { classifyAuthFailure } from '@/backend/repositories/authFailure';

test.each([
  [401, 'invalid_credentials'],
  [423, 'temporarily_locked'],
  [403, 'disabled'],
  [500, 'unavailable'],
])('%d means %s', (status, meaning) => {
  expect(classifyAuthFailure(mapHttpFailure({ kind: 'http', status, body: null, requestId: '' }))).toBe(meaning);
});

test('has no explanation without an answer', () => {
  expect([null, new Error('offline')].map(classifyAuthFailure)).toEqual(['unavailable', 'unavailable']);
});
