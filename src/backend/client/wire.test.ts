/*
 * Shows that `readable` skips entries whose reader throws, takes null for an empty list, and
 * throws the first failure when nothing is left.
 */
import { readable, requiredText } from '@/backend/client/wire';

const title = (value: unknown) => requiredText(value, 'NO_TITLE');

test.each([
  [
    ['Cup', null, 'Lamp', 7],
    ['Cup', 'Lamp'],
  ],
  [[], []],
  [null, []],
])('of %j, the readable entries are %j', (rows, titles) => expect(readable(rows, title)).toEqual(titles));

test('a list without a readable entry is refused, because it would look empty', () =>
  expect(() => readable([null, 7], title)).toThrow('NO_TITLE'));
