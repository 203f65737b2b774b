/*
 * Checks that a given id is passed on unchanged, and that an empty id and a failing source end in
 * the same error.
 */
import { safeUuid } from '@/core/state/uuid';

test('throws without a secure random source', () => {
  expect(safeUuid(() => 'given')).toBe('given');
  const unavailable = () => {
    throw new Error('no entropy');
  };
  for (const source of [() => '', unavailable]) {
    expect(() => safeUuid(source)).toThrow('A cryptographic random source is required');
  }
});
